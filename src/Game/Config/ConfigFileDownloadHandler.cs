using System.Security.Cryptography;

namespace Sixways.Game.Config;

/// <summary>
/// Takes one try at downloading a table. The bytes go into a draft beside the local copy, in the copy's own form, as they arrive;
/// the draft takes the copy's place only when it is whole and has the listed digest.
/// </summary>
public sealed class ConfigFileDownloadHandler : DownloadSink, IDisposable
{
    private const string DraftEnding = ".part";
    private const int DigestLength = 32;

    private readonly string configName;
    private readonly string listedDigest;
    private readonly string filepath;
    private readonly IncrementalHash hasher = IncrementalHash.CreateHash(HashAlgorithmName.MD5);
    private readonly FileStream fileStream;
    private readonly Stream payload;
    private long expected = -1;
    private long received;
    private bool canceled;

    /// <exception cref="IOException">The draft cannot be made.</exception>
    public ConfigFileDownloadHandler(byte[] buffer, string configName, string listedDigest) : base(buffer)
    {
        (this.configName, this.listedDigest) = (configName, listedDigest);
        filepath = VeskDataManager.GetInstance().GetConfigWritablePath(configName) ?? throw new IOException($"{configName} has no place.");
        fileStream = File.Create(filepath + DraftEnding);
        payload = VeskDataManager.GetInstance().Wrap(fileStream);
    }

    public float CurrentProgress => expected > 0 ? (float)received / expected : 0;

    /// <summary>Whether the table now lies in its place.</summary>
    public bool IsStored { get; private set; }

    /// <summary>Why it does not, when the fault lay with the bytes or the disk.</summary>
    public string? Problem { get; private set; }

    /// <summary>Drops the draft. Safe in any state; a copy that is in its place stays.</summary>
    public void Cancel()
    {
        canceled = true;
        hasher.Dispose();
        Attempt(payload.Dispose);
        Attempt(fileStream.Dispose);
        Attempt(() => File.Delete(filepath + DraftEnding));
    }

    public void Dispose() => Cancel();

    protected override void OnLength(long length) => expected = length;

    protected override bool OnChunk(byte[] data, int length)
    {
        received += length;
        return !canceled && Attempt(() =>
        {
            hasher.AppendData(data, 0, length);
            payload.Write(data, 0, length);
        });
    }

    protected override void OnEnd()
    {
        if (canceled)
            return;
        var digest = Convert.ToHexStringLower(hasher.GetHashAndReset());
        var isDigestListed = listedDigest.Length == DigestLength && listedDigest.All(char.IsAsciiHexDigit);
        if (expected >= 0 && received != expected)
            Problem = $"{received} of {expected} bytes came.";
        else if (isDigestListed && !digest.Equals(listedDigest, StringComparison.OrdinalIgnoreCase))
            Problem = "The digest is not the listed one.";
        else if (IsStored = Attempt(PutInPlace))
            VeskDataConfigManager.GetInstance().UpdateConfigMD5(configName, digest);
    }

    private void PutInPlace()
    {
        (payload as CryptoStream)?.Dispose();
        fileStream.Flush(flushToDisk: true);
        fileStream.Dispose();
        File.Move(filepath + DraftEnding, filepath, overwrite: true);
    }

    private bool Attempt(Action onDisk)
    {
        try
        {
            onDisk();
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Problem ??= failure.Message;
            return false;
        }
    }
}
