namespace Sixways.ContentBuilder.Tables;

/// <summary>A line of a sheet that begins with @.</summary>
internal sealed record Directive(Place Place, string Word, string Rest)
{
    /// <summary>The rest of the line as exactly this many pieces, of which the last may hold blanks.</summary>
    public string[] Pieces(int count)
    {
        var pieces = Rest.Split(' ', count, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        return pieces.Length == count ? pieces : throw Place.Fault($"@{Word} needs {count} pieces");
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
