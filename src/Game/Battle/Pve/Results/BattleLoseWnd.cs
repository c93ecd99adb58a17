namespace Sixways.Game.Battle;

/// <summary>The page of a defeat, with the ways to grow stronger.</summary>
public sealed class BattleLoseWnd : Component
{
    private Label titleLab = null!, goldTipLab = null!;
    private SceneObject restartBtn = null!, lineUpsBtn = null!;
    private Grid btnGrid = null!, ways = null!;

    public void Init(JsonValue data)
    {
        var plan = BattleManager.Instance.plan;
        titleLab.Text = plan.Title;
        goldTipLab.Text = data.HasKey("coin") ? $"{LanguageTool.GetText("trial_gold_reword")} {data.GetLong("coin"):N0}"
            : data.HasKey("killPercent") ? LanguageTool.GetText("checkpoint_felled", data.GetInt("killPercent"))
            : "";
        restartBtn.Active = BattleManager.Instance.CanFightAgain;
        lineUpsBtn.Active = BattleManager.Instance.battleType == BattleType.PveInstance && GotoFucManager.Instance.IsLevelFull(WndType.StoryRecommend);
        foreach (var way in ways.Object.All<WayToGrow>(hidden: true))
            way.Init();
        ways.Arrange();
        btnGrid.Arrange();
    }
}
