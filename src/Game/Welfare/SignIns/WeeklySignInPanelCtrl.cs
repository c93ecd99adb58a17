using static BaseEntity.Types;

namespace Sixways.Game.Welfare;

/// <summary>The week's book; missed days can be made up.</summary>
public sealed class WeeklySignInPanelCtrl : UIComponent
{
    private UIEndlessList weekItemCtrlList = null!;
    private bool isDone;

    private static SignInManager Manager => SignInManager.Instance;

    /// <summary>Every day up to today has been signed.</summary>
    private static bool IsWholeSoFar => Enumerable.Range(1, Manager.WeekDay).All(Manager.IsSignInByWeekday);

    /// <summary>The first day has a book of its own.</summary>
    private static bool IsOpen => GotoFucManager.Instance.IsLevelFull(WndType.Welfare) && PlayerInfo.Instance.DayOfPlay > 1;

    /// <summary>Today can be signed.</summary>
    public static bool Waits => IsOpen && !Manager.IsTodaySignIn();

    public static WeeklySignInPanelCtrl Create() => Create<WeeklySignInPanelCtrl>("WeeklySignInPanel");

    public override void OnResume()
    {
        base.OnResume();
        if (isDone)
            BackEnd();
    }

    /// <summary>Today is signed. Whoever has missed nothing has nothing more to do here, once he has seen what it brought.</summary>
    internal void Signed(JsonValue reply)
    {
        isDone = IsWholeSoFar;
        if (isDone && UIManager.GetInstance().PeakUIComponent() == this)
            BackEnd();
    }

    protected override void DrawState() =>
        weekItemCtrlList.Show([.. Manager.GetWeeklySignInDic().Values], (WSItemCtrl item, SignInEntity day) => item.Show(day));

    /// <summary>It takes the place of the first days' calendar once that has given today's gift.</summary>
    [ShowsIcon(4)]
    private static EventIcon? ShowIcon() =>
        !IsOpen || IsWholeSoFar || Manager.IsSevenSignRedPoint() ? null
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

    private static CostInfo Cost => GlobalConfig.Instance.weekSupplementCost[0];

    /// <summary>Whoever has come in this week has missed nothing: the days before that are gifts as well.</summary>
    private static bool IsFree => TimeUtility.IsSameWeek(PlayerInfo.Instance.CreatedTime, ServerClock.Now);

    public void Show(SignInEntity row)
    {
        day = row;
        var isSigned = Manager.IsSignInByWeekday(day.Day);
        gift.Text = LanguageTool.GetText(LanguageConstant.DAY_FORMAT, day.Day);
        signBtn.Object.Active = !isSigned && (day.Day == Manager.WeekDay || (IsFree && day.Day < Manager.WeekDay));
        gift.Show(day.RewardInfo[0], isSigned ? GiftState.Taken : signBtn.Object.Active ? GiftState.Ready : GiftState.ToCome);
        GameUtil.SetItemNameById(nameLab, day.RewardInfo[0].Type);
        makeUpBtn.Object.Active = !isSigned && !IsFree && day.Day < Manager.WeekDay;
        makeUpBtn.Show(Cost.Type, Cost.Num);
    }

    private void OnSign()
    {
        if (day.Day == Manager.WeekDay)
            gift.SendOnce(() => SignInManager.SendWeeklySignInMsg(Object.Above<WeeklySignInPanelCtrl>()!.Signed));
        else
            MakeUp();
    }

    private void OnMakeUp()
    {
        var reward = day.RewardInfo[0];
        if (CostConfirmDlg_1.IsPaidBack(Cost, reward))
            MakeUp();
        else
            CostConfirmDlg_1.Create(
                LanguageTool.GetText(LanguageConstant.WEEK_SIGN_MAKE_UP_TITLE), Cost.Type, Cost.Num,
                LanguageTool.GetText(LanguageConstant.WEEK_SIGN_MAKE_UP_TIPS_1),
                LanguageTool.GetText(LanguageConstant.WEEK_SIGN_MAKE_UP_TIPS_2),
                LanguageTool.GetText("week_sign_make_up_gift", reward.Num, GameUtil.GetItemHint(reward.Type)),
                MakeUp, okBtnText: LanguageTool.GetText(LanguageConstant.WEEK_SIGN_MAKE_UP));
    }

    private void MakeUp()
    {
        var missed = day.Day;
        gift.SendOnce(() => SignInManager.SendWeeklySignMakeInMsg(missed));
    }
}
