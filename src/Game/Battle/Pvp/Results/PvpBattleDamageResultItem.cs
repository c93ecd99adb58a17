/*
 * Fills one row of the damage ranking from the rank and player data handed to it, showing either
 * the rewards won or, where there are none, a line of text.
 */
namespace Sixways.Game.Battle;

/// <summary>One player of the damage ranking.</summary>
public sealed class PvpBattleDamageResultItem : Component
{
    private PlayerHeadCtrl head = null!;
    private Label nameLab = null!, damageValueLab = null!, contentLab = null!;
    private RewardRow rewards = null!;

    /// <param name="rank">0 for the most damage.</param>
    public void Init(bool isWin, int rank, PvpBattleResultPlayerInfo info)
    {
        head.Init(info.Icon, info.Frame, info.Level);
        (nameLab.Text, damageValueLab.Text) = (Label.Plain(info.Name), $"{info.Damage:N0}");
        nameLab.Colour = info.GpId == PlayerInfo.Instance.GpId ? Palette.Honey : Palette.Ivory;
        var won = isWin && info.Rewards.IsArray() ? RewardTip.TransformToReward(info.Rewards) : [];
        rewards.Show(won);
        // The key for a defeat ends in the rank, so whoever did the most damage gets the title
        // numbered 0.
        contentLab.Text = won.Count > 0 ? ""
            : isWin ? LanguageTool.GetText("glad_to_help_other")
            : LanguageTool.GetText($"pvp_battle_lose_result_title_{rank}");
    }
}
