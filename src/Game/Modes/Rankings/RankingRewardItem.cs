namespace Sixways.Game.Modes;

/// <summary>What a band of ranks brings.</summary>
public sealed class RankingRewardItem : Component
{
    private Card card = null!;
    private Label rankLab = null!;
    private RewardRow grid = null!;

    /// <param name="myRank">The band in which it lies is lit; 0 for none.</param>
    public void SetInfo(RankRewardEntity band, int myRank = 0)
    {
        rankLab.Text = band.RankStart == band.RankEnd
            ? LanguageTool.GetText(LanguageConstant.RANK_FORMAT, $"{band.RankStart:N0}")
            : $"{band.RankStart:N0}-{band.RankEnd:N0}";
        card.Chosen = band.RankStart <= myRank && myRank <= band.RankEnd;
        grid.Show(band.RewardInfo);
    }
}
