namespace Sixways.Game.Battle;

/// <summary>
/// Time in which there is nothing to do goes by sooner, with every number as it is: while all strays are still out of the heroes' reach,
/// while the heroes easily deal with the few who are there, and when the boss has fallen. Who could strike somebody
/// with a skill has something to do, unless the result stands already; in the cloister he may still better it.
/// </summary>
/// <param name="isTimed">Something counts the battle's seconds, which all pass alike.</param>
/// <param name="isForNewcomer">The player still looks what a battle is, and only the way to the first blow is shorter.</param>
public sealed class Lull(bool isTimed, bool isForNewcomer)
{
    private const float PaceOfWaiting = 2.2f, PaceOfNewcomers = 1.6f, PaceOfTheRest = 1.6f;
    private const int Few = 6;

    /// <summary>The battle has calmed down before the first blow falls: so much way a stray still has until then.</summary>
    private const float WayToCalmDown = 1.5f;

    /// <summary>Nobody has to fear a stray who has lost as much of its health as it has walked of its road, or nearly.</summary>
    private const float Nearly = 0.2f;

    /// <summary>By how much the pace changes in a second, so that nobody sees a jerk.</summary>
    private const float Rise = 2, Fall = 4;

    /// <summary>A moment between two strays is no lull: whoever watches would see the battle stumble.</summary>
    private const float SecondsOfCalm = 0.8f;

    private float calmFor = SecondsOfCalm;

    private static BattleManager Battle => BattleManager.Instance;

    private static AgentManager Fighters => Battle.agentManager;

    /// <summary>The pace of the next frame.</summary>
    public float Next(float pace)
    {
        var wanted = Wanted();
        calmFor = wanted > pace ? calmFor + Clock.RealStep : 0;
        return wanted <= pace ? MathF.Max(wanted, pace - Fall * Clock.RealStep)
            : calmFor >= SecondsOfCalm ? MathF.Min(wanted, pace + Rise * Clock.RealStep)
            : pace;
    }

    /// <summary>Whoever has chosen a higher speed has it already.</summary>
    private float Wanted() => MathF.Max(1, Usual() / MathF.Max(1, Battle.timeScale));

    private float Usual() =>
        Fighters.IsRoadFree || Fighters.agentMonsterList.Exists(IsAtTheDoor) ? 1
        : isTimed || MayThePlayerStrike() ? 1
        : !Fighters.IsAnyoneNear(WayToCalmDown) ? isForNewcomer ? PaceOfNewcomers : PaceOfWaiting
        : !isForNewcomer && IsInHand() ? PaceOfTheRest
        : 1;

    private static bool MayThePlayerStrike() => !Battle.selfmotionBattle
        && (Fighters.agentHeroList.Exists(CanStrike) || Fighters.assistTowerHeroList.Exists(CanStrike));

    private static bool CanStrike(Agents caster) => caster.agentController is AgentCasterController { CanAim: true };

    private static bool IsAtTheDoor(Agents stray) =>
        !stray.IsDie() && stray.agentController is AgentMonsterController { IsAtTheDoor: true };

    private static bool IsInHand()
    {
        var left = 0;
        foreach (var stray in Fighters.agentMonsterList)
        {
            if (!stray.IsDie() && (++left > Few || !IsNearlyFelled(stray)))
                return false;
        }
        return true;
    }

    private static bool IsNearlyFelled(Agents stray) => stray.agentController is AgentMonsterController { isBoss: false } walker
        && stray.curHp / stray.GetMaxHp() + walker.WayDone <= 1 + Nearly;
}
