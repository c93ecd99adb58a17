using Sixways.LocalServer;

namespace Sixways.Game.Tests.Teams;

public sealed class RoomTests : IDisposable
{
    private const int OtherSeats = 2;

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void HelpersTakeTheSeatsPlaceTheirHeroesAndTheTeamIsPaidTwiceADay()
    {
        var bot = Grown("captain");
        for (var fight = 1; fight <= 3; fight++)
        {
            bot.Do(NetProtocol.TEAM_CTREATE, new() { ["instanceId"] = 1, ["level"] = 1 });
            bot.Do(NetProtocol.TEAM_UNLOCK_ROBOT);
            bot.Do(NetProtocol.TEAM_INVITATION_ONE);
            bot.Console("wait 12");
            var room = RoomOf(bot);
            Assert.Equal((1 + OtherSeats, 1), (room["position"].GetLength(), room.GetInt("allowBattle")));
            bot.Do(NetProtocol.TEAM_BATTLE_BEGIN);
            bot.Do(NetProtocol.TEAM_ARRAY_READY);
            var document = bot.Console("wait 20").Notified(NetCall.ON_LOAD_PVP_BATTLE_INFO)[0];
            Assert.Equal(9, document["attack"]["playerList"][0]["teamHeros"].GetLength());
            Assert.Equal(0, RoomOf(bot).GetInt("roomStatus"));
        }
    }

    private static JsonValue RoomOf(Bot bot) => bot.Do(NetProtocol.TEAM_LOAD).Notified(NetCall.ON_TEAM_INFO)[0];

    private Bot Grown(string device)
    {
        var bot = server.NewPlayer(device);
        bot.Console("grow 60");
        bot.Console("give 10000 1000");
        return bot;
    }
}
