namespace Sixways.Game.Battle;

/// <summary>
/// The flight of a coin or a token: three hops out of the spot where it was earned, then straight to where it is counted.
/// </summary>
public sealed class ObjMove : Component
{
    private const float Scatter = 0.5f, SpinSeconds = 1.1f, SpinDegrees = 1080, FlightSpeed = 20;

    /// <param name="index">Its number in its burst; all but the first are scattered.</param>
    /// <param name="onArrival">Gets the score; then the token goes back to the pool under its name.</param>
    public void Move(Vector3 startPos, Vector3 endPos, int index, int score, Action<int>? onArrival)
    {
        var stray = index > 0 ? new Vector3(Chance.Float(-Scatter, Scatter), 0, Chance.Float(-Scatter, Scatter)) : default;
        var first = startPos + stray - Vector3.UnitZ * 0.5f;
        var second = first - Vector3.UnitZ * 0.3f;
        var third = second - Vector3.UnitZ * 0.2f;
        Transform.Position = startPos;
        Motion.Turn(Object, new(0, SpinDegrees, 0), SpinSeconds);
        Motion.Sequence(
            Motion.Jump(Object, first, 0.4f, 1.2f, world: true),
            Motion.Jump(Object, second, 0.3f, 0.7f, world: true),
            Motion.Jump(Object, third, 0.2f, 0.2f, world: true),
            Motion.Move(Object, endPos, Vector3.Distance(third, endPos) / FlightSpeed, world: true)).Then(Arrive);

        void Arrive()
        {
            Object.StopMotions();
            EntityMgr.ReclaimObject(Object.Name, Object);
            onArrival.Call(score);
        }
    }
}
