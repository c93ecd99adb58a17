namespace Sixways.Game.Battle;

/// <summary>Whom a circling body has struck. It forgets them after a stretch of its way, and may then strike them again.</summary>
internal sealed class StruckTrail(Vector3 start, float stretch)
{
    private Vector3 lastForgotAt = start;

    public List<string> Struck { get; } = [];

    public void MoveTo(Vector3 place)
    {
        if (Vector3.Distance(lastForgotAt, place) <= stretch)
            return;
        lastForgotAt = place;
        Struck.Clear();
    }
}
