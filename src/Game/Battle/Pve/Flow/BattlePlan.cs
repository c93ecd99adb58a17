using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>A place on the map with a facing in degrees.</summary>
public readonly record struct Placement(Vector3 Position, Vector3 Facing);

/// <summary>A stray of the cloister, as the last battle left it.</summary>
public sealed record SavedMonster(int MonsterId, Placement At, float Hp, int PathId, int PathIndex, int PathType);

/// <summary>All that a mode has to say about one battle. The fight reads this and no mode's manager.</summary>
public sealed partial record BattlePlan
{
    /// <summary>The table row that the plan was made from.</summary>
    public IMessage? Row { get; init; }

    public BattleType Type { get; init; }

    public string MapName { get; init; } = "";

    /// <summary>The light on the map; empty by day.</summary>
    public string Hour { get; init; } = "";

    /// <summary>Empty for the music that the settings give the map.</summary>
    public string Music { get; init; } = "";

    public IReadOnlyList<Coordinate> Towers { get; init; } = [];

    /// <summary>Where the arrows lie that show the strays' way in.</summary>
    public IReadOnlyList<Placement> Entries { get; init; } = [];

    public Placement LordAt { get; init; }

    /// <summary>A factor on the lord's hit points.</summary>
    public float LordHpRatio { get; init; } = 1;

    public int AssistTowerId { get; init; }

    public Vector3 AssistTowerAt { get; init; }

    /// <summary>The hero who drops onto the last base during the fight, or 0.</summary>
    public int HelpHeroId { get; init; }

    /// <summary>Rounds that run side by side, each on its own clock.</summary>
    public IReadOnlyList<StoryChapterWaveRoundEntity> Waves { get; init; } = [];

    /// <summary>Rounds that bring <see cref="Boss"/>.</summary>
    public IReadOnlyList<StoryChapterWaveRoundEntity> BossWaves { get; init; } = [];

    /// <summary>
    /// For each path, rounds that follow one another, with the points that each of their strays is worth. They may never end.
    /// </summary>
    public IReadOnlyList<IEnumerable<(StoryChapterWaveRoundEntity Round, int Points)>> Chains { get; init; } = [];

    /// <summary>All rounds whose strays are known beforehand. Those of the hero trial never end.</summary>
    public IEnumerable<StoryChapterWaveRoundEntity> KnownRounds => BattleRules.Of(Type).IsHeroTrial
        ? Waves : Waves.Concat(Chains.SelectMany(static chain => chain.Select(static link => link.Round)));

    /// <summary>The stray that counts as the boss, or 0.</summary>
    public int BossId { get; init; }

    /// <summary>The world, guild or wild boss.</summary>
    public BossPlan? Boss { get; init; }

    /// <summary>With a level, strays' hit points follow the story's formula; without, they grow by <see cref="GrowthSteps"/>.</summary>
    public int? MonsterLevel { get; init; }

    /// <summary>A factor on the story's formula; 0 means 1.</summary>
    public float WaveRatio { get; init; }

    public int GrowthSteps { get; init; }

    /// <summary>Strays lose hit points by themselves: mode (1 a number, else a share), amount, seconds.</summary>
    public IReadOnlyList<float> BloodLoss { get; init; } = [];

    /// <summary>The line-up by base, where the start data has none.</summary>
    public IReadOnlyList<int>? Team { get; init; }

    /// <summary>The anger that waits on each base.</summary>
    public IReadOnlyList<int> TowerAngers { get; init; } = [];

    /// <summary>Every hero begins with full anger, as in the day's first cloister battle.</summary>
    public bool BeginsAngry { get; init; }

    public IReadOnlyList<SavedMonster> SavedMonsters { get; init; } = [];

    /// <summary>The seconds that each hero may fight, by hero id.</summary>
    public IReadOnlyDictionary<int, int> HeroSeconds { get; init; } = new Dictionary<int, int>();

    /// <summary>In the hero trial only those fight who have time left.</summary>
    public bool HasTimeFor(int heroId) => !BattleRules.Of(Type).IsHeroTrial || HeroSeconds.ContainsKey(heroId);

    /// <summary>Above 0 the battle is practice, without server and battle screen: the lord and any hero are lent at this level.</summary>
    public int PracticeLevel { get; init; }

    public bool IsPractice => PracticeLevel > 0;

    /// <summary>The player is told which wave comes. In the cloister the whole battle is one, and its title has the number.</summary>
    public bool CountsWaves => Waves.Count > 0 && !BattleRules.Of(Type).IsEndless;

    /// <summary>
    /// When the wave of this round begins. Rounds that begin together are one wave. The boss leads the last, if whoever comes behind him
    /// comes soon; where the battle has only begun with him, his is one among the others.
    /// </summary>
    public float WaveStart(StoryChapterWaveRoundEntity round)
    {
        var starts = Waves.Select(static other => other.ConditionParam).ToList();
        var boss = Waves.Where(other => other.MonsterId == BossId).Min(static other => (float?)other.ConditionParam);
        var isInLastWave = round.ConditionParam > boss && starts.Max() - boss <= boss - starts.Min();
        return isInLastWave ? boss!.Value : round.ConditionParam;
    }

    /// <summary>For the skill editor: strays walk round and round and never fall, and heroes only cast what they are told to.</summary>
    public bool IsPreview { get; init; }

    public float MaxHpOf(MonsterEntity monster, float baseHp, float hpRatio) => MonsterLevel is { } level
        ? BattleManager.GetMonsterHp(baseHp, level, hpRatio) * (WaveRatio > 0 ? WaveRatio : 1)
        : baseHp + (Boss?.Level - 1 ?? GrowthSteps) * monster.GrowupHp;
}
