namespace Sixways.Engine.Battle;

/// <summary>How far a bone is turned (degrees), moved and stretched from its rest.</summary>
internal struct BonePose(Vector3 turn, Vector3 move, Vector3 stretch)
{
    public Vector3 Turn = turn, Move = move, Stretch = stretch;

    public static BonePose Mix(BonePose a, BonePose b, float share) =>
        new(Vector3.Lerp(a.Turn, b.Turn, share), Vector3.Lerp(a.Move, b.Move, share), Vector3.Lerp(a.Stretch, b.Stretch, share));
}
