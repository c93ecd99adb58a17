namespace Sixways.Game.Bosses;

/// <summary>While the boss is away: how the last fight went, and when the next one begins.</summary>
public sealed class WorldBossLastHurtCtrl : UIComponent
{
    private Countdown timeLab = null!;
    private WorldBossHurtRankCtr hurtRankCtr = null!;

    public static WorldBossLastHurtCtrl Create()
    {
        WorldBossManager.Instance.LoadLastRanking();
        return Create<WorldBossLastHurtCtrl>("WorldBossLastHurtPanel");
    }

    protected override void DrawState()
    {
        hurtRankCtr.Draw(WorldBossManager.Instance.LastRanking);
        timeLab.End = WorldBossManager.Instance.GetOpenTime() is > 0 and var span ? ServerClock.Now + span : 0;
        if (timeLab.End == 0)
            timeLab.Value = LanguageTool.GetText("world_boss_time_out");
    }
}
