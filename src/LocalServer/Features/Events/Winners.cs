namespace Sixways.LocalServer;

/// <summary>
/// Who has won something lately at the wheels and the cards. Every half hour it is one of the others; the player's own wins stand among
/// them.
/// </summary>
public static class Winners
{
    private const int Shown = 20, Pause = 30 * Days.Minute;

    private static readonly Section Own = new("wins", "[]") { Notify = Notify.Private };

    /// <param name="game">Whose list it is, such as "wheel".</param>
    public static void Note(Player player, string game, JsonValue prize)
    {
        player[Own].Add(prize.Add("game", game).Add("name", Profile.ShownName(player)).Add("time", player.Now));
        if (player[Own].GetLength() > 2 * Shown)
            player[Own].RemoveAt(0);
    }

    /// <summary>The latest winners, the last one first.</summary>
    /// <param name="draw">The prize of somebody else.</param>
    /// <param name="since">Nobody has won anything before the game was there.</param>
    public static JsonValue Latest(Player player, string game, Func<Random, JsonValue> draw, long since = 0)
    {
        // At each game it is others who win.
        var (now, stream) = (player.Now / Pause, game.Sum(letter => letter));
        var others = Enumerable.Range(0, Shown).Select(ago =>
        {
            var luck = new Random((int)(now - ago) * 31 + stream);
            return draw(luck).Add("name", JsonValue.Text(People.All[luck.Next(People.All.Count)].Name)).Add("time", (now - ago) * Pause);
        });
        return JsonValue.Array(others.Concat(player[Own].Where(win => win.GetString("game") == game))
            .Where(win => win.GetLong("time") >= since)
            .OrderByDescending(win => win.GetLong("time")).Take(Shown).Select(win => win.DeepCopy()));
    }
}
