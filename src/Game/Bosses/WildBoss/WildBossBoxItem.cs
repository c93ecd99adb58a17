using static BaseEntity.Types;

namespace Sixways.Game.Bosses;

/// <summary>A place for chests of one kind.</summary>
public sealed class WildBossBoxItem : Component
{
    private KnapsackItemCtr icon = null!;
    private SceneObject readyObj = null!;
    private RewardInfo? box;

    private static WildBossManager Boss => WildBossManager.Instance;

    public void Init(RewardInfo? held)
    {
        box = held;
        icon.SetClickShowDes(showDetail: false);
        if (held is null)
            icon.Clear(callback: _ => OpenBoxNet());
        else
            icon.Init(held, callback: _ => OpenBoxNet());
        readyObj.Active = held is not null && ServerClock.Now >= Boss.BoxRestEnd;
    }

    /// <summary>Whoever does not wait for the next chest pays.</summary>
    private void OpenBoxNet()
    {
        if (box is not { Type: var chest })
            WeakTipCtrl.CreateTip("not_box_for_now");
        else if (Boss.PriceOfBox is > 0 and var price)
            CostConfirmDlg.Create(
                KnapsackType.Diamond, price, Open, title: LanguageTool.GetText("buy_confirm"),
                tipString: LanguageTool.GetText("world_boss_btn_over"));
        else
            Open();

        // Another boss may leave better ones while the player is asked, and those come first.
        void Open() => icon.SendOnce(() => Boss.OpenBox(chest));
    }
}
