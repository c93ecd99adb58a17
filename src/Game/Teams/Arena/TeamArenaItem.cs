/*
 * Shows one team size with its reward, double-reward hours and remaining fights, and sells more
 * fights. The parent TeamArenaCtrl calls Show with the chosen size, and a click goes back to it
 * through OnSelectItem. Limits and prices are read from TeamArenaRules for mPlayId, counts from
 * TeamChapterManager, so the card holds no state of its own beyond that id.
 */
namespace Sixways.Game.Teams;

/// <summary>One size of the team arena: what a victory gives, when it gives double, and how many fights are left.</summary>
public sealed class TeamArenaItem : Component
{
    private const float RestingAlpha = .7f;

    /// <summary>Set by the template.</summary>
    public int mPlayId;

    private PictureCard card = null!;
    private Label tip = null!;
    private RewardRow rewardGrid = null!;
    private Fact remainValue = null!;
    private IconButton addBtn = null!;

    private static TeamChapterManager Teams => TeamChapterManager.Instance;

    private TeamArenaRules Rules => TeamArenaRules.Of(GlobalConfig.Instance, mPlayId);

    /// <summary>
    /// Any id other than five against five is counted as three against three.
    /// </summary>
    private int Bought => mPlayId == PvpPlayId.TeamArena5V5 ? Teams.TeamArena5V5BoughtCount : Teams.TeamArena3V3BoughtCount;

    /// <summary>"20:00-21:00"; empty unless four numbers say it.</summary>
    public static string GetDoubleTime(IReadOnlyList<int> times) =>
        times is [var hour, var minute, var endHour, var endMinute, ..] ? $"{hour:00}:{minute:00}-{endHour:00}:{endMinute:00}" : "";

    /// <param name="chosen">The other one steps back; 0 as long as the player has not chosen.</param>
    public void Show(int chosen)
    {
        card.Text = LanguageTool.GetText($"team_arena_{mPlayId}");
        (card.Chosen, card.Alpha) = (chosen == mPlayId, chosen == 0 || chosen == mPlayId ? 1 : RestingAlpha);
        var window = GetDoubleTime(Rules.DoubleTime);
        tip.Text = $"{LanguageTool.GetText("battle_double_reward")} [{Palette.Honey.Hex}]{window}[-]";
        rewardGrid.Show(Rules.Reward);
        // Grey when no purchase is left, or while at least the free number of fights remains. With
        // 3 free fights, 3 left makes it grey and 2 left does not. AddCount checks the same two
        // limits.
        addBtn.Grey = Bought >= Rules.Prices.Count || Teams.FightsLeft(mPlayId) >= Rules.Free;
        // A count below zero is shown as 0.
        remainValue.Value = $"{Math.Max(0, Teams.FightsLeft(mPlayId))}";
    }

    private void OnClickBtn()
    {
        // A closed arena cannot be chosen; the check itself tells the player why. The card must
        // hang somewhere below a TeamArenaCtrl, or the lookup fails.
        if (Teams.IsTeamArenaOpen(mPlayId, tip: true))
            Object.Above<TeamArenaCtrl>()!.OnSelectItem(mPlayId);
    }

    private void AddCount()
    {
        var prices = Rules.Prices;
        if (!Teams.IsTeamArenaTime(mPlayId, tip: true) || !Teams.IsTeamArenaOpen(mPlayId, tip: true))
            return;
        // This check must stay ahead of the next one, which reads prices[Bought]: with three
        // prices and three purchases made, index 3 would be out of range.
        if (Bought >= prices.Count)
            WeakTipCtrl.CreateTip("buy_count_limit");
        else if (KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond) < prices[Bought])
            WeakTipCtrl.CreateTip("not_enough_10000");
        else if (Teams.FightsLeft(mPlayId) >= Rules.Free)
            WeakTipCtrl.Refuse(Refused.FreeFightsFirst);
        else
            ComBuyCountController.Create(KnapsackType.Diamond, prices, prices.Count - Bought, BuyCount, Bought);
    }

    private void BuyCount(int count) => addBtn.SendOnce(() => Teams.BuyPvpCount(mPlayId, count, null, null));
}
