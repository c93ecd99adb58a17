/*
 * Shows the rewards of a sweep and, while ShowHasItems is set, a second list with the items being
 * looked for and how many are needed. Create unpacks the server's reply and hands it to
 * CreateWithChaos, which builds the panel and lets Init fill it. ShowHasItems is static, so a
 * search outlasts a single panel until EndSearch or a run reset ends it.
 */
namespace Sixways.Game.Story;

/// <summary>What a sweep has brought, and how far the player now is with the items that were looked for.</summary>
public sealed class StorySweepResultController : UIComponent
{
    private const string GUI_PATH = "StorySweepResultPanel";

    private static readonly BagType[] LookedFor = [BagType.HeroFragment, BagType.RuneFragment, BagType.Rune, BagType.Material];

    private RewardRow rewardList = null!;
    private UIEndlessList hasList = null!;
    private SceneObject hasObj = null!;

    static StorySweepResultController() => RunState.OnReset(() => ShowHasItems = false);

    /// <summary>The player has come by a link that looks for an item.</summary>
    public static bool ShowHasItems { get; set; }

    /// <summary>The player leaves the battles to which the link has led.</summary>
    public static void EndSearch()
    {
        ShowHasItems = false;
        StoryManager.Instance.SetStorySweepBag(null);
    }

    public static StorySweepResultController Create(JsonValue reply, DropEntity? drop) =>
        CreateWithChaos(GameUtil.GetServerJsonToData(reply, NetCall.ON_SWEEP_REWARD) ?? JsonValue.Array(), drop);

    public static StorySweepResultController CreateWithChaos(JsonValue rewards, DropEntity? drop)
    {
        var result = Create<StorySweepResultController>(GUI_PATH);
        result.Init(rewards, drop);
        return result;
    }

    public override void End()
    {
        // A call on a closed panel stops here, so it does not take another function from the
        // GotoFucManager queue.
        if (IsClosed)
            return;
        base.End();
        GotoFucManager.Instance.DequeueFunc();
    }

    private void Init(JsonValue rewards, DropEntity? drop)
    {
        rewardList.Show(RewardTip.TransformToReward(rewards));
        rewardList.LeapOut();
        // Without a drop this list is empty, and hasObj stays hidden even during a search.
        var wanted = (drop?.DropInfo ?? []).Select(entry => entry.Type).Where(IsWanted).ToList();
        hasObj.Active = ShowHasItems && wanted.Count > 0;
        if (hasObj.Active)
            hasList.Show(wanted, (KnapsackItemCtr icon, int item) => icon.InitWithFormat(item, Needed(item), showIsEnough: true));
    }

    /// <summary>
    /// The items shown have passed IsWanted, so 0 applies only when the bag has changed in between.
    /// </summary>
    private static int Needed(int item) => (int)(StoryManager.Instance.GetStortSweepBgKanpItem(item) ?? 0);

    private static bool IsWanted(int item) => StoryManager.Instance.GetStortSweepBgKanpItem(item) != null
        && LookedFor.Contains((BagType)KnapsackManager.Instance.GetItemBagType(item));
}
