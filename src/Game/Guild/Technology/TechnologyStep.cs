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
    public string Effect => LevelAt(Level) is { } level
        ? LanguageTool.GetText(Row.OpenDesc, $"{level.Value:0.##}")
        : LanguageTool.GetText(Row.Desc);

    /// <summary>The bare per cent of the next level; empty at the top.</summary>
    public string NextEffect =>
        Next is { } next ? $"{LanguageTool.GetText(LanguageConstant.SOCIETY_TECHNOLOGY_NEXT_LEVEL)}: {next.Value:0.##}%" : "";

    private TechnologyLevelEntity? LevelAt(int level) => SocietyManager.Instance.Rows.TechnologyLevel(Row.TechId, level);
}
