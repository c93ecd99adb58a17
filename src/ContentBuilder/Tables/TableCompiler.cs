/*
 * Compiles all tables in the constructor, whose order matters. Text files and sheets are read
 * first, and RunBlocks lets a TableBlock fill the tables and the shared text book. Take then lays
 * the editors' records over the finished rows, and the texts become rows of the language table
 * once no block can add more. The checks see that final state, and Files is set only if they find
 * nothing.
 */
using System.Collections.Concurrent;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Sixways.Rules;

namespace Sixways.ContentBuilder.Tables;

/// <summary>Makes every table of the schemas from the sources below one root, and checks them. A table without a sheet is empty.</summary>
public sealed class TableCompiler : TableSource
{
    public const string TableFolder = "content/tables";
    public const string TextFolder = "content/texts";

    private const string Prefix = "GameConfig";
    private const string LanguageTable = "Language";
    private const string SettingsTable = "Values";
    private const string LanguageFile = "GameConfigLanguage_en_1";
    private const int FaultsShown = 30;

    /// <summary>Tables that have a second file, named with a 2, under the same root.</summary>
    private static readonly string[] Doubled = ["RechargeBonus", "TreasurehuntTask", "TreasurehuntExchange"];

    /// <summary>
    /// Threads that race for a root may each make a Lazy, but only the stored one compiles. It also
    /// keeps a failure, which later calls get again. Roots are compared as written, and changes on
    /// disk after the first call aren't seen.
    /// </summary>
    private static readonly ConcurrentDictionary<string, Lazy<TableCompiler>> compiled = new();

    private readonly Dictionary<string, Table> tables = EmptyTables();
    private readonly TextBook texts = new();

    /// <param name="edits">The folder below the root that holds the editors' files.</param>
    /// <exception cref="ContentFault">A source cannot be read.</exception>
    /// <exception cref="AggregateException">Rows break their contracts; it holds a <see cref="ContentFault"/> for each.</exception>
    public TableCompiler(string root, string edits = TableFolder)
    {
        foreach (var file in SheetLibrary.SheetsIn(root, TextFolder))
            texts.Add(file);
        var library = new SheetLibrary(root, TableFolder);
        foreach (var sheet in library.Sheets)
            RunBlocks(library, sheet);
        foreach (var edited in EditedRows.All)
            Take(edited, Path.Combine(root, edits, edited.File));
        tables[LanguageTable].Rows.AddRange(texts.Rows.Select(text => ((IMessage)text.Row, text.Place)));

        // Equal messages count once, and the list is cut: 31 different faults are thrown as 30.
        var faults = library.Sheets.SelectMany(UnreadColumns).Concat(new Contracts(tables, library).Faults())
            .Concat(SettingsCheck.Faults(tables[SettingsTable])).Concat(new CalendarCheck(root, tables).Faults())
            .Concat(new ServerSheets(root, tables, library).Faults())
            .DistinctBy(fault => fault.Message).Take(FaultsShown).ToList();
        if (faults.Count > 0)
            throw new AggregateException(faults);
        // "Hero" becomes GameConfigHero; the language table alone has a name that doesn't follow
        // this rule.
        Files = tables.ToDictionary(table => table.Key == LanguageTable ? LanguageFile : Prefix + table.Key, table => table.Value.ToRoot());
    }

    /// <summary>The roots by the names of their files.</summary>
    public IReadOnlyDictionary<string, IMessage> Files { get; }

    /// <summary>The tables of a checkout, compiled once for all the steps that read them.</summary>
    public static TableCompiler Of(string root) => compiled.GetOrAdd(root, _ => new(() => new TableCompiler(root))).Value;

    /// <summary>
    /// Needs no parser, as the messages are in memory already. Readers share one instance, so none
    /// may change it.
    /// </summary>
    protected override T? Read<T>(string name, MessageParser<T> parser) where T : class => (T?)Files.GetValueOrDefault(name);

    private static Dictionary<string, Table> EmptyTables()
    {
        // Tables follow from the schemas: a new message type with the prefix gets one without a
        // change here. The registry that TablesStep writes is left out.
        var roots = typeof(GameConfigHero).Assembly.GetExportedTypes()
            .Where(type => type.Name.StartsWith(Prefix) && type.IsAssignableTo(typeof(IMessage)) && type != typeof(GameConfigConfigFile))
            .ToDictionary(type => type.Name[Prefix.Length..], DescriptorOf);
        // The second table shares the message type but has rows of its own.
        foreach (var name in Doubled)
            roots[name + "2"] = roots[name];
        return roots.ToDictionary(root => root.Key, root => new Table(root.Value));

        static MessageDescriptor DescriptorOf(Type type) => ((IMessage)Activator.CreateInstance(type)!).Descriptor;
    }

    private static IEnumerable<ContentFault> UnreadColumns(Sheet sheet) =>
        sheet.UnreadColumns.Select(column => sheet.Header.Fault($"the column '{column}' is no field, and no formula reads it"));

    /// <summary>Puts what an editor has saved into the rows, which are held to the same contracts as before.</summary>
    private void Take(EditedRows edited, string source)
    {
        if (!File.Exists(source))
            return;
        var file = Path.Combine(TableFolder, edited.File);
        var table = tables[edited.Table];
        // Maps a key to the positions of its rows: keys 5, 7, 5 give 0 and 2 for 5. It is built
        // once, and the positions stay right because rows are only appended.
        var places = table.Rows.Index().ToLookup(made => edited.KeyOf(made.Item.Row), made => made.Index);
        try
        {
            foreach (var (record, named, line) in edited.Read(File.ReadAllText(source), table.RowType))
            {
                var (key, place) = (edited.KeyOf(record), new Place(file, line, $"{edited.Table} {edited.KeyOf(record)}"));
                if (!places.Contains(key) && !edited.MayAdd)
                    throw place.Fault("there is no such row");
                if (!places.Contains(key))
                    table.Rows.Add((record, place));
                // Empty for an unknown key, so a record that was just added isn't applied to
                // itself as well.
                foreach (var index in places[key])
                {
                    edited.Apply(record, named, table.Rows[index].Row);
                    // From here on, faults of this row point to the editor's file.
                    table.Rows[index] = (table.Rows[index].Row, place);
                }
            }
        }
        catch (BrokenRecord fault)
        {
            throw new ContentFault(file, fault.Line, fault.Message);
        }
    }

    private void RunBlocks(SheetLibrary library, Sheet sheet)
    {
        if (sheet.Directives.Find(directive => directive.Word != "define") is { Word: not "table" } stray)
            throw stray.Place.Fault($"@{stray.Word} needs a @table above it");

        // Positions are those among all directives. For define, table, set, table, set they are 1
        // and 3, so the first block holds item 2 and the second item 4; only the first takes
        // columns.
        var starts = sheet.Directives.Index().Where(line => line.Item.Word == "table").ToList();
        foreach (var (index, start) in starts)
        {
            var table = tables.GetValueOrDefault(start.Rest) ?? throw start.Place.Fault($"there is no table {Prefix}{start.Rest}");
            var directives = sheet.Directives.Skip(index + 1).TakeWhile(directive => directive.Word != "table");
            new TableBlock(library, texts, table).Run(sheet, start.Place, directives, takesColumns: index == starts[0].Index);
        }
    }
}
