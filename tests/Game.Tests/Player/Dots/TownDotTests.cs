namespace Sixways.Game.Tests.Player.Dots;

/// <summary>
/// In town a dot stands wherever something waits, from the login on, and as long as anything is left there; but of what can wait only until
/// the player has looked that day.
/// </summary>
public sealed class TownDotTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    public static TheoryData<Regular> Players => [Regular.OfDay, Regular.OfWeek, Regular.OfMonth];

    [Theory]
    [MemberData(nameof(Players))]
    public void ADotStandsAsLongAsAnythingIsLeft(Regular player)
    {
        game.Enter(before: "level 12");
        player.Come(game);
        game.Reopen().Enter();
        var ways = Ways();
        Assert.True(ways.Count(way => way.IsLit) > 6, "Little waits.");
        Assert.All(ways, way => Assert.True(way.IsLit == HasDot(way), way.Caption));
        var wrong = new List<string>();
        foreach (var way in ways)
        {
            DotsBehind(way);
            Ways();
            if ((way.IsLit && !way.Urge.CanWait()) != HasDot(way))
                wrong.Add($"{way.Caption}: {way.IsLit}");
            // The bag tells of what has come since the player last looked into it.
            if (!way.IsLit && way is not FunctionButton { function: WndType.Knapsack } && DotsBehind(way) is [_, ..] left)
                wrong.Add($"{way.Caption} is dark, but there is {string.Join(", ", left)}");
        }
        Assert.True(wrong is [], string.Join('\n', wrong));
    }

    /// <summary>
    /// A pale dot calls until the player has looked, also after the next login, where the requests come later than the town; and again when
    /// something new has come after all had gone, and tomorrow.
    /// </summary>
    [Fact]
    public void WhatCanWaitIsToldOnceADay()
    {
        game.Enter(before: "level 12");
        AskForFriendship(by: 0);
        Assert.Equal((true, true), Seen());
        Look();
        Assert.Equal((true, false), Seen());
        game.Reopen().Enter();
        Assert.Equal((true, false), Seen());

        FriendManager.Instance.onFriendApplyDeltAll();
        game.AwaitReplies();
        Assert.Equal((false, false), Seen());
        AskForFriendship(by: 1);
        Assert.Equal((true, true), Seen());
        Look();
        Assert.Equal((true, false), Seen());
        game.Console("mock1Day");
        Assert.Equal((true, true), Seen());

        void AskForFriendship(int by) => game.Change(player => LocalServer.Friends.Ask(player, player.Turn.Cast.ElementAt(by)));

        void Look()
        {
            Way().Go();
            game.AwaitReplies();
        }

        (bool, bool) Seen()
        {
            var seen = Way();
            Assert.Equal(Urge.News, seen.Urge);
            return (seen.IsLit, seen.IsRed);
        }

        FunctionButton Way() => Ways().OfType<FunctionButton>().First(way => way.function == WndType.Friend);
    }

    [Fact]
    public void WhileATrayIsOpenItsWaysCallForThemselves()
    {
        game.Enter(before: "level 12");
        Regular.OfDay.Come(game);
        game.CloseDownTo<MainCtrl>();
        var tray = Interface.Find("MainMenuPanel/growup")!;
        Assert.Single(tray.All<RedDot>());
        game.Player.Click("MainMenuPanel/growup/button");
        game.App.Step(20, .05f);
        Assert.True(tray.Get<FoldingGroup>()!.IsOpen);
        Assert.NotEmpty(tray.All<RedDot>());
        Assert.All(tray.All<RedDot>(), static dot => Assert.Contains("/tray/", dot.Object.Path));
    }

    /// <summary>There is nearly always something to raise, so neither the town nor the pages behind it make a noise about it.</summary>
    [Fact]
    public void OnlyWhatIsToBeHadForNothingOrTodayIsRed()
    {
        WndType[] growth = [WndType.HeroList, WndType.Hero, WndType.Suzerain, WndType.Smithy, WndType.Knapsack, WndType.Pyx];
        game.Enter(before: "level 12");
        Regular.OfMonth.Come(game);
        var ways = Ways();
        Assert.All(ways.Where(static way => way.IsLit && ((Component)way).Object.Above<FoldingGroup>() is null),
            way => Assert.Equal(!way.Urge.CanWait(), IsRed(((Component)way).Object.Below<RedDot>()!)));
        var seen = 0;
        foreach (var page in growth)
        {
            Ways();
            Assert.True(GotoFucManager.Instance.GotoFunctionOfId(page));
            game.AwaitReplies();
            game.Settle();
            seen += Lures.Dots(Top).Count();
            Assert.DoesNotContain(Lures.Dots(Top), IsRed);
        }
        Assert.True(seen > 10, $"Only {seen} dots.");
    }

    private static bool IsRed(RedDot dot) => dot.Object.Child("dot")!.Get<Sprite>()!.SpriteName is not ("pale_dot" or "faint_dot");

    private static UIComponent Top => UIManager.GetInstance().PeakUIComponent()!;

    /// <summary>Back in town, all that leads out of it, also from its trays.</summary>
    private List<ITownWay> Ways()
    {
        game.CloseDownTo<MainCtrl>();
        Top.OnResume();
        game.Settle();
        return
        [
            .. Top.Object.All<ITownWay>(hidden: true)
                .Where(way => way is MainMenuActivityShowCtrl { Object.Active: true }
                    or FunctionButton { values: [], isSecond: false, IsLocked: false })
                .Where(way => ((Component)way).Object.Get<Pressable>() is not null),
        ];
    }

    /// <summary>What lies in a tray calls at the tray's button.</summary>
    private static bool HasDot(ITownWay way)
    {
        var button = ((Component)way).Object;
        var door = button.Above<FoldingGroup>()?.Object.Child("button") ?? button;
        return button.Get<Pressable>()!.Red && Lures.Dots(Top).Any(dot => Lures.OwnerOf(dot) == door);
    }

    /// <summary>What calls on the page to which the way leads, without what only leads to another place.</summary>
    private List<string> DotsBehind(ITownWay way)
    {
        way.Go();
        game.AwaitReplies();
        game.Settle();
        return Top is MainCtrl ? [] : [.. Lures.Dots(Top).Where(dot => dot.Urge != Urge.Aside).Select(dot => dot.Object.Path)];
    }
}
