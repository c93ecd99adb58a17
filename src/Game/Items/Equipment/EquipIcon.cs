namespace Sixways.Game.Items;

/// <summary>A piece that another player's hero wears.</summary>
public sealed class EquipIcon
{
    public int equipId, level, star;

    public void Init(JsonValue record) =>
        (equipId, level, star) = (record.GetInt("equipId"), record.GetInt("level"), record.GetInt("star"));
}
