using System.Globalization;

namespace Sixways.LocalServer;

/// <summary>What a steady player has reached by a day, and the fighters that this makes.</summary>
public sealed class Age
{
    private const int SlotsOfGear = 6, UsualQuality = 4;
    private const double StarsOfAQuality = .8;

    /// <summary>All that helps a whole account helps the lord's health so many times as much.</summary>
    public const int HelpForLords = 3;

    private static readonly Lazy<int[]> days = new(() => [.. Sheet.Lines("opponent_ages").Select(line => line.Int("day"))]);

    private readonly Func<string, double> value;
    private readonly double stars, grade, skill, gear, gearStars, helps;

    private Age(Func<string, double> value)
    {
        this.value = value;
        (Level, Rare) = ((int)value("level"), (int)value("rare"));
        (stars, grade, skill) = (value("stars"), value("rank"), value("skill"));
        (gear, gearStars, helps) = (value("gear"), value("gearStars"), value("helps") / 100);
    }

    public int Level { get; }

    /// <summary>The best quality of hero that such a player owns.</summary>
    public int Rare { get; }

    /// <summary>What the sheet says besides, such as how far such a player has come in the tower.</summary>
    public long this[string column] => (long)value(column);

    /// <summary>Nobody grows on after it.</summary>
    public static double LastDay => days.Value[^1];

    public static Age At(double day)
    {
        var lines = Sheet.Lines("opponent_ages");
        var after = Math.Min(days.Value.Count(known => known < day), lines.Count - 1);
        var before = Math.Max(0, after - 1);
        var (low, high, first, last) = (lines[before], lines[after], days.Value[before], days.Value[after]);
        var share = first == last ? 1 : Math.Clamp((day - first) / (last - first), 0, 1);
        return new(column => Number(low[column]) + (Number(high[column]) - Number(low[column])) * share);
    }

    /// <summary>A hero as camp battles have them.</summary>
    public JsonValue Hero(PackagedTables tables, int heroId, int slot, string owner) =>
        CampTeams.HeroOf(tables, Record(tables, heroId), slot, owner);

    /// <summary>A hero as the roster keeps them.</summary>
    public JsonValue Record(PackagedTables tables, int heroId)
    {
        var growth = tables.Lookup<HeroGrowth>();
        var (row, skills, limits) = (growth.Heroes[heroId], tables.Lookup<PvpTables>().Skills, tables.Lookup<HeroLimits>());
        var (star, starStep) = Split(StarsOf(row), limits.MostStars(heroId), tables.Settings.heroStarStepCount);
        var (rank, rankStep) = Split(grade, limits.MostGrade(heroId), limits.StepsOf(heroId, (int)grade));
        var known = growth.SkillsAt(heroId, rank).ToList();
        var learned = known.Index().ToDictionary(
            id => id.Item, id => Math.Min(Of(skill, id.Index, known.Count), skills.Levels(id.Item)?.Count ?? 1));
        var worn = GearFor(tables, row);
        var attributes = growth.Attributes(new(heroId, Level, star, starStep, rank, rankStep) { SkillLevels = learned, Gear = worn });
        var record = Roster.NewRecord(row).Add("gear", Roster.ShowGear(worn));
        (record["level"], record["starLevel"], record["starStep"], record["grade"], record["gradeStep"]) =
            (Level, star, starStep, rank, rankStep);
        record["skillMap"] = JsonValue.GetJsonByDictionary(learned.Select(skill =>
            KeyValuePair.Create($"{skill.Key}",
                (JsonValue)new() { ["skillId"] = skill.Key, ["level"] = skill.Value, ["artifactLevel"] = 0 })));
        attributes = Helped(attributes, AttributeType.MaxHp, AttributeType.Attack, AttributeType.Defence);
        Roster.WriteAttributes(record, attributes, growth.Power(attributes));
        return record;
    }

    /// <summary>The rarer a hero, the rarer the fragments.</summary>
    private double StarsOf(HeroEntity row) => Math.Max(0, stars + (UsualQuality - (int)row.Quality) * StarsOfAQuality);

    public void AddLord(PackagedTables tables, JsonValue team, PlayerMainHeroEntity row)
    {
        var (growth, lord) = (tables.Lookup<LordGrowth>(), LordOf(tables, row));
        var attributes = growth.Attributes(lord).Settled();
        attributes.Add(AttributeType.MaxHp, Math.Round(attributes[AttributeType.MaxHp] * helps * HelpForLords));
        team["mainHero"] = new JsonValue { ["id"] = row.Id, ["modelId"] = row.ModelId, ["level"] = Level };
        Roster.WriteAttributes(team["mainHero"], attributes, growth.Power(lord, attributes));
        team["talentInfo"] = CampTeams.LordSkillsOf(tables, lord);
    }

    /// <summary>How far the lord of such a player has been raised.</summary>
    public LordProgress LordOf(PackagedTables tables, PlayerMainHeroEntity row)
    {
        var growth = tables.Lookup<LordGrowth>();
        var (quality, star) = growth.PowerWith((int)this["lordPower"]);
        return new(row.Id, Level, TalentsOf(tables, growth, row), quality, star);
    }

    private static (int Whole, int Steps) Split(double amount, int most, int steps) =>
        amount >= most ? (most, 0) : ((int)amount, (int)((amount - (int)amount) * steps));

    /// <summary>Half of a level more is one more for the first half of so many.</summary>
    private static int Of(double amount, int place, int places) => (int)(amount + (places - 1 - place) / (double)places);

    private static double Number(string cell) => double.Parse(cell, CultureInfo.InvariantCulture);

    private AttributeSet Helped(AttributeSet attributes, params AttributeType[] types)
    {
        foreach (var type in types)
            attributes.Add(type, Math.Round(attributes[type] * helps));
        return attributes;
    }

    /// <summary>The points of the level, spread evenly over the talents that it has opened.</summary>
    private Dictionary<int, int> TalentsOf(PackagedTables tables, LordGrowth growth, PlayerMainHeroEntity row)
    {
        var first = growth.Talents.Values.Where(talent => talent.Level == 1).ToList();
        var talents = first.Where(talent => growth.IsInborn(row.Id, talent)).ToDictionary(talent => talent.Id, _ => 1);
        var open = first.Where(talent => talent.PlayerLevel <= Level).Select(talent => talent.Id).ToList();
        var points = LordGrowth.PointsEarned(tables.Settings, Level);
        for (var place = 0; points > 0 && place < open.Count * growth.Talents.Count; place++, points--)
        {
            var id = open[place % open.Count];
            if (growth.Talents.ContainsKey((id, talents.GetValueOrDefault(id) + 1)))
                talents[id] = talents.GetValueOrDefault(id) + 1;
        }
        return talents;
    }

    /// <summary>For each slot the best piece that the hero can wear, of a lower quality where the weight asks for it.</summary>
    private List<GearProgress> GearFor(PackagedTables tables, HeroEntity hero)
    {
        var (growth, worn) = (tables.Lookup<GearGrowth>(), new List<GearProgress>());
        var room = growth.CapacityOf((int)hero.Quality);
        for (var slot = 1; slot <= SlotsOfGear; slot++)
        {
            var quality = Of(gear, slot - 1, SlotsOfGear);
            var left = room - (SlotsOfGear - slot) * growth.WeightOf(1);
            var best = tables.Lookup<HeroLimits>().GearOf(hero.Id, slot)
                .FirstOrDefault(piece => piece.Quality <= quality && growth.WeightOf(piece.Quality) <= left);
            if (best is null)
                continue;
            var star = Of(gearStars, slot - 1, SlotsOfGear);
            while (star > 0 && !growth.Stars.ContainsKey((best.Id, star)))
                star--;
            worn.Add(new(best.Id, Level, star));
            room -= growth.WeightOf(best.Quality);
        }
        return worn;
    }
}
