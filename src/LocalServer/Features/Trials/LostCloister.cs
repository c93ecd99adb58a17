namespace Sixways.LocalServer;

/// <summary>
/// The lost cloister: endless waves, each of which begins with whoever was left of the one before. While its lord is away it earns, the
/// more the further he has come.
/// </summary>
public static class LostCloister
{
    private const string Mode = "cloister", Income = "cloister";
    private const int OnBoard = 20, WavesOfANight = 5, MostRage = 1000;

    private static readonly Section Run = new("lostCloister", "{}") { Notify = Notify.Private };
    private static readonly Section CardSeen = new("endlessCardRedPoint", "0");
    private static readonly Tally BestWave = new(27), Collections = new(70);

    [Command(NetProtocol.LOST_CLOISTER_LOAD)]
    private static void Load(Player player, Arguments args)
    {
        if (player.HasOpen(WndType.LostCloister))
            player.Tell(NetCall.ON_LOST_CLOISTER_LOAD, State(player));
    }

    [Command(NetProtocol.LOST_CLOISTER_BATTLE_ARRAY)]
    private static void SaveLineUp(Player player, Arguments args)
    {
        Enter(player);
        TowerBattles.SaveLineUp(player, Mode, args.Ints("heroIds"), Bases(player));
    }

    [Command(NetProtocol.LOST_CLOISTER_BATTLE_START)]
    private static void Start(Player player, Arguments args)
    {
        var (run, last) = (Enter(player), Tiers(player)[^1].MaxWave);
        Refusal.If(run.GetInt("currWave") >= last, Refused.AtHighestLevel);
        // Whoever has set out before midnight stands before a wave that the night has moved away since.
        var next = run.GetInt("currWave") + 1;
        run["battleWave"] = Math.Clamp(args.IntOr("wave", next), next, Math.Min(run.GetInt("highWave") + 1, last));
        TowerBattles.Begin(player, Mode, TowerBattles.LineUp(player, Mode, Bases(player)));
    }

    /// <summary>
    /// The wave is passed when the cloister can bear whoever is left. They stay, and so do rage and cards. Neither the night nor the
    /// closing hour takes a battle back that had begun before, and no victory leads back behind what was swept meanwhile.
    /// </summary>
    [Command(NetProtocol.LOST_CLOISTER_BATTLE_SAVA)]
    private static void End(Player player, Arguments args)
    {
        player.RequireOpen(WndType.LostCloister);
        var run = player[Run];
        var left = args.Objects("monsterInfo");
        Refusal.If(left.Count > 10 * player.Settings.endlessCloisterMonsterCountLimit, Refused.BadArguments);
        var (strays, rage, cards) = (left.Select(Stray).ToList(), args.Ints("energyArray"), args.Ints("buffInfo"));
        TowerBattles.End(player, args, Mode);
        var isWin = strays.Count <= player.Settings.endlessCloisterMonsterCountLimit;
        run["monsterInfo"] = JsonValue.Array(isWin ? strays : []);
        run["energyArray"] = JsonValue.Array(isWin ? rage.Take(Bases(player)).Select(anger => Math.Clamp(anger, 0, MostRage)) : []);
        var known = player.Tables.Load<GameConfigEndlessBuffCard>().Root.Select(card => card.Id).ToList();
        run["buffInfo"] = JsonValue.Array(isWin ? cards.Where(known.Contains).Take(known.Count) : []);
        List<RewardInfo> rewards = [];
        if (isWin)
        {
            // What the night has taken meanwhile is won back with it, and paid as a sweep pays it.
            do
                rewards.AddRange(Pass(player, run.GetInt("currWave") + 1));
            while (run.GetInt("currWave") < run.GetInt("battleWave"));
            player.Give(rewards = [.. rewards.Heaped()]);
        }
        player.Tell(NetCall.ON_LOST_CLOISTER_BATTLE_RESULT, new JsonValue
        {
            ["isWin"] = isWin ? 1 : 0,
            ["rank"] = Board(player).Rank,
            ["lastRank"] = BestRank(player),
            ["cloisterInfo"] = Known(player),
            ["rewardInfo"] = Json.Items(rewards),
        });
    }

    /// <summary>Wins back at once what a night has taken.</summary>
    [Command(NetProtocol.LOST_CLOISTER_SWEEP)]
    private static void Sweep(Player player, Arguments args)
    {
        var run = Enter(player);
        Refusal.If(player.Level < player.Settings.endlessCloisterSweepLevelLimit, Refused.LevelTooLow);
        Refusal.Unless(run.GetInt("currWave") < run.GetInt("highWave"), Refused.NothingToSweep);
        var isFresh = run.GetInt("currWave") == run.GetInt("startWave");
        List<RewardInfo> rewards = [];
        while (run.GetInt("currWave") < run.GetInt("highWave"))
            rewards.AddRange(Pass(player, run.GetInt("currWave") + 1));
        player.Give(rewards.Heaped(), shown: true);
        // Nobody has fought yet, so the day's first battle is still to come.
        if (isFresh)
            run["startWave"] = run.GetInt("currWave");
        player.Tell(NetCall.ON_LOST_CLOISTER_SWEEP, State(player));
    }

    [Command(NetProtocol.LOST_CLOISTER_HANGUP_REWARD)]
    private static void Collect(Player player, Arguments args)
    {
        var (run, settings) = (Enter(player), player.Settings);
        var seconds = CloisterIncome.Seconds(settings, run.GetLong("lastRecvProfitTime"), player.Now);
        var tier = CloisterIncome.TierOf(Tiers(player), run.GetInt("highWave"));
        Refusal.If(tier is null || seconds < settings.endlessCloisterMinHookTime, Refused.NotOpen);
        // What has only been begun is there for the next collection: whoever comes often gets as much as whoever comes once.
        var begun = run.EnsureObject("begun");
        foreach (var gain in tier!.DropInfo.Where(CloisterIncome.IsSteady))
        {
            (var whole, begun[$"{gain.Type}"]) = CloisterIncome.Earned(settings, gain, seconds, begun.GetLong($"{gain.Type}"));
            player.Give(gain.Type, whole, shown: true);
        }
        foreach (var find in tier.DropInfo.Where(gain => !CloisterIncome.IsSteady(gain)))
        {
            if (player.Random.NextDouble() < find.Max * seconds / settings.endlessCloisterMaxHookTime)
                player.Give(find.Type, find.Num, shown: true);
        }
        EarlyGrowth.Take(player, Income, run.GetLong("lastRecvProfitTime"), seconds);
        run["lastRecvProfitTime"] = player.Now;
        player.Count(Collections);
        player.Tell(NetCall.ON_LOST_CLOISTER_HANGUP_REWARD,
            new JsonValue { ["lastRecvProfitTime"] = player.Now, ["begun"] = begun.DeepCopy() });
    }

    [Hears]
    private static void Rest(Player player, ClockPutBack _)
    {
        if (player[Run].HasKey("lastRecvProfitTime"))
            player[Run]["lastRecvProfitTime"] = Math.Max(player[Run].GetLong("lastRecvProfitTime"), EarlyGrowth.RestsUntil(player, Income));
    }

    /// <summary>The rewards for reaching every fifth wave once: those up to the one that is named.</summary>
    [Command(NetProtocol.LOST_CLOISTER_RECVED_WAVES_MAX)]
    private static void TakeFirstPasses(Player player, Arguments args)
    {
        var (run, step, wave) = (Enter(player), player.Settings.cloisterFirstPassRewardLevel, args.Count("wave"));
        Refusal.If(wave > run.GetInt("highWave") || wave % step != 0, Refused.BadArguments);
        var count = (wave - run.GetInt("recvedMaxWave")) / step;
        Refusal.If(count <= 0, Refused.AlreadyClaimed);
        run["recvedMaxWave"] = wave;
        player.Give(player.Settings.cloisterFirstPassReward, shown: true, times: count);
        player.Tell(NetCall.ON_LOST_CLOISTER_RECVEDWAVES, new JsonValue { ["recvedMaxWave"] = wave });
    }

    /// <summary>Also while the cloister is closed: who looks at it when it closes may still ask who leads.</summary>
    [Command(NetProtocol.LOST_CLOISTER_RANKING)]
    private static void ShowBoard(Player player, Arguments args)
    {
        player.RequireOpen(WndType.LostCloister);
        var board = Board(player);
        player.Tell(NetCall.ON_LOST_CLOISTER_RANKING, new JsonValue { ["rank"] = board.Rank, ["rankInfo"] = board.Rows(OnBoard, "wave") });
    }

    [Command(NetProtocol.LOST_CLOISTER_GET_CARD)]
    private static void SeeCard(Player player, Arguments args) => player[CardSeen] = 1;

    [Console("cloister", "wave")]
    private static void GoTo(Player player, Arguments args)
    {
        var run = Enter(player);
        run["currWave"] = run["highWave"] = args.Int("wave", 0, Tiers(player)[^1].MaxWave);
    }

    /// <summary>
    /// By night the strays take a few waves back from everybody who may sweep: a reason to come again, and quickly mended.
    /// </summary>
    [Hears]
    private static void LoseGround(Player player, NewDay day)
    {
        var run = player[Run];
        if (player.IsOfTheCast || !run.HasKey("highWave"))
            return;
        if (player.Level >= player.Settings.endlessCloisterSweepLevelLimit)
            run["currWave"] = Math.Max(0, run.GetInt("highWave") - WavesOfANight);
        run["startWave"] = run.GetInt("currWave");
        player.TellOnline(NetCall.ON_LOST_CLOISTER_LOAD, State(player));
    }

    /// <summary>Every evening the rank is paid, by letter. Whoever was away has that of the last evening for all of them.</summary>
    [Hears]
    private static void PayRank(Player player, NewDay day)
    {
        if (player.IsOfTheCast || player[Run].GetInt("highWave") == 0)
            return;
        var rank = Board(player.At(player.Turn.StartOfDay(player.Now) - 1)).Rank;
        for (var ago = Math.Min(day.DaysPassed, RankRewards.DaysMadeUp); ago > 0; ago--)
            PayRank(player, rank, player.Now - ago * (long)Days.Day);
    }

    [Console("endlessCloisterReward")]
    private static void PayRank(Player player, Arguments args) => PayRank(player, Board(player).Rank, player.Now);

    private static void PayRank(Player player, int rank, long evening)
    {
        if (rank > 0)
            RankRewards.PayDay(player, RankType.Reincarnation, rank, "function_name_25", evening);
    }

    private static JsonValue Enter(Player player)
    {
        player.RequireOpen(WndType.LostCloister);
        Refusal.If(CloisterIncome.IsClosed(player.Settings, player.Turn.Calendar), Refused.CloisterClosed);
        return player[Run];
    }

    /// <returns>What the wave pays.</returns>
    private static IReadOnlyList<RewardInfo> Pass(Player player, int wave)
    {
        var run = player[Run];
        if (run.GetInt("highWave") == 0)
            run["lastRecvProfitTime"] = player.Now;
        run["currWave"] = wave;
        run["highWave"] = Math.Max(wave, run.GetInt("highWave"));
        run["bestRank"] = BestRank(player);
        player.CountBest(BestWave, run.GetInt("highWave"));
        return CloisterIncome.OfWave(player.Tables.Load<GameConfigEndlessCloisterWave>().Root, wave);
    }

    private static JsonValue State(Player player) =>
        new() { ["rank"] = Board(player).Rank, ["lastRank"] = BestRank(player), ["cloisterInfo"] = Known(player) };

    /// <summary>The run as the client knows it.</summary>
    private static JsonValue Known(Player player)
    {
        var known = player[Run].DeepCopy();
        foreach (var number in (string[])["currWave", "highWave", "startWave", "recvedMaxWave", "lastRecvProfitTime"])
            known[number] = known.GetLong(number);
        known["battleArray"] = JsonValue.Array(TowerBattles.LineUp(player, Mode, Bases(player)));
        return known;
    }

    private static TrialBoard Board(Player player) => new(player, player[Run].GetInt("highWave"), BestWaveOf);

    /// <summary>Others may have passed the player since he had it; 0 before the first wave.</summary>
    private static int BestRank(Player player)
    {
        var (rank, best) = (Board(player).Rank, player[Run].GetInt("bestRank"));
        return best > 0 ? Math.Min(rank, best) : rank;
    }

    internal static long BestWaveOf(Player player) =>
        player.IsOfTheCast ? Cast.Reached(player, "cloister") : player[Run].GetInt("highWave");

    /// <summary>The wave that was passed last. The others mend every day what the night has taken, some sooner than others.</summary>
    internal static long WaveOf(Player player) => player.IsOfTheCast
        ? Math.Max(0, BestWaveOf(player) - People.Find(player.Id)!.Place % (WavesOfANight + 1))
        : player[Run].GetInt("currWave");

    private static int Bases(Player player) => player.Settings.endlessTowerPositions.Count;

    private static IReadOnlyList<EndlessCloisterDropEntity> Tiers(Player player) =>
        player.Tables.Load<GameConfigEndlessCloisterDrop>().Root;

    private static JsonValue Stray(Arguments stray) => new()
    {
        ["monsterId"] = stray.Int("monsterId"),
        ["pos"] = Point(stray.Object("pos")),
        ["dir"] = Point(stray.Object("dir")),
        ["hp"] = stray.Int("hp", 1),
        ["pathId"] = stray.Int("pathId"),
        ["pathIndex"] = stray.Int("pathIndex", 0, 1000),
        ["pathType"] = stray.Int("pathType", 0, 10),
    };

    private static JsonValue Point(Arguments point) => new() { ["x"] = point.Real("x"), ["y"] = point.Real("y"), ["z"] = point.Real("z") };
}
