namespace Sixways.Game.Guild;

/// <summary>What a band of ranks brings: to every member of the guild, and besides to those who have fought.</summary>
public sealed class SocietyWarRewardItem : Component
{
    private Card card = null!;
    private RankBand numItem = null!;
    private RewardRow grid1 = null!, grid2 = null!;

    public void InitItem(RankRewardEntity rank, RankRewardEntity? fighting, int ownRank)
    {
        card.Chosen = rank.Holds(ownRank);
        numItem.Show(rank);
        grid1.Show(rank.RewardInfo);
        grid2.Show(fighting?.RewardInfo ?? []);
    }
}

/// <summary>What holding a point of a level at the end of the war brings.</summary>
public sealed class SocietyWarOccupyItem : Component
{
    private Sprite pointIcon = null!;
    private Label pointLab = null!;
    private RewardRow grid = null!;

    public void Init(SocietyWarPointRewardEntity reward)
    {
        (pointIcon.SpriteName, pointLab.Text) = ($"war_point_{reward.Level}", LanguageTool.GetText("point_level_format", reward.Level));
        grid.Show(reward.RewardInfo);
    }
}
