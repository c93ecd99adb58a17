using System.Numerics;

namespace Sixways.Rules;

/// <summary>What one unit did, or what befell it, in one logic frame.</summary>
public abstract class PvpBattleFrame(PvpActionType action, int frameIndex)
{
    public PvpActionType pvpActionType => action;

    /// <summary>The number of the logic frame; 0 for the shared frame of the idle.</summary>
    public int FrameIndex => frameIndex;

    public bool IsSkillBattleType() => action is PvpActionType.NormalSkill or PvpActionType.PassiveSkill or PvpActionType.StrokesSkill;
}

/// <summary>The frame of whoever stands, waits, is held or dead.</summary>
public sealed class PvpNoneFrame : PvpBattleFrame
{
    private PvpNoneFrame() : base(PvpActionType.None, 0)
    {
    }

    public static PvpNoneFrame Instance { get; } = new();
}

/// <summary>A step to the next point of the unit's road.</summary>
public sealed class PvpMoveFrame(PvpPlayer player, int frameIndex) : PvpBattleFrame(PvpActionType.Move, frameIndex)
{
    public Vector3 TargetPos { get; } = player.CurPos;

    public PvpPlayer TargetPlayer => player;

    public int RoadIndex => player.RoadIndex;
}

/// <summary>Something that a buff did to the unit.</summary>
public sealed class PvpBuffFrame(PvpBuffFrameEffect effect, int frameIndex) : PvpBattleFrame(PvpActionType.Buff, frameIndex)
{
    public int BuffId => effect.BuffId;

    public int SkillId => effect.SkillId;

    public PvpBuffFrameEffect FrameEffect => effect;
}
