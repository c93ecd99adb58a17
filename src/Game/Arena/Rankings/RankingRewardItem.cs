namespace Sixways.Game.Arena;

/// <summary>What a band of ranks brings.</summary>
public sealed class RankingRewardItem : Component
{
    private Card card = null!;
    private RankBand rankLab = null!;
    private RewardRow grid = null!;

    /// <param name="myRank">The band in which it lies is lit; 0 for none.</param>
    public void SetInfo(RankRewardEntity band, int myRank = 0)
    {
        rankLab.Show(band);
        card.Chosen = band.Holds(myRank);
        grid.Show(band.RewardInfo);
    }

    public void SetInfo(string name, IEnumerable<BaseEntity.Types.RewardInfo> rewards)
    {
        (rankLab.Text, rankLab.Rank, card.Chosen) = (name, 0, false);
        grid.Show(rewards);
    }
}
