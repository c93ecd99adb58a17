using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Sixways.ContentBuilder;

/// <summary>Results of steps by the hash of their inputs, kept outside the work tree so that all checkouts share them.</summary>
public sealed class StepCache(string folder)
{
    public const string KeyFile = ".key";

    private const int ResultsKeptPerStep = 12;

    /// <summary>A result that was used this recently may be in the hands of another checkout's build.</summary>
    private static readonly TimeSpan KeptAtLeast = TimeSpan.FromMinutes(5);

    /// <summary>Makes the target hold the step's result for the inputs as they are now; true when it had to be built.</summary>
    public bool Update(ContentStep step, string root, string target)
    {
        var key = KeyOf(step, root);
        var keyFile = Path.Combine(target, KeyFile);
        if (File.Exists(keyFile) && File.ReadAllText(keyFile) == key)
            return false;

        var result = Path.Combine(folder, step.Name, key);
        var missing = !Directory.Exists(result);
        if (missing)
            Build(step, root, result);
        Directory.SetLastWriteTimeUtc(result, DateTime.UtcNow);
        Replace(target, result);
        File.WriteAllText(keyFile, key);
        DropOldResults(Path.Combine(folder, step.Name));
        return missing;
    }

    private static string KeyOf(ContentStep step, string root)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var file in step.Inputs.SelectMany(input => FilesOf(Path.Combine(root, input))))
        {
            hash.AppendData(Encoding.UTF8.GetBytes(Path.GetRelativePath(root, file)));
            hash.AppendData(File.ReadAllBytes(file));
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset(), 0, 12);
    }

    private static IEnumerable<string> FilesOf(string path) =>
        File.Exists(path) ? [path]
        : Directory.Exists(path) ? Directory.GetFiles(path, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
        : [];

    private void Build(ContentStep step, string root, string result)
    {
        var draft = Directory.CreateDirectory(Path.Combine(folder, "drafts", Guid.NewGuid().ToString("N"))).FullName;
        try
        {
            step.Build(root, draft);
            Directory.CreateDirectory(Path.GetDirectoryName(result)!);
            // Another checkout may have built the same result meanwhile.
            if (!Directory.Exists(result))
                Directory.Move(draft, result);
        }
        finally
        {
            if (Directory.Exists(draft))
                Directory.Delete(draft, recursive: true);
        }
    }

    private static void Replace(string target, string result)
    {
        if (Directory.Exists(target))
            Directory.Delete(target, recursive: true);
        Directory.CreateDirectory(target);
        foreach (var file in FilesOf(result))
        {
            var copy = Path.Combine(target, Path.GetRelativePath(result, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            // A second name for the same file costs no room; where the system refuses one, a copy does.
            if (OperatingSystem.IsWindows() || Link(file, copy) != 0)
                File.Copy(file, copy);
        }
    }

    [DllImport("libc", EntryPoint = "link")]
    private static extern int Link(string file, string secondName);

    private static void DropOldResults(string results)
    {
        var newestFirst = new DirectoryInfo(results).GetDirectories().OrderByDescending(result => result.LastWriteTimeUtc);
        foreach (var old in newestFirst.Skip(ResultsKeptPerStep).Where(result => result.LastWriteTimeUtc < DateTime.UtcNow - KeptAtLeast))
        {
            try
            {
                old.Delete(recursive: true);
            }
            catch (IOException)
            {
                // The build of another work tree may be cleaning up at the same time.
            }
        }
    }
}
