using System.Text;

namespace Sixways.LocalServer;

/// <summary>
/// The documents of one data folder. A commit is one line of the journal, written before its answer leaves, so it happens whole or not
/// at all. A checkpoint replaces the changed documents' files and empties the journal. The caller holds the server's lock.
/// </summary>
internal sealed class Store : IDisposable
{
    private const int WouldBlockOnLinux = 11, WouldBlockOnMac = 35, SharingViolationOnWindows = unchecked((int)0x80070020);
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
    private const int LongJournal = 8 << 20;

    private readonly string folder;
    private readonly FileStream folderLock;
    private readonly FileStream journal;
    private readonly Dictionary<string, Document> documents = [];
    private readonly HashSet<Document> unsaved = [];
    private long journalLength;

    public Store(string folder, Action<string> log)
    {
        this.folder = folder;
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(folder);
        else
            Directory.CreateDirectory(folder, OwnerOnly);
        folderLock = TakeLock(folder);
        journal = new FileStream(Path.Combine(folder, "journal"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.Read, 0);
        try
        {
            SetAsideIfDamaged(Turn.SharedDocument, log);
            Open(Accounts.DocumentName);
            Replay(log);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>Whether the journal has grown so long that replaying it would hold up a start.</summary>
    public bool IsDueForCheckpoint => journalLength > LongJournal;

    /// <summary>Whether there is such a document. Any text may be asked for; only plain names are looked for on the disk.</summary>
    public bool Has(string name) => documents.ContainsKey(name) || (PackagedTables.IsPlainName(name) && File.Exists(PathOf(name)));

    /// <summary>The document of a plain name, empty when it is new. A damaged file is an error, and is never written over.</summary>
    public Document Open(string name)
    {
        if (documents.TryGetValue(name, out var document))
            return document;
        if (!PackagedTables.IsPlainName(name))
            throw new ArgumentException("A document's name must be plain.", nameof(name));
        document = new Document(name);
        try
        {
            if (File.Exists(PathOf(name)))
                document.Read(JsonUtility.ToObject(File.ReadAllText(PathOf(name))));
        }
        catch (Exception error) when (error is not IOException)
        {
            throw new InvalidDataException($"{PathOf(name)} is damaged: {error.Message}", error);
        }
        return documents[name] = document;
    }

    /// <summary>Makes the changes last, together with the answer that reports them, if that is to be remembered.</summary>
    public void Commit(Dictionary<Document, Dictionary<string, string>> changes, (Document Owner, string Operation, string Text)? answer)
    {
        if (changes.Values.Any(sections => sections.Count > 0))
        {
            var parts = changes.Where(change => change.Value.Count > 0 || change.Key == answer?.Owner).ToList();
            Append(Document.ObjectText(parts.Select(part => KeyValuePair.Create(part.Key.Name, PartText(part.Key, part.Value)))));
            unsaved.UnionWith(parts.Select(part => part.Key));
            answer?.Owner.Remember(answer.Value.Operation, answer.Value.Text);
        }
        foreach (var (document, sections) in changes)
            document.Apply(sections);

        string PartText(Document document, Dictionary<string, string> sections) =>
            answer is var (owner, operation, text) && owner == document
                ? $"{{\"sections\":{Document.ObjectText(sections)},\"answers\":{{\"{operation}\":{text}}}}}"
                : $"{{\"sections\":{Document.ObjectText(sections)}}}";
    }

    public void Checkpoint()
    {
        if (journalLength == 0)
            return;
        // After a power cut, half a journal must not be replayed over documents that hold all of it.
        journal.Flush(flushToDisk: true);
        foreach (var document in unsaved)
        {
            var beside = PathOf(document.Name) + ".new";
            using (var file = File.Create(beside))
            {
                file.Write(Encoding.UTF8.GetBytes(document.ToText()));
                file.Flush(flushToDisk: true);
            }
            File.Move(beside, PathOf(document.Name), overwrite: true);
        }
        unsaved.Clear();
        journal.SetLength(0);
        journalLength = 0;
    }

    public void Dispose()
    {
        journal.Dispose();
        folderLock.Dispose();
    }

    private string PathOf(string name) => Path.Combine(folder, name + ".json");

    private void Append(string line)
    {
        var bytes = Encoding.UTF8.GetBytes(line + "\n");
        // A write that failed half way left no line feed, and the next one starts in its place.
        journal.Position = journalLength;
        journal.Write(bytes);
        journalLength += bytes.Length;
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

    /// <summary>The world's state is worth less than a game that starts: a damaged one is kept beside, and it begins anew.</summary>
    private void SetAsideIfDamaged(string name, Action<string> log)
    {
        try
        {
            Open(name);
        }
        catch (InvalidDataException fault)
        {
            File.Move(PathOf(name), PathOf(name) + ".damaged", overwrite: true);
            log($"{fault.Message} It begins anew; the old one is kept as {name}.json.damaged.");
        }
    }

    private void Replay(Action<string> log)
    {
        var bytes = new byte[journal.Length];
        journal.ReadExactly(bytes);
        var damaged = new HashSet<string>();
        // What follows the last line feed was cut off before its answer could leave.
        while (Array.IndexOf(bytes, (byte)'\n', (int)journalLength) is var end and >= 0)
        {
            if (ReadLine(bytes.AsSpan((int)journalLength..end)) is not { } line)
            {
                File.WriteAllBytes(Path.Combine(folder, "journal.damaged"), bytes);
                log($"The journal is damaged at byte {journalLength}. Going on from there; a copy is kept as journal.damaged.");
                break;
            }
            foreach (var name in line.GetKeys().Where(name => !damaged.Contains(name)))
            {
                try
                {
                    Open(name).Read(line.Get(name));
                    unsaved.Add(Open(name));
                }
                catch (InvalidDataException fault)
                {
                    damaged.Add(name);
                    File.WriteAllBytes(Path.Combine(folder, "journal.damaged"), bytes);
                    log($"{fault.Message} Its latest changes are kept as journal.damaged.");
                }
            }
            journalLength = end + 1;
        }
        journal.SetLength(journalLength);
    }

    private static JsonValue? ReadLine(ReadOnlySpan<byte> line)
    {
        try
        {
            return JsonUtility.ToObject(Encoding.UTF8.GetString(line)) is var json && json.IsObject() ? json : null;
        }
        catch (FormatException)
        {
            return null;
        }
    }
}
