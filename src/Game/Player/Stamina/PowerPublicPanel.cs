/*
 * Builds a dialog with one row for each source it is given. The public openers differ only in
 * title and kinds and meet in Open, which creates the panel and lets Fill size the frame, copy the
 * template row and call Init on each copy. Later redraws only renew counts and buttons, so the set
 * of rows stays as Fill made it.
 */
using static Sixways.Game.Player.PowerPubicItemType;

namespace Sixways.Game.Player;

/// <summary>Lists where stamina, levels or guild coins come from, and leads there. Two presses open one.</summary>
public sealed class PowerPublicPanel : UIComponent
{
    private const string PATH = "PowerPublicPanel";
    private const int RowStep = 108, Rims = 66, FirstRowBelowTop = 96;

    private readonly List<PowerPublicItem> rows = [];
    private DialogFrame frame = null!;
    private SceneObject powerPublicItems = null!;

    public static void OnCreate() =>
        Open(LanguageTool.GetText("power_public_title"), PowerMenory, PowerStore, PowerLittleKnapsack, PowerBigKnapsack);

    public static void OnCreateWithLevelUp(int openLevel) =>
        Open(LanguageTool.GetText("story_chapter_open_level_title", openLevel), StoryChanllge, DailtTask);

    public static void OnCreateWithSocietyBadge() =>
        Open(LanguageTool.GetText("society_badge_get_title"), SocietyStory, SocietySign, SocietyBattle, SocietyTecno);

    protected override void DrawState() => rows.ForEach(row => row.RefreshHasNum());

    private static void Open(string title, params PowerPubicItemType[] kinds)
    {
        // Whoever has gone on from one may be short of something else there.
        if (UIManager.GetInstance().PeakUIComponent() is not PowerPublicPanel)
            Create<PowerPublicPanel>(PATH).Fill(title, kinds);
    }

    private void Fill(string title, PowerPubicItemType[] kinds)
    {
        (frame.Text, frame.Height) = (title, kinds.Length * RowStep + Rims);
        foreach (var kind in kinds)
        {
            var row = powerPublicItems.Copy(frame.Object);
            (row.Name, row.Active) = ($"{kind}", true);
            // Places count from the frame's middle. Four rows make a height of 4 * 108 + 66 = 498,
            // so they sit at 249 - 96 = 153, then 45, -63 and -171. The row must be added after
            // this line, or rows.Count would be one too high.
            row.Transform.LocalPosition = new(0, frame.Height / 2f - FirstRowBelowTop - rows.Count * RowStep, 0);
            rows.Add(row.Get<PowerPublicItem>()!);
            rows[^1].Init(kind);
        }
    }
}
