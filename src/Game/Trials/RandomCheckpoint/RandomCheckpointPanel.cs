/*
 * Presents the road, its strays, the chest and the stakes, with RandomCheckpointManager supplying
 * the state and GlobalConfig the prices. DrawState redraws all of it, and only the chosen energy
 * plan lives in the window. Handlers that spend something check the price or ask for consent
 * first, and then send through their button. The strays are grouped for display only; the monster
 * window gets the rounds ungrouped.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Trials;

/// <summary>The random checkpoint: where the road leads today, who comes along it, and the chest that waits beside it.</summary>
public sealed class RandomCheckpointPanel : UIRootComponent
{
    private static string WND_PATH => "RandomCheckpointPanel";

    /// <summary>
    /// Two sets of rows for the same content, of which ShowStrays fills one and hides the other.
    /// </summary>
    private readonly List<RandomWaveitem> waves = [], largeWaves = [];
    private readonly List<RandomTaskItem> tasks = [];
    private Picture mapTexIcon = null!;
    private ItemPicture boxIcon = null!;
    private Label boxName = null!, monsterLv = null!, energyLab = null!, selectCostDescLab = null!;
    private PriceButton openBoxBtn = null!, exchangeBoxBtn = null!, refreshBtn = null!, battleBtn = null!;
    private RewardRow boxHolds = null!;
    /// <summary>
    /// Position in the list of energy plans. Label, button price and the stake of the battle all
    /// read the plan through it, so they agree.
    /// </summary>
    private int energyPlanIndex;

    private static RandomCheckpointManager Checkpoint => RandomCheckpointManager.Instance;

    private static GlobalConfig Settings => GlobalConfig.Instance;

    private JsonValue EnergyPlan => Settings.randomCheckpointEnergyPlan[energyPlanIndex];

    [Function(WndType.RandomCheckpoint)]
    public static RandomCheckpointPanel Create() => Create<RandomCheckpointPanel>(WND_PATH);

    protected override void DrawState()
    {
        monsterLv.Text = LanguageTool.GetText("checkpoint_level", Checkpoint.MonsterDeltaLevel);
        // For an unknown road the former picture stays.
        if (Checkpoint.GetCurWaveEntity() is { } row)
            mapTexIcon.Load(row.MapPicture);
        ShowStrays();
        // Pairs by position; tasks without a row, or rows without a task, are passed over.
        foreach (var (task, item) in Settings.randomCheckpointTask.Zip(tasks))
            item.Init(task);
        ShowChest();
        Show(refreshBtn, Settings.randomCheckpointRefreshCost);
        var energy = EnergyPlan.GetInt("energy");
        selectCostDescLab.Text = LanguageTool.GetText("society_energy_plan_lab", energy, EnergyPlan.GetInt("multiple"));
        battleBtn.Show(KnapsackType.Vitality, energy, Owned(KnapsackType.Vitality));
        energyLab.Text = LanguageTool.GetText("refresh_vitality_num_lab", Settings.autoRecoverSpeedInfo_10043 / ServerCalendar.Minute);
    }

    private static long Owned(int item) => KnapsackManager.Instance.GetItemNum(item);

    private static void Show(PriceButton button, JsonValue price) =>
        button.Show(price.GetInt("type"), price.GetInt("num"), Owned(price.GetInt("type")));

    private static bool CanPay(JsonValue price) => KnapsackManager.Instance.IsItemEnoughWithTip(price.GetInt("type"), price.GetInt("num"));

    /// <summary>
    /// Road by road, in the order of their coming, which is that of the rows. One or two roads have room for large pictures.
    /// </summary>
    private void ShowStrays()
    {
        var roads = Checkpoint.GetMonsterWaveDic().Values.Select(Joined).ToList();
        // A lone road is split into a first and a second half, the first being larger when the
        // number is odd: five troops make 3 and 2. A single troop makes one line, as the pairing
        // ends with the shorter side. The road needs at least one troop, since Chunk accepts no
        // size below 1.
        var lines = roads is [var alone]
            ? alone.Chunk((alone.Count + 1) / 2)
                .Zip(["checkpoint_first", "checkpoint_then"], (half, key) => (LanguageTool.GetText(key), half.ToList())).ToList()
            : roads.Select((road, place) => (LanguageTool.GetText("checkpoint_road", place + 1), road)).ToList();
        // The two conditions exclude each other. If there are two large rows, two lines use them
        // and three go to the small ones.
        Fill(largeWaves, lines.Count <= largeWaves.Count);
        Fill(waves, lines.Count > largeWaves.Count);

        void Fill(List<RandomWaveitem> items, bool isShown)
        {
            foreach (var (place, item) in items.Index())
            {
                // Rows beyond the last line are hidden and not filled, which keeps the index below
                // within range.
                item.Object.Active = isShown && place < lines.Count;
                if (item.Object.Active)
                    item.Init(lines[place].Item1, lines[place].Item2);
            }
        }
    }

    /// <summary>Two troops of the same strays, one behind the other, are one to whoever meets them.</summary>
    private static List<(int Stray, int Count)> Joined(IEnumerable<StoryChapterWaveRoundEntity> rounds)
    {
        var troops = new List<(int Stray, int Count)>();
        foreach (var round in rounds)
        {
            // Only neighbours are merged, so the order of coming survives. Strays 7, 7, 9, 7 in
            // numbers 3, 2, 1, 4 become 5 of 7, 1 of 9 and 4 of 7. The tuple is a copy, so the sum
            // has to be written back into the list.
            if (troops is [.., var last] && last.Stray == round.MonsterId)
                troops[^1] = last with { Count = last.Count + round.MonsterNum };
            else
                troops.Add((round.MonsterId, round.MonsterNum));
        }
        return troops;
    }

    private void ShowChest()
    {
        // Without a chest its signs and both prices beside it stay as they were.
        if (Checkpoint.GetCurRandomBox() is not { } box)
            return;
        (boxIcon.Picture, boxIcon.Quality) = (box.Icon, box.Quality);
        (boxName.Text, boxName.Colour) = (LanguageTool.GetText(box.Name), QualityLook.Of(box.Quality).Text.Readable());
        // The numbers shown are the maximum of each drop, not a fixed amount. A missing drop row
        // gives an empty list.
        boxHolds.Show((StoryManager.Instance.GetDropEntityById(box.DropId)?.DropInfo ?? [])
            .Select(drop => new RewardInfo { Type = drop.Type, Num = drop.Max }));
        openBoxBtn.Show(box.CostInfo, 1, Owned);
        // Asked through CanOpenBox, which turns the tip off, so that merely drawing does not
        // bother the player with one.
        openBoxBtn.Kind = Checkpoint.CanOpenBox() ? ButtonKind.Claim : ButtonKind.Plain;
        Show(exchangeBoxBtn, Settings.randomCheckpointRefreshConsumption);
    }

    private void OnMonsterInfo() =>
        MonsterInfoCtrl.Create(Checkpoint.GetMonsterWaveDic().Values.SelectMany(rounds => rounds), BattleType.PveRandomCheckpoint);

    private void OnOpenBox()
    {
        // Checked again at the press, this time without turning the tip off.
        if (Checkpoint.GetCurRandomBox() is { } box && KnapsackManager.Instance.IsItemEnoughWithTip(box.CostInfo))
            openBoxBtn.SendOnce(Checkpoint.OpenBox);
    }

    private void OnExchangeBox()
    {
        if (CanPay(Settings.randomCheckpointRefreshConsumption))
            exchangeBoxBtn.SendOnce(Checkpoint.ExchangeBox);
    }

    private void OnRefreshMap()
    {
        if (CanPay(Settings.randomCheckpointRefreshCost))
            refreshBtn.SendOnce(Checkpoint.RefreshMap);
    }

    private void OnAddVitality(SceneObject button)
    {
        var price = Settings.randomCheckpointEnergyCost;
        // The request sits in the callback, so the press alone only opens the dialogue.
        CostConfirmDlg.Create(price.GetInt("type"), price.GetInt("num"), () => button.SendOnce(Checkpoint.AddVitality),
            null, "", LanguageTool.GetText(
                "random_add_vitality_tip", GameUtil.GetItemNameById(price.GetInt("type")), Settings.randomCheckpointBuyCount));
    }

    private void Turn(int step)
    {
        // Adding the count before the remainder keeps a step back from turning negative. With four
        // plans, -1 from 0 gives 3, and +1 from 3 gives 0. The list must not be empty.
        energyPlanIndex = (energyPlanIndex + step + Settings.randomCheckpointEnergyPlan.Count) % Settings.randomCheckpointEnergyPlan.Count;
        Stale();
    }

    /// <summary>Not while another road is being asked for: it may have fewer bases.</summary>
    private void OnBattleStart() => battleBtn.SendOnce(() => Checkpoint.OnBattle(EnergyPlan.GetInt("energy")));
}
