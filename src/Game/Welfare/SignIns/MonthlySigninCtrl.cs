namespace Sixways.Game.Welfare;

/// <summary>The calendar of the month, with something behind every day.</summary>
[ActivityPage("MonthlySigninObj", EventKind.SignIn)]
public sealed class MonthlySigninCtrl : ComAct
{
    private Label curValueLab = null!;
    private UIEndlessList ItemGrid = null!;

    public override void Refresh()
    {
        curValueLab.Text = LanguageTool.GetText("act_5_des_5", SignInManager.Instance.monthlySigninDays);
        ItemGrid.Show(SignInManager.Instance.GetMonthlySignin(), (MonthlySigninItem item, SignInEntity day) => item.Show(day));
    }
}

/// <summary>One day of the calendar. A missed one only moves the rest back, so the next is always the one to take.</summary>
public sealed class MonthlySigninItem : Component
{
    private GiftCard gift = null!;

    public void Show(SignInEntity row)
    {
        var manager = SignInManager.Instance;
        gift.Text = LanguageTool.GetText("act_5_target", row.Day);
        gift.Golden = row.Day % ServerCalendar.DaysOfWeek == 0;
        gift.Show(row.RewardInfo[0], row.Day <= manager.monthlySigninDays ? GiftState.Taken
            : row.Day == manager.monthlySigninDays + 1 && !manager.IsMonthlySignInToday ? GiftState.Ready
            : GiftState.ToCome);
    }

    private void OnTake() => gift.SendOnce(() => new SocketIOCommand(NetProtocol.ON_MONTHLY_SIGNIN).Send());
}
