using static BaseEntity.Types;

namespace Sixways.Game.Battle;

/// <summary>What a mode has next for whoever goes on from the result of its battle, without a look at its page.</summary>
public sealed record PvpNextFight(string Key, Action Begin, IReadOnlyList<CostInfo> Costs)
{
    /// <summary>Null where nothing can follow at once.</summary>
    public static PvpNextFight? After(int play, bool isWin) => play switch
    {
        PvpPlayId.CampTrial when isWin && CampTrialMgr.Instance.CanGoOn => new("continue_battle", CampTrialMgr.Instance.Fight, []),
        PvpPlayId.Mirror when isWin && MirrorManager.Instance.NextHero is > 0 and var hero =>
            new("battle_next", () => MirrorManager.Instance.Fight(hero), []),
        PvpPlayId.Arena when ArenaManager.Instance.BattleTimes > 0 => new("battle_next", ArenaManager.Instance.FightOn, []),
        PvpPlayId.PeakGame when ScoreArenaManager.Instance.CanFight =>
            new("battle_next", ScoreArenaManager.Instance.FightOn, GlobalConfig.Instance.scoreMatchFightCost),
        _ => null,
    };
}
