namespace Sixways.Game.Hero;

/// <summary>Up to two artifacts that a hero could get, below a title where a new kind begins.</summary>
public sealed class ArtifactChooseLine : Widget
{
    private Label title = null!;
    private ArtifactChooseItem[] items = [];

    public void SetInfo(string heading, IReadOnlyList<ArtifactInfo> artifacts, int heroId, ArtifactChanged done)
    {
        title.Text = heading;
        foreach (var (place, item) in items.Index())
        {
            item.Object.Active = place < artifacts.Count;
            if (place < artifacts.Count)
                item.SetInfo(artifacts[place], heroId, done);
        }
    }
}
