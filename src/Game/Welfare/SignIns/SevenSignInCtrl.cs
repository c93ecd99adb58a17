/*
 * Shows the newcomer's seven-day book and signs for the next day in it. Create loads the
 * activities, builds the screen and sets a hero's model on the stand; DrawState then fills the
 * cards from SignInManager, which holds the count of signed days.
 */
namespace Sixways.Game.Welfare;

/// <summary>A newcomer's first seven days as a path of gifts. The last one is the largest.</summary>
public sealed class SevenSignInCtrl : UIComponent
{
    private const int Guest = 70034, FigureScale = 165;

    private GiftCard[] ssItemCtrlList = [];
    private Label[] names = [];
    private Progress way = null!;
    private SceneObject stand = null!;

    private static SignInManager Manager => SignInManager.Instance;

    public static SevenSignInCtrl Create()
    {
        // Whoever signs comes back to a town that knows what runs now.
        ActivityManager.Instance.Load();
        var screen = Create<SevenSignInCtrl>("SevenSignInPanel");
        ViewManager.Instance.CreateUIModel(ShownRows.Hero(Guest)!.ModelId, screen.stand, FigureScale, pathName: "HeroView");
        return screen;
    }

    protected override void DrawState()
    {
        foreach (var (place, card) in ssItemCtrlList.Index())
        {
            // Places count from 0 and days from 1. The book needs a row for each card, or the
            // lookup throws.
            var (day, row) = (place + 1, Manager.GetSevenSignInDic()[place + 1]);
            card.Text = LanguageTool.GetText(LanguageConstant.DAY_FORMAT, day);
            // With two days signed and none today, day 3 is ready. Signing makes the count 3, and
            // day 4 stays to come until the flag for today falls.
            card.Show(row.RewardInfo[0], Manager.IsSignInBySevenDay(day) ? GiftState.Taken
                : day == Manager.SevenSignInDays + 1 && !Manager.IsSevenSignInToday ? GiftState.Ready
                : GiftState.ToCome);
            GameUtil.SetItemNameById(names[place], row.RewardInfo[0].Type);
        }
        way.Show(Manager.SevenSignInDays, ssItemCtrlList.Length);
    }

    /// <summary>There until the seventh gift has been taken.</summary>
    [ShowsIcon(3)]
    private static EventIcon? ShowIcon() =>
        !Manager.IsActiveSevenSignIn || !GotoFucManager.Instance.IsLevelFull(WndType.SevenAchieve) ? null
        : new("sign_in_seven", LanguageTool.GetText(LanguageConstant.SEVEN_SIGN_IN_TITLE), () => Create())
        {
            IsRed = Manager.IsSevenSignRedPoint()
        };

    /// <summary>
    /// No day is sent along, so it doesn't matter to the message which card was pressed.
    /// </summary>
    private void OnTake() => way.SendOnce(SignInManager.SendSevenSignInMsg);
}
