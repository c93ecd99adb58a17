namespace Sixways.Engine.Portraits;

/// <summary>The ways in which layers move; content/pictures/living/layers.txt explains them.</summary>
internal enum Manner
{
    Rigid, Hang, Stand, Limb, Legs, Body, Float, Turn, Glow,
    Drift, Rise, Fall, Wave,
    White, Iris, Lid, Brow, Mouth, Laugh, Frown, Gasp, Blink,
}

/// <summary>One painted layer as a grid of quads, fine enough for the way in which it bends.</summary>
internal sealed class PortraitLayer
{
    /// <summary>Units over which a limb bends around its joint.</summary>
    private const float JointSoftness = 7;

    /// <summary>Columns of the packaged row.</summary>
    private const int BodyColumn = 5, FillColumn = 9, EdgeColumn = 16;

    private readonly PortraitSkeleton skeleton;

    public PortraitLayer(string[] row, float ground, PortraitKind kind)
    {
        skeleton = kind.Skeleton;
        Bone = PortraitSkeleton.IndexOf(row[1]);
        (Depth, Manner, Amount) = (PortraitKind.Number(row, 2), Enum.Parse<Manner>(row[3], ignoreCase: true), PortraitKind.Number(row, 4));
        var (upperLeft, lowerRight) = (PortraitKind.Point(row, BodyColumn, ground), PortraitKind.Point(row, BodyColumn + 2, ground));
        Body = Box.Between(new(upperLeft.X, lowerRight.Y), new(lowerRight.X, upperLeft.Y));
        Pivot = new(Body.Centre.X, Manner == Manner.Stand ? Body.Bottom : Body.Top);
        Fill = Grid(row, FillColumn, ground, kind);
        Edge = Grid(row, EdgeColumn, ground, kind);
    }

    public int Bone { get; }

    /// <summary>Whether it is the pattern of what flies off, and not seen itself.</summary>
    public bool Flies => Manner is Manner.Drift or Manner.Rise or Manner.Fall or Manner.Wave;

    /// <summary>How far it goes along when the head turns.</summary>
    public float Depth { get; }

    public Manner Manner { get; }
    public float Amount { get; }
    public Box Body { get; }

    /// <summary>The point around which it turns.</summary>
    public Vector2 Pivot { get; }

    /// <summary>The layer itself, and its part of the dark line around the whole person.</summary>
    public Corner[] Fill { get; }
    public Corner[] Edge { get; }

    private Corner[] Grid(string[] row, int column, float ground, PortraitKind kind)
    {
        var density = PortraitKind.Number(row, column);
        Vector2 corner = new(PortraitKind.Number(row, column + 1), PortraitKind.Number(row, column + 2));
        Vector2 size = new(PortraitKind.Number(row, column + 3), PortraitKind.Number(row, column + 4));
        if (size == default)
            return [];
        var place = PortraitKind.Point(row, column + 5, ground);
        var (across, down) = Manner switch
        {
            // Small pictures need fewer steps.
            Manner.Limb => kind.IsSmall ? (2, 6) : (4, 9),
            Manner.Hang or Manner.Stand or Manner.Legs or Manner.Body when kind.IsSmall => (1, 4),
            Manner.Hang or Manner.Stand => (2, 7),
            Manner.Legs or Manner.Body => (1, 8),
            Manner.Brow => (2, 1),
            _ => (1, 1),
        };
        Corner At(int x, int y)
        {
            var part = new Vector2(x, y) / new Vector2(across, down) * size;
            var point = place + new Vector2(part.X, -part.Y) / density;
            return new(point, (corner + part) / kind.SheetSize, Weight(point));
        }
        return
        [
            .. from y in Enumerable.Range(0, down)
               from x in Enumerable.Range(0, across)
               from cornerOfCell in (Corner[])[At(x, y), At(x + 1, y), At(x + 1, y + 1), At(x, y + 1)]
               select cornerOfCell,
        ];
    }

    /// <summary>
    /// How much a point follows the second bone, or swings. Below 0 where a body's hem swings, and at the inner ends of brows.
    /// </summary>
    private float Weight(Vector2 point)
    {
        var joints = skeleton.Joints;
        var hips = joints[PortraitSkeleton.Hips].Y;
        switch (Manner)
        {
            case Manner.Limb:
                var (shoulder, elbow, wrist) = (joints[Bone], joints[Bone + 1], joints[Bone + 2]);
                var along = Vector2.Normalize(Vector2.Normalize(elbow - shoulder) + Vector2.Normalize(wrist - elbow));
                return Smooth(.5f + Vector2.Dot(point - elbow, along) / (2 * JointSoftness));
            case Manner.Legs:
                return Smooth(point.Y / hips);
            case Manner.Body:
                return point.Y > hips ? Smooth((point.Y - hips) / (joints[PortraitSkeleton.Head].Y - hips)) : point.Y / hips - 1;
            case Manner.Brow:
                return MathF.Abs(point.X - Body.Centre.X) / Body.Width * 4 - 1;
            case Manner.Hang or Manner.Stand:
                return Math.Clamp(MathF.Abs(point.Y - Pivot.Y) / Body.Height, 0, 1.2f);
            default:
                return 0;
        }
    }

    private static float Smooth(float share)
    {
        share = Math.Clamp(share, 0, 1);
        return share * share * (3 - 2 * share);
    }

    internal readonly record struct Corner(Vector2 Point, Vector2 Uv, float Weight);
}
