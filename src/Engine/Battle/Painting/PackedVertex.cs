using System.Runtime.Intrinsics;

namespace Sixways.Engine.Battle;

/// <summary>A corner as the graphics card reads it: 24 bytes.</summary>
internal readonly struct PackedVertex
{
    private const float NormalUnit = 100;

    public readonly Vector3 Position;
    public readonly uint Normal, Colour, Spot;

    /// <summary>A corner of a surface; <paramref name="extra"/> is stored beside the normal.</summary>
    /// <param name="spot">The place in the pattern of the surface, see <see cref="SpotOf"/>.</param>
    public PackedVertex(Vector3 position, Vector3 normal, uint colour, sbyte extra = sbyte.MaxValue, uint spot = 0)
    {
        var whole = Vector128.ConvertToInt32Native(normal.AsVector128() * NormalUnit) & Vector128.Create(255);
        Position = position;
        Normal = (uint)(whole[0] | whole[1] << 8 | whole[2] << 16 | extra << 24);
        Colour = colour;
        Spot = spot;
    }

    /// <summary>A place on a resting body, within four units of its foot. It moves with the body, and so does the grain there.</summary>
    public static uint SpotOf(Vector3 place)
    {
        static uint Packed(float way) => (uint)(int)Math.Clamp(way * (511 / 4f), -511, 511) & 1023;

        return Packed(place.X) | Packed(place.Y) << 10 | Packed(place.Z) << 20;
    }

    /// <summary>A normal as shaders read it.</summary>
    public static Vector3 Rounded(Vector3 normal) => Vector3.Truncate(normal * NormalUnit) / sbyte.MaxValue;

    /// <summary>A corner of a sprite; its place on the sprite sheet counts in half cells.</summary>
    public PackedVertex(Vector3 position, int across, int down, uint colour)
    {
        Position = position;
        Normal = (uint)(across | down << 8);
        Colour = colour;
    }
}
