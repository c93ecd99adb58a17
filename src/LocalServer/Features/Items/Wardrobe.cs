/*
 * Each command looks up the hero and the pieces, moves them with PutOn and TakeOff, and only then
 * calls Reckon. The link is kept twice: the piece holds its wearer in "userId", 0 for none, and
 * the hero holds the piece's id in "equipInfo" under its slot. Suits are not stored but worked out
 * from the worn pieces whenever they are asked for. Lord.Reckon raises ReckoningLord, and AddSuits
 * answers it, so links must be settled before Reckon runs.
 */
namespace Sixways.LocalServer;

/// <summary>Wearing and taking off. A piece names its wearer and the hero names the piece: both change here, together.</summary>
public static class Wardrobe
{
    private const int WholeSuit = 6;

    /// <summary>For a piece that has changed: its wearer's attributes follow.</summary>
    public static void ReckonWearer(Player player, JsonValue piece)
    {
        // When no hero is found for the piece's "userId", there is nobody to reckon and the call
        // does nothing.
        if (Roster.Find(player, piece.GetInt("userId")) is { } wearer)
            Reckon(player, wearer);
    }

    [Command(NetProtocol.ON_DRESS_EQUIP)]
    private static void WearOne(Player player, Arguments args) => Wear(player, args.Int("heroId"), [args.Text("equipId")]);

    [Command(NetProtocol.ON_EQUIP_ONE_WEAR)]
    private static void WearMany(Player player, Arguments args) => Wear(player, args.Int("heroId"), args.Texts("equipIds"));

    [Command(NetProtocol.ON_UNDRESS_EQUIP)]
    private static void TakeOffOne(Player player, Arguments args)
    {
        var (hero, piece) = (Roster.Owned(player, args.Int("heroId")), Armoury.Owned(player, args.Text("equipId")));
        // TakeOff clears a slot by the piece's type without looking at what lies there. For a
        // piece worn by someone else it would empty this hero's slot and leave the real wearer
        // still naming the piece.
        Refusal.If(piece.GetInt("userId") != hero.GetInt("heroId"), Refused.BadArguments);
        TakeOff(player, hero, piece);
        Reckon(player, hero);
    }

    [Command(NetProtocol.ON_EQUIP_ONE_TAKEOFF)]
    private static void TakeOffAll(Player player, Arguments args)
    {
        var hero = Roster.Owned(player, args.Int("heroId"));
        // WornBy hands out a finished list, so setting "userId" to 0 along the way does not
        // disturb the loop. The attributes are summed up once, after the last piece.
        WornBy(player, hero).ForEach(piece => TakeOff(player, hero, piece));
        Reckon(player, hero);
    }

    [Counts(59)]
    private static long WholeSuits(Player player) => ActiveSuits(player).Count(suit => suit.EquipNum == WholeSuit);

    [Hears]
    private static void AddSuits(Player player, ReckoningLord lord) =>
        lord.Attributes.Add(ActiveSuits(player).SelectMany(suit => suit.MainHeroProp));

    /// <summary>
    /// Pieces are grouped by wearer, so a suit is judged for one hero at a time: six pieces split
    /// three and three between two heroes arrive as two groups of three, not as six.
    /// </summary>
    private static IEnumerable<EquipSuitEntity> ActiveSuits(Player player) => player[Armoury.Pieces]
        .Where(piece => piece.GetInt("userId") != 0).GroupBy(piece => piece.GetInt("userId"), Armoury.ProgressOf)
        .SelectMany(player.Tables.Lookup<GearGrowth>().ActiveSuits);

    /// <summary>The weight counts once all is put on, so a light piece may make room for a heavy one.</summary>
    private static void Wear(Player player, int heroId, List<string> uuids)
    {
        var hero = Roster.Owned(player, heroId);
        var (heroRow, gear) = (player.Tables.Lookup<HeroGrowth>().Heroes[heroId], player.Tables.Lookup<GearGrowth>());
        // Pieces go on one after the other in the order given. Of two for the same slot, the later
        // one pushes out the earlier.
        foreach (var piece in uuids.Select(uuid => Armoury.Owned(player, uuid)))
        {
            Refusal.Unless(GearGrowth.Fits(RowOf(player, piece), heroRow), Refused.WrongKindOfGear);
            PutOn(player, hero, piece);
        }
        // All that the hero now wears is weighed, not just the new pieces. A weight equal to the
        // capacity still passes.
        var weight = WornBy(player, hero).Sum(piece => gear.WeightOf(RowOf(player, piece).Quality));
        Refusal.If(weight > gear.CapacityOf((int)heroRow.Quality), Refused.GearTooHeavy);
        Reckon(player, hero);
    }

    private static void PutOn(Player player, JsonValue hero, JsonValue piece)
    {
        // The former wearer is cleared first, while "userId" still names him. He may be this same
        // hero; then the piece is taken off and put on again.
        if (Roster.Find(player, piece.GetInt("userId")) is { } former)
        {
            TakeOff(player, former, piece);
            Reckon(player, former);
        }
        var slot = SlotOf(player, piece);
        // The piece that held the slot must lose its "userId" before its place is overwritten, or
        // WornBy would go on counting its weight for this hero.
        if (hero["equipInfo"].HasKey(slot))
            TakeOff(player, hero, Armoury.Owned(player, hero["equipInfo"].GetString(slot)));
        piece["userId"] = hero.GetInt("heroId");
        hero["equipInfo"][slot] = piece.GetString("id");
    }

    private static void TakeOff(Player player, JsonValue hero, JsonValue piece)
    {
        piece["userId"] = 0;
        hero["equipInfo"].Remove(SlotOf(player, piece));
    }

    /// <summary>Suits give the lord something, too.</summary>
    private static void Reckon(Player player, JsonValue hero)
    {
        Roster.Reckon(player, hero);
        Lord.Reckon(player);
    }

    private static List<JsonValue> WornBy(Player player, JsonValue hero) =>
        [.. player[Armoury.Pieces].Where(piece => piece.GetInt("userId") == hero.GetInt("heroId"))];

    private static EquipEntity RowOf(Player player, JsonValue piece) => player.Tables.Lookup<GearGrowth>().Pieces[piece.GetInt("equipId")];

    /// <summary>
    /// The slot is the type of the piece's row written as text, so a hero wears at most one piece
    /// of each type.
    /// </summary>
    private static string SlotOf(Player player, JsonValue piece) => $"{RowOf(player, piece).Type}";
}
