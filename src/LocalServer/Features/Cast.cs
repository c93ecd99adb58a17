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
    private const int FirstHeroes = 4;

    // After so many days they have come half of the way from where they began to the highest level.
    private const int HalfWay = 200;

    public static OrderedDictionary<string, Document> Assemble(Realm realm, long day)
    {
        var members = new OrderedDictionary<string, Document>();
        var lords = realm.Tables.Load<GameConfigMainHero>().Root;
        foreach (var person in People.All)
        {
            var luck = new Random(Seed + person.Place);
            var turn = new Turn(realm, luck);
            var member = turn.Enter(new Document(person.Id));
            Login.Begin(member, lords[luck.Next(lords.Count)]);
            member.Raise(new Growing(LevelOf(person, day)));
            Dress(member, person);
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

    private static void Dress(Player member, Person person)
    {
        // Their first heroes stay with them, so a face doesn't change from day to day.
        var portraits = member[Roster.Heroes].Select(hero => hero.GetInt("heroId"))
            .Select(hero => member.Tables.Lookup<Rows>().Icons.Values.FirstOrDefault(icon => icon.UnlockValue == hero)).OfType<IconEntity>().ToList();
        member[Profile.Name] = JsonValue.Text(person.Name);
        if (portraits.Count > 0)
            member[Profile.Icon] = portraits[person.Place % Math.Min(portraits.Count, FirstHeroes)].Icon;
    }
}
