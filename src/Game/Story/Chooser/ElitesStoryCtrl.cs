/*
 * Shows one boss wave with its stars, possible drops and remaining fights, and lets it be fought,
 * swept or reset. Create ends an open instance and hands the wave over in config, which the
 * drawing and the buttons read. Both buttons pass through IsUsedUp, which turns a press without
 * fights left into a reset or a refusal. Battles, sweeps and resets themselves are left to
 * StoryManager.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Story;

/// <summary>One leader of the second difficulty, to be fought or swept again as often as a day allows.</summary>
public sealed class ElitesStoryCtrl : UIComponent
{
    private const string PATH = "ElitesStoryPanel";

    private DialogFrame frame = null!;
    private ItemPicture modelPos = null!;
    private Label desTitle = null!, des = null!;
    private Stars stars = null!;
    private UIEndlessList rewardGrid = null!;
    private Fact countLab = null!;
    private PriceButton sweepBtn = null!, fightBtn = null!;
    private StoryChapterWaveEntity config = null!;

    private static StoryManager Story => StoryManager.Instance;

    private int FightsLeft => Story.GetElitesStoryCount(config);

    /// <summary>Opens it in place of one that is open already.</summary>
    public static ElitesStoryCtrl Create(StoryChapterWaveEntity wave)
    {
        UIManager.Find<ElitesStoryCtrl>()?.End();
        var screen = Create<ElitesStoryCtrl>(PATH);
        // DrawState reads config without a check, so it has to be set before the first drawing.
        screen.config = wave;
        return screen;
    }

    protected override void DrawState()
    {
        frame.Text = Story.GetStoryChapterEntity(config.ParentId)!.GetTitle();
        modelPos.Picture = config.BossPicture;
        (desTitle.Text, des.Text) = (config.GetWaveTitle(), config.GetWaveDesc());
        stars.Lit = Story.GetStartCountByParentIdAndId(config.ParentId, config.Id);
        rewardGrid.Show(Story.GetDropEntityById(config.RewardDropId)?.DropInfo ?? [],
            (KnapsackItemCtr icon, DropInfo drop) => icon.Init(drop.Type));
        countLab.Value = $"{FightsLeft}/{config.FightCount}";
        var hasFights = FightsLeft > 0;
        sweepBtn.Grey = !hasFights || !Story.HasAllStars(config);
        sweepBtn.Show(config.CostInfo);
        // Without fights left this button resets, so it is grey only when no reset remains either.
        fightBtn.Grey = !hasFights && Story.GetElitesResetCount(config) < 1;
        fightBtn.Text = LanguageTool.GetText(hasFights ? "challenge_lab" : "reset_label");
        fightBtn.ShowFight(hasFights ? Story.PriceOf(config) : [], hasFights ? config.CostInfo : []);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // What has no answer yet has no page any more behind which a new level could wait.
        PlayerInfo.Instance.IsDelay = false;
        StorySweepResultController.EndSearch();
    }

    /// <summary>Offers new fights when today's are used up.</summary>
    private bool IsUsedUp()
    {
        if (FightsLeft > 0)
            return false;
        if (Story.GetElitesResetCount(config) > 0)
            Story.OnResetFightCount(fightBtn, config);
        else
            WeakTipCtrl.Refuse(Refused.NoResetsLeft);
        // True stops the caller even when a reset was just asked for, so using the new fights
        // takes another press.
        return true;
    }

    private void OnSweep()
    {
        if (!GotoFucManager.Instance.IsLevelFull(WndType.MopUup, tip: true))
            return;
        if (!Story.HasAllStars(config))
            WeakTipCtrl.Refuse(Refused.NeedsAllStars);
        else if (!IsUsedUp() && KnapsackManager.Instance.IsItemEnoughWithTip(config.CostInfo))
            ChooseCount();
    }

    private void ChooseCount()
    {
        // The scarcest price sets the limit: owning 50 and 7 at prices of 6 and 1 pays for 8 and 7
        // sweeps, so 7. A price of 0 is divided as 1, which avoids a division by zero. The fights
        // left then cap the result.
        var most = config.CostInfo.Min(price => KnapsackManager.Instance.GetItemNum(price.Type) / Math.Max(1, price.Num));
        SweepController.Create(
            config.CostInfo, Math.Min(most, FightsLeft), count => sweepBtn.SendOnce(() => Story.Sweep(config, count)));
    }

    private void OnFight()
    {
        // A fight for which IsCost is false skips the price check; a sweep is checked in either
        // case.
        if (!IsUsedUp() && (!Story.IsCost(config) || KnapsackManager.Instance.IsItemEnoughWithTip(config.CostInfo)))
            fightBtn.SendOnce(() => Story.EnterBattle(config));
    }
}
