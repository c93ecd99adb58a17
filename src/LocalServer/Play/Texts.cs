using System.Collections.Concurrent;

namespace Sixways.LocalServer;

/// <summary>What the client calls things, for the few lines that the server writes itself.</summary>
public sealed class Texts(TableSource tables)
{
    private readonly Dictionary<string, string> texts =
        tables.Load<GameConfigLanguage>("GameConfigLanguage_en_1").Root.LastWins(row => row.Key)
            .ToDictionary(row => row.Key, row => row.Value.Name);

    private readonly ConcurrentDictionary<string, IReadOnlyList<string>> families = [];

    public string this[string key] => texts.GetValueOrDefault(key, key);

    /// <summary>The texts whose keys begin like this, in their order.</summary>
    public IReadOnlyList<string> Like(string beginning) => families.GetOrAdd(
        beginning, start => [.. texts.Where(text => text.Key.StartsWith(start, StringComparison.Ordinal)).Select(text => text.Value)]);

    public string Hero(int heroId) => this[$"hero_name_{heroId}"];
}
