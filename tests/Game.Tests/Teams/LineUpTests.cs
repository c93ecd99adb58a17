using Sixways.Game.Tests.App;
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Teams;

public sealed class LineUpTests : IDisposable
{
    private const string Screen = "TeamEmbattlePanel";

    private readonly TestGame game = new TestGame().Enter(advanced: true);

    public void Dispose() => game.Dispose();

    private static IReadOnlyList<int> Saved(int play) => TeamChapterManager.Instance.GetChaptersBattleFormationInfo(play)!;

    [Fact]
    public void HeroesAreDraggedToTheirPlacesAndStandThereAfterTheNextLogin()
    {
        Open(PvpPlayId.Arena);
        var (first, second) = (InList(0), InList(1));
        Drag("endless/0", "pit1");
        Drag("endless/0", "pit7");
        Assert.Equal((first, second), (On(1), On(7)));
        Drag("pit1/heroItem", "pit7");
        Assert.Equal((second, first), (On(1), On(7)));
        Drag("pit7/heroItem", "pit2");
        Drag("pit1/heroItem", "listArea");
        Assert.Equal((0, first, 0, second), (On(1), On(2), On(7), InList(0)));
        Press("saveEmbattleBtn");
        Assert.Null(UIManager.Find<TeamEmbattleController>());
        Assert.Equal(first, Saved(PvpPlayId.Arena)[1]);

        game.Reopen().Enter(advanced: true);
        Open(PvpPlayId.Arena);
        Assert.Equal(first, On(2));
        Assert.Null(TeamChapterManager.Instance.GetChaptersBattleFormationInfo(PvpPlayId.Mine));
    }

    [Fact]
    public void OneKeyTakesTheStrongestAndOneMoreIsRefusedUnlessTheyReplaceSomebody()
    {
        Open(PvpPlayId.Arena);
        var strongest = HeroManager.Instance.GetHeroInfoList().Select(hero => hero.heroId).ToList();
        Press("oneEmbattleBtn");
        Assert.Equal(strongest[..6], new[] { 1, 6, 11, 2, 7, 12 }.Select(On));
        Assert.Equal(strongest[0], Saved(PvpPlayId.Arena)[0]);
        Drag("endless/0", "pit3");
        Assert.True(game.Player.Sees(LanguageTool.GetText(LanguageConstant.TEAM_EMBATTLE_FULL_NEMBER)));
        Assert.Equal(0, On(3));
        Drag("endless/0", "pit5");
        Assert.True(game.Player.Sees(LanguageTool.GetText("team_embattle_closed")));
        Drag("endless/0", "pit1");
        Assert.Equal((strongest[6], strongest[0]), (On(1), InList(0)));
    }

    [Fact]
    public void EachTeamNeedsAHero()
    {
        Open(PvpPlayId.CampTrial);
        Drag("endless/0", "pit1");
        Press("saveEmbattleBtn");
        Assert.True(game.Player.Sees(LanguageTool.GetText(LanguageConstant.TEAM_NO_HAVE_HERO)));
        Drag("endless/0", "pit6");
        Press("saveEmbattleBtn");
        Assert.Null(UIManager.Find<TeamEmbattleController>());
    }

    /// <summary>A play needs a line-up. Whoever has none finds one at the first press, and leaves with it at the next.</summary>
    [Theory]
    [InlineData(PvpPlayId.Arena)]
    [InlineData(PvpPlayId.Mine)]
    [InlineData(PvpPlayId.Mirror)]
    [InlineData(PvpPlayId.MagicTower)]
    [InlineData(PvpPlayId.SocietyWar)]
    [InlineData(PvpPlayId.CampTrial)]
    public void NobodyIsHeldOnThePageNorLeavesWithoutALineUp(int play)
    {
        Open(play);
        Press("close");
        Assert.True(game.Player.Sees(LanguageTool.GetText(LanguageConstant.TEAM_EMBATTLE_NOT_HERO)));
        Press("close");
        Assert.Null(UIManager.Find<TeamEmbattleController>());
        Assert.Contains(Saved(play), static hero => hero != 0);

        TeamChapterManager.Instance.FightWithLineUp(play, static () => { });
        Assert.Null(UIManager.Find<TeamEmbattleController>());
    }

    [Fact]
    public void WhoeverOnlyWantedToFightLeavesWithOnePress()
    {
        TeamChapterManager.Instance.FightWithLineUp(PvpPlayId.MagicTower, static () => Assert.Fail("Nobody has asked for the fight."));
        game.Settle();
        Press("close");
        Assert.Null(UIManager.Find<TeamEmbattleController>());
    }

    /// <summary>An empty plan can't be kept, so the last one stays.</summary>
    [Fact]
    public void WhatWasChangedIsKeptWithoutTheButton()
    {
        Open(PvpPlayId.Arena);
        Drag("endless/0", "pit1");
        Press("close");
        var hero = Saved(PvpPlayId.Arena)[0];
        Open(PvpPlayId.Arena);
        Drag("pit1/heroItem", "pit2");
        Press("close");
        Assert.Equal([0, hero], Saved(PvpPlayId.Arena).Take(2));
        Open(PvpPlayId.Arena);
        Drag("pit2/heroItem", "listArea");
        Press("close");
        Assert.Null(UIManager.Find<TeamEmbattleController>());
        Assert.Equal([0, hero], Saved(PvpPlayId.Arena).Take(2));
    }

    [Fact]
    public void FewHeroesAreSharedAmongTheTeams()
    {
        var two = HeroManager.Instance.GetHeroInfoList().Take(2).Select(hero => hero.heroId).ToList();
        game.Change(player => player[Roster.Heroes].RemoveAll(hero => !two.Contains(hero.GetInt("heroId"))));
        game.Reopen();
        game.Start().WalkIntoTown();
        Open(PvpPlayId.CampTrial);
        Press("oneEmbattleBtn");
        Assert.Equal(two, new[] { 1, 6 }.Select(On));
        Assert.Equal(two[0], Saved(PvpPlayId.CampTrial)[0]);
    }

    [Fact]
    public void WhoeverHasComeToFightFindsTheStrongestInTheirPlaces()
    {
        Assert.False(TeamChapterManager.Instance.IsEmBattle(PvpPlayId.MagicTower, isOpen: true, camp: 0));
        game.Settle();
        var strongest = HeroManager.Instance.GetHeroInfoList().Take(6).OrderBy(hero => hero.config.Type).Select(hero => hero.heroId);
        Assert.Equal(strongest, new[] { 1, 6, 11, 2, 7, 12 }.Select(On));
        Press("saveEmbattleBtn");
        Assert.Equal(6, Saved(PvpPlayId.MagicTower).Count(hero => hero != 0));
    }

    /// <summary>Whoever has pressed "Challenge" need not press it again once he has said who shall fight.</summary>
    [Theory]
    [InlineData(WndType.Mirror, "MirrorPanel/faceOff/playerGameBtn")]
    [InlineData(WndType.CampTrail, "CampTrialPanel/battleBtn")]
    public void SavingTheMissingFormationLeadsIntoTheFight(WndType page, string fight)
    {
        SaveTheMissingFormation(page, fight);
        game.AwaitScene();
        Assert.NotNull(PvpScheduler.Instance);
        Assert.Null(UIManager.Find<TeamEmbattleController>());
    }

    /// <summary>The tower asks one thing more, so whoever has said who shall fight is asked it without another press.</summary>
    [Fact]
    public void AfterTheMissingFormationTheTowerAsksHowHardTheFightShallBe()
    {
        SaveTheMissingFormation(WndType.MagicTower, "MagicTowerPanel/battleBtn", leadsTo: "Choose a Difficulty");
        Assert.IsType<MagicTowerDifficutyCtrl>(UIManager.GetInstance().PeakUIComponent());
        Assert.False(SVSceneManager.GetInstance().IsLoadingScene());

        // Once is enough: whoever thinks better of it stays on the page.
        game.CloseDownTo<MagicTowerPanelCtrl>();
        game.Settle();
        Assert.IsType<MagicTowerPanelCtrl>(UIManager.GetInstance().PeakUIComponent());
    }

    /// <summary>Presses a page's "Fight" without a line-up, and saves the one that is suggested.</summary>
    private void SaveTheMissingFormation(WndType page, string fight, string leadsTo = "Fight")
    {
        GotoFucManager.Instance.GotoFunctionOfId(page);
        game.AwaitReplies();
        game.Settle();
        game.Press(fight);
        Assert.Equal(leadsTo, game.Player.Text($"{Screen}/saveEmbattleBtn"));
        Press("saveEmbattleBtn");
    }

    [Theory]
    [InlineData(PvpPlayId.Arena)]
    [InlineData(PvpPlayId.CampTrial)]
    [InlineData(PvpPlayId.SocietyWar)]
    public void ThePowerOnTheScreenIsThePowerThatFights(int play)
    {
        Open(play);
        Press("oneEmbattleBtn");
        var fights = game.Server.Running.Read(
            player => CampBattles.Document(player.Turn, play, CampTeams.Of(player, play), [])["attack"]["playerList"]
                .Sum(team => team.GetLong("battleSword")),
            PlayerInfo.Instance.GpId);
        Assert.Equal($"{fights:N0}", Interface.Find($"{Screen}/sword")!.Get<Fact>()!.Value);
    }

    private static int On(int pit) => Interface.Find($"{Screen}/pit{pit}")!.Get<TeamEmbattlePitCtrl>()!.heroId;

    private static int InList(int row) => Interface.Find($"{Screen}/endless/{row}")!.Get<DragTeamController>()!.Hero;

    private void Open(int play)
    {
        TeamEmbattleController.Create(play);
        game.Settle();
    }

    private void Drag(string from, string to)
    {
        game.Player.Drag($"{Screen}/{from}", $"{Screen}/{to}");
        game.App.Step(2);
    }

    private void Press(string button)
    {
        game.Player.Click($"{Screen}/{button}");
        game.AwaitReplies();
        game.Settle();
    }
}
