/*
 * Presses bright buttons that say Go and checks that each opens a page other than its own and the
 * town, with something to click on it. A test brings the player into the right state, hands
 * PressAll a way to open one page, and ends with AllLeadThere. Faults are gathered in shared
 * fields on the way, so one bad button does not hide the next. Another test searches the sources,
 * so that a file newly using the text is noticed.
 */
using System.Runtime.CompilerServices;

namespace Sixways.Game.Tests.Player;

/// <summary>
/// Every button that says Go, pressed where the player finds it and as soon as it is bright. Behind it is the place that it names, with
/// something to do. Quests and goals, whose lists are long, are tried by <see cref="WayOnTests"/> from their rows, and the ways between the
/// mines in their own room.
/// </summary>
public sealed class GoButtonTests : IDisposable
{
    /// <summary>Where such buttons stand, by the files that name their text.</summary>
    private static readonly string[] Known =
    [
        "DailyTaskItem", "GetPathItem", "HuntTreasureTaskPanel", "MineEnemyItem", "PeakGamePanel", "PowerPublicItem", "SevenAchievePanel",
        "SocietyMinePanel",
    ];

    private readonly TestGame game = new();
    /// <summary>
    /// xUnit makes a new instance for each test, so these lists and the count start empty every
    /// time.
    /// </summary>
    private readonly List<string> faults = [];
    private readonly HashSet<string> counters = [];
    private int pressed;

    /// <summary>
    /// Looked up at each use, so it changes with a click; PressAll keeps the earlier page in a
    /// local to compare.
    /// </summary>
    private static UIComponent Top => UIManager.GetInstance().PeakUIComponent()!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void EachKindIsTriedHere() =>
        Assert.Equal(Known, new[] { "src/Game", "content/screens" }
            .SelectMany(folder => Directory.EnumerateFiles(Path.Combine(Root(), folder), "*.*", SearchOption.AllDirectories))
            .Where(file => File.ReadAllText(file).Contains("\"goto_lab\"")).Select(Path.GetFileNameWithoutExtension)
            .Order(StringComparer.Ordinal));

    /// <summary>
    /// Each row is tried once, at the first level that opens it: one that opens at 7 is pressed
    /// there and is gone from the list at 8. What remains after the last level has never opened,
    /// and must be just the one named at the end.
    /// </summary>
    [Fact]
    public void WhereToGetThings()
    {
        game.Enter(before: "day 2");
        game.Change(player => LocalServer.Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player));
        var rows = Tables.Load<GameConfigGetPath>().Root.Where(row => row.Function != 0 && row.Params.Count < 4).ToList();
        for (var level = 1; level <= PlayerManager.Instance.playerMaxLevel; level++)
        {
            if (level > 1)
                game.Console($"level {level}");
            // The copy is needed because the loop removes from the very list that it filters.
            foreach (var row in rows.Where(row => GotoFucManager.Instance.IsOpenFull(row.Function, row.Params, tip: false)).ToList())
            {
                rows.Remove(row);
                PressAll($"level {level}", () => GetPathItemTipesCtr.Create([row.Id]));
            }
        }
        AllLeadThere(30);
        Assert.Equal(["Soul Hunt"], rows.Select(row => LanguageTool.GetText(row.Desc)));
    }

    [Fact]
    public void TasksOfTheHunts()
    {
        game.Enter(before: "level 20");
        foreach (var (function, day, level) in new[] { (WndType.HuntTreasure, 15, 21), (WndType.HuntTreasure2, 29, 46) })
        {
            game.Console($"day {day}");
            game.Console($"level {level}");
            PressAll($"{function}", () =>
            {
                GotoFucManager.Instance.GotoFunctionOfId(function);
                game.AwaitReplies();
                game.Press("SecretHuntTreasurePanel/tabList/3");
            });
        }
        AllLeadThere(10);
    }

    [Fact]
    public void BothHalvesOfTheSummit()
    {
        game.Enter(before: "grow 44");
        foreach (var half in new[] { "summit 1", "summit 2" })
        {
            game.Console(half);
            PressAll(half, () => GotoFucManager.Instance.GotoFunctionOfId(WndType.ScoreArena));
        }
        AllLeadThere(2);
    }

    [Fact]
    public void SourcesOfStaminaAndBadges()
    {
        game.Enter();
        PressAll("stamina", PowerPublicPanel.OnCreate);
        game.Console("grow 45");
        // The badges are tried only once he has grown and joined a guild; the stamina page comes
        // first, while he is still new.
        game.Change(player => LocalServer.Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player));
        game.Console("war");
        PressAll("badges", PowerPublicPanel.OnCreateWithSocietyBadge);
        AllLeadThere(4);
    }

    /// <summary>
    /// The compiler fills in the path of this source file. The first step up drops the file name,
    /// the next three leave Player, Game.Tests and tests.
    /// </summary>
    private static string Root([CallerFilePath] string here = "") => Path.GetFullPath(Path.Combine(here, "../../../.."));

    private void PressAll(string where, Action open)
    {
        // A click leads away, so the page is opened anew for each button and the next one is
        // picked by its place. With three bright buttons, places 0 to 2 are pressed and place 3
        // finds none, which ends the loop.
        for (var place = 0; ; place++)
        {
            game.CloseDownTo<MainCtrl>();
            open();
            game.AwaitReplies();
            game.Settle();
            var from = Top;
            if (from.Object.All<Button>().Where(button => button is { Text: "Go", Grey: false }).ElementAtOrDefault(place) is not { } go)
                break;
            // Read before the click, while the row is still there. The first two texts are joined
            // by a colon, so a row whose first text ends in "Shop" gives the " Shop:" that is
            // looked for below.
            var words = go.Object.Parent!.All<Label>().Select(label => label.Shown).Where(text => text != "").Take(2);
            var what = $"{where}, {string.Join(": ", words)}";
            Interface.Click(go.Object);
            game.AwaitReplies();
            game.Settle();
            pressed++;
            // One press reports one fault at most. The tip of a shop is noted only when the
            // earlier checks have passed, and a tip met twice in a test means that two buttons
            // lead to the same shop.
            if (Top == from || Top is MainCtrl)
                faults.Add($"{what}: nothing opens.");
            else if (!HasSomethingToDo())
                faults.Add($"{what}: there is nothing to do on {Top}.");
            else if (what.Contains(" Shop:") && Top is not StoreCtrl)
                faults.Add($"{what}: this is no shop.");
            else if (Top is StoreCtrl && !counters.Add(game.Player.Text("StorePanel/tipLab")))
                faults.Add($"{what}: this is the shop of another.");
        }
        game.CloseDownTo<MainCtrl>();
    }

    /// <summary>
    /// A box without any Pressable counts too, as long as it listens for clicks. Tabs, grey buttons
    /// and what is over do not, nor does anything inside a WndPanel.
    /// </summary>
    private static bool HasSomethingToDo() => Top.Object.All<HitBox>().Any(box =>
        box.ActiveAndEnabled && box.Object.Get<ClickListener>() != null && box.Object.Above<WndPanel>() == null
        && box.Object.Get<Pressable>() is not (Tab or Button { Grey: true } or Pressable { IsOver: true }));

    private void AllLeadThere(int atLeast)
    {
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.True(pressed >= atLeast, $"Only {pressed} were found.");
    }
}
