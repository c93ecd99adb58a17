namespace Sixways.Game.Battle;

/// <summary>How one type of tower battle differs from the others. The fight asks this row, never the type.</summary>
public sealed record BattleRules
{
    private const int StoryTeamItem = 50601, StarTeamItem = 68004;

    private static readonly BattleRules None = new();

    private static readonly BattleRules StandingBoss = new()
    {
        HasStandingBoss = true,
        HidesExperience = true,
        TeamIn = Data,
    };

    private static readonly Dictionary<BattleType, BattleRules> ByType = new()
    {
        [BattleType.PveInstance] = new()
        {
            HasLord = true, ScalesInjury = true, CarriesAnger = true, IsFoughtAgain = true, TeamIn = Item(StoryTeamItem)
        },
        [BattleType.PveEndless] = new() { IsEndless = true, IsByHand = true, HidesExperience = true },
        [BattleType.Purgatory] = new() { HasLord = true },
        [BattleType.TrialStory] = new()
        {
            HasLord = true,
            TeamIn = Data,
            BarredKeys = ("trial_story_used_tip", "trial_story_hero_use_once_"),
        },
        [BattleType.PveWorldBoss] = new()
        {
            HasLord = true,
            HasWorldBoss = true,
            HidesExperience = true,
            TeamIn = start => Data(start)?.Get("team"),
        },
        [BattleType.PveHeroTrail] = new() { IsHeroTrial = true },
        [BattleType.PveGuildInstance] = StandingBoss,
        [BattleType.PveRandomCheckpoint] = new() { IsByHand = true, HidesExperience = true },
        [BattleType.PveWildBoss] = StandingBoss,
        [BattleType.PveChaosInstance] = new()
        {
            HasLord = true, IsByHand = true, IsFoughtAgain = true, TeamIn = Item(StoryTeamItem)
        },
        [BattleType.PveStarBattlefieldInstance] = new()
        {
            HasLord = true,
            ScalesInjury = true,
            HidesExperience = true,
            HidesLists = true,
            TellsOfQuest = false,
            TeamIn = Item(StarTeamItem),
        },
    };

    /// <summary>The lord stands at the road's end. Without him, strays that arrive there just leave.</summary>
    public bool HasLord { get; init; }

    /// <summary>The server's injury ratio multiplies all damage.</summary>
    public bool ScalesInjury { get; init; }

    /// <summary>
    /// After a victory the player hears that a main quest is done, unless the mode has a reward of its own to go back for.
    /// </summary>
    public bool TellsOfQuest { get; init; } = true;

    /// <summary>Heroes may begin with the anger of the battle before.</summary>
    public bool CarriesAnger { get; init; }

    /// <summary>Strays walk their loop for ever and are counted; heroes shoot at the weakest.</summary>
    public bool IsEndless { get; init; }

    /// <summary>Only damage to the boss counts.</summary>
    public bool HasWorldBoss { get; init; }

    /// <summary>One boss stands and strikes back: heroes reach it from anywhere, and can fall.</summary>
    public bool HasStandingBoss { get; init; }

    /// <summary>Heroes have their highest skills and a time limit; the battle ends with the last of them.</summary>
    public bool IsHeroTrial { get; init; }

    /// <summary>There is no automatic battle.</summary>
    public bool IsByHand { get; init; }

    /// <summary>The victory leaves the player's level out.</summary>
    public bool HidesExperience { get; init; }

    /// <summary>The line-up leaves out the lists of strays and heroes.</summary>
    public bool HidesLists { get; init; }

    /// <summary>A victory offers the same battle once more; the pause does so in every mode that can begin again.</summary>
    public bool IsFoughtAgain { get; init; }

    /// <summary>The texts on a barred hero's icon and at its drop.</summary>
    public (string Mark, string Refusal) BarredKeys { get; init; } = ("team_array_arena_ban_btn", "pveinstance_limit_hero_tip");

    /// <summary>Finds the line-up in the start data.</summary>
    public Func<JsonValue?, JsonValue?> TeamIn { get; init; } = _ => null;

    public static bool IsPve(BattleType type) => ByType.ContainsKey(type);

    public static BattleRules Of(BattleType type) => ByType.GetValueOrDefault(type, None);

    private static JsonValue? Data(JsonValue? start) => start?.Get("data");

    private static Func<JsonValue?, JsonValue?> Item(int code) => start => GameUtil.GetServerJsonToData(start, code);
}
