namespace Sixways.Game.Framework.Quil;

/// <summary>Reckons the displacement of an update. This plain one walks left or right and never ends.</summary>
public class BaseMoveMode
{
    public virtual MoveMachine.MoveType moveType => MoveMachine.MoveType.Normal;

    public virtual MoveMachine.MovePosition movePosition => MoveMachine.MovePosition.Ground;

    public virtual void Reset(IMovable mover) { }

    public virtual Vector2 OnUpdate(MoveMachine.MoveState type, IMovable mover, float deltaTime) =>
        new(mover.speed * (int)type * deltaTime, 0);

    public virtual void OnExit(IMovable mover) { }

    public virtual BaseMoveMode Copy() => new();

    public virtual bool CheckIsMoveEnd(IMovable mover) => false;
}
