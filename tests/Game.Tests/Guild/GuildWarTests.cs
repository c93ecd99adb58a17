/*
 * Plays the war of the guilds on a TestServer: attacks by teams, guards, the log, rewards and what
 * the other guilds do meanwhile. Each test gets its own server and a fighter in the guild "fees",
 * and most of them open the war with the console command "war" first. An attack creates a room, an
 * invitation and a short wait fill it, and TEAM_BATTLE_BEGIN fights the battle. Where playing
 * would take too long or depend on chance, Change works on the server's state directly, mostly
 * with GuildWar.Take.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Guild;

/// <summary>The war of the guilds on the server, by its clock.</summary>
public sealed class GuildWarTests : IDisposable
{
    /// <summary>
    /// At the start of the war nobody holds FreePoint, while OthersPoint has guards.
    /// </summary>
    private const int FreePoint = 6, OthersPoint = 10, Diamonds = 10000;
    private const string OwnGuild = "fees";

    private readonly TestServer server = new();
    private readonly Bot bot;

    public GuildWarTests() => bot = Join("fighter");

    public void Dispose() => server.Dispose();

    [Fact]
    public void ATeamTakesAPointHoldsItAndSharesTheSpoils()
    {
        Assert.Equal(Refused.GuildWarClosed, Attack(FreePoint).GetInt("sc"));
        // The command goes on to the next change of the war's clock: here it opens the war,
        // further down it ends it, and the last one opens the next.
        bot.Console("war");
        Assert.Equal("", Point(FreePoint).GetString("societyId"));
        Assert.Equal(0, Attack(FreePoint).GetInt("sc"));
        // One invitation is enough, but the mates need some seconds to come: after 12 all five
        // seats are taken, the captain's included.
        bot.Do(TEAM_INVITATION_ONE);
        bot.Console("wait 12");
        Assert.Equal(5, bot.Do(TEAM_LOAD).Notified(NetCall.ON_TEAM_INFO).Single()["position"].GetLength());

        var battle = bot.Do(TEAM_BATTLE_BEGIN).Notified(NetCall.ON_LOAD_PVP_BATTLE_INFO).Single();

        Assert.Equal((5, OwnGuild), (battle["attack"]["playerList"].GetLength(), battle["attack"]["societyInfo"].GetString("societyId")));
        Assert.Equal(OwnGuild, Point(FreePoint).GetString("societyId"));
        // Reload comes first in the tuple, as it refreshes the Data that the second item reads.
        // The won attack is counted, and the captain is no longer in a room.
        Assert.Equal((1, ""), (bot.Reload().GetInt("societyBattleCount"), bot.Data.GetString("currentTeamRoomId")));
        var line = bot.Do(SOCIETY_WAR_LOG, new() { ["fromTime"] = 0 }).Notified(NetCall.SOCIETY_WAR_LOG).Single()[0];
        Assert.Equal((10, FreePoint), (line.GetInt("result"), line.GetInt("pointId")));
        var replay = bot.Do(SOCIETY_WAR_BATTLE_REC, new() { ["battleId"] = line["logId"] }).Notified(NetCall.ON_ARENA_LOG).Single();
        Assert.Equal((1, battle.GetString("battleId")), (replay.GetInt("isVideo"), replay.GetString("battleId")));

        bot.Do(SOCIETY_WAR_DEF, new() { ["pointId"] = FreePoint });
        Assert.Contains(Point(FreePoint)["defenders"], guard => guard.GetString("gpId") == bot.PlayerId);
        Assert.NotEqual(0, Attack(OthersPoint).GetInt("sc"));
        // This becomes the time to the end of the war, so waiting one second less lets the others
        // do all that they do until then.
        var left = 0L;
        server.Running.Change(player => left = GuildWar.Hours(player.Turn).NextChange - player.Now);
        bot.Console($"wait {left - 1}");
        // What the others leave to the guild by the last second is chance.
        server.Running.Change(player => new GuildWar(player.Turn).Take(FreePoint, LocalServer.Guild.Of(player)!));

        // Whoever has taken the point meanwhile loses it again in the last second.
        Change(player => player.Turn.MoveClock(GuildWar.Hours(player.Turn).NextChange - 1));
        Change(player => new GuildWar(player.Turn).Take(FreePoint, LocalServer.Guild.Of(player)!));
        bot.Console("war");

        // The rewards come with the end of the war, which also ends the guard's post. The one by
        // rank can be fetched once. When the next war has opened, the one for joining is back at
        // 0, and so is the count of attacks.
        Assert.Equal((10, 10, 0), (
            bot.Reload().GetInt("societyBattleRankReward"), bot.Data.GetInt("joinSocietyBattleReward"),
            bot.Data.GetInt("currentSocietyPointId")));
        Assert.True(bot.Do(SOCIETY_BATTLE_RANK_REWARD).BagChange(Diamonds) > 0);
        Assert.Equal(Refused.AlreadyClaimed, bot.Send(SOCIETY_BATTLE_RANK_REWARD).GetInt("sc"));
        bot.Console("war");
        Assert.Equal(0, bot.Reload().GetInt("joinSocietyBattleReward"));
        var letters = bot.Do(ON_LOAD_MAIL, new() { ["lastTime"] = 0 }).ToJson();
        Assert.All(["When the Bell Rang", "Left on the Counter"], title => Assert.Contains(title, letters));
        Assert.Equal(0, bot.Data.GetInt("societyBattleCount"));
    }

    /// <summary>The captain is warned when the others are stronger.</summary>
    [Theory]
    [InlineData(FreePoint)]
    [InlineData(OthersPoint)]
    public void TheRoomComparesThePowersWithWhichBothSidesFight(int point)
    {
        bot.Console("war");
        Attack(point);
        bot.Do(TEAM_INVITATION_ONE);
        bot.Console("wait 12");
        // The room is read before the battle begins, as the captain decides by it. Its totals must
        // equal the sums of battleSword over the players who then fight, at the free point as well
        // as at the guarded one.
        var room = bot.Do(TEAM_LOAD).Notified(NetCall.ON_TEAM_INFO).Single();

        var battle = bot.Do(TEAM_BATTLE_BEGIN).Notified(NetCall.ON_LOAD_PVP_BATTLE_INFO).Single();

        Assert.Equal((PowerOf("attack"), PowerOf("defend")), (room.GetLong("attackBattleSword"), room.GetLong("defendBattleSword")));

        long PowerOf(string camp) => battle[camp]["playerList"].Sum(team => team.GetLong("battleSword"));
    }

    [Fact]
    public void TheOthersFightBackAndEverybodyHearsOfIt()
    {
        bot.Console("war");
        // ToList ends the reading of the rows before the first Take. Each Take goes through a new
        // GuildWar on the same turn, so what it changes must outlive that object.
        Change(player => new GuildWar(player.Turn).Rows.Take(6).ToList()
            .ForEach(row => new GuildWar(player.Turn).Take(row.Id, LocalServer.Guild.Of(player)!)));
        var before = Standing();

        var told = bot.Console("wait 2400");

        // In the 2400 seconds, 40 minutes, the bot does nothing. So what is told here and logged
        // with 30 or 31 comes from what the others do to the guild's points.
        Assert.Contains(told.Notified(NetCall.SOCIETY_WAR_POINT_MSG), item => !item.GetBoolean("attack"));
        var log = bot.Do(SOCIETY_WAR_LOG, new() { ["fromTime"] = 0 }).Notified(NetCall.SOCIETY_WAR_LOG).Single();
        Assert.Contains(log, line => line.GetInt("result") is 30 or 31 && line.GetLong("logId") > 0);
        Assert.True(Standing().GetLong("credit") > before.GetLong("credit"));
    }

    /// <summary>Two guilds of players see twice as many battles as are kept.</summary>
    [Fact]
    public void TheLogOffersBattlesThatCanStillBeWatched()
    {
        var other = Join("rival", "loud");
        bot.Console("war");
        // A range leaves out its end: 1..6 gives the rows with index 1 to 5, and 6..11 those with
        // 6 to 10. So each guild gets five points, and none is taken twice.
        foreach (var (player, points) in new[] { (bot, 1..6), (other, 6..11) })
        {
            server.Running.Change(lord =>
            {
                foreach (var row in new GuildWar(lord.Turn).Rows.Take(points))
                    new GuildWar(lord.Turn).Take(row.Id, LocalServer.Guild.Of(lord)!);
            }, player.PlayerId);
        }

        bot.Console("wait 3300");

        foreach (var reader in new[] { bot, other })
        {
            var offered = reader.Do(SOCIETY_WAR_LOG, new() { ["fromTime"] = 0 }).Notified(NetCall.SOCIETY_WAR_LOG).Single()
                .Select(line => line.GetLong("logId")).Where(battle => battle > 0).ToList();
            Assert.NotEmpty(offered);
            // Only lines with a logId above 0 offer a battle. The check is in Do, as Assert.All
            // fails if one of the calls throws.
            Assert.All(offered, battle => reader.Do(SOCIETY_WAR_BATTLE_REC, new() { ["battleId"] = battle }));
        }
    }

    /// <summary>Whoever quits the game after a good start keeps no more than whoever stays.</summary>
    [Fact]
    public void TheWarGoesOnWhileTheServerIsOff()
    {
        bot.Console("war");
        Change(player => new GuildWar(player.Turn).Rows.ToList()
            .ForEach(row => new GuildWar(player.Turn).Take(row.Id, LocalServer.Guild.Of(player)!)));
        // The whole day passes in one wait, without a request from the bot. The others must have
        // fought all the same, so that of all the points the guild keeps 8 at most.
        bot.Console($"wait {Days.Day}");
        var held = 0;
        Change(player => held = new GuildWar(player.Turn).HeldBy(LocalServer.Guild.Of(player)!).Count());
        Assert.InRange(held, 0, 8);
    }

    [Fact]
    public void AnAttackIsCountedSoldAndRefusedWhenThereIsNoneLeft()
    {
        bot.Console("war");
        // With five attacks used none is left. Each one bought costs 20 more than the last, 120
        // for the three, which the 900 from Join cover; a fourth is not sold.
        Change(player => player[new("societyBattleCount", "0")] = 5);
        Assert.Equal(Refused.NoneLeftToday, Attack(FreePoint).GetInt("sc"));
        Assert.Equal([-20L, -40L, -60L], Enumerable.Range(0, 3).Select(_ => bot.Do(SOCIETY_WAR_BUY_ACT).BagChange(Diamonds)));
        Assert.Equal(Refused.NoneLeftToday, bot.Send(SOCIETY_WAR_BUY_ACT).GetInt("sc"));
        Assert.Equal(0, Attack(FreePoint).GetInt("sc"));
    }

    /// <summary>Each of them has five attacks, as the captain has.</summary>
    [Fact]
    public void MatesGoHomeAfterTheirLastAttackAndOthersCome()
    {
        bot.Console("war");
        Change(player =>
        {
            var war = new GuildWar(player.Turn);
            // Nine guards with rank 1 make the point hard to take. A won attack would leave the
            // captain without a room, as after the taking of FreePoint, and the second call needs
            // it.
            war.Point(OthersPoint)["guards"] = JsonValue.Array(
                Enumerable.Repeat(war.GuardsAt(OthersPoint)[0], 9).Select(guard => guard.DeepCopy().Add("rank", 1)));
        });
        Attack(OthersPoint);
        var tired = Call();
        // With 4 attacks behind them, the coming battle is the last one for these mates.
        Change(player => tired.ForEach(mate => new GuildWar(player.Turn).AttacksOfTheCast[mate] = 4));

        bot.Do(TEAM_BATTLE_BEGIN);

        Assert.Empty(Mates());
        var others = Call();
        Assert.NotEmpty(others);
        Assert.Empty(others.Intersect(tired));

        List<string> Call()
        {
            bot.Do(TEAM_INVITATION_ONE);
            bot.Console("wait 12");
            return Mates();
        }

        List<string> Mates() =>
            [.. bot.Do(TEAM_LOAD).Notified(NetCall.ON_TEAM_INFO).Single()["position"].Select(id => id.GetString()).Except([bot.PlayerId])];
    }

    [Fact]
    public void AGuildMateJoinsAnAttackAndAStrangerCannot()
    {
        var (mate, stranger) = (Join("mate"), Join("stranger", "loud"));
        bot.Console("war");
        Attack(FreePoint);
        var room = bot.Do(TEAM_LOAD).Notified(NetCall.ON_TEAM_INFO).Single().GetString("roomId");
        Assert.Contains(Rooms(mate), line => line.GetString("roomId") == room && line.GetInt("warPointId") == FreePoint);
        Assert.All(Rooms(mate), line => Assert.Equal(OwnGuild, line.GetString("societyId")));
        Assert.DoesNotContain(Rooms(stranger), line => line.GetString("roomId") == room);
        // The stranger does not see the room, but could know its id from elsewhere, so joining
        // must be refused as well.
        Assert.NotEqual(0, stranger.Send(TEAM_ROOM_JOIN, new() { ["roomId"] = room }).GetInt("sc"));
        mate.Do(TEAM_ROOM_JOIN, new() { ["roomId"] = room });
        mate.Do(TEAM_MEMBER_READY, new() { ["operator"] = 1 });

        bot.Do(TEAM_BATTLE_BEGIN);

        Assert.Equal(1, mate.Reload().GetInt("societyBattleCount"));
    }

    /// <summary>Rooms whose players are gone for minutes are cleared while somebody is in another.</summary>
    [Fact]
    public void AGuardStaysWithTheGameClosedWhileAMateGathersATeam()
    {
        var mate = Join("mate");
        bot.Console("war");
        Change(player => new GuildWar(player.Turn).Take(FreePoint, LocalServer.Guild.Of(player)!));
        bot.Do(SOCIETY_WAR_DEF, new() { ["pointId"] = FreePoint });
        // The mate's team at another point keeps a second room in use. The guard's post must
        // outlast the 200 seconds all the same, and it is read by id, since the bot is gone by
        // then.
        mate.Do(SOCIETY_WAR_FIGHT, new() { ["pointId"] = OthersPoint });
        mate.Do(TEAM_INVITATION_ONE);
        mate.Console("wait 12");
        bot.Dispose();

        mate.Console("wait 200");

        Assert.Equal(FreePoint, server.Running.Read(player => WarGuards.PostOf(new(player.Turn), player.Id), bot.PlayerId));
    }

    /// <summary>The hour of the war is one of the team arena, too.</summary>
    [Fact]
    public void NobodyLosesAPostByJoiningAnotherTeam()
    {
        bot.Console("war");
        Change(player => new GuildWar(player.Turn).Take(FreePoint, LocalServer.Guild.Of(player)!));
        bot.Do(SOCIETY_WAR_DEF, new() { ["pointId"] = FreePoint });

        // The guard is refused and still stands among the defenders. After TEAM_LEAVE the same
        // request gets through.
        Assert.Equal(Refused.OnGuard, bot.Send(PVP_TEAM_CTREATE, new() { ["type"] = 0 }).GetInt("sc"));
        Assert.Contains(Point(FreePoint)["defenders"], guard => guard.GetString("gpId") == bot.PlayerId);

        bot.Do(TEAM_LEAVE);
        bot.Do(PVP_TEAM_CTREATE, new() { ["type"] = 0 });
    }

    [Fact]
    public void NobodyFightsForAGuildThatTheyHaveLeft()
    {
        bot.Console("war");
        Attack(FreePoint);
        // Leaving the guild also takes the player out of the room gathered for it, so neither that
        // battle nor a new attack can begin.
        bot.Do(ON_SOCIETY_WITHDRAW);
        Assert.Equal("", bot.Reload().GetString("currentTeamRoomId"));
        Assert.NotEqual(0, bot.Send(TEAM_BATTLE_BEGIN).GetInt("sc"));
        Assert.NotEqual(0, Attack(FreePoint).GetInt("sc"));
    }

    private static List<JsonValue> Rooms(Bot player) =>
        [.. player.Do(TEAM_SEARCH, new() { ["playId"] = PvpPlayId.SocietyWar, ["pageNo"] = 1 })
            .Notified(NetCall.ON_TEAM_SEARCH).Single()["rooms"]];

    /// <summary>
    /// The guild must be there already, as nothing founds it here.
    /// </summary>
    private Bot Join(string name, string guild = OwnGuild)
    {
        var player = server.NewPlayer(name);
        player.Console("grow 60");
        player.Console("give 10000 900");
        player.Do(CHANGE_USER_NAME, new() { ["name"] = $"Lord {name}" });
        server.Running.Change(me => Membership.Enter(LocalServer.Guild.Find(me.Turn, guild)!, me), player.PlayerId);
        return player;
    }

    private void Change(Action<LocalServer.Player> change) => server.Running.Change(change, bot.PlayerId);

    /// <summary>
    /// Send hands back the code of a refusal, which several tests look for.
    /// </summary>
    private JsonValue Attack(int point) => bot.Send(SOCIETY_WAR_FIGHT, new() { ["pointId"] = point });

    private JsonValue Point(int point) =>
        bot.Do(SOCIETY_WAR_POINT, new() { ["pointId"] = point }).Notified(NetCall.SOCIETY_WAR_POINT).Single();

    /// <summary>
    /// The rank is asked for with SOCIETY_WAR_MY_RANK, but told as SOCIETY_WAR_RANK.
    /// </summary>
    private JsonValue Standing() => bot.Do(SOCIETY_WAR_MY_RANK).Notified(NetCall.SOCIETY_WAR_RANK).Single();
}
