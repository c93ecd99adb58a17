using Sixways.Engine.Battle;

namespace Sixways.ContentBuilder.Battle;

/// <summary>Effects of the recipes that play together at a size, and the row that chose them.</summary>
internal sealed record ChosenEffect(ChosenForm[] Forms, float Scale, Row Source)
{
    /// <summary>Degrees about y.</summary>
    public float Turn { get; init; }

    public (string Tone, float Width)? Beam { get; init; }
}

/// <summary>One of them, which plays once from each of these seconds.</summary>
internal sealed record ChosenForm(string Name, params float[] Starts);

/// <summary>
/// Gives every skill its effects: the forms by its kind, the colour and the things that fly by its element and its hero. A hero's greatest
/// skills have forms of their own.
/// </summary>
internal sealed class SkillEffects(string sources, IEnumerable<SkillLevelEntity> levels, RecipeBook book)
{
    private const int SkillsPerHero = 10_000;
    private const float MadeRadius = 2, MadeLength = 6, SmallestScale = 0.6f, LargestScale = 2.6f;
    private const float RageScale = 1.45f, RageBeam = 0.34f, AttackBeam = 0.2f;

    /// <summary>
    /// The type of the greatest skills between camps. They are not aimed and have small areas, so their effects are enlarged to be seen in
    /// the crowd.
    /// </summary>
    private const int CampType = 8;
    private const float LeastCampScale = 1.6f;

    /// <summary>Stands before a form of a skill's own that plays with each hit.</summary>
    private const char WithHits = '*';

    /// <summary>An effect starts this long before its hit; hits that follow closer than the pause share one.</summary>
    private const float Lead = 0.08f, LeastPause = 0.22f;

    private static readonly string[] Roles = ["main", "burst", "hit", "cast"];

    private readonly Dictionary<string, Row> kinds = Row.Read(Path.Combine(sources, "skill-effects.tsv"));
    private readonly Dictionary<string, Row> looks = Row.Read(Path.Combine(sources, "skill-looks.tsv"));
    private readonly Dictionary<string, Row> signatures = Row.Read(Path.Combine(sources, "signatures.tsv"));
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

        var tone = Naming("tone")["tone"]!;
        var own = signatures.GetValueOrDefault(id) is { } signature && signature[role] != null ? signature : null;
        var isRage = skill.AngerConsume > 0;
        var coversArea = role == kind["area"];
        var playsWithHits = kind["plays"] != null && role == (kind["area"] ?? "main");
        var scale = coversArea ? ScaleOf(skill, kind) : isRage && own == null && role is ("main" or "burst") ? RageScale : 1;
        if (coversArea && own != null && kind["size"] == "radius" && skill.SkillId % SkillsPerHero == CampType)
            scale = MathF.Max(scale, LeastCampScale);

        ChosenForm OfKind(string form)
        {
            var name = $"{(form is ['{', .. var column, '}'] ? Naming(column)[column] : form)}_{tone}";
            return new(name, playsWithHits ? StartsOf(skill, kind, null) : [0]);
        }

        ChosenForm Own(string form)
        {
            var name = form.TrimStart(WithHits);
            name = book.EffectNames.Contains(name) ? name : $"{name}_{tone}";
            return new(name, form[0] == WithHits ? StartsOf(skill, kind, book.StrikeOf(name)) : [0]);
        }

        var forms = (own?[role] ?? kind[role] ?? throw kind.Wrong($"skill {id} needs a {role} effect")).Split('+');
        return new([.. forms.Select(form => own == null ? OfKind(form) : Own(form))], scale, own ?? kind)
        {
            Turn = coversArea && kind["size"] == "across" ? 90 : 0,
            Beam = role == "main" && kind["beam"] != null ? (tone, isRage ? RageBeam : AttackBeam) : null,
        };
    }

    /// <summary>Refuses a form that no battle would show, and a greatest skill without light, which would look like paper.</summary>
    /// <param name="shown">The paths of all effects.</param>
    public void CheckSignatures(IEnumerable<string> shown)
    {
        var asked = shown.ToHashSet();
        foreach (var (id, row) in signatures)
        {
            if (Roles.FirstOrDefault(role => row[role] != null && !asked.Contains($"Effect/skill/{id}_{role}")) is { } idle)
                throw row.Wrong($"skill {id} has no {idle} effect");
            if (!Roles.SelectMany(role => row[role]?.Split('+') ?? []).Any(form => book.Glows(form.TrimStart(WithHits))))
                throw row.Wrong($"nothing that skill {id} shows glows");
        }
    }

    /// <param name="strike">The moment of the effect that falls together with the hit, if it has one.</param>
    private static float[] StartsOf(SkillLevelEntity skill, Row kind, float? strike)
    {
        var windUp = kind["plays"] switch
        {
            null or "hits" => 0,
            "swing" => skill.AngerConsume > 0 ? 0 : skill.SkillReleaseTime,
            var other => throw kind.Wrong($"an effect plays with the hits or the swing, not '{other}'"),
        };
        List<float> starts = [];
        foreach (var hit in skill.DamageCount)
        {
            var start = MathF.Round(strike is { } moment ? windUp + hit - moment : MathF.Max(0, windUp + hit - Lead), 2);
            if (starts.Count == 0 || start - starts[^1] >= LeastPause)
                starts.Add(start);
        }
        return starts.Count > 0 ? [.. starts] : [0];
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
