/*
 * Counts each wave's victories of the day and handles the reward for using them all and the paid
 * resets. Battles call Require before a fight starts and Use once it is won; sweeps call Use for
 * several at a time. Records are read through CountOf, changed as copies and written back by
 * Store. A reward not taken by the player is paid on DayOver or by a reset.
 */
namespace Sixways.LocalServer;

/// <summary>The victories that each wave allows in a day, the reward for using them up, and the resets that bring them back.</summary>
public static class StoryFightCounts
{
    public static readonly Section Today = new("chapterFightInfo", "[]")
    {
        Daily = true,
        Notify = Notify.Records("parentId+id", changed: NetCall.ON_UPDATE_FIGHT_COUNT),
    };

    /// <summary>
    /// Only checks and books nothing, so a fight that is lost doesn't use up an attempt.
    /// </summary>
    public static void Require(Player player, StoryChapterWaveEntity wave, int fights) =>
        Refusal.If(CountOf(player, wave).FightsLeft(wave) < fights, Refused.NoAttemptsLeft);

    public static void Use(Player player, StoryChapterWaveEntity wave, int fights)
    {
        // Checked again here, as the count may have changed since the fight began.
        Require(player, wave, fights);
        var count = CountOf(player, wave);
        Store(player, count with { fightCount = count.fightCount + fights });
    }

    [Command(NetProtocol.ON_RESET_FIGHT_COUNT)]
    private static void Reset(Player player, Arguments args)
    {
        var (wave, count) = UsedUp(player, args);
        var allowed = player.Tables.Lookup<PlayerLevels>().Privilege(player.VipLevel, ElitesStoryFightInfo.ResetPrivilege);
        // With two resets allowed, counts of 0 and 1 pass and 2 is refused.
        Refusal.If(count.chapterResetCount >= allowed, Refused.NoResetsLeft);
        // The price is taken from the count before this reset is added to it.
        player.Spend(KnapsackType.Diamond, count.ResetPrice(player.Settings));
        // Once the fights are back, it could no longer be claimed.
        if (count.revcReward == 0)
            Pay(player, wave);
        // The reward stays marked as taken, so using up the fights again after a reset doesn't
        // earn it twice in a day.
        Store(player, count with { fightCount = 0, chapterResetCount = count.chapterResetCount + 1, revcReward = 1 });
    }

    /// <summary>Once a day for each wave, however often it is reset.</summary>
    [Command(NetProtocol.ON_GET_CHAPTER_WAVE_REWARD)]
    private static void TakeReward(Player player, Arguments args)
    {
        var (wave, count) = UsedUp(player, args);
        Refusal.If(count.revcReward > 0, Refused.AlreadyClaimed);
        TakeReward(player, wave, count);
    }

    private static void TakeReward(Player player, StoryChapterWaveEntity wave, ElitesStoryFightInfo count)
    {
        // The count must be the current one: Store writes back its other fields too, and an old
        // copy would undo later fights.
        Store(player, count with { revcReward = 1 });
        Pay(player, wave);
    }

    /// <summary>
    /// Pays rewards that were earned but not claimed. It depends on the day's records still being
    /// there when DayOver is heard.
    /// </summary>
    [Hears]
    private static void TakeWhatIsLeft(Player player, DayOver _)
    {
        // The list is made first because TakeReward removes and adds records in the same section.
        foreach (var count in player[Today].Select(ElitesStoryFightInfo.Load).Where(count => count.revcReward == 0).ToList())
        {
            // Records whose wave is no longer in the tables are passed over, as are waves with
            // fights left.
            if (StoryProgress.Rows(player).Wave(count.parentId, count.waveId) is { } wave && count.FightsLeft(wave) <= 0)
                TakeReward(player, wave, count);
        }
    }

    private static void Pay(Player player, StoryChapterWaveEntity wave) =>
        player.Give(GuildStudies.Raise(player, societyTechnologyProp.accateCoin, wave.MaxCountReward), shown: true);

    /// <summary>
    /// Shared by the reset and the reward: both are refused while the wave has a fight left.
    /// </summary>
    private static (StoryChapterWaveEntity Wave, ElitesStoryFightInfo Count) UsedUp(Player player, Arguments args)
    {
        var wave = StoryProgress.OpenWaveOf(player, args);
        var count = CountOf(player, wave);
        Refusal.If(count.FightsLeft(wave) > 0, Refused.NotOpen);
        return (wave, count);
    }

    /// <summary>
    /// A wave without a record gets a fresh count that isn't stored, so merely looking leaves no
    /// record behind.
    /// </summary>
    private static ElitesStoryFightInfo CountOf(Player player, StoryChapterWaveEntity wave) =>
        player[Today].Select(ElitesStoryFightInfo.Load).FirstOrDefault(count => (count.parentId, count.waveId) == (wave.ParentId, wave.Id))
        ?? new(wave.ParentId, wave.Id);

    /// <summary>
    /// Replaces the wave's record, found by level and wave together, since wave ids alone may
    /// repeat between levels. The stored names differ from the fields: waveId is "id",
    /// chapterResetCount is "resetCount" and revcReward is "recvReward".
    /// </summary>
    private static void Store(Player player, ElitesStoryFightInfo count)
    {
        player[Today].RemoveAll(old => (old.GetInt("parentId"), old.GetInt("id")) == (count.parentId, count.waveId));
        player[Today].Add(new JsonValue
        {
            ["id"] = count.waveId,
            ["parentId"] = count.parentId,
            ["fightCount"] = count.fightCount,
            ["resetCount"] = count.chapterResetCount,
            ["recvReward"] = count.revcReward,
        });
    }
}
