namespace Sixways.Game.Guild;

/// <summary>The guild's boss as last told: his row, how much is left of him, and when damage counts twice today.</summary>
/// <param name="IsHourSet">An officer has chosen that hour, which can be done once a day.</param>
/// <param name="IsLowered">An officer has lowered his level, which can be done once a week.</param>
public sealed record SocietyBossInfo(SocietyBossEntity Row, int Level, long Hp, long DoubleFrom, bool IsHourSet, bool IsLowered)
{
    public BattlePlan Plan => BattlePlan.GuildBoss(Row, Level, Hp);

    public long MaxHp => Plan.Boss!.MaxHp;

    public string Name => LanguageTool.GetText(Row.Name);

    /// <summary>What everybody who fights him gets when he falls.</summary>
    public SocietyBossLevelEntity? Gifts => Tables.Load<GameConfigSocietyBossLevel>().Root.FirstOrDefault(row => row.Id == Row.Id);

    /// <summary>Null for a boss without a row.</summary>
    public static SocietyBossInfo? Of(JsonValue told) =>
        Tables.Load<GameConfigSocietyBoss>().Root.FirstOrDefault(row => row.Id == told.GetInt("bossId")) is { } row
            ? new(
                row, told.GetInt("level"), told.GetLong("hp"), told.GetLong("doubleInjuryTime"), told.GetInt("isDoubleInjurySet") > 0,
                told.GetInt("isLowered") > 0)
            : null;
}
