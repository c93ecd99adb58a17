using System.Diagnostics;
using Google.Protobuf.Reflection;

namespace Sixways.Game.Tools;

/// <summary>
/// The tables of the project that the running game was built from. The editors write their own files there, and nothing else.
/// </summary>
public static class ProjectTables
{
    private const string TableFolder = "content/tables", PackagedFolder = "out/content/tables/Config";
    private const string PackagedEdits = $"out/content/tables/{EditedRows.Packaged}", DraftFolder = "out/draft";
    private const string Builder = "out/build/bin/ContentBuilder/current/Sixways.ContentBuilder";

    private static Task<string>? packaging, saving;

    static ProjectTables() => RunState.OnReset(() => packaging = saving = null);

    /// <summary>Whoever logs in now still gets the tables of before.</summary>
    public static bool IsPackaging => packaging is { IsCompleted: false };

    /// <summary>What is in the draft isn't in the project yet.</summary>
    public static bool IsSaving => saving is { IsCompleted: false };

    /// <summary>Null where the game runs without its sources.</summary>
    public static string? Root { get; set; } = FindRoot();

    /// <summary>
    /// A table as it was last packaged, in rows of the caller's own. The game's copy may be older: it changes at a login.
    /// </summary>
    public static T Packaged<T>() where T : class, IMessage<T>, new() => new PackagedTables(PathOf(PackagedFolder)).Load<T>();

    /// <summary>What has been saved, with the fields that each record names.</summary>
    /// <exception cref="InvalidDataException">The file cannot be used; the message names the place.</exception>
    public static List<(T Record, string[] Named)> Load<T>(EditedRows edited) where T : class, IMessage<T>, new() =>
        Load(edited, new T().Descriptor).ConvertAll(read => ((T)read.Record, read.Named));

    /// <inheritdoc cref="Load{T}"/>
    public static List<(IMessage Record, string[] Named)> Load(EditedRows edited, MessageDescriptor row) => Load(edited, row, TableFolder);

    /// <summary>What had been saved when the tables were last packaged.</summary>
    public static List<(IMessage Record, string[] Named)> LoadPackaged(EditedRows edited, MessageDescriptor row) =>
        Load(edited, row, PackagedEdits);

    /// <inheritdoc cref="LoadPackaged"/>
    public static List<(T Record, string[] Named)> LoadPackaged<T>(EditedRows edited) where T : class, IMessage<T>, new() =>
        LoadPackaged(edited, new T().Descriptor).ConvertAll(read => ((T)read.Record, read.Named));

    /// <summary>Begins a draft with the editors' files as they are, for <see cref="Save"/> to write to.</summary>
    public static void BeginDraft()
    {
        var draft = PathOf(DraftFolder);
        if (Directory.Exists(draft))
            Directory.Delete(draft, recursive: true);
        foreach (var edited in EditedRows.All.Where(edited => File.Exists(FileOf(edited, TableFolder))))
        {
            Directory.CreateDirectory(Path.GetDirectoryName(FileOf(edited, DraftFolder))!);
            File.Copy(FileOf(edited, TableFolder), FileOf(edited, DraftFolder));
        }
    }

    /// <summary>Replaces the editor's file in the draft. Without any rows there is no file.</summary>
    /// <param name="packaged">The table as it was packaged last. What was changed and changed back by hand leaves nothing.</param>
    /// <param name="rows">Each with the fields that were changed.</param>
    public static void Save(EditedRows edited, IEnumerable<IMessage> packaged, IEnumerable<(IMessage Row, IEnumerable<string> Named)> rows)
    {
        var before = packaged.ToLookup(edited.KeyOf);
        var kept = File.Exists(FileOf(edited, PackagedEdits)) && rows.FirstOrDefault().Row is { } any
            ? LoadPackaged(edited, any.Descriptor).ToDictionary(read => edited.KeyOf(read.Record), read => read.Named) : [];
        var changed = rows.Select(row => (row.Row, Named: (IReadOnlySet<string>)edited.Changed(
            row.Row, before[edited.KeyOf(row.Row)].LastOrDefault(), row.Named,
            kept.GetValueOrDefault(edited.KeyOf(row.Row), [])))).ToList();
        changed.RemoveAll(row => row.Named.Count == 0);
        var file = FileOf(edited, DraftFolder);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        if (changed.Count > 0)
            File.WriteAllText(file, edited.Write(changed));
        else
            File.Delete(file);
    }

    /// <summary>Holds the draft to all that the build demands of the tables, and takes it into the project when nothing is amiss.</summary>
    /// <param name="done">Gets what is wrong, or nothing.</param>
    public static IEnumerator<Wait> KeepDraft(Action<string> done) => Await(saving = Task.Run(async () =>
    {
        var faults = await Build("check", DraftFolder);
        if (faults == "")
            Array.ForEach(EditedRows.All, Keep);
        return faults;
    }), done);

    /// <summary>Builds the game's content from the project as it is now. The tables count from the next login on.</summary>
    /// <param name="done">Gets what is wrong with the sources, or nothing.</param>
    public static IEnumerator<Wait> Package(Action<string> done) => Await(packaging = Task.Run(() => Build()), faults =>
    {
        PackagedTables.Shipped.Forget();
        done(faults);
    });

    private static IEnumerator<Wait> Await(Task<string> work, Action<string> done)
    {
        Outside.Watch(() => !work.IsCompleted);
        yield return Wait.Until(() => work.IsCompleted);
        done(work.IsFaulted ? work.Exception.GetBaseException().Message : work.Result);
    }

    /// <exception cref="IOException">The old file stays.</exception>
    private static void Keep(EditedRows edited)
    {
        var (draft, file) = (FileOf(edited, DraftFolder), FileOf(edited, TableFolder));
        if (File.Exists(draft))
            WholeFile.Replace(file, File.ReadAllBytes(draft));
        else if (File.Exists(file))
            File.Delete(file);
    }

    private static List<(IMessage Record, string[] Named)> Load(EditedRows edited, MessageDescriptor row, string folder)
    {
        var file = FileOf(edited, folder);
        if (!File.Exists(file))
            return [];
        try
        {
            return edited.Read(File.ReadAllText(file), row).ConvertAll(read => (read.Record, read.Named));
        }
        catch (BrokenRecord fault)
        {
            throw new InvalidDataException($"{folder}/{edited.File}:{fault.Line}: {fault.Message}");
        }
    }

    private static string FileOf(EditedRows edited, string folder) => Path.Combine(PathOf(folder), edited.File);

    private static string PathOf(string folder) => Path.Combine(Root ?? throw new IOException("The project's folder is not here."), folder);

    private static async Task<string> Build(params string[] arguments)
    {
        using var builder = Process.Start(new ProcessStartInfo(Path.Combine(Root!, Builder), arguments)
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
        Directory.GetParent(PackagedTables.ShippedContent)?.Parent?.FullName is { } above
            && Directory.Exists(Path.Combine(above, TableFolder))
                ? above
                : null;
}
