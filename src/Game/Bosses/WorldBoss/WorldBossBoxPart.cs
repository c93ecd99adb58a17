/*
 * Draws the chest countdown, the number of chests left to open and the log from WorldBossManager,
 * and sends the request to open one. The owning screen calls Draw while it shows this part.
 */
namespace Sixways.Game.Bosses;

/// <summary>The chests that the boss has left, and who has found what in theirs.</summary>
public sealed class WorldBossBoxPart : Component
{
    private Countdown boxTimeLab = null!;
    private Fact boxCountLab = null!;
    private Button openBtn = null!;
    private UIEndlessList boxLog = null!;

    private static WorldBossManager Boss => WorldBossManager.Instance;

    public void Draw()
    {
        boxTimeLab.End = Boss.BossBoxCreateTime;
        boxCountLab.Value = $"{Boss.availbaleCount}";
        openBtn.Grey = Boss.availbaleCount < 1;
        boxLog.Show(Boss.BoxLog, (WorldBossBoxLogItem item, JsonValue entry) => item.SetInfo(entry));
    }

    private void OnOpenBox()
    {
        // Having no chest gets a message, whereas a tap outside the chest time does nothing.
        if (Boss.availbaleCount < 1)
            WeakTipCtrl.CreateTip("world_boss_no_chests");
        else if (Boss.IsBossBoxTime())
            openBtn.SendOnce(Boss.OpenBox);
    }
}
