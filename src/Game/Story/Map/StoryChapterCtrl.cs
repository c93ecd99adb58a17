namespace Sixways.Game.Story;

/// <summary>One page of the map: a painted road, its levels, and the lord on the one to play next.</summary>
public sealed class StoryChapterCtrl : Component
{
    private const float LightSeconds = 0.6f;

    private readonly List<StoryMapChooseItem> items = [];
    private Picture bg = null!, bgLine = null!;
    private RoadScenery life = null!;
    private StoryMapChooseItem node = null!;
    private StoryItemEffect effect = null!;
    private int shownMap;
    private Colour? shownLight;

    public void SetStoryChapterMap(int chapterId)
    {
        var story = StoryManager.Instance;
        var levels = story.GetStoryChapterConfigList(chapterId, story.curChapterLevel);
        var map = levels.At(0)?.Icon ?? 1;
        Object.Name = $"chapter_{chapterId}";
        if (map != shownMap)
            ShowMap(map);
        ShowLight(levels.At(0)?.MapLight is { Length: > 0 } light ? Colour.Parse(light) : Colour.White);
        while (items.Count < levels.Count)
            items.Add(node.Object.Copy(node.Object.Parent).Get<StoryMapChooseItem>()!);
        foreach (var (index, item) in items.Index())
        {
            item.Object.Active = index < levels.Count;
            if (index < levels.Count)
                item.Init(levels[index]);
        }
        var next = items.Take(levels.Count).FirstOrDefault(item => item.IsNext);
        if (next is not null)
            effect.StandOn(next);
        else
            effect.Hide();
    }

    /// <summary>The harder difficulties have another hour of the day, which comes softly.</summary>
    private void ShowLight(Colour light)
    {
        if (light == shownLight)
            return;
        var seconds = shownLight is null ? 0 : LightSeconds;
        foreach (var picture in (Picture[])[bg, bgLine])
        {
            picture.Object.StopMotions();
            Motion.Tint(picture.Object, light, seconds);
        }
        var before = life.Light;
        life.Object.StopMotions();
        Motion.Number(life.Object, 0, 1, seconds, share => life.Light = Colour.Lerp(before, light, share));
        shownLight = light;
    }

    // A page that is made out of view has its pictures decoded by the time that it is turned to.
    private void ShowMap(int map)
    {
        shownMap = map;
        life.Map = $"map_{map}";
        foreach (var (picture, name) in ((Picture, string)[])[(bg, $"map_{map}"), (bgLine, $"mapLine_{map}")])
        {
            Resources.Begin<Texture>(name);
            picture.Load(name);
        }
    }
}
