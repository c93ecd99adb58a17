namespace Sixways.Game.Battle;

/// <summary>The page of a defeat, with the ways to grow stronger.</summary>
public sealed class BattleLoseWnd : Component
{
    private Label titleLab = null!, goldTipLab = null!, adviceLab = null!;
    private Button quitGameBtn = null!;
    private PriceButton restartBtn = null!;
    private SceneObject lineUpsBtn = null!;
    private Grid btnGrid = null!;
    private WaysToGrow ways = null!;
    private UIEndlessList lineUps = null!;

    /// <param name="grow">Leaves for a function that makes the player stronger.</param>
    public void Init(JsonValue data, Action<WndType> grow)
    {
        var plan = BattleManager.Instance.plan;
        titleLab.Text = plan.Title;
        goldTipLab.Text = data.HasKey("coin") ? $"{LanguageTool.GetText("trial_gold_reword")} {data.GetLong("coin"):N0}"
            : data.HasKey("killPercent") ? LanguageTool.GetText("checkpoint_felled", data.GetInt("killPercent"))
            : FightReview.HowNear is { } near ? near
            : BattleManager.Instance.Rules.IsEndless && GameMgr.Instance is { curMonsterCount: var left }
                ? LanguageTool.GetText("cloister_lost_to", left)
            : plan.CountsWaves && GameMgr.Instance is { Wave: var (wave, waves) } ? LanguageTool.GetText("battle_lost_in_wave", wave, waves)
            : "";
        adviceLab.Text = FightReview.AdviceAfterDefeat;
        quitGameBtn.Text = BattleEndWnd.BeginsAgain ? LanguageTool.GetText("battle_again")
            : BattleManager.Instance.PlaceToRetry is { } place ? LanguageTool.GetText("battle_lose_back", place)
            : LanguageTool.GetText("battle_lose_lab_tip");
        ShowPrice();
        restartBtn.Object.Active = plan.RetriesDefeats && BattleManager.Instance.CanFightAgain;
        lineUpsBtn.Active = BattleEndWnd.ShowsLineUps;
        if (BattleEndWnd.ShowsLineUps)
            StoryManager.Instance.LoadRecommendInfo();
        ways.Chosen += grow;
        ways.Init(BattleManager.Instance.agentManager.Fought, plan.HasBoss);
        btnGrid.Arrange();
    }

    /// <inheritdoc cref="BattleWinWnd.ShowPrice"/>
    public void ShowPrice() => restartBtn.Show(BattleManager.Instance.plan.Costs);

    /// <summary>How others have won it, once the server has told.</summary>
    public void ShowLineUps() => lineUps.Show(
        [.. StoryManager.Instance.Recommended.Take(BattleEndWnd.ShowsLineUps ? StoryEmbattleRecommendCtrl.Popular : 0)],
        static (StoryEmbattleRecommendItem item, StoryRecommendData lineUp) => item.Init(lineUp, shown: null));
}
