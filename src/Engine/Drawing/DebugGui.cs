/*
 * Immediate-mode text and buttons, which exist only while Draw runs. Draw keeps its target in the
 * static list, runs the world's debug callbacks, which may call Label and Button, then writes the
 * log's screen lines from the top down and lets go of the target. Without a target nothing is
 * drawn and Button returns false. Each distinct line of text is rendered once into a texture and
 * reused from Lines.
 */
using SkiaSharp;

namespace Sixways.Engine;

/// <summary>Labels and buttons for developers, drawn from <c>OnDebugGui</c>; boxes count from the upper left.</summary>
public static class DebugGui
{
    private const int LineHeight = 20;
    private const int Padding = 4;
    private const int MostKeptLines = 256;

    private static readonly Colour Ground = new(0, 0, 0, 0.6f);
    private static readonly Colour PressedGround = new(0.2f, 0.3f, 0.6f, 0.9f);
    private static readonly PerApplication<Dictionary<string, Texture>> Lines = new(() => []);
    private static DrawList? list;

    public static void Label(Box box, string text) => Write(new(box.X, box.Y), text, centred: false);

    /// <summary>True in the frame in which a click ends on it.</summary>
    public static bool Button(Box box, string text)
    {
        var onScreen = OnScreen(box);
        // Position less Total has to lie on the button as well, so a drag that comes in from
        // elsewhere doesn't press it.
        var aimed = onScreen.Contains(Pointer.Position) && onScreen.Contains(Pointer.Position - Pointer.Total);
        Put(Texture.White, box, aimed && Pointer.Held ? PressedGround : Ground);
        Write(box.Centre, text, centred: true);
        return list != null && aimed && Pointer.Released;
    }

    internal static void Draw(DrawList into)
    {
        list = into;
        World.Current.DebugGuis.Run();
        var top = 0;
        // An entry may hold several lines; one with three moves the next down by 60.
        foreach (var line in Log.ScreenLines)
            top += Write(new(0, top), line, centred: false);
        list = null;
    }

    /// <returns>The height that the text took.</returns>
    private static int Write(Vector2 at, string text, bool centred)
    {
        if (list == null)
            return 0;
        var lines = text.Split('\n');
        foreach (var (row, line) in lines.Index())
        {
            var picture = PictureOf(line);
            // Each line is centred by its own width, but the block by its whole height: two lines
            // start 20 above the given point.
            var shift = centred ? new Vector2(picture.Width, lines.Length * LineHeight) / 2 : default;
            var corner = at + new Vector2(0, row * LineHeight) - shift;
            Put(picture, picture.Whole.Moved(Vector2.Round(corner)), Colour.White);
        }
        return lines.Length * LineHeight;
    }

    /// <summary>
    /// Flips y, as screen boxes count from the bottom: a box at y 0 with height 20 gets its lower
    /// edge at Screen.Height - 20.
    /// </summary>
    private static Box OnScreen(Box box) => box with { Y = Screen.Height - box.Y - box.Height };

    private static void Put(Texture texture, Box box, Colour tint) =>
        list?.Add(texture, new(OnScreen(box).Moved(-Screen.Size / 2), texture.Whole, tint));

    private static Texture PictureOf(string line)
    {
        if (Lines.Value.TryGetValue(line, out var known))
            return known;
        // Text that changes all the time would fill the cache without end, so it is emptied whole;
        // lines still in use are rendered anew.
        if (Lines.Value.Count >= MostKeptLines)
            Lines.Value.Clear();
        using var font = new SKFont(SKTypeface.Default, LineHeight * 0.75f);
        // The padding gives even an empty line a width of 8, and text wider than the screen is cut
        // off.
        var width = Math.Min((int)font.MeasureText(line) + 2 * Padding, Screen.Width);
        using var bitmap = new SKBitmap(width, LineHeight, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { IsAntialias = true };
        canvas.Clear(SKColors.Transparent);
        // Black comes first, one pixel to the right and down, so that it stays visible as a shadow
        // behind the white.
        foreach (var (colour, shift) in new[] { (SKColors.Black, 1), (SKColors.White, 0) })
        {
            paint.Color = colour;
            canvas.DrawText(line, Padding + shift, font.Size + shift, SKTextAlign.Left, font, paint);
        }
        return Lines.Value[line] = new(line, width, LineHeight, bitmap.Bytes);
    }
}
