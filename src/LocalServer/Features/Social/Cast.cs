namespace Sixways.LocalServer;

/// <summary>
/// The players that <see cref="People"/> are. Each is a whole player document, the same at every start, and on every day as far as their place
/// on the arena's ladder has come: see the sheets "opponents" and "opponent_ages".
/// </summary>
internal static class Cast
{
    public const string IdPrefix = "cast";

    private const int HeroStep = 7;

    /// <summary>Nobody raises all heroes as far as six: the others have what they would have after this share of the days.</summary>
    private const double Bench = .7;

    // Every third has bought something, the stronger the more.
    private const int PatronEvery = 3, ScoreOfAPlace = 60;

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

    /// <summary>
    /// How far somebody has come on a ladder that the sheet of ages names. Everybody likes some of them better than others, and is ahead of
    /// himself there.
    /// </summary>
    public static long Reached(Player member, string ladder)
    {
        const int likings = 9;
        const double aLiking = .05;
        var liking = (People.Find(member.Id)!.Place * HeroStep + ladder.Length) % likings - likings / 2;
        return Age.At(StrengthOf(member.Id, member.Turn.Today).Day * (1 + aLiking * liking))[ladder];
    }

    private static Strength StrengthOf(string id, long day) => Strength.Of(day, "arena", Opponents.PlaceOf(id));

    private static OrderedDictionary<string, Document> Assemble(Realm realm, long day)
    {
        var members = new OrderedDictionary<string, Document>();
        // Each has a hero of their own, whose face they wear.
        var heroes = realm.Tables.Lookup<HeroGrowth>().Heroes.Keys.Where(KnapsackType.IsHero).Order().ToList();
        foreach (var person in People.All)
        {
            var (rank, strength) = (Opponents.PlaceOf(person.Id), StrengthOf(person.Id, day));
            var turn = new Turn(realm, new Random(rank));
            var member = turn.Enter(new Document(person.Id));
            var (team, age) = (Opponents.Make(turn, seed: rank, strength), Age.At(strength.Day));
            Login.Begin(member, realm.Tables.Load<GameConfigMainHero>().Root.First(lord => lord.Id == team["mainHero"].GetInt("id")));
            foreach (var experience in (int[])[KnapsackType.PlayerExp, KnapsackType.SuzerainExp])
                member.Give(experience, age["experience"]);
            var own = heroes[person.Place * HeroStep % heroes.Count];
            Gather(member, age, Age.At(strength.Day * Bench), [.. team["teamHeros"].Select(hero => hero.GetInt("heroId"))], own);
            member[Lord.Talents] = team["talentInfo"];
            foreach (var name in (string[])["battleProp", "battleSword"])
                member[Lord.Record][name] = team["mainHero"][name];
            Profile.ReckonPower(member);
            Dress(member, person, own);
            member.Document.Apply(member.Document.Changes());
            members[member.Id] = member.Document;
        }
        return members;
    }

    /// <summary>Those with whom they fight in the arena have grown as far as they, all others much less.</summary>
    private static void Gather(Player member, Age age, Age bench, List<int> team, int own)
    {
        var tables = member.Tables;
        var strangers = tables.Lookup<HeroGrowth>().Heroes.Values.Where(hero => KnapsackType.IsHero(hero.Id) && (int)hero.Quality <= age.Rare)
            .Select(hero => hero.Id).ToArray();
        member.Random.Shuffle(strangers);
        var others = strangers.Prepend(own).Distinct().Except(team).Take((int)age["heroes"] - team.Count);
        member[Roster.Heroes] = JsonValue.Array(
            team.Select(hero => age.Record(tables, hero)).Concat(others.Select(hero => bench.Record(tables, hero))));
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
