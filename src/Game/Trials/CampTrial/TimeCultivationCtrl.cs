/*
 * Shows the current lesson with its teacher's model and rewards, and lets the player take it or
 * pay for another. The lesson and the counts live in CampTrialMgr, the limits and prices in
 * GlobalConfig, and DrawState combines them at each drawing. The handlers check the same limits as
 * the grey buttons and give the reason for a refusal.
 */
namespace Sixways.Game.Trials;

/// <summary>An hour with a hero, who teaches what he knows. Another can be asked for.</summary>
public sealed class TimeCultivationCtrl : UIComponent
{
    private const float ModelScale = 110;

    private SceneObject modelParent = null!;
    private Fact leftCountValLab = null!, rightCountValLab = null!;
    private RewardRow grid = null!;
    private PriceButton refreshBtn = null!;
    private Button trialBtn = null!;
    private int shownModel;

    private static CampTrialMgr Temple => CampTrialMgr.Instance;

    private static GlobalConfig Settings => GlobalConfig.Instance;

    /// <summary>
    /// The first refresh is free. After that the price is looked up by the number already made, and
    /// the last price holds once the list runs out.
    /// </summary>
    private static int Price => Temple.RefreshCount == 0 ? 0 : Settings.timeCultivationRefreshCostMoney.AtOrLast(Temple.RefreshCount);

    private static int LessonsLeft => Settings.timeCultivationMaxCount - Temple.CultivationCount;

    private static int RefreshesLeft => Settings.timeCultivationDailyRefreshCount - Temple.RefreshCount;

    public static void Create() => Create<TimeCultivationCtrl>("TimeCultivationPanel");

    protected override void DrawState()
    {
        // Without a lesson that has a row in the table, the panel stays as it was.
        if (Temple.Lesson is not { } lesson)
            return;
        grid.Show(lesson.RewardInfo);
        (leftCountValLab.Value, rightCountValLab.Value) = ($"{RefreshesLeft}", $"{LessonsLeft}");
        refreshBtn.Show(KnapsackType.Diamond, Price);
        (refreshBtn.Grey, trialBtn.Grey) = (RefreshesLeft < 1 || LessonsLeft < 1, LessonsLeft < 1);
        // A redraw that changes only counts keeps the standing model; it is built anew only for
        // another teacher.
        if (shownModel == lesson.HeroModule)
            return;
        shownModel = lesson.HeroModule;
        foreach (var former in modelParent.Children.ToList())
            former.Destroy();
        ViewManager.Instance.CreateUIModel(shownModel, modelParent, ModelScale, pathName: "HeroView");
    }

    /// <summary>
    /// Both limits come before the price, so nobody is asked to pay for a refresh that can't be
    /// had. A free one is sent at once, while a paid one needs enough diamonds and then a
    /// confirmation.
    /// </summary>
    private void OnRefresh()
    {
        if (RefreshesLeft < 1)
            WeakTipCtrl.Refuse(Refused.NoTrialRefreshesLeft);
        else if (LessonsLeft < 1)
            WeakTipCtrl.CreateTip("not_trial_time_not_need_refresh");
        else if (Price == 0)
            refreshBtn.SendOnce(Temple.ChangeLesson);
        else if (KnapsackManager.Instance.IsItemEnoughWithTip(KnapsackType.Diamond, Price))
            CostConfirmDlg.Create(KnapsackType.Diamond, Price, () => refreshBtn.SendOnce(Temple.ChangeLesson),
                title: LanguageTool.GetText("buy_confirm"), tipString: LanguageTool.GetText("buy_refresh_count_content"));
    }

    private void OnHelp() => HelpController.Create("help_desc_135");

    private void OnTrial()
    {
        if (LessonsLeft < 1)
            WeakTipCtrl.CreateTip("cultivation_reach_max");
        else
            trialBtn.SendOnce(Temple.Learn);
    }
}
