/*
 * Carries out three commands on pieces from the Armoury, each open only with the smithy. Feeding
 * stars and devouring spend items from the bag, write the new progress into the piece's record and
 * then have the Wardrobe reckon its wearer anew. Melting removes unworn pieces and gives back
 * items worked out from their level and star experience.
 */
namespace Sixways.LocalServer;

/// <summary>The smithy's work besides strengthening: stars, melting and devouring.</summary>
public static class Forge
{
    private const int MostMelted = 8;

    private static readonly Tally StarExperience = new(15), Melted = new(42);

    /// <summary>Experience beyond the last star is kept, and counts when the piece is melted.</summary>
    [Command(NetProtocol.ON_UPGRADE_EQUIP)]
    private static void FeedStars(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Smithy);
        var (costs, piece) = (player.Tables.Lookup<GearCosts>(), Armoury.Owned(player, args.Text("equipId")));
        var (equipId, star, fed) = (piece.GetInt("equipId"), piece.GetInt("star"), 0L);
        var stars = costs.Growth.Stars;
        Refusal.Unless(stars.ContainsKey((equipId, star + 1)), Refused.AtHighestLevel);
        foreach (var cost in args.Objects("costInfo"))
        {
            var (material, count) = (cost.Int("type"), cost.Int("num", least: 0));
            // Something that is worth no star experience is refused rather than spent for nothing.
            Refusal.If(costs.StarExpOf(material) < 1, Refused.BadArguments);
            player.Spend(material, count);
            fed += (long)count * costs.StarExpOf(material);
        }
        // An empty list, or counts that are all 0, ends here.
        Refusal.If(fed == 0, Refused.BadArguments);
        // The total is rebuilt from the threshold of the present star, the experience within that
        // star and what was fed.
        var exp = stars[(equipId, star)].Exp + costs.Growth.ExpWithinStar(equipId, star, piece.GetLong("starExp")) + fed;
        // One feeding can pass several stars. With thresholds of 100 and 300 for stars 1 and 2, a
        // piece at star 1 with 50 within it and 200 fed reaches 350 and so star 2. Past the last
        // star the row is null, the comparison is false and the loop ends.
        while (stars.GetValueOrDefault((equipId, star + 1))?.Exp <= exp)
            star++;
        player.Count(StarExperience, fed);
        piece["starExp"] = exp;
        piece["star"] = star;
        Wardrobe.ReckonWearer(player, piece);
    }

    [Command(NetProtocol.ON_DECOMPOSE_EQUIP)]
    private static void Melt(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Smithy);
        var uuids = args.Texts("ids");
        // A piece named twice would otherwise be counted twice in the return.
        Refusal.If(uuids.Count is 0 or > MostMelted || uuids.Distinct().Count() < uuids.Count, Refused.BadArguments);
        var pieces = uuids.ConvertAll(uuid => Armoury.Owned(player, uuid));
        // A userId of 0 means that nobody wears the piece.
        Refusal.If(pieces.Any(piece => piece.GetInt("userId") != 0), Refused.GearIsWorn);
        var returns = player.Tables.Lookup<GearCosts>()
            .MeltingReturn(pieces.Select(piece => (piece.GetInt("equipId"), piece.GetInt("level"), piece.GetLong("starExp"))));
        player[Armoury.Pieces] = JsonValue.Array(player[Armoury.Pieces].Where(piece => !uuids.Contains(piece.GetString("id"))));
        foreach (var (item, count) in returns)
            player.Give(item, count, shown: true);
        player.Count(Melted, pieces.Count);
    }

    /// <summary>The fragments are eaten in the order given, and no more of them than the next stage needs.</summary>
    [Command(NetProtocol.ON_EQUIP_DEVOUR)]
    private static void Devour(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Smithy);
        Refusal.If(player.Level < player.Settings.devourOpenLv, Refused.LevelTooLow);
        var (costs, piece) = (player.Tables.Lookup<GearCosts>(), Armoury.Owned(player, args.Text("equipId")));
        var next = costs.Growth.Stages.GetValueOrDefault((piece.GetInt("equipId"), piece.GetInt("devourStage") + 1))
            ?? throw new Refusal(Refused.AtHighestLevel);
        var (fragments, progress) = (args.Ints("costItems"), piece.GetInt("devourProgress"));
        Refusal.If(fragments.Count == 0 || !fragments.All(fragment => costs.Feeds(fragment, next)), Refused.BadArguments);
        // Fragments that are out of stock may be named, as long as at least one of them is held.
        Refusal.If(fragments.All(fragment => player.Count(fragment) == 0), Refused.NotEnoughItems);
        foreach (var fragment in fragments)
        {
            // If the stage needs 10, progress is 6 and the stocks are 3 and 5, then 3 and 1 are
            // eaten. Once the need is met, later fragments lose 0.
            var eaten = (int)Math.Min(player.Count(fragment), Math.Max(0, next.OptionalEquipNum - progress));
            player.Spend(fragment, eaten);
            progress += eaten;
        }
        var isFull = progress >= next.OptionalEquipNum;
        // A full stage starts the next one from 0, and one command fills one stage at most.
        piece["devourProgress"] = isFull ? 0 : progress;
        if (isFull)
            piece["devourStage"] = next.Stage;
        Wardrobe.ReckonWearer(player, piece);
    }
}
