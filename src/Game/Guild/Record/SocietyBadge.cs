namespace Sixways.Game.Guild;

/// <summary>A guild's badge: the places of its four parts in their lists, from 1.</summary>
public readonly record struct SocietyBadge(int Icon, int IconBg, int Frame, int FrameBg)
{
    /// <summary>What a guild begins with.</summary>
    public static readonly SocietyBadge First = new(1, 1, 1, 2);

    public static SocietyBadge Of(JsonValue json) =>
        new(json.GetInt("icon"), json.GetInt("iconBg"), json.GetInt("frame"), json.GetInt("frameBg"));
}
