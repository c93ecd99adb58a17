namespace Sixways.Game.Battle;

/// <summary>The page of a defeat, with the ways to grow stronger.</summary>
public sealed class BattleLoseWnd : Component
{
    private Label titleLab = null!, goldTipLab = null!, adviceLab = null!;
    private SceneObject restartBtn = null!, lineUpsBtn = null!;
    private Grid btnGrid = null!, ways = null!;

    public void Init(JsonValue data)
    {
        var plan = BattleManager.Instance.plan;
        titleLab.Text = plan.Title;
        goldTipLab.Text = data.HasKey("coin") ? $"{LanguageTool.GetText("trial_gold_reword")} {data.GetLong("coin"):N0}"
            : data.HasKey("killPercent") ? LanguageTool.GetText("checkpoint_felled", data.GetInt("killPercent"))
            : "";
        adviceLab.Text = WhyLost();
        restartBtn.Active = BattleManager.Instance.CanTryAgain;
        lineUpsBtn.Active = BattleManager.Instance.battleType == BattleType.PveInstance && GotoFucManager.Instance.IsLevelFull(WndType.StoryRecommend);
        foreach (var way in ways.Object.All<WayToGrow>(hidden: true))
            way.Init();
        ways.Arrange();
        btnGrid.Arrange();
    }

    /// <summary>The first thing that the player himself could have done better; who did all of it has to grow.</summary>
    private static string WhyLost()
    {
        var heroes = BattleManager.Instance.agentManager.agentHeroList.OfType<AgentHero>().ToList();
        var (ready, bases) = (heroes.Count(hero => hero.CanUseSpecialSkill()), FightCreatHeroControl.Bases.Count());
        if (ready > heroes.Count / 2)
            return LanguageTool.GetText("battle_lose_uncast");
        var spare = HeroManager.Instance.GetHeroInfoList().Count - BattleManager.Instance.plan.BarredHeroes.Count - heroes.Count;
        return heroes.Count < bases && spare > 0 && BattleManager.Instance.plan.Rule is null
            ? LanguageTool.GetText("battle_lose_empty_bases", bases - heroes.Count)
            : LanguageTool.GetText("battle_lose_advice");
    }
}
