namespace Sixways.Game.Player;

/// <summary>A way out of town that can call the player.</summary>
public interface ITownWay
{
    string Caption { get; }

    /// <summary>What the place is for, and why it calls.</summary>
    string Reason { get; }

    Urge Urge { get; }

    /// <summary>Something waits there, and it has a dot.</summary>
    bool IsLit { get; }

    /// <summary>The player has not left it for later.</summary>
    bool MayLead { get; }

    void Go();
}
