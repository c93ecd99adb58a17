namespace Sixways.Game.Player;

/// <summary>
/// The ways out of town whose dots the player has followed, kept on this device. He knows what he has left there: only something new calls
/// him back before it is worth another look, and even that gives him time for something else. A prize always calls.
/// </summary>
public sealed class FollowedWays : FeatureManager<FollowedWays>
{
    public const string RecordName = "FollowedWays";

    /// <summary>
    /// What would make him stronger calls again soon, chances of the day when he comes back in the evening, other growth and news after
    /// some days.
    /// </summary>
    private const int StrengthRest = 5 * ServerCalendar.Minute, ChanceRest = 4 * ServerCalendar.Hour, GrowthRest = 3 * ServerCalendar.Day;

    private const int RestBeforeNews = 20 * ServerCalendar.Minute;

    /// <summary>Some features learn only a moment after the login what waits there.</summary>
    private const int SecondsToLoad = 30;

    private readonly RoleRecord<FollowedWaysEntity> record = new(RecordName);
    private long cameAt;

    public override void Clear()
    {
        record.Forget();
        cameAt = 0;
    }

    /// <summary>Whoever has lost hears at once of all that makes him stronger, also of what he has left.</summary>
    public void CallForStrength()
    {
        foreach (var function in Urges.Strengthening.Where(static function => Urges.Of(function) == Urge.Strength))
            record.Value.RestsUntil.Remove($"{function}");
        record.Save(record.Value);
    }

    /// <summary>The player takes a way that calls. Whoever comes for a prize sees what else there is to do.</summary>
    public void Follow(string way, Urge urge)
    {
        var rest = urge == Urge.Prize ? ChanceRest : RestOf(urge);
        if (rest > 0)
            RestUntil(way, ServerClock.Now + rest);
    }

    /// <summary>Whether a way shows its dot.</summary>
    public bool Calls(string way, Urge urge, bool isLit)
    {
        if (RestOf(urge) == 0 || !record.Value.RestsUntil.TryGetValue(way, out var end))
            return isLit;
        // What has been dark tells of something new when it comes on again.
        var rest = urge == Urge.Strength ? 0 : RestBeforeNews;
        if (!isLit && end > ServerClock.Now + rest && ServerClock.Now > cameAt + SecondsToLoad)
            RestUntil(way, ServerClock.Now + rest);
        // It may have been left for something less urgent, or the clock has been put back.
        return isLit && (ServerClock.Now >= end || end > ServerClock.Now + 2 * RestOf(urge));
    }

    private static int RestOf(Urge urge) => urge switch
    {
        Urge.Strength => StrengthRest,
        Urge.Today => ChanceRest,
        Urge.Growth or Urge.News => GrowthRest,
        _ => 0,
    };

    [OnLogin]
    private void Come() => cameAt = ServerClock.Now;

    private void RestUntil(string way, long end)
    {
        record.Value.RestsUntil[way] = end;
        record.Save(record.Value);
    }
}
