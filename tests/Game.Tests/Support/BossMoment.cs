namespace Sixways.Game.Tests.Support;

/// <summary>What a player has seen of a boss.</summary>
/// <param name="Health">The share that it still had when its first trick was named.</param>
/// <param name="Seconds">From then until its fall; 0 if it fell without one.</param>
/// <param name="Lived">From its coming to its fall.</param>
/// <param name="Followers">Those who fell behind it.</param>
/// <param name="Rest">The seconds that took.</param>
public sealed record BossMoment(float Lord, float Health, float Seconds, float Lived, int Followers, float Rest)
{
    /// <summary>Fights a battle of the story and watches its boss.</summary>
    public static BossMoment Of(ModeFights fights, BattlePlan plan, IReadOnlyList<int> team, Casting casting, int seed)
    {
        var (health, came, named, fell, end, killed) = (0f, 0d, 0d, 0d, 0d, 0);
        var battle = BattleManager.Instance;
        fights.EachFrame = () =>
        {
            end = Clock.Game;
            if (battle.agentManager.Boss is { IsOnField: true } boss && !boss.IsDie())
            {
                (came, fell, killed) = (came == 0 ? end : came, end, battle.KillCount + 1);
                if (named == 0 && IsNamed(boss))
                    (named, health) = (end, boss.curHp / boss.GetMaxHp());
            }
        };
        var outcome = fights.Fight(plan, team, casting, seed, keepsForBoss: casting == Casting.ByHand);
        fights.EachFrame = null;
        return new(outcome.Lord, health, named == 0 ? 0 : (float)(fell - named), (float)(fell - came),
            Math.Max(0, outcome.Killed - killed), (float)(end - fell));
    }

    /// <summary>A trick of this boss is being named.</summary>
    public static bool IsNamed(Agents boss) =>
        Scenes.Find<BossAttackTip>()?.nameLab.Text.StartsWith($"{LanguageTool.GetText(boss.name)}: ", StringComparison.Ordinal) == true;
}
