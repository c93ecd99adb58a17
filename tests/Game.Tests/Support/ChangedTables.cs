namespace Sixways.Game.Tests.Support;

/// <summary>A copy of the packaged tables in which a test replaces some, to give to a server.</summary>
public sealed class ChangedTables : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("sixways-tables-").FullName;

    public ChangedTables()
    {
        foreach (var name in PackagedTables.Shipped.Names)
            File.Copy(PackagedTables.Shipped.PathOf(name), Tables.PathOf(name));
    }

    /// <summary>Each use reads the files afresh.</summary>
    public PackagedTables Tables => new(folder);

    public ChangedTables With(IMessage table, string? name = null)
    {
        File.WriteAllBytes(Tables.PathOf(name ?? table.GetType().Name), table.ToByteArray());
        return this;
    }

    public ChangedTables WithSetting(string key, string value)
    {
        var values = Tables.Load<GameConfigValues>();
        values.Root.Add(new ValuesEntity { Key = key, Value = value });
        return With(values);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
