/*
 * Measures what an arriving chat line adds to a frame while the chat window is open. ManyLines
 * takes 200 pairs of frames, one quiet and one in which Hear delivers a line as if the server had
 * pushed it. The difference of the two medians is the cost of the line.
 */
using System.Text;

namespace Sixways.Benchmarks;

/// <summary>Ten thousand lines an hour are three a second: a frame in which one comes must be a frame like any other.</summary>
internal static class ChatBenchmarks
{
    private const float Frame = 1 / 60f;
    private const int Lines = 200;

    [Benchmark]
    private static void ManyLines()
    {
        using var game = PlayedGame.InTown();
        game.App.DrawsAlways = false;
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Chat);
        game.Settle();
        List<double> quiet = [], busy = [];
        for (var line = 0; line < Lines; line++)
        {
            // Quiet and busy frames take turns, so the growing list of lines weighs on both alike.
            quiet.Add(Once(() => game.App.Step(1, Frame)));
            busy.Add(Once(() =>
            {
                // Handling the push is part of the timed work, together with the frame that
                // follows it.
                Hear(line);
                game.App.Step(1, Frame);
            }));
        }
        Report("a quiet frame with the chat open", Median(quiet), "ms");
        Report("what a line adds to its frame", Median(busy) - Median(quiet), "ms", 3);
    }

    private static void Hear(int number)
    {
        // The text travels as Base64 over UTF-8, and the time rises by 1,000 with each line, so
        // later lines are also newer.
        var line = new JsonValue
        {
            ["type"] = (int)ChatType.World,
            ["gpId"] = "cast0001",
            ["icon"] = 1,
            ["name"] = "Tansy Dunn",
            ["level"] = 6,
            ["time"] = number * 1000L,
            ["message"] = Convert.ToBase64String(Encoding.UTF8.GetBytes($"This is line {number}, and it is long enough for two [5]")),
        };
        // A push is a list of commands, each with its own list of data; here one command carries
        // one line.
        var push = new JsonValue
        {
            [NetStatus.SC] = 0,
            [NetStatus.NOTIFY_LIST] = JsonValue.Array(
                new JsonValue { [NetStatus.RES_CMD] = NetCall.ON_SYNC_MESSAGE, [NetStatus.DATA] = JsonValue.Array(line) }),
        };
        NetReceiveManager.Instance.HandleNormalCommand(push, isGlobalHandler: true);
    }
}
