namespace Sixways.Game.Modes;

/// <summary>The world boss: so far its hours. The settings give it no open day until it can be fought.</summary>
public sealed class WorldBossManager : FeatureManager<WorldBossManager>
{
    private string announced = "";

    private static GlobalConfig Settings => GlobalConfig.Instance;

    public override void Clear() => announced = "";

    public bool IsOpenTime() => TimeUtility.IsOpenTime(Settings.worldBossOpenTime, Settings.worldBossOpenRelation);

    /// <summary>The boss is here, or comes soon.</summary>
    public bool IsDisTime() => NearWindow() != null;

    /// <summary>What the banner says of the boss; nothing outside its hours.</summary>
    public string GetMsgTop() =>
        IsOpenTime() ? LanguageTool.GetText(LanguageConstant.MESSAGE_TIPS_WORLD_BOSS_OPEN_TIME)
        : NearWindow() is [var hour, var minute, ..]
            ? LanguageTool.GetText(LanguageConstant.MESSAGE_TIPS_WORLD_BOSS_DIS_TIME, $"{hour:D2}:{minute:D2}")
        : "";

    /// <summary>True once each time the banner has something new to say.</summary>
    public bool TakeNews()
    {
        var before = announced;
        announced = GetMsgTop();
        return announced != "" && announced != before;
    }

    private static IReadOnlyList<int>? NearWindow() => Settings.worldBossOpenTime
        .FirstOrDefault(window => TimeUtility.IsDisTime(window, Settings.worldBossShowDisTime, Settings.worldBossOpenRelation));
}
