/*
 * Draws the tower from the state that MagicTowerManager holds, and sends the player's choices back
 * to it. DrawState sets the picture, signs, counters and buttons anew each time and keeps no state
 * of its own. The click handlers check their conditions again and explain a refusal with a tip. A
 * pending buff choice comes before the next fight.
 */
namespace Sixways.Game.Modes;

/// <summary>The tower itself, with its storeys as signs on it: the one below the present, and those above.</summary>
public sealed class MagicTowerPanelCtrl : UIRootComponent
{
    private const int StoreysPerPicture = 27, Pictures = 3;

    private readonly List<MTStoreyItemCtrl> storeyItemCtrlList = [];
    private Scenery scenery = null!;
    private Label curChallengeTitleLab = null!, curMonsterEff = null!;
    private Fact curChallengeStarLab = null!, curResidueStarLab = null!, resetValuse = null!;
    private MenuButton RewardBtn = null!;
    private Button resetBtn = null!, sweepBtn = null!, battleBtn = null!;

    private static MagicTowerManager Tower => MagicTowerManager.Instance;

    /// <summary>
    /// A first value is taken as a store to open instead of the tower; an empty list opens the
    /// tower.
    /// </summary>
    [Function(WndType.MagicTower)]
    private static void Open(IReadOnlyList<int> values)
    {
        if (values is [var store, ..])
            StoreCtrl.Create(store);
        else
            Create<MagicTowerPanelCtrl>("MagicTowerPanel");
    }

    protected override void DrawState()
    {
        // The storey is capped at the top, so the title and picture stay within the tower even if
        // curStorey lies beyond it.
        var (top, storey) = (Tower.MagicTowerMaxStoreCount, Math.Min(Tower.curStorey, Tower.MagicTowerMaxStoreCount));
        // Storey 27 gives picture 1, storey 28 picture 2, and from storey 55 on it is picture 3.
        scenery.Picture = $"magic_tower_map{Math.Min(Pictures, 1 + (storey - 1) / StoreysPerPicture)}";
        curChallengeTitleLab.Text = LanguageTool.GetText("storey_format_1", storey);
        curMonsterEff.Text = LanguageTool.GetText(Tower.IsAtTop ? "mirror_max_store" : Tower.GetMagicTowerConfigList(storey)[0].MonsterEfDesc);
        (curChallengeStarLab.Value, curResidueStarLab.Value) = ($"{Tower.curStars}", $"{Tower.stars}");
        // The signs start one below the present storey but must not run past the top: with 5
        // signs, a top of 100 and curStorey 99, they show 96 to 100. Clamp throws if the tower has
        // fewer storeys than there are signs.
        var lowest = Math.Clamp(Tower.curStorey - 1, 1, top - storeyItemCtrlList.Count + 1);
        foreach (var (place, item) in storeyItemCtrlList.Index())
            item.SetData(lowest + place);
        RewardBtn.Object.Active = RewardBtn.Red = Tower.GetRewardBoxStorey() > 0;
        resetValuse.Value = $"{Tower.ResetsLeft}/{GlobalConfig.Instance.magicTowerDefaultResetCount}";
        (resetBtn.Grey, sweepBtn.Grey, battleBtn.Grey) = (WhyNoReset() is not null, !Tower.CanSweep, Tower.IsAtTop);
        // The search for an open panel keeps a redraw from stacking a second one.
        if (Tower.status == MagicTowerState.ChooseBuff && UIManager.Find<MagicTowerAttrSelectCtrl>() is null)
            MagicTowerAttrSelectCtrl.Create();
    }

    /// <summary>
    /// Null when a reset is allowed, otherwise the text to show. The storey limit is tested first,
    /// so a player who fails both conditions hears of that one.
    /// </summary>
    private static string? WhyNoReset() =>
        Tower.maxStorey < GlobalConfig.Instance.magicTowerResetLayerLimit
            ? LanguageTool.GetText("magic_tower_reset_limit", GlobalConfig.Instance.magicTowerResetLayerLimit)
        : Tower.ResetsLeft < 1 ? LanguageTool.GetText("second_day_reset")
        : null;

    private void OnAttributes() => MagicTowerAttrShowCtrl.Create();

    private void OnShop() => StoreCtrl.Create(StoreTabId.MagicTowerShop);

    private void OnRank() => RankPanelCtrl.Create(RankType.TowerOfIllusionsRank);

    private void OnReward() => RewardBtn.SendOnce(() => Tower.TakeBox(Tower.GetRewardBoxStorey()));

    private void OnReset()
    {
        if (WhyNoReset() is { } refusal)
            WeakTipCtrl.Create(refusal);
        else
            ConfirmDlg.CreateTwo(Tower.MagicTowerReset, null, LanguageTool.GetText("reset_label"), LanguageTool.GetText("magic_tower_reset_ask"));
    }

    private void OnSweep()
    {
        if (Tower.CanSweep)
            sweepBtn.SendOnce(Tower.MagicTowerSweep);
        else
            WeakTipCtrl.CreateTip(Tower.fullStarStorey < 1 ? "sweep_no_info" : "in_max_storey");
    }

    private void OnEmbattle() => TeamEmbattleController.Create(PvpPlayId.MagicTower, null, false);

    private void OnBattle()
    {
        // The order matters: an open buff choice is settled first, then the top is ruled out, and
        // only a team that passes IsEmBattle gets to choose a difficulty.
        if (Tower.status == MagicTowerState.ChooseBuff)
            MagicTowerAttrSelectCtrl.Create();
        else if (Tower.IsAtTop)
            WeakTipCtrl.CreateTip("mirror_max_store");
        else if (TeamChapterManager.Instance.IsEmBattle(PvpPlayId.MagicTower, true, 0))
            MagicTowerDifficutyCtrl.Create(Tower.curStorey);
    }
}
