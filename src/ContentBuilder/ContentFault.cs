namespace Sixways.ContentBuilder;

/// <summary>A damaged or misspelt source. It stops the build and names the place to mend.</summary>
public sealed class ContentFault(string file, int line, string problem) : Exception($"{file}:{line}: {problem}");
