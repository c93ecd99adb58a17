namespace Sixways.Game.Tests.Ui;

public sealed class RedDotTests : IDisposable
{
    private readonly TestGame game = new TestGame().WithoutLogin();

    public void Dispose() => game.Dispose();

    [Fact]
    public void OneDotCallsToTheMostUrgentThingAndGoesOnWhenThePlayerHasBeenThere()
    {
        var sheet = TestTemplate.Sheet("""
            <Button name="first" box="100,100,160,50" red="true"/>
            <Button name="prize" box="100,300,160,50" red="true" urge="Prize"/>
            <Card name="card" box="100,20,160,50" red="true"/>
            """);
        Assert.Equal("prize", Caller());

        game.Player.Click("Sheet/prize");
        Assert.Equal("first", Caller());

        sheet.Child("first")!.Get<Button>()!.Red = false;
        Assert.Equal("card", Caller());

        game.Player.Click("Sheet/card");
        Assert.Equal("prize", Caller());

        string Caller()
        {
            game.App.Step(5, .1f);
            return Assert.Single(Callers(sheet));
        }
    }

    /// <summary>Where the player has been and has left something for later, a small dot stays, and nothing calls him back.</summary>
    [Fact]
    public void WhatTakesTimeCallsOnce()
    {
        var sheet = TestTemplate.Sheet("""
            <Button name="heroes" box="100,100,160,50" red="true" urge="Today"/>
            <Button name="trials" box="100,300,160,50" red="true" urge="Today"/>
            """);
        game.Player.Click("Sheet/trials");
        game.Player.Click("Sheet/heroes");
        game.App.Step(5, .1f);
        Assert.Empty(Callers(sheet));
        Assert.NotEmpty(sheet.All<RedDot>());
        Assert.All(sheet.All<RedDot>(), dot => Assert.True(dot.Object.Child("dot") is { Active: true }));

        sheet.Child("heroes")!.Get<Button>()!.Red = false;
        game.App.Step();
        sheet.Child("heroes")!.Get<Button>()!.Red = true;
        game.App.Step(5, .1f);
        Assert.Equal(["heroes"], Callers(sheet));
    }

    /// <summary>Nor does it take the call from what is to be had for nothing.</summary>
    [Theory]
    [InlineData("Aside"), InlineData("News"), InlineData("Growth"), InlineData("Strength")]
    public void WhatCanWaitIsPaleAndNeverCalls(string urge)
    {
        var sheet = TestTemplate.Sheet($"""
            <Button name="waits" box="100,100,160,50" red="true" urge="{urge}"/>
            <Button name="gift" box="100,300,160,50" red="true"/>
            """);
        game.App.Step(5, .1f);
        Assert.Equal(["gift"], Callers(sheet));
        sheet.Child("gift")!.Get<Button>()!.Red = false;
        game.App.Step(5, .1f);
        Assert.Equal("faint_dot", Assert.Single(sheet.All<RedDot>()).Object.Child("dot")!.Get<Sprite>()!.SpriteName);
    }

    private static IEnumerable<string> Callers(SceneObject sheet) => sheet.All<RedDot>()
        .Where(dot => dot.Object.Child("dot") is { Active: true } shown && shown.Get<Sprite>()!.SpriteName == "red_dot")
        .Select(dot => dot.Object.Parent!.Name);
}
