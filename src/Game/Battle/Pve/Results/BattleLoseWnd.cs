namespace Sixways.Game.Battle;

/// <summary>The page of a defeat, with the ways to grow stronger.</summary>
public sealed class BattleLoseWnd : Component
{
    private Label titleLab = null!, goldTipLab = null!;
    private SceneObject lineUpsBtn = null!;
    private Grid buttons = null!;
    private WaysToGrow ways = null!;
    private UIEndlessList lineUps = null!;

    /// <param name="grow">Leaves for a function that makes the player stronger.</param>
    public void Init(JsonValue data, Action<WndType> grow)
    {
        var plan = BattleManager.Instance.plan;
        titleLab.Text = plan.Title;
        goldTipLab.Text = data.HasKey("coin") ? $"{LanguageTool.GetText("trial_gold_reword")} {data.GetLong("coin"):N0}"
            : plan.CountsWaves && GameMgr.Instance is { Wave: var (wave, waves) } ? LanguageTool.GetText("battle_lost_in_wave", wave, waves)
            : "";
        lineUpsBtn.Active = BattleEndWnd.ShowsLineUps;
        buttons.Arrange();
        if (BattleEndWnd.ShowsLineUps)
            StoryManager.Instance.LoadRecommendInfo();
        ways.Chosen += grow;
    }

    /// <summary>How others have won it, once the server has told.</summary>
    public void ShowLineUps() => lineUps.Show(
        [.. StoryManager.Instance.Recommended.Take(BattleEndWnd.ShowsLineUps ? StoryEmbattleRecommendCtrl.Popular : 0)],
        static (StoryEmbattleRecommendItem item, StoryRecommendData lineUp) => item.Init(lineUp, shown: null));
}
