/*
 * Draws one chapter by laying its levels over copies of a pattern node, and puts the effect on the
 * level that is next or hides it.
 */
namespace Sixways.Game.Modes;

/// <summary>One page of the map: a painted road, its levels, and the lord on the one to play next.</summary>
public sealed class StoryChapterCtrl : Component
{
    private readonly List<StoryMapChooseItem> items = [];
    private Picture bg = null!, bgLine = null!;
    private StoryMapChooseItem node = null!;
    private StoryItemEffect effect = null!;

    public void SetStoryChapterMap(int chapterId)
    {
        var story = StoryManager.Instance;
        var levels = story.GetStoryChapterConfigList(chapterId, story.curChapterLevel);
        var map = levels.At(0)?.Icon ?? 1;
        Object.Name = $"chapter_{chapterId}";
        bg.Load($"map_{map}");
        bgLine.Load($"mapLine_{map}");
        // Copies are only added, never removed: after 8 levels, a page of 5 hides the last 3.
        while (items.Count < levels.Count)
            items.Add(node.Object.Copy(node.Object.Parent).Get<StoryMapChooseItem>()!);
        foreach (var (index, item) in items.Index())
        {
            item.Object.Active = index < levels.Count;
            if (index < levels.Count)
                item.Init(levels[index]);
        }
        // Hidden items keep their earlier level, so only the first levels.Count may be asked for
        // IsNext.
        if (items.Take(levels.Count).FirstOrDefault(item => item.IsNext) is { } next)
            effect.StandOn(next);
        else
            effect.Hide();
    }
}
