/*
 * Holds what the server told of one member of the room. MyTeamInfo creates these objects and fills
 * them through UpdateInfo whenever a member list arrives; the seats and buttons only read them.
 */
namespace Sixways.Game.Teams;

/// <summary>A member of the player's team room.</summary>
public sealed class MyTeamMemberInfo
{
    private const int Robot = 1;

    /// <summary>
    /// Worked out from vipScore at each read, so there is no second value to keep in step.
    /// </summary>
    public int vipLevel => PlayerManager.Instance.GetPlayerVipLvByScore(vipScore);

    public int vipScore { get; private set; }

    public int level { get; private set; }

    public long battleSword { get; private set; }

    public bool IsReady { get; private set; }

    public int icon { get; private set; }

    public int frame { get; private set; }

    public string gpId { get; private set; } = "";

    public string name { get; private set; } = "";

    /// <summary>Empty without a guild.</summary>
    public string societyId { get; private set; } = "";

    /// <summary>A stand-in that fills a seat.</summary>
    public bool IsRobot { get; private set; }

    public bool isMe => gpId == PlayerInfo.Instance.GpId;

    public void UpdateInfo(JsonValue member)
    {
        (vipScore, level, battleSword) = (member.GetInt("vipScore"), member.GetInt("level"), member.GetLong("battleSword"));
        (IsReady, IsRobot) = (member.GetInt("ready") == 1, member.GetInt("gamerType") == Robot);
        (gpId, name, societyId) = (member["gpId"].GetText(), member["gpName"].GetText(), member["societyId"].GetText());
        icon = member.GetInt("icon");
        // Only the frame falls back on its earlier value. That counts when a list names one gpId
        // twice, since MyTeamInfo then updates the same object again.
        frame = member.GetInt("iconFrame", frame);
    }
}
