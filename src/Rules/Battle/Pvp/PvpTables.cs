using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>The rows that battles between camps read.</summary>
public sealed class PvpTables
{
    private readonly Dictionary<int, HeroType> heroTypes;
    private readonly Dictionary<int, EffectEntity> effects;
    private readonly OrderedDictionary<(int Id, int Level), PlayerMainTalentLevelEntity> talents;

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
    }

    public GameSettings Settings { get; }

    public SkillTables Skills { get; }

    public ModelClips Clips { get; }

    /// <summary>The plays by their ids, in table order.</summary>
    public OrderedDictionary<int, PvpBattleFunctionEntity> Plays { get; }

    public PlayerMainTalentLevelEntity? Talent(int id, int level) => talents.GetValueOrDefault((id, level));

    /// <summary>Whether a model strikes from near or from afar.</summary>
    public HeroType HeroTypeOf(int modelId) => heroTypes.GetValueOrDefault(modelId);

    public float? BulletSpeedOf(int effect) => effects.GetValueOrDefault(effect)?.MoveSpeed is [var speed, ..] ? speed : null;
}
