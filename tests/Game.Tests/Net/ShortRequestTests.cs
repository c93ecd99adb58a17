/*
 * Checks the short requests, which use a connection per exchange: how often they are repeated,
 * when they fail, and which statuses reach the player. The peer numbers its calls from one, so a
 * handler can spoil early exchanges and answer a later one. Blocking requests raise the mask and
 * end in a dialog, while those that do not block hand a failure to their callback.
 */
namespace Sixways.Game.Tests.Net;

public class ShortRequestTests : NetTest
{
    [Fact]
    public void AFailedExchangeIsRepeatedThreeTimesBehindTheMaskThenThePlayerIsAsked()
    {
        var hungUp = 0;
        var peer = AimAt(call =>
        {
            var command = call.Read();
            if (call.Number == 7)
                call.Answer(command);
            else
                call.Say(call.Number % 2 == 0 ? "{\"cut\":" : new string('[', 100_000));
            // Receiving zero bytes means that the client has closed its end, so the counter proves
            // that no failed exchange leaves a socket open.
            if (call.Socket.Receive(new byte[1]) == 0)
                Interlocked.Increment(ref hungUp);
        });
        var isDone = false;
        new SocketPinponCommand(Code, _ => isDone = true).Send();
        var mask = LoadingController.Instance;
        Until(() => !mask.Alive());
        Assert.Equal([Text("server_timeout")], Dialogs);
        // Four calls are the first attempt and three repeats; confirming the dialog starts a new
        // round, whose third call is the seventh and succeeds.
        Assert.Equal((4, false), (peer.CallCount, IsMasked));

        PressDialog(confirm: true);
        Until(() => isDone && hungUp == 7);
        // Every repeat must carry the same text as the first attempt, so the seven lines heard
        // reduce to one.
        Assert.Single(peer.Heard.Distinct());
        Assert.False(IsMasked);
    }

    [Fact]
    public void ARequestThatDoesNotBlockFailsAtOnceUnlessItInsists()
    {
        JsonValue? reply = null;
        var command = new SocketPinponCommand(Code, failure: json => reply = json) { BlockType = BlockType.NoBlock };
        command.Send();
        Assert.False(IsMasked);
        Until(() => reply is not null);
        Assert.Equal(("""{"errorMsg":"server_timeout","sc":-5000}""", -1), (reply!.ToJson(), command.SpanTime));
        Assert.Empty(Dialogs);

        new SocketPinponCommand(Code) { BlockType = BlockType.NoBlock, Insists = true }.Send();
        Until(() => Dialogs.Count > 0);
    }

    [Fact]
    public void ASilentServerHoldsUpNeitherTheOtherWorkerNorTheGameForEver()
    {
        var peer = AimAt(call =>
        {
            if (call.Read() is { Command: Code } command)
                call.Answer(command);
        });
        var failures = 0;
        new SocketPinponCommand(1, failure: _ => failures++) { BlockType = BlockType.NoBlock }.Send();
        // This request is answered while the silent one is still open, which shows that one stuck
        // exchange does not block the next.
        Ask(isShort: true);
        Assert.Equal(0, failures);

        SocketPinponManager.Instance.OnEnterBackground();
        Assert.Equal(1, failures);
        // The shorter limit applies to the request sent after it, so the test need not sit out the
        // usual one.
        NetTiming.Current = NetTiming.Current with { ShortReplyTimeOut = 50 };
        new SocketPinponCommand(1, failure: _ => failures++) { BlockType = BlockType.NoBlock }.Send();
        Until(() => failures == 2);
    }

    [Fact]
    public void MinimisingTheWindowRepeatsAnOpenRequestWhichSucceedsOnce()
    {
        var peer = AimAt(call =>
        {
            // The first call is never answered, which leaves the request open until the pause; the
            // repeat arrives as a later call.
            if (call.Number > 1)
                call.AnswerAll();
            call.Listen();
        });
        var successes = 0;
        new SocketPinponCommand(Code, _ => successes++).Send();
        Until(() => !peer.Heard.IsEmpty);
        SVSceneManager.GetInstance();
        App.Pause(true);
        Assert.False(IsMasked);
        App.Pause(false);
        Ask(isShort: true);
        Assert.Equal(1, successes);
    }

    [Theory]
    [InlineData(-4, 1)]
    [InlineData(-9, 1)]
    [InlineData(8000, 0)]
    [InlineData(1001, 0)]
    public void ShortRequestsHaveTheirOwnStatusesAndNeverToast(int status, int dialogs)
    {
        AimAt(call => call.AnswerAll());
        var screen = SceneObject.Create("Screen").Add<Screen>();
        // The screen that owns this request is gone before its reply is handled, so its
        // maintenance status must add nothing to the dialogs counted below.
        new SocketPinponCommand(screen, Code) { ["sc"] = StatusCode.Maintenance }.Send();
        screen.Object.Destroy();
        Assert.Equal(status, Ask(fields: new() { ["sc"] = status }, isShort: true).GetInt("sc"));
        Assert.Equal((dialogs, 0, false), (Dialogs.Count, Toasts.Count, IsMasked));
    }
}
