/*
 * Drives scene changes through SVSceneManager, stepping the game frame by frame until the loading
 * screen has gone. The constructor supplies a scene file, its music and a listener for
 * START_NEW_SCENE. The scene classes at the end write into the same story list from their hooks,
 * so a test can check the order of hooks and event. Changes that overlap, skip the loading screen
 * or have failing hooks must all still end in an entered scene.
 */
namespace Sixways.Game.Tests.Data;

public sealed class LoadingTests : HeadlessTest
{
    private readonly List<string> story = [];

    public LoadingTests()
    {
        // The file name, the key of the music and the name given by the scene must all be Meadow,
        // or the change finds neither the grass nor the tune.
        var folder = Directory.CreateDirectory(Path.Combine(Application.DataPath, "scenes")).FullName;
        File.WriteAllText(Path.Combine(folder, "Meadow.xml"), """<Object><Object name="grass"/></Object>""");
        Resources.AddFolder(folder);
        GroundFloor.Start();
        GlobalConfig.Instance.sceneMusicDic["Meadow"] = "BGMzhujiemian";
        WQMsgDispatcher.RegisterMsg(SceneEvent.START_NEW_SCENE, _ => story.Add("started"));
    }

    /// <summary>
    /// Looked up anew at each read, so it turns null once the loading screen has gone.
    /// </summary>
    private static LoadingSync? Screen => Scenes.Find<LoadingSync>();

    [Fact]
    public void TheBarOnlyRisesAndTheNewSceneComesWithItsMusicEvenFromAFrozenBattle()
    {
        // With the scale at zero, loading that waited for scaled time would hang here.
        Clock.Scale = 0;
        SVSceneManager.GetInstance().LoadScene(new Meadow(story));
        App.Until(() => Screen is not null);
        Assert.DoesNotMatch("^$|loading_", Screen!.loadValueLab.Text);
        List<float> bar = [];
        App.Until(() =>
        {
            // In the step in which the screen has gone, 1 stands for the full bar.
            bar.Add(Screen?.slider_.Value ?? 1);
            return Screen is null;
        });

        Assert.Equal(bar.Order(), bar);
        Assert.True(bar.Distinct().Count() > 20);
        Assert.Equal(["before", "after StartupScene with grass", "started"], story);
        Assert.True(Scenes.Find("opened").Alive());
        App.Until(() => AudioManager.Instance.Music.IsPlaying);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AChangeDuringAChangeTakesOver(bool inItsLastFrame)
    {
        List<string> first = [];
        SVSceneManager.GetInstance().LoadScene(new Meadow(first));
        // Two entries mean that both hooks of the first scene have run, while its change is still
        // under way. The other case interrupts after twelve steps.
        if (inItsLastFrame)
            App.Until(() => first.Count == 2);
        else
            App.Step(12);
        SVSceneManager.GetInstance().LoadScene(new Meadow(story));
        App.Until(() => !SVSceneManager.GetInstance().IsLoadingScene() && Screen is null);
        // The listener writes only into story, so a second START_NEW_SCENE from the abandoned
        // change would show up here.
        Assert.Equal(["before", "after StartupScene with grass", "started"], story);
    }

    [Fact]
    public void ADirectChangeTakesTheLoadingScreenOfTheOneBeforeWithIt()
    {
        SVSceneManager.GetInstance().LoadScene(new Meadow([]));
        App.Step(12);
        var direct = new Meadow(story);
        direct.Init("Meadow", isLoadDirect: true);
        SVSceneManager.GetInstance().LoadScene(direct);
        App.Until(() => !SVSceneManager.GetInstance().IsLoadingScene() && Screen is null);
        Assert.Equal("started", story[^1]);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASceneWhoseHooksFailIsEnteredAllTheSame(bool isLoadDirect)
    {
        var swamp = new Swamp();
        swamp.Init("Meadow", isLoadDirect);
        SVSceneManager.GetInstance().LoadScene(swamp);
        App.Until(() => !SVSceneManager.GetInstance().IsLoadingScene() && Screen is null);
        Assert.Same(swamp, SVSceneManager.GetInstance().GetCurrentScene());
        Assert.Equal(["started"], story);
        Assert.Contains("still wet", App.Errors[^1]);
        App.Errors.Clear();
    }

    /// <summary>
    /// It has no GetName of its own, so Init must give it the name Meadow before it is loaded.
    /// </summary>
    private sealed class Swamp : SVScene
    {
        public override void OnPreLoad() => throw new InvalidDataException("It is wet.");

        public override void OnPostLoad(SVScene lastScene) => throw new InvalidDataException("It is still wet.");
    }

    private sealed class Meadow(List<string> story) : SVScene
    {
        public override string GetName() => "Meadow";

        public override void OnPreLoad() => story.Add("before");

        public override void OnPostLoad(SVScene lastScene)
        {
            story.Add($"after {lastScene.GetName()} with {Scenes.Find("grass")?.Name}");
            SceneObject.Create("opened", Interface.EnsureRoot());
        }
    }
}
