namespace Sixways.Game.Player;

/// <summary>
/// The ways out of town that the player has taken, kept on this device. He knows what he has left there: a red dot stays, but nobody leads
/// him back to it for some hours, unless it is a prize. A pale one goes until tomorrow, or until something new has come after all had gone.
/// </summary>
public sealed class FollowedWays : FeatureManager<FollowedWays>
{
    private const int Rest = 4 * ServerCalendar.Hour;

    /// <summary>What is known of today's round through the town.</summary>
    private const int Ended = 0, Begun = 1;

    private readonly RoleRecord<FollowedWaysEntity> record = new("FollowedWays");
    private readonly DailyClicks rounds = new("town_rounds_done_");

    /// <summary>Whose dots have been lit since the login. Before that all are dark, since what lights them comes late.</summary>
    private readonly HashSet<string> lit = [];

    /// <summary>Something has called him today.</summary>
    public bool HasBegunRound => rounds.Has(Begun);

    /// <summary>He has been told today that nothing calls him any more.</summary>
    public bool HasEndedRound => rounds.Has(Ended);

    public override void Clear()
    {
        record.Forget();
        rounds.Forget();
        lit.Clear();
    }

    public void BeginRound() => rounds.Add(Begun);

    public void EndRound() => rounds.Add(Ended);

    public void Follow(string way)
    {
        record.Value.RestsUntil[way] = ServerClock.Now + Rest;
        record.Save(record.Value);
    }

    /// <summary>
    /// Whether a dot has something to tell. Of what can wait he knows for the day once he has been there, unless all of it has gone since.
    /// </summary>
    public bool HasNews(string way, Urge urge, bool isLit)
    {
        if (isLit)
            lit.Add(way);
        if (!urge.CanWait())
            return isLit;
        if (!isLit && lit.Remove(way) && record.Value.RestsUntil.Remove(way))
            record.Save(record.Value);
        return isLit && !HasBeenThereToday(way);
    }

    /// <summary>Whether he may be led there. The clock may have been put back.</summary>
    public bool MayLead(string way, Urge urge) => urge != Urge.Today || !record.Value.RestsUntil.TryGetValue(way, out var end)
        || ServerClock.Now >= end || end > ServerClock.Now + Rest;

    private bool HasBeenThereToday(string way) => record.Value.RestsUntil.TryGetValue(way, out var end)
        && PlayerInfo.Instance.Dates is var dates && dates.DayOf(end - Rest) == dates.DayOf(ServerClock.Now);
}
