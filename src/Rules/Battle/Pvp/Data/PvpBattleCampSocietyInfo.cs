/*
 * Reads the guild's fields once from the JSON when the object is built and keeps no link to it;
 * the camp makes one only for a guild that is not null, so nothing here tests for that.
 */
using Sixways.Protocol;

namespace Sixways.Rules;

/// <summary>How a battle shows the guild that a camp fights for.</summary>
public sealed class PvpBattleCampSocietyInfo(JsonValue guild)
{
    public string SocietyId { get; } = guild.GetString("societyId");

    public string Name { get; } = guild.Get("name").GetText();

    public int Icon { get; } = guild.GetInt("icon");

    public int IconBg { get; } = guild.GetInt("iconBg");

    public int Frame { get; } = guild.GetInt("frame");

    public int FrameBg { get; } = guild.GetInt("frameBg");

    public string LordName { get; } = guild.Get("lordName").GetText();

    public int SocietyLevel { get; } = guild.GetInt("level");
}
