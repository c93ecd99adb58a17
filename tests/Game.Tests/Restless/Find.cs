using System.Diagnostics;

namespace Sixways.Game.Tests.Restless;

/// <summary>A script that leads to a complaint: the first line is whom he plays, and the last one is where he complains.</summary>
public sealed record Find(IReadOnlyList<string> Script, string Complaint)
{
    public static string Folder => Directory.CreateDirectory(Path.Combine(ProjectTables.Root!, "out", "finds")).FullName;

    /// <summary>Plays for as long as there is a next line; null when all was well.</summary>
    /// <param name="told">Hears each line, with the screen on which it is done.</param>
    public static Find? Play(string start, Func<string?> next, bool isStrict = false, Action<string>? told = null, string? folder = null)
    {
        using var walk = new Walk(start, isStrict, folder);
        List<string> script = [start];
        try
        {
            while (next() is { } line)
            {
                script.Add($"{Walk.WithoutRemark(line),-70} {Walk.Remark} on {Walk.Top?.Object.Name}");
                told?.Invoke(script[^1]);
                if (!walk.Do(line))
                    script.RemoveAt(script.Count - 1);
            }
            return null;
        }
        catch (ComplaintException complaint)
        {
            return new(script, complaint.Message);
        }
    }

    public static Find? Try(IReadOnlyList<string> script, bool isStrict = false, Action<string>? told = null)
    {
        var line = 0;
        return Play(script[0], () => ++line < script.Count ? script[line] : null, isStrict, told);
    }

    /// <summary>Plays a saved script; null when all is well by now.</summary>
    public static Find? Read(string file) =>
        Try([.. File.ReadLines(Path.Combine(ProjectTables.Root!, file)).Where(line => Walk.WithoutRemark(line) != "")],
            told: Console.WriteLine);

    /// <summary>Takes out whatever isn't needed for the same complaint: first all that lies far back, then ever smaller pieces.</summary>
    public Find Shortened(TimeSpan patience)
    {
        var watch = Stopwatch.StartNew();
        var find = this;
        for (var last = 10; last < Script.Count && find == this && watch.Elapsed < patience; last *= 3)
            find = Retried([Script[0], .. Script.TakeLast(last)]) ?? this;
        for (var piece = find.Script.Count / 2; piece > 0; piece /= 2)
        {
            for (var from = find.Script.Count - 1 - piece; from > 0 && watch.Elapsed < patience; from -= piece)
                find = Retried([.. find.Script.Take(from), .. find.Script.Skip(from + piece)]) ?? find;
        }
        return find;
    }

    /// <returns>The file.</returns>
    public string Save(string name)
    {
        var file = Path.Combine(Folder, $"{Path.GetFileNameWithoutExtension(name)}.txt");
        File.WriteAllText(file, $"{this}\n");
        return file;
    }

    public override string ToString() =>
        string.Join('\n', [.. Complaint.Split('\n').Select(line => $"{Walk.Remark} {line}"), .. Script]);

    private Find? Retried(List<string> script) => Try(script) is { } find && KindOf(find.Complaint) == KindOf(Complaint) ? find : null;

    private static string KindOf(string complaint) => string.Concat(complaint.Split('\n')[0].Where(letter => !char.IsDigit(letter)));
}
