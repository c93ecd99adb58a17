using Google.Protobuf;

namespace Sixways.Rules;

/// <summary>Where tables come from. A rule that client and server share takes one of these and reads the rows it needs.</summary>
public abstract class TableSource
{
    /// <summary>
    /// The table of this root, whose rows are in <c>Root</c>; it has none when the table is missing.
    /// <paramref name="name"/> is for the few files that are not named after their root.
    /// </summary>
    public T Load<T>(string? name = null) where T : class, IMessage<T>, new() => Find<T>(name) ?? new T();

    /// <summary>The table of this root, or null when it is missing.</summary>
    public T? Find<T>(string? name = null) where T : class, IMessage<T>, new() => Read(name ?? typeof(T).Name, Parsers<T>.Parser);

    protected abstract T? Read<T>(string name, MessageParser<T> parser) where T : class, IMessage<T>, new();

    private static class Parsers<T> where T : IMessage<T>, new()
    {
        public static readonly MessageParser<T> Parser = new MessageParser<T>(() => new T()).WithDiscardUnknownFields(true);
    }
}
