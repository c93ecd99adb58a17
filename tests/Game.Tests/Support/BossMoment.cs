namespace Sixways.Game.Tests.Support;

/// <summary>What a player has seen of a boss.</summary>
/// <param name="Lived">The seconds from its coming to its fall.</param>
/// <param name="Followers">Those who fell behind it.</param>
/// <param name="Rest">The seconds that took.</param>
public sealed record BossMoment(float Lord, float Lived, int Followers, float Rest)
{
    /// <summary>Fights a battle of the story and watches its boss.</summary>
    public static BossMoment Of(ModeFights fights, BattlePlan plan, IReadOnlyList<int> team, Casting casting, int seed)
    {
        var (came, fell, end, killed) = (0d, 0d, 0d, 0);
        var battle = BattleManager.Instance;
        fights.EachFrame = () =>
        {
            end = Clock.Game;
            if (battle.agentManager.Boss is { IsOnField: true } boss && !boss.IsDie())
                (came, fell, killed) = (came == 0 ? end : came, end, battle.KillCount + 1);
        };
        var outcome = fights.Fight(plan, team, casting, seed, keepsForBoss: casting == Casting.ByHand);
        fights.EachFrame = null;
        return new(outcome.Lord, (float)(fell - came), Math.Max(0, outcome.Killed - killed), (float)(end - fell));
    }
}
