/*
 * Runs the network client against a real server process and checks that a command takes effect
 * once however the connection fails. The constructor starts the server, makes the player the game
 * then plays as, and notes that player's coins. Tests give coins one at a time, break the link or
 * the server, and finish by comparing the bag changes the client heard with the coins the server
 * holds.
 */
using System.Net.Sockets;

namespace Sixways.Game.Tests.Net;

public class RealServerTests : NetTest
{
    private const int Coins = 10001;

    private readonly TestServer server;
    private readonly Bot auditor;
    private readonly long coinsAtFirst;
    private int gainsSeen;

    public RealServerTests()
    {
        server = Kept(new TestServer(signKey: PlatformMetaData.Instance.cryptSign));
        auditor = server.NewPlayer(SessionManager.GetInstance().GetMacAddr());
        coinsAtFirst = auditor.Count(Coins);
        auditor.Dispose();
        PlayerInfo.Instance.GpId = auditor.PlayerId;
        NetReceiveManager.Instance.AddHandler(NetCall.ON_BAG_CHANGE, _ => gainsSeen++);
    }

    [Fact]
    public void AServerThatComesBackCostsOnlyTheMask()
    {
        NetTiming.Current = new NetTiming();
        Connect(server.Port);
        GiveACoin();
        server.Running.Kill();
        Until(() => !SocketIOManager.Instance.IsConnected);

        new SocketIOCommand(NetProtocol.CONSOLE_OPERATION) { ["module"] = $"give {Coins} 1" }.Send();
        Until(() => IsMasked);
        server.Restart();
        // The count of two is the coin given before the kill plus the one ordered while the server
        // was down.
        Until(() => gainsSeen == 2 && !IsMasked);
        Assert.Empty(Dialogs);
        AssertEachRanOnce(2);
    }

    [Fact]
    public void AConnectionCutBetweenAnyTwoBytesLosesNoCommandAndRunsNoneTwice()
    {
        var (bytesLeft, cuts, commands) = (0, 0, 0);
        ConnectTo(call =>
        {
            var upstream = new TcpClient("127.0.0.1", server.Port) { NoDelay = true }.Client;
            Peer.InBackground(() => Forward(upstream, call.Socket));
            Forward(call.Socket, upstream);
        });

        // Each command is cut one byte later than the one before, until one gets there and back whole.
        while (cuts == commands)
        {
            // The budget covers bytes in both directions, so growing it by one per command moves
            // the cut through the request and on into the reply.
            bytesLeft = ++commands;
            GiveACoin();
        }
        Assert.InRange(commands, 300, 3000);
        AssertEachRanOnce(commands);

        void Forward(Socket from, Socket to)
        {
            using var closing = to;
            var buffer = new byte[4096];
            while (from.Receive(buffer) is > 0 and var count)
            {
                // Both directions draw on one budget, and the atomic subtraction lets just one
                // chunk cross zero. With 10 left and a chunk of 30, left is -20 and 9 bytes go out
                // before the socket closes. Later chunks find the budget already spent and pass
                // whole, so the repeat gets through.
                var left = Interlocked.Add(ref bytesLeft, -count);
                var isCut = left <= 0 && left + count > 0;
                cuts += isCut ? 1 : 0;
                to.Send(buffer.AsSpan(0, isCut ? left + count - 1 : count));
                if (isCut)
                    return;
            }
        }
    }

    [Fact]
    public void AServerThatIsKilledAgainAndAgainUnderLoadRunsEveryCommandOnce()
    {
        const int Commands = 400;
        NetTiming.Current = new NetTiming { RebuildPause = 0, Patience = 10_000 };
        Connect(server.Port);
        for (var command = 0; command < Commands; command++)
            new SocketIOCommand(NetProtocol.CONSOLE_OPERATION) { ["module"] = $"give {Coins} 1" }.Send();
        while (gainsSeen < Commands)
        {
            var seen = gainsSeen;
            // The cap keeps the last round from waiting for gains that cannot come: at 390 seen it
            // waits for 400, not for 411.
            Until(() => gainsSeen > Math.Min(seen + 20, Commands - 1));
            server.Restart();
        }
        AssertEachRanOnce(Commands);
    }

    [Fact]
    public void TheHeartbeatSetsTheClockAndAWrongKeyIsToldToThePlayer()
    {
        Connect(server.Port);
        Until(() => SocketIOManager.Instance.IsConnected);
        NetHeartBeatManager.Instance.SendHeartBeat();
        Until(() => ServerClock.Now is >= TestServer.Start and < TestServer.Start + 60);

        // Only the client's key changes here, as the server was given its own when it was
        // constructed.
        PlatformMetaData.Instance.cryptSign = "wrong";
        Assert.Equal(StatusCode.BadSignature, Ask(NetProtocol.GET_USER_INFO).GetInt("sc"));
        Assert.Equal([Text("command_sign_error")], Dialogs);
    }

    private void GiveACoin() => Assert.Equal(0, Ask(NetProtocol.CONSOLE_OPERATION, new() { ["module"] = $"give {Coins} 1" }).GetInt("sc"));

    private void AssertEachRanOnce(int commands) => Assert.Equal((commands, commands), (gainsSeen, auditor.Count(Coins) - coinsAtFirst));
}
