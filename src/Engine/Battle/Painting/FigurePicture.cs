namespace Sixways.Engine.Battle;

/// <summary>A battle's figures as two textures, clear where there is none.</summary>
internal readonly record struct FigurePicture(uint Colours, uint Depths);
