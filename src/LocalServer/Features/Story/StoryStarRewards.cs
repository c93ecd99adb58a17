/*
 * Hands out the two kinds of reward that a level's stars earn. Each command reads the player's
 * StoryStanding, refuses what is taken or not yet earned, then marks the level's record before
 * giving. Those marks in "recvInfo" and "recvChapter" are what keep a reward from being taken
 * twice.
 */
namespace Sixways.LocalServer;

/// <summary>What the stars of a story level earn: its boxes, and the reward for winning all of them in time.</summary>
public static class StoryStarRewards
{
    [Command(NetProtocol.ON_GET_CHAPTER_RE)]
    private static void TakeBox(Player player, Arguments args)
    {
        var (level, standing) = (StoryProgress.LevelOf(player, args), StoryProgress.Standing(player));
        var box = args.Count("rewardNo", level.BoxStar.Count);
        // Tested before the stars, so that a box already opened gets its own refusal.
        Refusal.If(standing.IsBoxTaken(level.GetParentId(), box), Refused.StarChestOpened);
        Refusal.Unless(standing.CanTakeBox(level, box), Refused.TooFewStars);
        StoryProgress.Open(player, level.GetParentId())["recvInfo"].Add(box);
        player.Give(GuildStudies.Raise(player, societyTechnologyProp.accateCoin, level.BoxRewards(box)), shown: true);
    }

    [Command(NetProtocol.ON_GET_CHAPTER_REWARD)]
    private static void TakeTimedReward(Player player, Arguments args)
    {
        var level = StoryProgress.LevelOf(player, args);
        var state = StoryProgress.Standing(player).RewardState(level, player.Now);
        Refusal.If(state == StoryLimitStartRewardType.Got, Refused.AlreadyClaimed);
        // Get is free, while Supply must be paid for; other states are refused.
        Refusal.Unless(state is StoryLimitStartRewardType.Get or StoryLimitStartRewardType.Supply, Refused.TooFewStars);
        // Only the first entry of the configured cost is charged.
        if (state == StoryLimitStartRewardType.Supply)
            player.Spend(player.Settings.replaceChapterRewardCostInfo.Take(1));
        StoryProgress.Open(player, level.GetParentId())["recvChapter"] = 1;
        // Given as the table has it, without the guild's raise that the boxes get.
        player.Give(level.ChapterReward, shown: true);
    }
}
