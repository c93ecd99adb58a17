namespace Sixways.Game.Bosses;

/// <summary>Opens while the boss is away: how the last fight went, and when the next one begins or ends.</summary>
public sealed class WorldBossLastHurtCtrl : UIComponent
{
    private Countdown timeLab = null!;
    private WorldBossHurtRankCtr hurtRankCtr = null!;
    private long awaited = -1;

    private static WorldBossManager Boss => WorldBossManager.Instance;

    /// <summary>The server second at which the boss comes, or leaves; 0 when there is no fight this week any more.</summary>
    private static long Next => Boss.GetOpenTime() is > 0 and var span ? ServerClock.Now + span : 0;

    public static WorldBossLastHurtCtrl Create() => Create<WorldBossLastHurtCtrl>("WorldBossLastHurtPanel");

    protected override void OnCreated()
    {
        base.OnCreated();
        Repeat(0, 1, Follow);
    }

    protected override void DrawState()
    {
        hurtRankCtr.Draw(Boss.LastRanking);
        timeLab.Text = LanguageTool.GetText(Boss.IsOpenTime() ? "world_boss_time_left" : "world_boss_time_until");
        timeLab.End = Next;
        if (timeLab.End == 0)
            timeLab.Value = LanguageTool.GetText("world_boss_time_out");
    }

    /// <summary>The boss may come while somebody reads, or come and go while the machine sleeps.</summary>
    private void Follow()
    {
        if (awaited == Next)
            return;
        awaited = Next;
        Boss.LoadLastRanking();
    }
}
