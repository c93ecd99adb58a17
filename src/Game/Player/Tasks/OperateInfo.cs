namespace Sixways.Game.Player;

/// <summary>A counter of the player's progress, by its number in the sheet of counters or by its daily quest.</summary>
public sealed class OperateInfo(int id, long value)
{
    public OperateInfo(JsonValue record) : this(record.GetInt("taskId"), record.GetLong("taskValue")) { }

    public int operateId => id;

    public long operateValue { get; set; } = value;
}
