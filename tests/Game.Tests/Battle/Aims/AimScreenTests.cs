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
        game.Player.Strike(Key.Escape);
        AssertOver();
        game.Player.Release();
        Assert.True(battle.Top is FightWnd && hero.Controller.CanAim);

        game.Player.Press(PointOf(hero));
        game.Player.MoveTo(game.Player.PointOf("FightWnd/rightChangeaSkillBtn"));
        game.Player.MoveTo(Screen.Size / 2);
        game.Player.Release();
        AssertOver();
        Assert.Equal(0, hero.CurAnger);
    }

    [Fact]
    public void WhoeverAimsAtAShieldReadsThatItWouldDoNothing()
    {
        const string Word = "Shielded: it would feel nothing now";
        var strays = battle.State.agentManager.agentMonsterList;
        Assert.False(game.Player.Sees(Word));
        strays.MaxBy(static stray => stray.curHp)!.isOpenShield = true;
        game.Player.MoveTo(Screen.Size / 2 + new Vector2(20));
        game.App.Step(2);
        Assert.True(game.Player.Sees(Word));
        game.Player.Release();
        Assert.False(game.Player.Sees(Word));
    }

    [Fact]
    public void WhoeverAimsReadsWhichSkillItIsAndWhatItDoes()
    {
        Assert.Equal("Erratum", game.Player.Text("FightWnd/aimedSkillLab"));
        Assert.Equal("Magic", game.Player.Text("FightWnd/aimedKindLab"));
        Assert.Matches(@"^\d+% of attack plus \d+ to every enemy, .*\. They take \d+% more", game.Player.Text("FightWnd/aimedEffectLab"));
    }

    [Fact]
    public void WhoeverAimsASkillThatHelpsReadsWhom()
    {
        const int Tea = 340003;
        Assert.Equal("Targets", game.Player.Text("FightWnd/targetsLab"));
        game.Player.Strike(Key.Escape);
        game.Player.Release();
        new Aiming(game.App).Hold(Lend(Tea), Screen.Size / 2);
        game.App.Step(2);
        Assert.Equal(("Friends", "All"), (game.Player.Text("FightWnd/targetsLab"), game.Player.Text("FightWnd/targetCount")));
        Assert.True(game.Player.Sees("This helps all your heroes"));
    }

    /// <summary>The screen turns to an aim once there is something to choose.</summary>
    [Fact]
    public void AClickChangesNothingOnTheScreen()
    {
        bool ShowsAim() => GameMgr.Instance!.Field.Dimmed || !Interface.Find("FightWnd/stopBtn")!.ActiveInTree
            || Interface.Find("FightWnd/leftChangeaSkillBtn")!.ActiveInTree || Interface.Find("FightWnd/targetCount")!.ActiveInTree;

        game.Player.Strike(Key.Escape);
        game.Player.Release();
        game.Player.Press(PointOf(hero));
        Assert.True(JoystickBase.Current is not null && Clock.Scale == 0 && !ShowsAim());
        game.App.Step(20);
        Assert.True(ShowsAim());
        game.Player.Release();
        AssertOver();
        Assert.True(!ShowsAim() && hero.CurAnger == 0);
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

    /// <summary>Wherever a hero or the pointer is.</summary>
    [Fact]
    public void NoShortMessageStandsWhereTheFrameHasItsWordsOrTheLordHisHealth()
    {
        game.Player.Strike(Key.Escape);
        game.Settle();
        var sign = FieldSign.Create("aim_nobody_there");
        var panes = FightWnd.Instance!.Object.All<GlassPane>().Where(pane => pane.Object.ActiveInTree).Select(pane => pane.Place).ToList();
        var lords = (HpBar)battle.State.agentManager.mainHeroAgent!.agentController!.hpBar!;
        lords.Alarm(isOn: true);
        panes.Add(lords.Place);
        foreach (var corner in panes.SelectMany(pane => new[] { pane.Min, pane.Centre, pane.Max }))
        {
            FieldSign.Put(sign, corner);
            var covered = Box.Around(sign.Transform.Position.AsVector2(), sign.SignSize);
            Assert.True(sign.SignSize.X > 100 && Box.Around(default, Screen.Size).Contains(covered));
            Assert.DoesNotContain(panes, covered.Overlaps);
        }
        Assert.True(panes.Count > 2);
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
