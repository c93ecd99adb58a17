namespace Sixways.ContentBuilder.Tables;

/// <summary>A line of a source file, counted from 1.</summary>
/// <param name="Row">What stands there, where the line alone would tell its author little.</param>
internal readonly record struct Place(string File, int Line, string Row = "")
{
    public ContentFault Fault(string problem) => new(File, Line, Row == "" ? problem : $"{Row}: {problem}");

    public override string ToString() => $"{File}:{Line}";
}
