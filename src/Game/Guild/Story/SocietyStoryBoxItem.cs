/*
 * Init shows a chest and remembers it, and a click on a closed one spends a key through
 * GuildStoryManager. The row doesn't open the chest itself; it changes when Init is called with
 * newer data.
 */
namespace Sixways.Game.Guild;

/// <summary>One chest: closed, or open with what somebody found in it.</summary>
public sealed class SocietyStoryBoxItem : Component
{
    private Picture boxTexture = null!;
    private Label playerOpenNameLab = null!;
    private KnapsackItemCtr itemCtrl = null!;
    private SocietyStoryBoxConfig? chest;

    public void Init(SocietyStoryBoxConfig config)
    {
        chest = config;
        GameUtil.SetTexture(boxTexture, config.isOpened ? "TY_bx_fb_open" : "TY_bx_gb");
        (itemCtrl.Object.Active, playerOpenNameLab.Object.Active) = (config.isOpened, config.isOpened);
        playerOpenNameLab.Text = Label.Plain(config.gpName);
        // Only the first reward gets an icon.
        if (config.rewardList is [var found, ..])
            itemCtrl.Init(found);
    }

    private void OnItemClick(SceneObject button)
    {
        // A row without a chest, or with an open one, ignores the click before the key is even
        // checked.
        if (chest is { isOpened: false } && KnapsackManager.Instance.IsItemEnoughWithTip(KnapsackType.SocietyBoxKey, 1))
            button.SendOnce(() => GuildStoryManager.Instance.OpenChest(chest.index));
    }
}
