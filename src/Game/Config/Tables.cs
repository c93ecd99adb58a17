namespace Sixways.Game.Config;

/// <summary>
/// The client's tables: the downloaded copy where there is a sound one, else the packaged one. A server in the same process has the same
/// packaged rows, so nobody changes them.
/// </summary>
public static class Tables
{
    /// <summary>For the rules that client and server share.</summary>
    public static TableSource Source { get; } = new ClientTables();

    /// <summary>The table of this root, for a manager's <c>Init</c>. Its rows are in <c>Root</c>; a missing table has none.</summary>
    public static T Load<T>(string? name = null) where T : class, IMessage<T>, new() => Source.Load<T>(name);

    private sealed class ClientTables : TableSource
    {
        protected override T? Read<T>(string name, MessageParser<T> parser) where T : class =>
            VeskDataManager.GetInstance().LoadExteralData(name, parser, VeskDataManager.CONFIG_FILE_FORMAT)
                ?? PackagedTables.Shipped.Find<T>(name);
    }
}
