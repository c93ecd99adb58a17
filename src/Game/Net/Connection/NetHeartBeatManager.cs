namespace Sixways.Game.Net;

/// <summary>Sends the heartbeat command at the configured rate, and sets the game's clock from the server's.</summary>
public sealed class NetHeartBeatManager : Component
{
    private const int StepSeconds = 5;

    private int heartRate = 10;
    private int heartRateNow;
    private Routine? routine;

    public static NetHeartBeatManager Instance => Lasting<NetHeartBeatManager>.Instance;

    public void KeepHeartBeat()
    {
        if (routine is { Running: true })
            return;
        WQDebug.Log($"[NetHeartBeatManager] Start HeartBeat. HeartRate: {heartRate}s");
        routine = Run(Beat());
    }

    public void StopHeartBeat() => routine?.Stop();

    /// <summary>Sends one now. While unconnected it sends none, or they would pile up behind the time-out dialog.</summary>
    public void SendHeartBeat()
    {
        heartRate = Math.Max(0, GlobalConfig.Instance.heartRate);
        if (SocketIOManager.Instance.IsConnected)
            new SocketIOCommand(NetProtocol.HEART) { BlockType = BlockType.NoBlock }.Send();
    }

    internal static void SynchroTime(JsonValue item)
    {
        var seconds = item[NetStatus.DATA]["tc"];
        if (!seconds.IsNull())
            ServerClock.Sync(seconds.GetLong());
    }

    private IEnumerator<Wait> Beat()
    {
        while (true)
        {
            if (heartRateNow > heartRate)
            {
                heartRateNow = 0;
                SendHeartBeat();
            }
            heartRateNow += StepSeconds;
            yield return Wait.Seconds(StepSeconds);
        }
    }
}
