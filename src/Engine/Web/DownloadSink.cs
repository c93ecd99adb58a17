namespace Sixways.Engine;

/// <summary>Takes the body of a successful answer piece by piece, on the main thread.</summary>
public abstract class DownloadSink(byte[]? buffer = null)
{
    internal byte[] Buffer { get; } = buffer is { Length: > 0 } ? buffer : new byte[64 * 1024];

    /// <summary>The length that the server announced; not called when it announced none.</summary>
    protected internal virtual void OnLength(long length) { }

    /// <summary>The sink's own buffer and how much of it is valid. False aborts the request.</summary>
    protected internal abstract bool OnChunk(byte[] data, int length);

    /// <summary>The whole body has come; not called after an error.</summary>
    protected internal virtual void OnEnd() { }
}
