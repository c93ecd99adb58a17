/*
 * Raises gear levels for one piece, or for several worn by one hero. Both commands end in Raise,
 * which checks and pays each level by itself, then writes the new level, counts the levels and has
 * the wearer reckoned anew.
 */
namespace Sixways.LocalServer;

/// <summary>Raising the level of gear for coins, up to the player's own level.</summary>
public static class Strengthening
{
    private static readonly Tally LevelsGiven = new(13);

    [Command(NetProtocol.ON_EQUIP_STRENGTH)]
    private static void StrengthenOne(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Smithy);
        Raise(player, Armoury.Owned(player, args.Text("id")), args.Count("count"));
    }

    [Command(NetProtocol.ON_EQUIP_ONE_SMITHYSTRENG)]
    private static void StrengthenWorn(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Smithy);
        var heroId = Roster.Owned(player, args.Int("heroId")).GetInt("heroId");
        foreach (var wish in args.Objects("equipInfo"))
        {
            var piece = Armoury.Owned(player, wish.Text("id"));
            // Each piece must be worn by the hero named in the command.
            Refusal.If(piece.GetInt("userId") != heroId, Refused.BadArguments);
            Raise(player, piece, wish.Count("count"));
        }
    }

    private static void Raise(Player player, JsonValue piece, int levels)
    {
        var (costs, from) = (player.Tables.Lookup<GearCosts>(), piece.GetInt("level"));
        // From level 10 with 3 levels asked for, the rows 11, 12 and 13 are paid, and none may lie
        // above the player's level.
        for (var level = from + 1; level <= from + levels; level++)
        {
            var row = costs.LevelRow(piece.GetInt("equipId"), level) ?? throw new Refusal(Refused.AtHighestLevel);
            Refusal.If(level > player.Level, Refused.LevelTooLow);
            player.Spend(row.CostInfo);
        }
        // The level is written once all are paid, and a piece named twice in StrengthenWorn goes
        // on from here.
        piece["level"] = from + levels;
        player.Count(LevelsGiven, levels);
        Wardrobe.ReckonWearer(player, piece);
    }
}
