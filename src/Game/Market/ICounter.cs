namespace Sixways.Game.Market;

/// <summary>A window that sells for money.</summary>
public interface ICounter
{
    /// <summary>
    /// The store has the order, which closes the window. Its page is laid out anew below the till: there the player finds himself again,
    /// whether he has paid or not.
    /// </summary>
    void OpenAnew();
}
