namespace Sixways.Game.Data;

/// <summary>Reads and writes whole files, scrambled on request. Failures reach the caller.</summary>
public sealed class FileReadWrite : Singleton<FileReadWrite>
{
    private readonly ByteArrEncryptDecrypt scrambler = new();

    /// <summary>Null when there is no such file.</summary>
    public byte[]? ReadAllBytes(string path, bool isDecrypt)
    {
        var bytes = File.Exists(path) ? File.ReadAllBytes(path) : null;
        return isDecrypt ? scrambler.DecrypteBytes(bytes) : bytes;
    }

    /// <summary>Replaces the file whole, or deletes it when there are no bytes. The caller's array stays as it is.</summary>
    public void WriteAllBytes(string path, byte[]? buff, bool isEncrypt)
    {
        if (buff is not null)
            WholeFile.Replace(path, isEncrypt ? scrambler.EncryptBytes([.. buff])! : buff);
        else if (File.Exists(path))
            File.Delete(path);
    }
}
