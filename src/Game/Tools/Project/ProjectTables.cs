using System.Diagnostics;
using System.Text;
using Google.Protobuf.Reflection;

namespace Sixways.Game.Tools;

/// <summary>The tables of the project that the running game was built from. The editors write their own files there, and nothing else.</summary>
public static class ProjectTables
{
    private const string TableFolder = "content/tables", PackagedFolder = "out/content/tables/Config";
    private const string Builder = "out/build/bin/ContentBuilder/current/Sixways.ContentBuilder";

    private static Task? packaging;

    static ProjectTables() => RunState.OnReset(() => packaging = null);

    /// <summary>Whoever logs in now still gets the tables of before.</summary>
    public static bool IsPackaging => packaging is { IsCompleted: false };

    /// <summary>Null where the game runs without its sources.</summary>
    public static string? Root { get; set; } = FindRoot();

    /// <summary>A table as it was last packaged, in rows of the caller's own. The game's copy may be older: it changes at a login.</summary>
    public static T Packaged<T>() where T : class, IMessage<T>, new() => new PackagedTables(PathOf(PackagedFolder)).Load<T>();

    /// <summary>What has been saved, with the fields that each record names.</summary>
    /// <exception cref="InvalidDataException">The file cannot be used; the message names the place.</exception>
    public static List<(T Record, string[] Named)> Load<T>(EditedRows edited) where T : class, IMessage<T>, new() =>
        Load(edited, new T().Descriptor).ConvertAll(read => ((T)read.Record, read.Named));

    /// <inheritdoc cref="Load{T}"/>
    public static List<(IMessage Record, string[] Named)> Load(EditedRows edited, MessageDescriptor row)
    {
        var file = FileOf(edited);
        if (!File.Exists(file))
            return [];
        try
        {
            return edited.Read(File.ReadAllText(file), row).ConvertAll(read => (read.Record, read.Named));
        }
        catch (BrokenRecord fault)
        {
            throw new InvalidDataException($"{TableFolder}/{edited.File}:{fault.Line}: {fault.Message}");
        }
    }

    /// <summary>Replaces the editor's file whole. Without any rows there is no file.</summary>
    /// <exception cref="IOException">The old file stays.</exception>
    public static void Save(EditedRows edited, IReadOnlyCollection<(IMessage Row, IReadOnlySet<string> Named)> rows)
    {
        if (rows.Count > 0)
            WholeFile.Replace(FileOf(edited), Encoding.UTF8.GetBytes(edited.Write(rows)));
        else if (File.Exists(FileOf(edited)))
            File.Delete(FileOf(edited));
    }

    /// <summary>Builds the game's content from the project as it is now. The tables count from the next login on.</summary>
    /// <param name="done">Gets what is wrong with the sources, or nothing.</param>
    public static IEnumerator<Wait> Package(Action<string> done)
    {
        var building = Task.Run(Build);
        packaging = building;
        Outside.Watch(() => IsPackaging);
        yield return Wait.Until(() => building.IsCompleted);
        PackagedTables.Shipped.Forget();
        done(building.IsFaulted ? building.Exception.GetBaseException().Message : building.Result);
    }

    private static string FileOf(EditedRows edited) => Path.Combine(PathOf(TableFolder), edited.File);

    private static string PathOf(string folder) => Path.Combine(Root ?? throw new IOException("The project's folder is not here."), folder);

    private static async Task<string> Build()
    {
        using var builder = Process.Start(new ProcessStartInfo(Path.Combine(Root!, Builder))
        {
            WorkingDirectory = Root,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        var progress = builder.StandardOutput.ReadToEndAsync();
        var faults = await builder.StandardError.ReadToEndAsync();
        await progress;
        await builder.WaitForExitAsync();
        return builder.ExitCode == 0 ? "" : faults.Trim();
    }

    /// <summary>The build puts the packaged content into out/content.</summary>
    private static string? FindRoot() =>
        Directory.GetParent(PackagedTables.ShippedContent)?.Parent?.FullName is { } above && Directory.Exists(Path.Combine(above, TableFolder))
            ? above
            : null;
}
