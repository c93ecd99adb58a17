namespace Sixways.Game.Tools;

/// <summary>What is being edited at a bench of the <see cref="Workshop"/>.</summary>
public interface IEdits
{
    /// <summary>Nothing has been edited since it was last saved.</summary>
    bool IsSaved { get; set; }

    /// <summary>Writes all of it into the project's draft.</summary>
    /// <exception cref="InvalidDataException">Something could not be used as it is; the message names it.</exception>
    void Save();

    /// <summary>Drops what has been edited since the content was last packaged.</summary>
    void TakeTables();
}
