namespace Sixways.Game.App;

/// <summary>
/// The loading screen: a picture with a hint, and a bar that follows the load. It covers the new scene until that is ready.
/// </summary>
public sealed class LoadingSync : Component
{
    private const int Pictures = 14, PicturesOfACopy = 2;
    private const int PercentPerStep = 3;

    /// <summary>Beyond this the assets are there and the scene has changed.</summary>
    private const float AssetsLoaded = 0.9f;

    /// <summary>How long one scene fades into the next.</summary>
    internal const float DissolveSeconds = 0.25f;

    /// <summary>In seconds. A map that no camera shows is never painted.</summary>
    private const float LongestPainting = 10;

    public Progress slider_ = null!;
    public Camera ownCamera = null!;
    public Scenery bg = null!;
    public Label loadTitleLab = null!, loadValueLab = null!, loadContentLab = null!;

    private static LoadingSync? newest;

    private int shownPercent;

    protected override void OnCreated()
    {
        // A change that is asked for during another takes over from it.
        newest?.Object.Destroy();
        newest = this;
        Dissolve.Begin(DissolveSeconds);
    }

    protected override void OnStarted()
    {
        slider_.Value = 0;
        RefreshUI();
        Run(DoLoadingImpl());
    }

    protected override void OnLateFrame()
    {
        if (Interface.Camera is null)
            Run(DrawWithOwnCamera());
    }

    private static int ChoosePicture() =>
        PlatformMetaData.Instance.isCopy ? Chance.Int(1, PicturesOfACopy + 1)
        : GlobalConfig.Instance.loadingImage is [_, ..] numbers ? numbers[Chance.Int(0, numbers.Count)]
        : Chance.Int(1, Pictures + 1);

    /// <summary>Between two interfaces there is no camera. This one is on for the drawing only, lest it be taken for their root.</summary>
    private IEnumerator<Wait> DrawWithOwnCamera()
    {
        ownCamera.Enabled = true;
        yield return Wait.EndOfFrame;
        ownCamera.Enabled = false;
    }

    private void RefreshUI()
    {
        var number = ChoosePicture();
        var silent = PlatformMetaData.Instance.isCopy;
        if (GameUtil.GetTexture("loading_" + number) is not null)
            bg.Picture = "loading_" + number;
        loadTitleLab.Text = silent ? "" : LanguageTool.GetText("loading_title_" + number);
        loadValueLab.Text = silent ? "" : LanguageTool.GetText("loading_value_" + number);
        loadContentLab.Text = silent ? "" : LanguageTool.GetText("in_loading");
    }

    private IEnumerator<Wait> DoLoadingImpl()
    {
        yield return Wait.Frame;
        var scenes = SVSceneManager.GetInstance();
        var (left, entered) = (scenes.GetLoadingScene(), scenes.GetWaitScene());
        scenes.SetLoadingScene(true);
        SVSceneManager.Tell(() => left.OnPreUnLoad(entered));
        SVSceneManager.Tell(entered.OnPreLoad);

        Object.SurvivesScenes = true;
        var load = Scenes.Begin(entered.GetName());
        while (load.Progress <= AssetsLoaded)
        {
            yield return Wait.For(Run(FillTo((int)(load.Progress * 100))));
            yield return Wait.EndOfFrame;
        }
        yield return Wait.For(load);
        // At a frame's end the own camera may be on, and the new scene would take this screen for its interface.
        yield return Wait.Frame;
        if (scenes.GetWaitScene() == entered)
        {
            SVSceneManager.Tell(left.OnPostUnLoad);
            SVSceneManager.Tell(() => entered.OnPostLoad(left));
            yield return Wait.Frame;
            yield return Wait.For(Run(AwaitField()));
        }
        yield return Wait.For(Run(FillTo(100)));
        // Another change may have taken over, even in this last frame.
        if (scenes.GetWaitScene() != entered)
        {
            Object.Destroy();
            yield break;
        }

        ScreenWarmUp.ClearAway();
        scenes.LoadFinished();
        yield return Wait.Frame;
        Object.Destroy();
        Dissolve.Begin(DissolveSeconds);
    }

    /// <summary>A battle's time stands still until its map has been painted. The bar's last part follows that.</summary>
    private IEnumerator<Wait> AwaitField()
    {
        var (field, pace, end) = (Scenes.Find<Battlefield>(), Clock.Scale, Clock.Real + LongestPainting);
        try
        {
            while (field.Alive() && field.Painted < 1 && Clock.Real < end)
            {
                pace = Clock.Scale > 0 ? Clock.Scale : pace;
                Clock.Scale = 0;
                shownPercent = Math.Max(shownPercent, (int)(100 * float.Lerp(AssetsLoaded, 1, field.Painted)));
                slider_.Value = shownPercent / 100f;
                yield return Wait.Frame;
            }
        }
        finally
        {
            Clock.Scale = pace;
        }
    }

    private IEnumerator<Wait> FillTo(int percent)
    {
        while (shownPercent < percent)
        {
            shownPercent += PercentPerStep;
            slider_.Value = shownPercent / 100f;
            yield return Wait.Physics;
        }
    }
}
