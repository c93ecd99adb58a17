/*
 * Lays pictures out in a grid with captions and saves as many PNG sheets as they need. Save splits
 * the list into pages and names the files, and Draw paints one page.
 */
using SkiaSharp;

namespace Sixways.Tour;

/// <summary>Many pictures at one glance: small, side by side, each with its name.</summary>
internal static class PictureSheet
{
    private const int Rows = 4, SheetWidth = 1560, Gap = 6, Caption = 20;

    /// <summary>Saves PATH.png, PATH-2.png and so on, and gives their names.</summary>
    public static IEnumerable<string> Save(IEnumerable<string> pictures, string path, int columns = 3)
    {
        // Nothing happens until the caller goes through the result, not even this; each sheet is
        // drawn when its name is asked for.
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // Three columns make 12 pictures a sheet, so 25 pictures give three sheets, the last with
        // one picture. An empty list gives none.
        foreach (var (number, page) in pictures.Distinct().Chunk(columns * Rows).Index())
        {
            var name = $"{path}{(number == 0 ? "" : $"-{number + 1}")}.png";
            using var sheet = Draw(page, columns);
            using var file = File.Create(name);
            sheet.Encode(file, SKEncodedImageFormat.Png, 100);
            yield return name;
        }
    }

    private static SKBitmap Draw(string[] pictures, int columns)
    {
        // Three columns make cells of 514x289, two make 774x435. A picture is stretched to this
        // shape whatever its own is.
        var (width, height) = (SheetWidth / columns - Gap, (SheetWidth / columns - Gap) * 9 / 16);
        // Rounds up, so that a last row that is not full still gets its room: 7 pictures in 3
        // columns need 3 rows.
        var rows = (pictures.Length + columns - 1) / columns;
        // Fewer pictures than columns make a narrower sheet. The caller has to dispose it.
        var sheet = new SKBitmap(Math.Min(columns, pictures.Length) * (width + Gap), rows * (height + Caption + Gap));
        using var canvas = new SKCanvas(sheet);
        using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
        using var font = new SKFont(SKTypeface.Default, 15);
        canvas.Clear(SKColors.Black);
        foreach (var (place, file) in pictures.Index())
        {
            var (x, y) = (place % columns * (width + Gap), place / columns * (height + Caption + Gap));
            using var picture = SKImage.FromEncodedData(file);
            canvas.DrawText(Path.GetFileNameWithoutExtension(file), x + 4, y + 15, SKTextAlign.Left, font, ink);
            canvas.DrawImage(picture, SKRect.Create(x, y + Caption, width, height), new SKSamplingOptions(SKCubicResampler.Mitchell));
        }
        return sheet;
    }
}
