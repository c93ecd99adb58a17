namespace Sixways.Game.Story;

/// <summary>The camps whose heroes may not fight in a level; unseen where there are none.</summary>
public sealed class StoryCampLimitCtrl : Component
{
    private UIEndlessList camps = null!;

    public void Init(StoryChapterEntity level)
    {
        Object.Active = level.RequireCamps.Count > 0;
        if (Object.Active)
            camps.Show<Label, int>(level.RequireCamps, ShowCamp);
    }

    private static void ShowCamp(Label name, int camp)
    {
        name.Text = GameUtil.GetHeroCampName(camp);
        name.Object.Below<Sprite>()!.SpriteName = GameUtil.GetCampSpriteName(camp);
    }
}
