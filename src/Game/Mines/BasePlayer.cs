namespace Sixways.Game.Mines;

/// <summary>Whoever digs in a mine, or has done something to the player there.</summary>
/// <param name="Icon">The head's picture.</param>
/// <param name="Society">The name of the guild; empty without one.</param>
/// <param name="BattleSword">Combat power.</param>
public sealed record BasePlayer(string GpId, string Name, int Icon, int Frame, int Level, int VipLevel, string Society, long BattleSword)
{
    /// <summary>The guild as it is shown.</summary>
    public string SocietyText => Society == "" ? LanguageTool.GetText("no_coiety") : Label.Plain(Society);

    public string SwordText => $"{LanguageTool.GetText("society_member_sword")}: {GameUtil.GetAmountText(BattleSword)}";

    public static BasePlayer Read(JsonValue json) => new(
        json.GetString("gpId"), json["name"].GetText(), json.GetInt("icon"), json.GetInt("iconFrame"), json.GetInt("level"),
        json.GetInt("vipLevel"), json["societyName"].GetText(), json.GetLong("battleSword"));
}
