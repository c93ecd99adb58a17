using System.Diagnostics;

namespace Sixways.Engine;

/// <summary>Does behind a loading bar what would otherwise stall the first opening of every window.</summary>
public static class WarmUp
{
    private static readonly TimeSpan FrameBudget = TimeSpan.FromMilliseconds(14);

    /// <summary>Half of the processors, so that the loading bar and the connection are not starved.</summary>
    private static readonly TaskFactory Decoders = new(
        new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, Math.Max(1, Environment.ProcessorCount / 2)).ConcurrentScheduler);

    /// <summary>
    /// How high screens show most sprites at most. The few that are higher have pages of their own, as large as all others together; each
    /// is read when a screen first shows it.
    /// </summary>
    private const float TallestUsual = 76;

    /// <summary>Keeps what was prepared when <see cref="Resources.DropUnused"/> runs.</summary>
    private static readonly PerApplication<HashSet<Asset>> Held = new(() => []);

    /// <summary>Keeps the page that <see cref="Begin"/> reads when the scene changes.</summary>
    private static readonly PerApplication<Texture?> First = new(() => null);

    /// <summary>Begins to read the page of a sprite on another thread, for a screen that opens soon.</summary>
    public static void Begin(string sprite)
    {
        First.Value = SpriteIndex.Find(sprite) is { } frame ? Resources.Load<Texture>(frame.Page) : null;
        if (First.Value is { } page)
            Outside.Run(page.ReadFile);
    }

    /// <summary>Reads templates and uploads the sprites of the usual sizes, once. It needs a window.</summary>
    /// <param name="templateFolder">Below the packaged content.</param>
    /// <param name="progress">Gets the share that is done, from 0 to 1.</param>
    public static IEnumerator<Wait> Run(string templateFolder, Action<float>? progress = null)
    {
        if (Held.Value.Count > 0)
            yield break;
        var folder = Path.Combine(Resources.Folder, templateFolder);
        var files = new Queue<string>(Resources.Files(".xml").Where(file => file.StartsWith(folder, StringComparison.Ordinal)));
        var pages = BeginDecoding();
        Outside.Watch(() => pages.Any(page => !page.Decoding.IsCompleted));
        var (done, shown) = (0, 0f);
        while (files.Count + pages.Count > 0)
        {
            // The pages are decoded on other threads while this one reads templates.
            for (var frame = Stopwatch.StartNew(); frame.Elapsed < FrameBudget; done++)
            {
                if (files.TryDequeue(out var file))
                    Hold(Resources.Load<Template>(Path.GetFileNameWithoutExtension(file)));
                else if (!UploadOne(pages))
                    break;
            }
            shown = Math.Max(shown, (float)done / (done + files.Count + pages.Count));
            progress?.Invoke(shown);
            yield return Wait.Frame;
        }
    }

    private static List<(Texture Page, Task Decoding)> BeginDecoding()
    {
        var tallest = TallestUsual * GameWindow.Area.Height / Screen.Height;
        var frames = SpriteIndex.Names.SelectMany(name =>
            PackagedLook.Current.Sprites[name].Where(size => size.Height <= SpriteIndex.Find(name, tallest)!.Height));
        var pages = frames.Select(frame => frame.Page).Distinct().Select(Resources.Load<Texture>).OfType<Texture>().ToList();
        pages.ForEach(Hold);
        return [.. pages.Where(page => !page.IsUploaded).Select(page => (page, Decoders.StartNew(page.Prepare)))];
    }

    private static void Hold(Asset? asset)
    {
        if (asset != null)
            Held.Value.Add(asset);
    }

    /// <summary>False when no page is decoded yet.</summary>
    private static bool UploadOne(List<(Texture Page, Task Decoding)> waiting)
    {
        var ready = waiting.FindIndex(entry => entry.Decoding.IsCompleted);
        if (ready < 0)
            return false;
        _ = waiting[ready].Page.Id;
        waiting.RemoveAt(ready);
        return true;
    }
}
