namespace Sixways.Game.Hero;

/// <summary>The workbench: one artifact lies there in its light, and every page at the right does something else with it.</summary>
public sealed class ArtifactPanelCtr : UIRootComponent, IShowsGrowth
{
    private const string GUI_PATH = "ArtifactPanel";

    private readonly Dictionary<int, ArtifactPage> pages = [];
    private TabRail tabs = null!;
    private SceneObject pagesRoot = null!;
    private Burst light = null!;
    private Picture artifactIcon = null!;
    private Label artifactName = null!, equipHero = null!;
    private Fact levelLab = null!;
    private Stars starLab = null!;
    private Badge g_type = null!;
    private IconButton lastBtn = null!, nextBtn = null!;
    private Particles workEff = null!;
    private ArtifactPage? page;

    /// <summary>The hero whose artifact is shown, whichever that is; null while it is the artifact itself that counts.</summary>
    private HeroInfo? mInfo;

    // The ids of the artifact for which the bench was opened, and of another one that a page has put there.
    private string openedWith = "", visited = "";

    public ArtifactInfo curArtifacetInfo { get; private set; } = null!;

    public Vector2 GrowthPlace => new(-306, 60);

    public Vector2 FeaturePlace => new(-98, -293);

    /// <summary>The artifact can be changed for another, or taken off.</summary>
    public bool IsOfAHero => mInfo != null;

    /// <summary>What lies on the bench unless a page has put something else there.</summary>
    private ArtifactInfo? Opened => mInfo == null ? ArtifactManager.Instance.GetArtifact(openedWith) : mInfo.mArtifactInfo;

    /// <summary>The artifact that a hero wears; the arrows lead to those of the other heroes.</summary>
    public static ArtifactPanelCtr? Create(HeroInfo hero)
    {
        if (hero.mArtifactInfo is not { } worn)
            return null;
        var bench = Create<ArtifactPanelCtr>(GUI_PATH);
        bench.mInfo = hero;
        bench.Show(worn);
        return bench;
    }

    /// <param name="isForge">Whether the artifact can be worked on, or only be looked at.</param>
    public static ArtifactPanelCtr Create(ArtifactInfo artifact, bool isForge)
    {
        var bench = Create<ArtifactPanelCtr>(GUI_PATH);
        foreach (var tab in Enumerable.Range(1, ArtifactPages.All.Count - 1).Where(_ => !isForge))
            bench.tabs.Show(tab, false);
        bench.Show(artifact);
        return bench;
    }

    /// <summary>Puts another artifact on the bench until the player turns to another page.</summary>
    public void Visit(ArtifactInfo artifact)
    {
        visited = artifact.uuId;
        page!.Reset();
        Stale();
    }

    /// <summary>Draws everything again before the frame is shown.</summary>
    public void Redraw() => Stale();

    /// <summary>Sparks fly: the work has succeeded.</summary>
    public void Cheer() => workEff.Play();

    internal SceneObject MakePage(string template, SceneObject parent)
    {
        var made = ResourceManager.Instance.Load(template)!.Create(parent);
        made.Name = template;
        // The page's own panels were not there when the stack gave the screen its depth.
        foreach (var panel in made.All<Panel>(hidden: true).Where(panel => panel.Depth <= GetDepth()))
            panel.Depth += GetDepth();
        return made;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        tabs.Show(ArtifactPages.Breakthrough, GlobalConfig.Instance.artifactSurmountEnable != 0);
    }

    /// <summary>When the hero has taken the artifact off, or it is gone, there is nothing left to show.</summary>
    protected override void DrawState()
    {
        var shown = ArtifactManager.Instance.GetArtifact(visited) ?? Opened;
        if (shown == null)
        {
            End();
            return;
        }
        if (shown != curArtifacetInfo)
        {
            curArtifacetInfo = shown;
            page!.Reset();
        }
        DrawArtifact();
        DrawArrows();
        foreach (var (number, kind) in ArtifactPages.All.Index())
            tabs[number].Red = mInfo?.mArtifactInfo is { } worn && kind.IsRed(worn);
        page!.Draw();
    }

    /// <summary>The artifact of the strongest hero that has one; without any, a hero shows where one is put on.</summary>
    [Function(WndType.Artifact)]
    private static JumpResult Open()
    {
        if (HeroManager.Instance.GetHeroInfoList().Find(hero => hero.mArtifactInfo != null) is { } hero)
            return Create(hero) == null ? JumpResult.Refused : JumpResult.Made;
        return GotoFucManager.Instance.GotoFunctionOfId(WndType.Hero, 0) ? JumpResult.MadeQuietly : JumpResult.Refused;
    }

    private void Show(ArtifactInfo artifact)
    {
        (curArtifacetInfo, openedWith) = (artifact, artifact.uuId);
        OnPage(tabs.Index);
    }

    private void OnPage(int number)
    {
        GrowShowTipsCtr.HidePanel();
        // What the bench was opened with may have been given away for the other.
        if (Opened != null)
            visited = "";
        if (!pages.TryGetValue(number, out var next))
            pages[number] = next = ArtifactPage.Create(ArtifactPages.All[number].Template, this, pagesRoot);
        page?.Object.Active = false;
        next.Object.Active = true;
        page = next;
        page.Reset();
        Stale();
    }

    private void DrawArtifact()
    {
        var artifact = curArtifacetInfo;
        light.Quality = artifact.GetQuality();
        GameUtil.SetTexture(artifactIcon, artifact.a_config.Icon);
        GameUtil.SetItemNameById(artifactName, artifact.id);
        levelLab.Value = $"{artifact.level}/{artifact.maxLevel}";
        g_type.Text = artifact.GetGradeText();
        (starLab.Object.Active, starLab.Lit) = (artifact.isExclusive, artifact.starLevel);
        equipHero.Text = artifact.GetEquipStatus();
    }

    private void DrawArrows()
    {
        var worn = ArtifactManager.Instance.GetArtifactByHero();
        lastBtn.Object.Active = nextBtn.Object.Active = mInfo != null && worn.Count > 1;
        lastBtn.Red = lastBtn.Object.Active && Neighbour(worn, -1).IsArtifactShowRed();
        nextBtn.Red = nextBtn.Object.Active && Neighbour(worn, 1).IsArtifactShowRed();
    }

    /// <summary>The list begins with the weakest, and the arrows lead from the best on.</summary>
    private ArtifactInfo Neighbour(List<ArtifactInfo> worn, int step) =>
        worn[(worn.IndexOf(Opened!) - step + worn.Count) % worn.Count];

    private void Turn(int step)
    {
        if (this.IsWaiting())
            return;
        var next = Neighbour(ArtifactManager.Instance.GetArtifactByHero(), step);
        mInfo = next.Wearer;
        Show(next);
    }
}
