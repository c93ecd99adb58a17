/*
 * Walks through the town by its red dots and checks which ones are lit before, during and after.
 * Lit returns to town, refreshes it and lists the ways that call; Visit enters one, presses what
 * Next offers and clears the windows above with PutAway. The tests of the dots themselves read the
 * dots on screen, because a way can call without having one.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Player.Dots;

/// <summary>
/// Whoever goes once wherever a dot calls, and takes what lies there, has a calm town, however much more he could do: only prizes still
/// call, those that the walk itself has earned. But a defeat reminds him at once of what would make him stronger.
/// </summary>
public sealed class CalmTownTests : IDisposable
{
    /// <summary>
    /// The presses bound a single visit, the dots are the most that may stand in town at once, and
    /// the seconds pass after each visit of the round.
    /// </summary>
    private const int MostPresses = 80, MostDots = 7, SecondsOfAVisit = 100;

    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    public static TheoryData<Regular> Players => [Regular.OfWeek, Regular.OfMonth];

    public static TheoryData<Regular> Newcomers => [Regular.OfDay];

    [Theory]
    [MemberData(nameof(Players))]
    public void OneWalkCalmsTheTown(Regular player)
    {
        game.Enter(before: "level 12");
        player.Come(game);
        // Fixed before the walk. What lights up on the way is not visited, only judged at the end.
        var before = Lit();
        Assert.True(before.Count > 10, "There is nothing to do.");
        foreach (var (way, _) in before)
            Visit(way);
        Assert.DoesNotContain(Lit(), call => call.Urge is Urge.Today or Urge.Strength or Urge.Growth or Urge.News);

        // Shows the ways to grow as after a defeat, without fighting a battle. The way to the
        // heroes must call again at once, although the walk has just quieted it.
        TestTemplate.Sheet("""<Use template="WaysToGrow" name="ways"/>""").Below<WaysToGrow>()!.Init([], isStruck: true);
        Assert.Contains("heroBtn", Lit().Select(call => call.Way.Name));
    }

    /// <summary>
    /// All through the day's round the town shows few dots, among them each way to more strength, and none goes out because another one has
    /// come on, unless that is the round's own.
    /// </summary>
    [Theory]
    [MemberData(nameof(Players))]
    [MemberData(nameof(Newcomers))]
    public void FewDotsStandInTownAndTheyStay(Regular player)
    {
        game.Enter(before: "level 12");
        player.Come(game);
        game.Reopen().Enter();
        // The first look has nothing before it, so no dot can count as lost.
        var (visited, seen) = (new HashSet<SceneObject>(), LookRound([]));
        // Each way is visited once even if its dot stays lit, so the round ends when all dots in
        // sight have been visited.
        while (seen.Find(dot => !visited.Contains(dot)) is { } next)
        {
            visited.Add(next);
            // The dot of a tray sits on the tray's button, which leads nowhere by itself. The
            // first member that calls is visited in its place.
            Visit(next.Above<FoldingGroup>() is { } tray ? FirstIn(tray) : next);
            game.Console($"wait {SecondsOfAVisit}");
            seen = LookRound(seen);
        }
        Assert.True(visited.Count > MostDots, "The round was short.");

        List<SceneObject> LookRound(List<SceneObject> before)
        {
            // Called for its effect: it returns to town and refreshes the dots. The list is not
            // used, as it also holds ways without a visible dot.
            Lit();
            List<SceneObject> now = [.. Lures.Dots(Town).Where(IsSeen).Select(dot => Lures.OwnerOf(dot)!)];
            Assert.True(now.Count <= MostDots, $"{now.Count} dots: {string.Join(", ", now)}");
            // A dot that vanished though its way still calls must be made up for by a new one of
            // the day's round. If one is pushed out and "taskBtn" comes, 1 <= 1 holds; if
            // "heroBtn" comes instead, 1 <= 0 fails.
            Assert.True(before.Count(dot => Calls(dot) && !now.Contains(dot)) <= now.Except(before).Count(IsOfTheRound));
            // Only a full town may leave out a way to more strength. With fewer than 7 dots, each
            // such way must show one, on itself or on its tray.
            Assert.True(now.Count == MostDots || Town.Object.All<FunctionButton>(hidden: true)
                .All(way => way is not { Urge: Urge.Strength, IsRed: true } || now.Contains(DoorOf(way.Object))));
            return now;
        }
    }

    /// <summary>Whatever else is lit, and whenever the quests are done.</summary>
    [Fact]
    public void TheDaysRoundAlwaysHasItsDots()
    {
        Section claimed = new("dailyTaskFinish", "[]"), progress = new("dailyTaskInfo", "[]");
        game.Enter(before: "level 12");
        Regular.OfMonth.Come(game);
        var quests = Tables.Load<GameConfigDailyTask>().Root.Select(row => row.TaskId).ToList();
        // All quests and meals are marked as taken, so the quests have no reason to call. The town
        // must be full of dots even so, or the second half would prove nothing.
        game.Change(player =>
        {
            player[claimed].RemoveAll(static _ => true);
            quests.ForEach(quest => player[claimed].Add(quest));
            foreach (var meal in player[Stamina.Windows])
                player[new("physicPowerRecord", "[]")].Add(meal.GetInt("id"));
            Mailbox.Send(player, "Boots", "Two of them.", [new() { Type = KnapsackType.Coin, Num = 5 }]);
        });
        game.Reopen().Enter();
        Lit();
        Assert.Equal(MostDots, Seen().Count);
        Assert.DoesNotContain("taskBtn", Seen());

        game.Change(player =>
        {
            // Now no quest is claimed and each is far enough along. As the town was full already,
            // "taskBtn" has to push out another dot, and the count stays at 7.
            player[claimed].RemoveAll(static _ => true);
            quests.ForEach(quest => player[progress].Add(new JsonValue { ["taskId"] = quest, ["taskValue"] = 1000 }));
        });
        Lit();
        Assert.Equal(MostDots, Seen().Count);
        Assert.Contains("taskBtn", Seen());
        Assert.Contains("guildBtn", Seen());

        static List<string> Seen() => [.. Lures.Dots(Town).Where(IsSeen).Select(dot => Lures.OwnerOf(dot)!.Name)];
    }

    /// <summary>The great dot says where to go next. Where the town has called nobody, nothing shouts.</summary>
    [Fact]
    public void BehindAWayThatDoesNotCallAllDotsAreSmall()
    {
        game.Enter(before: "level 12");
        Regular.OfMonth.Come(game);
        // The same look twice, and the order matters: the first visit follows a call from town and
        // finds one great dot, the second comes after that call was answered and finds none.
        Assert.Single(DotsOfHeroes(), IsGreat);
        Assert.DoesNotContain(DotsOfHeroes(), IsGreat);

        List<RedDot> DotsOfHeroes()
        {
            game.CloseDownTo<MainCtrl>();
            game.Press("MainMenuPanel/heroBtn");
            List<RedDot> dots = [.. Lures.Dots(UIManager.GetInstance().PeakUIComponent()!)];
            Assert.True(dots.Count > 1);
            return dots;
        }

        static bool IsGreat(RedDot dot) => dot.Object.Child("dot")!.Get<Sprite>()!.SpriteName == "red_dot";
    }

    private static UIComponent Town => UIManager.GetInstance().PeakUIComponent()!;

    /// <summary>
    /// A dot that shows a number does not count as one of the few.
    /// </summary>
    private static bool IsSeen(RedDot dot) => dot is { Count: 0 } && dot.Object.Child("dot") is { Active: true };

    private static bool Calls(SceneObject way) => way.Get<Pressable>() is { Red: true };

    private static bool IsOfTheRound(SceneObject way) => way.Name is "taskBtn" or "guildBtn" or "welfareBtn";

    /// <summary>
    /// Members of a closed tray are hidden, so they have to be searched for as well. At least one
    /// must call, or First throws.
    /// </summary>
    private static SceneObject FirstIn(FoldingGroup tray) =>
        tray.Tray.Object.All<MenuButton>(hidden: true).First(member => member is { Red: true, Object.Active: true }).Object;

    /// <summary>What lies in a tray calls at the tray's button.</summary>
    private static SceneObject DoorOf(SceneObject way) => way.Above<FoldingGroup>()?.Object.Child("button") ?? way;

    [Fact]
    public void AnOpenTrayHasNoDotForWhatIsNotSeenToCallInIt()
    {
        game.Enter(before: "level 12");
        Regular.OfDay.Come(game);
        game.CloseDownTo<MainCtrl>();
        game.Player.Click("MainMenuPanel/growup/button");
        game.App.Step(20, .05f);
        var tray = Interface.Find("MainMenuPanel/growup")!;
        Assert.True(tray.Get<FoldingGroup>()!.IsOpen);
        // Compares number and order too: the tray has exactly two dots, and only the second is
        // lit.
        Assert.Equal([false, true], tray.All<RedDot>().Select(dot => dot.Object.Child("dot") is { Active: true }));
    }

    /// <summary>The ways out of town that call, also those in its trays.</summary>
    private List<(SceneObject Way, Urge Urge)> Lit()
    {
        game.CloseDownTo<MainCtrl>();
        var town = UIManager.GetInstance().PeakUIComponent()!;
        // Called by hand, because the town may be on top already and would then not be resumed by
        // the closing.
        town.OnResume();
        game.Settle();
        // Dots inside trays are left out of the first part and their members listed in the second,
        // so that no way appears twice.
        return
        [
            .. Lures.Dots(town).Where(dot => dot.Object.Above<FoldingGroup>() is null).Select(dot => (Lures.OwnerOf(dot)!, dot.Urge)),
            .. town.Object.All<FoldingGroup>().SelectMany(tray => tray.Tray.Object.All<MenuButton>(hidden: true))
                .Where(member => member.Red && member.Object.Active).Select(member => (member.Object, member.Urge)),
        ];
    }

    private void Visit(SceneObject way)
    {
        game.CloseDownTo<MainCtrl>();
        // A member of a closed tray cannot be touched until the tray is open.
        if (way.Above<FoldingGroup>() is { IsOpen: false } tray)
            game.Player.Click(tray.Object.Child("button")!);
        game.Settle();
        Press(way);
        // If the press opened nothing, this is the town itself, for which Next has no offer, and
        // the visit ends.
        var (screen, turnedTo) = (UIManager.GetInstance().PeakUIComponent()!, new HashSet<SceneObject>());
        for (var presses = 0; presses < MostPresses && Next(screen, turnedTo) is { } next; presses++)
        {
            Press(next);
            PutAway(screen);
        }
    }

    /// <summary>Some chests show first what lies in them.</summary>
    private void PutAway(UIComponent screen)
    {
        // Settle runs after each turn, so the next look sees the window that is then on top. A
        // preview with something to claim is pressed, any other window is ended directly.
        for (; UIManager.GetInstance().PeakUIComponent() is { } above && above != screen && above is not MainCtrl; game.Settle())
        {
            if (above is ShowRewardCtrl && Next(above, []) is { } claim)
                Press(claim);
            else
                above.End();
        }
    }

    /// <summary>What lies there to be taken, and then each further page that calls, once.</summary>
    private static SceneObject? Next(UIComponent screen, HashSet<SceneObject> turnedTo)
    {
        if (screen is MainCtrl)
            return null;
        var next = Lures.On(screen).Where(offer => Lures.CanReach(offer.Button)
            && (offer.Lure == Lure.Gift || (offer.Lure == Lure.Page && !turnedTo.Contains(offer.Button))))
            .OrderBy(offer => offer.Lure).FirstOrDefault().Button;
        // Gifts are remembered too, but only pages are checked against the set, so a button may
        // give several gifts in a row.
        if (next is not null)
            turnedTo.Add(next);
        return next;
    }

    private void Press(SceneObject button)
    {
        game.Player.Click(button);
        game.AwaitReplies();
        game.Settle();
    }
}
