namespace Sixways.Game.Trials;

/// <summary>The tower itself, with its storeys as signs on it: the one below the present, and those above.</summary>
public sealed class MagicTowerPanelCtrl : UIRootComponent
{
    private const int StoreysPerPicture = 27, Pictures = 3;
    private const float Glance = 0.1f;

    private readonly List<MTStoreyItemCtrl> storeyItemCtrlList = [];
    private Scenery scenery = null!;
    private Label curChallengeTitleLab = null!, curMonsterEff = null!;
    private Fact curPassConditionLab = null!, curChallengeStarLab = null!, curResidueStarLab = null!, resetValuse = null!;
    private Button resetBtn = null!, sweepBtn = null!, battleBtn = null!, RewardBtn = null!;
    private int? offered;

    private static MagicTowerManager Tower => MagicTowerManager.Instance;

    [Function(WndType.MagicTower)]
    private static void Open(IReadOnlyList<int> values)
    {
        if (values is [var store, ..])
            StoreCtrl.Create(store);
        else
            Create<MagicTowerPanelCtrl>("MagicTowerPanel");
    }

    /// <summary>Asks all that the next fight depends on: which bonuses that wait, who shall fight, and how hard it shall be.</summary>
    private static void Climb()
    {
        if (OfferBlessings(then: Climb))
            return;
        if (Tower.IsAtTop)
            WeakTipCtrl.CreateTip("mirror_max_store");
        else
        {
            TeamChapterManager.Instance.FightWithLineUp(
                PvpPlayId.MagicTower, () => MagicTowerDifficutyCtrl.Create(Tower.curStorey), LanguageConstant.SELECT_DIFFICULTY);
        }
    }

    protected override void DrawState()
    {
        var (top, storey) = (Tower.MagicTowerMaxStoreCount, Math.Min(Tower.curStorey, Tower.MagicTowerMaxStoreCount));
        scenery.Picture = $"magic_tower_map{Math.Min(Pictures, 1 + (storey - 1) / StoreysPerPicture)}";
        curChallengeTitleLab.Text = LanguageTool.GetText("storey_format_1", storey);
        curMonsterEff.Text = LanguageTool.GetText(
            Tower.IsAtTop ? "mirror_max_store" : Tower.GetMagicTowerConfigList(storey)[0].MonsterEfDesc);
        (curPassConditionLab.Value, curChallengeStarLab.Value, curResidueStarLab.Value) =
            (Tower.Goal, $"{Tower.curStars}", $"{Tower.stars}");
        var lowest = Math.Clamp(Tower.curStorey - 1, 1, top - storeyItemCtrlList.Count + 1);
        foreach (var (place, item) in storeyItemCtrlList.Index())
            item.SetData(lowest + place);
        // The climb goes on when no chest waits below.
        RewardBtn.Object.Active = Tower.GetRewardBoxStorey() > 0;
        battleBtn.Object.Active = !RewardBtn.Object.Active;
        resetValuse.Value = $"{Tower.ResetsLeft}/{GlobalConfig.Instance.magicTowerDefaultResetCount}";
        (resetBtn.Grey, sweepBtn.Grey, battleBtn.Grey) = (WhyNoReset() is not null, !Tower.CanSweep, Tower.IsAtTop);
        DrawWhatIsNext();
        OfferNewBlessings();
    }

    public override void OnResume()
    {
        base.OnResume();
        Stale();
    }

    /// <summary>What one press passes need not be fought for, and whoever is stuck can earn the lower storeys once more.</summary>
    private void DrawWhatIsNext()
    {
        var next = RewardBtn.Object.Active ? RewardBtn
            : Tower.CanSweep ? sweepBtn
            : Tower.CanReset && Tower.IsAtTop ? resetBtn
            : battleBtn;
        foreach (var button in (ReadOnlySpan<Button>)[resetBtn, sweepBtn, battleBtn])
            button.Kind = button == next ? ButtonKind.Main : ButtonKind.Plain;
        (resetBtn.Red, sweepBtn.Red) = (next == resetBtn, next == sweepBtn);
    }

    /// <summary>Once by itself, and not before the player has seen the battle, or what the sweep has brought.</summary>
    private void OfferNewBlessings()
    {
        var last = Tower.chooseBuff.LastOrDefault()?.Storey;
        if (last == offered || !IsOnTop || BattleManager.Instance.IsUnderWay)
            return;
        if (Received.IsOnItsWay)
        {
            Cancel(Stale);
            After(Glance, Stale);
            return;
        }
        offered = last;
        OfferBlessings();
    }

    /// <summary>Says whether there are any.</summary>
    /// <param name="then">What follows the choice.</param>
    private static bool OfferBlessings(Action? then = null)
    {
        if (Tower.chooseBuff.Count > 1)
            MTSweepSelectAttrCtrl.Create(then);
        else if (Tower.chooseBuff.Count == 1)
            MagicTowerAttrSelectCtrl.Create(then);
        return Tower.chooseBuff.Count > 0;
    }

    private static string? WhyNoReset() =>
        !Tower.IsHighEnoughToReset
            ? LanguageTool.GetText("magic_tower_reset_limit", GlobalConfig.Instance.magicTowerResetLayerLimit)
        : Tower.ResetsLeft < 1 ? LanguageTool.GetText("second_day_reset")
        : !Tower.CanReset ? LanguageTool.GetText("magic_tower_at_its_foot")
        : null;

    private static string SweepReach() =>
        Tower.fullStarStorey < 1 ? LanguageTool.GetText("sweep_no_info") : LanguageTool.GetText("in_max_storey", Tower.fullStarStorey);

    private void OnAttributes() => MagicTowerAttrShowCtrl.Create();

    private void OnShop() => StoreCtrl.Create(StoreTabId.MagicTowerShop);

    private void OnRank() => RankPanelCtrl.Create(RankType.TowerOfIllusionsRank);

    private void OnReward() => RewardBtn.SendOnce(() => Tower.TakeBox(Tower.GetRewardBoxStorey()));

    private void OnReset()
    {
        if (WhyNoReset() is { } refusal)
            WeakTipCtrl.Create(refusal);
        else
            ConfirmDlg.CreateWarning(() => resetBtn.SendOnce(Tower.MagicTowerReset), LanguageTool.GetText("reset_label"),
                $"{LanguageTool.GetText("magic_tower_reset_ask")} {SweepReach()}");
    }

    /// <summary>Bonuses that were put off are chosen first, as before a battle.</summary>
    private void OnSweep()
    {
        if (!Tower.CanSweep)
            WeakTipCtrl.Create(SweepReach());
        else if (!OfferBlessings())
            sweepBtn.SendOnce(Tower.MagicTowerSweep);
    }

    private void OnEmbattle() => TeamEmbattleController.Create(PvpPlayId.MagicTower);

    private void OnBattle() => battleBtn.SendOnce(Climb);
}
