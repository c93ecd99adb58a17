namespace Sixways.Game.Player;

/// <summary>A way out of town that can call the player.</summary>
internal interface ITownWay
{
    string Caption { get; }

    /// <summary>What the place is for, and why it calls.</summary>
    string Reason { get; }

    Urge Urge { get; }

    /// <summary>Something waits there, whatever the player thinks of it.</summary>
    bool IsLit { get; }

    /// <summary>It waits, and he has not left it for later.</summary>
    bool Calls { get; }

    void Go();
}
