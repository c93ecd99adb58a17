/*
 * Draws one errand as a card with two sides and turns its buttons into requests. The panel calls
 * Init for each redraw, and Init shows either the front, with terms and progress, or the back,
 * with a place for each hero. The choice of heroes is not kept here but in the panel's HeroIds
 * array, which the back reads and the hero picker writes in place. Handlers then call SetCurItem,
 * so that the panel redraws the card from the changed array.
 */
namespace Sixways.Game.Tavern;

/// <summary>One errand. Its front says what it asks for and gives, its back is where one picks the heroes.</summary>
public sealed class PubTaskItemCtr : Component
{
    private const float PlaceStep = 104;

    private SceneObject frontObj = null!, behindObj = null!, behinds = null!;
    private Stars starLab = null!;
    private Label nameLab = null!, behindName = null!, askLab = null!, addExpLab = null!, timeLab = null!;
    private KnapsackItemCtr knapsackItemCtr = null!, rewardObj = null!;
    private Button showTaskBtn = null!, quickBtn = null!;
    private IconButton refreshBtn = null!, giveUpBtn = null!;
    private readonly List<Sprite> frontCampIcon = [], puls = [];
    private readonly List<SceneObject> frontPlaces = [];
    private readonly List<PlayerIconCtr> icons = [];
    private PubPanelController parentC_ = null!;
    private BarTaskInfo info_ = null!;
    private BarTaskEntity taskEntity_ = null!;

    private static PubManager Pub => PubManager.Instance;

    /// <summary>On the back: whom the player has chosen, a hero or 0 for each place.</summary>
    private int[] HeroIds => parentC_.HeroIds;

    /// <summary>
    /// A 0 marks a place still free. The array belongs to whichever card is turned, so this only
    /// means something on the back.
    /// </summary>
    private bool IsManned => !HeroIds.Contains(0);

    /// <summary>
    /// Must run before any handler, as it sets the fields they use. It runs again each second with
    /// the panel's redraw, which keeps the remaining time on the front moving.
    /// </summary>
    public void Init(PubPanelController pub, BarTaskInfo info, bool isTurned)
    {
        (parentC_, info_, taskEntity_) = (pub, info, PlayerManager.Instance.GetBarTaskEntity(info.taskId)!);
        (frontObj.Active, behindObj.Active) = (!isTurned, isTurned);
        if (isTurned)
            DrawBack();
        else
            DrawFront();
    }

    private void DrawFront()
    {
        (starLab.Of, starLab.Lit) = (taskEntity_.Star, taskEntity_.Star);
        // On paper, the dark tone of the grade is the one that can be read; that of the first is grey, like something closed.
        nameLab.Text = LanguageTool.GetText(taskEntity_.Name);
        nameLab.Colour = taskEntity_.Star > 1 ? QualityLook.Of(taskEntity_.Star).Frame.Shade : Palette.Ink;
        knapsackItemCtr.Init(taskEntity_.RewardInfo[0]);
        rewardObj.Object.Active = GlobalConfig.Instance.pandoraBoxSwitch == 1;
        rewardObj.Init(KnapsackType.PandoraFragment, taskEntity_.BoxDebrisCount);
        addExpLab.Text = $"{LanguageTool.GetText("main_hero_exp")} +{taskEntity_.RewardExp:N0}";
        DrawCamps();
        timeLab.Text = !info_.IsStarted ? TimeUtility.ConvertTimeFromTimeSpan(taskEntity_.CostTime * ServerCalendar.Minute)
            : info_.IsFinished ? LanguageTool.GetText("task_state_complete")
            : TimeUtility.Countdown(info_.finishTime - ServerClock.Now);
        // Finished is asked before started, because a finished errand can also count as started
        // and would otherwise read as still under way.
        showTaskBtn.Text = LanguageTool.GetText(info_.IsFinished ? "get_reward" : info_.IsStarted ? "doing_task" : "show_task");
        showTaskBtn.Kind = info_.IsFinished ? ButtonKind.Claim : ButtonKind.Plain;
        showTaskBtn.Grey = info_.IsStarted && !info_.IsFinished;
        showTaskBtn.Red = PlayerManager.Instance.CheckBarTaskRed(info_, taskEntity_);
    }

    /// <summary>Whom the errand asks for, or who is away on it.</summary>
    private void DrawCamps()
    {
        const float Step = 59;
        foreach (var (number, place) in frontPlaces.Index())
        {
            place.Active = number < taskEntity_.Camps.Count;
            if (!place.Active)
                continue;
            // Once the errand has started, heroIds must hold a hero for each camp, in the same
            // order, since both are read by the same number.
            frontCampIcon[number].SpriteName = info_.IsStarted
                ? GameUtil.GetHeroIcon(info_.heroIds[number])
                : GameUtil.GetCampSpriteName(taskEntity_.Camps[number]);
            // Centres the visible places around 0: three stand at -59, 0 and 59, two at -29.5 and
            // 29.5. Dividing by 2f keeps the half; whole numbers would put two places at 0 and 59.
            place.Transform.LocalPosition = place.Transform.LocalPosition with { X = (number - (taskEntity_.Camps.Count - 1) / 2f) * Step };
        }
    }

    private void DrawBack()
    {
        (behindName.Text, behindName.Colour) = (LanguageTool.GetText(taskEntity_.Name), QualityLook.Of(taskEntity_.Star).Text.Readable());
        askLab.Text = LanguageTool.GetText(
            "pub_asks_for", string.Join(", ", taskEntity_.Camps.Distinct().Select(camp => GameUtil.GetCampName(camp))));
        // Moves the column by half a step for each icon left hidden. With five icons and three
        // camps that is (3 - 5) * 104 / 2 = -104.
        behinds.Transform.LocalPosition = new(0, (taskEntity_.Camps.Count - icons.Count) * PlaceStep / 2, 0);
        foreach (var (place, icon) in icons.Index())
        {
            icon.Object.Active = place < taskEntity_.Camps.Count;
            if (!icon.Object.Active)
                continue;
            var hero = HeroIds[place];
            icon.RefreshHeroInfo(HeroManager.Instance.GetHeroInfoById(hero));
            // Each turn of the loop has its own place, so the click still knows its number after
            // the loop has ended.
            icon.SetBackFun(_ => OnClickIcon(place));
            puls[place].Object.Active = hero == 0;
            puls[place].SpriteName = GameUtil.GetCampSpriteName(taskEntity_.Camps[place]);
            // Grey tells beforehand that a click would find nobody: SelectCamp is asked with the
            // same task, place and choice as in OnClickIcon.
            puls[place].Grey = hero == 0 && Pub.SelectCamp(info_, place, HeroIds).Count == 0;
        }
        quickBtn.Text = LanguageTool.GetText(IsManned ? "start_task" : "quick_dispatch");
    }

    private void OnClickThis()
    {
        Pointer.EndClickOnceChanged();
        parentC_.SetCurItem(info_);
    }

    private void OnShowOrGet()
    {
        // Only a finished errand is collected; any other click asks for the back. For one under
        // way that does not last, because the panel's DrawState sets its turned errand to 0 when
        // it has started.
        if (info_.IsFinished)
            showTaskBtn.SendOnce(() => Pub.Collect(info_));
        else
            OnClickThis();
    }

    /// <summary>Where heroes are picked stands then what sends them away, for hours: a double click only picks.</summary>
    private void OnQuickOrStart()
    {
        Pointer.EndClickOnceChanged();
        if (IsManned)
            quickBtn.SendOnce(() => Pub.Start(info_, HeroIds));
        else if (!Pub.ChooseQuickly(info_, HeroIds))
            WeakTipCtrl.CreateTip("none_can_dispatch");
        // The same errand keeps its array in SetCurItem, so this only redraws, and the button's
        // text follows IsManned again.
        parentC_.SetCurItem(info_);
    }

    private void OnClickIcon(int place)
    {
        // Held in locals because the picker answers later. By then Init may have put another
        // errand into the fields, or the panel may have replaced its array.
        var (task, choice) = (info_, HeroIds);
        var heroes = Pub.SelectCamp(task, place, choice);
        if (heroes.Count == 0)
            WeakTipCtrl.CreateTip("none_can_dispatch");
        else
            SelectHeroPanel.Create(heroes, hero =>
            {
                choice[place] = hero.heroId;
                parentC_.SetCurItem(task);
            });
    }

    private void OnGiveUp()
    {
        // The question stays open while the panel goes on redrawing, so the errand is fixed now
        // and not read from info_ on confirmation.
        var task = info_;
        ConfirmDlg.CreateWarning(() => giveUpBtn.SendOnce(() => Pub.GiveUp(task)), LanguageTool.GetText("give_up_task"),
            LanguageTool.GetText("give_up_task_tip"));
    }

    private void OnClickRefreshBtn()
    {
        var (task, price) = (info_, GlobalConfig.Instance.useMoneyRefreshBarTask);
        // Without a configured price the click does nothing; with several, only the first is
        // charged and shown.
        if (price.Count > 0)
            CostConfirmDlg.Create(
                price[0].Type, price[0].Num, () => refreshBtn.SendOnce(() => Pub.Change(task)),
                context: LanguageTool.GetText("pub_task_refresh_dialog"));
    }
}
