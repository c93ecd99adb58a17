/*
 * Measures frames of the interface in a running game: small windows, whole screens, the first
 * battle and a long list in motion. Most benchmarks start from PlayedGame.InTown, whose warm-up is
 * thus not counted, and time single calls and steps with Once. Open serves the small windows and
 * separates the first frame from the next; Fly and Fill serve the list.
 */
using Sixways.Game.Tests.Support;
using static BaseEntity.Types;

namespace Sixways.Benchmarks;

/// <summary>How quickly the common windows open, and what a long list costs while it flies.</summary>
internal static class ScreenBenchmarks
{
    private const int Rows = 5000, OpeningFrames = 20;
    /// <summary>
    /// Less than the 96 of a cell, so about five new rows come in every six frames. The 605 runs of
    /// Milliseconds, warm-up included, move 48,400 of some 480,000, so the list does not reach its
    /// end.
    /// </summary>
    private const float FlightStep = 80;

    /// <summary>
    /// Eight rewards, items 10006 to 10013, which is enough for every choice that Fill makes.
    /// </summary>
    private static readonly RewardInfo[] Rewards = [.. Enumerable.Range(10006, 8).Select(item => new RewardInfo { Type = item, Num = 30 })];

    /// <summary>From the call until its first frame is drawn, with the town behind it, which in software is most of the time.</summary>
    [Benchmark]
    private static void OpeningWindows()
    {
        using var game = PlayedGame.InTown(advanced: false);
        var app = game.App;
        (string Name, Func<UIComponent> Create)[] windows =
        [
            ("cost dialog", () => CostConfirmDlg.Create(KnapsackType.Diamond, 50, null)),
            ("rewards", () => RewardTip.Create(Rewards)!),
            ("item tip", () => ItemTipCtrl.Create(KnapsackType.Coin)),
            ("where to get", () => GetPathTips.Create(KnapsackType.Coin)),
        ];
        foreach (var (name, create) in windows)
        {
            Report($"{name}, the first time", Open(app, create).First, "ms", 50);
            // ToList finishes all 21 openings here; without it, each of the two reports below
            // would open the windows anew.
            var again = Enumerable.Range(0, 21).Select(_ => Open(app, create)).ToList();
            Report($"{name}, again", Median(again.Select(frames => frames.First)), "ms");
            // The difference is taken within each opening, before the median: a first frame of 14
            // ms and a next one of 9 count as 5. This takes out what the town behind costs.
            Report("of that, more than its next frame costs", Median(again.Select(frames => frames.First - frames.Next)), "ms", 10);
        }
    }

    /// <summary>The whole screens, as a grown account first meets them. Those with a figure have the hero window's limit.</summary>
    [Benchmark]
    private static void FirstOpenings()
    {
        using var game = PlayedGame.InTown();
        (string Name, WndType Function, double Limit)[] screens =
        [
            ("story map", WndType.Copy, 100), ("roster", WndType.HeroList, 50), ("bag", WndType.Knapsack, 50),
            ("smithy", WndType.Smithy, 50), ("lord", WndType.Suzerain, 100),
        ];
        foreach (var (name, function, limit) in screens)
        {
            // Each screen must start from the town, not on top of the one before.
            game.CloseDownTo<Game.Player.MainCtrl>();
            var call = Once(() => GotoFucManager.Instance.GotoFunctionOfId(function));
            var frames = Enumerable.Range(0, OpeningFrames).Select(_ => Once(() => game.App.Step())).ToList();
            // A player waits for the call and the first frame together. With a call of 30 ms, a
            // first frame of 15 and a later one of 40, the longest is 45.
            frames[0] += call;
            Report($"{name}, the longest frame", frames.Max(), "ms", limit);
        }
    }

    /// <summary>Every stray, shot, effect and number of it is the first of its kind.</summary>
    [Benchmark]
    private static void FirstBattle()
    {
        using var game = PlayedGame.InTown(advanced: true, "pass 1 3");
        var battle = new BattleDriver(game);
        // Once gives milliseconds, and the row is in seconds.
        Report("from the town to the line-up, with the map's painting", Once(() => battle.Enter(110303)) / 1000, "s");
        battle.Fill().Start().Automatic();
        // 250 steps of 0.08 s make the 20 s of game time named below, however long they take to
        // compute.
        var frames = Enumerable.Range(0, 250).Select(_ => Once(() => game.App.Step(1, 0.08f))).ToList();
        Report("the usual frame of its first 20 s", Median(frames), "ms");
        Report("the longest", frames.Max(), "ms", 100);
    }

    [Benchmark]
    private static void LongListInFlight()
    {
        // The first pass has no folder for pictures and so shows the cost before drawing; the
        // second draws, under a wider limit.
        foreach (var drawn in new[] { false, true })
        {
            using var game = new TestGame(pictures: drawn ? Path.GetTempPath() : null).Enter();
            var app = game.App;
            app.DrawsOnlyCaptures = false;
            UIManager.GetInstance().EnableScreens(false);
            var list = InterfaceBenchmarks.Load("LongList", ["""
                <UIEndlessList box="220,84,644,616" cell="0,96">
                  <Card box="8,8,628,88"><Label name="name" box="20,0,220,88" style="Strong"/><RewardRow box="360,10,226,68"/></Card>
                </UIEndlessList>
                """]).Create(Interface.EnsureRoot()).Below<UIEndlessList>()!;
            list.Init(Fill, Rows);
            // The town puts its live chat over every screen a second after it has come.
            MsgDMCtrl.Create();
            game.Settle();
            // Object ids serve as a counter. If "before" gets 100 and nothing is made in flight,
            // "after" gets 101, and 101 - 100 - 1 is 0. A single new object already misses the
            // limit of 0.
            var objects = SceneObject.Create("before").Id;
            var frame = Milliseconds(() => Fly(app, list), 600);
            Report($"a frame of {Rows} rows, {(drawn ? "drawn" : "before drawing")}", frame, "ms", drawn ? 16.6 : 2);
            Report("objects made on the way", SceneObject.Create("after").Id - objects - 1, "", 0);
        }
    }

    private static void Fly(Application app, UIEndlessList list)
    {
        list.ScrollView.MoveBy(new(0, FlightStep, 0));
        app.Step();
    }

    private static void Fill(SceneObject row, int index)
    {
        row.Child("name")!.Get<Label>()!.Text = $"Lord {index}";
        // The offset runs from 0 to 4, so neighbouring rows differ and three rewards are always
        // left: row 4 shows items 10010 to 10012.
        row.Below<RewardRow>()!.Show(Rewards.Skip(index % 5).Take(3));
    }

    /// <summary>
    /// First covers the creation and one step, Next a further step with the window still open.
    /// Closing it and the step after that are not timed, and they clear the way for the next
    /// opening.
    /// </summary>
    private static (double First, double Next) Open(Application app, Func<UIComponent> create)
    {
        UIComponent window = null!;
        var first = Once(() => window = create()) + Once(() => app.Step());
        var next = Once(() => app.Step());
        window.CloseImmediately();
        app.Step();
        return (first, next);
    }
}
