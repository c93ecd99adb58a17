namespace Sixways.ContentBuilder.Tables;

/// <summary>The names that a formula sees: its variables, then the columns of its row, then the sheets.</summary>
internal sealed record Scope(SheetLibrary Library, SheetRow? Row, Place Place)
{
    private Variable? Variables { get; init; }

    public object this[string name]
    {
        get
        {
            for (var variable = Variables; variable != null; variable = variable.Outer)
            {
                if (variable.Name == name)
                    return variable.Value;
            }
            return (object?)Row?.Find(name) ?? Library.Find(name) ?? throw new SourceProblem($"nothing is called '{name}'");
        }
    }

    public Scope With(string name, object value) => this with { Variables = new Variable(name, value, Variables) };

    private sealed record Variable(string Name, object Value, Variable? Outer);
}
