namespace Sixways.Game.Battle;

/// <summary>The page of a defeat, with the ways to grow stronger.</summary>
public sealed class BattleLoseWnd : Component
{
    private Label titleLab = null!, goldTipLab = null!, adviceLab = null!;
    private SceneObject restartBtn = null!, lineUpsBtn = null!;
    private Grid btnGrid = null!;
    private WaysToGrow ways = null!;

    /// <param name="grow">Leaves for a function that makes the player stronger.</param>
    public void Init(JsonValue data, Action<WndType> grow)
    {
        var plan = BattleManager.Instance.plan;
        titleLab.Text = plan.Title;
        goldTipLab.Text = data.HasKey("coin") ? $"{LanguageTool.GetText("trial_gold_reword")} {data.GetLong("coin"):N0}"
            : data.HasKey("killPercent") ? LanguageTool.GetText("checkpoint_felled", data.GetInt("killPercent"))
            : plan.Waves.Count > 0 && GameMgr.Instance is { Wave: var (wave, waves) } ? LanguageTool.GetText("battle_lost_in_wave", wave, waves)
            : "";
        adviceLab.Text = WhyLost();
        restartBtn.Active = BattleManager.Instance.CanTryAgain;
        lineUpsBtn.Active = BattleEndWnd.ShowsLineUps;
        ways.Chosen += grow;
        ways.Init();
        btnGrid.Arrange();
    }

    /// <summary>The first thing that the player himself could have done better; who did all of it has to grow.</summary>
    private static string WhyLost()
    {
        var (plan, heroes) = (BattleManager.Instance.plan, BattleManager.Instance.agentManager.agentHeroList.OfType<AgentHero>().ToList());
        var spare = HeroManager.Instance.GetHeroInfoList().Count - plan.BarredHeroes.Count - heroes.Count;
        var free = Math.Min(spare, FightCreatHeroControl.Bases.Count() - heroes.Count);
        if (free > 0 && plan.Rule is null)
            return LanguageTool.GetText("battle_lose_empty_bases", free);
        if (heroes.Count(hero => hero.CanUseSpecialSkill()) > heroes.Count / 2)
            return LanguageTool.GetText("battle_lose_uncast");
        return plan.Advice != "" ? plan.Advice : LanguageTool.GetText("battle_lose_advice");
    }
}
