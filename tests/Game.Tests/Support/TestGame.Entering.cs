namespace Sixways.Game.Tests.Support;

// A player in the game, and the server's side of that player.
public sealed partial class TestGame
{
    public const string PlayerName = "Wayfarer";

    private const int AdvancedLevel = 45;
    private const float Patience = 30;

    /// <summary>One of the makers' tools, in place of the gate.</summary>
    public TestGame OpenBench(string name)
    {
        Workshop.Chosen = name;
        SystemStartup.Begin();
        App.Until(() => Workshop.IsOpen && !SplashController.IsCovering && !Outside.Busy, Patience);
        Settle();
        return this;
    }

    /// <summary>Whether the tutorial speaks. Most tests are about something else.</summary>
    public bool HasGuides { get; set; }

    /// <summary>No command has this code: the server answers it and does nothing.</summary>
    private const int Echo = 1;

    /// <summary>A named guest stands in the main scene, by the game's own road but without the login's screens.</summary>
    /// <param name="advanced">A grown account, with heroes, gear and goods.</param>
    /// <param name="before">Lines of the console that run before the login, so that they raise no popups.</param>
    public TestGame Enter(bool advanced = false, params string[] before)
    {
        GuideManager.Instance.isGuide = HasGuides;
        GroundFloor.Start();
        SessionManager.GetInstance().Init();
        PrepareGuest(advanced ? [$"grow {AdvancedLevel}", .. before] : before);
        LoadModules();

        bool? isLoaded = null;
        GameServerLogin.Aim();
        GameServerLogin.LogIn(null, _ => GameServerLogin.LoadUserData(null, loaded => isLoaded = loaded), _ => isLoaded = false);
        App.Until(() => isLoaded != null, Patience);
        Assert.True(isLoaded);
        AwaitReplies();
        // The day's greetings would lie over everything; this drops them.
        GotoFucManager.Instance.Init();
        MainScene.Load(isLoadDirect: true);
        AwaitScene();
        // So would the announcement with which the town greets whoever comes.
        MarqueeManager.Instance.GetMauquee();
        MarqueeManager.Instance.Flying = null;
        return this;
    }

    /// <summary>Starts the game as the program does, and runs it until the login waits for the player.</summary>
    public TestGame Start()
    {
        GuideManager.Instance.isGuide = HasGuides;
        SystemStartup.Begin();
        App.Until(() => LoginManager.GetInstance() != null && !SplashController.IsCovering, Patience);
        AwaitScene();
        Settle();
        return this;
    }

    /// <summary>Runs a line of the server's console, such as "give 10001 500", and waits until the client has what it changed.</summary>
    public void Console(string line)
    {
        var reply = Ask(NetProtocol.CONSOLE_OPERATION, new() { ["module"] = line });
        Assert.True(reply.GetInt(NetStatus.SC) == StatusCode.Success, $"The console refused '{line}' with {reply[NetStatus.SC]}.");
    }

    /// <summary>Changes the player on the server, and waits until the client has heard of it.</summary>
    public void Change(Action<LocalServer.Player> change)
    {
        Server.Running.Change(change);
        Ask(Echo);
    }

    /// <summary>Sends a command as the game does and gives its reply, whatever the status. A refusal shows no toast.</summary>
    public JsonValue Ask(int code, JsonValue? fields = null)
    {
        JsonValue? reply = null;
        new SocketIOCommand(code, json => reply = json, json => reply = json) { FieldMap = fields ?? new(), DoGlobalHandle = false }.Send();
        AwaitReplies();
        return reply ?? throw new InvalidOperationException($"Command {code} got no reply.");
    }

    /// <summary>Runs the game until no command waits any more, nor one that a reply has led to.</summary>
    public void AwaitReplies()
    {
        do
        {
            App.Until(() => !Outside.Busy, Patience);
            App.Step();
        }
        while (Outside.Busy);
    }

    /// <summary>Runs the game until the change of scene is over and the loading screen has gone.</summary>
    public void AwaitScene()
    {
        App.Until(() => !SVSceneManager.GetInstance().IsLoadingScene() && Scenes.Find<LoadingSync>() == null, Patience);
        AwaitReplies();
    }

    private static void LoadModules()
    {
        using var loading = GameModuleManager.Instance.LoadConfigs();
        while (loading.MoveNext())
        {
        }
    }

    private void PrepareGuest(string[] lines)
    {
        var session = SessionManager.GetInstance();
        using var guest = Server.NewPlayer(session.GetMacAddr());
        if (guest.Data.GetString("name") == "")
            guest.Do(NetProtocol.CHANGE_USER_NAME, new() { ["name"] = PlayerName });
        foreach (var line in lines)
            guest.Console(line);
        session.SetAccountType(SdkType.QuickGame);
        session.SetThirdId("quick_" + session.GetMacAddr());
        session.SetLoginId(guest.LoginId);
        session.InitServersInfo(guest.Ask(NetProtocol.ON_GET_SERVERS));
        session.SetCurrentServer(session.GetFirstServer());
    }
}
