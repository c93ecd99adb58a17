using System.Collections;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Sixways.ContentBuilder.Tables;

/// <summary>A table in the making: its rows with the places they came from, and the contracts that its sheets state.</summary>
internal sealed class Table(MessageDescriptor root)
{
    public MessageDescriptor RowType => root.Fields[1].MessageType;

    public List<(IMessage Row, Place Place)> Rows { get; } = [];

    public List<Directive> Contracts { get; } = [];

    /// <summary>The rows, for a contract on these fields. A misspelt field is a problem even while there are none.</summary>
    public List<(IMessage Row, Place Place)> RowsWith(params string[] fields) =>
        fields.FirstOrDefault(field => !Fields.Exists(RowType, field)) is { } unknown
            ? throw new SourceProblem($"{RowType.Name} has no field '{unknown}'")
            : Rows;

    public IMessage ToRoot()
    {
        var message = Fields.New(root);
        var rows = (IList)root.Fields[1].Accessor.GetValue(message);
        Rows.ForEach(made => rows.Add(made.Row));
        return message;
    }
}
