using System.Diagnostics;
using System.Reflection;

namespace Sixways.Engine;

/// <summary>Does behind a loading bar what would otherwise stall the first opening of every window.</summary>
public static class WarmUp
{
    private static readonly TimeSpan FrameBudget = TimeSpan.FromMilliseconds(14);

    /// <summary>Half of the processors, so that the loading bar and the connection are not starved.</summary>
    private static readonly TaskFactory Decoders = new(
        new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, Math.Max(1, Environment.ProcessorCount / 2)).ConcurrentScheduler);

    /// <summary>What was prepared stays, whatever <see cref="Resources.DropUnused"/> lets go of.</summary>
    private static readonly PerApplication<HashSet<Asset>> Held = new(() => []);

    /// <summary>Reads templates and uploads their pictures and all sprites, once. It needs a window.</summary>
    /// <param name="templateFolder">Below the packaged content.</param>
    /// <param name="progress">Gets the share that is done, from 0 to 1.</param>
    public static IEnumerator<Wait> Run(string templateFolder, Action<float>? progress = null)
    {
        if (Held.Value.Count > 0)
            yield break;
        var pages = PackagedLook.Current.Sprites.SelectMany(sizes => sizes).Select(frame => frame.Page).Distinct();
        var folder = Path.Combine(Resources.Folder, templateFolder);
        var files = new Queue<string>(Resources.Files(".xml").Where(file => file.StartsWith(folder, StringComparison.Ordinal)));
        List<(Texture Picture, Task Decoding)> waiting = [.. BeginDecoding(pages)];
        var (done, shown) = (0, 0f);
        while (files.Count + waiting.Count > 0)
        {
            // The pictures are decoded on other threads while this one reads templates.
            for (var frame = Stopwatch.StartNew(); frame.Elapsed < FrameBudget; done++)
            {
                if (files.TryDequeue(out var file))
                    waiting.AddRange(BeginDecoding(Read(file)));
                else if (!UploadOne(waiting))
                    break;
            }
            shown = Math.Max(shown, (float)done / (done + files.Count + waiting.Count));
            progress?.Invoke(shown);
            yield return Wait.Frame;
        }
    }

    /// <summary>False when no picture is decoded yet.</summary>
    private static bool UploadOne(List<(Texture Picture, Task Decoding)> waiting)
    {
        var ready = waiting.FindIndex(entry => entry.Decoding.IsCompleted);
        if (ready < 0)
            return false;
        _ = waiting[ready].Picture.Id;
        waiting.RemoveAt(ready);
        return true;
    }

    /// <returns>The names of the large pictures that the template shows.</returns>
    private static IEnumerable<string> Read(string file)
    {
        if (Resources.Load<Template>(Path.GetFileNameWithoutExtension(file)) is not { } template)
            return [];
        Held.Value.Add(template);
        return
            from piece in template.Plan.Pieces
            from setting in piece.Settings
            let slot = Members.SlotOf(piece.Type, setting.Name)
            where slot?.Type == typeof(Texture) || slot?.Member.IsDefined(typeof(PictureNameAttribute)) == true
            select setting.Value;
    }

    private static IEnumerable<(Texture Picture, Task Decoding)> BeginDecoding(IEnumerable<string> names)
    {
        foreach (var picture in names.Select(Resources.Load<Texture>))
        {
            if (picture != null && Held.Value.Add(picture) && !picture.IsUploaded)
                yield return (picture, Decoders.StartNew(picture.Prepare));
        }
    }
}
