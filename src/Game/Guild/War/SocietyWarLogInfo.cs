namespace Sixways.Game.Guild;

/// <summary>Something that has happened to the guild in the war.</summary>
/// <param name="BattleId">What can be looked at again; 0 for a fight that nobody has seen.</param>
/// <param name="Against">The other guild.</param>
public sealed record SocietyWarLogInfo(int Result, long BattleId, string Against, long Time, int PointId)
{
    private string Point => GuildWarManager.Instance.GetWarPointName(PointId);

    public bool IsGood => Result is 10 or 20 or 30;

    public string Text => Result switch
    {
        10 or 20 => LanguageTool.GetText("occupy_point", Point),
        11 or 21 => LanguageTool.GetText("occupy_point_faill", Point),
        30 => LanguageTool.GetText("point_occupied_suc", Label.Plain(Against), Point),
        31 => LanguageTool.GetText("point_occupied", Label.Plain(Against), Point),
        _ => "",
    };

    public static SocietyWarLogInfo Of(JsonValue told) =>
        new(told.GetInt("result"), told.GetLong("logId"), told["against"].GetText(), told.GetLong("time"), told.GetInt("pointId"));
}
