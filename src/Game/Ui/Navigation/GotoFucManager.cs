namespace Sixways.Game.Ui;

/// <summary>
/// Opens screens by function id, or says why not. It also keeps the screens to return to, and the popups that wait their turn.
/// </summary>
public sealed class GotoFucManager : ISingletonManager<GotoFucManager>, IBaseManager
{
    private readonly LinkedList<Action> popups = [];
    private readonly List<Action> parkedPopups = [];
    private OrderedDictionary<int, FunctionEntity> rows = [];
    private IReadOnlyList<GotoPageInfo>? pages;
    private Action? jumped;

    public void Init()
    {
        Clear();
        WQMsgDispatcher.RegisterMsg(SceneEvent.START_NEW_SCENE, OpenLastPanels);
        rows = Tables.Load<GameConfigFunction>().Root.Unique(row => row.Id);
    }

    public void Clear()
    {
        rows = [];
        popups.Clear();
        parkedPopups.Clear();
        pages = null;
        WQMsgDispatcher.RemoveMsg(SceneEvent.START_NEW_SCENE, OpenLastPanels);
    }

    public FunctionEntity? GetFunctionConfigOfId(int id) => rows.GetValueOrDefault(id);

    /// <summary>The functions that open at this level, in the table's order, without those of events that are not on.</summary>
    public IReadOnlyList<FunctionEntity> GetFunctionConfigOfLv(int level) =>
        [.. rows.Values.Where(row => row.OpenLevel == level && FunctionTargets.Check((WndType)row.Id, [], tip: false))];

    /// <param name="tip">A refusal is told in a toast.</param>
    public bool OpenFunction(int id, bool tip)
    {
        if (rows.TryGetValue(id, out var row) && PlayerInfo.Instance.Level >= row.OpenLevel)
            return true;
        if (tip)
            WeakTipCtrl.Create(WhyClosed(id));
        return false;
    }

    /// <summary>What the player is told of a function that is closed.</summary>
    public string WhyClosed(int id) => rows.TryGetValue(id, out var row)
        ? LanguageTool.GetText("level_not_enough", LanguageTool.GetText(row.FunctionName), row.OpenLevel)
        : LanguageTool.GetText("not_open_for_now");

    /// <summary>The level that opens a function, as its lock bears it; empty for one that is open.</summary>
    public string LockOf(WndType function) => IsLevelFull(function)
        ? ""
        : LanguageTool.GetText("society_level_text", GetFunctionConfigOfId((int)function)?.OpenLevel);

    public bool OpenFunction(FunctionEntity row, bool tip) => OpenFunction(row.Id, tip);

    public bool IsLevelFull(int id, bool tip = false) => OpenFunction(id, tip);

    public bool IsLevelFull(WndType function, bool tip = false) => OpenFunction((int)function, tip);

    /// <summary>Whether the function is open, and the place in it that the values name.</summary>
    public bool IsOpenFull(int id, IReadOnlyList<int>? values, bool tip) =>
        OpenFunction(id, tip) && FunctionTargets.Check((WndType)id, values ?? [], tip);

    public bool GotoFunctionOfId(WndType function, params IReadOnlyList<int>? values) => GotoFunctionOfId((int)function, values);

    public bool GotoFunctionOfId(int id, params IReadOnlyList<int>? values)
    {
        if (!OpenFunction(id, tip: true))
            return false;
        var result = FunctionTargets.Open((WndType)id, values ?? []);
        if (result == JumpResult.Made)
            jumped.Call();
        return result != JumpResult.Refused;
    }

    /// <summary>The recharge shop on one of its pages.</summary>
    public void GotoMainShop(int pageType) => GotoFunctionOfId(WndType.Shop, pageType);

    /// <summary>Is called after every jump.</summary>
    public void RegisterCallback(Action callback) => jumped += callback;

    public void RemoveCallback(Action callback) => jumped -= callback;

    /// <summary>These screens open, a frame apart, when the main scene is entered next.</summary>
    public void SetOpenPanel(IReadOnlyList<GotoPageInfo> toReopen) => pages = toReopen;

    /// <summary>Queues a popup. It calls <see cref="DequeueFunc"/> as it closes, or at once when it has nothing to show.</summary>
    public void EnqueueFunc(Action popup) => popups.AddLast(popup);

    /// <summary>Opens such a popup at once. While a scene is changing it would go with the old one, and so waits for the town.</summary>
    public void OpenOrEnqueue(Action popup)
    {
        if (SVSceneManager.GetInstance().IsLoadingScene())
            EnqueueFunc(popup);
        else
            popup.Call();
    }

    /// <summary>Queues a popup, once, for when the town is seen. Whoever fights on until then does not wait for it.</summary>
    public void EnqueueForTown(Action popup)
    {
        if (!parkedPopups.Contains(popup))
            parkedPopups.Add(popup);
    }

    public bool HasWaitingPopups => popups.Count > 0;

    public void ToFirst(Action popup) => popups.AddFirst(popup);

    public void DequeueFunc()
    {
        if (popups.First?.Value is not { } next)
            return;
        popups.RemoveFirst();
        FirstMoment.Unasked(next);
    }

    /// <summary>Parks the waiting popups while the tutorial plays.</summary>
    public void OverQueue()
    {
        parkedPopups.AddRange(popups);
        popups.Clear();
    }

    public void DoTempQueue()
    {
        parkedPopups.ForEach(EnqueueFunc);
        parkedPopups.Clear();
    }

    /// <summary>Whom the tutorial has called home stays there; his screens wait for the next time.</summary>
    private void OpenLastPanels(object[] arguments)
    {
        if (pages != null && SVSceneManager.GetInstance().GetCurrentScene().GetName() == SVSceneManager.SCENE_MAIN_SCENE
            && !GuideManager.Instance.IsCalledHome())
            RoutineHost.DispatchService(Reopen());
    }

    private IEnumerator<Wait> Reopen()
    {
        for (var index = 0; index < pages?.Count; index++)
        {
            GotoFunctionOfId(pages[index].Id, pages[index].Values);
            yield return Wait.Frame;
        }
        pages = null;
    }
}
