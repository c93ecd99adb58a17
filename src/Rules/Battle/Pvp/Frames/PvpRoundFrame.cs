namespace Sixways.Rules;

/// <summary>
/// An entry of the queue that a replay plays, one a tick: either a logic frame, or actions that set up or announce a round. The latter may
/// be none, and still take their tick.
/// </summary>
public sealed class PvpRoundFrame
{
    /// <summary>The number of the logic frame, which counts on over all rounds; 0 for actions.</summary>
    public int Index { get; init; }

    public PvpPlayerFrame? AttackFrameList { get; init; }

    public PvpPlayerFrame? DefendFrameList { get; init; }

    public List<PvpRoundFrameAction> ActionFrameList { get; init; } = [];
}

/// <summary>What is set depends on <see cref="FrameActionState"/>.</summary>
public sealed class PvpRoundFrameAction(PvpFrameActionState state)
{
    public PvpFrameActionState FrameActionState => state;

    /// <summary>The camp whose units come, go, or return to their places.</summary>
    public PvpCampType CampType { get; init; }

    public IReadOnlyList<PvpPlayerBase> PlayerList { get; init; } = [];

    public PvpLogicLord? Lord { get; init; }

    /// <summary>The teams that meet.</summary>
    public PvpBattleCampPlayerInfo? AttackPlayerInfo { get; init; }

    public PvpBattleCampPlayerInfo? DefendPlayerInfo { get; init; }

    /// <summary>The winner of the last round, whichever camp it was.</summary>
    public PvpShowTipInfo? AttackShowTipInfo { get; init; }

    /// <summary>The loser of the last round.</summary>
    public PvpShowTipInfo? DefendShowTipInfo { get; init; }
}
