namespace Sixways.ContentBuilder.Battle;

/// <summary>An effect of the recipes at a size and a turn about y, and the row that chose it.</summary>
internal sealed record ChosenEffect(string Name, float Scale, Row Source, float Turn = 0);

/// <summary>Gives every skill its effects: the forms by its kind, the colour and the things that fly by its element and its hero.</summary>
internal sealed class SkillEffects(string sources, IEnumerable<SkillLevelEntity> levels)
{
    private const int SkillsPerHero = 10_000;
    private const float MadeRadius = 2, MadeLength = 6, SmallestScale = 0.6f, LargestScale = 2.6f;

    private readonly Dictionary<string, Row> kinds = Row.Read(Path.Combine(sources, "skill-effects.tsv"));
    private readonly Dictionary<string, Row> looks = Row.Read(Path.Combine(sources, "skill-looks.tsv"));
    private readonly Dictionary<string, SkillLevelEntity> skills =
        levels.DistinctBy(level => level.SkillId).ToDictionary(level => $"{level.SkillId}");

    /// <summary>The effect for a path such as "Effect/skill/10001_hit"; null for a path that names no skill or kind.</summary>
    public ChosenEffect? Choose(string path)
    {
        if (path.Split('/', '_') is not ["Effect", "skill", var id, var role] || !skills.TryGetValue(id, out var skill)
            || !kinds.TryGetValue($"{skill.SkillDamageType}", out var kind))
        {
            return null;
        }
        string[] keys = [$"skill:{id}", $"hero:{skill.SkillId / SkillsPerHero}", $"element:{(int)skill.AttackEffectType}"];
        var rows = keys.Where(looks.ContainsKey).Select(key => looks[key]).ToList();
        Row Naming(string column) => rows.Find(row => row[column] != null) ?? throw kind.Wrong($"no look gives skill {id} its {column}");

        var (form, source) = (kind[role] ?? throw kind.Wrong($"skill {id} needs a {role} effect"), kind);
        if (form is ['{', .. var column, '}'])
            (form, source) = (Naming(column)[column]!, Naming(column));
        var coversArea = role == (kind["burst"] == null ? "main" : "burst") || role == "main" && form == "vortex";
        var name = $"{form}_{Naming("tone")["tone"]}";
        return coversArea ? new(name, ScaleOf(skill, kind), source, kind["size"] == "across" ? 90 : 0) : new(name, 1, source);
    }

    private static float ScaleOf(SkillLevelEntity skill, Row kind)
    {
        var made = kind["size"] switch
        {
            null or "across" => 0,
            "radius" => MadeRadius,
            "length" => MadeLength,
            var other => throw kind.Wrong($"a size is radius, length or across, not '{other}'"),
        };
        return made > 0 && skill.DamageRange is [> 0 and var size, ..] ? Math.Clamp(size / made, SmallestScale, LargestScale) : 1;
    }
}
