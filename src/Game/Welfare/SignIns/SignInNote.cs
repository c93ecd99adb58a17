namespace Sixways.Game.Welfare;

/// <summary>
/// The week's gift of today, told at the day's first login. It holds nobody up: whatever is pressed beside it counts, and the gift waits
/// in the book.
/// </summary>
public sealed class SignInNote : UIComponent
{
    private GiftCard gift = null!;
    private Label nameLab = null!;

    /// <summary>The day may change while it lies there.</summary>
    protected override void DrawState()
    {
        var today = SignInManager.Instance.GetWeeklySignInDic()[SignInManager.Instance.WeekDay].RewardInfo[0];
        gift.Show(today, GiftState.Ready);
        nameLab.Text = GameUtil.GetItemNameById(today.Type);
    }

    /// <summary>A tray takes its place only until it is folded.</summary>
    protected override void OnMaskClick()
    {
        EndAndPressBelow();
        if (UIManager.Find<MainCtrl>()?.Object.All<FoldingGroup>().Any(tray => tray.IsOpen) == true)
            Remind();
    }

    [OnLogin]
    private static void Remind() => GotoFucManager.Instance.EnqueueFunc(() =>
    {
        if (WeeklySignInPanelCtrl.Waits)
            Create<SignInNote>(nameof(SignInNote));
        else
            GotoFucManager.Instance.DequeueFunc();
    });

    private void OnSign() => gift.SendOnce(() => SignInManager.SendWeeklySignInMsg(_ => BackEnd()));
}
