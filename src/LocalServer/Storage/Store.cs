namespace Sixways.LocalServer;

/// <summary>
/// The documents of one data folder. A commit is one line of the journal, written before its answer leaves, so it happens whole or not
/// at all. A checkpoint replaces the changed documents' files and empties the journal. The caller holds the server's lock, but for
/// <see cref="Write"/>.
/// </summary>
internal sealed class Store : IDisposable
{
    private const int WouldBlockOnLinux = 11, WouldBlockOnMac = 35, SharingViolationOnWindows = unchecked((int)0x80070020);
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
    private const int LongJournal = 8 << 20;

    private readonly string folder;
    private readonly Action<string> log;
    private readonly DocumentFiles files;
    private FileStream folderLock, journal;
    private readonly Dictionary<string, Document> documents = [];
    private readonly HashSet<Document> unsaved = [];
    private readonly HashSet<string> damaged = [];
    private long journalLength;

    /// <param name="shared">What every player needs. Whoever may not read it hears so now, and not from a game that has begun.</param>
    public Store(string folder, Action<string> log, params IEnumerable<string> shared)
    {
        (this.folder, this.log, files) = (folder, log, new(folder, log));
        (folderLock, journal) = OpenFolder();
        try
        {
            Replay();
            foreach (var name in shared)
                Open(name);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    private string JournalPath => Path.Combine(folder, "journal");

    /// <summary>Whether the journal has grown so long that replaying it would hold up a start.</summary>
    public bool IsDueForCheckpoint => journalLength > LongJournal;

    /// <summary>Whether there is such a document. Any text may be asked for.</summary>
    public bool Has(string name) => documents.ContainsKey(name) || files.Has(name);

    /// <summary>Whether it is a player's who cannot be read.</summary>
    public bool IsDamaged(string name)
    {
        if (documents.ContainsKey(name) || damaged.Contains(name))
            return damaged.Contains(name);
        try
        {
            Open(name);
            return false;
        }
        catch (InvalidDataException fault)
        {
            log(fault.Message);
            return damaged.Add(name);
        }
    }

    /// <summary>The document of a plain name, empty when it is new.</summary>
    public Document Open(string name)
    {
        if (documents.TryGetValue(name, out var document))
            return document;
        if (!PackagedTables.IsPlainName(name))
            throw new ArgumentException("A document's name must be plain.", nameof(name));
        return documents[name] = files.Read(name);
    }

    /// <summary>Makes the changes last, together with the answer that reports them, if that is to be remembered.</summary>
    public void Commit(Dictionary<Document, Dictionary<string, string>> changes, (Document Owner, string Operation, string Text)? answer)
    {
        if (changes.Values.Any(sections => sections.Count > 0))
        {
            var parts = changes.Where(change => change.Value.Count > 0 || change.Key == answer?.Owner).ToList();
            Append(Document.ObjectText(parts.Select(part => KeyValuePair.Create(part.Key.Name, PartText(part.Key, part.Value)))));
            parts.ForEach(part => part.Key.Commits++);
            unsaved.UnionWith(parts.Select(part => part.Key));
            answer?.Owner.Remember(answer.Value.Operation, answer.Value.Text);
        }
        foreach (var (document, sections) in changes)
            document.Apply(sections);

        string PartText(Document document, Dictionary<string, string> sections)
        {
            var answers = answer is var (owner, operation, text) && owner == document ? $",\"answers\":{{\"{operation}\":{text}}}" : "";
            return $"{{\"commits\":{document.Commits + 1},\"sections\":{Document.ObjectText(sections)}{answers}}}";
        }
    }

    /// <summary>A checkpoint begins with the texts of all that has changed.</summary>
    public Checkpoint Begin()
    {
        if (!File.Exists(JournalPath))
            MakeFolderAnew();
        return new(journalLength, [.. unsaved.Select(document => (document.Name, document.ToText()))]);
    }

    /// <summary>The slow part, for which nobody needs to wait.</summary>
    public void Write(Checkpoint checkpoint)
    {
        if (checkpoint.Documents.Count == 0)
            return;
        // After a power cut, half a journal must not be replayed over documents that hold all of it.
        journal.Flush(flushToDisk: true);
        foreach (var (name, text) in checkpoint.Documents)
            files.Write(name, text);
        files.FlushNames();
    }

    /// <summary>
    /// What has come meanwhile leaves the journal as it is until the next time: it may be replayed over documents that hold some of it.
    /// </summary>
    public void End(Checkpoint checkpoint)
    {
        if (journalLength > checkpoint.JournalLength)
            return;
        unsaved.Clear();
        journal.SetLength(0);
        journalLength = 0;
    }

    public void Dispose()
    {
        journal.Dispose();
        folderLock.Dispose();
    }

    private void Append(string changes)
    {
        var bytes = JournalLine.Write(changes);
        // A write that failed half way left no line feed, and the next one starts in its place.
        journal.Position = journalLength;
        journal.Write(bytes);
        journalLength += bytes.Length;
    }

    private (FileStream Lock, FileStream Journal) OpenFolder()
    {
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(folder);
        else
            Directory.CreateDirectory(folder, OwnerOnly);
        return (TakeLock(folder), new(JournalPath, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.Read, 0));
    }

    /// <summary>Somebody has deleted the folder. Whoever has played since the start is known here, and is saved whole.</summary>
    private void MakeFolderAnew()
    {
        var (oldLock, oldJournal) = (folderLock, journal);
        (folderLock, journal) = OpenFolder();
        oldLock.Dispose();
        oldJournal.Dispose();
        journalLength = 0;
        unsaved.UnionWith(documents.Values);
        log($"The folder {folder} has gone, and is made anew with those who have played since.");
    }

    private static FileStream TakeLock(string folder)
    {
        var file = Path.Combine(folder, "lock");
        try
        {
            return new(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException fault) when (fault.HResult is WouldBlockOnLinux or WouldBlockOnMac or SharingViolationOnWindows)
        {
            throw new IOException($"It is already running with the saved players of {folder}.", fault);
        }
    }

    private void Replay()
    {
        var bytes = new byte[journal.Length];
        journal.ReadExactly(bytes);
        var isWhole = true;
        // What follows the last line feed was cut off before its answer could leave.
        while (isWhole && Array.IndexOf(bytes, (byte)'\n', (int)journalLength) is var end and >= 0)
        {
            if (JournalLine.Read(bytes.AsSpan((int)journalLength..end)) is { } line)
            {
                foreach (var (name, part) in line.Members)
                    Take(name, part);
                journalLength = end + 1;
            }
            else
                isWhole = false;
        }
        if (!isWhole || damaged.Count > 0)
        {
            File.WriteAllBytes(JournalPath + DocumentFiles.Damaged, bytes);
            log("Some of the latest changes cannot be read, or belong to a damaged player. They are kept as journal.damaged.");
        }
        journal.SetLength(journalLength);
    }

    private void Take(string name, JsonValue part)
    {
        if (IsDamaged(name) || part.GetLong("commits", long.MaxValue) <= Open(name).Commits)
            return;
        Open(name).Read(part);
        unsaved.Add(Open(name));
    }

    /// <param name="JournalLength">All that the journal held at that moment is in the documents.</param>
    public sealed record Checkpoint(long JournalLength, List<(string Name, string Text)> Documents);
}
