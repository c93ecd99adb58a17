using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Writes painted pictures in the form that the game reads fastest.</summary>
internal static class PictureFile
{
    private static readonly SKPngEncoderOptions Lossless = new(SKPngEncoderFilterFlags.Sub, zLibLevel: 2);
    private static readonly SKJpegEncoderOptions Opaque = new(95, SKJpegEncoderDownsample.Downsample444, SKJpegEncoderAlphaOption.Ignore);

    /// <summary>Saves the picture under the name, as JPEG where nothing shines through, else as PNG; returns the file's name.</summary>
    public static string Save(SKImage picture, string folder, string name)
    {
        using var pixels = picture.PeekPixels();
        var opaque = pixels.ComputeIsOpaque();
        var file = name + (opaque ? ".jpg" : ".png");
        using var data = opaque ? pixels.Encode(Opaque) : pixels.Encode(Lossless);
        File.WriteAllBytes(Path.Combine(folder, file), data!.AsSpan());
        return file;
    }
}
