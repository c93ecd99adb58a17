namespace Sixways.Game.Story;

/// <summary>
/// After a victory with fewer than three stars: why, and what would help now.
/// </summary>
public sealed class UnFullstarPanel : UIComponent
{
    private const string GUI_PATH = "UnFullstarPanel";

    private const int MostNames = 2;

    /// <summary>The kind of damage that a hero deals; the others are physical.</summary>
    private const int Magic = 2;

    private Stars stars = null!;
    private Label whyLab = null!, pastLab = null!, tipLab = null!;
    private Window window = null!;
    private UIEndlessList list = null!;
    private Action? covered;

    public static string HealthKept(AgentManager fight) => fight.mainHeroAgent is { } lord
        ? LanguageTool.GetText("full_star_kept", (int)(lord.ShareLeft * 100)) : LanguageTool.GetText("full_star_rule");

    /// <param name="covered">A press beside it has opened something. What it is told for lies below that.</param>
    public static UnFullstarPanel Create(int starCount, Action? covered = null)
    {
        var panel = Create<UnFullstarPanel>(GUI_PATH);
        panel.covered = covered;
        panel.stars.Lit = starCount;
        panel.TellWhy(BattleManager.Instance.agentManager);
        return panel;
    }

    /// <summary>Ways that lead nowhere now are not offered.</summary>
    protected override void DrawState()
    {
        list.Show([.. StoryManager.Instance.GetFullStarStrategyDic().Values.Where(FullStarItem.Helps)],
            (FullStarItem item, FullStarStrategyEntity row) => item.Init(row));
        window.EndAt(list, list.UsedHeight);
    }

    /// <summary>How much health was left, who took the rest, and the first thing that the player himself could have done better.</summary>
    private void TellWhy(AgentManager fight)
    {
        whyLab.Text = HealthKept(fight);
        // The worst first.
        var past = fight.Arrived.GroupBy(static stray => LanguageTool.GetText(stray.name))
            .OrderByDescending(static kind => kind.Sum(stray => stray.GetAttack())).ToList();
        var names = past.Select(static kind => kind.Count() > 1 ? $"{kind.Count()} × {kind.Key}" : kind.Key);
        pastLab.Text = past.Count == 0 ? ""
            : LanguageTool.GetText("full_star_past", string.Join(", ", names.Take(MostNames)) + (past.Count > MostNames ? " …" : ""));
        tipLab.Text = FightReview.Missed is var (key, count) ? LanguageTool.GetText($"full_star_{key}", count)
            : (past.FirstOrDefault()?.First() as AgentMonster)?.monsterEntity.GetArmour() switch
            {
                Armour.Physical when MostDeal(magic: false) => LanguageTool.GetText("full_star_physical", past[0].Key),
                Armour.Magic when MostDeal(magic: true) => LanguageTool.GetText("full_star_magic", past[0].Key),
                _ when GameMgr.Instance is null || FightCreatHeroControl.HasFreeBase => LanguageTool.GetText("full_star_bend"),
                _ => LanguageTool.GetText("full_star_grow"),
            };

        bool MostDeal(bool magic) => fight.Fought.Count(
            hero => HeroManager.Instance.GetHeroConfigById(hero)?.DamageType == Magic == magic) > fight.Fought.Count / 2;
    }

    /// <summary>
    /// A press beside it is meant for the result, and counts there. One that meets nothing, or comes at once, leaves it to be read.
    /// </summary>
    protected override void OnMaskClick()
    {
        if (!FirstMoment.IsOf(this) && IsMeantForBelow() && EndAndPressBelow())
            covered.Call();
    }
}
