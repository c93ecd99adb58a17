namespace Sixways.ContentBuilder.Tables;

/// <summary>A parsed formula or template. Its result is a number, a text, a list, a sheet or a row of one.</summary>
internal delegate object Formula(Scope scope);

/// <summary>A formula or a cell with a mistake. The caller adds its place and makes it a <see cref="ContentFault"/>.</summary>
internal sealed class SourceProblem(string problem) : Exception(problem);
