namespace Sixways.Game.Teams;

/// <summary>Somebody who can be invited into the team room.</summary>
public sealed class InvitationMemberInfo
{
    public InvitationMemberInfo(JsonValue player)
    {
        isOnline = player.GetInt("isOnline", 1) == 1;
        level = PlayerManager.Instance.GetLevelByExp(player.GetLong("exp"), PlayerLevelType.PlayerExp);
        battleSword = player.GetLong("battleSword");
        (gpId, name) = (player["gpId"].GetText(), player["gpName"].GetText());
        SetInvitedTime(player.GetLong("inviteTime"));
        (icon, frame) = (player.GetInt("icon"), player.GetInt("iconFrame"));
        vipLevel = PlayerManager.Instance.GetPlayerVipLvByScore(player.GetInt("vipScore"));
    }

    public bool isOnline { get; }

    public int icon { get; }

    public int frame { get; }

    public int level { get; }

    public long battleSword { get; }

    public int vipLevel { get; }

    public string gpId { get; }

    public string name { get; }

    /// <summary>Until this server second the player can't be invited again; 0 when at once.</summary>
    public long invieteTime { get; private set; }

    /// <param name="seconds">When the player was invited; 0 for never.</param>
    public void SetInvitedTime(long seconds) => invieteTime = seconds <= 0 ? 0 : seconds + GlobalConfig.Instance.inviteToRoomCoolTime;
}
