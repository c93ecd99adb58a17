namespace Sixways.Game.Guild;

/// <summary>A member of the player's guild, or somebody who wants to become one.</summary>
public sealed record SocietyMemberInfo(JsonValue Json)
{
    public string GpId { get; } = Json.GetString("gpId");

    public string Name { get; } = Json["name"].GetText();

    public int Icon => Self?.Icon ?? Json.GetInt("icon");

    public int Frame => Self?.HeadFrame ?? Json.GetInt("iconFrame");

    public int Level => Self?.Level ?? Json.GetInt("level");

    public int VipLevel { get; } = Json.GetInt("vipLevel");

    public long BattleSword => Self?.battleSword ?? Json.GetLong("battleSword");

    public bool IsOnline { get; } = Json.GetInt("isOnline") == 1;

    /// <summary>When the member was last seen.</summary>
    public long UpdateAt { get; } = Json.GetLong("updatedAt");

    public long JoinTime { get; } = Json.GetLong("joinTime");

    public int Contribution { get; } = Json.GetInt("contribution");

    /// <summary>The kind of today's sign-in.</summary>
    public SocietySignInStatus DonationStatus { get; } = (SocietySignInStatus)Json.GetInt("donationStatus");

    public SocietyDuty Duty { get; set; } = (SocietyDuty)Json.GetInt("societyDuty");

    /// <summary>The guild hears of its members at times, and the player of himself at once.</summary>
    private PlayerInfo? Self => GpId == PlayerInfo.Instance.GpId ? PlayerInfo.Instance : null;
}
