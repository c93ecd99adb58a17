namespace Sixways.Game.Tests.Support;

/// <summary>
/// Holds the game to what it shows: whatever it offers the server has to give, and whatever it shows as closed, taken or too dear the
/// server has to refuse.
/// </summary>
public sealed class Promises(TestGame game, Random luck)
{
    private readonly List<string> broken = [];

    /// <summary>Two times of three, some things are left for another day.</summary>
    /// <returns>Whether the server has done it.</returns>
    public bool Try(bool isOffered, int command, params (string Name, object Value)[] fields)
    {
        if (luck.Next(3) == 0)
            return false;
        var map = new JsonValue();
        foreach (var (name, value) in fields)
            map[name] = value is int number ? number : JsonValue.Text((string)value);
        var status = game.Ask(command, map).GetInt("sc");
        if (isOffered != (status == StatusCode.Success))
            broken.Add($"{command} {map.ToJson()} is {(isOffered ? "offered" : "not offered")} by the game, and the server says {status}.");
        return status == StatusCode.Success;
    }

    public void Break(string what) => broken.Add(what);

    public void AreKept() => Assert.True(broken.Count == 0, string.Join('\n', broken));
}
