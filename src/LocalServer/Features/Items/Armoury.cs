/*
 * Stores each piece of equipment as a record of its own instead of a count in the bag. Giving an
 * item that the gear table knows ends up in Make, which claims the gift and adds one record per
 * piece; other features find these records through Owned and read their growth through ProgressOf.
 */
namespace Sixways.LocalServer;

/// <summary>The pieces of equipment that a player owns, and how new ones come to be.</summary>
public static class Armoury
{
    public static readonly Section Pieces = new("equipInfo", "[]")
    {
        Notify = Notify.Records(
            "id", added: NetCall.ON_ADD_NEW_EQUIP, changed: NetCall.ON_UPDATE_EQUIP, gone: NetCall.ON_COST_EQUIP, changedInOneArray: true),
    };

    private const int MostAtOnce = 1000;
    private const int LevelsPerQuality = 8;

    /// <summary>
    /// This counter only goes up here, so the id of a piece that has been melted isn't handed out
    /// again.
    /// </summary>
    private static readonly Section PiecesMade = new("piecesMade", "0") { Notify = Notify.Private };

    /// <summary>The piece's record, or the command's refusal.</summary>
    public static JsonValue Owned(Player player, string uuid) => player[Pieces].Find("id", uuid) ?? throw new Refusal(Refused.NotOwned);

    public static GearProgress ProgressOf(JsonValue piece) =>
        new(piece.GetInt("equipId"), piece.GetInt("level"), piece.GetInt("star"), piece.GetInt("devourStage"));

    [Hears]
    private static void Make(Player player, Giving giving)
    {
        // Items that aren't gear are left unclaimed for other listeners.
        if (!player.Tables.Lookup<GearGrowth>().Pieces.ContainsKey(giving.Item))
            return;
        Refusal.If(giving.Count > MostAtOnce, Refused.BadArguments);
        giving.Taken = true;
        for (var made = 0; made < giving.Count; made++)
        {
            // The counter is raised first, because the id below is built from it.
            player.Add(PiecesMade);
            player[Pieces].Add(new JsonValue
            {
                ["id"] = $"e{player[PiecesMade]}",
                ["equipId"] = giving.Item,
                ["level"] = 1,
                ["star"] = 0,
                ["starExp"] = 0,
                ["userId"] = 0,
                ["devourProgress"] = 0,
                ["devourStage"] = 0,
            });
        }
    }

    [Hears(Order = -30)]
    private static void Grow(Player player, Growing growing)
    {
        // At level 20 this gives 20 / 8 + 1 = 3, so one piece of each row up to quality 3 is
        // given.
        var best = growing.Level / LevelsPerQuality + 1;
        foreach (var row in player.Tables.Lookup<GearGrowth>().Pieces.Values.Where(row => row.Quality <= best))
            player.Give(row.Id, 1);
    }
}
