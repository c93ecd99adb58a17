namespace Sixways.Game.Player;

/// <summary>Who a player is, and how far they have come.</summary>
public class UserEntity
{
    /// <summary>The player's id; empty while nobody is logged in.</summary>
    public string GpId { get; set; } = "";

    /// <summary>As the player typed it: show it through <c>Label.Plain</c>.</summary>
    public string Name { get; set; } = "";

    public int Level { get; set; } = 1;

    public long Exp { get; set; }

    public long CreatedTime { get; set; }

    public int AreaId { get; set; }

    public int Icon { get; set; }

    public int HeadFrame { get; set; }

    public long MoneyTotal { get; set; }

    /// <summary>The combat power, as the server reckons it.</summary>
    public int battleSword { get; set; }

    public int preBattleSword { get; set; }
}
