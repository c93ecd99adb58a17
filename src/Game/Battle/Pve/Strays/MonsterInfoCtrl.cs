namespace Sixways.Game.Battle;

/// <summary>The strays of a battle, one row for each kind.</summary>
public sealed class MonsterInfoCtrl : UIComponent
{
    private const string PATH = "MonseterInfoPanel";

    private UIEndlessList grid = null!;

    /// <summary>Not for the hero trial, whose rounds never end.</summary>
    public static MonsterInfoCtrl Create(BattlePlan plan) =>
        Create(plan.Waves.Concat(plan.Chains.SelectMany(chain => chain.Select(link => link.Round))), plan.Boss);

    public static MonsterInfoCtrl Create(IEnumerable<StoryChapterWaveRoundEntity> waveList, BossPlan? boss = null)
    {
        var strays = waveList.Select(round => MonsterManager.Instance.GetMonsterConfigById(round.MonsterId)).Append(boss?.Monster);
        var screen = Create<MonsterInfoCtrl>(PATH);
        screen.grid.Show([.. strays.OfType<MonsterEntity>().DistinctBy(stray => stray.ModelId)], (MonsterItemInfoCtrl item, MonsterEntity stray) =>
            item.Init(stray, ReferenceEquals(stray, boss?.Monster) ? boss.Attack : null));
        return screen;
    }
}
