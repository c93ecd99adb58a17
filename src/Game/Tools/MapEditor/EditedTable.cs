using Google.Protobuf.Reflection;

namespace Sixways.Game.Tools;

/// <summary>A table as it is being edited: its packaged rows, with what has been saved since and what is being changed.</summary>
public sealed class EditedTable
{
    private readonly EditedRows edited;
    private readonly MessageDescriptor row;
    private readonly Func<IEnumerable<IMessage>> packaged;
    private readonly OrderedDictionary<string, IMessage> rows = [];

    /// <summary>The rows that go into the editor's file, with the fields that were changed.</summary>
    private readonly Dictionary<string, HashSet<string>> own = [];

    /// <exception cref="InvalidDataException">The saved file cannot be used; the message names the place.</exception>
    public EditedTable(EditedRows edited, MessageDescriptor row, Func<IEnumerable<IMessage>> packaged)
    {
        (this.edited, this.row, this.packaged) = (edited, row, packaged);
        Reread();
        own.Clear();
        foreach (var (record, named) in ProjectTables.Load(edited, row))
        {
            var key = edited.KeyOf(record);
            if (rows.TryGetValue(key, out var here))
                edited.Apply(record, named, here);
            else if (edited.MayAdd)
                rows[key] = record;
            else
                throw new InvalidDataException($"{edited.File}: {edited.Table} has no row {key}.");
            own[key] = [.. named];
        }
    }

    public IEnumerable<IMessage> Rows => rows.Values;

    public IMessage? Find(string key) => rows.GetValueOrDefault(key);

    public string KeyOf(IMessage row) => edited.KeyOf(row);

    public bool IsOwn(IMessage row) => own.ContainsKey(KeyOf(row));

    public void Add(IMessage row) => rows[KeyOf(row)] = row;

    public void Remove(IMessage row)
    {
        rows.Remove(KeyOf(row));
        own.Remove(KeyOf(row));
    }

    public void Touch(IMessage row, IEnumerable<string> fields)
    {
        if (!own.TryGetValue(KeyOf(row), out var named))
            own[KeyOf(row)] = named = [];
        named.UnionWith(fields);
    }

    /// <summary>Drops what has been edited since the content was last packaged.</summary>
    public void Reread()
    {
        rows.Clear();
        own.Clear();
        foreach (var made in packaged())
            rows[KeyOf(made)] = made;
        foreach (var (record, named) in ProjectTables.LoadPackaged(edited, row))
            own[KeyOf(record)] = [.. named];
    }

    public void Save() => ProjectTables.Save(edited, packaged(),
        rows.Where(row => own.ContainsKey(row.Key)).Select(row => (row.Value, (IEnumerable<string>)own[row.Key])));
}
