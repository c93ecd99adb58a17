namespace Sixways.LocalServer;

/// <summary>
/// The computer's players. Each is a whole player document, grown by the features themselves, and the same at every start.
/// </summary>
internal static class Cast
{
    public const string IdPrefix = "cast";

    public static readonly string[] Names =
    [
        "Tansy Dunn", "Old Perrin", "Wick Harlow", "Marigold", "Two Spoons", "Hob Tanner", "Ivy Latch", "Colm Ferry", "Nettle Pie",
        "Barnaby", "Lost Again", "Edda Rook", "Tobias Fenn", "Mabel Stile", "Half a Boat", "Wren Ashby", "Gil Cobble", "Posy Marsh",
        "Late for Tea", "Hamish Oak", "Dorrit Vane", "Juniper", "Silas Crumb", "Goat Nine", "Bryn Tolley", "Ottilie", "Rufus Kiln",
        "Mossy Boots", "Linnet Gray", "Caspar Weir", "Aunt Sorrel", "Finch Alder", "No Shortcuts", "Greta Pell", "Osric Dale",
        "Saffron", "Milo Hedge", "Wet Socks", "Hester Loom", "Anselm Tarn", "Clover Bell", "Third Left", "Ingrid Salt", "Jasper Nook",
        "Winifred", "Torvald Ash", "Spare Lantern", "Maud Ember", "Leopold Fry", "Rosalind", "Captain Dab", "Evander Holt",
        "Quiet Drum", "Sabine Frost", "Gideon Reef", "Thessaly", "Long Way Home", "Aldous Crane", "Isolde Wray", "The Milestone",
    ];

    private const int Seed = 6;
    private const int LowestLevel = 6;

    public static OrderedDictionary<string, Document> Assemble(Realm realm)
    {
        var members = new OrderedDictionary<string, Document>();
        var lords = realm.Tables.Load<GameConfigMainHero>().Root;
        var highestLevel = realm.Tables.Lookup<PlayerLevels>().Player.Count;
        var luck = new Random(Seed);
        foreach (var (place, name) in Names.Index())
        {
            var turn = new Turn(realm, luck);
            var member = turn.Enter(new Document($"{IdPrefix}{place + 1:0000}"));
            Login.Begin(member, lords[luck.Next(lords.Count)]);
            member.Raise(new Growing(LowestLevel + place * (highestLevel - LowestLevel) / (Names.Length - 1)));
            Dress(member, name);
            member.Document.Apply(member.Document.Changes());
            members[member.Id] = member.Document;
        }
        return members;
    }

    private static void Dress(Player member, string name)
    {
        var portraits = member.Tables.Lookup<Rows>().Icons.Values.Where(icon => Roster.Find(member, icon.UnlockValue) != null).ToList();
        member[Profile.Name] = JsonValue.Text(name);
        if (portraits.Count > 0)
            member[Profile.Icon] = portraits[member.Random.Next(portraits.Count)].Icon;
    }
}
