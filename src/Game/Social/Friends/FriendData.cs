namespace Sixways.Game.Social;

/// <summary>A friend, somebody who would like to be one, or somebody to ask.</summary>
public sealed class FriendData
{
    public string gpid { get; private set; } = "";

    public string name { get; private set; } = "";

    public string societyName { get; private set; } = "";

    public int icon { get; private set; }

    public int frame { get; private set; }

    public int lv { get; private set; }

    public long battleSword { get; private set; }

    public bool IsOnline { get; set; }

    /// <summary>The player's gift of today is on its way.</summary>
    public bool HasSent { get; private set; }

    /// <summary>A gift from this friend waits.</summary>
    public bool CanRecv { get; private set; }

    /// <summary>When the friend was seen last, in server seconds.</summary>
    public long updateAt { get; private set; }

    /// <summary>Members that are missing keep their value where the server leaves them out.</summary>
    public void SetInfo(JsonValue json)
    {
        (gpid, name, societyName) = (json.GetString("gpId"), json["name"].GetText(), json["societyName"].GetText());
        (icon, lv, battleSword) = (json.GetInt("icon"), json.GetInt("level"), json.GetLong("battleSword"));
        frame = json.GetInt("iconFrame", frame);
        (IsOnline, updateAt) = (json.GetInt("isOnline") == 1, json.GetLong("updateAt"));
        UpdateEnergy(json);
    }

    public void UpdateEnergy(JsonValue json)
    {
        HasSent = json.GetInt("sentEnergyCount", HasSent ? 1 : 0) > 0;
        CanRecv = json.GetInt("recvEnergyCount", CanRecv ? 1 : 0) == 1;
    }
}
