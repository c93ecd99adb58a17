/*
 * Shows the achievements on one tab for each type, and claims steps and the chest of the points.
 * OnCreated fills the tabs and the types array in the same order, and everything later finds a
 * tab's type by its place. DrawState takes dots, page and chest from TaskManager; the rows call
 * back into Claim with the id of their step. Both sorts of claim end in one private method, which
 * is given the code, the refusal to look for and the way to note it.
 */
namespace Sixways.Game.Player;

/// <summary>What the lord has done anyway: a page a subject, the next step of each chain, and the chest that the points open.</summary>
public sealed class AchieveCtrl : UIRootComponent
{
    private const string PATH = "AchievementPanel";
    private const int HiddenType = 100;

    private TabRail tabs = null!;
    private UIEndlessList achieveGrid = null!;
    private BoxItemController boxIcon = null!;
    private Progress targetValue = null!;
    private int[] types = [];

    private static TaskManager Tasks => TaskManager.Instance;

    private static int Points => KnapsackManager.Instance.GetItemNum(KnapsackType.AchieveScore);

    /// <summary>
    /// An index outside the array gives 0 instead of an exception.
    /// </summary>
    private int CurType => types.ElementAtOrDefault(tabs.Index);

    public static AchieveCtrl Create() => Create<AchieveCtrl>(PATH);

    internal void Claim(int step) =>
        Claim(NetProtocol.ACHIEVE_GET_TASK_REWARD, step, Refused.AchievementClaimed, Tasks.AddAchieveTaskGetedRewards);

    protected override void OnCreated()
    {
        base.OnCreated();
        // HiddenType is dropped before the tabs are made, so that places in this array and on the
        // rail agree. DrawState would otherwise light the wrong tabs.
        types = [.. Tasks.GetAchieveTypes().Where(type => type != HiddenType)];
        foreach (var type in types)
            tabs.Add(LanguageTool.GetText($"achieve_type_{type}"), $"type_{type}");
        boxIcon.SetDel(_ => OnBox());
    }

    protected override void DrawState()
    {
        foreach (var (place, tab) in tabs.Tabs.Index())
            tab.Red = Tasks.GetTypeRed(types[place]);
        DrawPage();
        var box = Tasks.GetCurAchieveBox();
        boxIcon.Object.Active = targetValue.Object.Active = box is not null;
        if (box is null)
            return;
        // The exact score is enough: with a target of 100, 100 points show the chest as reached
        // and 99 as short. OnBox draws the same line between a look at the reward and a claim.
        boxIcon.Init(Points >= box.TargetScore ? BoxItemController.Reached : BoxItemController.Short, box);
        targetValue.Show(Points, box.TargetScore);
    }

    [Function(WndType.Achieve)]
    private static void Open() => Create();

    /// <summary>What can be claimed first, what is finished last; the others keep the order of their chains.</summary>
    private static int Place(AchieveTaskEntity step) => Tasks.GetIsGetedAchieveTask(step.Id) ? 2 : Tasks.IsAchieveReached(step) ? 0 : 1;

    private void OnTab(int tab)
    {
        achieveGrid.ToStart();
        DrawPage();
    }

    private void DrawPage()
    {
        var type = CurType;
        // A chain without a next step is left out before the sorting, because Place reads the
        // step's id.
        var steps = from chain in Tasks.GetTypeTaskIds(type)
            let step = Tasks.GetNextEntity(type, chain)
            where step != null
            orderby Place(step)
            select step;
        achieveGrid.Show([.. steps], (AchieveItemCtrl item, AchieveTaskEntity step) => item.Init(step, this));
    }

    private void OnBox()
    {
        // The chest is looked up anew, since the one that was drawn may have been opened
        // meanwhile.
        if (Tasks.GetCurAchieveBox() is not { } box)
            return;
        if (Points < box.TargetScore)
            ShowRewardCtrl.Create(box.RewardInfo, LanguageTool.GetText("score_reward"));
        else
            Claim(NetProtocol.ACHIEVE_GET_BOX_REWARD, box.Id, Refused.AchievementChestOpened, Tasks.AddAchieveBoxGetedRewards);
    }

    /// <summary>What the server says was claimed before is noted as claimed.</summary>
    private void Claim(int code, int id, int claimedBefore, Action<int> note)
    {
        this.SendOnce(() => new SocketIOCommand(code, null, OnRefused) { ["id"] = id }.Send());

        void OnRefused(JsonValue reply)
        {
            // Other refusals note nothing, so the step or chest can still be claimed. Once a chest
            // is noted, GetCurAchieveBox moves on to the next one.
            if (reply.GetInt(NetStatus.SC) == claimedBefore)
                note(id);
            Stale();
        }
    }
}
