namespace Sixways.LocalServer;

/// <summary>
/// What happens around the world boss by itself: it falls and rises, people cheer, and after its last hour ranks are paid.
/// </summary>
public static class WorldBossLife
{
    private const int Look = 10, LeastQuiet = 25, MostQuiet = 70;

    /// <summary>While the boss is here, somebody must notice when it falls; and when it leaves, its chests are news.</summary>
    [Alarm(MakesUp = Days.Minute)]
    private static long Watch(Turn turn)
    {
        var hours = new WorldBossHours(turn);
        foreach (var player in turn.Now == hours.LastEnd ? turn.Online : [])
            WorldBossChests.Announce(player);
        return hours.AreOpen && WorldBoss.Of(turn).IsTodays ? Math.Min(turn.Now + Look, hours.PresentEnd) : NextHour(turn);
    }

    /// <summary>Lines fly over the screen: of those who fight, and of those who have just passed a player.</summary>
    [Alarm(MakesUp = Days.Minute)]
    private static long Cheer(Turn turn)
    {
        if (!new WorldBossHours(turn).AreOpen)
            return NextHour(turn);
        var quiet = turn.Random.Next(LeastQuiet, MostQuiet);
        var here = People.Here(turn).ToList();
        if (here.Count == 0 || !turn.Online.Any())
            return turn.Now + quiet;
        var boss = WorldBoss.Of(turn);
        var ranking = boss.Ranking();
        var passed = turn.Online.Select(player => Passed(boss, ranking, player)).FirstOrDefault(passed => passed != null);
        var person = passed?.By ?? here[turn.Random.Next(here.Count)];
        var occasion = passed == null ? "any" : "passed";
        var lines = Sheet.Lines("cheers").Where(line => line["when"] == occasion).ToList();
        var text = Sheet.Fill(lines[turn.Random.Next(lines.Count)]["text"], ("boss", boss.Name), ("name", passed?.Name ?? ""));
        Talk.Plan(turn, TalkPlace.Sky, person, text, turn.Now);
        return turn.Now + quiet;
    }

    /// <summary>Ranks are paid by letter, once a day: for what was dealt, and for whoever has lent a hero.</summary>
    [Alarm]
    private static long Pay(Turn turn)
    {
        var close = new WorldBossHours(turn).Close;
        if (turn.Now == close && WorldBoss.HasMetPlayers(turn))
        {
            foreach (var (place, fighter) in WorldBoss.Of(turn).Ranking().Index())
                PayRank(turn.Find(fighter.Id), RankType.WorldBossHurtRank, place + 1, "world_boss_all_hurt_board");
        }
        if (turn.Now == close && WorldBossHelpers.HavePlayers(turn) && WorldBoss.Of(turn).IsTodays)
        {
            foreach (var (place, lender) in WorldBossHelpers.Ranking(turn).Index())
                PayRank(lender.Player, RankType.WorldBossHelpRank, place + 1, "world_boss_help_board");
        }
        return turn.Now < close ? close : close + Days.Day;
    }

    private static void PayRank(Player? player, int type, int rank, string board)
    {
        if (player is { IsOfTheCast: false })
            RankRewards.PayDay(player, type, rank, board, player.Now);
    }

    /// <summary>Whoever of the sixty stands right before a player, and did not a minute ago.</summary>
    private static (Person By, string Name)? Passed(WorldBoss boss, List<(string Id, string Name, long Damage)> ranking, Player player)
    {
        var place = ranking.FindIndex(fighter => fighter.Id == player.Id);
        if (place < 1 || People.Find(ranking[place - 1].Id) is not { } person)
            return null;
        var (_, name, damage) = ranking[place];
        var dealtLately = boss.Recent(WorldBoss.MostRecent).Where(blow => blow.Id == person.Id).Sum(blow => blow.Damage);
        return ranking[place - 1].Damage - dealtLately < damage ? (person, name) : null;
    }

    private static long NextHour(Turn turn)
    {
        var left = turn.Calendar.UntilNextChange(turn.Tables.Settings.worldBossOpenTime, new(turn.Tables.Settings.worldBossOpenRelation));
        return turn.Now + (left > 0 ? left : Days.Day);
    }
}
