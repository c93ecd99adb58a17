namespace Sixways.Game.Guild;

/// <summary>Where a technology stands: the level that counts, the one above it, and the study that leads there.</summary>
public sealed record TechnologyStep(TechnologyEntity Row, SocietyTechnologyInfo Study)
{
    public static TechnologyStep Of(TechnologyEntity row) => new(row, SocietyManager.Instance.GetMyTechnology(row.TechId));

    public int Level { get; } = Study.level;

    /// <summary>Null at the top.</summary>
    public TechnologyLevelEntity? Next => LevelAt(Level + 1);

    public bool IsRunning => Study.Remaining > 0;

    /// <summary>How much of a running study is done, from 0 to 1.</summary>
    public float Done => Next is { UpdateTime: > 0 } next ? 1 - (float)Study.Remaining / next.UpdateTime : 0;

    /// <summary>What it does now; a technology without a level tells what it is for.</summary>
    public string Effect =>
        $"{LanguageTool.GetText(LanguageConstant.SOCIETY_TECHNOLOGY_CURR_LEVEL)}: {EffectOf(Level) ?? LanguageTool.GetText(Row.Desc)}";

    /// <summary>What the next level will do; at the top, what the last one does.</summary>
    public string NextEffect =>
        $"{LanguageTool.GetText(LanguageConstant.SOCIETY_TECHNOLOGY_NEXT_LEVEL)}: {EffectOf(Level + 1) ?? EffectOf(Level)}";

    private string? EffectOf(int level) => LevelAt(level) is { } row ? LanguageTool.GetText(Row.OpenDesc, $"{row.Value:0.##}") : null;

    private TechnologyLevelEntity? LevelAt(int level) => SocietyManager.Instance.Rows.TechnologyLevel(Row.TechId, level);
}
