namespace Sixways.Game.Bosses;

// What the boss leaves behind when it goes.
public sealed partial class WorldBossManager
{
    /// <summary>The server second at which the chests go; 0 when there are none.</summary>
    public long BossBoxCreateTime { get; private set; }

    /// <summary>The chests that the player may still open.</summary>
    public int availbaleCount { get; private set; }

    /// <summary>Who has found what.</summary>
    public IReadOnlyList<JsonValue> BoxLog { get; private set; } = [];

    public bool IsBossBoxTime() => ServerClock.Now < BossBoxCreateTime;

    public void LoadBoxInfo() => Ask(new(NetProtocol.WORLD_BOSS_BOX_OPEN_COUNT));

    public void LoadBoxLog() => Ask(new(NetProtocol.WORLD_BOSS_BOX_LOG, reply =>
    {
        if (GameUtil.GetServerJsonToData(reply, NetCall.WORLD_BOSS_BOX_OPEN_LOG) is { } told)
            BoxLog = [.. told];
    }));

    public void OpenBox() => new SocketIOCommand(NetProtocol.WORLD_BOSS_BOX_OPEN, _ => LoadBoxLog()).Send();

    [Push(NetCall.WORLD_BOSS_BOX_OPEN_COUNT, NetCall.WORLD_BOSS_BOX_OPEN_TIME, Member = NetStatus.DATA)]
    private void UpdateBossBoxCreateTime(JsonValue told)
    {
        if (told.HasKey("boxTime"))
            BossBoxCreateTime = told.GetLong("boxTime") is > 0 and var created ? created + Settings.worldBossBoxKeepTime : 0;
        if (told.HasKey("availableCount"))
            availbaleCount = told.GetInt("availableCount");
    }

    private void ClearChests() => (BossBoxCreateTime, availbaleCount, BoxLog) = (0, 0, []);
}
