using Raylib_cs;

namespace Sixways.Engine;

/// <summary>A short clip in memory, ready for the sound card. It can be dropped while nothing plays it.</summary>
internal sealed class KeptSound(string file)
{
    public Sound Sound { get; } = Raylib.LoadSound(file);

    public int Voices { get; set; }

    /// <summary>Counts up with every use of any sound.</summary>
    public int LastUse { get; set; }
}
