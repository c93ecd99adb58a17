namespace Sixways.Game.Trials;

/// <summary>The result of a bout. Whoever has heroes with time left may send them after the same strays.</summary>
public sealed class HeroTrialBattleEndPanel : UIComponent
{
    private const string PATH = "HeroTrialBattleEndPanel";

    private Label scoreLab = null!, newRank = null!;
    private Fact oldRank = null!;
    private RewardRow rewardGrid = null!;
    private SceneObject quitBtn = null!, continueBtn = null!;

    /// <summary>After a bout that Sunday's midnight has overtaken, another one is.</summary>
    private static bool IsStageOpen => HeroTrialManager.Instance.GetCurWaveEntity()?.MapName == BattleManager.Instance.plan.MapName;

    public static HeroTrialBattleEndPanel Create(JsonValue result)
    {
        var panel = Create<HeroTrialBattleEndPanel>(PATH);
        panel.scoreLab.Text = $"{BattleManager.Instance.GetHeroTrialIntegral():N0}";
        panel.oldRank.Value = RankText(result.GetInt("oldGroupRank"));
        panel.newRank.Text = RankText(result.GetInt("myGroupRank"));
        panel.rewardGrid.Show(ArenaManager.Instance.GetRankReward(RankType.HeroTrialGroupRank, result.GetInt("myGroupRank")));
        panel.continueBtn.Active = HeroTrialManager.Instance.GetHadActivateHeroNum() > 0 && IsStageOpen;
        if (!panel.continueBtn.Active)
            panel.quitBtn.Transform.LocalPosition = panel.quitBtn.Transform.LocalPosition with { X = 0 };
        return panel;
    }

    /// <summary>There is nothing to go back to but the hub of the trial.</summary>
    public override void BackEnd() => OnQuit();

    private static string RankText(int rank) => rank > 0 ? $"{rank}" : LanguageTool.GetText("operate_not_rank");

    private void OnQuit() => BattleManager.Instance.OnQuitGame();

    private void OnContinue()
    {
        End();
        FightWnd.Instance?.ClearHeroTrialIntegra();
    }
}
