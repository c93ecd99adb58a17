/*
 * Finds the build steps by reflection and passes each to a cache, which updates that step's own
 * folder under out/content. Steps not marked ReadsPackaged run in parallel; the others follow one
 * by one, and only if the first group had no faults. A ContentFault becomes a message in FaultsOf,
 * and Report turns the messages into the exit code, 0 or 1.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using Sixways.ContentBuilder.Tables;

namespace Sixways.ContentBuilder;

/// <summary>
/// Turns content/ into out/content. Runs in the project's root. With "look" it saves the picture of a template instead; with "check" it
/// only checks the tables with the editors' files from another folder.
/// </summary>
internal static class Program
{
    public const string Packaged = "out/content";

    private static int Main(string[] arguments)
    {
        if (arguments is ["look", var template, var picture])
            return TemplatePicture.Save(template, picture) ? 0 : 1;

        var root = Directory.GetCurrentDirectory();
        // Constructing the compiler is the whole check: its faults surface as exceptions, and the
        // object is dropped.
        if (arguments is ["check", var edited])
            return Report(FaultsOf(() => _ = new TableCompiler(root, edited)));

        var packaged = Directory.CreateDirectory(Path.Combine(root, Packaged)).FullName;
        var cache = new StepCache(CacheFolder());
        var steps = Steps().ToLookup(step => step.ReadsPackaged);
        // Without buffering, a worker takes one step at a time, so none waits behind a slow one.
        // ToList completes this group before the next begins.
        var faults = Partitioner.Create(steps[false], EnumerablePartitionerOptions.NoBuffering).AsParallel()
            .SelectMany(step => Run(step, cache, root, packaged)).ToList();
        if (faults.Count == 0)
            faults.AddRange(steps[true].SelectMany(step => Run(step, cache, root, packaged)));
        return Report(faults);
    }

    private static int Report(IReadOnlyCollection<string> faults)
    {
        foreach (var fault in faults.Distinct())
            Console.Error.WriteLine(fault);
        return faults.Count == 0 ? 0 : 1;
    }

    private static string CacheFolder() =>
        Environment.GetEnvironmentVariable("SIXWAYS_CACHE")
        ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".cache", "sixways");

    /// <summary>
    /// A new step needs no registration, only a concrete subclass with a public parameterless
    /// constructor; without that, CreateInstance throws.
    /// </summary>
    private static IEnumerable<ContentStep> Steps() =>
        typeof(Program).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(ContentStep)) && !type.IsAbstract)
            .Select(type => (ContentStep)Activator.CreateInstance(type)!);

    private static IReadOnlyCollection<string> Run(ContentStep step, StepCache cache, string root, string packaged) => FaultsOf(() =>
    {
        var watch = Stopwatch.StartNew();
        if (cache.Update(step, root, Path.Combine(packaged, step.Name)))
            Console.WriteLine($"Built {step.Name} in {watch.Elapsed.TotalSeconds:0.0} s.");
    });

    /// <summary>
    /// Parallel work may wrap faults in nested AggregateExceptions, hence Flatten. Two
    /// ContentFaults give two messages, but with one IOException among them the filter fails and
    /// the whole exception passes on.
    /// </summary>
    private static IReadOnlyCollection<string> FaultsOf(Action work)
    {
        try
        {
            work();
            return [];
        }
        catch (ContentFault fault)
        {
            return [fault.Message];
        }
        catch (AggregateException many) when (many.Flatten().InnerExceptions.All(inner => inner is ContentFault))
        {
            return [.. many.Flatten().InnerExceptions.Select(fault => fault.Message)];
        }
    }
}
