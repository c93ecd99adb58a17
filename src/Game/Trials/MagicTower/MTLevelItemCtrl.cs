/*
 * Shows the stars and rewards of one difficulty and hands its table row to the callback when the
 * player challenges it.
 */
namespace Sixways.Game.Trials;

/// <summary>One difficulty of a storey.</summary>
public sealed class MTLevelItemCtrl : Component
{
    private Label levelLab = null!;
    private Stars stars = null!;
    private RewardRow rewards = null!;
    private Action? challenge;

    private static MagicTowerManager Tower => MagicTowerManager.Instance;

    public void SetData(MagicTowerEntity row, Action<MagicTowerEntity> chosen)
    {
        challenge = () => chosen(row);
        levelLab.Text = LanguageTool.GetText($"mirror_difficulty_{row.Level}");
        stars.Lit = row.Star;
        // maxStorey is the highest storey ever passed, so climbing it again brings no first
        // rewards. They are read from the storey's first row, whichever difficulty this is.
        var isFirst = row.Storey > Tower.maxStorey;
        rewards.Show(row.RewardInfo.Concat(isFirst ? Tower.GetMagicTowerConfigList(row.Storey)[0].FirstRewardInfo : []).Heaped());
    }

    private void OnClickChallenge() => challenge?.Invoke();
}
