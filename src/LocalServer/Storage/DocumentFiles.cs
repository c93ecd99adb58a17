using System.Runtime.InteropServices;
using System.Text;

namespace Sixways.LocalServer;

/// <summary>
/// The documents as files of one folder. Each has a copy beside it, for the day on which it is damaged or gone. Where neither can be read,
/// a player's document is an error and is never written over; what is shared is worth less than a game that goes on, and begins anew.
/// </summary>
internal sealed class DocumentFiles(string folder, Action<string> log)
{
    public const string Damaged = ".damaged";

    /// <summary>
    /// A file begins with the checksum of all that follows it. Older ones have none, nor need those that were edited by hand.
    /// </summary>
    private const string Seal = """{"checksum":""";

    /// <summary>Any text may be asked for; only plain names are looked for on the disk.</summary>
    public bool Has(string name) => PackagedTables.IsPlainName(name) && (File.Exists(PathOf(name)) || File.Exists(CopyOf(name)));

    /// <exception cref="InvalidDataException">It is a player's, and damaged.</exception>
    public Document Read(string name)
    {
        try
        {
            if (!File.Exists(PathOf(name)))
                return File.Exists(CopyOf(name)) ? TakeCopy(name) : new Document(name);
            var document = ReadFile(name, PathOf(name));
            if (!File.Exists(CopyOf(name)))
                WriteCopy(name, File.ReadAllBytes(PathOf(name)));
            return document;
        }
        catch (Exception fault) when (fault is InvalidDataException or IOException && File.Exists(CopyOf(name)))
        {
            return TakeCopy(name);
        }
        catch (InvalidDataException) when (!IsPlayers(name))
        {
            return BeginAnew(name);
        }
    }

    /// <summary>The old file stays until the new one is whole on the disk, and the copy beside it all the while.</summary>
    public void Write(string name, string text)
    {
        var rest = Encoding.UTF8.GetBytes("," + text[1..]);
        byte[] content = [.. Encoding.UTF8.GetBytes(Seal), (byte)'"', .. JournalLine.Checksum(rest), (byte)'"', .. rest];
        Replace(PathOf(name), content);
        WriteCopy(name, content);
    }

    /// <summary>
    /// After this, a power cut leaves no file under its old name. Where a folder can't be flushed, the system itself does so soon after.
    /// </summary>
    public void FlushNames()
    {
        const int readOnly = 0;
        if (OperatingSystem.IsWindows() || OpenFile(folder, readOnly) is not (>= 0 and var opened))
            return;
        _ = FlushFile(opened);
        _ = CloseFile(opened);
    }

    [DllImport("libc", EntryPoint = "open")]
    private static extern int OpenFile([MarshalAs(UnmanagedType.LPUTF8Str)] string path, int flags);

    [DllImport("libc", EntryPoint = "fsync")]
    private static extern int FlushFile(int file);

    [DllImport("libc", EntryPoint = "close")]
    private static extern int CloseFile(int file);

    /// <summary>A full disk keeps the old file, and no half of the new one: the journal needs the room.</summary>
    private static void Replace(string path, byte[] content)
    {
        var draft = path + ".new";
        try
        {
            using (var file = File.Create(draft))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            File.Move(draft, path, overwrite: true);
        }
        finally
        {
            if (File.Exists(draft))
                File.Delete(draft);
        }
    }

    private static bool IsPlayers(string name) => name.StartsWith(Accounts.PlayerIdPrefix, StringComparison.Ordinal);

    private static Document ReadFile(string name, string file)
    {
        var document = new Document(name);
        try
        {
            var stored = JsonUtility.ToObject(Open(File.ReadAllBytes(file)));
            // Older files don't say whose they are.
            if (stored.GetString("name", name) != name)
                throw new FormatException("It is another document's.");
            document.Read(stored);
            return document;
        }
        catch (UnauthorizedAccessException error) when (!IsPlayers(name))
        {
            // It may well be sound, only closed to this user: beginning anew would lose it.
            throw new IOException(error.Message, error);
        }
        catch (Exception error) when (error is not IOException || IsPlayers(name))
        {
            throw new InvalidDataException($"{file} is damaged.", error);
        }
    }

    /// <summary>One changed letter may leave a file that reads well, and makes a player a stranger.</summary>
    private static string Open(byte[] content)
    {
        var text = Encoding.UTF8.GetString(content);
        var rest = content.AsSpan(Math.Min(content.Length, Seal.Length + JournalLine.ChecksumLength + 2));
        if (text.StartsWith(Seal, StringComparison.Ordinal)
            && !content.AsSpan(Seal.Length + 1, JournalLine.ChecksumLength).SequenceEqual(JournalLine.Checksum(rest)))
            throw new FormatException("It has been changed.");
        // A power cut may leave a block of zeros in the middle, even in the middle of a text.
        return text.Contains('\0') ? throw new FormatException("It has holes.") : text;
    }

    private string PathOf(string name) => Path.Combine(folder, name + ".json");

    private string CopyOf(string name) => PathOf(name) + ".copy";

    private Document TakeCopy(string name)
    {
        Document document;
        try
        {
            document = ReadFile(name, CopyOf(name));
        }
        catch (InvalidDataException) when (!IsPlayers(name))
        {
            return BeginAnew(name);
        }
        SetAside(name);
        try
        {
            Replace(PathOf(name), File.ReadAllBytes(CopyOf(name)));
        }
        catch (IOException)
        {
            // A full disk: the copy goes on standing in, until the document is written again.
        }
        log($"{PathOf(name)} is damaged or has gone. Its copy takes its place.");
        return document;
    }

    private Document BeginAnew(string name)
    {
        SetAside(name);
        File.Delete(CopyOf(name));
        log($"{PathOf(name)} is damaged, and begins anew. The old one is kept as {name}.json{Damaged}.");
        return new(name);
    }

    private void DeleteCopy(string name)
    {
        try
        {
            File.Delete(CopyOf(name));
        }
        catch (UnauthorizedAccessException)
        {
            log($"{CopyOf(name)} can be neither renewed nor deleted.");
        }
    }

    private void SetAside(string name)
    {
        if (File.Exists(PathOf(name)))
            File.Move(PathOf(name), PathOf(name) + Damaged, overwrite: true);
    }

    /// <summary>A full disk may lack the room for it, which harms nobody while the file itself is sound.</summary>
    private void WriteCopy(string name, byte[] content)
    {
        try
        {
            Replace(CopyOf(name), content);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // No copy is better than an older one, which would take back what the player was told.
            DeleteCopy(name);
        }
    }
}
