namespace Sixways.Game.Data;

/// <summary>Names of files partly come from servers and archives; this is the test that they pass first.</summary>
public static class RelativePath
{
    /// <summary>True when the path names something below the folder that it is put into, on every system.</summary>
    public static bool StaysInside(string path) =>
        !path.AsSpan().ContainsAny('\\', ':', '\0') && path.TrimEnd('/').Split('/').All(part => part is not ("" or "." or ".."));
}
