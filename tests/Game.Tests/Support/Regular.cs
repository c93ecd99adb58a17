using Sixways.LocalServer;

namespace Sixways.Game.Tests.Support;

/// <summary>Somebody who has played half an hour a day, and comes for the round of one more day: grown, with friends and a guild.</summary>
/// <param name="Story">The last levels won, as the console's "pass" takes them.</param>
public sealed record Regular(int Day, params string[] Story)
{
    public static readonly Regular OfMonth = new(30, "6 10 1", "6 2 2", "3 3 3", "1 2 4");

    /// <summary>What one has in the bag before the day's chores: the rest of yesterday's, never much of anything.</summary>
    private static readonly (int Item, int Count)[] Purse =
    [
        (KnapsackType.Coin, 60_000), (KnapsackType.HeroExp, 40_000), (KnapsackType.Diamond, 300), (14001, 12), (14002, 4),
        (13001, 2), (13002, 1), (10013, 4),
        (KnapsackType.Sweep, 35), (10068, 3), (14219, 2), (10039, 20), (10048, 5), (10058, 30), (10059, 9), (10035, 12),
        (10006, 260), (10007, 200),
        (10008, 150), (10009, 60),
        (10032, 120), (10043, 60), (10049, 1), (10020, 2), (10045, 1), (14007, 4), (10073, 20), (7015, 6), (7009, 8),
        (7020, 4), (64001, 1), (61001, 1),
    ];

    /// <summary>What the main quest's battles are counted by.</summary>
    private const int BattlesWon = 200001;

    /// <summary>Makes the player whom the game has logged in one like this, at noon of the day.</summary>
    public void Come(TestGame game)
    {
        var who = DayPlayer.Load(Path.Combine(ProjectTables.Root!, "tests/Balance/players.tsv"))
            .First(player => player.Who == "halfhour" && player.Day == Day);
        foreach (var line in (string[])[
            $"day {Day}", $"level {who.Level}", "friend 3", "friend 8", "friend 21", .. Story.Select(level => $"pass {level}")
        ])
            game.Console(line);
        game.Ask(NetProtocol.ON_SOCIETY_APPLY, new() { ["societyId"] = "way" });
        var quest = 0;
        game.Change(player =>
        {
            who.Take(player);
            player.Give(KnapsackType.SuzerainExp, (int)player.Count(KnapsackType.PlayerExp));
            foreach (var (item, count) in Purse)
                player.Give(item, count);
            // The chests of the former days are open.
            foreach (var level in player[StoryProgress.Levels].Where(level => level.HasKey("fullStartTime")))
                (level["recvChapter"], level["recvInfo"]) = (1, JsonValue.Array(1, 2, 3));
            var reached = player[StoryProgress.Levels].Select(level => level.GetInt("chapterId"))
                .Where(level => StoryKey.Difficulty(level) == StoryKey.Normal).Max();
            quest = player.Tables.Load<GameConfigMainlineTask>().Root
                .First(step => step.TaskId == BattlesWon && step.TargetValue > StoryKey.OfWave(reached, 0)).Id;
        });
        game.Console($"setMainlineId {quest}");
        game.ClearTown();
    }
}
