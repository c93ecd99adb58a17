namespace Sixways.Game.Player;

/// <summary>Whose head to draw, as the server names it. One of the computer's people has no card that one could open.</summary>
public sealed class HeadIconInfo(JsonValue json)
{
    public string GpId { get; } = json.GetString("gpId");

    public int Icon { get; } = json.GetInt("icon");

    public int IconFrame { get; } = json.GetInt("iconFrame");

    public bool isNpc { get; } = json.GetInt("isNpc") > 0;
}
