namespace Sixways.LocalServer;

/// <summary>What a lord has done anyway, in chains of ever harder steps, and the chests that their points open.</summary>
public static class Achievements
{
    private const int Points = 10018, ChestType = 1;

    private static readonly Section Claimed = new("achieveTaskIds", "[]");
    private static readonly Section ChestsTaken = new("achieveBoxIds", "[]");

    [Command(NetProtocol.ACHIEVE_GET_TASK_REWARD)]
    private static void Pay(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Achieve);
        var rows = player.Tables.Lookup<QuestRows>();
        var step = rows.Achievements.GetValueOrDefault(args.Int("id")) ?? throw new Refusal(Refused.BadArguments);
        Refusal.If(player[Claimed].Contains(step.Id), Refused.AchievementClaimed);
        Refusal.If(rows.Before(step) is { } before && !player[Claimed].Contains(before.Id), Refused.NotFinished);
        Refusal.Unless(step.IsReached(Counters.Of(player, step.TaskId)), Refused.NotFinished);
        player[Claimed].Add(step.Id);
        player.Give(step.RewardInfo, shown: true);
        player.Give(Points, int.Parse(step.AchieveScore, System.Globalization.CultureInfo.InvariantCulture));
    }

    [Command(NetProtocol.ACHIEVE_GET_BOX_REWARD)]
    private static void OpenChest(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Achieve);
        var chest = player.Tables.Lookup<QuestRows>().Boxes.GetValueOrDefault(args.Int("id"));
        Refusal.If(chest is not { Type: ChestType }, Refused.BadArguments);
        Refusal.If(player[ChestsTaken].Contains(chest!.Id), Refused.AchievementChestOpened);
        Refusal.If(player.Count(Points) < chest.TargetScore, Refused.NotFinished);
        player[ChestsTaken].Add(chest.Id);
        player.Give(chest.RewardInfo, shown: true);
    }
}
