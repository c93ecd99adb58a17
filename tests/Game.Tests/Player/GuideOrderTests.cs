namespace Sixways.Game.Tests.Player;

/// <summary>A new player who does things in another order than the guides expect still hears what helps him, and nothing else.</summary>
public sealed class GuideOrderTests : IDisposable
{
    private readonly TestGame game = new() { HasGuides = true };
    private readonly GuideFollower guides;

    public GuideOrderTests() => guides = new(game);

    public void Dispose() => game.Dispose();

    [Fact]
    public void WhoLeavesTheFirstBattleIsShownTheRoad()
    {
        game.Enter();
        game.App.Until(() => GuideManager.Instance.IsGuiding());
        guides.Follow();
        game.App.Until(() => FightWnd.Instance is not null, 30);

        game.Reopen().Enter();

        game.App.Until(() => Interface.Find("Panel_NewGuide/guide_view_point1/mFocus") is { ActiveInTree: true });
        game.Press("Panel_NewGuide/guide_view_point1/mFocusCollider");
        Assert.NotNull(UIManager.Find<StoryMapController>());
    }

    [Fact]
    public void WhoCallsAtTheAltarBeforeHeIsSentThereHearsOfTheChests()
    {
        game.Enter(before: ["level 3", "pass 1 1", "guides 310"]);

        new Newcomer(game).CallForFree();

        Assert.Equal([330], Heard());
    }

    [Fact]
    public void NobodySpeaksOfAChestThatIsOpen()
    {
        game.Enter(before: ["level 3", "pass 1 1", "guides 320"]);
        StoryManager.Instance.TakeBox(1101, 1);
        game.Console("give 70010 1");

        Assert.Empty(Heard());
    }

    /// <summary>He may be in a battle before Fenna has said her last word on the map, and come home from a defeat.</summary>
    [Fact]
    public void WhoHasBeenShownTheMapIsNotSentThereAgain()
    {
        const int Fenna = 442, Map = 1, LastWord = 3;
        var guide = BaseGuideDataManager.Instance;
        game.Enter(before: ["level 6", "pass 1 2", "guides 410", "setMainlineId 5"]);
        game.App.Until(() => guide.GetTaskData()?.Id == Fenna && Interface.Find("Panel_NewGuide/NewGuide_Dialog/mBtn") is not null);
        game.App.Step(15, 0.1f);
        game.Player.Click(new Vector2(640, 300));
        game.App.Until(() => guide.GetStep() == Map && Interface.Find("Panel_NewGuide/guide_view_point1/mFocus") is { ActiveInTree: true });
        game.Press("Panel_NewGuide/guide_view_point1/mFocusCollider");
        game.App.Until(() => guide.GetStep() == LastWord);

        MainScene.Load();
        game.AwaitScene();
        game.CloseDownTo<MainCtrl>();
        GuideInterface.Instance.Choose();
        game.App.Step(20, 0.1f);

        Assert.NotEqual(Fenna, guide.GetTaskData()?.Id);
    }

    /// <summary>The mailbox opens at the newest letter, and that one has none.</summary>
    [Fact]
    public void TheParcelIsFoundThoughItLiesInAnOlderLetter()
    {
        game.Enter(before: ["level 12", "pass 1 5", "letter knight", "letter table", "guides 470", "setMainlineId 9"]);

        Assert.Equal([480], Heard());
        Assert.True(TaskManager.Instance.IsMainQuestDone());
    }

    /// <summary>Comes to a quiet town and does what is asked there, until nobody has more to say.</summary>
    private List<int> Heard()
    {
        int before;
        do
        {
            before = guides.Heard.Count;
            game.CloseDownTo<MainCtrl>();
            game.AwaitReplies();
            GuideInterface.Instance.Choose();
            game.Settle();
            guides.Follow();
        }
        while (guides.Heard.Count > before);
        return guides.Heard;
    }
}
