/*
 * Pays achievements and the chests that their points open, each on a command of the client. Pay
 * takes the progress from Counters, notes the step as claimed, gives its reward and adds its score
 * as the item AchieveScore. OpenChest compares the count of that item with the chest's target but
 * does not spend it, so one score can open several chests.
 */
namespace Sixways.LocalServer;

/// <summary>What a lord has done anyway, in chains of ever harder steps, and the chests that their points open.</summary>
public static class Achievements
{
    private static readonly Section Claimed = new("achieveTaskIds", "[]");
    private static readonly Section ChestsTaken = new("achieveBoxIds", "[]");

    [Command(NetProtocol.ACHIEVE_GET_TASK_REWARD)]
    private static void Pay(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Achieve);
        var rows = player.Tables.Lookup<QuestRows>();
        var step = rows.Achievements.GetValueOrDefault(args.Int("id")) ?? throw new Refusal(Refused.BadArguments);
        Refusal.If(player[Claimed].Contains(step.Id), Refused.AchievementClaimed);
        // A chain is claimed in order. With steps 1, 2 and 3 of one Type and SubType, step 3 is
        // refused until 2 is in Claimed, even if the counter has passed both.
        Refusal.If(rows.Before(step) is { } before && !player[Claimed].Contains(before.Id), Refused.NotFinished);
        Refusal.Unless(step.IsReached(Counters.Of(player, step.TaskId)), Refused.NotFinished);
        player[Claimed].Add(step.Id);
        player.Give(step.RewardInfo, shown: true);
        player.Give(KnapsackType.AchieveScore, int.Parse(step.AchieveScore, System.Globalization.CultureInfo.InvariantCulture));
    }

    [Command(NetProtocol.ACHIEVE_GET_BOX_REWARD)]
    private static void OpenChest(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Achieve);
        var chest = player.Tables.Lookup<QuestRows>().Boxes.GetValueOrDefault(args.Int("id"));
        // The pattern also fails on null, so an unknown id and a chest of another bar are refused
        // alike.
        Refusal.If(chest is not { Type: ScoreBoxType.Achievements }, Refused.BadArguments);
        Refusal.If(player[ChestsTaken].Contains(chest!.Id), Refused.AchievementChestOpened);
        Refusal.If(player.Count(KnapsackType.AchieveScore) < chest.TargetScore, Refused.NotFinished);
        player[ChestsTaken].Add(chest.Id);
        player.Give(chest.RewardInfo, shown: true);
    }
}
