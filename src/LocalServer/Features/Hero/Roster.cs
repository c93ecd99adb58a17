namespace Sixways.LocalServer;

/// <summary>The heroes that a player owns: how they join, and how their attributes are summed up.</summary>
public static class Roster
{
    public const int FirstHero = 70018;

    public static readonly Section Heroes = new("heroInfo", "[]")
    {
        Notify = Notify.Records("heroId", added: NetCall.ON_HERO_ADD, changed: NetCall.ON_HERO_UPDATE),
    };

    private const int FirstFragments = 10;
    private const int LevelsPerGrownHero = 2;
    private const int LevelsPerGrownStar = 12;

    public static JsonValue? Find(Player player, int heroId) => player[Heroes].Find("heroId", heroId);

    /// <summary>The hero's record, or the command's refusal.</summary>
    public static JsonValue Owned(Player player, int heroId) => Find(player, heroId) ?? throw new Refusal(Refused.NotOwned);

    /// <summary>
    /// Teaches a hero the skills of its grade and sums up its attributes anew. Call it after every change that bears on them.
    /// </summary>
    public static void Reckon(Player player, JsonValue hero)
    {
        SumUp(player, hero);
        Profile.ReckonPower(player);
    }

    /// <summary>For changes that bear on every hero.</summary>
    public static void ReckonAll(Player player)
    {
        foreach (var hero in player[Heroes])
            SumUp(player, hero);
        Profile.ReckonPower(player);
    }

    /// <summary>How far the hero of a record has been raised, with the gear it wears.</summary>
    public static HeroProgress ProgressOf(Player player, JsonValue hero) => new(
        hero.GetInt("heroId"), hero.GetInt("level"), hero.GetInt("starLevel"), hero.GetInt("starStep"), hero.GetInt("grade"),
        hero.GetInt("gradeStep"))
    {
        Runes = [.. ValuesOf(hero["heraldrys"]).Select(rune => rune.GetInt())],
        SkillLevels = ValuesOf(hero["skillMap"])
            .ToDictionary(skill => skill.GetInt("skillId"), skill => skill.GetInt("level") + skill.GetInt("artifactLevel")),
        Fates = [.. hero["fates"].Select(fate => fate.GetInt())],
        Gear = [.. ValuesOf(hero["equipInfo"]).Select(uuid => player[Armoury.Pieces].Find("id", uuid)).OfType<JsonValue>()
            .Select(Armoury.ProgressOf)],
    };

    /// <summary>What others see of a hero's gear. The computer's players have no pieces, but their heroes wear some.</summary>
    internal static JsonValue GearOf(Player player, JsonValue hero) =>
        hero.HasKey("gear") ? hero["gear"] : ShowGear(ProgressOf(player, hero).Gear);

    internal static JsonValue ShowGear(IEnumerable<GearProgress> worn) => JsonValue.Array(worn.Select(piece =>
        new JsonValue { ["equipId"] = piece.EquipId, ["level"] = piece.Level, ["star"] = piece.Star }));

    internal static void WriteAttributes(JsonValue record, AttributeSet settled, int power)
    {
        record["battleProp"] = Entries(settled);
        record["battleSword"] = power;
    }

    private static JsonValue Entries(AttributeSet attributes) => JsonValue.Array(
        attributes.Amounts.Select(sum => new JsonValue { ["attr"] = (int)sum.Key, ["value"] = sum.Value }));

    private static IEnumerable<JsonValue> ValuesOf(JsonValue map) => map.Members.Select(member => member.Value);

    private static void SumUp(Player player, JsonValue hero)
    {
        var (growth, heroId) = (player.Tables.Lookup<HeroGrowth>(), hero.GetInt("heroId"));
        if (!growth.Heroes.ContainsKey(heroId))
            return;
        foreach (var skill in growth.SkillsAt(heroId, hero.GetInt("grade")).Where(skill => !hero["skillMap"].HasKey($"{skill}")))
            hero["skillMap"][$"{skill}"] = new JsonValue { ["skillId"] = skill, ["level"] = 1, ["artifactLevel"] = 0 };
        var further = player.Raise(new ReckoningHero(hero, new AttributeSet())).Attributes;
        var progress = ProgressOf(player, hero);
        var attributes = growth.Attributes(progress, further);
        WriteAttributes(hero, attributes, growth.Power(attributes));
        // A step also raises by a share what gear, artifacts and the like give, and the client doesn't know all of that.
        hero["nextStarProp"] = Entries(growth.Attributes(growth.WithNextStep(progress), further));
    }

    /// <summary>A hero who is owned already comes as fragments.</summary>
    [Hears]
    private static void Join(Player player, Giving giving)
    {
        if (!KnapsackType.IsHero(giving.Item))
            return;
        giving.Taken = true;
        var row = player.Tables.Lookup<HeroGrowth>().Heroes[giving.Item];
        var doubles = giving.Count;
        if (Find(player, row.Id) == null)
        {
            var hero = NewRecord(row);
            player[Heroes].Add(hero);
            Reckon(player, hero);
            player.Raise(new HeroJoined(row.Id));
            doubles--;
        }
        if (doubles == 0)
            return;
        player.Give(row.DebrisId, doubles * player.Settings.heroDebrisTransCount.AtOrLast((int)row.Quality));
        player.Tell(NetCall.ON_HERO_TRANSLATE, new JsonValue { ["heroId"] = row.Id, ["num"] = doubles });
    }

    internal static JsonValue NewRecord(HeroEntity row) => new()
    {
        ["heroId"] = row.Id,
        ["level"] = 1,
        ["starLevel"] = 0,
        ["starStep"] = 0,
        ["grade"] = 0,
        ["gradeStep"] = 0,
        ["awakenValue"] = 0,
        // 0 stands for a hero who has not been looked at yet.
        ["isNew"] = 0,
        ["fates"] = JsonValue.Array(),
        ["equipInfo"] = JsonValue.Object(),
        ["heraldrys"] = JsonValue.Object(),
        ["skillMap"] = JsonValue.Object(),
    };

    [Hears(Order = -40)]
    private static void Begin(Player player, NewPlayer _)
    {
        player.Give(FirstHero, 1);
        player.Give(player.Tables.Lookup<HeroGrowth>().Heroes[FirstHero].DebrisId, FirstFragments);
    }

    /// <summary>Some heroes are left out, so that there are still some to recruit.</summary>
    [Hears(Order = -40)]
    private static void Grow(Player player, Growing growing)
    {
        var growth = player.Tables.Lookup<HeroGrowth>();
        var strangers = growth.Heroes.Keys.Where(id => KnapsackType.IsHero(id) && Find(player, id) == null).ToArray();
        new Random(growing.Level).Shuffle(strangers);
        foreach (var heroId in strangers.Take(growing.Level / LevelsPerGrownHero + 2))
            player.Give(heroId, 1);
        foreach (var (place, hero) in player[Heroes].Index())
        {
            var level = Math.Max(1, player.Level - place);
            var stars = Math.Min(level / LevelsPerGrownStar, growth.Stars.Keys.Count(star => star.HeroId == hero.GetInt("heroId")) - 1);
            hero.Add("level", level).Add("starLevel", stars).Add("isNew", 1);
        }
        ReckonAll(player);
    }

    /// <summary>The tables may have changed since the last login. Whatever reads attributes or power there comes after this.</summary>
    [Hears(Order = -5)]
    private static void Refresh(Player player, LoggingIn _) => ReckonAll(player);
}
