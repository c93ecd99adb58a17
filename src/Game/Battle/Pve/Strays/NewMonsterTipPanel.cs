namespace Sixways.Game.Battle;

/// <summary>
/// Introduces a stray when it first walks in: a card at the field's edge, which goes by itself. Nothing stops for it, and it takes no touches.
/// </summary>
public sealed class NewMonsterTipPanel : Component
{
    private const float Seconds = 9, FadeSeconds = 0.25f, Way = 120;

    private MonsterItemInfoCtrl stray = null!;
    private Vector3 place;
    private float age;

    public void Init(MonsterEntity row)
    {
        if (Object.Active)
            return;
        (Object.Active, place, age) = (true, Transform.LocalPosition, 0);
        stray.Init(row);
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
        // Whoever speaks stands where the card lies.
        Object.Get<Panel>()!.Alpha = GuideManager.Instance.IsGuiding() ? 0 : share;
        Transform.LocalPosition = place - new Vector3((1 - share) * Way, 0, 0);
    }
}
