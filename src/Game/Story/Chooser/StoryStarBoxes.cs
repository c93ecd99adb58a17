/*
 * Shows the stars of a level as a bar, with the boxes they open. Init keeps the level, and Redraw
 * reads the standing from StoryManager; OnBox has StoryManager take the box, with Redraw as its
 * callback, or shows the contents.
 */
namespace Sixways.Game.Story;

/// <summary>The stars won in a level, and the boxes that they open. A box that cannot be taken shows what it holds.</summary>
public sealed class StoryStarBoxes : Component
{
    private Progress bar = null!;
    private RewardBoxCtrl[] boxes = [];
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
            // StoryManager and OnBox count boxes from 1, so boxes[0] is number 1.
            var number = index + 1;
            // Boxes beyond the entries of BoxStar are hidden.
            box.Object.Active = index < level.BoxStar.Count;
            box.Text = $"{GameUtil.WhiteStar} {level.BoxStar.ElementAtOrDefault(index)}";
            box.Red = Story.Standing.CanTakeBox(level, number);
            box.SetBoxState(Story.IsRec(key, number), box.Red);
        }
    }

    private void OnBox(int number)
    {
        if (Story.Standing.CanTakeBox(level, number))
            boxes[number - 1].SendOnce(() => Story.TakeBox(level.GetParentId(), number, _ => Redraw(), Redraw));
        else
            ShowRewardCtrl.Create(level.BoxRewards(number), LanguageTool.GetText("box_show"), showBtn: 1);
    }
}
