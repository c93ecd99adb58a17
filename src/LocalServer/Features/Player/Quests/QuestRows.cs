/*
 * Loads the tables of the main quest, the daily quests, the achievements and the chests, and
 * indexes each by id for the quest features.
 */
namespace Sixways.LocalServer;

/// <summary>The rows of all quests by the keys by which they are asked for.</summary>
internal sealed class QuestRows(TableSource tables)
{
    /// <summary>
    /// Keyed by the step before, so StepAfter can walk the chain forwards; MainQuest begins it by
    /// asking for 0. Two steps with the same PreId would make ToDictionary throw.
    /// </summary>
    private readonly Dictionary<int, MainLineTaskEntity> stepsByPrevious =
        tables.Load<GameConfigMainlineTask>().Root.ToDictionary(step => step.PreId);

    public OrderedDictionary<int, MainLineTaskEntity> Steps { get; } = tables.Load<GameConfigMainlineTask>().Root.Unique(step => step.Id);

    public OrderedDictionary<int, DailyTaskEntity> Daily { get; } = tables.Load<GameConfigDailyTask>().Root.Unique(quest => quest.TaskId);

    /// <summary>
    /// Before takes the last row with a smaller id, which is the nearest one only while a chain's
    /// rows stand in rising order of id.
    /// </summary>
    public OrderedDictionary<int, AchieveTaskEntity> Achievements { get; } =
        tables.Load<GameConfigAchieveTask>().Root.Unique(row => row.Id);

    public OrderedDictionary<int, TaskScoreBoxEntity> Boxes { get; } = tables.Load<GameConfigTaskScoreBox>().Root.Unique(box => box.Id);

    public MainLineTaskEntity? StepAfter(int id) => stepsByPrevious.GetValueOrDefault(id);

    /// <summary>The achievement before this one in its chain.</summary>
    public AchieveTaskEntity? Before(AchieveTaskEntity row) =>
        Achievements.Values.LastOrDefault(other => other.Type == row.Type && other.SubType == row.SubType && other.Id < row.Id);
}
