/*
 * Asks the application for one picture at a time and passes it to the caller's callback with the
 * file name; isUsing bars a second request meanwhile. ScaleTexture needs no instance: it builds a
 * new texture, calling Sample for each target pixel.
 */
namespace Sixways.Game.Data;

/// <summary>Takes a picture of the screen as it is at the end of the frame, for sharing.</summary>
public sealed class CaptureScreen : Component
{
    private const int BytesPerPixel = 4;

    public static CaptureScreen Instance => Lasting<CaptureScreen>.Instance;

    public bool isUsing { get; private set; }

    /// <summary>A resized copy, sampled bilinearly.</summary>
    public static Texture ScaleTexture(Texture source, int width, int height)
    {
        var pixels = new byte[width * height * BytesPerPixel];
        for (var pixel = 0; pixel < width * height; pixel++)
        {
            // Pixels run row by row: the remainder is the column, the quotient the row. Shrinking
            // a width of 4 to 2 puts column 1 at x = 2.
            var colour = Sample(source, (float)(pixel % width) / width * source.Width, (float)(pixel / width) / height * source.Height);
            for (var channel = 0; channel < BytesPerPixel; channel++)
                pixels[pixel * BytesPerPixel + channel] = (byte)MathF.Round(colour[channel] * byte.MaxValue);
        }
        return new Texture(source.Name, width, height, pixels);
    }

    /// <summary>While a capture runs, a further call is ignored.</summary>
    public void Capture(Action<Texture, string>? callback, string fileName)
    {
        if (isUsing)
            return;
        // The request's answer becomes the flag. It is lowered before the callback runs, so the
        // callback can begin another capture.
        isUsing = Application.Capture(picture =>
        {
            isUsing = false;
            if (callback.Alive())
                callback!(picture, fileName);
        });
    }

    private static Vector4 Sample(Texture source, float x, float y)
    {
        var (left, top) = ((int)x, (int)y);
        // At the last column or row the edge is its own neighbour: with a width of 4, x = 3.5
        // gives left 3 and right 3.
        var (right, bottom) = (Math.Min(left + 1, source.Width - 1), Math.Min(top + 1, source.Height - 1));
        var upper = Colour.Lerp(source.At(left, top), source.At(right, top), x - left);
        var lower = Colour.Lerp(source.At(left, bottom), source.At(right, bottom), x - left);
        return Colour.Lerp(upper, lower, y - top).Vector;
    }
}
