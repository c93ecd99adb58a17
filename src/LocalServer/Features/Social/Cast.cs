namespace Sixways.LocalServer;

/// <summary>
/// The players that <see cref="People"/> are. Each is a whole player document, the same at every start, and on every day as far as their
/// place on the arena's ladder has come: see the sheets "opponents" and "opponent_ages".
/// </summary>
internal static class Cast
{
    public const string IdPrefix = "cast";

    /// <summary>Nobody raises all heroes as far as six: the others have what they would have after this share of the days.</summary>
    private const double Bench = .52;

    // Every third has bought something, the stronger the more.
    private const int PatronEvery = 3, ScoreOfAPlace = 60;

    private static readonly Lock gate = new();

    /// <summary>Those of the last day who were assembled: a server that starts again on the same day begins with copies.</summary>
    private static (PackagedTables? Tables, long Midnight, int Day, Dictionary<string, Document> Members) last;

    /// <summary>
    /// Who they are is known at once. All else is assembled when somebody asks for it: on most days nobody does for most of them.
    /// </summary>
    public static OrderedDictionary<string, Document> On(Realm realm, long midnight, int day)
    {
        var members = new OrderedDictionary<string, Document>();
        foreach (var person in People.All)
        {
            members[person.Id] = new(person.Id, () => Member(realm, person, midnight, day));
            members[person.Id].Apply(Card(realm.Tables, person)
                .Select(entry => KeyValuePair.Create(entry.Section.Key, entry.Value.ToJson())));
        }
        return members;
    }

    /// <summary>The level of somebody who needn't be assembled for it.</summary>
    public static int LevelOf(Player member) =>
        member.Tables.Lookup<PlayerLevels>().LevelOf(Age.At(StrengthOf(member.Id, member.Turn.DayOfTheCast).Day)["experience"]);

    /// <summary>
    /// How far somebody has come on a ladder that the sheet of ages names. Everybody likes some of them better than others, and is ahead of
    /// himself there.
    /// </summary>
    public static long Reached(Player member, string ladder)
    {
        const int likings = 9, step = 7;
        const double aLiking = .05;
        var liking = (People.Find(member.Id)!.Place * step + ladder.Length) % likings - likings / 2;
        return Age.At(StrengthOf(member.Id, member.Turn.Today).Day * (1 + aLiking * liking))[ladder];
    }

    private static Strength StrengthOf(string id, int day) => Strength.Of(day, "arena", Opponents.PlaceOf(id));

    private static Document Member(Realm realm, Person person, long midnight, int day)
    {
        lock (gate)
        {
            if ((last.Tables, last.Midnight, last.Day) != (realm.Tables, midnight, day))
                last = (realm.Tables, midnight, day, []);
            if (!last.Members.TryGetValue(person.Id, out var member))
                last.Members[person.Id] = member = Assemble(realm, person, day);
            return member;
        }
    }

    private static Document Assemble(Realm realm, Person person, int day)
    {
        var (rank, strength) = (Opponents.PlaceOf(person.Id), StrengthOf(person.Id, day));
        var turn = new Turn(realm, new Random(rank));
        var member = turn.Enter(new Document(person.Id));
        var (team, age) = (Opponents.Make(turn, seed: rank, strength), Age.At(strength.Day));
        var twin = realm.Tables.Load<GameConfigMainHero>().Root.First(lord => lord.Id == team["mainHero"].GetInt("id"));
        Login.Begin(member, twin);
        foreach (var experience in (int[])[KnapsackType.PlayerExp, KnapsackType.SuzerainExp])
            member.Give(experience, age["experience"]);
        Gather(member, age, Age.At(strength.Day * Bench), [.. team["teamHeros"].Select(hero => hero.GetInt("heroId"))],
            person.Hero);
        Lord.Raise(member, age.LordOf(realm.Tables, twin));
        foreach (var name in (string[])["battleProp", "battleSword"])
            member[Lord.Record][name] = team["mainHero"][name];
        Profile.ReckonPower(member);
        member.Document.Apply(member.Document.Changes());
        return member.Document;
    }

    /// <summary>Those with whom they fight in the arena have grown as far as they, all others much less.</summary>
    private static void Gather(Player member, Age age, Age bench, List<int> team, int own)
    {
        var tables = member.Tables;
        var strangers = tables.Lookup<HeroGrowth>().Heroes.Values
            .Where(hero => KnapsackType.IsHero(hero.Id) && (int)hero.Quality <= age.Rare)
            .Select(hero => hero.Id).ToArray();
        member.Random.Shuffle(strangers);
        var others = strangers.Prepend(own).Distinct().Except(team).Take((int)age["heroes"] - team.Count);
        member[Roster.Heroes] = JsonValue.Array(
            team.Select(hero => age.Record(tables, hero)).Concat(others.Select(hero => bench.Record(tables, hero))));
    }

    private static IEnumerable<(Section Section, JsonValue Value)> Card(PackagedTables tables, Person person)
    {
        yield return (Profile.Name, JsonValue.Text(person.Name));
        yield return (Profile.Frame, JsonValue.Parse(Profile.Frame.Initial));
        yield return (Profile.InviteCode, $"{person.Name.Split(' ')[0].ToUpperInvariant()}{person.Place}");
        yield return (Profile.VipScore, person.Place % PatronEvery == 0 ? person.Place * ScoreOfAPlace : 0);
        if (tables.Lookup<Rows>().Icons.Values.FirstOrDefault(icon => icon.UnlockValue == person.Hero) is { } portrait)
            yield return (Profile.Icon, portrait.Icon);
    }
}
