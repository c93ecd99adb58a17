/*
 * Turns the current interface order into draw calls. Paint multiplies the fades into one alpha
 * each and cuts the drawn entries into runs of one panel; PaintPanel then sets zoom and clip for a
 * run before it adds the run's content. The static lists are reused by every call, so painting
 * must not nest or overlap.
 */
using System.Runtime.InteropServices;

namespace Sixways.Engine;

/// <summary>Adds the interface to the draw list, without what is clipped away or faded out.</summary>
internal static class InterfacePainter
{
    private const float LeastAlpha = 1 / 255f;

    private static readonly Box WholeScreen = Box.Around(Vector2.Zero, Screen.Size);
    private static readonly List<float> Alphas = [];
    private static readonly List<Drawable> Meshes = [];

    public static void Paint(DrawList list)
    {
        var order = InterfaceOrder.Now;
        Alphas.Clear();
        // A fade finds the one above by index, so that one must come earlier in the list; a
        // negative index means none. A fade of .5 under another of .5 gives .25.
        foreach (var (own, above) in order.Fades)
            Alphas.Add(own.Alpha * (above < 0 ? 1 : Alphas[above]));

        var entries = CollectionsMarshal.AsSpan(order.Drawn);
        for (int start = 0, end = 0; start < entries.Length; start = end)
        {
            // Only neighbours join a run, which keeps the drawing order; a panel may therefore
            // have several runs.
            while (end < entries.Length && entries[end].Panel == entries[start].Panel)
                end++;
            PaintPanel(list, entries[start].Panel, entries[start..end]);
        }
        list.Zoom = 1;
        list.Clip(null);
    }

    private static void PaintPanel(DrawList list, Panel? panel, Span<InterfaceOrder.Entry> entries)
    {
        var clip = panel?.WorldClip;
        var seen = clip?.Intersect(WholeScreen) ?? WholeScreen;
        if (seen.IsEmpty)
            return;
        list.Zoom = panel?.WorldZoom ?? 1;
        list.Clip(clip, panel?.WorldSoft ?? default);

        // The whole panel is moved onto the pixel grid first, so that a scrolling row and its words never step apart.
        var origin = panel?.Transform.Position.AsVector2() ?? default;
        var shift = Canvas.Snap(origin, list.PixelScale) - origin;
        for (var i = 0; i < entries.Length; i++)
        {
            switch (entries[i].Item)
            {
                case Widget widget when Alphas[entries[i].Fade] >= LeastAlpha:
                    widget.Draw(list, seen, shift, Alphas[entries[i].Fade]);
                    break;
                case Camera camera:
                    list.Add(camera);
                    break;
                case Drawable mesh:
                    Meshes.Add(mesh);
                    // Meshes gather until the next entry is no mesh of the same place. The slice
                    // ends with the run, so a batch does too.
                    if (i + 1 < entries.Length && SharePlace(entries[i], entries[i + 1]))
                        break;
                    list.Add(Meshes);
                    Meshes.Clear();
                    break;
            }
        }
    }

    private static bool SharePlace(in InterfaceOrder.Entry a, in InterfaceOrder.Entry b) =>
        b.Item is Drawable && (a.Depth, a.TreeIndex, a.Steps) == (b.Depth, b.TreeIndex, b.Steps);
}
