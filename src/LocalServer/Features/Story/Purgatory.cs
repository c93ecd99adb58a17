/*
 * Runs the fights against the purgatory leaders, whose remaining dirt is kept as "hp" in one
 * record each. Admit adds a record once the last wave of the leader's elite chapter is passed.
 * Start saves the team and marks the fight; End closes it under the same name, charges tickets,
 * lowers the dirt and pays. Both go through LeaderOf, which refuses leaders that are not admitted
 * or still away.
 */
namespace Sixways.LocalServer;

/// <summary>
/// The wash-house: a leader for each chapter of the second road. A fight washes off as much dirt as the lord has health left, times the
/// tickets paid; a clean leader is back, and dirty, some hours later.
/// </summary>
public static class Purgatory
{
    private const string Mode = "purgatory";
    private const int MostTickets = 10;

    /// <summary>
    /// Each record holds the leader's id, the dirt left in "hp", the time he is back in "cdTime"
    /// and the last team sent against him.
    /// </summary>
    private static readonly Section Leaders = new("purgatoryMonsterInfo", "[]")
    {
        Notify = Notify.Records("id", changed: NetCall.ON_UPDATE_PURGATORY),
    };

    private static readonly Tally Fights = new(54);

    [Command(NetProtocol.ON_PURGATORY_EMBATTLE)]
    private static void Start(Player player, Arguments args)
    {
        var (record, row) = LeaderOf(player, args);
        var team = args.Ints("team");
        TowerBattles.SaveLineUp(player, Mode, team, WaveOf(player, row).Tower.Count);
        record["team"] = JsonValue.Array(team);
        // End passes this same name to TowerBattles, so the two must be built alike.
        TowerBattles.Mark(player, $"{Mode} {row.Id}");
    }

    /// <summary>A fight that washes nothing off costs nothing.</summary>
    [Command(NetProtocol.ON_PURGATORY_BATTLE_FINISH)]
    private static void End(Player player, Arguments args)
    {
        var (record, row) = LeaderOf(player, args);
        // The client reports the lord's health, so it is held between 0 and what TowerBattles
        // computes for this player.
        var (tickets, health) = (args.Int("ratio", 1, MostTickets), Math.Clamp(args.Real("reduceHp"), 0, TowerBattles.LordHealth(player)));
        TowerBattles.End(player, args, $"{Mode} {row.Id}");
        List<RewardInfo> rewards = [];
        if (health > 0)
        {
            player.Spend(KnapsackType.PurgatoryCoin, tickets);
            // The tally grows by tickets, not by battles: one fight at three tickets counts as
            // three.
            player.Count(Fights, tickets);
            rewards.AddRange(row.ChallangeRewardInfo.Select(reward => new RewardInfo { Type = reward.Type, Num = reward.Num * tickets }));
            // Rounding up makes the smallest remainder of health wash off at least 1. With 1000
            // dirt, 120.5 health and 3 tickets, 361.5 becomes 362 and 638 is left.
            var dirt = record.GetInt("hp") - (int)Math.Ceiling(health * tickets);
            // The reward for a clean leader is added once, whatever the number of tickets, and
            // dirt washed off beyond zero isn't carried over.
            if (dirt <= 0)
            {
                rewards.AddRange(row.RewardInfo);
                record["cdTime"] = player.Now + player.Settings.purgatoryMonsterCdTime * Days.Minute;
            }
            // The full dirt is put back at once; it is "cdTime" that keeps him from being fought
            // until he returns.
            record["hp"] = dirt > 0 ? dirt : DirtOf(player, row);
            player.Give(rewards);
        }
        // The answer goes out even when nothing was washed off, with an empty reward list and the
        // record as it stands.
        player.Tell(NetCall.ON_UPDATE_PURGATORY1, new JsonValue
        {
            ["isWin"] = health > 0 ? 1 : 0,
            ["rewardInfo"] = Json.Items(rewards),
            ["updatePurgatoryMonster"] = record.DeepCopy(),
        });
    }

    /// <summary>A leader comes in once his chapter of the second road is passed.</summary>
    [Hears]
    private static void Admit(Player player, StoryWaveWon won) => Admit(player);

    /// <summary>
    /// Login catches up on chapters passed without a StoryWaveWon, as by the console commands,
    /// which only write the stars.
    /// </summary>
    [Hears]
    private static void Admit(Player player, LoggingIn login) => Admit(player);

    private static void Admit(Player player)
    {
        var standing = StoryProgress.Standing(player);
        // Leaders who already have a record are skipped, so this can run at any time without
        // resetting their dirt or their return.
        foreach (var row in player.Tables.Load<GameConfigPurgatoryMonster>().Root.Where(row => player[Leaders].Find("id", row.Id) is null))
        {
            var levels = StoryProgress.Rows(player).LevelsOn(StoryKey.Elite).Where(level => level.ChapterId == row.EliteChapterId);
            // A chapter counts as passed by the last wave of its last elite level. One with no
            // elite levels admits nobody.
            if (levels.LastOrDefault() is { } last && standing.IsPassed(StoryProgress.Rows(player).WavesOf(last.GetParentId())[^1].Key))
                player[Leaders].Add(
                    new JsonValue { ["id"] = row.Id, ["hp"] = DirtOf(player, row), ["cdTime"] = 0, ["team"] = JsonValue.Array() });
        }
    }

    private static (JsonValue Record, PurgatoryMonsterEntity Row) LeaderOf(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Purgatory);
        var row = player.Tables.Load<GameConfigPurgatoryMonster>().Root.FirstOrDefault(row => row.Id == args.Int("id"))
            ?? throw new Refusal(Refused.BadArguments);
        // Admitting first lets a leader earned since the last event be found below. What is still
        // missing then has not been earned.
        Admit(player);
        var record = player[Leaders].Find("id", row.Id) ?? throw new Refusal(Refused.NotOpen);
        Refusal.If(record.GetLong("cdTime") > player.Now, Refused.NotOpen);
        return (record, row);
    }

    /// <summary>
    /// The leader's dirt is the maximum health of his boss in the monster table. If several entries
    /// give it, the last one counts; a missing boss or entry throws.
    /// </summary>
    private static int DirtOf(Player player, PurgatoryMonsterEntity row) =>
        (int)player.Tables.Load<GameConfigMonster>().Root.First(monster => monster.Id == row.BossId)
            .BaseBattleProp.Last(prop => prop.Attr == AttributeType.MaxHp).Value;

    /// <summary>
    /// The leader's id serves as the level key in the wave table, and his fight is wave 1 there.
    /// </summary>
    private static StoryChapterWaveEntity WaveOf(Player player, PurgatoryMonsterEntity row) => StoryProgress.Rows(player).Wave(row.Id, 1)!;
}
