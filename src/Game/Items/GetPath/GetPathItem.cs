/*
 * Fills one row from a GetPathEntity; the caller decides whether the place is open and what a
 * click does. The hint shows the fights left where a limit applies, and otherwise the text from
 * the table.
 */
namespace Sixways.Game.Items;

/// <summary>One place where something is to be had, with the way there or a lock.</summary>
public sealed class GetPathItem : Component
{
    private const float AboveHint = 13;

    private Card card = null!;
    private Sprite picture = null!;
    private Label gotoDesc = null!, hintLab = null!;
    private Button button = null!;

    public void SetConfig(GetPathEntity row, bool isOpen, Action go)
    {
        (picture.SpriteName, picture.Grey) = (row.Function == 0 ? "sign_time" : $"menu_item_{row.Function}", !isOpen);
        (gotoDesc.Text, gotoDesc.Colour) = (LanguageTool.GetText(row.Desc), isOpen ? Palette.Ivory : Palette.Ash.Light);
        hintLab.Text = (isOpen ? FightsLeft(row) : null) ?? LanguageTool.GetText(row.FunDesc);
        // Needs the hint's final text. The height is set outright, not added, so refilling a row
        // does not shift it further.
        gotoDesc.Transform.LocalPosition = gotoDesc.Transform.LocalPosition with { Y = hintLab.Text == "" ? 0 : AboveHint };
        // Function 0 has no button, yet the card still runs go.
        button.Object.Active = row.Function != 0;
        (button.Text, button.Grey) = (LanguageTool.GetText(isOpen ? "goto_lab" : "skill_tips_not_stady"), !isOpen);
        button.SetClick(go);
        card.SetClick(go);
    }

    /// <summary>Null for a place that may be visited without limit.</summary>
    private static string? FightsLeft(GetPathEntity row)
    {
        // Needs at least four parameters: [1, 3, 5, 2] means difficulty 1, chapter 3, level 5 and
        // number 2.
        if (row is not { Function: (int)WndType.Copy, Params: [var difficulty, var chapter, var level, var number, ..] })
            return null;
        var wave = StoryManager.Instance.GetStoryChapterConfigByParentId(StoryKey.OfLevel(chapter, difficulty, level), number);
        // A missing wave fails the comparison too, so it gives null like an unlimited one.
        return wave?.FightCount > 0 ? LanguageTool.GetText("get_path_copy_cout", StoryManager.Instance.GetElitesStoryCount(wave)) : null;
    }
}
