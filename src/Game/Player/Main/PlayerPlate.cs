/*
 * Draws the plate from PlayerInfo and PlayerManager when it is created, and again in a frame after
 * something it shows has changed. The handlers for the messages and for the VIP level only set
 * isStale, and OnFrame redraws when it finds that set. Several changes between two frames
 * therefore cost one redraw.
 */
namespace Sixways.Game.Player;

/// <summary>The player's head, name, level, experience, combat power and VIP level. It follows the record by itself.</summary>
public sealed class PlayerPlate : Component
{
    private static readonly string[] Messages =
    [
        SceneEvent.ON_PLAYER_HEAD_CHANGE, SceneEvent.ON_PLAYER_NAME_CHANGE, SceneEvent.ON_PLAYER_LEVEL_CHANGE,
        SceneEvent.ON_PLAYER_SWORD_CHANGE, KnapsackManager.ChangeOf(KnapsackType.PlayerExp),
    ];

    private PlayerHeadCtrl playerHead = null!;
    private Label playerNameLab = null!, battlePowerLab = null!;
    private Badge playerLvLab = null!, vipLab = null!;
    private Progress expSlide = null!;
    private bool isStale;

    private static PlayerInfo Me => PlayerInfo.Instance;

    protected override void OnCreated()
    {
        foreach (var message in Messages)
            WQMsgDispatcher.RegisterMsg(message, OnChange);
        Me.VipLevelChangeDel += OnVipLevel;
        Redraw();
    }

    protected override void OnDestroyed() => Me.VipLevelChangeDel -= OnVipLevel;

    protected override void OnFrame()
    {
        if (isStale)
            Redraw();
    }

    private void OnChange(object[] arguments) => isStale = true;

    private void OnVipLevel(int level) => isStale = true;

    private void Redraw()
    {
        isStale = false;
        playerHead.Init(Me.Icon, Me.HeadFrame, level: 0);
        playerNameLab.Text = Me.ShownName;
        playerLvLab.Text = LanguageTool.GetText("society_level_text", Me.Level);
        battlePowerLab.Text = $"{Me.battleSword:N0}";
        vipLab.Text = $"{LanguageTool.GetText("main_menu_vip")} {Me.VipLevel}";
        // Exp runs on over the levels, so the bar takes off what the present level began with:
        // with 1000 at this level, 1500 at the next and 1200 held, it shows 200 of 500. Where the
        // next value is not higher, there is no span to fill, and the bar stands full with the
        // text for the highest level.
        var start = PlayerManager.Instance.GetExpByLevelAnd(Me.Level, PlayerLevelType.PlayerExp);
        var next = PlayerManager.Instance.GetExpByLevelAnd(Me.Level + 1, PlayerLevelType.PlayerExp);
        if (next > start)
            expSlide.Show(Me.Exp - start, next - start);
        else
            (expSlide.Value, expSlide.Text) = (1, LanguageTool.GetText("main_highest_level"));
    }
}
