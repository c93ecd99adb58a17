namespace Sixways.Game.Story;

/// <summary>The stars won in a level, and the boxes that they open. A box that cannot be taken shows what it holds.</summary>
public sealed class StoryStarBoxes : Component
{
    private Progress bar = null!;
    private RewardBoxCtrl[] boxes = [];
    private SceneObject boxHand = null!, wayOnHand = null!;
    private SceneObject? hand;
    private StoryChapterEntity level = null!;

    /// <summary>Nothing is left to do here, and the next level is open.</summary>
    public bool LeadsOn => hand is not null && hand == wayOnHand;

    private static StoryManager Story => StoryManager.Instance;

    /// <param name="wayOn">A hand at the way to the next level; it points once the boxes are empty.</param>
    public void Init(StoryChapterEntity row, SceneObject wayOn)
    {
        (level, wayOnHand) = (row, wayOn);
        Redraw();
    }

    protected override void OnLateFrame() => ShowHand();

    private void Redraw()
    {
        var key = level.GetParentId();
        bar.Show(Story.GetStartCountByParentId(key), Story.GetChapterTotalStarCount(key));
        foreach (var (index, box) in boxes.Index())
        {
            var number = index + 1;
            box.Object.Active = index < level.BoxStar.Count;
            box.Text = $"{GameUtil.WhiteStar} {level.BoxStar.ElementAtOrDefault(index)}";
            box.Red = Story.Standing.CanTakeBox(level, number);
            box.SetBoxState(Story.IsRec(key, number), box.Red);
        }
        PointOn();
    }

    /// <summary>A level of the first road that has just been won leads the player to its boxes, and then back to the map.</summary>
    private void PointOn()
    {
        var isJustWon = level.ChapterId == 1 && Story.Standing.NextWave(StoryKey.Normal) is { Id: 1 } next
            && Story.Rows.LevelAfter(level.GetParentId())?.GetParentId() == next.ParentId;
        var full = boxes.FirstOrDefault(box => box.Red);
        hand = !isJustWon ? null : full is null ? wayOnHand : boxHand;
        ShowHand();
        if (full is not null)
            boxHand.Transform.LocalPosition = full.Transform.LocalPosition;
    }

    /// <summary>While a guide speaks, only its own hand points.</summary>
    private void ShowHand()
    {
        var guides = GuideManager.Instance.IsGuiding();
        (boxHand.Active, wayOnHand.Active) = (hand == boxHand && !guides, hand == wayOnHand && !guides);
    }

    private void OnBox(int number)
    {
        if (Story.Standing.CanTakeBox(level, number))
            boxes[number - 1].SendOnce(() => Story.TakeBox(level.GetParentId(), number, _ => Redraw(), Redraw));
        else
            ShowRewardCtrl.Create(level.BoxRewards(number), LanguageTool.GetText("box_show"), showBtn: 1);
    }
}
