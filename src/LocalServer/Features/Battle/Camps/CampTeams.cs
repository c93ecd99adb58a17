namespace Sixways.LocalServer;

/// <summary>Teams as the document of a camp battle has them. Change what they hold as a play wants it: more health, another name.</summary>
public static class CampTeams
{
    /// <summary>The teams of a player's saved line-up for a play, strongest heroes where there is none.</summary>
    public static List<JsonValue> Of(Player player, int play, bool defends = false) =>
        [.. Formations.Teams(player, play, defends).Select(heroes => Of(player, heroes))];

    /// <summary>A player's heroes by their slots: 0 to 4 on the first road, 5 to 9 on the second, 10 to 14 on the third.</summary>
    public static JsonValue Of(Player player, IEnumerable<KeyValuePair<int, int>> heroesBySlot)
    {
        var lord = player[Lord.Record];
        var heroes = heroesBySlot.Select(hero => HeroOf(player.Tables, Roster.Owned(player, hero.Value), hero.Key, player.Id)).ToList();
        return new()
        {
            ["id"] = player.Id,
            ["name"] = Profile.ShownName(player),
            ["level"] = player.Level,
            ["icon"] = player[Profile.Icon],
            ["iconFrame"] = player[Profile.Frame],
            ["battleSword"] = LineUps.Power(heroes.Select(PowerOf), PowerOf(lord)),
            ["teamHeros"] = JsonValue.Array(heroes),
            ["mainHero"] = new JsonValue
            {
                ["id"] = lord["id"],
                ["modelId"] = player.Tables.Load<GameConfigMainHero>().Root.First(row => row.Id == lord.GetInt("id")).ModelId,
                ["level"] = Lord.Level(player),
                ["battleSword"] = lord["battleSword"],
                ["battleProp"] = lord["battleProp"].DeepCopy(),
            },
            ["talentInfo"] = LordSkillsOf(player.Tables, Lord.Progress(player)),
        };
    }

    /// <summary>Multiplies health, attack and defence of every hero of a team and of its lord, and so the power that others see.</summary>
    public static void Strengthen(JsonValue team, double factor)
    {
        foreach (var fighter in team["teamHeros"].Append(team["mainHero"]))
        {
            foreach (var attribute in fighter["battleProp"])
            {
                if ((AttributeType)attribute.GetInt("attr") is AttributeType.MaxHp or AttributeType.Attack or AttributeType.Defence)
                    attribute["value"] = Math.Round(attribute.GetDouble("value") * factor);
            }
            fighter["battleSword"] = Math.Round(fighter.GetDouble("battleSword") * factor);
        }
        team["battleSword"] = Math.Round(team.GetDouble("battleSword") * factor);
    }

    /// <summary>The team after its opponents have banned a hero.</summary>
    public static JsonValue Without(JsonValue team, int banned)
    {
        team["teamHeros"].RemoveAll(hero => hero.GetInt("heroId") == banned);
        return team;
    }

    /// <summary>Adds attributes to every hero of a team, and to the power that others see what they are worth.</summary>
    public static void Bless(GameSettings settings, JsonValue team, IEnumerable<Blessing> blessings)
    {
        foreach (var (hero, blessing) in team["teamHeros"].SelectMany(_ => blessings, (hero, blessing) => (hero, blessing)))
        {
            var attribute = (int)blessing.Raised;
            if (hero["battleProp"].Find("attr", attribute) is not { } known)
                hero["battleProp"].Add(known = new JsonValue { ["attr"] = attribute, ["value"] = 0 });
            var value = known.GetDouble("value");
            known["value"] = value + blessing.GainOf(value);
            var power = Math.Round(blessing.PowerOf(value, settings));
            hero["battleSword"] = PowerOf(hero) + power;
            team["battleSword"] = PowerOf(team) + power;
        }
    }

    /// <summary>How well the heroes of a team would stand against others who are twice as many, or hit twice as hard.</summary>
    internal static double MightOf(JsonValue team)
    {
        return Math.Sqrt(Sum(AttributeType.MaxHp) * Sum(AttributeType.Attack));

        double Sum(AttributeType attribute) =>
            team["teamHeros"].Sum(hero => hero["battleProp"].Find("attr", (int)attribute)?.GetDouble("value") ?? 0);
    }

    /// <summary>
    /// In a play without lords all heroes fight on the middle road, the front row first. The power of the team is theirs alone.
    /// </summary>
    internal static void ShareOneRoad(JsonValue team, int most = PvpBattleCampPlayerInfo.SlotsOnARoad)
    {
        const int places = PvpBattleCampPlayerInfo.SlotsOnARoad;
        var rows = team["teamHeros"].OrderBy(hero => hero.GetInt("index")).GroupBy(hero => hero.GetInt("index") % places);
        var heroes = rows.OrderBy(row => row.Key).SelectMany(row => row).Take(Math.Min(most, places)).ToList();
        foreach (var (place, hero) in heroes.Index())
            hero["index"] = places + place;
        team["teamHeros"] = JsonValue.Array(heroes);
        team["battleSword"] = LineUps.Power(heroes.Select(PowerOf));
    }

    /// <summary>The power of a hero, a lord or a whole team.</summary>
    internal static long PowerOf(JsonValue fighter) => fighter.GetLong("battleSword");

    internal static JsonValue LordSkillsOf(PackagedTables tables, LordProgress lord) => JsonValue.Array(
        tables.Lookup<LordGrowth>().CampSkills(lord).Select(skill => new JsonValue { ["id"] = skill.Id, ["level"] = skill.Level }));

    /// <summary>From a hero's record, as the roster keeps it.</summary>
    internal static JsonValue HeroOf(PackagedTables tables, JsonValue hero, int slot, string owner)
    {
        var row = tables.Lookup<HeroGrowth>().Heroes[hero.GetInt("heroId")];
        return new()
        {
            ["heroId"] = row.Id,
            ["level"] = hero["level"],
            ["starLevel"] = hero["starLevel"],
            ["grade"] = hero["grade"],
            ["skill"] = SkillsOf(tables.Lookup<PvpTables>().Skills, hero["skillMap"].Members.Select(skill => skill.Value)),
            ["battleProp"] = hero["battleProp"].DeepCopy(),
            ["battleSword"] = hero["battleSword"],
            ["index"] = slot,
            ["modelId"] = row.ModelId,
            ["isBoss"] = false,
            ["camp"] = row.Camp,
            ["gpId"] = owner,
        };
    }

    /// <summary>Those that count between camps. An artifact may raise one, as far as its levels go.</summary>
    private static JsonValue SkillsOf(SkillTables tables, IEnumerable<JsonValue> learned) => JsonValue.Array(
        from skill in learned
        let id = skill.GetInt("skillId")
        where tables.Skill(id)?.Type is >= SkillTypeEnum.BattleNormalAttack and <= SkillTypeEnum.BattleTalentSkill
        let level = Math.Min(skill.GetInt("level") + skill.GetInt("artifactLevel"), tables.Levels(id)!.Keys.Max())
        select new JsonValue { ["skillId"] = id, ["level"] = level });
}
