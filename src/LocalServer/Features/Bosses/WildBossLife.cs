namespace Sixways.LocalServer;

/// <summary>
/// What happens among wild bosses by itself: the others call some, join those of players, fight and rob; and their times run out.
/// </summary>
public static class WildBossLife
{
    private const int LeastVisit = 90, MostVisit = 240;
    private const int MostCalled = 3, MostMembers = 5, MostAtStanding = 20;

    /// <summary>Nobody of them fights a called boss more often, or players would have no part in its fall.</summary>
    private const int FightsOfOne = 3;

    // In 100 visits to a boss.
    private const int Fights = 45, Robs = 30, CallsAnother = 4;

    /// <summary>All that are there now: their times have been seen to.</summary>
    public static List<WildBoss> Of(Turn turn)
    {
        foreach (var row in turn.Tables.Lookup<BossRows>().Wild.Values.Where(row => row.IsStable > 0))
        {
            if (!WildBoss.List(turn).Exists(boss => boss.Row.Id == row.Id))
                WildBoss.Come(turn, row.Id, summoner: null);
        }
        while (WildBoss.List(turn).Find(boss => boss.Deadline > 0 && boss.Deadline <= turn.Now) is { } due)
            due.Pass();
        return WildBoss.List(turn);
    }

    /// <summary>Which kind answers a ball: others in the evening than by day.</summary>
    public static int DrawKind(Turn turn, int leastQuality)
    {
        var isPeak = turn.Tables.Settings.wildBossPeakPeriod is [var from, var to, ..] && turn.Calendar.DateOf(turn.Now).Hour is var hour
            && hour >= from && hour < to;
        var kinds = turn.Tables.Lookup<BossRows>().Wild.Values.Where(row => row.IsStable <= 0 && row.Quality >= leastQuality).ToList();
        var lot = turn.Random.Next(kinds.Sum(Weight));
        return kinds.First(row => (lot -= Weight(row)) < 0).Id;

        int Weight(WildBossEntity row) => isPeak ? row.PeakWeight : row.Weight;
    }

    /// <summary>Each boss's time ends at its second, whoever looks.</summary>
    [Alarm]
    internal static long KeepTimes(Turn turn) =>
        Of(turn).Select(boss => boss.Deadline).Where(deadline => deadline > 0).DefaultIfEmpty(long.MaxValue).Min();

    [Alarm(MakesUp = 6 * Days.Hour)]
    private static long Visit(Turn turn)
    {
        var here = People.Here(turn).Select(person => turn.Find(person.Id)!).Where(WildBosses.IsOpenFor).ToList();
        foreach (var boss in Of(turn))
            Visit(boss, here, turn);
        if (here.Count > 0 && turn.Random.Next(100) < CallsAnother && WildBoss.List(turn).Count(boss => !boss.IsStanding) < MostCalled)
            WildBoss.Come(turn, DrawKind(turn, leastQuality: 1), here[turn.Random.Next(here.Count)]);
        return turn.Now + turn.Random.Next(LeastVisit, MostVisit);
    }

    /// <summary>They rest between two fights, as players must.</summary>
    private static bool MayFight(WildBoss boss, Player person, Turn turn) => boss.Members[person.Id] is var member
        && turn.Now >= member.GetLong("last") + turn.Tables.Settings.wildBossFightCdTime * Days.Minute
        && (boss.IsStanding || member.GetInt("fights") < FightsOfOne);

    private static void Visit(WildBoss boss, List<Player> here, Turn turn)
    {
        var members = here.Where(person => boss.Members.HasKey(person.Id)).ToList();
        var isFull = boss.Members.GetLength() >= (boss.IsStanding ? MostAtStanding : MostMembers);
        var comers = (isFull ? members : here).FindAll(person => MayFight(boss, person, turn));
        if (boss.State == WildBossState.Live && comers.Count > 0 && turn.Random.Next(100) < Fights)
        {
            var fighter = comers[turn.Random.Next(comers.Count)];
            boss.Strike(fighter, BossDamage.Draw(fighter, boss.Row.CrowdRatio));
        }
        else if (boss.State == WildBossState.Rob && members.Count > 0 && turn.Random.Next(100) < Robs)
        {
            var robber = members[turn.Random.Next(members.Count)];
            var victims = boss.Ranking.Where(member => member != robber).ToList();
            if (victims.Count > 0)
                boss.Rob(robber, victims[turn.Random.Next(victims.Count)]);
        }
    }
}
