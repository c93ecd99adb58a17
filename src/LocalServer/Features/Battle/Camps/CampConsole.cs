namespace Sixways.LocalServer;

/// <summary>Camp battles without any mode, for whoever works on them: "camp 10110101 300" fights the 300th of the ladder.</summary>
public static class CampConsole
{
    [Console("camp", "play", "rank")]
    private static void Fight(Player player, Arguments args)
    {
        var (play, rank) = (args.Int("play"), args.Count("rank"));
        Refusal.Unless(player.Tables.Lookup<PvpTables>().Plays.ContainsKey(play), Refused.BadArguments);
        var own = CampTeams.Of(player, play);
        var others = Enumerable.Range(rank, own.Count).Select(rank => Opponents.OnLadder(player.Turn, rank));
        CampBattles.Begin(player, CampBattles.Document(player.Turn, play, own, others));
    }
}
