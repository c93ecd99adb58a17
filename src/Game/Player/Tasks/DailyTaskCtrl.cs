/*
 * Draws the day's quests and the chests of their score, reading both from TaskManager at each
 * redraw. A redraw is asked for on a new day, when WatchTheClock sees the meal's state change, and
 * after a refused chest. The claim of a single quest is left to its row.
 */
namespace Sixways.Game.Player;

/// <summary>The quests of the day, handed out by the twin who keeps the inn, and the chests that their score opens.</summary>
public sealed class DailyTaskCtrl : UIComponent
{
    private const string PATH = "DailyTaskPanel";
    private const float KeeperScale = 174;

    private UIEndlessList taskGrid = null!;
    private ScoreTrack boxsCtrl = null!;
    private Widget keeper = null!;
    /// <summary>
    /// The meal's state at the last look of WatchTheClock. It begins as false, so a meal that is
    /// ready when the panel opens causes one more redraw.
    /// </summary>
    private bool hadMeal;

    private static TaskManager Tasks => TaskManager.Instance;

    public static DailyTaskCtrl Create() => Create<DailyTaskCtrl>(PATH);

    protected override void OnCreated()
    {
        base.OnCreated();
        if (PlayerManager.Instance.GetTwinConfig() is { } twin)
            ViewManager.Instance.CreateUIModel(twin.ModelId, keeper.Object, KeeperScale, pathName: "HeroView");
        RedrawOn(Stale, SceneEvent.NEW_DAY_UPDATE);
        // A meal's hours come and go without a word from the server.
        Repeat(1, 1, WatchTheClock);
    }

    protected override void DrawState()
    {
        // Quests above the player's level are left out; the others keep the order that
        // GetDailyTaskConfigs gave them.
        var open = Tasks.GetDailyTaskConfigs().FindAll(row => PlayerInfo.Instance.Level >= row.OpenLevel);
        taskGrid.Show(open, (DailyTaskItemCtrl item, DailyTaskEntity row) => item.SetData(row));
        boxsCtrl.Show(Tasks.GetScore(), Tasks.GetTaskScoreBoxWithType(ScoreBoxType.DailyQuests), Tasks.IsGetedDailyTaskBox);
    }

    [Function(WndType.DailyTask)]
    private static void Open() => Create();

    private void WatchTheClock()
    {
        if (Tasks.IsTaskPhyPower != hadMeal)
            Stale();
        hadMeal = Tasks.IsTaskPhyPower;
    }

    private void OnBox(int box) => boxsCtrl.SendOnce(() =>
        new SocketIOCommand(NetProtocol.TASK_BOX_REWARD, null, reply => OnRefused(reply, box)) { ["id"] = box }.Send());

    private void OnRefused(JsonValue reply, int box)
    {
        // Only this refusal proves that the chest is open already, so only then is it noted as
        // such.
        if (reply.GetInt(NetStatus.SC) == Refused.DailyChestOpened)
            Tasks.AddDailyTaskBoxGetedRewards(box);
        Stale();
    }
}
