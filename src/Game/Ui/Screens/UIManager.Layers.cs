namespace Sixways.Game.Ui;

// What is seen: hidden screens, the masks below dialogs, the layers above everything, and the parking around a battle.
public sealed partial class UIManager
{
    public const int TOP_DEPTH = 798;
    public const int CHATWIDGET_LAYER_DEPTH = 500;

    private const string MaskTemplate = "MaskLayer";

    private readonly List<Panel> masks = [];
    private readonly HashSet<SceneObject> parked = [];
    private readonly List<SceneObject> hiddenFloating = [];

    /// <summary>Moves the objects of a branch that are on one layer to another.</summary>
    public static void ChangeLayer(SceneObject go, string oriLayerName, string tarLayerName)
    {
        if (go.Layer == oriLayerName)
            go.Layer = tarLayerName;
        foreach (var child in go.Children)
            ChangeLayer(child, oriLayerName, tarLayerName);
    }

    /// <summary>The parent of every screen and layer.</summary>
    public SceneObject GetUIAnchor() => Object;

    public Camera GetUICamera() => Object.Get<Camera>()!;

    /// <summary>Where a point of the scene appears in the interface.</summary>
    public Vector3 ToWidgetPoint(Vector3 point) => GetUICamera().ScreenToWorld((Camera.Main ?? GetUICamera()).WorldToScreen(point));

    public void HideUnderUI() => Hide(PeakUIComponent());

    public void ShowUnderUI() => Show(PeakUIComponent());

    public void HideAllUI(UIComponent? exceptPanel) => Screens.FindAll(screen => screen != exceptPanel).ForEach(Hide);

    /// <summary>Shows every screen that no open screen above it hides.</summary>
    public void ShowAllUI()
    {
        var hiddenByNeighbour = false;
        foreach (var screen in Enumerable.Reverse(Screens).ToArray())
        {
            if (!hiddenByNeighbour)
                Show(screen);
            if (screen.isHideUnderAllPanel)
                return;
            hiddenByNeighbour = screen.isHideUnderPanel;
        }
    }

    public void EnableScreens(bool isEnable)
    {
        foreach (var screen in Screens.ToArray())
        {
            screen.Object.Active = isEnable;
            screen.GetMaskPanel()?.Object.Active = isEnable;
        }
    }

    /// <summary>Lets a layer float above every screen, outside the stack.</summary>
    public void CreateTopLayer(SceneObject topLayer, int increment = 0) => CreateDefaultLayer(topLayer, TOP_DEPTH + increment);

    public void CreateDefaultLayer(SceneObject topLayer, int depth)
    {
        WidgetUtility.SetParentToIdentity(topLayer, GetUIAnchor());
        topLayer.GetOrAdd<Panel>();
        UIComponent.AllocateDepth(topLayer, depth);
        topLayer.Transform.LocalPosition = new(0, 0, currentZ);
    }

    /// <summary>
    /// Hides what only floats above the screens for a moment, such as a toast or a power that counts, until <see cref="ShowFloating"/>.
    /// </summary>
    public void HideFloating()
    {
        foreach (var layer in GetUIAnchor().Children.Where(child => child.Layer == Layers.UI && child.Get<UIComponent>() is null
            && !masks.Exists(mask => mask.Object == child)))
        {
            ChangeLayer(layer, Layers.UI, Layers.Hide);
            hiddenFloating.Add(layer);
        }
    }

    public void ShowFloating()
    {
        foreach (var layer in hiddenFloating.Where(layer => layer.Alive()))
            ChangeLayer(layer, Layers.Hide, Layers.UI);
        hiddenFloating.Clear();
    }

    /// <summary>A veil right below the panel. Only the topmost veil is seen, so dialogs upon dialogs grow no darker.</summary>
    /// <param name="isClear">It takes touches and dims nothing.</param>
    public Panel CreateMaskLayer(Panel associatedPanel, bool isClear = false)
    {
        var depth = associatedPanel.Depth - 1;
        while (masks.Exists(other => other.Depth == depth))
            depth--;
        var mask = Resources.Load<Template>(MaskTemplate)!.Create(GetUIAnchor()).Get<Panel>()!;
        mask.Depth = depth;
        mask.Object.Below<Veil>()!.Alpha = isClear ? 0 : 1;
        masks.Add(mask);
        ShowTopMask();
        return mask;
    }

    public void DestroyMaskLayer(Panel? maskPanel)
    {
        if (maskPanel == null || !masks.Remove(maskPanel))
            return;
        maskPanel.Object.Destroy();
        ShowTopMask();
    }

    /// <summary>Destroys all below the anchor that is not parked.</summary>
    public void RemoveAllUI()
    {
        foreach (var child in GetUIAnchor().Children.Where(child => !parked.Contains(child)))
            child.Destroy();
    }

    /// <summary>Parks the open screens with their masks for the time of a battle. The main screen and all loose layers go.</summary>
    public void ChangeToBattleScene()
    {
        parked.Clear();
        foreach (var screen in Screens.FindAll(screen => !screen.isBasePanel))
        {
            screen.MoveOut(isChangeToBattle: true);
            parked.Add(screen.Object);
        }
        // A screen that is closing at this moment goes with all else that is not parked, and must take its veil along.
        foreach (var mask in masks.Except(Screens.Select(screen => screen.GetMaskPanel())).ToList())
            DestroyMaskLayer(mask);
        foreach (var mask in masks)
        {
            // Switched off, not only unseen: a parked veil must not take the battle's touches.
            mask.Enabled = false;
            parked.Add(mask.Object);
        }
        RemoveAllUI();
    }

    /// <summary>Brings the parked screens back, over the battle's scene.</summary>
    public void RecoveryMainSceneUI()
    {
        foreach (var screen in Screens.FindAll(screen => screen.IsMoveOut()))
        {
            screen.MoveIn();
            new Action(screen.RecoveryUI).Call();
        }
        masks.ForEach(mask => mask.Enabled = true);
        ShowTopMask();
        parked.Clear();
        foreach (var covered in Screens.SkipLast(1).ToArray())
            covered.DisableTouch();
    }

    private static void Hide(UIComponent? screen)
    {
        if (screen == null)
            return;
        ChangeLayer(screen.Object, Layers.UI, Layers.Hide);
        screen.GetMaskPanel()?.Object.SetLayer(Layers.Hide, branch: true);
        screen.HideModel();
    }

    private static void Show(UIComponent? screen)
    {
        if (screen?.Object.Layer != Layers.Hide)
            return;
        ChangeLayer(screen.Object, Layers.Hide, Layers.UI);
        screen.GetMaskPanel()?.Object.SetLayer(Layers.UI, branch: true);
        if (!screen.IsMoveOut())
            screen.ShowModel();
    }

    private void ShowTopMask()
    {
        masks.RemoveAll(mask => !mask.Alive());
        var top = masks.Where(static mask => mask.Object.Below<Veil>()!.Alpha > 0).MaxBy(static mask => mask.Depth);
        masks.ForEach(mask => mask.Alpha = mask == top ? 1 : 0);
    }
}
