/*
 * Checks how a received message is spread over push handlers, status handling, events and
 * callbacks, and in which order queued work runs on the main thread. Some tests send commands to a
 * Peer that answers with the status in their field "sc"; others pass parsed JSON straight to
 * HandleNormalCommand and need no connection. Exceptions thrown by handlers end up in App.Errors,
 * which must be empty when NetTest is disposed, so a test that provokes one has to check and
 * remove it.
 */
namespace Sixways.Game.Tests.Net;

public class DispatchTests : NetTest
{
    [Fact]
    public void AReplyGoesToItemsStatusEventAndCallbackInThatOrderWhateverFails()
    {
        // The handler for 2 throws, 0 and 99 have no handler here and "x" is no number. Code 1
        // stands last, so it is reached only if none of these stops the loop.
        ConnectTo(call => call.AnswerAll("""{"resCmd":2},{"resCmd":0},{"resCmd":99},{"resCmd":"x"},{"resCmd":1}"""));
        var story = new List<string>();
        NetReceiveManager.Instance.AddHandler(1, _ => story.Add("replaced"));
        // Takes the place of the handler added before it for the same code, whereas
        // AddHandlerOther adds one that runs as well.
        NetReceiveManager.Instance.AddHandler(1, _ => story.Add($"item, {Toasts.Count} toasts"));
        NetReceiveManager.Instance.AddHandlerOther(1, _ => story.Add("other"));
        NetReceiveManager.Instance.AddHandler(2, _ => throw new InvalidOperationException());
        WQMsgDispatcher.RegisterMsg(NetEvent.RESPONSE_EVENT, arguments => story.Add($"event {arguments[0]}, {Toasts.Count} toasts"));
        var sentIn = Clock.Frame;
        new SocketIOCommand(Code, _ => story.Add("success"), _ => story.Add($"failure {Clock.Frame > sentIn}")) { ["sc"] = 1001 }.Send();
        Until(() => story.Count > 0);
        // The toast count shows the order: 0 while the items are handled, 1 at the event, so
        // status 1001 was toasted in between. The failure callback comes in a later frame than the
        // sending.
        Assert.Equal(["item, 0 toasts", "other", $"event {Code}, 1 toasts", "failure True"], story);
        Assert.Equal(2, App.Errors.Count);
        App.Errors.Clear();
    }

    /// <summary>A link may open a screen upon another of its kind, and either may close first.</summary>
    [Theory]
    [InlineData("upper", "lower"), InlineData("lower", "upper")]
    public void OfTwoScreensThatHearOneCodeTheUpperOneDoesAndThenWhicheverIsLeft(string closed, string left)
    {
        var heard = new List<string>();
        // Keeps the delegates, because StopListening must be given the same one that was passed to
        // Listen.
        var screens = new[] { "lower", "upper" }.ToDictionary(screen => screen, screen => (Action<JsonValue>)(_ => heard.Add(screen)));
        NetReceiveManager.Instance.Listen(1, screens["lower"]);
        NetReceiveManager.Instance.Listen(1, screens["upper"]);
        Tell();
        NetReceiveManager.Instance.StopListening(1, screens[closed]);
        Tell();
        NetReceiveManager.Instance.StopListening(1, screens[left]);
        Tell();
        // Closing "upper" gives upper, lower; closing "lower" gives upper, upper. The third Tell
        // finds no listener and adds nothing.
        Assert.Equal(["upper", left], heard);

        static void Tell() =>
            NetReceiveManager.Instance.HandleNormalCommand(JsonValue.Parse("""{"notifyList":[{"resCmd":1}]}"""), isGlobalHandler: false);
    }

    [Theory]
    [InlineData(-1, "net_unknow_error", false, false)]
    [InlineData(-8, "command_sign_error", false, false)]
    [InlineData(-3, "login_in_other_place", true, true)]
    [InlineData(-4, "force_relogin", true, true)]
    [InlineData(-5, "dialog_server_maintain", true, true)]
    [InlineData(8003, "server_error_message_8003", false, true)]
    public void SomeStatusesOpenADialog(int status, string key, bool closes, bool logsOut)
    {
        ConnectTo(call => call.AnswerAll());
        PlayerInfo.Instance.GpId = "p1";
        Ask(fields: new() { ["sc"] = status });
        Assert.Equal([Text(key)], Dialogs);
        // Checked while the dialog is still open: the connection goes down with the status, not
        // with the player's click.
        Assert.Equal(closes, !SocketIOManager.Instance.IsConnected);
        PressDialog(confirm: false);
        // Logging out waits for the dialog, and clicking beside it is enough. Status 8003 logs out
        // although it left the connection open.
        Assert.Equal(logsOut, PlayerInfo.Instance.GpId == "");
    }

    [Fact]
    public void OtherStatusesAreToastedUnlessSilencedAndADialogIsNotDoubled()
    {
        ConnectTo(call => call.AnswerAll());
        new SocketIOCommand(Code) { DoGlobalHandle = false, ["sc"] = 1001 }.Send();
        // 3300 stays without a toast, -9 has a text of its own, and 987654 has none and falls back
        // to the general text with its number filled in. -2 comes twice but leaves one dialog.
        foreach (var status in new[] { 3300, -9, 987654, -2, -2 })
            Ask(fields: new() { ["sc"] = status });
        Assert.Equal(2, Toasts.Count);
        Assert.Equal(Text("server_error_message_-9").Replace("{0}", GlobalConfig.Instance.ordinaryQq), Toasts[0]);
        Assert.Equal(Text("server_error_message_{0}").Replace("{0}", "987654"), Toasts[1]);
        Assert.Single(Dialogs);
    }

    [Fact]
    public void TheDeadGetNoCallbacksButTheirRepliesStillCount()
    {
        ConnectTo(call => call.AnswerAll("""{"resCmd":1}"""));
        var (items, callbacks) = (0, 0);
        var screen = SceneObject.Create("Screen").Add<Screen>();
        NetReceiveManager.Instance.AddHandler(1, _ => items++);
        new SocketIOCommand(screen, Code, _ => callbacks++).Send();
        // This command names no owner, so the screen can only be recognised as the target of the
        // callback.
        new SocketIOCommand(Code, screen.OnReply).Send();
        // No frame has run since the commands were sent, so the screen is gone before their
        // replies are handled.
        screen.Object.Destroy();
        Ask();
        // Three replies, that of Ask included, each bring the item once.
        Assert.Equal((3, 0, 0), (items, callbacks, screen.Replies));
    }

    [Fact]
    public void ThePushTableIsBoundForALoginAndABadMessageSparesTheOthers()
    {
        // The first entry has an unreadable isDead, the second an unknown type, and only the third
        // is good. It must be told although it follows the bad ones.
        const string Push = """{"notifyList":[{"resCmd":50007,"data":[{"type":25,"isDead":"x"},{"type":99},{"type":25,"id":"b"}]}]}""";
        var told = new List<string>();
        WQMsgDispatcher.RegisterMsg("close_wild_boss_statue_change", arguments => told.Add(string.Join(' ', arguments)));
        NetCmdManager.Instance.InitCmd();
        // Binding twice must not tell twice; the single "b 0" below covers this and also the
        // silence after Clear.
        NetCmdManager.Instance.InitCmd();
        NetReceiveManager.Instance.HandleNormalCommand(JsonValue.Parse(Push), true);
        NetCmdManager.Instance.Clear();
        NetReceiveManager.Instance.HandleNormalCommand(JsonValue.Parse(Push), true);
        Assert.Equal(["b 0"], told);
        Assert.Single(App.Errors);
        App.Errors.Clear();
        Assert.Equal(PushTable.Codes.Count(), PushTable.Codes.Distinct().Count());
    }

    /// <summary>A server need not repeat whom a request was about.</summary>
    [Fact]
    public void AFriendRequestThatHasGoneOutIsToldAlsoWithoutNames()
    {
        NetCmdManager.Instance.InitCmd();
        NetReceiveManager.Instance.HandleNormalCommand(
            JsonValue.Parse($$"""{"notifyList":[{"resCmd":{{NetCall.ON_FRIEND_MY_APPLY_LIST}},"data":null}]}"""), true);
        Assert.Equal([Text("friend_apply_ok_msg")], Toasts);
    }

    [Fact]
    public void MarkedMethodsReachThePresentManagerAndACodeHasOneOwner()
    {
        var handlers = NetHandlers.ByNumber(Catalogue.MarkedIn<PushAttribute>(typeof(Mailbox)));
        handlers[1](JsonValue.Parse("""{"data":5}"""));
        // The handlers look up the manager when they are called. The 5 went to the instance
        // disposed here, so the new one holds only the 7.
        Mailbox.Dispose();
        handlers[2](JsonValue.Parse("""{"data":7}"""));
        // Without the member "data" the method is not called, or a further number would be in the
        // list.
        handlers[2](JsonValue.Object());
        Assert.Equal([7], Mailbox.Instance.Received);
        // Listing the type twice gives the codes 1 and 2 two owners each, which is refused when
        // the table is built.
        Assert.Throws<InvalidOperationException>(() =>
            NetHandlers.ByNumber(Catalogue.MarkedIn<PushAttribute>(typeof(Mailbox), typeof(Mailbox))));
    }

    [Fact]
    public void TheMainThreadRunsWhatWaitsFirstAndWhatIsDueInTheOrderOfQueueing()
    {
        Loom.noop();
        var story = "";
        Loom.QueueOnMainThread(() => story += "c", 0.9f);
        Loom.QueueOnMainThread(() => story += "d", 0.2f);
        Loom.QueueOnMainThread(() => story += "f", 1.5f);
        Loom.QueueOnMainThread(() => Loom.QueueOnMainThread(() => story += "e"));
        // The letter is added before the exception is thrown, so "a" appears and the work behind
        // it must still run.
        Loom.QueueOnMainThread(() => throw new InvalidOperationException(story += "a"));
        Loom.QueueOnMainThread(() => story += "b");
        App.Step(seconds: 1);
        // Work without a delay runs first, a and b. Then comes what is due within the second, in
        // the order of queueing: c with 0.9 before d with 0.2. The e was queued during this step
        // and waits for the next, as does f with 1.5.
        Assert.Equal("abcd", story);
        App.Step(seconds: 1);
        Assert.Equal("abcdef", story);
        // Removes only the expected error; a second one would still fail the test on disposal.
        App.Errors.RemoveAt(0);
    }

    private sealed class Mailbox : ISingletonManager<Mailbox>
    {
        public List<int> Received { get; } = [];

        /// <summary>
        /// Member picks the value under "data" out of the message, so the method receives the bare
        /// number.
        /// </summary>
        [Push(1, 2, Member = "data")]
        private void Receive(JsonValue data) => Received.Add(data.GetInt());
    }
}
