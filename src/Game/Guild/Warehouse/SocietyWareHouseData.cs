namespace Sixways.Game.Guild;

/// <summary>How the rolls for a thing of the warehouse stand.</summary>
/// <param name="itemNum">How many of it whoever wins gets.</param>
/// <param name="maxLotName">Who has rolled highest; empty before the first roll.</param>
/// <param name="myLotNum">0 until the player has rolled.</param>
/// <param name="IsAllocated">It has gone to its winner.</param>
public sealed record SocietyWareHouseData(int itemType, int itemNum, string maxLotName, int maxLotNum, int myLotNum, bool IsAllocated)
{
    public static SocietyWareHouseData Of(JsonValue told) => new(
        told.GetInt("type"), told.GetInt("num"), told["maxLotName"].GetText(), told.GetInt("maxLotNum"), told.GetInt("myLotNum"),
        told.GetInt("allocated") > 0);
}
