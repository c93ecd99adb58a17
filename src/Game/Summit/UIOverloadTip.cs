/*
 * Lists the overlords that come after the first in OutGameManager's list, and leads from each to
 * the full view. DrawState gives each row its overlord through SetInfo, and the row keeps it for
 * its buttons. OnLineUp goes back through the open screen, whose Show closes it before the full
 * view opens.
 */
namespace Sixways.Game.Summit;

/// <summary>The overlords before the last.</summary>
public sealed class UIOverloadTip : SummitScreen
{
    private UIEndlessList grid = null!;

    public static void Create() => Create<UIOverloadTip>("overloadpanel");

    protected override void DrawState()
    {
        var overlords = OutGameManager.Instance.Overlords;
        // Index 1 is read inside the row callback, which needs a row, so at least two overlords
        // exist by then. If the first is current, the second won last season; if not, the first is
        // itself the last, and no row here gets that title.
        grid.Show([.. overlords.Skip(1)], (PeakGameOverLordItem item, Overlord overlord) =>
            item.SetInfo(overlord, isLast: overlords[0].IsCurrent && overlord == overlords[1]));
    }

    internal void Show(Overlord overlord) => EndThen(() => UIGloriousTip.Create(overlord.Id));
}

/// <summary>One of the past overlords.</summary>
public sealed class PeakGameOverLordItem : Component
{
    private PlayerHeadCtrl playerHead = null!;
    private Label playerName = null!, seasonLab = null!;
    private Button worShip = null!;
    private Overlord? mOverLordInfo;

    /// <param name="isLast">Won the season before the present one.</param>
    public void SetInfo(Overlord overlord, bool isLast)
    {
        mOverLordInfo = overlord;
        playerHead.Init(overlord.Player.icon, overlord.Player.iconFrame, overlord.Player.level);
        playerName.Text = Label.Plain(overlord.Player.name);
        seasonLab.Text = LanguageTool.GetText(isLast ? LanguageConstant.LAST_OVERLORD : LanguageConstant.NO_SESSION);
        worShip.Text = LanguageTool.GetText(overlord.Player.IsMe ? LanguageConstant.OVERLOAD_REWARD : LanguageConstant.WORSHIP_OVERLOAD);
        worShip.Grey = !overlord.HasReward;
    }

    private void OnWorShip()
    {
        if (mOverLordInfo is { HasReward: true } overlord)
            worShip.SendOnce(overlord.TakeReward);
    }

    private void OnLineUp() => UIManager.Find<UIOverloadTip>()!.Show(mOverLordInfo!);
}
