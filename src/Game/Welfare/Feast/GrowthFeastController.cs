/*
 * Shows the feast as a grid, seven levels to a page across and one row of plates for each sum
 * paid. DrawState fills the level numbers, the row heads and the cells from GrowthFeastManager,
 * and pageNum is the only state that the screen itself keeps. Turning a page changes pageNum and
 * marks the screen stale. Levelling up and taking a plate go to the server, and the answer to a
 * level-up turns to the page of the new level.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Welfare;

/// <summary>
/// A long table. Every place has a free plate, and others for those who have paid so much in all; plates from the daily quests lead from
/// place to place.
/// </summary>
public sealed class GrowthFeastController : UIComponent
{
    private const int LevelsPerPage = 7;

    private UIEndlessList levels = null!, pageList = null!, cells = null!;
    private Fact feastValue = null!;
    private Label recharged = null!;
    private Progress cost = null!;
    private Button upBtn = null!, getPathBtn = null!;
    private IconButton previousBtn = null!, nextBtn = null!;
    private int pageNum;

    private static GrowthFeastManager Manager => GrowthFeastManager.Instance;

    private static int Owned => KnapsackManager.Instance.GetItemNum(KnapsackType.Feast);

    /// <summary>
    /// Rounds up: 14 levels make 2 pages, 15 make 3.
    /// </summary>
    private static int PageCount => (Manager.GetFeastDict().Count + LevelsPerPage - 1) / LevelsPerPage;

    public static GrowthFeastController Create()
    {
        var screen = Create<GrowthFeastController>("GrowthFeastPanel");
        screen.TurnToOwnLevel();
        return screen;
    }

    protected override void DrawState()
    {
        var page = Manager.GetFeastDict(pageNum);
        levels.Show(page, (FeastLevelItem item, List<GrowthFeastEntity> plates) => item.Show(plates[0].Level));
        // The first level stands for all: each level must have the same sums in the same order,
        // because the cells below pick plates by this index.
        var tiers = Manager.GetFeastDict().Values.First();
        pageList.Show(tiers, (GrowthFeastTargetMoneyItem item, GrowthFeastEntity tier) => item.Show(tier.Target));
        // The last page may have fewer levels.
        var laid = tiers.Index().SelectMany(tier => Enumerable.Range(0, LevelsPerPage).Select(place => page.At(place)?[tier.Index]));
        // Cells run row by row, always seven to a row: the third level in the second row is cell 1
        // * 7 + 2 = 9. Places past the last level are filled with null, or the following rows
        // would slide to the left.
        cells.Show([.. laid], (GrowthFeastRewards cell, GrowthFeastEntity? plate) => cell.Show(plate));
        feastValue.Value = $"{Manager.featLevel}";
        recharged.Text = LanguageTool.GetText(
            LanguageConstant.FEAST_CUMULATIVE_RECHARGE, GamePlatform.GetInstance().GetPriceOfDiamonds(Manager.GetRechargeNum()));
        DrawCost();
        (previousBtn.Object.Active, nextBtn.Object.Active) = (pageNum > 0, pageNum < PageCount - 1);
        previousBtn.Red = Enumerable.Range(0, pageNum).Any(IsPageRed);
        // On the last page the count is 0 and nothing is looked at. A pageNum beyond that would
        // make it negative, which Range refuses with an exception.
        nextBtn.Red = Enumerable.Range(pageNum + 1, PageCount - pageNum - 1).Any(IsPageRed);
    }

    private void DrawCost()
    {
        // Nothing needed means the highest level: the bar stands full and both buttons go, since
        // Owned is not below 0. Otherwise one of the two shows, depending on whether enough is
        // owned.
        var needed = Manager.GetFeastUpValue();
        if (needed > 0)
            cost.Show(Owned, needed);
        else
            (cost.Value, cost.Text) = (1, LanguageTool.GetText(LanguageConstant.FEAST_LEVEL_FULL));
        (upBtn.Object.Active, getPathBtn.Object.Active) = (needed > 0 && Owned >= needed, Owned < needed);
    }

    private static bool IsPageRed(int page) => Manager.GetFeastDict(page).Any(plates => plates.Exists(Manager.IsFeastRewardReady));

    private void TurnToOwnLevel()
    {
        // Levels count from 1: 7 is still on page 0, and 8 gives 14 / 7 - 1 = 1. Level 0 would
        // come out as -1, hence the Max.
        pageNum = Math.Max(0, (Manager.featLevel + LevelsPerPage - 1) / LevelsPerPage - 1);
        Stale();
    }

    [Function(WndType.GrowFeast)]
    private static void Open() => Create();

    [ShowsIcon(33)]
    private static EventIcon? ShowIcon() => !GotoFucManager.Instance.IsLevelFull(WndType.GrowFeast) ? null
        : new("menu_item_55", LanguageTool.GetText("function_name_55"), () => Create())
        {
            IsRed = RedDots.Instance.IsLit(WndType.GrowFeast)
        };

    private void OnUp()
    {
        if (KnapsackManager.Instance.IsItemEnoughWithTip(KnapsackType.Feast, Manager.GetFeastUpValue()))
            upBtn.SendOnce(() => new SocketIOCommand(NetProtocol.FEAST_UP_LEVEL, _ => ShowNewLevel()).Send());
    }

    /// <summary>
    /// Runs on the server's answer and reads featLevel, so the manager has to hold the new level by
    /// then.
    /// </summary>
    private void ShowNewLevel()
    {
        TurnToOwnLevel();
        GrowShowTipsCtr.CreateUpLv(LanguageTool.GetText(LanguageConstant.FEAST_LEVEL_LAB), Manager.featLevel);
    }

    private void OnGetPath() => GetPathTips.Create(KnapsackType.Feast, Owned);

    private void OnUnlock() => GotoFucManager.Instance.GotoMainShop(ShopCtrl.Diamond);

    private void OnPrevious() => Turn(-1);

    private void OnNext() => Turn(1);

    private void Turn(int pages)
    {
        // The range is kept by DrawState, which hides the button that would lead past either end.
        pageNum += pages;
        Stale();
    }
}

/// <summary>The number over a place at the table.</summary>
public sealed class FeastLevelItem : Component
{
    private Card ground = null!;
    private Label levelLab = null!;

    public void Show(int level)
    {
        levelLab.Text = $"{level}";
        // Marks all levels reached so far, not just the present one.
        ground.Chosen = level <= GrowthFeastManager.Instance.featLevel;
    }
}

/// <summary>
/// What opens a row of plates: nothing, or a sum paid in all. Beside it stands what most of them hold, and how much that is.
/// </summary>
public sealed class GrowthFeastTargetMoneyItem : Component
{
    private const int MostShown = 99;

    private Label costLab = null!, inAll = null!;
    private KnapsackItemCtr most = null!;
    private SceneObject locked = null!;
    private Badge unlockNum = null!;
    private int target, rewardNum;

    private static GrowthFeastManager Manager => GrowthFeastManager.Instance;

    public void Show(int sum)
    {
        // Kept for OnLock, which names this sum and rewardNum in its question.
        target = sum;
        costLab.Text = sum == 0 ? LanguageTool.GetText("feast_free")
            : LanguageTool.GetText(LanguageConstant.FEAST_RECHARGE, GamePlatform.GetInstance().GetPriceOfDiamonds(sum));
        // The kind that occurs in the most rewards of this row wins, whatever the amounts: three
        // plates with 10 of one kind beat a single plate with 500 of another, and 30 is shown as
        // the total. A row without any reward has no such kind, and reading its key would throw.
        var goods = Manager.GetFeastDict().Values.SelectMany(plates => plates).Where(plate => plate.Target == sum)
            .SelectMany(plate => plate.RewardInfo).ToLookup(good => good.Type).MaxBy(kind => kind.Count())!;
        most.Init(goods.Key);
        inAll.Text = LanguageTool.GetText("feast_in_all", $"{goods.Sum(good => good.Num):N0}");
        locked.Active = sum > 0 && !Manager.IsRecharge(sum);
        rewardNum = locked.Active ? Manager.GetUnlockGetItemNum(sum) : 0;
        // Only the badge is capped: for 120 it shows 99, while the question in OnLock names all
        // 120.
        unlockNum.Text = rewardNum > 0 ? $"{Math.Min(rewardNum, MostShown)}" : "";
    }

    private void OnLock() =>
        ConfirmDlg.CreateTwo(() => GotoFucManager.Instance.GotoMainShop(ShopCtrl.Diamond), null,
            LanguageTool.GetText(LanguageConstant.FEAST_UNLOCK_TIPS_TITLE),
            LanguageTool.GetText(LanguageConstant.FEAST_UNLOCK_TIPS_DESC, rewardNum, GamePlatform.GetInstance().GetPriceOfDiamonds(target)),
            LanguageTool.GetText(LanguageConstant.FEAST_UNLOCK_TIPS_TIP),
            LanguageTool.GetText(LanguageConstant.FEAST_UNLOCK_TIPS_BUTTON));
}

/// <summary>One plate.</summary>
public sealed class GrowthFeastRewards : Component
{
    private GiftCard gift = null!;
    private GrowthFeastEntity plate = new();

    private static GrowthFeastManager Manager => GrowthFeastManager.Instance;

    /// <param name="row">Null leaves the place bare.</param>
    public void Show(GrowthFeastEntity? row)
    {
        // Set before the early return, so that a cell that was bare on one page comes back on the
        // next.
        gift.Object.Active = row != null;
        if (row == null)
            return;
        plate = row;
        gift.Locked = row.Target > 0 && !Manager.IsRecharge(row.Target);
        gift.Golden = row.Target > 0;
        // Only the first reward is drawn. Taken is asked before ready, so a plate already taken
        // never shows as ready.
        gift.Show(row.RewardInfo.FirstOrDefault() ?? new RewardInfo(), Manager.IsFeastRewardRecv(row) ? GiftState.Taken
            : Manager.IsFeastRewardReady(row) ? GiftState.Ready
            : GiftState.ToCome);
    }

    /// <summary>
    /// Takes the plate of the latest Show that had a row.
    /// </summary>
    private void OnTake() => gift.SendOnce(() => GrowthFeastManager.Take(plate));
}
