/*
 * Fills one row of rank rewards: a band from 4 to 10 reads "4-10", one from 1 to 1 just "1".
 */
namespace Sixways.Game.Modes;

/// <summary>What a band of ranks brings.</summary>
public sealed class HeroTrialRewardItem : Component
{
    private Label rankLab = null!;
    private RewardRow grid = null!;

    public void SetInfo(RankRewardEntity band)
    {
        rankLab.Text = band.RankStart == band.RankEnd ? $"{band.RankStart}" : $"{band.RankStart}-{band.RankEnd}";
        grid.Show(band.RewardInfo);
    }
}
