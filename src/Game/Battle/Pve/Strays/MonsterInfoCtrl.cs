/*
 * Lists a battle's strays: the rounds of a plan's waves and chains become one sequence, KindsIn
 * turns it into monster rows, and the grid fills an item from each.
 */
namespace Sixways.Game.Battle;

/// <summary>The strays of a battle, one row for each kind.</summary>
public sealed class MonsterInfoCtrl : UIComponent
{
    private const string PATH = "MonseterInfoPanel";

    private UIEndlessList grid = null!;

    /// <summary>Not for the hero trial, whose rounds never end.</summary>
    public static MonsterInfoCtrl Create(BattlePlan plan) =>
        Create(plan.Waves.Concat(plan.Chains.SelectMany(chain => chain.Select(link => link.Round))), plan.Type, plan.Boss);

    public static MonsterInfoCtrl Create(IEnumerable<StoryChapterWaveRoundEntity> waveList, BattleType type, BossPlan? boss = null)
    {
        var screen = Create<MonsterInfoCtrl>(PATH);
        screen.grid.Show(KindsIn(waveList, boss), (MonsterItemInfoCtrl item, MonsterEntity stray) =>
            item.Init(stray, BattleRules.Of(type), ReferenceEquals(stray, boss?.Monster) ? boss.Attack : null));
        return screen;
    }

    /// <summary>
    /// OfType drops rounds whose monster has no row, and a missing boss. The first row of a ModelId
    /// stays: monsters 11 and 12 with model 5 show as 11 alone. The boss comes last.
    /// </summary>
    public static List<MonsterEntity> KindsIn(IEnumerable<StoryChapterWaveRoundEntity> waveList, BossPlan? boss = null) =>
    [
        .. waveList.Select(round => MonsterManager.Instance.GetMonsterConfigById(round.MonsterId)).Append(boss?.Monster)
            .OfType<MonsterEntity>().DistinctBy(stray => stray.ModelId),
    ];
}
