namespace Sixways.Game.Welfare;

/// <summary>
/// The week's gift of today, told at the day's first login. It holds nobody up: whatever is pressed beside it counts, and the gift waits
/// in the book.
/// </summary>
public sealed class SignInNote : UIComponent
{
    private const float Rim = 12;

    private Paper sheet = null!;
    private GiftCard gift = null!;
    private Label nameLab = null!;

    /// <summary>The day may change while it lies there.</summary>
    protected override void DrawState()
    {
        var today = SignInManager.Instance.GetWeeklySignInDic()[SignInManager.Instance.WeekDay].RewardInfo[0];
        gift.Show(today, GiftState.Ready);
        nameLab.Text = GameUtil.GetItemNameById(today.Type);
        PointAtBook();
    }

    /// <summary>A tray takes its place only until it is folded.</summary>
    protected override void OnMaskClick()
    {
        EndAndPressBelow();
        if (UIManager.Find<MainCtrl>()?.Object.All<FoldingGroup>().Any(tray => tray.IsOpen) == true)
            Remind();
    }

    /// <summary>
    /// Other events come and go beside the week's book, or the tray in which it lies. In the first week another book stands in its place
    /// until that has given today's gift.
    /// </summary>
    private void PointAtBook()
    {
        var town = UIManager.Find<MainCtrl>()?.Object.All<EventRow>().First();
        if ((town?.WayTo<WeeklySignInPanelCtrl>() ?? town?.WayTo<SevenSignInCtrl>()) is not { } book)
            return;
        var furthest = (Screen.Size.X - sheet.Width) / 2 - Rim;
        var place = Math.Clamp(book.Transform.Position.X, -furthest, furthest);
        sheet.Transform.LocalPosition = sheet.Transform.LocalPosition with { X = place };
        sheet.TailAt = book.Transform.Position.X - place;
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
