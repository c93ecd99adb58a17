using static BaseEntity.Types;

namespace Sixways.Game.Story;

/// <summary>Another sweep of the battle that has just been swept.</summary>
/// <param name="Begin">Sends the command, and lets this button wait for it.</param>
public sealed record SweepAgain(IReadOnlyList<CostInfo> Price, Action<Button> Begin);

/// <summary>What a sweep has brought, and how far the player now is with the items that were looked for.</summary>
public sealed class StorySweepResultController : UIComponent
{
    private const string GUI_PATH = "StorySweepResultPanel";

    private static readonly BagType[] LookedFor = [BagType.HeroFragment, BagType.RuneFragment, BagType.Rune, BagType.Material];

    private RewardRow rewardList = null!;
    private UIEndlessList hasList = null!;
    private SceneObject hasObj = null!;
    private PriceButton againBtn = null!;
    private SweepAgain? again;

    static StorySweepResultController() => RunState.OnReset(() => ShowHasItems = false);

    /// <summary>The player has come by a link that looks for an item.</summary>
    public static bool ShowHasItems { get; set; }

    /// <param name="again">None once the day's fights are used up.</param>
    public static StorySweepResultController Create(JsonValue reply, DropEntity? drop, SweepAgain? again = null) => CreateWithChaos(
        NetReceiveManager.ExtractCommand(NetCall.ON_SWEEP_REWARD, reply)?[NetStatus.DATA] ?? JsonValue.Array(), drop, again);

    /// <summary>The window of the sweep before stays, and shows what this one has brought.</summary>
    public static StorySweepResultController CreateWithChaos(JsonValue rewards, DropEntity? drop, SweepAgain? again = null)
    {
        var former = UIManager.Find<StorySweepResultController>();
        former?.LetGo();
        var result = former ?? Create<StorySweepResultController>(GUI_PATH);
        result.Init(rewards, drop, again);
        return result;
    }

    public override void End()
    {
        if (IsClosed)
            return;
        LetGo();
        base.End();
        GotoFucManager.Instance.DequeueFunc();
    }

    protected override void DrawState()
    {
        againBtn.Object.Active = again is not null;
        againBtn.Show(again?.Price ?? []);
    }

    private void Init(JsonValue rewards, DropEntity? drop, SweepAgain? next)
    {
        again = next;
        Stale();
        rewardList.Show(RewardTip.TransformToReward(rewards));
        rewardList.LeapOut();
        var wanted = (drop?.DropInfo ?? []).Select(entry => entry.Type).Where(IsWanted).ToList();
        hasObj.Active = ShowHasItems && wanted.Count > 0;
        if (hasObj.Active)
            hasList.Show(wanted, (KnapsackItemCtr icon, int item) => icon.InitWithFormat(item, Needed(item), showIsEnough: true));
    }

    /// <summary>What has been seen flies to the bag.</summary>
    private void LetGo() => GoodsFlight.Launch(rewardList.Object.All<KnapsackItemCtr>());

    private void OnAgain() => again?.Begin(againBtn);

    private static int Needed(int item) => (int)(StoryManager.Instance.GetStortSweepBgKanpItem(item) ?? 0);

    private static bool IsWanted(int item) => StoryManager.Instance.GetStortSweepBgKanpItem(item) != null
        && LookedFor.Contains((BagType)KnapsackManager.Instance.GetItemBagType(item));
}
