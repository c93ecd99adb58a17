namespace Sixways.Engine;

/// <summary>The buffer and camera that meshes are drawn with.</summary>
/// <param name="Framebuffer">Bound, with an empty depth buffer, when the painter is called.</param>
/// <param name="Viewport">The camera's part of the buffer in pixels, from the bottom left; set when the painter is called.</param>
/// <param name="Clip">Pixels outside are cut by the scissor test, which is on when this is not null.</param>
internal readonly record struct Surface(Camera Camera, uint Framebuffer, Box Viewport, Box? Clip);

/// <summary>Where the controls and the battle stage take part in drawing.</summary>
internal static partial class Painters
{
    public static void Interface(Camera camera, DrawList list) => PaintInterface(camera, list);

    public static void Scene(Surface surface, IReadOnlyList<Drawable> drawables) => PaintScene(surface, drawables);

    /// <summary>Puts panels, widgets and what is placed among them into the list, back to front.</summary>
    static partial void PaintInterface(Camera camera, DrawList list);

    /// <summary>Draws meshes that share one depth buffer. The engine restores buffer, viewport and blending afterwards.</summary>
    static partial void PaintScene(Surface surface, IReadOnlyList<Drawable> drawables);
}
