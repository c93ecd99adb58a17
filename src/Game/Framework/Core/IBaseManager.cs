namespace Sixways.Game.Framework;

/// <summary>What the module loader asks of every feature manager.</summary>
public interface IBaseManager
{
    /// <summary>Loads the manager's tables and builds its look-ups.</summary>
    void Init();

    /// <summary>Drops all that belongs to the player, at logout.</summary>
    void Clear();
}
