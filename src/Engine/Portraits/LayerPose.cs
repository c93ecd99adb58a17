namespace Sixways.Engine.Portraits;

/// <summary>Where a layer is in this frame.</summary>
internal struct LayerPose
{
    /// <summary>The bone that it goes with, and the second one of what bends.</summary>
    public Matrix3x2 Bone, Next;

    /// <summary>How far it is moved before its bones are.</summary>
    public Vector2 Shift;

    /// <summary>How far it swings around its pivot, and what its end adds, in radians.</summary>
    public Vector2 Pivot;
    public float Swing, EndSwing;

    /// <summary>How much higher than its middle a brow's inner end stands.</summary>
    public float Slant;

    /// <summary>Multiplies its colours; a layer without paint is not drawn.</summary>
    public uint Paint;

    public readonly int Write(ReadOnlySpan<PortraitLayer.Corner> corners, Manner manner, Span<PaintedCorner> into)
    {
        if (Paint == 0)
            return 0;
        for (var i = 0; i < corners.Length; i++)
        {
            var corner = corners[i];
            var point = corner.Point + Shift;
            if (manner == Manner.Brow)
                point.Y -= corner.Weight * Slant;
            var place = Vector2.Transform(point, Bone);
            switch (manner)
            {
                case Manner.Limb or Manner.Legs:
                    place = Vector2.Lerp(place, Vector2.Transform(point, Next), corner.Weight);
                    break;
                case Manner.Body when corner.Weight > 0:
                    place = Vector2.Lerp(place, Vector2.Transform(point, Next), corner.Weight);
                    break;
                case Manner.Body or Manner.Hang or Manner.Stand:
                    var weight = MathF.Abs(corner.Weight);
                    place = Turned(place, Pivot, weight * (Swing + weight * EndSwing));
                    break;
            }
            into[i] = new(place, corner.Uv, Paint);
        }
        return corners.Length;
    }

    /// <summary>A small turn around a point.</summary>
    private static Vector2 Turned(Vector2 point, Vector2 around, float angle)
    {
        var from = point - around;
        return point + new Vector2(-from.Y, from.X) * angle - from * (angle * angle / 2);
    }
}
