/*
 * Shows the week's seven-day book and lets the player sign today or make up a missed day. At the
 * login Remind puts the book into the queue of GotoFucManager, and whatever takes a turn there has
 * to call DequeueFunc when it is done. The items judge each day by SignInManager's WeekDay and
 * list of signed days, and send their requests through it.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Welfare;

/// <summary>The week's book. It opens by itself at the login until today is signed; missed days can be made up.</summary>
public sealed class WeeklySignInPanelCtrl : UIComponent
{
    private UIEndlessList weekItemCtrlList = null!;

    private static SignInManager Manager => SignInManager.Instance;

    public static WeeklySignInPanelCtrl Create() => Create<WeeklySignInPanelCtrl>("WeeklySignInPanel");

    /// <summary>
    /// Closing hands the turn to the next in the queue; without this, what waits behind the book
    /// would not come up.
    /// </summary>
    public override void BackEnd() => EndThen(GotoFucManager.Instance.DequeueFunc);

    protected override void DrawState() =>
        weekItemCtrlList.Show([.. Manager.GetWeeklySignInDic().Values], (WSItemCtrl item, SignInEntity day) => item.Show(day));

    /// <summary>
    /// Each turn ends in DequeueFunc: at once if there is nothing to sign, otherwise through
    /// BackEnd when the book is closed.
    /// </summary>
    [OnLogin]
    private static void Remind() => GotoFucManager.Instance.EnqueueFunc(() =>
    {
        if (GotoFucManager.Instance.IsLevelFull(WndType.Welfare) && !Manager.IsTodaySignIn())
            Create();
        else
            GotoFucManager.Instance.DequeueFunc();
    });

    /// <summary>
    /// Signing puts out the red dot, but the icon stays, so the book can still be opened to make up
    /// days.
    /// </summary>
    [ShowsIcon(4)]
    private static EventIcon? ShowIcon() => !GotoFucManager.Instance.IsLevelFull(WndType.Welfare) ? null
        : new("sign_in_week", LanguageTool.GetText("week_sign_reward"), () => Create()) { IsRed = !Manager.IsTodaySignIn() };
}

/// <summary>One weekday: signed, to be signed today, missed, or to come.</summary>
public sealed class WSItemCtrl : Component
{
    private GiftCard gift = null!;
    private Label nameLab = null!;
    private Button signBtn = null!;
    private PriceButton makeUpBtn = null!;
    private SignInEntity day = new();

    private static SignInManager Manager => SignInManager.Instance;

    /// <summary>
    /// The price is the first entry of the setting, which therefore must not be empty.
    /// </summary>
    private static CostInfo Cost => GlobalConfig.Instance.weekSupplementCost[0];

    /// <summary>Whoever has come in this week has missed nothing before that.</summary>
    private static bool IsFree => TimeUtility.IsSameWeek(PlayerInfo.Instance.CreatedTime, ServerClock.Now);

    public void Show(SignInEntity row)
    {
        day = row;
        var isSigned = Manager.IsSignInByWeekday(day.Day);
        gift.Text = LanguageTool.GetText(LanguageConstant.DAY_FORMAT, day.Day);
        // If today is 4 and days 1 and 3 are signed, day 2 offers the make-up, day 4 the signing,
        // and day 5 neither. This must be set before the gift is shown, which reads it to tell
        // Ready from ToCome.
        signBtn.Object.Active = !isSigned && day.Day == Manager.WeekDay;
        gift.Show(day.RewardInfo[0], isSigned ? GiftState.Taken : signBtn.Object.Active ? GiftState.Ready : GiftState.ToCome);
        GameUtil.SetItemNameById(nameLab, day.RewardInfo[0].Type);
        makeUpBtn.Object.Active = !isSigned && day.Day < Manager.WeekDay;
        if (IsFree)
            makeUpBtn.ShowFree();
        else
            makeUpBtn.Show(Cost.Type, Cost.Num);
    }

    private void OnSign() => gift.SendOnce(SignInManager.SendWeeklySignInMsg);

    /// <summary>
    /// Free days are sent at once; otherwise the price must be confirmed, and the dialog then calls
    /// the same MakeUp.
    /// </summary>
    private void OnMakeUp()
    {
        if (IsFree)
            MakeUp();
        else
            CostConfirmDlg_1.Create(
                LanguageTool.GetText(LanguageConstant.WEEK_SIGN_MAKE_UP_TITLE), Cost.Type, Cost.Num,
                LanguageTool.GetText(LanguageConstant.WEEK_SIGN_MAKE_UP_TIPS_1),
                LanguageTool.GetText(LanguageConstant.WEEK_SIGN_MAKE_UP_TIPS_2), "",
                MakeUp, okBtnText: LanguageTool.GetText(LanguageConstant.WEEK_SIGN_MAKE_UP));
    }

    private void MakeUp()
    {
        // Copied, so that the request keeps this day even if Show gives the item another row
        // before it is sent.
        var missed = day.Day;
        makeUpBtn.SendOnce(() => SignInManager.SendWeeklySignMakeInMsg(missed));
    }
}
