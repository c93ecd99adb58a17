namespace Sixways.Game.Battle;

/// <summary>
/// A beaten stray remembers what it was: it tumbles, drops its borrowed limbs, and runs home across the fields, or across the water. It is
/// hardly more than its own ghost then, so that nobody takes it for one who has left the road. It is a likeness; the stray itself has left
/// the battle.
/// </summary>
public sealed class StrayGoodbye : Component
{
    private const string Clip = "Home";
    private const float Seconds = 1.6f, TumbleSeconds = 0.36f, GhostAlpha = 0.5f, Speed = 2.6f, BossShare = 0.6f, StandingAlpha = 0.2f;

    /// <summary>Off the road, and a little back to where it came from.</summary>
    private const float Turn = 125;

    private Vector3 way;
    private float age, pace;
    private bool isOn, isPlain;

    /// <param name="toTheLeft">One goes to this side, the next to the other.</param>
    public static void Send(Agents stray, bool toTheLeft, bool isBoss)
    {
        if (CalculateManager.LoadEntity(stray.templateName, stray.Position, stray.Transform) is not { } likeness)
            return;
        var pace = isBoss ? BossShare : 1;
        stray.GiveSize(likeness);
        likeness.Lasts(Seconds / pace);
        likeness.GetOrAdd<StrayGoodbye>().Begin(pace, Vector3.Transform(
            likeness.Transform.Forward.OnGround(),
            Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(toTheLeft ? Turn : -Turn))));
    }

    protected override void OnFrame()
    {
        if (!isOn)
            return;
        age += Clock.Step * pace;
        // While time stands, whoever aims shall not take him for one who can still be struck.
        SetAlpha(Clock.Step <= 0 ? StandingAlpha
            : age < TumbleSeconds ? 1
            : GhostAlpha * MathF.Max(0, Seconds - age) / (Seconds - TumbleSeconds));
        if (age < TumbleSeconds)
            return;
        if (!isPlain)
            BecomePlain();
        Transform.Position += way * (Speed * Clock.Step * pace);
    }

    /// <summary>Whoever uses the model next is a stray again.</summary>
    protected override void OnDeactivated()
    {
        isOn = false;
        SetAlpha(1);
    }

    private void Begin(float speed, Vector3 home)
    {
        (pace, way, age, isOn, isPlain) = (speed, home, 0, true, false);
        if (Object.Get<Animator>() is not { } animator)
            return;
        (animator.Speed, animator.Time) = (speed, null);
        animator.Play(Clip);
    }

    private void BecomePlain()
    {
        isPlain = true;
        Transform.Forward = way;
        CalculateManager.LoadEntity(CommonEffects.Death, Transform.Position)?.Lasts(1);
    }

    private void SetAlpha(float alpha) => Object.Below<Model>()?.Alpha = alpha;
}
