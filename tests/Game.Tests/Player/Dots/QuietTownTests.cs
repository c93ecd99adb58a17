namespace Sixways.Game.Tests.Player.Dots;

/// <summary>
/// Whoever does all that the town's dots ask for finds none left, is told so, pays no diamond for it, and is not called back over his tea.
/// </summary>
public sealed class QuietTownTests : IDisposable
{
    private const int MinutesOfTea = 10;

    private readonly TestGame game = new(server: options => options with { Time = new PassingClock() });

    public void Dispose() => game.Dispose();

    [Fact]
    public void ATownFallsSilentOnTheFirstEvening() => MakeQuiet(Regular.OfDay);

    [Fact]
    public void ATownFallsSilentInTheFirstWeek() => MakeQuiet(Regular.OfWeek);

    /// <summary>And on the next day, when some of what he has done still counts.</summary>
    [Fact]
    public void ATownFallsSilentAfterAMonth()
    {
        MakeQuiet(Regular.OfMonth);
        game.Console($"day {Regular.OfMonth.Day + 1}");
        game.Ask(NetProtocol.HEART);
        FollowAll(new(game));
    }

    private void MakeQuiet(Regular player)
    {
        game.Enter(before: "level 12");
        player.Come(game);
        var follower = new DotFollower(game);
        Assert.True(follower.LookAtTown().Count > 10, "There is nothing to do.");
        FollowAll(follower);

        game.Console($"wait {MinutesOfTea * 60}");
        game.Ask(NetProtocol.HEART);
        // The next ones may be home, somebody may have taken his place in the arena, the boss may have left chests or envelopes, the others
        // of the guild gifts, and the minutes of play one more.
        var (boss, guild, events) = (WorldBossManager.Instance, SocietyManager.Instance, ActivityManager.Instance);
        List<string> news = ["pubBtn"];
        if (ArenaManager.Instance.HasFallen || boss.IsBossBoxTime() || boss.HasUnOpenRedBag())
            news.Add("trialLandBtn");
        if (guild.HasGift() || guild.CanGetDailyTaskBox())
            news.Add("guildBtn");
        if (events.GetLongTimeActEventIds().Any(id => Occasion.KindOf(id) == EventKind.OnlineGifts && events.GetActivityRedById(id)))
            news.Add("top/outGrid/welfareBtn \"Gifts\"");
        Assert.Equal([], follower.LookAtTown().Except(news));
    }

    private static void FollowAll(DotFollower follower)
    {
        Assert.False(FollowedWays.Instance.HasEndedRound, "He has just come.");
        follower.Follow();
        // The game's time goes on while it waits for the server, the more the busier the machine is. So those whom he has sent out may come
        // home one after the other while he is still about, and the boss's hour may end.
        var lit = follower.LookAtTown();
        for (var news = PlayerManager.Instance.GetBarTaskInfos().Count + 1; news > 0 && lit.Count > 0; news--)
        {
            follower.Follow();
            lit = follower.LookAtTown();
        }

        var way = string.Join('\n', follower.Way);
        Assert.True(lit is [], $"Still lit: {string.Join(", ", lit)}. The way:\n{way}");
        // A quest that pays calls from its own plate.
        Assert.Equal(MainLineCtrl.instance!.Urge != Urge.Prize, FollowedWays.Instance.HasEndedRound);
        Assert.True(follower.DiamondsSpent == 0, $"The dots have asked for diamonds:\n{way}");
        Assert.False(follower.IsAskedForMoney, $"The dots have led to the till:\n{way}");
    }
}
