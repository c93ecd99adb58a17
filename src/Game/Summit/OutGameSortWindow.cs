/*
 * Lists the matches of one page of a group's bracket and leads from a row to its line-up. Create
 * sets the group and the page, then calls OnPage, which draws and scrolls; DrawState reads both
 * values, so they must be set first. Each row keeps its group and match, because OnMatch opens
 * UILineup with them.
 */
namespace Sixways.Game.Summit;

/// <summary>The matches of a group, or those of the group winners, in the order of their evenings.</summary>
public sealed class OutGameSortWindow : SummitScreen
{
    public const int Finals = 4;

    private SubTabs pages = null!;
    private UIEndlessList list = null!;
    private string groupName = "";

    public static void Create(string groupName, int group)
    {
        var screen = Create<OutGameSortWindow>("OutGameSortWindowPanel");
        (screen.groupName, screen.pages.Index) = (groupName, group);
        screen.OnPage(group);
    }

    protected override void DrawState() => list.Show(
        OutGameManager.Instance.Bracket(groupName).MatchesOf(pages.Index),
        (OutGameSortWindowItem item, OutGameMatch match) => item.SetInfo(groupName, match));

    /// <summary>The latest evening is in sight.</summary>
    private void OnPage(int page)
    {
        DrawNow();
        // Scrolling comes after drawing because it needs the count of the list just filled. Ten
        // matches lead to index 9; an empty list gives -1, which Max raises to 0.
        list.RepositionNow(Math.Max(0, list.Count - 1));
    }
}

/// <summary>A match in a list: both sides, and who has won.</summary>
public sealed class OutGameSortWindowItem : Component
{
    private Label stepLab = null!;
    private PlayerHeadCtrl attackObj = null!, defendObj = null!;
    private Label attackName = null!, defendName = null!;
    private Badge attackResult = null!, defendResult = null!;
    private Button seeTheGameBtn = null!;
    private string groupName = "";
    private OutGameMatch? match;

    public void SetInfo(string group, OutGameMatch info)
    {
        (groupName, match) = (group, info);
        stepLab.Text = UIPeakGame.StepName(info.step);
        // The step name is assigned afresh above before the suffix is added, so a row that is
        // filled again does not gather several suffixes.
        if (UILineup.IsTonight(info))
            stepLab.Text += $" ({LanguageTool.GetText("out_game_state_in")})";
        Show(attackObj, attackName, attackResult, info.attack);
        Show(defendObj, defendName, defendResult, info.defend);
        seeTheGameBtn.Text = LanguageTool.GetText(info.HasReplay ? LanguageConstant.SHOW_GAME : LanguageConstant.GAME_INFO);
    }

    private void Show(PlayerHeadCtrl head, Label name, Badge result, OutGameHead side)
    {
        head.Init(side.icon, frame: 0, level: 0);
        // Only the loser of a finished match turns grey; while the match is not over both heads
        // keep their colours. This reads the match field, so SetInfo must store it before it calls
        // Show.
        head.Grey = match is { IsOver: true } && match.Winner != side;
        name.Text = Label.Plain(side.name);
        name.Colour = side.IsMe ? Palette.Honey : Palette.Sky;
        result.Text = match!.Winner == side ? LanguageTool.GetText(LanguageConstant.WIN_LAB) : "";
    }

    private void OnMatch() => UILineup.Create(groupName, match!);
}
