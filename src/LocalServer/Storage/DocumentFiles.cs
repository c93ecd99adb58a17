using System.Text;

namespace Sixways.LocalServer;

/// <summary>
/// The documents as files of one folder. Each has a copy beside it, for the day on which it is damaged or gone. Where neither can be read, a
/// player's document is an error and is never written over; what is shared is worth less than a game that goes on, and begins anew.
/// </summary>
internal sealed class DocumentFiles(string folder, Action<string> log)
{
    public const string Damaged = ".damaged";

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
            RenewCopy(name);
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

    public void Write(Document document)
    {
        var beside = PathOf(document.Name) + ".new";
        using (var file = File.Create(beside))
        {
            file.Write(Encoding.UTF8.GetBytes(document.ToText()));
            file.Flush(flushToDisk: true);
        }
        File.Move(beside, PathOf(document.Name), overwrite: true);
        RenewCopy(document.Name);
    }

    private static bool IsPlayers(string name) => name.StartsWith(Accounts.PlayerIdPrefix, StringComparison.Ordinal);

    private static Document ReadFile(string name, string file)
    {
        var document = new Document(name);
        try
        {
            var text = File.ReadAllText(file);
            // A power cut may leave a block of zeros in the middle, even in the middle of a text.
            if (text.Contains('\0'))
                throw new FormatException("It has holes.");
            document.Read(JsonUtility.ToObject(text));
            return document;
        }
        catch (Exception error) when (error is not IOException)
        {
            throw new InvalidDataException($"{file} is damaged.", error);
        }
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
            File.Copy(CopyOf(name), PathOf(name), overwrite: true);
        }
        catch (IOException)
        {
            // A full disk: the copy goes on standing in, until the document is written again.
            File.Delete(PathOf(name));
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

    /// <summary>A full disk may lack the room for it, which harms nobody while the file itself is sound. Half a copy leaves its room to the journal.</summary>
    private void RenewCopy(string name)
    {
        try
        {
            var (file, copy) = (new FileInfo(PathOf(name)), new FileInfo(CopyOf(name)));
            if (!copy.Exists || copy.Length != file.Length || copy.LastWriteTimeUtc != file.LastWriteTimeUtc)
                file.CopyTo(copy.FullName, overwrite: true);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // No copy is better than an older one, which would take back what the player was told.
            DeleteCopy(name);
        }
    }
}
