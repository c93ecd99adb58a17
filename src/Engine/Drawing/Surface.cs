namespace Sixways.Engine;

/// <summary>The camera that meshes are drawn with, and where in the window.</summary>
/// <param name="Viewport">The camera's part of the window in pixels, from the bottom left; what is drawn there has no depths.</param>
/// <param name="Clip">Pixels outside must stay as they are.</param>
internal readonly record struct Surface(Camera Camera, Box Viewport, Box? Clip);
