namespace Sixways.Game.Player;

/// <summary>Celebrates a new level: what it has raised, and what opens now and next.</summary>
public sealed class PlayerLevelUpController : UIComponent
{
    private const string PATH = "PlayerLevelUpPanel";
    private const float LordScale = 126;

    private readonly List<OpenFunItem> openFuns = [];
    private AttributeLine levelLine = null!, limitLine = null!, staminaLine = null!;
    private Badge currLevel = null!;
    private Widget stand = null!;
    private SceneObject openFunObj = null!, body = null!;
    private int now;

    /// <summary>The levels whose news is shown: all that have been gained at once, or one by one where the cards can't hold it.</summary>
    private int since, told;

    /// <summary>The player has seen what the level brings: now somebody may speak of it.</summary>
    public bool IsRead { get; private set; }

    public static void Create(int newLv, int oldLv) => Create<PlayerLevelUpController>(PATH).Init(newLv, oldLv);

    protected override void OnCreated()
    {
        base.OnCreated();
        RedrawOn(End, SceneEvent.START_NEW_SCENE);
        RedrawOn(EndIfRead, SceneEvent.GUIDE_ALL_END_EVENT);
        PlayerInfo.Instance.IsDelay = false;
    }

    /// <summary>
    /// The newest first, then those of levels that were leapt over, then what comes next. Events that come with the level are told behind
    /// it.
    /// </summary>
    protected override void DrawState()
    {
        currLevel.Text = LanguageTool.GetText("society_level_text", told);
        ShowFunctions([.. NextFunction.From(since).Where(row => row.OpenLevel <= told || row.OpenLevel > now)
            .OrderBy(row => row.OpenLevel > now ? row.OpenLevel : now - row.OpenLevel)]);
    }

    /// <summary>The first level above this one that opens something, or the new one.</summary>
    private int NewsAbove(int level) => Math.Min(now, NextFunction.From(level + 1).FirstOrDefault()?.OpenLevel ?? now);

    private static void Show(AttributeLine line, long before, long now) =>
        (line.Value, line.Next) = ($"{before:N0}", now == before ? "" : $"{now:N0}");

    /// <summary>
    /// Whoever has something to say about the level does so now, and the page goes with him. A guide to anything else waits for the page to
    /// go.
    /// </summary>
    private void OnRead()
    {
        if (told < now)
        {
            since = told = NewsAbove(told);
            Pointer.EndClick();
            DrawNow();
            return;
        }
        IsRead = true;
        WQMsgDispatcher.FireMsg(SceneEvent.UI_CLOSE);
        if (BaseGuideDataManager.Instance.GetTaskData()?.Type != TaskType.Gupgrade)
            End();
    }

    private void EndIfRead()
    {
        if (IsRead)
            End();
    }

    private void Init(int newLv, int oldLv)
    {
        now = newLv;
        var news = NextFunction.From(oldLv + 1).Count(row => row.OpenLevel <= now);
        (since, told) = news > openFuns.Count ? (NewsAbove(oldLv), NewsAbove(oldLv)) : (oldLv + 1, now);
        var tables = PlayerManager.Instance;
        var stamina = KnapsackManager.Instance.GetItemNum(KnapsackType.Power);
        Show(levelLine, oldLv, newLv);
        Show(limitLine, tables.GetMaxPhyPowerOfLevel(oldLv), tables.GetMaxPhyPowerOfLevel(newLv));
        Show(staminaLine, Math.Max(0, stamina - tables.GetLevelUpStrengthReward(oldLv, newLv)), stamina);
        tables.GetMainModel(stand.Object, LordScale)?.Get<Animator>()?.Play("Joy");
    }

    private void ShowFunctions(IReadOnlyList<FunctionEntity> functions)
    {
        const float HalfColumn = 180;
        openFunObj.Active = functions.Count > 0;
        body.Transform.LocalPosition = new(functions.Count == 0 ? HalfColumn : 0, 0, 0);
        foreach (var (index, item) in openFuns.Index())
        {
            // One card says that nothing else is to come.
            item.Object.Active = index < functions.Count
                || (index == functions.Count && !StoryManager.Instance.AsksForMoreThan(now));
            if (functions.At(index) is { } row)
                item.Init(row, OnRead, told == now ? End : null);
            else
                item.InitNoFunciton(OnRead);
        }
    }
}
