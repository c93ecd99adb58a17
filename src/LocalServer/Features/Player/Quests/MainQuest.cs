namespace Sixways.LocalServer;

/// <summary>The main quest: one step at a time, each with its counter, each paid when the player asks.</summary>
public static class MainQuest
{
    private static readonly Section Present = new("mainlineInfo", """{"id":0,"value":0}""");

    [Command(NetProtocol.GET_MAIN_LINE_TASK_REWARD)]
    private static void Pay(Player player, Arguments args)
    {
        var step = StepOf(player) ?? throw new Refusal(Refused.BadArguments);
        Refusal.If(args.Int("mainlineId") != step.Id, Refused.AlreadyClaimed);
        Refusal.Unless(step.IsReached(Counters.Of(player, step.TaskId)), Refused.NotFinished);
        player.Give(step.RewardInfo, shown: true);
        Begin(player, After(player, step.Id));
    }

    [Hears]
    private static void Begin(Player player, NewPlayer _) => Begin(player, After(player, 0));

    /// <summary>An account that looks as if it had been played stands behind the last great battle that it has won.</summary>
    [Hears(Order = 50)]
    private static void Grow(Player player, Growing _)
    {
        var steps = new List<MainLineTaskEntity>();
        for (var step = After(player, 0); step != null; step = After(player, step.Id))
            steps.Add(step);
        var won = Catalogue.Counts[200001](player);
        var last = steps.FindLastIndex(step => step.TaskId == 200001 && step.TargetValue <= won);
        if (last >= 0)
            Begin(player, steps.ElementAtOrDefault(last + 1));
    }

    /// <summary>The counter's value goes along with the step. Players from before the quest begin it here.</summary>
    [Hears(Order = 91)]
    private static void Follow(Player player, LoggingIn _)
    {
        if (player[Present].GetInt("id") == 0)
            Begin(player, After(player, 0));
        Follow(player);
    }

    [Hears(Order = 91)]
    private static void Follow(Player player, CommandDone _) => Follow(player);

    private static void Follow(Player player)
    {
        var value = StepOf(player) is { } step ? Counters.Of(player, step.TaskId) : 0;
        if (player[Present].GetLong("value") != value)
            player[Present]["value"] = value;
    }

    [Console("setMainlineId", "mainlineId")]
    private static void GoTo(Player player, Arguments args) => Begin(player,
        player.Tables.Lookup<QuestRows>().Steps.GetValueOrDefault(args.Int("mainlineId")) ?? throw new Refusal(Refused.BadArguments));

    private static MainLineTaskEntity? StepOf(Player player) =>
        player.Tables.Lookup<QuestRows>().Steps.GetValueOrDefault(player[Present].GetInt("id"));

    /// <summary>The step after this one, or the first; one that nobody could finish yet is passed over.</summary>
    private static MainLineTaskEntity? After(Player player, int id)
    {
        var rows = player.Tables.Lookup<QuestRows>();
        var next = rows.StepAfter(id);
        while (next != null && !Counters.IsCounted(next.TaskId))
            next = rows.StepAfter(next.Id);
        return next;
    }

    private static void Begin(Player player, MainLineTaskEntity? step) =>
        player[Present] = new JsonValue { ["id"] = step?.Id ?? -1, ["value"] = 0 };
}
