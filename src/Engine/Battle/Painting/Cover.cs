namespace Sixways.Engine.Battle;

/// <summary>
/// What hides glowing things on a map, which is shown without depths: those of its scenery and figures, and where they lie.
/// </summary>
internal readonly record struct Cover(uint Scenery, uint Figures, Vector2 Corner, Vector2 Size, PictureCrop Crop)
{
    /// <summary>Where one sees strays, which nothing that glows may bury.</summary>
    public uint Strays { get; init; }

    public void HideFrom(Brush brush) => Crop.CutOut(brush)
        .Reads("scenery", 2, Scenery).Reads("figures", 3, Figures).Reads("strays", 6, Strays).Set("corner", Corner).Set("size", Size);
}
