namespace Sixways.Game.Battle;

// Whoever is lit walks on until the blow falls. So it falls where it finds as many of them as it can, and only those stay lit.
public abstract partial class JoystickBase
{
    /// <summary>Where the skill is cast if the player lets go now.</summary>
    private Vector3 castPoint;

    /// <summary>Whom the last cast has promised to strike, and where.</summary>
    private List<(AgentMonster Stray, Vector3 At)> promised = [];

    private bool IsLed => isDragged && IsPulled && !NeedsTarget && TargetType == AgentType.MONSTER;

    private IEnumerable<AgentMonster> Selected => selectAgents.Select(CalculateManager.FindAgent).OfType<AgentMonster>();

    /// <summary>
    /// At the end of the wind-up: where to cast so that the promised are struck, though others may have held, pushed or hurried them
    /// since the player let go. Null if he has aimed at nobody.
    /// </summary>
    public Vector3? MeetPromised()
    {
        promised.RemoveAll(static one => !CalculateManager.HaveThisAgent(one.Stray)
            || Vector3.Distance(one.Stray.Position, one.At) > AgentBaseController.LongestWalk);
        if (promised.Count == 0)
            return null;
        var (point, _) = Meet(castPoint, promised, windUp: 0);
        promised = [];
        return point;
    }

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
        var pointed = targetPoint;
        (castPoint, selectAgents) = Meet(
            pointed, [.. Selected.Select(stray => (stray, MiddleOf(stray)))], proposedFor);
        targetPoint = Aim(pointed, null);
    }

    /// <summary>The place near the aimed one from which most of these are struck, wherever they go until then.</summary>
    /// <param name="wanted">Each with the place at which the aim had him.</param>
    private (Vector3 Point, List<string> Struck) Meet(Vector3 pointed, List<(AgentMonster Stray, Vector3 At)> wanted, float windUp)
    {
        var met = wanted.ConvertAll(one => (one.Stray, one.At, Places: foresight.PlacesAtBlows(one.Stray, windUp)));
        var (best, struck, most) = (pointed, new List<string>(), 0f);
        foreach (var point in met.Where(static one => one.Places.Length > 0)
            .Select(one => Follow(pointed, one.At, one.Places[one.Places.Length / 2]))
            .Prepend(pointed).OrderBy(point => Vector3.DistanceSquared(point, pointed)))
        {
            targetPoint = Aim(point, null);
            var found = met.FindAll(one => one.Places.Any(Strikes));
            var worth = found.Count + (float)found.Count(one => one.Places.Any(foresight.IsWithin)) / (1 + met.Count);
            if (worth > most)
                (best, struck, most) = (targetPoint, found.ConvertAll(static one => one.Stray.gpid), worth);
        }
        return (best, struck);
    }

    /// <summary>What the player has been shown as he let go.</summary>
    private void Promise()
    {
        promised = [];
        caster.LatestAim = this;
        if (!IsLed)
            return;
        foreach (var stray in Selected)
        {
            if (foresight.PlacesAtBlows(stray, WindUpLeft) is { Length: > 0 } places)
                promised.Add((stray, places[places.Length / 2]));
        }
    }

    /// <summary>The mark stays where the blow will fall.</summary>
    private void MarkBlow()
    {
        if (IsLed)
            Aim(castPoint, null);
        Marks.Linger();
    }
}
