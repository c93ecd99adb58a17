namespace Sixways.LocalServer;

/// <summary>
/// The random checkpoint: another road every time, with strays who are as old as the player's heroes, and grow as long as he lets few of
/// them through. Its star chips open whatever chest stands there.
/// </summary>
public static class RandomCheckpoints
{
    private const string Mode = "checkpoint";
    private const int Step = 5, MostDelta = 25, PercentPerLevel = 2, Percent = 100, ManyLeaks = 60;

    private static readonly Section Road = new("randomCheckpoint", "{}");
    private static readonly Section Chest = new("randomCheckPointBox", "0");
    private static readonly Section Stake = new("randomCheckpointStake", "0") { Notify = Notify.Private };
    private static readonly Tally Won = new(55);

    /// <summary>Energy is paid here; more of it multiplies the chips.</summary>
    [Command(NetProtocol.ON_RANDOMPOINT_BATTLE_START)]
    private static void Start(Player player, Arguments args)
    {
        Enter(player);
        var (team, energy) = (args.Ints("teamInfo").Where(hero => hero != 0).ToList(), args.Int("costEnergy"));
        Refusal.If(team.Count > Row(player).Tower.Count || team.Distinct().Count() < team.Count, Refused.BadArguments);
        Refusal.Unless(player.Settings.randomCheckpointEnergyPlan.Exists(plan => plan.GetInt("energy") == energy), Refused.BadArguments);
        player.Spend(KnapsackType.Vitality, energy);
        player[Stake] = energy;
        TowerBattles.Begin(player, Mode, team);
    }

    /// <summary>Ends the player's battle, if it is one of these: camp battles report by the same command.</summary>
    internal static bool Ends(Player player, Arguments args)
    {
        if (!TowerBattles.IsRunning(player, Mode, args.Text("battleId")))
            return false;
        var felled = args.Object("damageInfo").Int("killPercent", 0, Percent);
        TowerBattles.End(player, args, Mode);
        var multiple = player.Settings.randomCheckpointEnergyPlan.Find(plan => plan.GetInt("energy") == player[Stake].GetInt())
            .GetInt("multiple");
        var difficulty = player[Road].GetInt("difficulty");
        var rewards = player.Settings.randomCheckpointTask.Where(task => felled >= task.GetInt("condition"))
            .GroupBy(task => task.GetInt("type"))
            .Select(tasks =>
                new RewardInfo { Type = tasks.Key, Num = tasks.Sum(task => task.GetInt("num")) * multiple * difficulty / Percent })
            .ToList();
        player.Give(rewards);
        if (rewards.Count > 0)
            player.Count(Won);
        DrawRoad(player, felled == Percent ? Step : felled < ManyLeaks ? -Step : 0);
        player.Tell(NetCall.ON_RANDOM_BATTLE_END_REWARD, new JsonValue
        {
            ["killPercent"] = felled,
            ["rewardInfo"] = Json.Items(rewards),
        });
        return true;
    }

    [Command(NetProtocol.ON_REFRESH_PASS)]
    private static void ChangeRoad(Player player, Arguments args)
    {
        Enter(player);
        Pay(player, player.Settings.randomCheckpointRefreshCost);
        DrawRoad(player, 0);
    }

    [Command(NetProtocol.ON_ADD_VITALITY)]
    private static void BuyEnergy(Player player, Arguments args)
    {
        Enter(player);
        Pay(player, player.Settings.randomCheckpointEnergyCost);
        player.Give(KnapsackType.Vitality, player.Settings.randomCheckpointBuyCount);
    }

    [Command(NetProtocol.ON_OPEN_BOX)]
    private static void OpenChest(Player player, Arguments args)
    {
        Enter(player);
        var chest = Chests(player).First(chest => chest.Id == player[Chest].GetInt());
        player.Spend(chest.CostInfo);
        player.Give(player.Random.DrawEach(StoryProgress.Rows(player).Drops[chest.DropId].DropInfo), shown: true);
        DrawChest(player);
    }

    [Command(NetProtocol.ON_EXCHANGE_BOX)]
    private static void ChangeChest(Player player, Arguments args)
    {
        Enter(player);
        Pay(player, player.Settings.randomCheckpointRefreshConsumption);
        DrawChest(player, other: true);
    }

    [Hears]
    private static void Begin(Player player, LoggingIn _)
    {
        if (player[Chest].GetInt() != 0)
        {
            MatchHeroes(player);
            return;
        }
        DrawRoad(player, 0);
        DrawChest(player);
    }

    /// <summary>The energy comes with the mode. Before that it would be a riddle in the bag.</summary>
    [Hears]
    private static void Open(Player player, LevelGained gained)
    {
        if (!player.HasJustOpened(WndType.RandomCheckpoint, gained))
            return;
        player.FillUp(KnapsackType.Vitality, player.Settings.randomCheckpointUpperLimitEnergy);
        Regrow(player);
        MatchHeroes(player);
    }

    [Hears]
    private static void Recover(Player player, TimePassed _)
    {
        if (player.HasOpen(WndType.RandomCheckpoint))
            Regrow(player);
    }

    private static void Regrow(Player player) => player.TellRegrown(KnapsackType.Vitality, Regrowth.Settle(
        player, KnapsackType.Vitality, player.Settings.autoRecoverSpeedInfo_10043,
        player.Settings.randomCheckpointUpperLimitEnergy).Gained);

    private static void Enter(Player player) => player.RequireOpen(WndType.RandomCheckpoint);

    private static void Pay(Player player, JsonValue price) => player.Spend(price.GetInt("type"), price.GetInt("num"));

    private static IReadOnlyList<RandomCheckpointWaveEntity> Rows(Player player) =>
        player.Tables.Load<GameConfigRandomCheckpointWave>().Root;

    private static RandomCheckpointWaveEntity Row(Player player) => Rows(player).First(row => row.Id == player[Road].GetInt("id"));

    private static IReadOnlyList<RandomCheckpointBoxEntity> Chests(Player player) =>
        player.Tables.Load<GameConfigRandomCheckpointBox>().Root;

    /// <summary>Never the same road twice running.</summary>
    private static void DrawRoad(Player player, int change)
    {
        var others = Rows(player).Where(row => row.Id != player[Road].GetInt("id")).ToList();
        var delta = Math.Clamp(Luck(player) + change, -MostDelta, MostDelta);
        player[Road] = new JsonValue
        {
            ["id"] = others[player.Random.Next(others.Count)].Id,
            ["difficulty"] = Percent + PercentPerLevel * delta,
        };
        MatchHeroes(player);
    }

    private static int Luck(Player player) =>
        player[Road].HasKey("difficulty") ? (player[Road].GetInt("difficulty") - Percent) / PercentPerLevel : 0;

    /// <summary>
    /// Heroes still grow when the player's level has ended. A road may have waited for weeks: its strays would else be no match, and those
    /// of the next one far too strong.
    /// </summary>
    private static void MatchHeroes(Player player) =>
        player[Road]["monsterDeltaLevel"] = Luck(player) + Opponents.AgeOf(player)[Mode];

    /// <param name="other">Behind an opened chest the same may stand once more. Whoever has paid for another one gets another one.</param>
    private static void DrawChest(Player player, bool other = false)
    {
        var chests = Chests(player).Where(chest => !other || chest.Id != player[Chest].GetInt()).ToList();
        player[Chest] = chests.DrawByWeight(chest => chest.Weight, player.Random.Next)!.Id;
    }
}
