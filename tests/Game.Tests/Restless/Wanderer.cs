using System.Text.RegularExpressions;

namespace Sixways.Game.Tests.Restless;

/// <summary>
/// A player who knows nothing of the game: presses whatever can be pressed, those things first that were pressed least, and lets hours pass.
/// He complains of logged errors, of texts that are none, of refused commands, and of places without a way out.
/// </summary>
public sealed partial class Wanderer : IDisposable
{
    private const int RememberedSteps = 14, Patience = 12, EnoughPresses = 6, MostHours = 9, Attempts = 8, StepsAway = 60, LongestBattle = 200;

    /// <summary>What ends the game or the session.</summary>
    private static readonly string[] WaysOut = ["quitBtn", "backLoginBtn"];

    /// <summary>The server alone knows whether a typed name is free or a code is good.</summary>
    private static readonly int[] AnswersToTyping = [Refused.BadName, Refused.NameTaken];

    /// <summary>A team may have gone or filled up while its line was still on the list, a boss may have run away, and a chest may be empty.</summary>
    private static readonly int[] OthersWereQuicker =
        [Refused.TeamGone, Refused.TeamFull, Refused.MineChestEmpty, Refused.WildBossGone, Refused.WildBossBeaten];

    /// <summary>A boss, a trial or a team's chapter may close while he lines up or sits in a room for hours.</summary>
    private const int ClosedMeanwhile = Refused.NotOpen;

    private readonly Random dice;
    private readonly TestGame game;
    private readonly Dictionary<string, int> presses = [];
    private readonly Dictionary<string, int> pressesHere = [];
    private readonly List<string> done = [];
    private readonly List<string> refusals = [];
    private UIComponent? here;
    private int idle, sinceHome;
    private readonly bool isBound;
    private bool hasDawdled;
    private int[] functions = [];

    /// <param name="only">The functions from which he starts, and to which he returns from town; without them, all that are open.</param>
    public Wanderer(int seed, bool advanced, params int[] only)
    {
        (dice, isBound) = (new(seed), only.Length > 0);
        game = new(server: options => options with { Time = new PassingClock() }) { HasGuides = !advanced };
        game.Enter(advanced);
        Chance.Seed = seed;
        functions = isBound
            ? only
            : [.. Tables.Load<GameConfigFunction>().Root.Select(row => row.Id).Where(id => GotoFucManager.Instance.OpenFunction(id, tip: false))];
        WQMsgDispatcher.RegisterMsg(NetEvent.RESPONSE_EVENT, OnReply);
    }

    /// <summary>Puts him into circumstances that he would hardly find by himself.</summary>
    public Wanderer After(Action<TestGame> arrange)
    {
        arrange(game);
        return this;
    }

    /// <summary>Leaves him nothing but his level. What he cannot pay must be refused before the server is asked.</summary>
    public Wanderer Penniless() => After(game => game.Change(player =>
    {
        foreach (var item in player[LocalServer.Inventory.Items].Where(item => item.GetInt("type") != KnapsackType.PlayerExp).ToList())
            player.Spend(item.GetInt("type"), item.GetLong("num"));
    }));

    /// <summary>Everything that he has pressed.</summary>
    public IReadOnlyCollection<string> Known => presses.Keys;

    private static UIComponent? Top => UIManager.GetInstance().PeakUIComponent();

    public void Dispose() => game.Dispose();

    /// <summary>Brings the game to where he is to begin.</summary>
    public void Console(string line) => game.Console(line);

    public void Wander(int steps)
    {
        for (var step = 0; step < steps; step++)
        {
            Act();
            game.AwaitScene();
            game.App.Step(dice.Next(2, 8), 0.1f);
            LookRound();
        }
    }

    private void Act()
    {
        if ((++sinceHome > StepsAway || (isBound && Top is MainCtrl)) && !SVSceneManager.GetInstance().IsBattleScene())
        {
            sinceHome = 0;
            Do("home", game.CloseDownTo<MainCtrl>);
            Do("a function", () => GotoFucManager.Instance.GotoFunctionOfId(functions[dice.Next(functions.Length)]));
            return;
        }
        if (PvpScheduler.Instance.Alive() && !IsDecided())
        {
            Do("watch", () => game.App.Until(IsDecided, LongestBattle));
            return;
        }
        var choices = Choices();
        idle = choices.Count == 0 ? idle + 1 : 0;
        Check(idle < Patience, "Nothing can be pressed.");
        if (choices.Count == 0)
            game.App.Step(10, 0.1f);
        else if (BattleManager.Instance.gameStart && dice.Next(4) == 0)
            Do("decide", () => BattleManager.Instance.agentManager.DecideWith(dice.Next(2) * 50));
        else if (Top is FightWnd { canUpHero: true } && !BattleManager.Instance.gameStart && dice.Next(3) == 0)
            Do("line-up", () => new BattleDriver(game).Fill());
        else if (dice.Next(60) == 0)
            Do("hours", LetHoursPass);
        else
            Press(choices);
    }

    private void LetHoursPass()
    {
        hasDawdled = Top is FightWnd || TeamChapterManager.Instance.GetMyTeamInfo() != null;
        game.Console($"wait {dice.Next(1, MostHours * 3600)}");
        // Or the client would still go by the old time, and ask for what is over.
        game.Ask(NetProtocol.HEART);
    }

    private static bool IsDecided() => !PvpScheduler.Instance.Alive() || UIManager.Find<PvpBattleResultController>() is not null;

    private void Do(string name, Action act)
    {
        done.Add(name);
        act();
    }

    private void Press(List<(string Path, Vector2 Point)> choices)
    {
        var least = choices.Min(choice => presses.GetValueOrDefault(choice.Path));
        var rare = choices.FindAll(choice => presses.GetValueOrDefault(choice.Path) == least);
        // Now and then anything, or the order of things would always be the same.
        var (path, point) = dice.Next(4) == 0 ? choices[dice.Next(choices.Count)] : rare[dice.Next(rare.Count)];
        if (here != Top)
            pressesHere.Clear();
        here = Top;
        presses[path] = presses.GetValueOrDefault(path) + 1;
        choices.ForEach(choice => pressesHere.TryAdd(choice.Path, 0));
        pressesHere[path]++;
        Check(here is MainCtrl or FightWnd or OtherChangeNameCtrl || pressesHere.Values.Any(count => count < EnoughPresses), "There is no way out.");
        Do(path, () => game.Player.Click(point));
    }

    /// <summary>What a hand can reach now. Rows of a list are one thing, whatever they show.</summary>
    private List<(string Path, Vector2 Point)> Choices() =>
    [
        .. from top in SceneObject.Tops
           from box in top.All<HitBox>()
           where box.ActiveAndEnabled && box.Object.Get<ClickListener>() != null && !WaysOut.Contains(box.Object.Name)
           let point = Reach(box)
           where point != null
           select (Number().Replace(box.Object.Path, "#"), point.Value),
    ];

    /// <summary>The middle, or else some place beside what covers it.</summary>
    private Vector2? Reach(HitBox box)
    {
        for (var attempt = 0; attempt < Attempts; attempt++)
        {
            var aside = attempt == 0 ? default : new Vector3(dice.NextSingle() - .5f, dice.NextSingle() - .5f, 0) * box.Size;
            var point = Interface.ToScreen(box.Transform.ToWorld(box.Centre + aside).AsVector2());
            if (Screen.Whole.Contains(point) && Interface.At(point) == box.Object)
                return point;
        }
        return null;
    }

    private void LookRound()
    {
        Check(game.App.Errors.Count == 0, string.Join('\n', game.App.Errors));
        Check(refusals.Count == 0, string.Join('\n', refusals));
        var scenes = SVSceneManager.GetInstance();
        Check(scenes.IsLoadingScene() || scenes.IsBattleScene() || UIManager.Find<MainCtrl>() != null, "He stands outside the game.");
        foreach (var label in SceneObject.Tops.SelectMany(top => top.All<Label>()).Where(label => label.ActiveAndEnabled))
            Check(!NoText().IsMatch(label.Shown), $"{label.Object.Path} says '{label.Shown}'.");
    }

    private void OnReply(object[] arguments)
    {
        if (arguments is [int code, JsonValue reply] && reply[NetStatus.SC].GetInt() is var status and not 0
            && !AnswersToTyping.Contains(status) && !OthersWereQuicker.Contains(status)
            && !(hasDawdled && status == ClosedMeanwhile))
            refusals.Add($"The server refuses command {code} with {status}: {ErrorStatus.GetText(status)}");
    }

    private void Check(bool holds, string complaint)
    {
        if (holds)
            return;
        // The end of the game would report them again, without the way that led there.
        game.App.Errors.Clear();
        Assert.Fail($"{complaint}\nOn {Top}, after\n  {string.Join("\n  ", done.TakeLast(RememberedSteps))}");
    }

    /// <summary>A key without its text, or a text whose places are not filled.</summary>
    [GeneratedRegex(@"^[a-z]+[a-z0-9]*(_[a-z0-9]+)+$|\{\d\}")]
    private static partial Regex NoText();

    [GeneratedRegex(@"\d+")]
    private static partial Regex Number();
}
