namespace Sixways.Game.Hero;

/// <summary>One page of the workbench. It is made when it is first opened; the boxes of its template are those of the screen.</summary>
public abstract class ArtifactPage : Component
{
    protected static ArtifactManager Artifacts => ArtifactManager.Instance;

    protected static KnapsackManager Bag => KnapsackManager.Instance;

    protected ArtifactPanelCtr Bench { get; private set; } = null!;

    protected ArtifactInfo Artifact => Bench.curArtifacetInfo;

    /// <summary>Shows the artifact as it is now. It is called after every change of artifacts, bag or the player's level.</summary>
    public abstract void Draw();

    /// <summary>Another artifact lies on the bench, or the page has been opened anew: what was picked here is forgotten.</summary>
    public virtual void Reset() { }

    internal static ArtifactPage Create(string template, ArtifactPanelCtr bench, SceneObject parent)
    {
        var page = bench.MakePage(template, parent).Get<ArtifactPage>()!;
        page.Bench = bench;
        return page;
    }
}
