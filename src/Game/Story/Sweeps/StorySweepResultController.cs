using static BaseEntity.Types;

namespace Sixways.Game.Story;

/// <summary>The sweep with which a player can go on from what the last one has brought.</summary>
/// <param name="Battle">As the player reads it: "2-4-3".</param>
/// <param name="Price">Of one sweep.</param>
/// <param name="Begin">Sends the command, and lets this button wait for it.</param>
public sealed record SweepAhead(string Battle, IReadOnlyList<CostInfo> Price, int Times, Action<Button> Begin);

/// <summary>
/// What a sweep has brought, and how far the player now is with the items that were looked for. One press leads to the next sweep.
/// </summary>
public sealed class StorySweepResultController : UIComponent
{
    private const string GUI_PATH = "StorySweepResultPanel";

    private static readonly BagType[] LookedFor = [BagType.HeroFragment, BagType.RuneFragment, BagType.Rune, BagType.Material];

    private RewardRow rewardList = null!;
    private UIEndlessList hasList = null!;
    private SceneObject hasObj = null!;
    private PriceButton nextBtn = null!;
    private SweepAhead? ahead;
    private List<RewardInfo> brought = [];

    static StorySweepResultController() => RunState.OnReset(() => ShowHasItems = false);

    /// <summary>The player has come by a link that looks for an item.</summary>
    public static bool ShowHasItems { get; set; }

    public static StorySweepResultController Create(JsonValue reply, DropEntity? drop, SweepAhead? ahead = null) => CreateWithChaos(
        NetReceiveManager.ExtractCommand(NetCall.ON_SWEEP_REWARD, reply)?[NetStatus.DATA] ?? JsonValue.Array(), drop, ahead);

    /// <summary>The window of the sweep before stays, and shows what this one has brought.</summary>
    public static StorySweepResultController CreateWithChaos(JsonValue rewards, DropEntity? drop, SweepAhead? ahead = null)
    {
        var former = UIManager.Find<StorySweepResultController>();
        former?.LetGo();
        var result = former ?? Create<StorySweepResultController>(GUI_PATH);
        result.Init(rewards, drop, ahead);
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

    /// <summary>Also shows what the same press has brought besides the sweep.</summary>
    public void TakeIn()
    {
        if (this.Alive() && !IsClosed && GoodsCloud.TakeBack() is [_, ..] more)
            rewardList.Show(brought = [.. brought.Concat(more).Heaped()]);
    }

    protected override void DrawState()
    {
        nextBtn.Object.Active = ahead is not null;
        if (ahead is null)
            return;
        nextBtn.Text = LanguageTool.GetText("sweep_next", ahead.Battle);
        nextBtn.Show(ahead.Price, ahead.Times);
    }

    private void Init(JsonValue rewards, DropEntity? drop, SweepAhead? next)
    {
        ahead = next;
        Stale();
        rewardList.Show(brought = RewardTip.TransformToReward(rewards));
        rewardList.LeapOut();
        var wanted = (drop?.DropInfo ?? []).Select(entry => entry.Type).Where(IsWanted).ToList();
        hasObj.Active = ShowHasItems && wanted.Count > 0;
        if (hasObj.Active)
            hasList.Show(wanted, (KnapsackItemCtr icon, int item) => icon.InitWithFormat(item, Needed(item), showIsEnough: true));
    }

    /// <summary>What has been seen flies to the bag.</summary>
    private void LetGo() => GoodsFlight.Launch(rewardList.Object.All<KnapsackItemCtr>());

    private void OnNext() => ahead?.Begin(nextBtn);

    private static int Needed(int item) => (int)(StoryManager.Instance.GetStortSweepBgKanpItem(item) ?? 0);

    private static bool IsWanted(int item) => StoryManager.Instance.GetStortSweepBgKanpItem(item) != null
        && LookedFor.Contains((BagType)KnapsackManager.Instance.GetItemBagType(item));
}
