using System.Diagnostics;
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Summit;

public sealed class SummitSeasonTests(ITestOutputHelper output) : IDisposable
{
    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void Whole()
    {
        var bot = server.NewPlayer();
        bot.Console("grow 60");
        bot.Do(NetProtocol.CHANGE_USER_NAME, new() { ["name"] = "Wayfarer" });
        output.WriteLine(bot.Reload()["summitBattleInfo"].ToJson());
        var watch = Stopwatch.StartNew();
        var info = bot.Do(NetProtocol.LOAD_SCORE_ARENA_ENEMY_INFO).Notified(NetCall.ON_LOAD_PEAK_SCORE_INFO).Single();
        output.WriteLine($"{watch.ElapsedMilliseconds} ms {info.ToJson()}");
        bot.Console("give 10048 50");
        bot.Console("score 2150");
        for (var step = 2; step <= 9; step++)
        {
            watch.Restart();
            bot.Console($"summit {step}");
            output.WriteLine($"{step}: {watch.ElapsedMilliseconds} ms {bot.Reload()["summitBattleInfo"].ToJson()}");
            var bracket = bot.Do(NetProtocol.GET_OUT_GAME_MATCH_LIST, new() { ["groupName"] = "king", ["step"] = step }).Notified(NetCall.GET_OUT_GAME_INFO).Single();
            output.WriteLine(bracket.ToJson());
            watch.Restart();
            var match = bot.Do(NetProtocol.GET_OUT_GAME_MATCH_TEAM_INFO, new() { ["groupName"] = "king", ["teamId"] = Math.Max(1, bracket.GetInt("myTeamId")) }).Notified(NetCall.GET_OUT_GAME_MATCH_INFO).Single();
            output.WriteLine($"{watch.ElapsedMilliseconds} ms {match.ToJson()}");
        }
        output.WriteLine(string.Join("\n", server.Log));
    }
}
