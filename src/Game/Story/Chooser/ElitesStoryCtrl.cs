using static BaseEntity.Types;

namespace Sixways.Game.Story;

/// <summary>One leader of the second difficulty, to be fought or swept again as often as a day allows.</summary>
public sealed class ElitesStoryCtrl : UIComponent
{
    private const string PATH = "ElitesStoryPanel";

    private ItemPicture modelPos = null!;
    private Label desTitle = null!, des = null!;
    private Stars stars = null!;
    private UIEndlessList rewardGrid = null!;
    private Fact countLab = null!;
    private PriceButton sweepBtn = null!, fightBtn = null!;
    private StoryChapterWaveEntity config = null!;

    private static StoryManager Story => StoryManager.Instance;

    private int FightsLeft => Story.GetElitesStoryCount(config);

    private bool HasAllStars => Story.GetStartCountByParentIdAndId(config.ParentId, config.Id) >= StoryTables.MostStars;

    /// <summary>Opens it in place of one that is open already.</summary>
    public static ElitesStoryCtrl Create(StoryChapterWaveEntity wave)
    {
        UIManager.Find<ElitesStoryCtrl>()?.End();
        var screen = Create<ElitesStoryCtrl>(PATH);
        screen.config = wave;
        return screen;
    }

    protected override void DrawState()
    {
        modelPos.Picture = config.BossPicture;
        (desTitle.Text, des.Text) = (config.GetWaveTitle(), config.GetWaveDesc());
        stars.Lit = Story.GetStartCountByParentIdAndId(config.ParentId, config.Id);
        rewardGrid.Show(Story.GetDropEntityById(config.RewardDropId)?.DropInfo ?? [], (KnapsackItemCtr icon, DropInfo drop) => icon.Init(drop.Type));
        countLab.Value = $"{FightsLeft}/{config.FightCount}";
        Func<int, long> owned = item => KnapsackManager.Instance.GetItemNum(item);
        foreach (var (button, caption) in new[] { (sweepBtn, "sweep_lab"), (fightBtn, "challenge_lab") })
        {
            button.Text = LanguageTool.GetText(FightsLeft > 0 ? caption : "reset_label");
            button.Show(config.CostInfo, 1, owned);
            if (FightsLeft < 1)
                (button.Price, button.Besides) = ("", default);
        }
        if (FightsLeft > 0 && !Story.IsCost(config))
            (fightBtn.Price, fightBtn.TooDear, fightBtn.Besides) = (LanguageTool.GetText("story_challge_first_free"), false, default);
        sweepBtn.Grey = !HasAllStars;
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
        return true;
    }

    private void OnSweep()
    {
        if (!GotoFucManager.Instance.IsLevelFull(WndType.MopUup, tip: true))
            return;
        if (!HasAllStars)
            WeakTipCtrl.CreateTip(LanguageConstant.STORY_UN_SWEEP);
        else if (!IsUsedUp() && KnapsackManager.Instance.IsItemEnoughWithTip(config.CostInfo))
            ChooseCount(config.CostInfo[0]);
    }

    private void ChooseCount(CostInfo cost)
    {
        var most = config.CostInfo.Min(price => KnapsackManager.Instance.GetItemNum(price.Type) / Math.Max(1, price.Num));
        SweepController.Create(cost.Type, cost.Num, (int)Math.Min(most, FightsLeft), Sweep);

        void Sweep(int count) => sweepBtn.SendOnce(() => Story.Sweep(
            this, config, count, reply => StorySweepResultController.Create(reply, Story.GetDropEntityById(config.RewardDropId))));
    }

    private void OnFight()
    {
        if (!IsUsedUp() && (!Story.IsCost(config) || KnapsackManager.Instance.IsItemEnoughWithTip(config.CostInfo)))
            fightBtn.SendOnce(() => Story.EnterBattle(config));
    }
}
