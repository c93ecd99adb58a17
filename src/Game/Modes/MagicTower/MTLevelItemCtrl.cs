/*
 * Shows the stars and rewards of one difficulty, and passes its row to the given callback on a
 * click.
 */
namespace Sixways.Game.Modes;

/// <summary>One difficulty of a storey.</summary>
public sealed class MTLevelItemCtrl : Component
{
    private Label levelLab = null!;
    private Stars stars = null!;
    private RewardRow rewards = null!;
    private Action? challenge;

    public void SetData(MagicTowerEntity row, Action<MagicTowerEntity> chosen)
    {
        challenge = () => chosen(row);
        levelLab.Text = LanguageTool.GetText($"mirror_difficulty_{row.Level}");
        stars.Lit = row.Star;
        // With maxStorey 7, storey 8 adds the first-time reward and storey 7 does not. It comes
        // from the storey's first row, and amounts of one type are summed into one entry.
        var isFirst = row.Storey > MagicTowerManager.Instance.maxStorey;
        rewards.Show(row.RewardInfo.Concat(isFirst ? MagicTowerManager.Instance.GetMagicTowerConfigList(row.Storey)[0].FirstRewardInfo : [])
            .GroupBy(reward => reward.Type)
            .Select(item => new BaseEntity.Types.RewardInfo { Type = item.Key, Num = item.Sum(reward => reward.Num) }));
    }

    private void OnClickChallenge() => challenge?.Invoke();
}
