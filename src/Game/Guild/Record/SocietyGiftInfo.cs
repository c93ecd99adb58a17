namespace Sixways.Game.Guild;

/// <summary>A box that somebody has left for the whole guild.</summary>
/// <param name="type">The picture of the box.</param>
/// <param name="received">Whether the player has taken it.</param>
public sealed record SocietyGiftInfo(string id, int giftId, string name, int type, long endTime, bool received, int receivedCount)
{
    public string From => $"{LanguageTool.GetText(LanguageConstant.SOCIETY_GIFE_FORM_1)} {Label.Plain(name)}";

    public static SocietyGiftInfo Of(JsonValue json) => new(
        json.GetString("id"), json.GetInt("giftId"), json["name"].GetText(), json.GetInt("type"), json.GetLong("endTime"),
        json["received"].GetBoolean(), json.GetInt("receivedCount"));
}
