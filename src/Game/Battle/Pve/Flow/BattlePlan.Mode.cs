namespace Sixways.Game.Battle;

// What the battle screen and the way out need of the mode. Its manager adds it to the plan.
public sealed partial record BattlePlan
{
    public string Title { get; init; } = "";

    /// <summary>What the start takes; nothing when it is free.</summary>
    public IReadOnlyList<BaseEntity.Types.CostInfo> Costs { get; init; } = [];

    /// <summary>The item whose stock is shown before the start even if this battle takes none of it; 0 for none.</summary>
    public int Stock { get; init; }

    /// <summary>The fields by which all its commands name the battle to the server, as "id" and "parentId".</summary>
    public IReadOnlyList<(string Key, JsonValue Value)> Names { get; init; } = [];

    /// <summary>What the mode adds to the start or the end alone, as the chosen "ratio".</summary>
    public IReadOnlyList<(string Key, JsonValue Value)> StartFields { get; init; } = [];

    /// <inheritdoc cref="StartFields"/>
    public IReadOnlyList<(string Key, JsonValue Value)> EndFields { get; init; } = [];

    /// <summary>The heroes that may not be placed.</summary>
    public IReadOnlyList<int> BarredHeroes { get; init; } = [];

    /// <summary>Who may stand together; null for anybody.</summary>
    public LineUpRule? Rule { get; init; }

    /// <summary>How many heroes may stand at once.</summary>
    public int MostHeroes { get; init; } = int.MaxValue;

    /// <summary>Heroes of some lands are stronger in this battle.</summary>
    public (IReadOnlyList<int> Lands, IReadOnlyList<BaseEntity.Types.AddBattleProp> Bonus) Favoured { get; init; } = ([], []);

    /// <summary>The stray that is introduced before the fight, or 0.</summary>
    public int NewMonsterId { get; init; }

    /// <summary>The coins that all the strays' hit points are worth.</summary>
    public int Gold { get; init; }

    /// <summary>The cards that strays may drop.</summary>
    public IReadOnlyList<EndlessBuffCardEntity> CardKinds { get; init; } = [];

    /// <summary>The cards that the last cloister battle left.</summary>
    public IReadOnlyList<int> Cards { get; init; } = [];

    /// <summary>Asks for the same battle anew. It may refuse; the present one stays until the new one opens.</summary>
    public Action? Again { get; init; }

    /// <summary>One of the first lessons, which begin again after a defeat.</summary>
    public bool IsLesson { get; init; }

    /// <summary>Asks for the battle that follows, in the same way; null for the last.</summary>
    public Action? Next { get; init; }

    /// <summary>Gets the data of the result, before the player sees it.</summary>
    public Action<JsonValue>? Settled { get; init; }

    /// <summary>What a victory has brought nearer, in words; asked for once the result is known.</summary>
    public Func<string>? Outlook { get; init; }

    /// <summary>A victory gets further than the player has ever been.</summary>
    public bool IsRecord { get; init; }

    /// <summary>The screen to open afterwards, when none was left open for the battle.</summary>
    public GotoPageInfo? Page { get; init; }
}
