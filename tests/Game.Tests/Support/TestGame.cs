using Sixways.LocalServer;

namespace Sixways.Game.Tests.Support;

/// <summary>The real game against the real local server: without a window in tests, with one on the tour.</summary>
public sealed partial class TestGame : IDisposable
{
    private const int SettlingFrames = 8, FewPictures = 40_000_000;
    private const float SettlingStep = 0.1f;

    private readonly string dataPath;
    private readonly string? pictures;
    private readonly bool isPlayed;

    /// <param name="pictures">The folder for the pictures; without one there is no window.</param>
    /// <param name="dataPath">The folder of an earlier game that goes on by the real clock, its server's players included; without one the
    /// game begins anew.</param>
    /// <param name="isPlayed">In a window like a player's, where frames come late or not at all and few pictures are kept.</param>
    public TestGame(string? pictures = null, Func<ServerOptions, ServerOptions>? server = null,
        string? dataPath = null, bool isPlayed = false)
    {
        this.dataPath = dataPath ?? Directory.CreateTempSubdirectory("sixways-game-").FullName;
        (this.pictures, this.isPlayed) = (pictures, isPlayed);
        App = NewApplication();
        if (dataPath != null)
            server = (options => options with { DataFolder = Path.Combine(dataPath, "server"), Time = TimeProvider.System, Seed = null });
        Server = new TestServer(server, PlatformMetaData.Instance.cryptSign);
        PlatformMetaData.Instance.slbPort = Server.Port;
    }

    public Application App { get; private set; }

    public TestServer Server { get; }

    public TestPlayer Player => App.Player;

    /// <summary>Pictures leave out what moves by itself, so that those of two runs can be compared.</summary>
    public bool IsStill { get; init; }

    /// <summary>The files that <see cref="Picture"/> has saved.</summary>
    public List<string> Pictures { get; } = [];

    /// <summary>Only settings, texts and functions, for screens that need no player.</summary>
    public TestGame WithoutLogin()
    {
        GroundFloor.Start();
        GotoFucManager.Instance.Init();
        return this;
    }

    /// <summary>Lets opening motions end.</summary>
    public void Settle() => App.Step(SettlingFrames, SettlingStep);

    /// <summary>Lets a change of scene end, replies come, opening motions play out and toasts fade.</summary>
    private void Arrive()
    {
        do
        {
            AwaitScene();
            Settle();
            App.Until(() => Scenes.Find<WeakTipCtrl>() == null, Patience);
        }
        while (Outside.Busy);
    }

    /// <summary>Clicks, waits for the replies and the motions that follow, and puts away what tells of a gain.</summary>
    public void Press(string path)
    {
        Player.Click(path);
        AwaitReplies();
        Settle();
        TakeRewards();
    }

    /// <summary>Scrolls a list until the row is seen, and presses its button.</summary>
    public void PressRow(string list, int row, string button = "getBtn")
    {
        Interface.Find(list)!.Get<UIEndlessList>()!.RepositionNow(row);
        App.Step();
        Press($"{list}/view/rows/{row}/{button}");
    }

    /// <summary>Presses a button and takes the picture while the popups of its reply play.</summary>
    public void PressAndPicture(string button, string picture)
    {
        Settle();
        Player.Click(button);
        AwaitReplies();
        App.Step(10, .06f);
        Picture(picture, settle: false);
    }

    /// <summary>What the golden button of the top screen says.</summary>
    public static string GoldenAnswer =>
        UIManager.GetInstance().PeakUIComponent()!.Object.All<Button>().Single(Lures.IsGolden).Text;

    /// <summary>A prize is told just now.</summary>
    public static bool IsPrizeTold => UIManager.Find<RewardTip>() != null;

    /// <summary>Watches what an altar shows to its end, and greets those who are new.</summary>
    public void WatchDraw()
    {
        const int FramesToLookAtAll = 30, MostFrames = 3600;
        const float Frame = 1 / 30f;
        var result = UIManager.Find<CallAltarRewardCtrl>()!;
        for (var frame = 0; !result.IsOver; frame++)
        {
            Assert.True(frame < MostFrames, "The altar doesn't come to an end.");
            if (Interface.Find("CallAltarRewardPanel/closeTipLab") is { ActiveInTree: true })
                Player.Click("CallAltarRewardPanel/stage");
            App.Step(1, Frame);
        }
        App.Step(FramesToLookAtAll, Frame);
    }

    /// <summary>Puts away the popups of what has just been handed over.</summary>
    public void TakeRewards()
    {
        while (UIManager.GetInstance().PeakUIComponent() is RewardTip popup)
        {
            popup.BackEnd();
            Settle();
        }
    }

    /// <summary>Closes the screens above the topmost one of this kind, and the popups that follow them.</summary>
    public void CloseDownTo<T>() where T : UIComponent
    {
        Settle();
        while (UIManager.GetInstance().PeakUIComponent() is { } top and not T)
        {
            top.End();
            // The line-up screen lets nobody go who has none.
            if (top is { IsClosed: false })
                top.CloseImmediately();
            Settle();
            // A formation lets nobody go who has never saved it.
            if (top.Alive() && !top.IsClosed)
                top.CloseImmediately();
        }
    }

    /// <summary>Puts away all that stands before the town, and the popups that wait for it.</summary>
    public void ClearTown()
    {
        CloseDownTo<MainCtrl>();
        while (GotoFucManager.Instance.HasWaitingPopups)
        {
            GotoFucManager.Instance.DequeueFunc();
            CloseDownTo<MainCtrl>();
        }
    }

    /// <summary>What nobody could read on the pictures, and where two buttons are golden.</summary>
    public List<string> Unreadable { get; } = [];

    /// <summary>On the tour, saves what the window shows as NAME.png, once all that it has asked for is there.</summary>
    /// <param name="settle">False for a moment that will not last, as a toast or a blow.</param>
    public void Picture(string name, bool settle = true)
    {
        if (settle)
            Arrive();
        if (pictures == null)
            return;
        var moving = IsStill ? Moving() : [];
        moving.ForEach(part => part.Enabled = false);
        Pictures.Add(Path.Combine(pictures, name + ".png"));
        Player.Picture(Pictures[^1]);
        moving.ForEach(part => part.Enabled = true);
        if (UIManager.GetInstance()?.PeakUIComponent() is not { } screen)
            return;
        Unreadable.AddRange(Legibility.FaultsOn(screen, () => App.Step()).Select(fault => $"{name}: {fault}"));
        if (Lures.GoldenOn(screen) is { Count: > 1 } golden)
            Unreadable.Add($"{name}: {string.Join(" and ", golden)} are both golden");
    }

    /// <summary>Closes the game and opens it again, with its files and its server.</summary>
    public TestGame Reopen()
    {
        App.Dispose();
        App = NewApplication();
        PlatformMetaData.Instance.slbPort = Server.Port;
        return this;
    }

    public void Dispose()
    {
        try
        {
            using (Server)
                App.Dispose();
        }
        finally
        {
            Directory.Delete(dataPath, recursive: true);
        }
    }

    private static List<Component> Moving() =>
    [
        .. SceneObject.Tops.SelectMany(top => top.All<Drawable>()).Where(model => model.Enabled),
        .. SceneObject.Tops.SelectMany(top => top.All<Widget>()).Where(widget => widget.Enabled && widget.Drifts),
    ];

    private Application NewApplication()
    {
        var app = pictures == null && !isPlayed ? Application.Headless(dataPath: dataPath) : Application.Windowed(dataPath: dataPath);
        (app.DrawsOnlyCaptures, app.DelaysFrames) = (!isPlayed, isPlayed);
        if (isPlayed)
            PictureRoom.Limit = FewPictures;
        return app;
    }
}
