/*
 * Shows a chapter's star total on a bar and the state of each reward box, all read from
 * StoryManager. Init keeps the row that Redraw and OnBox work from, so it must come first. Taking
 * a box hands Redraw to TakeBox as the callback, which brings the bar and boxes up to date.
 */
namespace Sixways.Game.Modes;

/// <summary>The stars won in a level, and the boxes that they open. A box that cannot be taken shows what it holds.</summary>
public sealed class StoryStarBoxes : Component
{
    private Progress bar = null!;
    private Sprite[] boxes = [];
    private Label[] boxStar = [];
    private SceneObject[] ready = [];
    private StoryChapterEntity level = null!;

    private static StoryManager Story => StoryManager.Instance;

    public void Init(StoryChapterEntity row)
    {
        level = row;
        Redraw();
    }

    private void Redraw()
    {
        var key = level.GetParentId();
        bar.Show(Story.GetStartCountByParentId(key), Story.GetChapterTotalStarCount(key));
        foreach (var (index, box) in boxes.Index())
        {
            // Box numbers count from 1, the arrays from 0: boxes[0] is number 1 and reads
            // BoxStar[0].
            var number = index + 1;
            box.Object.Active = index < level.BoxStar.Count;
            box.SpriteName = Story.IsRec(key, number) ? "TY_bx_fb_open" : $"box_{number}";
            box.Grey = Story.IsRec(key, number);
            boxStar[index].Text = $"{level.BoxStar.ElementAtOrDefault(index)}";
            ready[index].Active = Story.Standing.CanTakeBox(level, number);
        }
    }

    private void OnBox(int number)
    {
        if (Story.Standing.CanTakeBox(level, number))
            ClickListener.Of(boxes[number - 1].Object).SendOnce(() => Story.TakeBox(level.GetParentId(), number, Redraw));
    }
}
