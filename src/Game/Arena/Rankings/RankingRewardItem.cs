namespace Sixways.Game.Arena;

/// <summary>What a band of ranks brings.</summary>
public sealed class RankingRewardItem : Component
{
    private Card card = null!;
    private Label rankLab = null!;
    private RewardRow grid = null!;

    /// <summary>"Rank 1", or "Rank 4-10".</summary>
    public static string NameOf(RankRewardEntity band) => LanguageTool.GetText(
        LanguageConstant.RANK_FORMAT, band.RankStart == band.RankEnd ? $"{band.RankStart:N0}" : $"{band.RankStart:N0}-{band.RankEnd:N0}");

    /// <param name="myRank">The band in which it lies is lit; 0 for none.</param>
    public void SetInfo(RankRewardEntity band, int myRank = 0) =>
        SetInfo(NameOf(band), band.RewardInfo, band.RankStart <= myRank && myRank <= band.RankEnd);

    public void SetInfo(string name, IEnumerable<BaseEntity.Types.RewardInfo> rewards, bool isLit = false)
    {
        (rankLab.Text, card.Chosen) = (name, isLit);
        grid.Show(rewards);
    }
}
