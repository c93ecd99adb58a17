/*
 * Sorts the heroes by damage and gives each its share of the sum, with Damages as the one source
 * of figures both for this window and for the total on the victory page.
 */
namespace Sixways.Game.Battle;

/// <summary>Who dealt how much of the battle's damage.</summary>
public sealed class BattleStatisticsController : UIComponent
{
    private Label battleValueLab = null!;
    private UIEndlessList grid = null!;

    public static long TotalDamage => Damages().Sum(row => row.Damage);

    public static BattleStatisticsController Create() => Create<BattleStatisticsController>("BattleStatisticsPanel");

    protected override void OnStarted()
    {
        var rows = Damages().OrderByDescending(row => row.Damage).ToList();
        var total = rows.Sum(row => row.Damage);
        battleValueLab.Text = $"{total:N0}";
        // The sum goes to each row so that it can work out its share: 300 and 100 make 400, so 75%
        // and 25%. While nobody has dealt damage the sum is 0, and no row is marked as the best.
        grid.Show(rows, (BattleStatisticsItem item, (int HeroId, bool IsLent, long Damage) row) =>
            item.Init(row.HeroId, row.IsLent, row.Damage, total, isMvp: total > 0 && row == rows[0]));
    }

    /// <summary>Against a standing boss, heroes that have fallen count as well.</summary>
    private static IEnumerable<(int HeroId, bool IsLent, long Damage)> Damages() =>
        BattleManager.Instance is { Rules.HasStandingBoss: true } battle
            ? battle.societyBossHeroHarmDic.Select(entry => (entry.Key, false, (long)MathF.Round(entry.Value)))
            : BattleManager.Instance.agentManager.HeroesInFight
                .Select(hero => (hero.id, hero == BattleManager.Instance.assistHeroAgent, hero.heroHurtVaule));
}
