namespace Sixways.Engine.Battle;

/// <summary>A damaged or misspelt line of a recipe file.</summary>
public sealed class RecipeFault(string file, int line, string problem) : Exception($"{file}:{line}: {problem}")
{
    public string File => file;
    public int Line => line;
    public string Problem => problem;
}
