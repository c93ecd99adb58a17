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
        button.SendOnce(() => presses++);
        Assert.Equal(0, presses);

        if (ending == "connection replaced")
            Connect(peer.Port);
        Until(() =>
        {
            button.SendOnce(() => presses++);
            return presses > 0;
        });
        Assert.Equal(ending is "spoilt reply" or "callback throws" ? 1 : 0, App.Errors.Count);
        App.Errors.Clear();
    }

    private static NetCommand Buy(string ending) => ending switch
    {
        "short request given up" => new SocketPinponCommand(Code),
        "callback throws" => new SocketIOCommand(Code, _ => throw new InvalidOperationException()),
        _ => new SocketIOCommand(Code),
    };
}
