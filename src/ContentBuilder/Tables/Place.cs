namespace Sixways.ContentBuilder.Tables;

/// <summary>A line of a source file, counted from 1.</summary>
internal readonly record struct Place(string File, int Line)
{
    public ContentFault Fault(string problem) => new(File, Line, problem);

    public override string ToString() => $"{File}:{Line}";
}
