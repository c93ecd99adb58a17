namespace Sixways.LocalServer;

/// <summary>Chooses among several texts for one occasion. Half of them are passed over, as they were heard last.</summary>
internal static class Wording
{
    public static string Choose(Turn turn, string occasion, IReadOnlyList<string> texts)
    {
        var heard = turn.Shared("heard").EnsureArray(occasion);
        while (heard.GetLength() > texts.Count / 2)
            heard.RemoveAt(0);
        var fresh = texts.Where(text => !heard.Any(old => old.GetText() == text)).ToList();
        var chosen = fresh[turn.Random.Next(fresh.Count)];
        heard.Add(JsonValue.Text(chosen));
        return chosen;
    }
}
