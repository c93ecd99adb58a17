using static BaseEntity.Types;

namespace Sixways.Game.Player;

/// <summary>All that decides which guide may begin just now.</summary>
public sealed record GuideMoment
{
    public const string TownPage = "MainScene";

    public int Level { get; init; } = 1;

    /// <summary>The popup of a new level is open.</summary>
    public bool IsLevelShown { get; init; }

    /// <summary>The present step of the main quest.</summary>
    public int MainQuest { get; init; }

    public bool InTown { get; init; }

    /// <summary>Nothing lies over the town, and nothing waits to be shown there.</summary>
    public bool IsQuiet { get; init; } = true;

    public BattleType Battle { get; init; }

    /// <summary>The story battle that is being fought, by its key.</summary>
    public int Wave { get; init; }

    public BattleCastGuideInfo? Event { get; init; }

    public IReadOnlySet<int> Ended { get; init; } = new HashSet<int>();

    /// <summary>Those that have played since the scene began. One that may come again waits for the next.</summary>
    public IReadOnlySet<int> Played { get; init; } = new HashSet<int>();

    /// <summary>For each guide the caster that it has taught last.</summary>
    public IReadOnlyDictionary<int, int> Casters { get; init; } = new Dictionary<int, int>();

    public Func<int, bool> IsOpen { get; init; } = _ => false;

    public Func<int, bool> IsWon { get; init; } = _ => false;

    public Func<GuideTaskEntity, RewardInfo, bool> Holds { get; init; } = (_, _) => false;
}
