namespace Sixways.LocalServer;

/// <summary>
/// The players that <see cref="People"/> are. Each is a whole player document, grown by the features themselves, the same at every start,
/// and a little further on every day.
/// </summary>
internal static class Cast
{
    public const string IdPrefix = "cast";

    private const int Seed = 6;
    private const int LowestLevel = 6;
    private const int HighestLevel = 60;
    private const int HeroStep = 7;

    // Every third has bought something, the stronger the more.
    private const int PatronEvery = 3, ScoreOfAPlace = 60;

    // After so many days they have come half of the way from where they began to the highest level.
    private const int HalfWay = 200;

    private static readonly Lock gate = new();

    /// <summary>The last that were assembled: a server that starts again on the same day begins with copies.</summary>
    private static (PackagedTables? Tables, long Midnight, long Day, OrderedDictionary<string, Document> Members) last;

    public static OrderedDictionary<string, Document> On(Realm realm, long midnight, long day)
    {
        lock (gate)
        {
            if ((last.Tables, last.Midnight, last.Day) != (realm.Tables, midnight, day))
                last = (realm.Tables, midnight, day, Assemble(realm, day));
            var members = new OrderedDictionary<string, Document>();
            foreach (var (id, member) in last.Members)
                members[id] = member.Copy();
            return members;
        }
    }

    private static OrderedDictionary<string, Document> Assemble(Realm realm, long day)
    {
        var members = new OrderedDictionary<string, Document>();
        // Each has a hero of their own, whose face they wear.
        var heroes = realm.Tables.Lookup<HeroGrowth>().Heroes.Keys.Where(ItemId.IsHero).Order().ToList();
        var lords = realm.Tables.Load<GameConfigMainHero>().Root;
        foreach (var person in People.All)
        {
            var luck = new Random(Seed + person.Place);
            var turn = new Turn(realm, luck);
            var member = turn.Enter(new Document(person.Id));
            Login.Begin(member, lords[luck.Next(lords.Count)]);
            var hero = heroes[person.Place * HeroStep % heroes.Count];
            if (Roster.Find(member, hero) == null)
                member.Give(hero, 1);
            member.Raise(new Growing(LevelOf(person, day)));
            Dress(member, person, hero);
            member.Document.Apply(member.Document.Changes());
            members[member.Id] = member.Document;
        }
        return members;
    }

    private static int LevelOf(Person person, long day)
    {
        var first = LowestLevel + (person.Place - 1) * (HighestLevel - LowestLevel) / (People.All.Count - 1);
        return first + (int)((HighestLevel - first) * day / (day + HalfWay));
    }

    private static void Dress(Player member, Person person, int hero)
    {
        if (member.Tables.Lookup<Rows>().Icons.Values.FirstOrDefault(icon => icon.UnlockValue == hero) is { } portrait)
            member[Profile.Icon] = portrait.Icon;
        member[Profile.Name] = JsonValue.Text(person.Name);
        member[Profile.InviteCode] = $"{person.Name.Split(' ')[0].ToUpperInvariant()}{person.Place}";
        if (person.Place % PatronEvery == 0)
            member[Profile.VipScore] = person.Place * ScoreOfAPlace;
    }
}
