namespace Sixways.Game.Ui;

/// <summary>The stack of open screens, on the interface root. It gives them their depths and decides which are seen and touched.</summary>
public sealed partial class UIManager : Component
{
    internal const int DepthStep = 10;

    internal const int StartDepth = -5;
    private const float ZStep = -2000, DeepestZ = -16000;

    private static UIManager? instance;

    // By depth, the top screen last.
    private readonly List<UIComponent> screens = [];
    private UIComponent? basePanel;
    private float currentZ;
    private bool isMask;

    /// <summary>The depth of the top screen.</summary>
    public int curDepth { get; private set; } = StartDepth;

    /// <summary>The top screen keeps flying chat lines and the broadcast away.</summary>
    public bool IsShowDM => PeakUIComponent() is { isShowDM: true };

    /// <summary>The stack of this scene; a scene without an interface root gets one.</summary>
    public static UIManager GetInstance() => instance.Alive() ? instance : Interface.EnsureRoot().Add<UIManager>();

    public static bool HasInstance() => instance.Alive();

    /// <summary>The name by which a screen is looked up: its template's.</summary>
    public static string NameOf(SceneObject screen) => WQUtility.WithoutCopySuffix(screen.Name);

    /// <summary>The topmost open screen of this kind.</summary>
    public static T? Find<T>() where T : UIComponent => HasInstance() ? instance!.Screens.OfType<T>().LastOrDefault() : null;

    /// <summary>The same, unless a page lies over it: whoever is led to it then would see nothing, and gets a new one.</summary>
    public static T? FindSeen<T>() where T : UIComponent =>
        Find<T>() is { } open && instance!.PageAbove(open) is null ? open : null;

    public void PushUIComponent(UIComponent ui)
    {
        ui.Object.SetParent(GetUIAnchor(), Keep.Local);
        var depth = ui.IsSetDepth() ? ui.GetDepth() : curDepth + DepthStep;
        DisableTopTouch();
        while (Screens.Exists(screen => screen.GetDepth() == depth))
            depth += DepthStep;
        ui.SetDepth(curDepth = depth);
        screens.Insert(screens.Count(screen => screen.GetDepth() < depth), ui);
        ui.SetZ(currentZ);
        if (ui.IsWith3D())
            IncCurrentZ();
        isMask |= screens.Count > 1;
        // A question may have its "OK" where the button is that asks it.
        Pointer.EndClick();
        FirstMoment.LayOver(ui);
        WQMsgDispatcher.FireMsg(SceneEvent.UI_RECORD_FINISH);
    }

    public void PopUIComponent(UIComponent removeUI)
    {
        var wasTop = PeakUIComponent() == removeUI;
        if (!screens.Remove(removeUI) || !wasTop)
            return;
        var top = PeakUIComponent();
        Pointer.EndClick();
        if (removeUI.IsWith3D())
            DecCurrentZ();
        // Before it resumes: it may open another screen at once.
        curDepth = top?.GetDepth() ?? StartDepth;
        top?.EnableTouch();
        Resume(top);
    }

    /// <summary>One step back, as the back key takes it. False when nothing is left to close.</summary>
    public bool GoBack() => LoadingController.Instance != null || PeakUIComponent()?.GoBack() == true;

    public UIComponent? PeakUIComponent() => Screens.LastOrDefault();

    /// <summary>The top one of those that fill the screen: the one that is seen behind all dialogs.</summary>
    public UIComponent? TopPage => Screens.FindLast(screen => !screen.isWithMask);

    /// <summary>The music of the house that the player is in, whatever screens lie on its own; null outside.</summary>
    public string? Music =>
        Screens.OfType<UIRootComponent>().LastOrDefault(screen => screen.Music is not null && !screen.IsMoveOut())?.Music;

    public int GetUICount() => Screens.Count;

    /// <summary>0 is the top screen; none while fewer than two are open.</summary>
    public UIComponent? GetUIComponentByIndex(int index) => GetUICount() < 2 ? null : screens.ElementAtOrDefault(screens.Count - 1 - index);

    /// <summary>The first page that was opened above a screen; null when only dialogs were.</summary>
    public UIComponent? PageAbove(UIComponent screen) =>
        Screens.SkipWhile(other => other != screen).Skip(1).FirstOrDefault(other => !other.isWithMask);

    /// <summary>Closes a screen and all above it.</summary>
    /// <param name="page">It stays, with all that was opened from it.</param>
    public void CloseDownWith(UIComponent screen, UIComponent? page = null)
    {
        while (IsHaveUIComponent(screen))
            (page is null ? PeakUIComponent()! : screens[screens.IndexOf(page) - 1]).CloseImmediately();
    }

    public bool IsHaveUIComponent(UIComponent ui) => Screens.Contains(ui);

    public bool IsHaveUIComponentByName(string name) => GetUIComponentByName(name) != null;

    public UIComponent? GetUIComponentByName(string name) => Screens.FindLast(screen => NameOf(screen.Object) == name);

    public void DisableTopTouch() => PeakUIComponent()?.DisableTouch();

    public void EnableFirstTouch(bool isEnable)
    {
        if (isEnable)
            PeakUIComponent()?.EnableTouch();
        else
            DisableTopTouch();
    }

    public UIComponent? GetBasePanel() => basePanel.Alive() ? basePanel : null;

    public SceneObject? GetBasePanelObj() => GetBasePanel()?.Object;

    public void SetBasePanel(UIComponent ui) => basePanel = ui;

    /// <summary>No screen is open but the main screen, if any.</summary>
    public bool IsBasePanel() => PeakUIComponent() is not { } top || IsBasePanel(top);

    public bool IsBasePanel(UIComponent ui) => ui == basePanel;

    public bool GetIsMaskInput() => isMask;

    public void SetIsMaskInput(bool flag) => isMask = flag;

    public float GetCurrentZ() => currentZ;

    public void SetCurrentZ(float z) => currentZ = z;

    public void IncCurrentZ()
    {
        currentZ += ZStep;
        if (currentZ < DeepestZ)
            RebaseZ();
    }

    public void DecCurrentZ() => currentZ -= ZStep;

    /// <summary>Destroys every screen but the main screen, without telling them.</summary>
    public void CloseAllUI()
    {
        ScreenMotion.Leave();
        var (closing, isInHouse) = (Screens.FindAll(screen => !IsBasePanel(screen)), Music is not null);
        screens.Clear();
        foreach (var screen in closing)
        {
            DestroyMaskLayer(screen.GetMaskPanel());
            screen.Object.DestroyNow();
        }
        (currentZ, curDepth) = (0, StartDepth);
        if (GetBasePanel() is not { } home)
            return;
        PushUIComponent(home);
        ShowAllUI();
        home.EnableTouch();
        Resume(home);
        // A house that closes untold leaves its music behind.
        if (isInHouse)
            SVSceneManager.GetInstance().PlayMusic();
    }

    /// <param name="isIncludeActive">Parked screens close as well.</param>
    public void CloseAllUI(bool isExceptBasePanel, bool isIncludeActive)
    {
        foreach (var screen in Enumerable.Reverse(Screens).ToArray())
        {
            var stays = (isExceptBasePanel && IsBasePanel(screen)) || !(isIncludeActive || screen.GetPanel().Enabled);
            if (!stays && screen.Alive())
                screen.CloseImmediately();
        }
        ShowAllUI();
    }

    /// <summary>Frees the assets that nothing refers to, once the screen that asked has left.</summary>
    public void UnloadUnusedAssets() => Run(UnloadUnusedAssetsCallback());

    protected override void OnCreated()
    {
        instance = this;
        Object.GetOrAdd<MessageTopDownTime>();
        Object.GetOrAdd<ScreenSettling>();
    }

    protected override void OnFrame() => DrawStaleScreens();

    // By their places, since a screen may open or close others while it draws.
    internal void DrawStaleScreens()
    {
        var shown = Screens;
        for (var place = 0; place < shown.Count; place++)
        {
            if (shown[place].ActiveAndEnabled && shown[place].Object.Layer != Layers.Hide)
                shown[place].DrawIfStale();
        }
    }

    // A screen that fails as it resumes must not keep the one above it from going.
    private static void Resume(UIComponent? screen)
    {
        if (screen != null)
            new Action(screen.OnResume).Call();
    }

    // A screen that was destroyed behind the stack's back is no longer on it.
    private List<UIComponent> Screens
    {
        get
        {
            screens.RemoveAll(screen => !screen.Alive());
            return screens;
        }
    }

    private void RebaseZ()
    {
        currentZ = 0;
        foreach (var screen in Screens)
        {
            screen.Transform.LocalPosition = screen.Transform.LocalPosition with { Z = currentZ };
            if (screen.IsWith3D())
                currentZ += ZStep;
        }
    }

    private IEnumerator<Wait> UnloadUnusedAssetsCallback()
    {
        yield return Wait.Frame;
        Resources.DropUnused();
        yield return Wait.Frame;
        if (GetUICount() <= 1)
            GetBasePanel()?.EnableTouch();
    }
}
