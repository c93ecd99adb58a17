using Sixways.Engine;
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Paints a family of large pictures, a file each, and writes its part of the picture index.</summary>
internal abstract class PictureStep(string family, params string[] inputs) : PaintingStep(inputs)
{
    protected string Family => family;

    public override string Name => $"{PictureIndex.Folder}/{family}";

    public override void Build(string root, string output)
    {
        var pictures = Pictures(root).ToList();
        var files = new string[pictures.Count];
        Parallel.For(0, pictures.Count, i =>
        {
            using var picture = pictures[i].Paint();
            files[i] = PictureFile.Save(picture, output, pictures[i].Names[0]);
        });
        var rows = pictures.Zip(files).SelectMany(saved => saved.First.Names.Select(name => $"{name}\t{saved.Second}"));
        File.WriteAllLines(Path.Combine(output, SpriteIndex.IndexFile), rows);
    }

    /// <summary>Every picture with all the names that it goes by.</summary>
    protected abstract IEnumerable<(string[] Names, Func<SKImage> Paint)> Pictures(string root);
}
