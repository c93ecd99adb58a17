/*
 * Runs the chaotic realm's battles on two sections of the player's data: Progress keeps the best
 * stars and claimed first rewards for good, Today keeps fights won and bought for the day. Client
 * commands first go through WaveOf, which turns the chapter and wave numbers into a table row and
 * refuses what is not open. A fight goes from Start, which takes the cost, to End, which records
 * stars, counts the fight and gives the reward; Sweep does the same without a battle. Records are
 * created on first write, so reading must cope with their absence.
 */
namespace Sixways.LocalServer;

/// <summary>The chaotic realm: the story's roads walked backwards, for Chaos, and each battle won a few times a day.</summary>
public static class ChaosStory
{
    private const string Mode = "chaos";

    /// <summary>
    /// A list of chapters, each with chapterId and a list of waves holding id, star and fp.
    /// RecordOf builds this shape, and Stars and BattlesPassed rely on it.
    /// </summary>
    private static readonly Section Progress = new("chaoticRealmInfo", "[]")
    {
        Notify = Notify.Records("chapterId", changed: NetCall.ON_UPDATE_CHAOS_STORY_INFO),
    };

    /// <summary>
    /// A flat list with parentId, id, count and buy per wave. Being daily, it starts empty again,
    /// which gives back the fights and drops those bought.
    /// </summary>
    private static readonly Section Today = new("chaoticDailyCountInfo", "[]") { Daily = true };

    [Command(NetProtocol.ON_LOAD_CHAOS_EMBATTLE_INFO)]
    private static void AskForFight(Player player, Arguments args)
    {
        var wave = WaveOf(player, args);
        Refusal.If(FightsLeft(player, wave) < 1, Refused.NoAttemptsLeft);
        player.Tell(NetCall.ON_LOAD_EMBATTLE_INFO, JsonValue.Array(LineUp(player, wave)));
    }

    /// <summary>
    /// The line-up is kept under the mode and not under the wave, so all waves share it; the wave
    /// only sets how many places there are.
    /// </summary>
    [Command(NetProtocol.ON_CHAOS_EMBATTLE)]
    private static void SaveLineUp(Player player, Arguments args) =>
        TowerBattles.SaveLineUp(player, Mode, args.Ints("team"), WaveOf(player, args).Tower.Count);

    /// <summary>The entry is paid here, whatever the outcome; only a victory counts for the day.</summary>
    [Command(NetProtocol.ON_CHAOS_BATTLE_START)]
    private static void Start(Player player, Arguments args)
    {
        var wave = WaveOf(player, args);
        Refusal.If(FightsLeft(player, wave) < 1, Refused.NoAttemptsLeft);
        player.Spend(wave.CostInfo);
        TowerBattles.Begin(player, NameOf(wave), LineUp(player, wave));
    }

    [Command(NetProtocol.ON_CHAOS_BATTLE_FINISH)]
    private static void End(Player player, Arguments args)
    {
        var wave = WaveOf(player, args);
        // NameOf builds the same name here as in Start, so the battle that ends is matched to the
        // wave that began it.
        TowerBattles.End(player, args, NameOf(wave));
        var stars = TowerBattles.StarsFor(player, args.Real("remainHp"));
        // No stars means defeat: record, daily count and reward stay untouched, and the client is
        // told of 0 stars and an empty reward.
        if (stars > 0)
        {
            var record = RecordOf(player, wave);
            // A worse victory never lowers the record: 2 stars after 3 leave 3.
            record["star"] = Math.Max(stars, record.GetInt("star"));
            CountFight(player, wave);
            player.Give(wave.RewardInfo3);
        }
        player.Tell(NetCall.ON_CHAOS_STORY_BATTLE_REWARD, new JsonValue
        {
            ["star"] = stars,
            ["rewardInfo"] = stars > 0 ? Json.Items(wave.RewardInfo3) : JsonValue.Array(),
        });
    }

    [Command(NetProtocol.ON_CHAOS_BATTLE_SWEEP)]
    private static void Sweep(Player player, Arguments args)
    {
        var wave = WaveOf(player, args);
        // A single star is enough here, whatever the name of the refusal suggests. The daily limit
        // is checked by CountFight.
        Refusal.If(Stars(player, wave.ParentId, wave.Id) == 0, Refused.NeedsAllStars);
        player.Spend(wave.CostInfo);
        CountFight(player, wave);
        player.Give(wave.RewardInfo3);
        player.Tell(NetCall.ON_CHAOS_STORY_SWEEP_REWARD, Json.Items(wave.RewardInfo3));
    }

    [Command(NetProtocol.ON_BUY_CHAOS_FIGHT_COUNT)]
    private static void BuyFight(Player player, Arguments args)
    {
        var (wave, count) = (WaveOf(player, args), args.Count("count"));
        var today = TodayOf(player, wave);
        // The limit holds per wave and day, and for the whole purchase: with a limit of 3 and 1
        // bought, 2 more pass and 3 are refused.
        Refusal.If(today.GetInt("buy") + count > player.Settings.chaoticBuyCountLimit, Refused.NoMoreChaosBattles);
        player.Spend(player.Settings.chaoticBuyCountCost, count);
        today["buy"] = today.GetInt("buy") + count;
    }

    [Command(NetProtocol.ON_GET_CHAOS_FIRST_REWATD)]
    private static void TakeBox(Player player, Arguments args)
    {
        var wave = WaveOf(player, args);
        Refusal.If(Stars(player, wave.ParentId, wave.Id) == 0, Refused.NeedsAllStars);
        var record = RecordOf(player, wave);
        // The fp mark lies in the lasting record, so the first reward can be taken once per wave
        // and not once per day.
        Refusal.If(record.GetInt("fp") > 0, Refused.AlreadyClaimed);
        record["fp"] = 1;
        player.Give(wave.FirstRewardInfo, shown: true);
    }

    /// <summary>
    /// Counts waves with at least one star over all chapters; winning the same wave again adds
    /// nothing.
    /// </summary>
    [Counts(51)]
    private static long BattlesPassed(Player player) =>
        player[Progress].Sum(chapter => chapter["waves"].Count(wave => wave.GetInt("star") > 0));

    [Hears]
    private static void Open(Player player, LevelGained gained)
    {
        if (player.HasJustOpened(WndType.ChaosStory, gained))
            FillToTheLine(player);
    }

    /// <summary>
    /// Each new day refills the chaos power, but only for a player who already has the realm; Open
    /// handles the day on which it is unlocked.
    /// </summary>
    [Hears]
    private static void BeginDay(Player player, NewDay _)
    {
        if (player.HasOpen(WndType.ChaosStory))
            FillToTheLine(player);
    }

    /// <summary>As if all its battles had been won.</summary>
    [Console("chaotic")]
    private static void PassAll(Player player, Arguments args)
    {
        foreach (var wave in player.Tables.Load<GameConfigChaoticRealmWave>().Root)
            RecordOf(player, wave)["star"] = StoryTables.MostStars;
    }

    private static void FillToTheLine(Player player) => player.FillUp(KnapsackType.ChaosPower, player.Settings.chaoticEnergyMaxNum);

    /// <summary>
    /// Checks the limit itself, so that Sweep, which does not ask beforehand, is bound by it too.
    /// </summary>
    private static void CountFight(Player player, ChaoticRealmWaveEntity wave)
    {
        Refusal.If(FightsLeft(player, wave) < 1, Refused.NoAttemptsLeft);
        var today = TodayOf(player, wave);
        today["count"] = today.GetInt("count") + 1;
    }

    private static ChaoticRealmWaveEntity WaveOf(Player player, Arguments args)
    {
        player.RequireOpen(WndType.ChaosStory);
        var roads = player.Tables.Lookup<ChaosRoads>();
        var wave = roads.Wave(args.Int("parentId"), args.Int("id")) ?? throw new Refusal(Refused.BadArguments);
        var story = StoryProgress.Standing(player);
        // The wave's openness is judged from the player's stars in this realm and from his
        // standing in the main story, both handed over as functions.
        Refusal.Unless(roads.IsOpen(wave, (chapter, number) => Stars(player, chapter, number), story.IsPassed), Refused.NotOpen);
        return wave;
    }

    /// <summary>
    /// A missing chapter or wave counts as 0 stars, and asking creates no record.
    /// </summary>
    private static int Stars(Player player, int chapter, int number) =>
        player[Progress].Find("chapterId", chapter)?["waves"].Find("id", number)?.GetInt("star") ?? 0;

    /// <summary>
    /// Finds the wave's record or adds an empty one, chapter first. The final lookup returns the
    /// element held in the section, so what callers write to it is kept.
    /// </summary>
    private static JsonValue RecordOf(Player player, ChaoticRealmWaveEntity wave)
    {
        if (player[Progress].Find("chapterId", wave.ParentId) is null)
            player[Progress].Add(new JsonValue { ["chapterId"] = wave.ParentId, ["waves"] = JsonValue.Array() });
        var waves = player[Progress].Find("chapterId", wave.ParentId)!["waves"];
        if (waves.Find("id", wave.Id) is null)
            waves.Add(new JsonValue { ["id"] = wave.Id, ["star"] = 0, ["fp"] = 0 });
        return waves.Find("id", wave.Id)!;
    }

    /// <summary>
    /// With 3 fights in the table, 1 bought and 2 won, 2 are left. Without a record for today the
    /// table's number stands.
    /// </summary>
    private static int FightsLeft(Player player, ChaoticRealmWaveEntity wave) =>
        FindToday(player, wave) is { } today ? wave.FightCount + today.GetInt("buy") - today.GetInt("count") : wave.FightCount;

    private static JsonValue? FindToday(Player player, ChaoticRealmWaveEntity wave) =>
        player[Today].FirstOrDefault(record => (record.GetInt("parentId"), record.GetInt("id")) == (wave.ParentId, wave.Id));

    private static JsonValue TodayOf(Player player, ChaoticRealmWaveEntity wave)
    {
        if (FindToday(player, wave) is null)
            player[Today].Add(new JsonValue { ["parentId"] = wave.ParentId, ["id"] = wave.Id, ["count"] = 0, ["buy"] = 0 });
        return FindToday(player, wave)!;
    }

    private static List<int> LineUp(Player player, ChaoticRealmWaveEntity wave) => TowerBattles.LineUp(player, Mode, wave.Tower.Count);

    /// <summary>
    /// Chapter 2, wave 5 gives "chaos 2 5".
    /// </summary>
    private static string NameOf(ChaoticRealmWaveEntity wave) => $"{Mode} {wave.ParentId} {wave.Id}";
}
