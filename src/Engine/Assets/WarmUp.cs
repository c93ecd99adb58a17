using System.Diagnostics;
using System.Reflection;

namespace Sixways.Engine;

/// <summary>Does behind a loading bar what would otherwise stall the first opening of every window.</summary>
public static class WarmUp
{
    static readonly TimeSpan FrameBudget = TimeSpan.FromMilliseconds(40);

    /// <summary>What was prepared stays, whatever <see cref="Resources.DropUnused"/> lets go of.</summary>
    static readonly PerApplication<HashSet<Asset>> Held = new(() => []);

    /// <summary>Reads templates and uploads their pictures and all sprites, once. It needs a window.</summary>
    /// <param name="templateFolder">Below the packaged content.</param>
    /// <param name="progress">Gets the share that is done, from 0 to 1.</param>
    public static IEnumerator<Wait> Run(string templateFolder, Action<float>? progress = null)
    {
        if (Held.Value.Count > 0)
            yield break;
        var pages = PackagedLook.Current.Sprites.SelectMany(sizes => sizes).Select(frame => frame.Page).Distinct();
        var pictures = pages.Select(BeginDecoding).ToList();
        var folder = Path.Combine(Resources.Folder, templateFolder);
        var files = Resources.Files(".xml").Where(file => file.StartsWith(folder, StringComparison.Ordinal)).ToList();
        // The templates come first: the pictures that they name are decoded on other threads while this one reads on.
        (Func<int> Count, Action<int> Step)[] stages =
        [
            (() => files.Count, place => pictures.AddRange(Read(files[place]).Select(BeginDecoding))),
            (() => pictures.Count, place => _ = pictures[place]?.Id),
        ];
        var frame = Stopwatch.StartNew();
        foreach (var (stage, (count, step)) in stages.Index())
        {
            for (var place = 0; place < count(); place++)
            {
                step(place);
                if (frame.Elapsed < FrameBudget)
                    continue;
                progress?.Invoke((stage + (place + 1f) / count()) / stages.Length);
                yield return Wait.Frame;
                frame.Restart();
            }
        }
    }

    /// <returns>The names of the large pictures that the template shows.</returns>
    static IEnumerable<string> Read(string file)
    {
        if (Resources.Load<Template>(Path.GetFileNameWithoutExtension(file)) is not { } template)
            return [];
        Held.Value.Add(template);
        return
            from piece in template.Plan.Pieces
            from setting in piece.Settings
            where Members.SlotOf(piece.Type, setting.Name)?.Member.IsDefined(typeof(PictureNameAttribute)) == true
            select setting.Value;
    }

    static Texture? BeginDecoding(string name)
    {
        var picture = Resources.Load<Texture>(name);
        if (picture != null && Held.Value.Add(picture) && !picture.IsUploaded)
            Task.Run(picture.Prepare);
        return picture;
    }
}
