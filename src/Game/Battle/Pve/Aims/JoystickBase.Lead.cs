namespace Sixways.Game.Battle;

// Whoever is lit walks on until the blow falls. So it falls where it finds as many of them as it can, and only those stay lit.
public abstract partial class JoystickBase
{
    /// <summary>Where the skill is cast if the player lets go now.</summary>
    private Vector3 castPoint;

    private bool IsLed => isDragged && IsPulled && !NeedsTarget && TargetType == AgentType.MONSTER;

    /// <summary>The aimed point, after somebody has gone from one place to another.</summary>
    protected virtual Vector3 Follow(Vector3 pointed, Vector3 from, Vector3 to) => pointed + (to - from).OnGround();

    /// <summary>As the wind-up goes on, less of it is left in which they walk.</summary>
    private void LeadAnew()
    {
        prospect = prospect is null ? null : LookAhead();
        selectAgents = SelectRangeEnemys();
        Lead();
    }

    private void Lead()
    {
        (castPoint, proposedFor) = (targetPoint, WindUpLeft);
        if (!IsLed || selectAgents.Count == 0)
            return;
        var met = selectAgents.Select(CalculateManager.FindAgent).OfType<AgentMonster>()
            .Select(stray => (Stray: stray, Places: foresight.PlacesAtBlows(stray, proposedFor))).ToList();
        var pointed = targetPoint;
        var (struck, most) = (new List<string>(), 0f);
        foreach (var point in met.Where(static one => one.Places.Length > 0)
            .Select(one => Follow(pointed, one.Stray.Position, one.Places[one.Places.Length / 2]))
            .Prepend(pointed).OrderBy(point => Vector3.DistanceSquared(point, pointed)))
        {
            targetPoint = Aim(point, null);
            var found = met.FindAll(one => one.Places.Any(Strikes));
            var worth = found.Count + (float)found.Count(one => one.Places.Any(foresight.IsWithin)) / (1 + met.Count);
            if (worth > most)
                (castPoint, struck, most) = (targetPoint, found.ConvertAll(static one => one.Stray.gpid), worth);
        }
        targetPoint = Aim(pointed, null);
        selectAgents = struck;
    }

    /// <summary>The mark stays where the blow will fall.</summary>
    private void MarkBlow()
    {
        if (IsLed)
            Aim(castPoint, null);
        Marks.Linger();
    }
}
