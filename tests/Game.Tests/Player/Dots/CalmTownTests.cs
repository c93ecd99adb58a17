namespace Sixways.Game.Tests.Player.Dots;

/// <summary>
/// Whoever goes once wherever a dot calls, and takes what lies there, has a calm town, however much more he could do: only prizes still
/// call, those that the walk itself has earned. What he has left doesn't call again the next day.
/// </summary>
public sealed class CalmTownTests : IDisposable
{
    private const int MostPresses = 80;

    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    public static TheoryData<Regular> Players => [Regular.OfWeek, Regular.OfMonth];

    [Theory]
    [MemberData(nameof(Players))]
    public void OneWalkCalmsTheTown(Regular player)
    {
        game.Enter(before: "level 12");
        player.Come(game);
        var before = Lit();
        Assert.True(before.Count > 10, "There is nothing to do.");
        foreach (var (way, _) in before)
            Visit(way);
        Assert.Equal([], Lit().Where(call => call.Urge is Urge.Today or Urge.Growth or Urge.News).Select(call => call.Way.Path));

        game.Console($"day {player.Day + 1}");
        game.Reopen().Enter();
        Assert.DoesNotContain("heroBtn", Lit().Select(call => call.Way.Name));
    }

    /// <summary>
    /// What lapses today calls beside the prizes. Growth and news wait for their end, and then stay in sight, whatever prize comes next: no
    /// dot goes out because another one has come on.
    /// </summary>
    [Fact]
    public void ADotThatHasCalledGoesOutOnlyByItself()
    {
        game.Enter(before: "level 12");
        Regular.OfMonth.Come(game);
        var town = UIManager.GetInstance().PeakUIComponent()!;
        Assert.NotEmpty(Seen(Urge.Today));
        Assert.Empty(Seen(Urge.Growth, Urge.News));

        FollowedWays.Instance.HasCollected = true;
        game.App.Step(10, .1f);
        Assert.NotEmpty(Seen(Urge.Growth, Urge.News));
        Assert.NotEmpty(Seen(Urge.Prize));

        IEnumerable<RedDot> Seen(params Urge[] urges) => Lures.Dots(town).Where(dot => dot.Object.Child("dot") is { Active: true }
            && urges.Contains(dot.Urge) && dot.Object.Above<FunctionButton>()?.function is not (WndType.HeroList or WndType.SummonAltar));
    }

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
        Assert.DoesNotContain(tray.All<RedDot>(), dot => dot.Object.Child("dot") is { Active: true });
    }

    /// <summary>The ways out of town that call, also those in its trays.</summary>
    private List<(SceneObject Way, Urge Urge)> Lit()
    {
        game.CloseDownTo<MainCtrl>();
        var town = UIManager.GetInstance().PeakUIComponent()!;
        town.OnResume();
        game.Settle();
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
        if (way.Above<FoldingGroup>() is { IsOpen: false } tray)
            game.Player.Click(tray.Object.Child("button")!);
        game.Settle();
        Press(way);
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
