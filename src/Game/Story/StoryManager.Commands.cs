namespace Sixways.Game.Story;

// What the story's screens ask of the server. Progress and counts come back as pushes, before the callbacks run.
public sealed partial class StoryManager
{
    /// <summary>Asks for the wave's line-up, and goes to its battle.</summary>
    public void EnterBattle(StoryChapterWaveEntity wave)
    {
        battleStoryChapterWaveEntity = curStoryChapterWaveConfig = wave;
        var command = About(wave, new(NetProtocol.ON_LOAD_EMBATTLE_INFO, Open));
        command.BlockType = BlockType.BlockAndMask;
        // A server may want to know who has been led here, and the guide's step says what for.
        if (GuideManager.Instance.IsGuiding())
            command["isGuide"] = BaseGuideDataManager.Instance.GetCurStepData()?.GetGameIntByKey("isEmbattle") ?? 0;
        command.Send();

        void Open(JsonValue reply) => BattleManager.Instance.Open(PlanOf(wave), reply);
    }

    /// <summary>What it has brought is shown, even to whoever has left the page by then.</summary>
    public void Sweep(StoryChapterWaveEntity wave, int count)
    {
        var command = Rewarding(null, NetProtocol.ON_STORY_SWEEP, ShowRewards);
        command["sweepCount"] = count;
        About(wave, command).Send();

        void ShowRewards(JsonValue reply) => SVSceneManager.WhenThere(
            () => StorySweepResultController.Create(reply, GetDropEntityById(wave.RewardDropId)));
    }

    /// <summary>Takes the reward for using up today's fights.</summary>
    public void TakeWaveReward(Component owner, StoryChapterWaveEntity wave) =>
        About(wave, Rewarding(owner, NetProtocol.ON_GET_CHAPTER_WAVE_REWARD)).Send();

    public void TakeBox(int chapterKey, int box, Action<JsonValue>? taken = null, Action? refused = null)
    {
        new SocketIOCommand(NetProtocol.ON_GET_CHAPTER_RE, taken, OnRefused)
        {
            ["parentId"] = chapterKey,
            ["rewardNo"] = box,
        }.Send();

        void OnRefused(JsonValue reply)
        {
            if (reply.GetInt("sc") == Refused.StarChestOpened)
                AddChapterRec(chapterKey, box);
            refused.Call();
        }
    }

    /// <summary>Takes the reward for all stars; the server charges for one that was won too late.</summary>
    public void TakeChapterReward(StoryChapterEntity level) =>
        new SocketIOCommand(NetProtocol.ON_GET_CHAPTER_REWARD, AnnounceReward, EndDelay) { ["parentId"] = level.GetParentId() }.Send();

    /// <summary>Offers to bring a wave's fights back, and does so when the player agrees.</summary>
    /// <param name="button">Waits for the answer.</param>
    public void OnResetFightCount(Component button, StoryChapterWaveEntity wave)
    {
        var (title, text) = (LanguageTool.GetText("reset_title"), LanguageTool.GetText("reset_context"));
        if (GlobalConfig.Instance.eliteChapterResetCost.Count == 0)
            ConfirmDlg.CreateTwo(Reset, null, title, text);
        else
            CostConfirmDlg.Create(KnapsackType.Diamond, GetCostNum(wave), Reset, null, title, text);

        void Reset() => button.SendOnce(About(wave, new(NetProtocol.ON_RESET_FIGHT_COUNT)).Send);
    }

    private static SocketIOCommand About(StoryChapterWaveEntity wave, SocketIOCommand command)
    {
        (command["id"], command["parentId"]) = (wave.Id, wave.ParentId);
        return command;
    }

    /// <summary>A command whose rewards are shown first: the popup of a level that they bring waits in the queue.</summary>
    private static SocketIOCommand Rewarding(Component? owner, int code, Action<JsonValue>? rewarded = null)
    {
        PlayerInfo.Instance.IsDelay = true;
        return new(owner, code, OnRewarded, EndDelay);

        void OnRewarded(JsonValue reply)
        {
            EndDelay(reply);
            rewarded.Call(reply);
        }
    }

    private static void AnnounceReward(JsonValue reply) => WQMsgDispatcher.FireMsg(SceneEvent.STORY_FULL_START_GET_REWARD);

    private static void EndDelay(JsonValue reply) => PlayerInfo.Instance.IsDelay = false;
}
