/*
 * Drives the Mirror trial through its panel and checks missions, score, titles and what a battle
 * gives away. The constructor enters an advanced game, lines up a camp for Mirror battles and
 * opens the panel, so each test starts there. Tests then press the panel's buttons, or write the
 * player's "mirrorTrialInfo" section with game.Change, and compare MirrorManager with the texts on
 * screen.
 */
namespace Sixways.Game.Tests.Trials;

public sealed class MirrorTrialTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly CampDriver camp;

    public MirrorTrialTests()
    {
        game.Enter(advanced: true);
        camp = new CampDriver(game).LineUp(PvpPlayId.Mirror);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Mirror);
        game.Settle();
    }

    private static MirrorManager Mirror => MirrorManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void AHeroBeatsTheReflectionAndTheScoreBringsATitleThatHelpsEverybody()
    {
        game.Press("MirrorPanel/heroLess/1");
        var hero = HeroManager.Instance.GetHeroInfoById(Mirror.Heroes()[1].Id)!;
        // Both values are taken before the fight, because the win moves the mission on by one and
        // the title raises Hit.
        var (hit, mission) = (hero.GetAttrValue(BaseEntity.Types.AttributeType.Hit), Mirror.GetHeroMirrorMission(hero.heroId)!.Mission);

        Assert.True(camp.Fight<MirrorController>("MirrorPanel/faceOff/playerGameBtn"));

        Assert.Equal(mission + 1, Mirror.GetHeroMirrorMission(hero.heroId)!.Mission);
        // The score equals the number of the mission just won, and that already brings the title
        // with id 1.
        Assert.Equal((mission, 1), (Mirror.myScore, Mirror.GetCurrTrialTitleInfo()!.Id));
        Assert.True(HeroManager.Instance.GetHeroInfoById(hero.heroId)!.GetAttrValue(BaseEntity.Types.AttributeType.Hit) > hit);
        // The fight was begun with the hero at index 1, yet afterwards the page shows whoever
        // heads the list.
        Assert.Equal(LanguageTool.GetText(Mirror.Heroes()[0].Name), game.Player.Text("MirrorPanel/faceOff/heroName"));
    }

    [Fact]
    public void TheBattleIsAsHardAsThePageSays()
    {
        string[] sides = ["me", "enemy"];
        // The texts are read before the button is pressed, while the page is still up. They must
        // equal each camp's summed BattleSword in N0 format, "me" against Attack and "enemy"
        // against Defend.
        var told = sides.Select(side => game.Player.Text($"MirrorPanel/faceOff/{side}BattleItem/battleValue")).ToList();
        game.Press("MirrorPanel/faceOff/playerGameBtn");
        game.AwaitScene();
        var battle = PvpScheduler.Instance!.Battle.Info;
        Assert.Equal(told, [.. new[] { PvpCampType.Attack, PvpCampType.Defend }
            .Select(camp => $"{battle.GetCampInfoList(camp).Sum(team => team.BattleSword):N0}")]);
    }

    [Fact]
    public void TheTitlesOpenAtTheOwn()
    {
        game.Change(player => player[new LocalServer.Section("mirrorTrialInfo", "{}")]["score"] = 1700);
        MirrorTitleController.Create();
        game.Settle();
        var last = Interface.Find("MirrorTitlePanel/lessList")!.Get<UIEndlessList>()!.GetItemObj(Mirror.GetTitleList().Count - 1);
        // A row that was not found gives null, which Assert.True refuses too, so the list must
        // both hold the last title's row and mark it as chosen.
        Assert.True(last?.Find("bg")!.Get<Card>()!.Chosen);
    }

    [Fact]
    public void WhoHasDoneAllMissionsIsPromisedNothingMore()
    {
        // Seeing "Rewards" first proves that its later absence comes from the change.
        Assert.True(game.Player.Sees("Rewards"));
        // The largest int for each hero in the config spares the test from knowing how many
        // missions there are.
        game.Change(player => player[new LocalServer.Section("mirrorTrialInfo", "{}")]["missionInfo"] = JsonValue.Array(
            HeroManager.Instance.GetHeroConfig().Keys.Select(hero => new JsonValue { ["heroId"] = hero, ["mission"] = int.MaxValue })));
        game.Settle();
        Assert.True(game.Player.Sees("All missions done"));
        Assert.False(game.Player.Sees("Rewards"));
    }

    [Fact]
    public void WhatIsToldOfOneHeroLeavesTheOthersWhereTheyWere()
    {
        var (one, other) = (HeroManager.Instance.GetHeroInfoList()[0].heroId, HeroManager.Instance.GetHeroInfoList()[1].heroId);
        Tell(JsonValue.Array(Done(one, 2), Done(other, 3)));
        // This time a single object is sent in place of an array, and it names one hero. The
        // manager must merge it: 4 done makes mission 5, while the other hero keeps 3 + 1 = 4.
        Tell(Done(one, 4));
        Assert.Equal((5, 4), (Mirror.GetHeroMirrorMission(one)!.Mission, Mirror.GetHeroMirrorMission(other)!.Mission));

        void Tell(JsonValue missions) =>
            game.Change(player => player[new LocalServer.Section("mirrorTrialInfo", "{}")]["missionInfo"] = missions);

        static JsonValue Done(int hero, int missions) => new() { ["heroId"] = hero, ["mission"] = missions };
    }

    /// <summary>The first title follows upon none, so none is raised.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(14, true)]
    public void ARaisedTitleIsToldWhenTheBattleHasBeenSeen(int score, bool isRaised)
    {
        // The constructor has already opened the page, so it is closed here and opened again once
        // the score is set.
        game.CloseDownTo<MainCtrl>();
        game.Change(player => player[new LocalServer.Section("mirrorTrialInfo", "{}")]["score"] = score);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Mirror);
        game.Settle();
        game.Press("MirrorPanel/faceOff/playerGameBtn");
        game.AwaitScene();
        // The battle is on screen but has not been seen to its end, so the title must still be
        // kept back.
        Assert.False(game.Player.Sees("Title Raised!"));
        // Ends the view at once instead of playing the battle out. The title may appear after the
        // result panel is closed, within ten steps of 0.05.
        PvpScheduler.Instance!.View.OnEndGame();
        game.Settle();
        game.Player.Click("PvpBattleResultPanel/buttons/closeBtn");
        game.App.Step(10, 0.05f);
        Assert.Equal(isRaised, game.Player.Sees("Title Raised!"));
    }

    /// <summary>The server has the report, and the title is there, before anything of the battle is seen.</summary>
    [Fact]
    public void NobodyLearnsFromHisPowerHowTheBattleWillEnd()
    {
        game.Press("MirrorPanel/faceOff/playerGameBtn");
        game.AwaitScene();
        // Twenty steps of 0.1 bring the battle well under way before the counting is looked at.
        game.App.Step(20, .1f);
        Assert.False(NewCombatWnd.IsCounting);
    }
}
