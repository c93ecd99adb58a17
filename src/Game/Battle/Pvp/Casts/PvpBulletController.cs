namespace Sixways.Game.Battle;

/// <summary>A shot on its way to a unit, which it follows. Thrown ones rise and fall on the way.</summary>
/// <param name="hit">The hit that it carries; -1 for all of its cast's.</param>
internal sealed class PvpBulletController(SceneObject effect, PvpActionController target, float speed, float arc, int hit)
{
    private readonly Vector3 from = effect.Transform.Position;
    private Vector3 goal = target.Middle;
    private float flown;

    public int Hit => hit;

    /// <summary>Where it is, or was when it arrived.</summary>
    public Vector3 Place => goal;

    /// <summary>True when it has arrived.</summary>
    public bool Fly(float step)
    {
        if (!effect.Alive())
            return true;
        // A model that has left may be somebody else's by now.
        if (target.Alive())
            goal = target.Middle;
        var length = Vector3.Distance(from, goal);
        flown += speed * step;
        if (flown >= length)
            return true;
        var share = flown / length;
        var place = Vector3.Lerp(from, goal, share) + Vector3.UnitY * (4 * arc * length * share * (1 - share));
        if (place != effect.Transform.Position)
            effect.Transform.LookAt(place + (place - effect.Transform.Position));
        effect.Transform.Position = place;
        return false;
    }

    public void End() => CalculateManager.ReclaimEffect(effect);
}
