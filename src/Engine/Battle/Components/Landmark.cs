namespace Sixways.Engine;

/// <summary>A large thing on a map: a part of the recipes, its turn in degrees, and the room it needs.</summary>
public sealed record Landmark(string Part, Vector3 Position, float Facing, float Room)
{
    internal bool Touches(Landmark other) => Vector3.Distance(Position, other.Position) < Room + other.Room;
}
