using System.Globalization;
using Sixways.LocalServer;
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Support;

/// <summary>A player as the economy expects one on a certain day: a line of <c>players.tsv</c>.</summary>
/// <param name="Heroes">Hero ids with the star steps of each, first those who are raised.</param>
/// <param name="Gear">The quality of the pieces; 4.5 is half purple and half orange.</param>
/// <param name="Further">What hallows, artifacts, codes, atlas and guild add to health, attack and defence, in per cent.</param>
/// <param name="LordPower">Its stars in all.</param>
public sealed record DayPlayer(
    int Day, string Who, int Level, IReadOnlyList<(int Id, int StarSteps)> Heroes, int Grade, int GradeStep, int Talents, double Gear,
    int GearStars, int Devoured, int Further, int LordPower)
{
    private const int StepsInStar = 5, Slots = 6;

    private const int SpareLevel = 20;

    private static readonly int[] Raised = [(int)AttributeType.MaxHp, (int)AttributeType.Attack, (int)AttributeType.Defence];

    /// <summary>So many heroes are raised. The others get a few lessons and no gear.</summary>
    public int HeroesRaised { get; init; } = 20;

    public static IReadOnlyList<DayPlayer> Load(string path) => [.. File.ReadLines(path).Skip(1).Select(line => Parse(line.Split('\t')))];

    /// <summary>Makes the player whom the game has logged in as strong as this one.</summary>
    public void Take(TestGame game)
    {
        game.Console($"grow {Level}");
        game.Change(Take);
        game.ClearTown();
    }

    /// <summary>Makes a player of this level as strong as this one.</summary>
    public void Take(LocalServer.Player player)
    {
        player[Armoury.Pieces] = JsonValue.Array();
        foreach (var hero in player[Roster.Heroes])
            hero["equipInfo"] = JsonValue.Object();
        foreach (var (place, (id, steps)) in Heroes.Index())
        {
            if (place < HeroesRaised)
                Raise(player, id, steps);
            else
                Keep(player, id, steps, Math.Min(Level, SpareLevel), grade: 1, gradeStep: 0);
        }
        Teach(player);
        Roster.ReckonAll(player);
        foreach (var hero in Heroes.Select(hero => Roster.Owned(player, hero.Id)))
        {
            foreach (var prop in hero["battleProp"].Where(prop => Raised.Contains(prop.GetInt("attr"))))
                prop["value"] = prop.GetFloat("value") * (1 + Further / 100f);
            hero["battleSword"] = MathF.Round(hero.GetFloat("battleSword") * (1 + Further / 100f));
        }
        HelpLord(player);
        Profile.ReckonPower(player);
    }

    private static DayPlayer Parse(string[] cells)
    {
        static int Whole(string cell) => int.Parse(cell, CultureInfo.InvariantCulture);
        static (int, int) Pair(string cell) => (Whole(cell.Split(':')[0]), Whole(cell.Split(':')[1]));
        var (grade, step) = Pair(cells[4]);
        return new(Whole(cells[0]), cells[1], Whole(cells[2]), [.. cells[3].Split(' ').Select(Pair)], grade, step, Whole(cells[5]),
            double.Parse(cells[6], CultureInfo.InvariantCulture), Whole(cells[7]), Whole(cells[8]), Whole(cells[9]), Whole(cells[10]));
    }

    /// <summary>The lord's talents, level by level, as far as the points go, and lord power.</summary>
    private void Teach(LocalServer.Player player)
    {
        var growth = player.Tables.Lookup<LordGrowth>();
        var closed = growth.Talents.Values.Where(talent => talent.Level == 1 && talent.PlayerLevel > player.Level)
            .Select(talent => talent.Id).ToHashSet();
        var open = growth.Talents.Values.Where(talent => !closed.Contains(talent.Id)).OrderBy(talent => talent.Level);
        var known = open.Take(LordGrowth.PointsEarned(player.Settings, player.Level)).CountBy(talent => talent.Id).ToDictionary();
        var (quality, star) = growth.PowerWith(LordPower);
        LocalServer.Lord.Raise(player,
            LocalServer.Lord.Progress(player) with { Talents = known, PowerQuality = quality, PowerStar = star });
    }

    private void HelpLord(LocalServer.Player player)
    {
        var (lord, attributes) = (player[LocalServer.Lord.Record], new AttributeSet());
        foreach (var prop in lord["battleProp"])
        {
            var share = prop.GetInt("attr") == (int)AttributeType.MaxHp ? Age.HelpForLords * Further / 100f : 0;
            prop["value"] = prop.GetFloat("value") * (1 + share);
            attributes.Add((AttributeType)prop.GetInt("attr"), prop.GetFloat("value"));
        }
        lord["battleSword"] = player.Tables.Lookup<LordGrowth>().Power(LocalServer.Lord.Progress(player), attributes);
    }

    private void Raise(LocalServer.Player player, int id, int steps)
    {
        var (growth, hero) = (player.Tables.Lookup<HeroGrowth>(), Keep(player, id, steps, Level, Grade, GradeStep));
        Roster.Reckon(player, hero);
        foreach (var (_, skill) in hero["skillMap"].Members)
        {
            skill["level"] = Enumerable.Range(1, Talents)
                .Last(level => growth.SkillLevels.GetValueOrDefault((skill.GetInt("skillId"), level)) is { } row
                    && (level == 1 || row.UnlockGrade <= Grade));
        }
        Dress(player, hero, growth.Heroes[id]);
    }

    private static JsonValue Keep(LocalServer.Player player, int id, int steps, int level, int grade, int gradeStep)
    {
        if (Roster.Find(player, id) is null)
            player.Give(id, 1);
        return Roster.Owned(player, id)
            .Add("level", level).Add("isNew", 1).Add("starLevel", steps / StepsInStar).Add("starStep", steps % StepsInStar)
            .Add("grade", grade).Add("gradeStep", gradeStep);
    }

    /// <summary>Six pieces of the wished quality, and lighter ones where they would weigh too much.</summary>
    private void Dress(LocalServer.Player player, JsonValue hero, HeroEntity row)
    {
        var gear = player.Tables.Lookup<GearGrowth>();
        int[] qualities = [.. Enumerable.Range(0, Slots).Select(slot => (int)(Gear + (Slots - 1 - slot) / (double)Slots))];
        while (qualities.Sum(gear.WeightOf) > gear.CapacityOf((int)row.Quality))
            qualities[Array.LastIndexOf(qualities, qualities.Max())]--;
        foreach (var (slot, quality) in gear.Pieces.Values.Select(piece => piece.Type).Distinct().Order().Zip(qualities))
        {
            player.Give(gear.Pieces.Values.First(piece => piece.Type == slot && piece.Quality == quality && GearGrowth.Fits(piece, row)).Id,
                1);
            var piece = player[Armoury.Pieces][player[Armoury.Pieces].GetLength() - 1];
            piece.Add("level", Level).Add("star", GearStars).Add("starExp", gear.Stars[(piece.GetInt("equipId"), GearStars)].Exp)
                .Add("devourStage", quality > 4 ? Devoured : 0).Add("userId", row.Id);
            hero["equipInfo"][$"{slot}"] = piece.GetString("id");
        }
    }
}
