/*
 * Shows one head frame as a tile and sends a tap one of two ways: a usable frame goes to the
 * callback from Init, a locked one opens PlayerHeadFrameDetailCtrl. The lock is not stored but
 * worked out from PlayerInfo at each drawing and each tap.
 */
namespace Sixways.Game.Player;

/// <summary>A head frame to choose. A tap on one that is locked or has run out tells how to get it.</summary>
public sealed class PlayerHeadFrameItem : Pressable
{
    private Action<PlayerHeadFrameItem>? clickCallBack;
    private bool isSelected;

    public PlayerHeadFrameItem() => Size = new(104);

    public IconFrameEntity? GetIconFrameEntity { get; private set; }

    /// <summary>
    /// Needs a row, so callers check for null first. A limit of 0 or less does not lock an unlocked
    /// frame; with a limit of 500 the lock begins when the clock reads 500.
    /// </summary>
    private bool IsLocked => !PlayerInfo.Instance.IsUnlockIconFrame(GetIconFrameEntity!.Id)
        || (PlayerInfo.Instance.LimitTime(GetIconFrameEntity.Id) is > 0 and var end && end <= ServerClock.Now);

    public void Init(IconFrameEntity iconFrameEntity, Action<PlayerHeadFrameItem>? callBack)
    {
        (GetIconFrameEntity, clickCallBack) = (iconFrameEntity, callBack);
        Refresh();
    }

    /// <summary>
    /// A tap leaves isSelected alone; it changes only through this call.
    /// </summary>
    public void OnSelectHeadFrame(bool select) => Set(ref isSelected, select);

    protected override void ComposeBody()
    {
        Cover("ground", isSelected ? "ground_chosen" : "ground_card");
        if (GetIconFrameEntity is not { } row)
            return;
        DrawSquare("frame", row.Pic, 0, 0, Height - 8, IsLocked);
        if (IsLocked)
            DrawSquare("lock", "sign_lock", 0, -4, Height * .3f);
        if (row.ExpireTime > 0)
            Part<Badge>("limit", 0, Bottom + 6).Text = LanguageTool.GetText("limit_lab");
    }

    protected override void OnClicked()
    {
        base.OnClicked();
        if (GetIconFrameEntity == null)
            return;
        if (IsLocked)
            PlayerHeadFrameDetailCtrl.Create(GetIconFrameEntity);
        else
            clickCallBack.Call(this);
    }
}
