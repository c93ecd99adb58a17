namespace Sixways.ContentBuilder.Tables;

/// <summary>A line of a source file, counted from 1.</summary>
/// <param name="Row">The text of the row, if the line's number alone doesn't help.</param>
internal readonly record struct Place(string File, int Line, string Row = "")
{
    public ContentFault Fault(string problem) => new(File, Line, Row == "" ? problem : $"{Row}: {problem}");

    public override string ToString() => $"{File}:{Line}";
}
