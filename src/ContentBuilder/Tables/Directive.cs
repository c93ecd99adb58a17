namespace Sixways.ContentBuilder.Tables;

/// <summary>A line of a sheet that begins with @.</summary>
internal sealed record Directive(Place Place, string Word, string Rest)
{
    /// <summary>The rest of the line as exactly this many pieces. Only the last may hold blanks outside braces.</summary>
    public string[] Pieces(int count)
    {
        var pieces = new List<string>();
        var (start, depth) = (0, 0);
        for (var at = 0; at < Rest.Length && pieces.Count < count - 1; at++)
        {
            depth += Rest[at] switch { '{' => 1, '}' => -1, _ => 0 };
            if (Rest[at] != ' ' || depth > 0)
                continue;
            if (at > start)
                pieces.Add(Rest[start..at]);
            start = at + 1;
        }
        return pieces.Count == count - 1 ? [.. pieces, Rest[start..].Trim()] : throw Place.Fault($"@{Word} needs {count} pieces");
    }

    /// <summary>Does the directive's work for the row at <paramref name="row"/>, so that a problem names both.</summary>
    public T For<T>(Place row, Func<T> work)
    {
        try
        {
            return work();
        }
        catch (SourceProblem problem)
        {
            throw row.Fault(row == Place ? problem.Message : $"{problem.Message} (@{Word} at {Place})");
        }
    }
}
