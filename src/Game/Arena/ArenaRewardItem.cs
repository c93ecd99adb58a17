using static BaseEntity.Types;

namespace Sixways.Game.Arena;

/// <param name="Prize">Null for what comes by itself.</param>
public sealed record ArenaReward(string Text, IReadOnlyList<RewardInfo> Rewards, ArenaPrize? Prize = null)
{
    public bool IsTaken { get; init; }

    public bool IsReached { get; init; }

    /// <summary>The band of ranks that it belongs to, if any.</summary>
    public RankRewardEntity? Band { get; init; }

    /// <summary>The band in which the player stands.</summary>
    public bool IsOwn { get; init; }
}

/// <summary>What it takes, what it brings, and the button that takes it.</summary>
public sealed class ArenaRewardItem : Component
{
    private Card card = null!;
    private Sprite medal = null!;
    private Label other = null!, geted_lab = null!;
    private RewardRow rewardGrid = null!;
    private Button getBtn = null!;
    private ArenaReward current = new("", []);

    public void SetInfo(ArenaReward reward)
    {
        current = reward;
        other.Text = reward.Text;
        medal.SpriteName = reward.Band is { } band && band.RankStart == band.RankEnd ? RankRow.MedalOf(band.RankEnd) ?? "" : "";
        rewardGrid.Show(reward.Rewards);
        card.Chosen = reward.IsOwn;
        geted_lab.Object.Active = reward.IsTaken;
        geted_lab.Text = LanguageTool.GetText(
            reward.Prize == null ? "arena_rank_reached" : "arena_reward_panel_battle_count_item_geted_btn_1");
        getBtn.Object.Active = reward.Prize != null && !reward.IsTaken;
        getBtn.Grey = !reward.IsReached;
    }

    private void OnGet()
    {
        if (current is { IsReached: true, Prize: { } prize })
            getBtn.SendOnce(() => ArenaManager.Instance.TakePrize(prize));
    }
}
