namespace Sixways.Game.Battle;

/// <summary>
/// Introduces a stray when it first walks in: a card in the lower corner that is farther from the lord and the castle. It goes by itself,
/// nothing stops for it, and it takes no touches.
/// </summary>
public sealed class NewMonsterTipPanel : Component
{
    private const float Seconds = 9, FadeSeconds = 0.25f, Way = 120;

    private MonsterItemInfoCtrl stray = null!;
    private Vector3 place;
    private float age;

    /// <param name="lord">Where he stands, as a point of the interface.</param>
    public void Init(MonsterEntity row, Vector3 lord)
    {
        if (Object.Active)
            return;
        var side = lord.X < 0 ? 1 : -1;
        place = Transform.LocalPosition with { X = side * MathF.Abs(Transform.LocalPosition.X) };
        (Object.Active, age) = (true, 0);
        stray.Init(row, BattleManager.Instance.Rules);
        Move();
    }

    protected override void OnFrame()
    {
        age += Clock.Step;
        Move();
        if (age < Seconds)
            return;
        Transform.LocalPosition = place;
        Object.Active = false;
    }

    private void Move()
    {
        var share = Math.Clamp(MathF.Min(age, Seconds - age) / FadeSeconds, 0, 1);
        // Whoever speaks stands where the card lies, and so does the damage of a skill.
        Object.Get<Panel>()!.Alpha = GuideManager.Instance.IsGuiding() || FightWnd.Instance!.IsCounting ? 0 : share;
        Transform.LocalPosition = place + new Vector3(MathF.Sign(place.X) * (1 - share) * Way, 0, 0);
    }
}
