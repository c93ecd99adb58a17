/*
 * Draws the tower's window from the state that MagicTowerManager holds and turns presses into
 * requests to it. DrawState rewrites every sign from that state, so the window itself keeps only
 * the storey of the blessings it has already offered. The handlers for fighting and sweeping first
 * ask for a line-up, then rule out what cannot be done with a tip, and then let OfferBlessings
 * step in. They go on only when that method says that nothing waits to be chosen.
 */
namespace Sixways.Game.Trials;

/// <summary>The tower itself, with its storeys as signs on it: the one below the present, and those above.</summary>
public sealed class MagicTowerPanelCtrl : UIRootComponent
{
    private const int StoreysPerPicture = 27, Pictures = 3;

    private readonly List<MTStoreyItemCtrl> storeyItemCtrlList = [];
    private Scenery scenery = null!;
    private Label curChallengeTitleLab = null!, monsterEffLab = null!, curMonsterEff = null!;
    private Fact curPassConditionLab = null!, curChallengeStarLab = null!, curResidueStarLab = null!, resetValuse = null!;
    private Button resetBtn = null!, sweepBtn = null!, battleBtn = null!, RewardBtn = null!;
    /// <summary>
    /// Storey of the last blessing that was offered by itself, or null for none. It falls back to
    /// null on a draw that finds the choices empty and gets past the checks in OfferNewBlessings.
    /// </summary>
    private int? offered;

    private static MagicTowerManager Tower => MagicTowerManager.Instance;

    /// <param name="values">The store of the tower that opens in its place.</param>
    [Function(WndType.MagicTower)]
    private static void Open(IReadOnlyList<int> values)
    {
        // The pattern matches only a list with at least one value; null or an empty list opens the
        // tower.
        if (values is [var store, ..])
            StoreCtrl.CreateForTower((StoreType)store);
        else
            Create<MagicTowerPanelCtrl>("MagicTowerPanel");
    }

    protected override void DrawState()
    {
        // The cap keeps the picture, title and table lookup at an existing storey, even where
        // curStorey lies beyond the top.
        var (top, storey) = (Tower.MagicTowerMaxStoreCount, Math.Min(Tower.curStorey, Tower.MagicTowerMaxStoreCount));
        // With 27 storeys to a picture, storeys 1 to 27 give 1, storeys 28 to 54 give 2, and
        // everything from 55 on stays at 3.
        scenery.Picture = $"magic_tower_map{Math.Min(Pictures, 1 + (storey - 1) / StoreysPerPicture)}";
        curChallengeTitleLab.Text = LanguageTool.GetText("storey_format_1", storey);
        monsterEffLab.Object.Active = !Tower.IsAtTop;
        curMonsterEff.Text = LanguageTool.GetText(
            Tower.IsAtTop ? "mirror_max_store" : Tower.GetMagicTowerConfigList(storey)[0].MonsterEfDesc);
        (curPassConditionLab.Value, curChallengeStarLab.Value, curResidueStarLab.Value) =
            (Tower.Goal, $"{Tower.curStars}", $"{Tower.stars}");
        // The list starts one below the present storey but never runs past either end. With five
        // signs and a top of 80, storey 1 shows 1 to 5, storey 40 shows 39 to 43, and storey 80
        // shows 76 to 80. The tower must have at least as many storeys as there are signs, or
        // Clamp throws.
        var lowest = Math.Clamp(Tower.curStorey - 1, 1, top - storeyItemCtrlList.Count + 1);
        foreach (var (place, item) in storeyItemCtrlList.Index())
            item.SetData(lowest + place);
        // The climb goes on when no chest waits below.
        RewardBtn.Object.Active = Tower.GetRewardBoxStorey() > 0;
        battleBtn.Object.Active = !RewardBtn.Object.Active;
        resetValuse.Value = $"{Tower.ResetsLeft}/{GlobalConfig.Instance.magicTowerDefaultResetCount}";
        // One button for both: first what is known is swept, then the climb can begin anew.
        resetBtn.Object.Active = !Tower.CanSweep && Tower.ResetsLeft > 0;
        (sweepBtn.Object.Active, sweepBtn.Grey) = (!resetBtn.Object.Active, Tower.fullStarStorey < 1);
        OfferNewBlessings();
    }

    /// <summary>
    /// New blessings are offered only from DrawState, so coming back must lead to a draw, or a
    /// choice held back earlier would stay unseen.
    /// </summary>
    public override void OnResume()
    {
        base.OnResume();
        Stale();
    }

    /// <summary>Once by itself, and not before the player has seen the battle.</summary>
    private void OfferNewBlessings()
    {
        var last = Tower.chooseBuff.LastOrDefault()?.Storey;
        // Leaving here does not touch the remembered storey, so a choice held back by a battle or
        // another window is tried again at the next draw.
        if (last == offered || !IsOnTop || BattleManager.Instance.IsUnderWay)
            return;
        // Noted before the window opens, so that later draws do not open it again for the same
        // storey.
        offered = last;
        OfferBlessings();
    }

    /// <summary>Says whether there are any. Without a choice the tower neither lets anybody fight nor sweep.</summary>
    private static bool OfferBlessings()
    {
        if (Tower.chooseBuff.Count > 1)
            MTSweepSelectAttrCtrl.Create();
        else if (Tower.chooseBuff.Count == 1)
            MagicTowerAttrSelectCtrl.Create();
        // True tells the caller to stop, because a choice has just been put before the player.
        return Tower.chooseBuff.Count > 0;
    }

    private static bool HasLineUp() => TeamChapterManager.Instance.IsEmBattle(PvpPlayId.MagicTower, isOpen: true, camp: 0);

    private void OnAttributes() => MagicTowerAttrShowCtrl.Create();

    private void OnShop() => StoreCtrl.Create(StoreTabId.MagicTowerShop);

    private void OnRank() => RankPanelCtrl.Create(RankType.TowerOfIllusionsRank);

    /// <summary>
    /// The storey is looked up when the action runs, not taken from the last draw.
    /// </summary>
    private void OnReward() => RewardBtn.SendOnce(() => Tower.TakeBox(Tower.GetRewardBoxStorey()));

    private void OnReset()
    {
        // The first refusal that fits is the one shown: at storey 1 with no resets left, the
        // player reads of the next day and not of the foot of the tower.
        if (!Tower.IsHighEnoughToReset)
            WeakTipCtrl.Create(LanguageTool.GetText("magic_tower_reset_limit", GlobalConfig.Instance.magicTowerResetLayerLimit));
        else if (Tower.ResetsLeft < 1)
            WeakTipCtrl.CreateTip("second_day_reset");
        else if (Tower.curStorey == 1)
            WeakTipCtrl.CreateTip("magic_tower_at_its_foot");
        else
            resetBtn.SendOnce(Tower.MagicTowerReset);
    }

    private void OnSweep()
    {
        if (!HasLineUp())
            return;
        // The same condition turns the button grey in DrawState; this branch gives the reason in
        // words.
        if (Tower.fullStarStorey < 1)
            WeakTipCtrl.CreateTip("sweep_no_info");
        else if (!Tower.CanSweep)
            WeakTipCtrl.Create(LanguageTool.GetText("in_max_storey", Tower.fullStarStorey));
        else if (!OfferBlessings())
            sweepBtn.SendOnce(Tower.MagicTowerSweep);
    }

    private void OnEmbattle() => TeamEmbattleController.Create(PvpPlayId.MagicTower);

    private void OnBattle()
    {
        if (!HasLineUp())
            return;
        if (Tower.IsAtTop)
            WeakTipCtrl.CreateTip("mirror_max_store");
        else if (!OfferBlessings())
            MagicTowerDifficutyCtrl.Create(Tower.curStorey);
    }
}
