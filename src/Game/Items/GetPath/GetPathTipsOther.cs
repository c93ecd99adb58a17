/*
 * Replaces an open dialog of this kind with a new one, which gets the title before the places for
 * the ids are listed.
 */
namespace Sixways.Game.Items;

/// <summary>Any places, under the caller's title.</summary>
public sealed class GetPathTipsOther : GetPathScreen
{
    private DialogFrame frame = null!;

    public static GetPathTipsOther Create(string title, IEnumerable<int> ids)
    {
        var dialog = OpenAlone<GetPathTipsOther>("GetPathTpisOtherPanel");
        dialog.frame.Text = title;
        dialog.ShowPaths(ids);
        return dialog;
    }
}
