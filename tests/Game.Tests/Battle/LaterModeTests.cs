using static Sixways.Game.Tests.Support.BattleDriver;

namespace Sixways.Game.Tests.Battle;

/// <summary>The screen and the commands of the modes that the local server does not judge yet.</summary>
public sealed class LaterModeTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly BattleDriver battle;

    public LaterModeTests()
    {
        battle = new(game.Enter(advanced: true));
        game.Server.Faults.Listen();
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("guildboss", 22557, "teams", 22555, "teams", 22556, "injury battleId")]
    [InlineData("wildboss", 24410, "team", 24403, "battleArray", 24404, "damage battleId")]
    [InlineData("worldboss", 23708, "team index", 23706, "", 23707, "injury assistantid")]
    [InlineData("trial", 23603, "team", 23600, "", 23602, "remainHp battleId dogShit")]
    [InlineData("cloister", 22701, "heroIds", 22707, "", 22702, "energyArray monsterInfo buffInfo battleId")]
    public void EachModeSpeaksItsOwnCommandsAndLeadsBackToTheTown(
        string kind, int lineUp, string lineUpFields, int start, string startFields, int end, string endFields)
    {
        battle.Open(PlanOf(kind)).Fill().Start().State.agentManager.Decide();
        game.App.Until(() => battle.Top is MainCtrl, 30);
        foreach (var (code, fields) in ((int, string)[])[(lineUp, lineUpFields), (start, startFields), (end, endFields)])
        {
            var heard = game.Server.Faults.Heard(code)[^1];
            Assert.All(fields.Split(' ', StringSplitOptions.RemoveEmptyEntries), field => Assert.True(heard.HasKey(field), field));
        }
    }

    [Fact]
    public void DamageTurnsIntoCoinsThatReachTheCounter()
    {
        var (gold, coins) = (ShowGoldManager.Instance, GlobalConfig.Instance.trialLandMeanRatio);
        var round = TestBattle.Round(100001, coins, at: float.MaxValue, path: 8);
        battle.Open(PlanOf("trial") with { Gold = coins * 3, Waves = [round] }).Fill().Start();
        var step = AgentMonster.Of(round.MonsterId, round.PathId, PathType.Middle, 1)!.curHp;
        foreach (var (share, earned) in ((float, int)[])[(0.4f, 0), (0.4f, 0), (1.5f, 6), (0.75f, 9)])
        {
            gold.CalculateTrialHurtGold(share * step, default);
            Assert.Equal(earned, gold.allTrailHurtGold);
        }
        battle.RunUntil(() => game.Player.Text($"{Hud}/goldNumLab") == "9");
    }

    [Fact]
    public void ACardIsReadByHoldingAndPlayedByATapAndTheClockEndsTheCloister()
    {
        var card = SomeCard;
        battle.Open(PlanOf("cloister") with { CardKinds = [card, card], Cards = [card.Id] }).Fill().Start();
        var (bar, icon) = (FightWnd.Instance!.endlessBuffCardPanel, $"{Hud}/endlessBuffCardPanel/cardIcon");
        game.Player.Press(icon);
        game.Settle();
        Assert.True(Interface.Find($"{Hud}/buffCardTip")!.Active);
        game.Player.Release();
        Assert.Single(bar.buffList);
        game.Player.Click(icon);
        game.Settle();
        Assert.Empty(bar.buffList);
        Assert.All(battle.State.agentManager.agentHeroList,
            hero => Assert.True(battle.State.bufferManager.HaveSameTypeBuff(hero.gpid, BuffType.ChangeAtk)));

        foreach (var speed in (float[])[1.5f, 1.75f, 2, 1, 1.5f])
        {
            game.Player.Click($"{Hud}/speedBtn");
            Assert.Equal(speed, Clock.Scale);
        }
        while (bar.buffList.Count == 0)
            bar.FireBuffCard(default);
        battle.RunUntil(() => battle.Top is NewBuffCardTipPanel);
        Assert.Equal(0, Clock.Scale);
        game.CloseDownTo<FightWnd>();
        Assert.Equal(1.5f, Clock.Scale);

        battle.Open(PlanOf("cloister") with { Waves = [TestBattle.Round(100001, 1, at: float.MaxValue, path: 9)] }).Fill().Start();
        var began = Clock.Game;
        battle.RunUntil(() => !battle.State.gameStart);
        Assert.Equal(GlobalConfig.Instance.endlessActionTime, Clock.Game - began, tolerance: 0.2);
    }

    [Fact]
    public void TheHeroTrialTakesOnlySoManyAndCountsTheirPoints()
    {
        var seconds = HeroManager.Instance.GetHeroInfoList().Take(3).Index()
            .ToDictionary(hero => hero.Item.heroId, hero => 40 + hero.Index);
        battle.Open(PlanOf("herotrial") with { HeroSeconds = seconds, MostHeroes = 2 });
        Assert.Equal(seconds.Keys.Reverse(), battle.Row.Select(icon => icon.agent.id));
        Assert.Equal(2, battle.Fill().LineUp.Count(hero => hero != 0));
        battle.Start().RunUntil(() => battle.State.heroTrialIntegral > 0);
        Assert.Equal($"{battle.State.heroTrialIntegral}", game.Player.Text($"{Hud}/goldNumLab"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheFightIsHeardUnlessTheSoundIsOff(bool isOn)
    {
        SessionManager.GetInstance().SetSoundOn(isOn);
        var isHeard = false;
        battle.Enter(110101).Fill().Start();
        battle.RunUntil(() => (isHeard |= Scenes.Find<BattleAudioSource>() is not null) || battle.State.KillCount > 2);
        Assert.Equal(isOn, isHeard);
        Assert.Contains("tafang", AudioManager.Instance.Music.Clip?.Name, StringComparison.OrdinalIgnoreCase);
    }

    [Fact]
    public void ABattleTimerThatIsAddedTwiceFiresTwiceUnlessItsTargetIsGone()
    {
        var (kept, gone, fired) = (SceneObject.Create("kept"), SceneObject.Create("gone"), 0);
        FixedCallNull count = () => fired++;
        foreach (var target in (SceneObject[])[kept, kept, gone])
            BattleClockTimer.AddFixed(target, count, 0.3f);
        gone.Destroy();
        game.Settle();
        Assert.Equal(2, fired);
    }

    private static BattlePlan PlanOf(string kind) => PracticeBattle.PlanOf(kind, 1, 1)!;
}
