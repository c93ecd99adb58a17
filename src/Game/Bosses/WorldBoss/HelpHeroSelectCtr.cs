namespace Sixways.Game.Bosses;

/// <summary>Whose heroes can be borrowed, and who has lent the most popular ones.</summary>
public sealed class HelpHeroSelectCtr : Component
{
    private SubTabs helpTabs = null!;
    private SceneObject offers = null!, lenders = null!;
    private UIEndlessList list = null!, rankList = null!;
    private PriceButton refreshBtn = null!;
    private string chosen = "";

    /// <summary>The id of whoever is asked for help; empty for nobody.</summary>
    public string Chosen => Boss.Helpers.Any(helper => helper.GpId == chosen) ? chosen : "";

    private static WorldBossManager Boss => WorldBossManager.Instance;

    /// <summary>The helper has been asked along: for the next fight the player chooses anew.</summary>
    public void Forget() => chosen = "";

    public void Draw()
    {
        (offers.Active, lenders.Active) = (helpTabs.Index == 0, helpTabs.Index == 1);
        list.Show(Boss.Helpers, (HelpHeroSelectItem item, LentHero helper) => item.Init(helper, helper.GpId == Chosen, OnChoose));
        rankList.Show(Boss.Lenders, (RankRow row, LentHero lender) =>
        {
            (row.Rank, row.Text) = (lender.Rank, Label.Plain(lender.OwnerName));
            (row.Head, row.Value) = (GameUtil.GetHeroIcon(lender.Hero.Id), $"{lender.Taken:N0}");
            row.Note = $"{GameUtil.GetHeroName(lender.Hero.Id)}, "
                + $"{LanguageTool.GetText("battle_combat")} {GameUtil.GetAmountText(lender.BattleSword)}";
            row.Own = lender.GpId == PlayerInfo.Instance.GpId;
        });
        if (GlobalConfig.Instance.worldBossAssistRefreshCost is [var price, ..])
            refreshBtn.Show(price.Type, price.Num);
        refreshBtn.Grey = !Boss.IsOpenTime();
    }

    private void OnHelpTab(int page) => Draw();

    /// <summary>A second tap takes the choice back.</summary>
    private void OnChoose(LentHero helper)
    {
        if (!Boss.IsOpenTime())
            return;
        chosen = helper.GpId == Chosen ? "" : helper.GpId;
        Draw();
    }

    private void OnRefreshHelpers()
    {
        if (!refreshBtn.Grey && KnapsackManager.Instance.IsCostEnough(GlobalConfig.Instance.worldBossAssistRefreshCost))
            refreshBtn.SendOnce(() => Boss.LoadHelpers(isPaid: true));
    }
}
