/*
 * Plays the line-up page by dragging heroes between the list and the numbered pits, and compares
 * the pits with what TeamChapterManager has saved. Open shows the page for one play, Drag and
 * Press work on paths below it, and On and InList read who stands where. A pit's number counts
 * from 1, while the saved formation counts from 0, so pit 2 is found at index 1.
 */
using Sixways.Game.Tests.App;
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Teams;

public sealed class LineUpTests : IDisposable
{
    private const string Screen = "TeamEmbattlePanel";

    private readonly TestGame game = new TestGame().Enter(advanced: true);

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Only for a play that has a saved line-up, since without one the manager returns null.
    /// </summary>
    private static IReadOnlyList<int> Saved(int play) => TeamChapterManager.Instance.GetChaptersBattleFormationInfo(play)!;

    [Fact]
    public void HeroesAreDraggedToTheirPlacesAndStandThereAfterTheNextLogin()
    {
        Open(PvpPlayId.Arena);
        // Read before any drag, because a hero who leaves the list lets the next one move up. That
        // is why both drags below start from row 0.
        var (first, second) = (InList(0), InList(1));
        Drag("endless/0", "pit1");
        Drag("endless/0", "pit7");
        Assert.Equal((first, second), (On(1), On(7)));
        // A hero dropped on a taken pit changes places with the one who stands there.
        Drag("pit1/heroItem", "pit7");
        Assert.Equal((second, first), (On(1), On(7)));
        // After the swap pit 7 holds the first hero and pit 1 the second. The first goes to pit 2,
        // and the second goes back to the top of the list.
        Drag("pit7/heroItem", "pit2");
        Drag("pit1/heroItem", "listArea");
        Assert.Equal((0, first, 0, second), (On(1), On(2), On(7), InList(0)));
        Press("saveEmbattleBtn");
        Assert.Null(UIManager.Find<TeamEmbattleController>());
        Assert.Equal(first, Saved(PvpPlayId.Arena)[1]);

        // A new login makes the page show what the server has kept, not what the old client
        // remembered.
        game.Reopen().Enter(advanced: true);
        Open(PvpPlayId.Arena);
        Assert.Equal(first, On(2));
        Assert.Null(TeamChapterManager.Instance.GetChaptersBattleFormationInfo(PvpPlayId.Mine));
    }

    [Fact]
    public void OneKeyTakesTheStrongestAndOneMoreIsRefusedUnlessTheyReplaceSomebody()
    {
        Open(PvpPlayId.Arena);
        // Takes the order of the manager's list as the order of strength.
        var strongest = HeroManager.Instance.GetHeroInfoList().Select(hero => hero.heroId).ToList();
        Press("oneEmbattleBtn");
        // The six strongest fill the pits in this order: the first of each group of five, then the
        // second of each.
        Assert.Equal(strongest[..6], new[] { 1, 6, 11, 2, 7, 12 }.Select(On));
        // The line-up is already saved, though the save button was not pressed.
        Assert.Equal(strongest[0], Saved(PvpPlayId.Arena)[0]);
        Drag("endless/0", "pit3");
        Assert.True(game.Player.Sees(LanguageTool.GetText(LanguageConstant.TEAM_EMBATTLE_FULL_NEMBER)));
        Assert.Equal(0, On(3));
        Drag("endless/0", "pit5");
        Assert.Equal(0, On(5));
        // A taken pit accepts the seventh hero, because the number stays at six. The one he
        // replaces goes to the top of the list.
        Drag("endless/0", "pit1");
        Assert.Equal((strongest[6], strongest[0]), (On(1), InList(0)));
    }

    [Fact]
    public void EachTeamNeedsAHero()
    {
        Open(PvpPlayId.CampTrial);
        Drag("endless/0", "pit1");
        // Pits 1 and 6 belong to different teams. With only the first filled the save is refused
        // and the page stays open, so the next drag can put it right.
        Press("saveEmbattleBtn");
        Assert.True(game.Player.Sees(LanguageTool.GetText(LanguageConstant.TEAM_NO_HAVE_HERO)));
        Drag("endless/0", "pit6");
        Press("saveEmbattleBtn");
        Assert.Null(UIManager.Find<TeamEmbattleController>());
    }

    /// <summary>A play needs a line-up, and one press makes it.</summary>
    [Theory]
    [InlineData(PvpPlayId.Arena)]
    [InlineData(PvpPlayId.Mine)]
    [InlineData(PvpPlayId.Mirror)]
    [InlineData(PvpPlayId.MagicTower)]
    [InlineData(PvpPlayId.SocietyWar)]
    [InlineData(PvpPlayId.CampTrial)]
    public void NobodyLeavesThePageWithoutALineUp(int play)
    {
        // Without a line-up the answer is no, and isOpen makes the call open the page as well.
        Assert.False(TeamChapterManager.Instance.IsEmBattle(play, isOpen: true, camp: 0));
        // The same text is shown once at a time.
        game.App.Step(15, 0.1f);
        Assert.All(Interface.Find($"{Screen}/plan")!.Get<LineUpPlan>()!.pits, static pit => Assert.Equal(0, pit.heroId));
        Press("close");
        Assert.True(game.Player.Sees(LanguageTool.GetText(LanguageConstant.TEAM_EMBATTLE_NOT_HERO)));
        // One press fills the pits and saves them, so the next close is let through.
        Press("oneEmbattleBtn");
        Press("close");
        Assert.Null(UIManager.Find<TeamEmbattleController>());
        Assert.True(TeamChapterManager.Instance.IsEmBattle(play, isOpen: true, camp: 0));
    }

    [Fact]
    public void WhatWasChangedIsKeptOnlyWithTheButton()
    {
        Open(PvpPlayId.Arena);
        Drag("endless/0", "pit1");
        Press("saveEmbattleBtn");
        var saved = Saved(PvpPlayId.Arena);
        Open(PvpPlayId.Arena);
        // Moves the hero but leaves without saving, so the formation read before must still be the
        // saved one.
        Drag("pit1/heroItem", "pit2");
        Press("close");
        Assert.Null(UIManager.Find<TeamEmbattleController>());
        Assert.Equal(saved, Saved(PvpPlayId.Arena));
    }

    [Fact]
    public void FewHeroesAreSharedAmongTheTeams()
    {
        var two = HeroManager.Instance.GetHeroInfoList().Take(2).Select(hero => hero.heroId).ToList();
        game.Change(player => player[Roster.Heroes].RemoveAll(hero => !two.Contains(hero.GetInt("heroId"))));
        // The heroes were removed on the server, so the client has to start again to load the
        // shorter list.
        game.Reopen();
        game.Start().WalkIntoTown();
        Open(PvpPlayId.CampTrial);
        Press("oneEmbattleBtn");
        // One hero goes to the first pit of each team. Both in the first team would leave the
        // other empty.
        Assert.Equal(two, new[] { 1, 6 }.Select(On));
        Assert.Equal(two[0], Saved(PvpPlayId.CampTrial)[0]);
    }

    [Theory]
    [InlineData(PvpPlayId.Arena)]
    [InlineData(PvpPlayId.CampTrial)]
    [InlineData(PvpPlayId.SocietyWar)]
    public void ThePowerOnTheScreenIsThePowerThatFights(int play)
    {
        Open(play);
        Press("oneEmbattleBtn");
        // Adds up the power of the attacking teams in the document that the server would build for
        // a battle of this play, so the page is checked against the fight and not against its own
        // sum.
        var fights = game.Server.Running.Read(
            player => CampBattles.Document(player.Turn, play, CampTeams.Of(player, play), [])["attack"]["playerList"]
                .Sum(team => team.GetLong("battleSword")),
            PlayerInfo.Instance.GpId);
        Assert.Equal($"{fights:N0}", Interface.Find($"{Screen}/sword")!.Get<Fact>()!.Value);
    }

    /// <summary>
    /// The hero's id, or 0 when the pit is empty.
    /// </summary>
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
