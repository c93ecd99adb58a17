namespace Sixways.LocalServer;

/// <summary>Remembers which guides of the tutorial are over.</summary>
public static class Guides
{
    private const int Naming = 40, MostSteps = 1000;

    private static readonly Section Reported = new("guideInfo", "[]") { Notify = Notify.AtLoginOnly };

    [Command(NetProtocol.GUIDE_END)]
    private static void Report(Player player, Arguments args)
    {
        var (guide, step) = (args.Int("guideId"), Math.Clamp(args.IntOr("guideStep", 0), 0, MostSteps));
        Refusal.Unless(player.Tables.Load<GameConfigGuideTask>().Root.Any(row => row.Id == guide), Refused.BadArguments);
        Finish(player, guide, step);
    }

    /// <summary>Whoever left the game before he had a name is asked for it again.</summary>
    [Hears]
    private static void AskForTheNameAgain(Player player, LoggingIn _)
    {
        if (player[Profile.Name].GetText() == "")
            player[Reported].RemoveAll(guide => guide.GetInt("guideId") == Naming);
    }

    /// <summary>A lord who has come this far needs no hand to hold; those who speak up for a new feature still do.</summary>
    [Hears]
    private static void Grow(Player player, Growing growing)
    {
        foreach (var guide in player.Tables.Load<GameConfigGuideTask>().Root.Where(row => row.Level <= growing.Level))
            Finish(player, guide.Id, 0);
    }

    /// <summary>As if the guides up to this one were over.</summary>
    [Console("guides", "last")]
    private static void FinishUpTo(Player player, Arguments args)
    {
        foreach (var guide in player.Tables.Load<GameConfigGuideTask>().Root.Where(row => row.Id <= args.Int("last")))
            Finish(player, guide.Id, 0);
    }

    private static void Finish(Player player, int guide, int step)
    {
        player[Reported].RemoveAll(record => record.GetInt("guideId") == guide);
        player[Reported].Add(new JsonValue { ["guideId"] = guide, ["guideIsEnd"] = 1, ["guideStep"] = step });
    }
}
