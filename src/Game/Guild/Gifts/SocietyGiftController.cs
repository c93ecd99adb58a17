/*
 * Shows the guild's gifts and how far the great gift has come. The gifts and the score belong to
 * SocietyManager; this screen asks it to load them on opening and at intervals, and DrawState only
 * reads what it holds. OnOpen relies on the grey state that DrawState has last given the button.
 */
namespace Sixways.Game.Guild;

/// <summary>The boxes that members have left for everybody, and the great gift that taking them brings nearer.</summary>
public sealed class SocietyGiftController : UIRootComponent
{
    private const string GUI_PATH = "SocietyGiftPanel";
    private const int SecondsToAskAgain = 20;

    private UIEndlessList list = null!;
    private Progress scoreBar = null!;
    private Fact countLab = null!;
    private Button openBtn = null!;
    private RewardRow greatHolds = null!;

    private static SocietyManager Guild => SocietyManager.Instance;

    /// <summary>
    /// Gives null to whoever is not a member, so a caller must not count on a window.
    /// </summary>
    [Function(WndType.SocietyGift)]
    public static SocietyGiftController? Create() => Guild.IsMember() ? Create<SocietyGiftController>(GUI_PATH) : null;

    protected override void OnCreated()
    {
        base.OnCreated();
        SetTitle(LanguageTool.GetText(LanguageConstant.SOCIETY_GIFE_TITLE));
        Listen(SceneEvent.ON_SOCIETY_DEL, _ => End());
        Guild.LoadGifts();
        // The first load is made just above, because the repetition waits 20 seconds before its
        // first turn.
        Repeat(SecondsToAskAgain, SecondsToAskAgain, Guild.LoadGifts);
    }

    protected override void DrawState()
    {
        var (gifts, needed) = (Guild.Gifts, GlobalConfig.Instance.societySuperGiftScore);
        list.Show(gifts, (SocietyGiftItem row, SocietyGiftInfo gift) => row.SetInfo(gift));
        scoreBar.Show(Guild.giftScore, needed);
        countLab.Value = $"{gifts.Count}/{GlobalConfig.Instance.societyGiftMaxCount}";
        greatHolds.Show(KnapsackManager.Instance.Rows.WhatIsIn(GuildRows.GreatGift));
        // A score equal to what is needed is enough: with 100 needed, 99 leaves the button grey
        // and 100 frees it.
        openBtn.Grey = Guild.giftScore < needed;
    }

    private void OnOpen()
    {
        if (openBtn.Grey)
            WeakTipCtrl.Refuse(Refused.GreatGiftNotReady);
        else
            openBtn.SendOnce(() => new SocketIOCommand(NetProtocol.ON_SOCIETY_GIFE_ONE_OPEN).Send());
    }
}
