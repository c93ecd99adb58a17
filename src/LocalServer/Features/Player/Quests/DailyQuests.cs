using System.Globalization;

namespace Sixways.LocalServer;

/// <summary>The quests of the day, with the chests that their score opens.</summary>
public static class DailyQuests
{
    public static readonly Tally Finished = new(23);

    private static readonly Section Progress = new("dailyTaskInfo", "[]")
    {
        Daily = true,
        Notify = Notify.Records("taskId", changed: NetCall.ON_DAILY_UPDATE),
    };

    private static readonly Section Claimed = new("dailyTaskFinish", "[]") { Daily = true };
    private static readonly Section Score = new("dailyTaskScore", "0") { Daily = true };
    private static readonly Section ChestsTaken = new("dailyTaskBoxIds", "[]") { Daily = true };
    private static readonly Section MealsEaten = new("physicPowerRecord", "[]") { Daily = true };

    [Command(NetProtocol.GET_DAILY_TASK_REWARD)]
    private static void Pay(Player player, Arguments args)
    {
        var quest = player.Tables.Lookup<QuestRows>().Daily.GetValueOrDefault(args.Int("taskId"))
            ?? throw new Refusal(Refused.BadArguments);
        Refusal.If(player.Level < quest.OpenLevel, Refused.NotOpen);
        if (quest.TaskId == DailyQuestId.Meal)
        {
            Eat(player, quest);
            return;
        }
        Refusal.If(player[Claimed].Contains(quest.TaskId), Refused.AlreadyClaimed);
        Refusal.Unless(IsDone(player, quest), Refused.NotFinished);
        Finish(player, quest, RewardsOf(player, quest));
    }

    /// <summary>Ends a quest of the day and pays for it. The cards' gifts come through here as well.</summary>
    public static void Finish(Player player, int quest)
    {
        Refusal.If(player[Claimed].Contains(quest), Refused.AlreadyClaimed);
        var row = player.Tables.Lookup<QuestRows>().Daily[quest];
        Finish(player, row, row.RewardInfo);
    }

    [Command(NetProtocol.TASK_BOX_REWARD)]
    private static void OpenChest(Player player, Arguments args) => OpenChest(player, args.Int("id"));

    /// <summary>Gives a chest of any bar, once its score is reached.</summary>
    public static void OpenChest(Player player, int id)
    {
        var chest = player.Tables.Lookup<QuestRows>().Boxes.GetValueOrDefault(id) ?? throw new Refusal(Refused.BadArguments);
        var score = player.Raise(new AskingScore(chest.Type)).Score ?? throw new Refusal(Refused.BadArguments);
        Refusal.If(player[ChestsTaken].Contains(chest.Id), Refused.DailyChestOpened);
        Refusal.If(score < chest.TargetScore, Refused.NotFinished);
        Open(player, chest);
    }

    /// <summary>Opens what a bar of the day has filled and nobody has opened.</summary>
    public static void OpenFilled(Player player, int chestType, long score)
    {
        foreach (var chest in player.Tables.Lookup<QuestRows>().Boxes.Values
            .Where(chest => chest.Type == chestType && chest.TargetScore <= score))
        {
            if (!player[ChestsTaken].Contains(chest.Id))
                Open(player, chest);
        }
    }

    private static void Open(Player player, TaskScoreBoxEntity chest)
    {
        player[ChestsTaken].Add(chest.Id);
        player.Give(chest.RewardInfo, shown: true);
    }

    [Hears]
    private static void TakeWhatIsLeft(Player player, DayOver day)
    {
        var left = player.Tables.Lookup<QuestRows>().Daily.Values
            .Where(quest => player.Level >= quest.OpenLevel && !player[Claimed].Contains(quest.TaskId) && IsDone(player, quest))
            .Where(quest => quest.TaskId != DailyQuestId.VipGift || day.DaysPassed > 0);
        // The gift of the VIP level is for whoever was here. One quest asks for others.
        while (left.FirstOrDefault() is { } quest)
            Finish(player, quest, RewardsOf(player, quest));
        OpenFilled(player, ScoreBoxType.DailyQuests, player[Score].GetLong());
    }

    [Hears]
    private static void TellScore(Player player, AskingScore asked)
    {
        if (asked.ChestType == ScoreBoxType.DailyQuests)
            asked.Score = player[Score].GetLong();
    }

    [Hears]
    private static void Count(Player player, Counted counted)
    {
        foreach (var quest in player.Tables.Lookup<QuestRows>().Daily.Values.Where(quest => CounterOf(quest) == counted.Counter))
        {
            if (player[Progress].Find("taskId", quest.TaskId) is not { } record)
                player[Progress].Add(record = new JsonValue { ["taskId"] = quest.TaskId, ["taskValue"] = 0 });
            record["taskValue"] = record.GetLong("taskValue") + counted.Amount;
        }
    }

    private static bool IsDone(Player player, DailyTaskEntity quest) =>
        quest.TaskId == DailyQuestId.VipGift
            || (CounterOf(quest) > 0 && player[Progress].Find("taskId", quest.TaskId).GetLong("taskValue") >= quest.Target);

    private static int CounterOf(DailyTaskEntity quest) =>
        int.TryParse(quest.ContentMemo, CultureInfo.InvariantCulture, out var counter) ? counter : 0;

    private static IEnumerable<BaseEntity.Types.RewardInfo> RewardsOf(Player player, DailyTaskEntity quest) =>
        quest.TaskId == DailyQuestId.VipGift
            ? player.Tables.Lookup<PlayerLevels>().VipRow(player.VipLevel)?.RewardGift ?? []
            : quest.RewardInfo;

    private static void Finish(Player player, DailyTaskEntity quest, IEnumerable<BaseEntity.Types.RewardInfo> rewards)
    {
        player[Claimed].Add(quest.TaskId);
        player.Give(rewards, shown: true);
        player.Add(Score, Math.Max(0, quest.ActiveScore));
        player.Raise(new DailyPointsEarned(Math.Max(0, quest.ActiveScore)));
        player.Count(Finished);
    }

    /// <summary>Each of the day's meals is eaten in its hours, and once. All together are one quest of the day.</summary>
    private static void Eat(Player player, DailyTaskEntity quest)
    {
        var meal = player[Stamina.Windows].FirstOrDefault(window =>
            window.GetLong("begin") < player.Now && player.Now < window.GetLong("end"));
        Refusal.If(meal == null, Refused.NotFinished);
        Refusal.If(player[MealsEaten].Contains(meal!.GetInt("id")), Refused.AlreadyClaimed);
        if (player[MealsEaten].GetLength() == 0)
            player.Count(Finished);
        player[MealsEaten].Add(meal.GetInt("id"));
        player.Give(quest.RewardInfo, shown: true);
    }
}

/// <summary>A quest of the day has been paid, and brought these points.</summary>
public sealed record DailyPointsEarned(int Points);

/// <summary>How far a bar of chests is filled. The feature whose chests have this type answers, and no answer refuses them.</summary>
public sealed record AskingScore(int ChestType)
{
    public long? Score { get; set; }
}
