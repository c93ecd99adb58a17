/*
 * Shows one way to sign in and carries it out. SetInfo keeps the row and draws the member's coins,
 * the guild's gains, the price and whether the player has signed in already. OnButton checks that
 * again, then the cost, and lets SocietyManager sign in with the row's status.
 */
namespace Sixways.Game.Guild;

/// <summary>One of the ways to sign in: what it costs, and what the member and the guild get.</summary>
public sealed class SocietySignInItem : Component
{
    private Label titleLab = null!;
    private Fact coinLab = null!, expLab = null!, activeLab = null!;
    private PriceButton button = null!;
    private SocietySignInEntity row = null!;

    public void SetInfo(SocietySignInEntity entity)
    {
        row = entity;
        titleLab.Text = LanguageTool.GetTextOf("society_sign_in_type_{0}", row.Status);
        // Entries of the same type are added up: coins of 100 and 50 show as "×150", and a row
        // without coins shows "×0".
        coinLab.Value = $"×{row.RewardInfo.Where(reward => reward.Type == KnapsackType.SocietyCoin).Sum(reward => reward.Num):N0}";
        expLab.Value = $"×{GuildGain(KnapsackType.SocietyExp):N0}";
        activeLab.Value = $"×{GuildGain(KnapsackType.SocietyActive):N0}";
        // A way that costs nothing has no entry to show as a price, so "0" is written instead.
        if (row.CostInfo.Count > 0)
            button.Show(row.CostInfo, 1);
        else
            button.Price = "0";
        (button.Grey, button.Red) = (SocietyManager.Instance.IsSignIn(), !SocietyManager.Instance.IsSignIn());
    }

    private int GuildGain(int item) => row.SocietyRewardInfo.Where(reward => reward.Type == item).Sum(reward => reward.Num);

    private void OnButton()
    {
        // Tested before the cost, so that somebody who has signed in today isn't told about
        // missing items.
        if (SocietyManager.Instance.IsSignIn())
            WeakTipCtrl.Refuse(Refused.NoneLeftToday);
        else if (KnapsackManager.Instance.IsItemEnoughWithTip(row.CostInfo))
            button.SendOnce(() => SocietyManager.Instance.SignIn((SocietySignInStatus)row.Status));
    }
}
