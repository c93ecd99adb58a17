/*
 * Checks that the red dots drawn on the interface follow the state behind them, first on a sheet
 * built from a template, then on the function buttons of the town. Both tests change the state,
 * step the app and only then look at the dots. Every test runs on a TestGame of its own, which is
 * disposed together with the test object.
 */
namespace Sixways.Game.Tests.Ui;

public sealed class RedDotTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void AButtonHasItsDotAsLongAsItIsRedAndTheOpenTabHasNone()
    {
        game.WithoutLogin();
        var sheet = TestTemplate.Sheet("""
            <Button name="gift" box="100,100,160,50" red="true"/>
            <SubTabs name="pages" box="100,300,400,50"><SubTab name="0" red="true"/><SubTab name="1" red="true"/></SubTabs>
            """);
        game.App.Step();
        // Tab 0 is the open one, so it has no dot although it is red.
        Assert.Equal(["gift", "1"], Owners());

        sheet.Child("gift")!.Get<Button>()!.Red = false;
        game.Player.Click("Sheet/pages/1");
        game.App.Step();
        // The click has swapped the tabs: 1 is open now and 0 shows its dot.
        Assert.Equal(["0"], Owners());

        IEnumerable<string> Owners() => sheet.All<RedDot>().Select(static dot => dot.Object.Parent!.Name);
    }

    /// <summary>A closed function has no dot, whatever waits behind it, and a folded group has that of its members.</summary>
    [Fact]
    public void APlaceInTownHasADotExactlyWhileSomethingWaitsThereForThePlayer()
    {
        game.Enter(before: "level 12");
        game.Console("letter rain");
        game.Console("count 9 3");
        game.App.Step();
        var buttons = UIManager.GetInstance().GetBasePanel()!.Object.All<FunctionButton>(hidden: true)
            .Where(static button => button.values is [] && !button.isSecond && button.Object.Get<Pressable>() is not null).ToList();
        Assert.All(buttons, static button =>
            Assert.Equal(RedDots.Instance.IsLit(button.function) && !button.IsLocked, button.Object.Get<Pressable>()!.Red));
        // Without this the comparison above would also pass if no button were lit at all.
        Assert.True(buttons.Single(static button => button.function == WndType.Mail).IsRed);

        PlayerInfo.Instance.SetLevel(1);
        RedDots.Instance.TouchAll();
        game.App.Step();
        Assert.False(buttons.Single(static button => button.function == WndType.DailyTask).IsRed);
    }
}
