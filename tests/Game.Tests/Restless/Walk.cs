using Sixways.Game.Tests.App;

namespace Sixways.Game.Tests.Restless;

/// <summary>Something that no player should meet.</summary>
public sealed class ComplaintException(string complaint) : Exception(complaint);

/// <summary>
/// A game and its server, and one who does in them what a script says, line by line. After each line he looks round, and complains.
/// Every line can be done at any time: one that has become impossible does nothing, so a script stays good when others are taken out of it.
/// </summary>
public sealed partial class Walk : IDisposable
{
    /// <summary>What follows it in a line is for the reader.</summary>
    public const char Remark = '#';

    public const string Window = "window";

    private const float Moment = 0.1f;
    private const int MomentsAfterALine = 4, LongLook = 300, LongestBattle = 200, WaysBack = 150;

    /// <summary>Sooner, a press at the same place is the second half of a double click, which may mean nothing.</summary>
    private const int MomentsBetweenPresses = 6;

    /// <summary>A line-up that was never saved lets nobody go.</summary>
    private static readonly string[] YesButtons = ["confirmBtn", "quitBtn", "quitGameBtn", "oneEmbattleBtn", "saveEmbattleBtn"];

    private readonly TestGame game;
    private readonly Dictionary<string, Action<string>> verbs;
    private readonly int luck;
    private readonly bool isStrict, hasWindow;
    private Action? replied;
    private bool isSlow, isIdle;

    /// <param name="start">
    /// "new 7" or "grown 7": whom he plays, and his luck. The guides speak to a new one. "known 7" goes on with the folder's player. With
    /// "window" behind it he has one, and looks at it.
    /// </param>
    /// <param name="isStrict">He complains of what he can't press. For scripts that are to lead to the same place for ever.</param>
    /// <param name="folder">Where the game keeps its files, when it is to outlast him.</param>
    public Walk(string start, bool isStrict = false, string? folder = null)
    {
        this.isStrict = isStrict;
        var words = start.Split(' ');
        var kind = words[0];
        luck = int.Parse(words[1]);
        hasWindow = words.Contains(Window);
        var isNew = kind == "new";
        game = new(server: options => options with { Time = new PassingClock() }, dataPath: folder, isPlayed: hasWindow)
        {
            HasGuides = isNew
        };
        game.Enter(advanced: kind == "grown");
        // One who goes on has spent some in earlier games.
        diamondsSpent = DiamondsSpent();
        verbs = new()
        {
            ["open"] = Open, ["press"] = path => Press(path, game.Player.Click), ["quick"] = path => Press(path, game.Player.Click),
            ["slow"] = _ => SlowDown(), ["answer"] = Answer, ["type"] = Type,
            ["escape"] = _ => game.Player.Strike(Key.Escape), ["drag"] = Drag,
            ["wait"] = count => game.App.Step(int.Parse(count), Moment),
            ["home"] = _ => GoHome(), ["line-up"] = _ => LineUp(), ["decide"] = Decide, ["watch"] = _ => Watch(),
            ["console"] = Console, ["poor"] = _ => LoseAll(),
            ["hang-up"] = _ => HangUp(), ["restart"] = _ => RestartServer(), ["log-out"] = _ => LogOut(),
            ["away"] = StayAway, ["compare"] = Compare, ["recount"] = _ => Recount(),
        };
        Begin();
    }

    public static string WithoutRemark(string line) => line.Split(Remark)[0].Trim();

    public static UIComponent? Top => UIManager.GetInstance()?.PeakUIComponent();

    /// <summary>Nobody asks anything of him, and nothing lies over the town.</summary>
    public static bool IsInTown => Top is MainCtrl && !SVSceneManager.GetInstance().IsLoadingScene() && !GuideManager.Instance.IsGuiding();

    public static bool IsWatching => PvpScheduler.Instance.Alive() && UIManager.Find<PvpBattleResultController>() is null;

    /// <returns>False when the line had become impossible: then not even time has passed.</returns>
    /// <exception cref="ComplaintException">He has met what no player should meet.</exception>
    public bool Do(string line)
    {
        (isIdle, hasLeftGuild, hadTeam) = (false, false, HasTeam);
        excusedBefore.UnionWith(excused);
        var (verb, rest) = Cut(WithoutRemark(line));
        try
        {
            verbs[verb](rest);
            // Whoever is quick does not wait for an answer, nor until a window stands.
            if (isIdle || isSlow || verb == "quick")
                return !isIdle;
            Settle();
            if (hasWindow)
                LookAtWindow();
            CheckPrice();
        }
        catch (Exception fault) when (fault is not ComplaintException)
        {
            throw new ComplaintException($"{fault.GetType().Name}: {fault.Message}\n{fault.StackTrace}");
        }
        LookRound();
        return true;
    }

    public void Dispose()
    {
        // They have been told, with the way that led there.
        game.App.Errors.Clear();
        game.Server.Faults.AnswerAll();
        game.Dispose();
    }

    /// <summary>
    /// A screen shows the same numbers before and after the game has been closed: what it has counted by itself is what the server knows.
    /// </summary>
    private void Compare(string function)
    {
        var goingOn = WhatGoesOn();
        var before = NumbersOf(function);
        game.App.Step(LongLook, Moment);
        // Another visit shows others, and other moments.
        var lasting = before.Intersect(NumbersOf(function)).ToDictionary();
        StayAway("0");
        Settle();
        foreach (var (path, number) in NumbersOf(function))
            Check(lasting.GetValueOrDefault(path, number) == number || WhatGoesOn() != goingOn,
                () => $"{path} showed '{lasting[path]}', and shows '{number}' now that the game is back.");
    }

    private Dictionary<string, string> NumbersOf(string function)
    {
        GoHome();
        Open(function);
        Settle();
        return Numbers();
    }

    private static (string Verb, string Object) Cut(string line) => line.Split(' ', 2) is [var verb, var rest] ? (verb, rest) : (line, "");

    private static Vector2 PointIn(string text) => text.Split(',') is [var x, var y] ? new(int.Parse(x), int.Parse(y)) : default;

    private void Settle()
    {
        game.AwaitScene();
        game.App.Step(isStrict ? MomentsBetweenPresses : MomentsAfterALine, Moment);
        game.AwaitScene();
    }

    /// <summary>Each time that the game has been started.</summary>
    private void Begin()
    {
        Chance.Seed = luck;
        Lasting<Main>.Instance.Enabled = true;
        WQMsgDispatcher.RegisterMsg(NetEvent.RESPONSE_EVENT, OnReply);
    }

    private void Open(string function)
    {
        isIdle = Top is not MainCtrl;
        if (!isIdle)
            GotoFucManager.Instance.GotoFunctionOfId(int.Parse(function));
    }

    private void Press(string path, Action<Vector2> press)
    {
        var way = Ways().Find(way => way.Path == path);
        Check(way != null || !isStrict || path == "", () => $"{path} can't be pressed on {Top}.");
        NotePrices(way);
        if (way != null)
            press(way.Point);
        else
            isIdle = true;
    }

    private void SlowDown()
    {
        isSlow = true;
        game.Server.Faults.HoldAnswers();
    }

    /// <summary>
    /// The answers come, and the finger that holds something down leaves it between the first of them and the next drawing.
    /// </summary>
    private void Answer(string path)
    {
        Press(path, game.Player.Press);
        game.App.Step(2);
        var isLifted = false;
        replied = () =>
        {
            isLifted = true;
            game.Player.Lift();
        };
        EndSlowSpell();
        game.App.Until(() => isLifted || !Outside.Busy, LongestBattle);
        replied = null;
        game.Player.Release();
        isIdle = false;
    }

    private void EndSlowSpell()
    {
        isSlow = false;
        game.Server.Faults.AnswerAll();
    }

    private void Type(string line)
    {
        var (path, text) = Cut(line);
        if (Ways().Exists(way => way.Path == path))
            game.Player.Type(path, text);
    }

    private void Drag(string line)
    {
        var (from, to) = Cut(line);
        game.Player.Drag(PointIn(from), PointIn(to));
    }

    private void LineUp()
    {
        if (Top is FightWnd { canUpHero: true } && !BattleManager.Instance.gameStart)
            new BattleDriver(game).Fill();
    }

    private static void Decide(string remainingHealth)
    {
        if (BattleManager.Instance is { gameStart: true } battle && !battle.TimeStop())
            battle.agentManager.DecideWith(int.Parse(remainingHealth));
    }

    /// <summary>What goes on for minutes by itself is not drawn meanwhile.</summary>
    private void Watch()
    {
        // One that he has halted would never end.
        if (Interface.Find("PvpBattlePanel/stopPanel")?.ActiveInTree == true)
            game.Player.Click("PvpBattlePanel/stopPanel/continueBtn");
        game.App.DrawsOnlyCaptures = true;
        game.App.Until(() => !IsWatching, LongestBattle);
        game.App.DrawsOnlyCaptures = !hasWindow;
    }

    /// <summary>
    /// Back as often as needed. What asks whether he means it hears yes, and where back leads nowhere he tries whatever there is.
    /// </summary>
    private void GoHome()
    {
        var dice = new Random(luck);
        for (var tries = 0; !IsInTown && !GuideManager.Instance.IsGuiding(); tries++)
        {
            if (tries > WaysBack)
                throw new ComplaintException($"No way leads back from {Top}.");
            Watch();
            var before = Top;
            if (Ways().FindAll(way => YesButtons.Contains(way.Target.Name)) is { Count: > 0 } yes && dice.Next(3) > 0)
                Press(yes[dice.Next(yes.Count)].Path, game.Player.Click);
            else
                game.Player.Strike(Key.Escape);
            Settle();
            if (Top != before || Ways() is not { Count: > 0 } ways)
                continue;
            Press(ways[dice.Next(ways.Count)].Path, game.Player.Click);
            Settle();
        }
    }

    private void Console(string line)
    {
        NoteThatTimePasses();
        // No hour passes while an order is on its way.
        if (!isSlow)
            game.AwaitReplies();
        try
        {
            game.Server.Running.Console(line);
        }
        catch (LocalServer.Refusal)
        {
            isIdle = true;
        }
        // Or the client would still go by the old time, and ask for what is over.
        game.Ask(NetProtocol.HEART);
    }

    /// <summary>Leaves him nothing but his level. What he cannot pay must be refused before the server is asked.</summary>
    private void LoseAll()
    {
        game.Change(player =>
        {
            foreach (var item in player[LocalServer.Inventory.Items].Where(item => item.GetInt("type") != KnapsackType.PlayerExp).ToList())
                player.Spend(item.GetInt("type"), item.GetLong("num"));
        });
        // No button has taken that.
        pressed.Clear();
    }

    private void HangUp()
    {
        game.Server.Faults.HangUp(NetProtocol.HEART);
        NetHeartBeatManager.Instance.SendHeartBeat();
    }

    private void RestartServer()
    {
        var killed = game.Server.Faults;
        game.Server.Restart();
        killed.AnswerAll();
        isSlow = false;
        game.Ask(NetProtocol.HEART);
    }

    private void LogOut()
    {
        SVSceneManager.GetInstance().Logout();
        EndSlowSpell();
        game.WalkIntoTown();
    }

    /// <summary>The game is closed in the middle of whatever it does, and comes back after so many seconds.</summary>
    private void StayAway(string seconds)
    {
        LookRound();
        game.Reopen();
        EndSlowSpell();
        if (seconds != "0")
            game.Server.Running.Console($"wait {seconds}");
        game.Start().WalkIntoTown();
        Begin();
    }
}
