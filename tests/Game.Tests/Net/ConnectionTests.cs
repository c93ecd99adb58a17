/*
 * Drives the client's socket layer against scripted Peers and checks envelopes, order, repeats,
 * time-outs and heartbeats. A script runs on its own thread for each connection, and many branch
 * on call.Number to fail on the early connections and answer on a later one. Meanwhile the test
 * thread steps the game through Until or Ask, and then looks at peer.Heard, Logged and Dialogs.
 * Where the order between the two threads matters, an event or a blocking read holds one of them
 * back.
 */
using System.Net.Sockets;

namespace Sixways.Game.Tests.Net;

public class ConnectionTests : NetTest
{
    [Fact]
    public void TheEnvelopesHoldTheirMembersInOrderAndNoSecretIsLogged()
    {
        // The token in the answers checks that received text is kept out of the log as well as
        // sent text.
        var peer = ConnectTo(call => call.AnswerAll("""{"token":"secret-token"}"""));
        PlayerInfo.Instance.GpId = "p1";
        Ask(fields: new() { ["password"] = "secret-word" });
        Ask(fields: new() { ["password"] = "secret-word" }, isShort: true);
        new SocketIOCommand(Code) { IsAddGID = false, IsAddMac = false }.Send();
        Until(() => peer.Heard.Count == 3);

        var heard = peer.Heard.Select(Envelope.Read).ToList();
        // The short command carries no versionCode, and the third command lacks gpId and mac
        // because both flags are off. Ask waits for its reply, so the three arrive in this order.
        string[] senders = ["gpId mac p lang channel versionCode", "gpId mac p lang channel", "p lang channel versionCode"];
        Assert.Equal(senders.Select(keys => keys + " sign opId root"), heard.Select(envelope => string.Join(' ', envelope.Json.GetKeys())));
        Assert.All(heard, envelope => Assert.True(envelope.IsSignedWith(PlatformMetaData.Instance.cryptSign)));
        string[] secrets = ["secret-", PlatformMetaData.Instance.cryptSign, $"{heard[0].Json["sign"]}", $"{heard[0].Json["mac"]}"];
        // Proves that the log is written at all; with an empty log the next assertion would mean
        // nothing.
        Assert.Contains(Logged, line => line.Contains($"{Code}"));
        Assert.DoesNotContain(Logged, line => secrets.Any(line.Contains));
    }

    [Fact]
    public void ABlockingCommandHoldsUpTheNextButNotThePushes()
    {
        using var mayAnswer = new ManualResetEventSlim();
        var story = new List<string>();
        var isHeldUp = false;
        ConnectTo(call =>
        {
            var first = call.Read();
            // The carriage return and the unpacked line F&frame must not upset the lines after
            // them: 1700 still becomes the online time, and the push still arrives.
            call.Write(ZipUtility.Zip("R") + "\r\nF&frame\n" + ZipUtility.Zip("1700") + "\n");
            call.Say("""{"notifyList":[{"resCmd":1}]}""");
            mayAnswer.Wait();
            // No waiting bytes and a single line heard mean that the second command has not left
            // the client, although it was queued before mayAnswer was set.
            isHeldUp = call.Socket.Available == 0 && call.Peer.Heard.Count == 1;
            call.Answer(first);
            call.AnswerAll();
        });
        NetReceiveManager.Instance.AddHandler(1, _ => story.Add("push"));
        new SocketIOCommand(Code, _ => story.Add("first")) { BlockType = BlockType.BlockAndMask }.Send();
        // The mask shows that the first command is blocking; only then does queueing the second
        // one test anything.
        Until(() => IsMasked);
        new SocketIOCommand(Code, _ => story.Add("second")).Send();
        Until(() => story.Count == 1);
        Assert.Equal(1700, PlayerInfo.Instance.GetOnlineTime());
        mayAnswer.Set();
        Until(() => story.Count == 3 && !IsMasked);
        Assert.Equal(["push", "first", "second"], story);
        Assert.True(isHeldUp);
    }

    [Theory]
    [InlineData("plain R")]
    [InlineData("empty line")]
    [InlineData("no Base64")]
    [InlineData("no number")]
    [InlineData("stray brace")]
    [InlineData("deep")]
    [InlineData("bomb")]
    [InlineData("100 MB")]
    [InlineData("half closed")]
    [InlineData("reset")]
    public void AHostileAnswerCostsOneLogLineAndANewConnection(string kind)
    {
        var peer = ConnectTo(call =>
        {
            // AnswerAll loops until reading throws, so the lines below it run for the first
            // connection only.
            if (call.Number > 1)
                call.AnswerAll();
            call.Read();
            Misbehave(call, kind);
        });
        Assert.Equal(0, Ask().GetInt("sc", -1));
        Assert.Equal(2, peer.Heard.Count);
        // Two lines were heard but they are the same text, opId included, so the server can
        // recognise the repeat.
        Assert.Single(peer.Heard.Distinct());
        Assert.Single(Logged, line => line.Contains("Error"));
        Until(() => !IsMasked);
        Assert.Empty(Dialogs);
    }

    [Fact]
    public void ACommandThatIsNeverAnsweredGoesOutFiveTimesThenThePlayerIsAsked()
    {
        var peer = ConnectTo(call =>
        {
            // Five connections end without an answer. The sixth answers, and it is opened only
            // after the player has dealt with the dialog.
            if (call.Number > 5)
                call.AnswerAll();
            call.Read();
            call.Socket.Close();
        });
        var isDone = false;
        new SocketIOCommand(Code, _ => isDone = true).Send();
        Until(() => Dialogs.Count > 0);
        Assert.Equal([Text("server_timeout")], Dialogs);
        Assert.Equal((5, false), (peer.Heard.Count, IsMasked));

        // Clicking beside the dialog also leads to another try, and that one completes the
        // command.
        PressDialog(confirm: false);
        Until(() => isDone);
        Assert.Single(peer.Heard.Distinct());
    }

    [Fact]
    public void AQuestionThatIsSweptAwayWithItsSceneCountsAsAnswered()
    {
        Connect(Peer.ClosedPort);
        Until(() => Dialogs.Count > 0);
        UIManager.GetInstance().CloseAllUI();
        Assert.Empty(Dialogs);
        // A second dialog proves that the client went on trying after the first was closed without
        // a choice. Had it kept waiting for a choice, this would run out of patience.
        Until(() => Dialogs.Count > 0);
    }

    [Fact]
    public void ASilentServerIsLeftAfterTheTimeOut()
    {
        NetTiming.Current = NetTiming.Current with { TimeOut = 500 };
        ConnectTo(call =>
        {
            // Listen reads without answering and keeps the connection open, so only the time-out
            // can end it.
            if (call.Number == 1)
                call.Listen();
            call.AnswerAll();
        });
        Ask();
        Assert.Contains(Logged, line => line.Contains("Block receive message timeout"));
    }

    [Fact]
    public void WhileTheServerRefusesNothingPilesUpAndTheGameNeverWaits()
    {
        Connect(Peer.ClosedPort);
        Until(() => Dialogs.Count > 0);
        // A round logs four retries before the player is asked. Confirming starts another round,
        // which makes the 8 below.
        Assert.Equal(4, Logged.Count(line => line.Contains("Retry-Connection count")));

        for (var beat = 0; beat < 2000; beat++)
            NetHeartBeatManager.Instance.SendHeartBeat();
        var refused = 0;
        for (var command = 0; command < 1025; command++)
            new SocketIOCommand(Code, failure: _ => refused++) { DoGlobalHandle = false }.Send();
        App.Step(2);
        // Of 1025 commands 1024 are held and one is refused, so the 2000 heartbeats before them
        // took up no room.
        Assert.Equal(1, refused);

        PressDialog(confirm: true);
        Until(() => Dialogs.Count > 0);
        Assert.Equal(8, Logged.Count(line => line.Contains("Retry-Connection count")));
    }

    [Fact]
    public void CommandsThatDoNotBlockSurviveALostConnectionInTheirOrder()
    {
        ConnectTo(call =>
        {
            if (call.Number > 1)
                call.AnswerAll();
            // Two of the commands are read and none is answered, so all three must be answered on
            // the next connection.
            call.Read();
            call.Read();
            call.Socket.Close();
        });
        var answered = new List<int>();
        foreach (var number in new[] { 1, 2, 3 })
            new SocketIOCommand(Code, _ => answered.Add(number)) { BlockType = BlockType.NoBlock }.Send();
        Until(() => answered.Count == 3);
        Assert.Equal([1, 2, 3], answered);
    }

    [Fact]
    public void ACommandWhoseAnswerIsOvertakenIsNotForgotten()
    {
        ConnectTo(call =>
        {
            if (call.Number > 1)
                call.AnswerAll();
            // The first command is read and dropped, and only the second is answered. The first is
            // repeated on the next connection, which gives the order 2, 1.
            call.Read();
            call.Answer(call.Read());
            call.Socket.Close();
        });
        var answered = new List<int>();
        foreach (var number in new[] { 1, 2 })
            new SocketIOCommand(Code, _ => answered.Add(number)) { BlockType = BlockType.NoBlock }.Send();
        Until(() => answered.Count == 2);
        Assert.Equal([2, 1], answered);
    }

    [Fact]
    public void ResumingRepeatsTheAwaitedCommandAndItsSecondAnswerDoesNotCount()
    {
        using var firstIsHandled = new ManualResetEventSlim();
        var peer = ConnectTo(call =>
        {
            // The second read waits for the repeat that resuming sends, so both envelopes belong
            // to the same command.
            var (first, second) = (call.Read(), call.Read());
            call.Answer(first, items: """{"resCmd":1}""");
            // Holds the second answer back until the callback of the first has run, so that it
            // really comes as a duplicate.
            firstIsHandled.Wait();
            call.Answer(second, items: """{"resCmd":1}""");
            call.AnswerAll();
        });
        var gains = 0;
        NetReceiveManager.Instance.AddHandler(1, _ => gains++);
        new SocketIOCommand(Code, _ => firstIsHandled.Set()).Send();
        Until(() => !peer.Heard.IsEmpty);
        SocketIOManager.Instance.OnBackground(true);
        SocketIOManager.Instance.OnBackground(false);
        // This reply follows the duplicate on the same connection; once it is here, the duplicate
        // has been dealt with and the count is final.
        Ask();
        Assert.Equal(1, gains);
    }

    [Fact]
    public void BothHeartbeatsBeginWhenThePlayerIsIn()
    {
        NetTiming.Current = NetTiming.Current with { HeartbeatInterval = 20 };
        var peer = ConnectTo(call => call.Listen());
        Until(() => SocketIOManager.Instance.IsConnected);
        SocketIOManager.Instance.DispatchHeartbeatMessage();
        // A second call must not start a second series of beats.
        SocketIOManager.Instance.DispatchHeartbeatMessage();
        var beats = new List<int>();
        for (var second = 1; second <= 90; second++)
        {
            App.Step(seconds: 1);
            // Adds at most one entry a second, so a doubled beat would show up as a neighbour: two
            // sends at 15 would give 15, 16.
            if (Logged.Count(line => line.Contains($"Send:{NetProtocol.HEART}")) > beats.Count)
                beats.Add(second);
        }
        // The first beat comes after 15 seconds of game time and the next ones 35 seconds apart.
        Assert.Equal([15, 50, 85], beats);
        Until(() => peer.Heard.Contains("H"));
    }

    /// <summary>
    /// Picks the action first and runs it at the end. The "bomb" is one character longer than
    /// MaxTextBytes but packs into very little, and the last arm, which serves "reset", closes with
    /// a linger time of zero, so the connection is aborted instead of ended in order.
    /// </summary>
    private static void Misbehave(Peer.Call call, string kind)
    {
        Action misbehave = kind switch
        {
            "plain R" => () => call.Write("R\n"),
            "empty line" => () => call.Write("\n"),
            "no Base64" => () => call.Write("\0é?\n"),
            "no number" => () => call.Say("12a"),
            "stray brace" => () => call.Say("""{"notifyList":[}"""),
            "deep" => () => call.Say("{\"a\":" + new string('[', 100_000)),
            "bomb" => () => call.Say("{" + new string(' ', ZipUtility.MaxTextBytes)),
            "100 MB" => () => Enumerable.Repeat(new string('A', 1 << 20), 100).ToList().ForEach(call.Write),
            "half closed" => () => call.Socket.Shutdown(SocketShutdown.Send),
            _ => () => call.Socket.Close(0),
        };
        misbehave();
    }
}
