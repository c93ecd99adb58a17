namespace Sixways.Game.Welfare;

/// <summary>What each VIP level finds on the counter every day. Its quest of the day pays it, here as well as there.</summary>
[ActivityPage("VIPDailyActContent", EventKind.VipGift)]
public sealed class VipDailyActCtrl : ComAct
{
    private Badge curValueLab = null!;
    private UIEndlessList ItemGrid = null!;

    public override void Refresh()
    {
        var (own, count) = (PlayerInfo.Instance.VipLevel, PlayerManager.Instance.GetVipLevelCount());
        curValueLab.Text = $"{LanguageTool.GetText("vip")} {own}";
        int[] levels = [.. Enumerable.Range(own, Math.Max(0, count - own)), .. Enumerable.Range(0, own)];
        ItemGrid.Show(levels, (VipDailyActItemCtrl item, int level) => item.Show(level));
    }
}

/// <summary>The daily gift of one VIP level: to be taken, or the way to it.</summary>
public sealed class VipDailyActItemCtrl : Component
{
    private Card ground = null!;
    private Label levelLab = null!;
    private RewardPile rewards = null!;
    private Button getBtn = null!, rechargeBtn = null!;
    private SceneObject getedObj = null!;

    public void Show(int level)
    {
        levelLab.Text = $"{LanguageTool.GetText("vip")} {level}";
        rewards.Show(PlayerManager.Instance.GetVipLevelGift(level)?.RewardGift ?? []);
        var own = PlayerInfo.Instance.VipLevel;
        var isReady = level == own && TaskManager.Instance.GetDailyTaskStateOfTaskId(DailyQuestId.VipGift) == TaskState.Complete;
        ground.Chosen = getBtn.Object.Active = isReady;
        rechargeBtn.Object.Active = level > own;
        getedObj.Active = level == own && !isReady;
    }

    private void OnGet() => getBtn.SendOnce(() => TaskManager.Instance.ClaimDaily(DailyQuestId.VipGift));

    private void OnRecharge()
    {
        UIManager.GetInstance().CloseAllUI();
        GotoFucManager.Instance.GotoMainShop(ShopCtrl.Diamond);
    }
}
