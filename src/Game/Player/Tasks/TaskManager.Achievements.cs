namespace Sixways.Game.Player;

// The achievements: chains of ever harder steps, and the chests that their points open.
public sealed partial class TaskManager
{
    private readonly HashSet<int> claimedSteps = [], claimedAchieveBoxes = [];

    private static int Points => KnapsackManager.Instance.GetItemNum(KnapsackType.AchieveScore);

    public IReadOnlyCollection<int> GetAchieveTypes() => chains.Keys;

    public IReadOnlyCollection<int> GetTypeTaskIds(int type) => chains.GetValueOrDefault(type)?.Keys.ToArray() ?? [];

    /// <summary>The first step of a chain that is not claimed, or its last one.</summary>
    public AchieveTaskEntity? GetNextEntity(int type, int subType) =>
        chains.GetValueOrDefault(type)?.GetValueOrDefault(subType)?.CurrentTier(claimedSteps);

    public bool GetIsGetedAchieveTask(int step) => claimedSteps.Contains(step);

    public bool IsAchieveReached(AchieveTaskEntity step) => step.IsReached(GetAchieveTaskInfoOfTaskId(step.TaskId).operateValue);

    /// <summary>A step of this type waits to be claimed.</summary>
    public bool GetTypeRed(int type) => ReachedSteps(type).Any();

    /// <summary>The steps of this type that wait to be claimed, one a chain.</summary>
    public IEnumerable<AchieveTaskEntity> ReachedSteps(int type) => GetTypeTaskIds(type).Select(subType => GetNextEntity(type, subType))
        .OfType<AchieveTaskEntity>().Where(step => !GetIsGetedAchieveTask(step.Id) && IsAchieveReached(step));

    /// <summary>The next chest of the points; null once all are open.</summary>
    public TaskScoreBoxEntity? GetCurAchieveBox() =>
        GetTaskScoreBoxWithType(ScoreBoxType.Achievements).Find(box => !claimedAchieveBoxes.Contains(box.Id));

    /// <summary>For a claim that the server refuses as made already.</summary>
    public void AddAchieveTaskGetedRewards(int step) => claimedSteps.Add(step);

    public void AddAchieveBoxGetedRewards(int box) => claimedAchieveBoxes.Add(box);

    [Lights(WndType.Achieve)]
    private bool IsAchieveRed() => GetAchieveTypes().Any(GetTypeRed) || GetCurAchieveBox()?.TargetScore <= Points;
}
