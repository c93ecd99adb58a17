using System.Diagnostics;

namespace Sixways.Benchmarks;

/// <summary>How long the content takes to be packaged.</summary>
internal static class BuildBenchmarks
{
    /// <summary>In a root and with a cache of its own, so that nothing is found ready.</summary>
    [Benchmark]
    private static void Content()
    {
        var root = Directory.CreateTempSubdirectory("sixways-content-");
        foreach (var read in (string[])["content", "src"])
            Directory.CreateSymbolicLink(Path.Combine(root.FullName, read), Path.GetFullPath(read));
        Report("all of it", Once(() => Build(root.FullName)) / 1000, "s", 90);
        Report("with nothing changed", Once(() => Build(root.FullName)) / 1000, "s", 2);
        root.Delete(recursive: true);
    }

    private static void Build(string root)
    {
        var start = new ProcessStartInfo(Path.GetFullPath("out/build/bin/ContentBuilder/current/Sixways.ContentBuilder"))
        {
            WorkingDirectory = root,
            Environment = { ["SIXWAYS_CACHE"] = Path.Combine(root, "cache") },
        };
        using var builder = Process.Start(start)!;
        builder.WaitForExit();
        if (builder.ExitCode != 0)
            throw new InvalidOperationException("The content could not be built.");
    }
}
