namespace Sixways.Game.Net;

/// <summary>The key store. The key is the build setting "cryptSign", and is never logged, written or sent.</summary>
public static class SeekletManager
{
    /// <summary>Fails when the settings hold no key.</summary>
    public static string GetCryptSign() => PlatformMetaData.Instance.cryptSign is { Length: > 0 } key
        ? key
        : throw new InvalidOperationException("The setting cryptSign is empty: no command can be signed.");
}
