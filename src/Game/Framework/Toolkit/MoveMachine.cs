/*
 * Turns a left, standby or right state into a displacement and hands it to one mover. Each
 * ActionUpdate asks the current mode for the step, lets the registered limitation change it,
 * applies it, and then asks whether the mode has ended. A registered special mode displaces the
 * default until it ends or is cleared. The blocker list is static, so all machines share it, and a
 * run reset empties it.
 */
using static Sixways.Game.Framework.Quil.QuilUtility;

namespace Sixways.Game.Framework.Quil;

/// <summary>Moves one object by its default mode, or for a while by a special one such as a knock-back.</summary>
public class MoveMachine
{
    private static readonly List<IBlockable> BlockerList = [];

    private readonly IMovable mover;
    private readonly BaseMoveMode defaultMode;
    private BaseMoveMode? specialMode;
    private VoidDelegate<IMovable>? onSpecialMoveEnd;
    private Vector3Delegate<Vector3, Vector3>? limitation;
    private MoveState state;
    private MoveType type;

    static MoveMachine() => RunState.OnReset(ClearBlocker);

    public MoveMachine(IMovable target)
    {
        mover = target;
        // This virtual call runs before a derived constructor's body, so an override must not rely
        // on anything set there.
        defaultMode = InitDefualtMove();
    }

    public enum MoveState { Left = -1, Standby, Right }

    public enum MoveType { Normal, IgnoreLimitation, IgnoreBlocker, IgnoreEverthing }

    public enum MovePosition { Ground, Air }

    public BaseMoveMode _currentMoveMode => specialMode ?? defaultMode;

    public static void AddABlocker(IBlockable blocker) => BlockerList.Add(blocker);

    public static void RemoveABlocker(IBlockable blocker) => BlockerList.Remove(blocker);

    public static void ClearBlocker() => BlockerList.Clear();

    public void ChangeMoveState(MoveState moveState) => state = moveState;

    public void ChangeMoveType(MoveType moveType) => type = moveType;

    /// <summary>The callback turns a position and a proposed displacement into the allowed one; the last one's answer counts.</summary>
    public void RegistMoveLimitation(Vector3Delegate<Vector3, Vector3> callback) => limitation += callback;

    public void RemoveMoveLimitation(Vector3Delegate<Vector3, Vector3> callback) => limitation -= callback;

    public BaseMoveMode? GetCurrentSpecialMoveMode() => specialMode;

    public void RegistSpecialMoveMode(BaseMoveMode? special, VoidDelegate<IMovable>? onMoveEnd = null)
    {
        if (special is null)
            return;
        special.Reset(mover);
        // The replaced mode exits, but its end callback is overwritten without being called.
        specialMode?.OnExit(mover);
        (specialMode, onSpecialMoveEnd) = (special, onMoveEnd);
    }

    public void ClearSpecialMoveMode(bool isDoEndFunc)
    {
        // The answer is ignored here; the mode ends whatever it says.
        if (isDoEndFunc)
            specialMode?.CheckIsMoveEnd(mover);
        EndSpecialMode(isDoEndFunc);
    }

    public void ActionUpdate(float deltaTime)
    {
        var mode = _currentMoveMode;
        var displacement = new Vector3(mode.OnUpdate(state, mover, deltaTime), 0);
        // Both the machine and the mode must be Normal, so any other type on either side skips the
        // limitation. An answer of (1, 2, 5) is applied as (1, 2, 0).
        if (type == MoveType.Normal && mode.moveType == MoveType.Normal && limitation is not null)
            displacement = limitation(mover.currentPos, displacement) with { Z = 0 };
        mover.OnMove(displacement);
        // The mode is read afresh, because the limitation or OnMove may have changed it.
        if (_currentMoveMode.CheckIsMoveEnd(mover))
            EndSpecialMode(callsBack: true);
    }

    protected virtual BaseMoveMode InitDefualtMove() => new();

    private void EndSpecialMode(bool callsBack)
    {
        if (callsBack)
        {
            onSpecialMoveEnd?.Invoke(mover);
            onSpecialMoveEnd = null;
        }
        specialMode?.OnExit(mover);
        specialMode = null;
    }
}
