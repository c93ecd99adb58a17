namespace Sixways.Game.Items;

/// <summary>A piece that another player's hero wears.</summary>
public sealed record EquipIcon(int equipId, int level, int star)
{
    public static EquipIcon Of(JsonValue record) => new(record.GetInt("equipId"), record.GetInt("level"), record.GetInt("star"));
}
