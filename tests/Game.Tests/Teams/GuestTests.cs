/*
 * Sends one guest through the chapter rooms of other captains and checks that he is told the
 * team's result and paid for it when a reward is due. For each room he joins, gets ready and waits
 * for the battle document. The test computes the winner from that document itself and compares it
 * with what the bot was told and with the change in his count of rewards.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Teams;

public sealed class GuestTests : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    /// <summary>In a chapter all heroes stand in one team, which has its captain's name.</summary>
    [Fact]
    public void WhoeverFightsInAChapterUnderAnotherCaptainWinsAndLosesWithTheTeam()
    {
        using var bot = server.NewPlayer("guest");
        bot.Console("grow 60");
        var rooms = bot.Do(NetProtocol.TEAM_SEARCH, new() { ["playId"] = PvpPlayId.TeamStory, ["pageNo"] = 1 })
            .Notified(NetCall.ON_TEAM_SEARCH)[0]["rooms"];
        // The lowest limit of all chapters, so a count below it means that a reward is still due,
        // whichever chapter the room plays.
        var mostPaid = PackagedTables.Shipped.Load<GameConfigTeamChapter>().Root.Min(row => row.AwardCountLimit);
        var fights = new List<(bool TeamWins, bool IsTold, bool IsDue, bool IsPaid)>();
        foreach (var room in rooms)
        {
            bot.Do(NetProtocol.TEAM_ROOM_JOIN, new() { ["roomId"] = room["roomId"] });
            bot.Do(NetProtocol.TEAM_MEMBER_READY, new() { ["operator"] = 1 });
            bot.Console("wait 12");
            bot.Do(NetProtocol.TEAM_ARRAY_READY);
            var paid = Paid(bot);
            var reply = bot.Console("wait 70");
            // A room that brings no battle in this time is left out. The NotEmpty below keeps the
            // test from passing when that happens to all of them.
            if (!reply.Notified(NetCall.ON_LOAD_PVP_BATTLE_INFO).Any())
                continue;
            var battle = CampBattles.Compute(PackagedTables.Shipped, reply.Notified(NetCall.ON_LOAD_PVP_BATTLE_INFO)[0]);
            // The parts of the tuple are evaluated from left to right, so FightOut has finished
            // the battle before Paid reads the new count.
            fights.Add((battle.IsAttackWin, bot.FightOut(reply), battle.IsAttackWin && paid < mostPaid, Paid(bot) > paid));
        }
        Assert.NotEmpty(fights);
        Assert.All(fights, fight => Assert.Equal((fight.TeamWins, fight.IsDue), (fight.IsTold, fight.IsPaid)));
    }

    private static int Paid(Bot bot)
    {
        // Reloads first, as the count changes on the server. The result is the highest count of
        // any chapter, or 0 when there is none yet.
        bot.Reload();
        return bot.Data["teamChapterAwardCountInfo"].Select(chapter => chapter.GetInt("count")).DefaultIfEmpty().Max();
    }
}
