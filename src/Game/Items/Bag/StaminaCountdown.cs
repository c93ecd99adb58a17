namespace Sixways.Game.Items;

/// <summary>When the next point of stamina comes, and when all of it is back.</summary>
public sealed class StaminaCountdown : Component
{
    private const string PATH = "StaminaCountdown";

    private Fact next = null!, total = null!, interval = null!;

    private static int Interval => GlobalConfig.Instance.autoRecoverSpeedInfo_10010;

    public static StaminaCountdown Create(SceneObject counter) => Resources.Load<Template>(PATH)!.Create(counter).Get<StaminaCountdown>()!;

    /// <summary>The seconds to the next point and to the last; null while nothing comes back. A point that is due is asked for.</summary>
    public static (long Next, long Total)? Tick()
    {
        var (me, now) = (PlayerInfo.Instance, ServerClock.Now);
        var missing = PlayerManager.Instance.GetMaxPhyPowerOfLevel(me.Level) - KnapsackManager.Instance.GetItemNum(KnapsackType.Power);
        if (missing < 1 || Interval < 1)
            return null;
        if (me.nextRecoverPpTime <= now)
        {
            me.nextRecoverPpTime += ((now - me.nextRecoverPpTime) / Interval + 1) * Interval;
            NetHeartBeatManager.Instance.SendHeartBeat();
        }
        var seconds = me.nextRecoverPpTime - now;
        return (seconds, seconds + (long)Interval * (missing - 1));
    }

    public void Show((long Next, long Total)? left)
    {
        var full = LanguageTool.GetText("pp_already_max");
        (next.Value, total.Value) = left is var (toNext, toFull) ? (Time(toNext), Time(toFull)) : (full, full);
        interval.Value = Time(Interval);
    }

    private static string Time(long seconds) => TimeUtility.ConvertTimeFromTimeSpan(seconds);
}
