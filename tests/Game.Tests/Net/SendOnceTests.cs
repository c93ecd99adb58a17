/*
 * Checks that one press, or several in the same frame, sends one command, and that the button or
 * screen works again once the command has ended. A scripted peer stands in for the server: it
 * answers, spoils, withholds or cuts off replies, and keeps the lines it heard for counting. Where
 * timing matters, an event holds the reply back until the test has looked at the waiting state.
 */
namespace Sixways.Game.Tests.Net;

public class SendOnceTests : NetTest
{
    [Theory]
    [InlineData("success")]
    [InlineData("refusal")]
    [InlineData("thrown out")]
    [InlineData("spoilt reply")]
    [InlineData("callback throws")]
    [InlineData("connection replaced")]
    [InlineData("short request given up")]
    public void AButtonIsDeadWhileItsCommandWaitsAndLivesAgainHoweverThatEnds(string ending)
    {
        // For a replaced connection the peer reads the command and stays silent, so the wait has
        // to end through the second Connect below.
        var peer = ConnectTo(call =>
        {
            var command = call.Read();
            if (ending == "spoilt reply")
                call.Say($$"""{"opId":"{{command.OpId}}","sc":[]}""");
            else if (ending == "short request given up")
                call.Socket.Close();
            else if (ending != "connection replaced")
                call.Answer(command, ending switch { "refusal" => 1001, "thrown out" => -4, _ => 0 });
        });
        var button = SceneObject.Create("Button");
        var presses = 0;
        button.SendOnce(Buy(ending).Send);
        // This press falls while the first command is still waiting, so its action must be
        // dropped, not queued for later.
        button.SendOnce(() => presses++);
        Assert.Equal(0, presses);

        if (ending == "connection replaced")
            Connect(peer.Port);
        // Pressing again and again is harmless, because a refused press leaves the counter alone;
        // the loop ends with the first one let through.
        Until(() =>
        {
            button.SendOnce(() => presses++);
            return presses > 0;
        });
        // A malformed status and a throwing callback are each logged once, while a refusal or a
        // lost connection is an ordinary ending and logs nothing.
        Assert.Equal(ending is "spoilt reply" or "callback throws" ? 1 : 0, App.Errors.Count);
        App.Errors.Clear();
    }

    [Fact]
    public void APlayerWhoHammersAButtonBuysOnceAndSeesItGreyThenTheMask()
    {
        using var mayAnswer = new ManualResetEventSlim();
        var peer = ConnectTo(call =>
        {
            mayAnswer.Wait();
            call.AnswerAll();
        });
        var button = SceneObject.Create("Buy", Interface.EnsureRoot()).Add<Panel>().Object;
        button = SceneObject.Create("Button", button);
        button.Add<Button>().Size = new(200, 60);
        button.Get<Button>()!.SetClick(() => button.SendOnce(new SocketIOCommand(Code).Send));
        Until(() => SocketIOManager.Instance.IsConnected);
        for (var press = 0; press < 10; press++)
            App.Player.Click(new System.Numerics.Vector2(640, 360));
        Assert.True(button.Get<ClickListener>()!.Waiting);

        new SocketPinponCommand(1).Send();
        var mask = LoadingController.Instance!.Object.Get<Panel>()!;
        App.Step(seconds: 0.4f);
        Assert.InRange(mask.Alpha, 0, 0.02f);
        // The mask already takes the touch in the middle of the screen while it is still all but
        // invisible.
        Assert.Same(mask.Object, Interface.At(new(640, 360))!.Above<Panel>()!.Object);
        App.Step(seconds: 0.4f);
        Assert.Equal(1, mask.Alpha);

        mayAnswer.Set();
        Until(() => !button.Get<ClickListener>()!.Waiting && !IsMasked);
        // A later command that has been answered shows that earlier ones have had time to arrive,
        // so the count below cannot miss a late duplicate.
        Ask(2);
        Assert.Single(peer.Heard, line => Envelope.Read(line).Command == Code);
    }

    [Fact]
    public void WhoeverSetsOutForABattleTwiceInAFrameSetsOutOnce()
    {
        var peer = ConnectTo(call => call.AnswerAll());
        Until(() => SocketIOManager.Instance.IsConnected);
        for (var press = 1; press <= 3; press++)
            new SocketIOCommand(Code) { BlockType = BlockType.BlockAndMask }.Send();
        Ask(2);
        // The first of the three has been answered by now, so this one must go out, which makes
        // two in all.
        new SocketIOCommand(Code) { BlockType = BlockType.BlockAndMask }.Send();
        Ask(2);
        Assert.Equal(2, peer.Heard.Count(line => Envelope.Read(line).Command == Code));
    }

    /// <summary>A screen asks for the new numbers once it has its answer, and reckons with the old ones until they come.</summary>
    [Fact]
    public void AScreenTakesNoOrderUntilItKnowsWhatTheLastOneHasChangedEvenIfItIsOpenedAgain()
    {
        using var mayTell = new ManualResetEventSlim();
        var peer = ConnectTo(call =>
        {
            call.Answer(call.Read());
            // The second command is the one sent from the first one's callback; holding its answer
            // keeps the screen waiting although the first is done.
            var question = call.Read();
            mayTell.Wait();
            call.Answer(question);
            call.AnswerAll();
        });
        Until(() => SocketIOManager.Instance.IsConnected);
        var (screen, claim) = OpenGifts();
        claim.SendOnce(new SocketIOCommand(Code, _ => new SocketIOCommand(Code + 1).Send()).Send);
        Until(() => peer.Heard.Count == 2);
        var presses = 0;
        claim.SendOnce(() => presses++);
        SceneObject.Create("Other", screen).SendOnce(() => presses++);
        // The reopened screen is a new object with the same names, so its button must stay dead
        // even though nothing was ever sent from it.
        screen.Destroy();
        App.Step();
        (_, claim) = OpenGifts();
        claim.SendOnce(() => presses++);
        Assert.Equal(0, presses);

        mayTell.Set();
        Until(() =>
        {
            claim.SendOnce(() => presses++);
            return presses > 0;
        });
    }

    private static (SceneObject Screen, SceneObject Claim) OpenGifts()
    {
        var screen = SceneObject.Create("Gifts");
        screen.Add<UIComponent>();
        return (screen, SceneObject.Create("Claim", screen));
    }

    private static NetCommand Buy(string ending) => ending switch
    {
        "short request given up" => new SocketPinponCommand(Code),
        "callback throws" => new SocketIOCommand(Code, _ => throw new InvalidOperationException()),
        _ => new SocketIOCommand(Code),
    };
}
