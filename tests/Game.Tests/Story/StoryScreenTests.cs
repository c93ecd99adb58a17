using System.Numerics;

namespace Sixways.Game.Tests.Story;

public sealed class StoryScreenTests : IDisposable
{
    private const string Map = "StoryMapPanel", Chooser = "StoryWaveChoosePanel", Rewards = "StoryLimitStartRewardPanel";

    private readonly TestGame game = new();

    private static StoryManager Story => StoryManager.Instance;

    private static int Page => UIManager.Find<StoryMapController>()!.Object.Below<StoryPageCtrl>()!.CurChapterID;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(2, 40, 2)]
    [InlineData(2, 200, 1)]
    [InlineData(1, 200, 1)]
    [InlineData(1, -200, 2)]
    [InlineData(2, -200, 2)]
    public void ASwipeTurnsOnePageOfThoseThatAreOpen(int from, int way, int to)
    {
        OpenMap("pass 1 10");
        if (from == 1)
            Click($"{Map}/lastPage");
        game.Player.Drag(new Vector2(640, 600), new Vector2(640 + way, 600));

        Assert.Equal(from == 2 && way < 0, game.Player.Sees("Finish this road"));
        game.Settle();
        Assert.Equal(to, Page);
        Click($"{Map}/{to}_1/plate");
        Assert.Equal($"Level {to}-1", game.Player.Text($"{Chooser}/chapterTitle"));
    }

    [Fact]
    public void WhatIsLockedSaysWhy()
    {
        OpenMap("level 15", "pass 1 5", "pass 1 5 2");
        game.Player.Click($"{Map}/1_7/plate");
        Assert.True(game.Player.Sees("before this one"));
        game.Player.Click($"{Map}/tabs/2");
        Assert.True(game.Player.Sees("1-5-1 on Hard and reach player level 30"));
        Click($"{Map}/tabs/1");
        game.Player.Click($"{Map}/1_6/plate");

        Assert.True(game.Player.Sees("Clear level 1-6 on Normal"));
        Assert.False(GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy, 1, 1, 6, 2));
        Assert.Null(UIManager.Find<StoryWaveChooseController>());
    }

    [Fact]
    public void TheMapTurnsToARoadThatHasJustOpenedAndKeepsItsDifficulty()
    {
        OpenMap("level 15", "pass 1 9");
        Click($"{Map}/1_10/plate");
        game.Console("pass 1 10");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy, 2, 1, 1, 1);
        game.Settle();
        Click($"{Chooser}/close");

        Assert.Null(UIManager.Find<StoryWaveChooseController>());
        Assert.Equal((2, 1), (Page, Story.curChapterLevel));
        Assert.Equal("Progress 2-1-1", game.Player.Text($"{Map}/shceduleDescLab"));
    }

    [Fact]
    public void SweepingAllLeadsToTheDaysRewardAndThenToAReset()
    {
        OpenMap("level 30", "pass 1 2");
        Click($"{Map}/1_2/plate");
        Assert.Equal("Battle 1-2-5", game.Player.Text($"{Chooser}/battleTitle"));
        var stamina = Owned(KnapsackType.Power);
        Click($"{Chooser}/allSweepBtn");
        Click("StorySweepResultPanel/closeBtn");
        Assert.Equal(stamina - 60, Owned(KnapsackType.Power));

        Click($"{Chooser}/getRewardBtn");
        game.CloseDownTo<StoryWaveChooseController>();
        Click($"{Chooser}/getRewardBtn");
        Click("CostConfirmDlg/confirmBtn");
        Assert.Contains("10/10", game.Player.Texts($"{Chooser}/countLab"));

        Click($"{Chooser}/sweepBtn");
        game.Console("mock1Day");
        Assert.Equal(10, Story.GetElitesStoryCount(Story.GetWaveById(110205)!));
    }

    [Fact]
    public void TheRedDotGoesOutWithTheLastReward()
    {
        OpenMap("wait 300000", "pass 1 1");
        var diamonds = Owned(KnapsackType.Diamond);
        Click($"{Map}/1_1/plate");
        foreach (var box in (int[])[1, 2, 3])
        {
            Click($"{Chooser}/box{box}");
            game.CloseDownTo<StoryWaveChooseController>();
        }
        game.CloseDownTo<StoryMapController>();
        Assert.True(Story.ShowRed());
        Click($"{Map}/storyTargetRewardCtrl/plate");
        Click($"{Rewards}/list/0/getBtn");
        Click("CostConfirmDlg_1/okBtn");

        Assert.False(Story.ShowRed());
        Assert.Equal(diamonds + 30 + 20 - 10, Owned(KnapsackType.Diamond));
    }

    [Fact]
    public void ABoxThatTheServerKnowsAsTakenIsShownAsTaken()
    {
        OpenMap("pass 1 1");
        Click($"{Map}/1_1/plate");
        game.Server.Running.Faults.AnswerWithStatus(NetProtocol.ON_GET_CHAPTER_RE, StoryStanding.BoxIsTaken);
        Click($"{Chooser}/box2");

        Assert.Equal((false, true), (Story.IsRec(1101, 1), Story.IsRec(1101, 2)));
    }

    [Fact]
    public void TheChooserLeadsToTheBattleAndIsReadyForTheNextAfterIt()
    {
        OpenMap("pass 1 1");
        Click($"{Map}/1_2/plate");
        Click($"{Chooser}/fightBtn");
        game.AwaitScene();
        Assert.Equal((110201, true), (Story.GetCurStoryChapterWaveId(), SVSceneManager.GetInstance().GetCurrentScene().IsBattleScene()));

        game.Change(player => LocalServer.StoryProgress.Win(player, Story.GetWaveById(110201)!, 2));
        WQMsgDispatcher.FireMsg(SceneEvent.REFRESH_STORY_SCHEDULE);
        BattleManager.Instance.OnQuitGame();
        game.Settle();
        Click($"{Chooser}/fightBtn");

        Assert.Equal(110202, Story.GetCurStoryChapterWaveId());
    }

    private static int Owned(int item) => KnapsackManager.Instance.GetItemNum(item);

    private void OpenMap(params string[] before)
    {
        game.Enter(before: before);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy);
        game.Settle();
    }

    private void Click(string path)
    {
        game.Player.Click(path);
        game.AwaitReplies();
        game.Settle();
    }
}
