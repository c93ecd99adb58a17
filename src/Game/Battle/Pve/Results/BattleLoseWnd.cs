namespace Sixways.Game.Battle;

/// <summary>The page of a defeat, with the ways to grow stronger.</summary>
public sealed class BattleLoseWnd : Component
{
    /// <summary>From these shares on, a boss's shield, its mending, or skills that were spent on others are worth a word.</summary>
    private const float MuchInVain = 0.25f, MuchMended = 0.1f, FewStruck = 0.25f;

    private Label titleLab = null!, goldTipLab = null!, adviceLab = null!;
    private Button quitGameBtn = null!;
    private PriceButton restartBtn = null!;
    private SceneObject lineUpsBtn = null!;
    private Grid btnGrid = null!;
    private WaysToGrow ways = null!;
    private UIEndlessList lineUps = null!;

    /// <summary>Whoever has felled the lord with a single blow.</summary>
    private static AgentMonster? Victor => BattleManager.Instance.agentManager.mainHeroAgent is { attackAgent: AgentMonster stray } lord
        && lord.IsDie() && BattleManager.Instance.agentManager.FellsLord(stray.GetAttack()) ? stray : null;

    private static AgentMonster? StandingBoss => BattleManager.Instance.agentManager.Boss;

    /// <param name="grow">Leaves for a function that makes the player stronger.</param>
    public void Init(JsonValue data, Action<WndType> grow)
    {
        var plan = BattleManager.Instance.plan;
        titleLab.Text = plan.Title;
        goldTipLab.Text = data.HasKey("coin") ? $"{LanguageTool.GetText("trial_gold_reword")} {data.GetLong("coin"):N0}"
            : data.HasKey("killPercent") ? LanguageTool.GetText("checkpoint_felled", data.GetInt("killPercent"))
            : Victor is { } victor ? TellOf("battle_lost_to", victor, victor.HpOnArrival)
            : StandingBoss is { } boss ? TellOf("battle_lost_beside", boss, boss.curHp)
            : BattleManager.Instance.Rules.IsEndless && GameMgr.Instance is { curMonsterCount: var left }
                ? LanguageTool.GetText("cloister_lost_to", left)
            : plan.CountsWaves && GameMgr.Instance is { Wave: var (wave, waves) } ? LanguageTool.GetText("battle_lost_in_wave", wave, waves)
            : "";
        adviceLab.Text = WhyLost();
        quitGameBtn.Text = LanguageTool.GetText(BattleEndWnd.BeginsAgain ? "battle_again" : "battle_lose_lab_tip");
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

    /// <summary>How near it was.</summary>
    private static string TellOf(string key, Agents stray, float left) =>
        LanguageTool.GetText(key, LanguageTool.GetText(stray.name), $"{MathF.Max(1, left * 100 / stray.GetMaxHp()):0}");

    /// <summary>The first thing that the player himself could have done better; who did all of it has to grow.</summary>
    private static string WhyLost()
    {
        var plan = BattleManager.Instance.plan;
        if (FightReview.Missed is var (key, count))
            return LanguageTool.GetText($"battle_lose_{key}", count);
        if ((Victor ?? StandingBoss) is { } boss && WhyItStood(boss) is { } reason)
            return reason;
        return plan.Advice != "" ? plan.Advice : LanguageTool.GetText(Victor is null ? "battle_lose_advice" : "battle_lose_boss");
    }

    /// <summary>What has become of the player's skills in this fight; null if the boss has felt most of them.</summary>
    private static string? WhyItStood(AgentMonster boss)
    {
        var cast = BattleManager.Instance.agentManager.agentHeroList.OfType<AgentHero>().Sum(static hero => hero.Casts);
        var (struck, vain) = boss.SkillsTaken;
        var mended = boss.Mended / boss.GetMaxHp();
        var name = LanguageTool.GetText(boss.name);
        return struck < cast * FewStruck ? LanguageTool.GetText("battle_lose_elsewhere", name, struck, cast)
            : vain > 0 && vain >= struck * MuchInVain ? LanguageTool.GetText("battle_lose_vain", name, vain, struck)
            : mended >= MuchMended ? LanguageTool.GetText("battle_lose_mended", name, $"{mended * 100:0}")
            : null;
    }
}
