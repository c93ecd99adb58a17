namespace Sixways.Game.Trials;

/// <summary>One difficulty of a storey.</summary>
public sealed class MTLevelItemCtrl : Component
{
    private Label levelLab = null!, hostPower = null!;
    private Stars stars = null!;
    private RewardRow rewards = null!;
    private Button challengeBtn = null!;
    private Action? challenge;

    private static MagicTowerManager Tower => MagicTowerManager.Instance;

    /// <param name="ownPower">The player's, to compare.</param>
    /// <param name="isAdvised">The player does best to choose this one.</param>
    public void SetData(MagicTowerEntity row, long ownPower, bool isAdvised, Action<MagicTowerEntity> chosen)
    {
        challengeBtn.Kind = isAdvised ? ButtonKind.Main : ButtonKind.Plain;
        challenge = () => chosen(row);
        levelLab.Text = LanguageTool.GetText($"mirror_difficulty_{row.Level}");
        stars.Lit = row.Star;
        var isFirst = row.Storey > Tower.maxStorey;
        rewards.Show(row.RewardInfo.Concat(isFirst ? Tower.GetMagicTowerConfigList(row.Storey)[0].FirstRewardInfo : []).Heaped());
        var host = Tower.HostPowers.ElementAtOrDefault(row.Level - 1);
        (hostPower.Text, hostPower.Colour) = ($"{host:N0}", LineUps.OddsOf(PvpPlayId.MagicTower, host, ownPower).Colour);
    }

    private void OnClickChallenge() => challenge?.Invoke();
}
