/*
 * Loads the tables that a battle needs and keeps their rows by key, so that units look them up in
 * memory. The constructor does all the loading, and the methods only read what it has stored.
 * FieldOf joins a play's own field with the drawn roads; the others are single lookups that answer
 * an unknown key with null or the enum's default.
 */
using System.Numerics;
using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>The rows that battles between camps read.</summary>
public sealed class PvpTables
{
    private readonly Dictionary<int, HeroType> heroTypes;
    private readonly Dictionary<int, EffectEntity> effects;
    private readonly OrderedDictionary<(int Id, int Level), PlayerMainTalentLevelEntity> talents;
    private readonly Dictionary<int, List<Vector3>> drawnRoads;

    public PvpTables(TableSource tables)
        : this(tables, new SkillTables(tables), ModelClips.Shipped)
    {
    }

    public PvpTables(TableSource tables, SkillTables skills, ModelClips clips)
    {
        (Skills, Clips, Settings) = (skills, clips, new GameSettings(tables));
        Plays = tables.Load<GameConfigPvpBattleFunction>().Root.LastWins(row => row.Id);
        talents = tables.Load<GameConfigTalentLevel>().Root.LastWins(row => (row.Id, row.Level));
        heroTypes = tables.Load<GameConfigModel>().Root.LastWins(row => row.Id).ToDictionary(row => row.Key, row => row.Value.HeroType);
        effects = tables.Load<GameConfigEffect>().Root.LastWins(row => row.Id).ToDictionary();
        // Rows above PvpPathTools.Roads are left out. The points go through GetPath once, here, so
        // FieldOf hands the same list objects to each field that it makes.
        drawnRoads = tables.Load<GameConfigMapPath>().Root.Where(row => row.Id <= PvpPathTools.Roads).LastWins(row => row.Id)
            .ToDictionary(road => road.Key, road => PvpPathTools.GetPath([.. road.Value.PathPoints.Select(PointOf)], PvpField.Spacing));
    }

    public GameSettings Settings { get; }

    public SkillTables Skills { get; }

    public ModelClips Clips { get; }

    /// <summary>The plays by their ids, in table order.</summary>
    public OrderedDictionary<int, PvpBattleFunctionEntity> Plays { get; }

    /// <summary>The field of a play, on the roads that were drawn for it in the workshop.</summary>
    public PvpField FieldOf(PvpBattleFunctionEntity play)
    {
        var field = PvpField.Of(play.SchedulerName);
        // Each road falls back on its own: with a row for road 2 alone, Path1 and Path3 stay those
        // of the play's scheduler.
        return field with
        {
            Path1 = drawnRoads.GetValueOrDefault(1) ?? field.Path1,
            Path2 = drawnRoads.GetValueOrDefault(2) ?? field.Path2,
            Path3 = drawnRoads.GetValueOrDefault(3) ?? field.Path3,
        };
    }

    /// <summary>
    /// Null for a pair without a row; the lord's CastTalents then takes the talent's id as the
    /// skill's.
    /// </summary>
    public PlayerMainTalentLevelEntity? Talent(int id, int level) => talents.GetValueOrDefault((id, level));

    /// <summary>Whether a model strikes from near or from afar.</summary>
    public HeroType HeroTypeOf(int modelId) => heroTypes.GetValueOrDefault(modelId);

    /// <summary>
    /// Null for an unknown effect or an empty MoveSpeed, for which PvpLogicLord.DieAddSkillTime has
    /// a speed of its own.
    /// </summary>
    public float? BulletSpeedOf(int effect) => effects.GetValueOrDefault(effect)?.MoveSpeed is [var speed, ..] ? speed : null;

    private static Vector3 PointOf(Coordinate place) => new(place.X, place.Y, place.Z);
}
