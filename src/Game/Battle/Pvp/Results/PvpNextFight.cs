using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>What a mode has next for whoever goes on from the result of its battle, without a look at its page.</summary>
public sealed record PvpNextFight(string Caption, Action Begin)
{
    public IReadOnlyList<CostInfo> Costs { get; private init; } = [];

    /// <summary>The opponent's; 0 where nobody has to know.</summary>
    public long Power { get; private init; }

    /// <summary>Asks for other opponents where the player meets some, so that the result can name the next one.</summary>
    public static void Prepare(int play, Action then)
    {
        if (play == PvpPlayId.Arena && ArenaManager.Instance.BattleTimes > 0)
            ArenaManager.Instance.RequestData(then);
        else if (play == PvpPlayId.PeakGame && ScoreArenaManager.Instance.CanFight)
            ScoreArenaManager.Instance.UpdateScoreMatchEnemyInfo(then);
        else
            then();
    }

    /// <summary>Null where nothing can follow at once, or nobody is there whom the player well beats.</summary>
    public static PvpNextFight? After(PvpBattleManager battle, bool isWin)
    {
        // Whoever has lost meets somebody weaker than the winner. In both plays the player attacks.
        var below = isWin ? long.MaxValue : battle.Info.PowerOf(PvpCampType.Defend);
        return battle.Play.Id switch
        {
            PvpPlayId.CampTrial when isWin && CampTrialMgr.Instance.CanGoOn =>
                new(LanguageTool.GetText("continue_battle"), CampTrialMgr.Instance.Fight),
            PvpPlayId.Mirror when isWin && MirrorManager.Instance.NextHero is > 0 and var hero =>
                new(LanguageTool.GetText("battle_next"), () => MirrorManager.Instance.Fight(hero)),
            PvpPlayId.Arena when ArenaManager.Instance is { BattleTimes: > 0 } arena
                && arena.Beatable(below) is { } lord =>
                new(Against(lord.PlayerName), () => arena.Fight(lord.GpId)) { Power = lord.BattleSword },
            PvpPlayId.PeakGame when ScoreArenaManager.Instance is { CanFight: true } match
                && match.Beatable(below) is { } lord =>
                new(Against(lord.PlayerName), () => match.Fight(lord)) { Costs = GlobalConfig.Instance.scoreMatchFightCost },
            _ => null,
        };
    }

    private static string Against(string name) => LanguageTool.GetText("battle_next_against", Label.Plain(name));
}
