/*
 * Holds a full-screen skill in mid-aim over a running story battle and checks how that aim can
 * end. The constructor does the shared setup, so each test starts with the button down, the
 * pointer at the screen's middle and two monsters on the field. The tests then release, strike
 * Escape, pause or quit, and look at anger, clock and windows.
 */
using static Sixways.Game.Tests.Support.Aiming;

namespace Sixways.Game.Tests.Battle.Aims;

/// <summary>Aims in a story battle, under its screen.</summary>
public sealed class AimScreenTests : IDisposable
{
    private const int WholeField = 40004;

    private readonly TestGame game = new();
    private readonly BattleDriver battle;
    private readonly AgentHero hero;

    public AimScreenTests()
    {
        battle = new BattleDriver(game.Enter()).Enter(110101).Fill().Start();
        Lasting<Main>.Instance.Enabled = true;
        battle.RunUntil(() => battle.State.agentManager.agentMonsterList.Count == 2);
        hero = Lend(WholeField);
        new Aiming(game.App).Hold(hero, Screen.Size / 2);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void ACancelCostsNothingAndTheNextAimCasts()
    {
        var anger = hero.CurAnger;
        Assert.Equal("2", game.Player.Text("FightWnd/targetCount"));
        game.Player.MoveTo(game.Player.PointOf("FightWnd/leftChangeaSkillBtn"));
        game.Player.Release();
        AssertOver();
        Assert.Equal(anger, hero.CurAnger);

        game.Player.Press(PointOf(hero));
        // Escape ends the aim while the button is still down, so the release that follows has
        // nothing left to cast.
        game.Player.Strike(Key.Escape);
        AssertOver();
        game.Player.Release();
        Assert.True(battle.Top is FightWnd && hero.Controller.CanAim);

        game.Player.Press(PointOf(hero));
        // Merely passing over a cancel button must not cancel: the pointer is back on the field at
        // the release, so the anger is spent.
        game.Player.MoveTo(game.Player.PointOf("FightWnd/rightChangeaSkillBtn"));
        game.Player.MoveTo(Screen.Size / 2);
        game.Player.Release();
        AssertOver();
        Assert.Equal(0, hero.CurAnger);
    }

    [Fact]
    public void APauseEndsTheAimAndKeepsTimeStanding()
    {
        SettingWnd.Create();
        game.Player.Release();
        Assert.True(Clock.Scale == 0 && JoystickBase.Current is null && hero.Controller.CanAim);

        game.CloseDownTo<FightWnd>();
        AssertOver();
    }

    [Fact]
    public void QuittingInMidAimLeavesTheGameRunning()
    {
        battle.State.OnQuitGame();
        game.Player.Release();
        game.Settle();

        AssertOver();
    }
}
