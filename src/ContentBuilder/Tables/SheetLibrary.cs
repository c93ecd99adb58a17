namespace Sixways.ContentBuilder.Tables;

/// <summary>
/// All sheets of a folder by their file names, and the formulas that they define for each other. What isn't there is looked for in another
/// library.
/// </summary>
internal sealed class SheetLibrary
{
    private readonly OrderedDictionary<string, Sheet> sheets = [];
    private readonly Dictionary<string, (string[] Parameters, Formula Body)> defined = [];
    private readonly Dictionary<string, Formula> templates = [];

    private readonly SheetLibrary? beyond;

    public SheetLibrary(string root, string folder, SheetLibrary? beyond = null)
    {
        this.beyond = beyond;
        foreach (var sheet in SheetsIn(root, folder))
        {
            if (!sheets.TryAdd(sheet.Name, sheet))
                throw sheet.Header.Fault($"{sheets[sheet.Name].Header.File} has the same name");
            sheet.RequireCells();
            foreach (var directive in sheet.Directives.Where(directive => directive.Word == "define"))
                Define(directive);
        }
    }

    public IEnumerable<Sheet> Sheets => sheets.Values;

    /// <summary>
    /// Ordinal order of the paths gives the same sequence on any machine. Each enumeration makes
    /// new Sheet objects.
    /// </summary>
    public static IEnumerable<Sheet> SheetsIn(string root, string folder) =>
        Directory.GetFiles(Path.Combine(root, folder), "*.tsv", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
            .Select(path => new Sheet(root, path));

    public Sheet? Find(string name) => sheets.GetValueOrDefault(name) ?? beyond?.Find(name);

    public Formula Template(string source) =>
        templates.TryGetValue(source, out var known) ? known : templates[source] = FormulaParser.ParseTemplate(source);

    public object Call(string name, object[] arguments, Scope caller)
    {
        // A name that is defined here with another number of parameters isn't looked for beyond;
        // it is a problem at once.
        if (beyond != null && !defined.ContainsKey(name))
            return beyond.Call(name, arguments, caller);
        if (!defined.TryGetValue(name, out var function) || function.Parameters.Length != arguments.Length)
            throw new SourceProblem($"there is no function '{name}' of {arguments.Length} values");
        // The body sees its parameters but not the caller's row or names; only the caller's place
        // is handed on.
        var own = new Scope(this, null, caller.Place);
        return function.Body(function.Parameters.Zip(arguments).Aggregate(own, (scope, given) => scope.With(given.First, given.Second)));
    }

    private void Define(Directive directive)
    {
        // The limit of three pieces keeps brackets within the body: sum(a, b) x (y) gives "sum",
        // "a, b" and "x (y)".
        if (directive.Rest.Split(['(', ')'], 3, StringSplitOptions.TrimEntries) is not [var name, var parameters, var body])
            throw directive.Place.Fault("@define reads: name(a, b) text");
        var template = directive.For(directive.Place, () => Template(body));
        if (!defined.TryAdd(name, (parameters.Split(',', StringSplitOptions.TrimEntries), template)))
            throw directive.Place.Fault($"'{name}' is defined twice");
    }
}
