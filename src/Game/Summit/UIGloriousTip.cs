/*
 * Shows one overlord with statue, power and teams, or a substitute panel when there is none.
 * Create notes whose id is wanted and asks OutGameManager for the overlords; DrawState and the
 * button handlers each look the overlord up anew through Shown, so they work on what the manager
 * holds at that moment. OnAll closes this screen for the list of past overlords, which in turn
 * leads back here with an id.
 */
namespace Sixways.Game.Summit;

/// <summary>An overlord of the summit, as a statue, with the teams that have won. Everybody may bring their respects.</summary>
public sealed class UIGloriousTip : SummitScreen
{
    private SceneObject infoPanel = null!, nonOverLoadInfoPanel = null!;
    private PlayerFigure statue = null!;
    private Label playerNameLab = null!, sessionLab = null!;
    private Fact levelValueLab = null!, sword = null!;
    private OutGameLineUpTeamItem[] teamList = [];
    private Button worShip = null!, boxBtn = null!, allOverLoad = null!;

    /// <summary>The one who is shown; empty for the last.</summary>
    private string shownId = "";

    private static OutGameManager Knockout => OutGameManager.Instance;

    /// <summary>
    /// An id that is not among the overlords gives null, just as a missing last overlord does, and
    /// DrawState then shows the substitute panel.
    /// </summary>
    private Overlord? Shown =>
        shownId == "" ? Knockout.LastOverlord : Knockout.Overlords.FirstOrDefault(overlord => overlord.Id == shownId);

    public static void Create(string id = "")
    {
        var screen = Create<UIGloriousTip>("GloriousTipPanel");
        screen.shownId = id;
        screen.SetTitle(LanguageTool.GetText("glory_list"));
        Knockout.LoadOverLordInfo();
    }

    protected override void DrawState()
    {
        (infoPanel.Active, nonOverLoadInfoPanel.Active, allOverLoad.Object.Active) = (Shown != null, Shown == null, Shown != null);
        if (Shown is not { } overlord)
            return;
        var isLast = overlord == Knockout.LastOverlord;
        playerNameLab.Text = Label.Plain(overlord.Player.name);
        // The order of the tests matters: an overlord who is both current and last is titled as
        // the current one.
        sessionLab.Text = LanguageTool.GetText(
            overlord.IsCurrent ? LanguageConstant.THIS_OVERLORD : isLast ? LanguageConstant.LAST_OVERLORD : LanguageConstant.NO_SESSION);
        (levelValueLab.Value, sword.Value) = ($"{overlord.Player.level}", $"{overlord.Player.battleSword:N0}");
        foreach (var (team, row) in teamList.Index())
            row.SetTeamInfo(team, overlord.Player.LineUp);
        worShip.Text = LanguageTool.GetText(overlord.Player.IsMe ? LanguageConstant.OVERLOAD_REWARD : LanguageConstant.WORSHIP_OVERLOAD);
        (worShip.Grey, boxBtn.Object.Active) = (!overlord.HasReward, isLast && overlord.HasChest);
        statue.Show(overlord.Player.icon);
    }

    private void OnWorShip()
    {
        // DrawState merely greys the button when there is no reward, so the condition is tested
        // again before anything is sent.
        if (Shown is { HasReward: true } overlord)
            worShip.SendOnce(overlord.TakeReward);
    }

    private void OnBox()
    {
        if (Shown is { } overlord)
            boxBtn.SendOnce(overlord.TakeChest);
    }

    private void OnAll() => EndThen(UIOverloadTip.Create);
}
