namespace Sixways.Engine.Battle;

/// <summary>The depths that hide effects on a map: those of its scenery and figures, and which part of the screen they cover.</summary>
internal readonly record struct Cover(uint Scenery, uint Figures, Vector2 Corner, Vector2 Size, PictureCrop Crop)
{
    /// <summary>The mask of strays, on which effects are weaker.</summary>
    public uint Strays { get; init; }

    /// <summary>The colours of the figures that have been shown, for what lies below all others; 0 for what doesn't.</summary>
    public uint Things { get; init; }

    public void HideFrom(ShaderProgram shader)
    {
        Crop.CutOut(shader).Reads("scenery", 2, Scenery).Reads("figures", 3, Figures).Set("corner", Corner).Set("size", Size);
        if (Things != 0)
            shader.Reads("things", 6, Things);
        else
            shader.Reads("strays", 6, Strays);
    }
}
