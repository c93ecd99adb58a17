namespace Sixways.Game.Ui;

// A screen among the others: its depth, its touch while it is covered, and its parking during a battle.
public partial class UIComponent
{
    private const float ParkingPlace = 10000, ParkingDelay = 0.1f;

    private readonly List<Panel> parkedPanels = [];
    private bool isSetDepth;
    private bool isMoveOut;

    /// <summary>Gives the root panel of <paramref name="wnd"/> this depth; its other panels keep their distance.</summary>
    public static void AllocateDepth(SceneObject wnd, int depth)
    {
        if (wnd.Get<Panel>() is { } root)
            WidgetUtility.AdjustPanelDepth(wnd, depth - root.Depth, isExceptSelf: false);
    }

    public Panel GetPanel() => Object.Get<Panel>()!;

    public int GetDepth() => GetPanel().Depth;

    public bool IsSetDepth() => isSetDepth;

    public void SetDepth(int depth)
    {
        AllocateDepth(Object, depth);
        isSetDepth = true;
    }

    public float GetZ() => Transform.LocalPosition.Z;

    public void SetZ(float z) => Transform.LocalPosition = new(0, 0, z);

    public bool IsWith3D() => isWith3D;

    /// <summary>The boxes keep their own state, so a button that is greyed while the screen rests stays off afterwards.</summary>
    public void DisableTouch()
    {
        GetPanel().Resting = true;
        new Action(WhenDisableTouch).Call();
    }

    public void EnableTouch() => GetPanel().Resting = false;

    public void HideModel() => SwitchModels(false);

    public void ShowModel() => SwitchModels(true);

    public bool IsMoveOut() => isMoveOut;

    /// <summary>Parks the screen out of sight; on the way to a battle it stays for a moment, until the loading screen covers it.</summary>
    public void MoveOut(bool isChangeToBattle)
    {
        HideModel();
        if (isMoveOut)
            return;
        GetPanel().AnchorOffset = true;
        parkedPanels.Clear();
        parkedPanels.AddRange(Object.All<Panel>().Where(panel => panel.Enabled));
        if (isChangeToBattle && Object.ActiveInTree)
            After(ParkingDelay, Park);
        else
            Park();
        isMoveOut = true;
        WQMsgDispatcher.FireMsg(SceneEvent.HERO_VIEW_CLOSE);
    }

    public void MoveIn()
    {
        Cancel(Park);
        GetPanel().AnchorOffset = false;
        SetZ(GetZ());
        parkedPanels.ForEach(panel => panel.Enabled = true);
        if (Object.Layer == Layers.UI)
            ShowModel();
        isMoveOut = false;
        WQMsgDispatcher.FireMsg(SceneEvent.HERO_VIEW_OPEN);
    }

    /// <summary>The screen is back after a battle.</summary>
    public virtual void RecoveryUI() => Interface.Reanchor(Object);

    protected virtual void WhenDisableTouch() { }

    private void Park()
    {
        Transform.Position = new(ParkingPlace, ParkingPlace, Transform.Position.Z);
        parkedPanels.ForEach(panel => panel.Enabled = false);
    }

    private void SwitchModels(bool on)
    {
        foreach (var model in modelList)
            model.Active = on;
    }
}
