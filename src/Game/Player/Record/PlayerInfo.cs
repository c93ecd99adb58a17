namespace Sixways.Game.Player;

/// <summary>The record of the player who is logged in.</summary>
public sealed class PlayerInfo : ISingletonManager<PlayerInfo>
{
    private long onlineTime;
    private long nextResetTime;

    /// <summary>The player's id; empty while nobody is logged in.</summary>
    public string GpId { get; set; } = "";

    public int Level { get; set; }

    /// <summary>The online time that the server reported last.</summary>
    public long GetOnlineTime() => onlineTime;

    public void SetOnlineTime(long time) => onlineTime = time;

    public long GetNextResetTime() => nextResetTime;

    /// <summary>Takes the login data.</summary>
    public void NetLoadInfo(JsonValue data)
    {
        GpId = data.GetString("gpId");
        nextResetTime = data.GetLong("nextResetTime");
        GameManager.Instance.StartRefreshTime();
    }

    public void Clear() => (GpId, onlineTime, nextResetTime) = ("", 0, 0);
}
