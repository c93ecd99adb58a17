namespace Sixways.Game.Battle;

/// <summary>
/// Finds the nearest view in which everybody stands clear of what covers the screen. A view is a point: the place in the whole picture that
/// lies in the middle, and as z what share of the picture is seen. So each edge of the free part is a plane, and whoever is on its right
/// side is seen.
/// </summary>
public sealed class PvpFraming
{
    /// <summary>Everything is seen.</summary>
    public static readonly Vector3 Whole = new(0, 0, 1);

    private const float LeastShare = 1 / 1.8f, Even = 1e-4f;

    /// <summary>
    /// The edges of the free part of the screen: which way each looks out, and how far from the middle it lies. Above are the plates of
    /// both camps, and below them, at the sides, the calls of rage skills; at the lower right are the buttons.
    /// </summary>
    private static readonly (Vector2 Out, float Far)[] Edges =
    [
        (-Vector2.UnitX, 636), (Vector2.UnitX, 636), (-Vector2.UnitY, 354), (Vector2.UnitY, 242),
        Through(new(-310, 160), new(100, 242)), Through(new(-100, 242), new(310, 160)), Through(new(396, -262), new(260, -360)),
    ];

    private readonly Vector3[] planes = new Vector3[Edges.Length + 5];
    private readonly float[] reaches = new float[Edges.Length + 5];

    /// <summary>Begins anew, with nobody to be seen.</summary>
    /// <param name="beside">By what share of its width the picture goes on to either side.</param>
    public void Clear(float beside)
    {
        for (var i = 0; i < Edges.Length; i++)
            (planes[i], reaches[i]) = (new(Edges[i].Out, Edges[i].Far), float.MinValue);
        var (across, up) = (Screen.Width / 2f, Screen.Height / 2f);
        Limit(0, new(1, 0, -across), -across - Screen.Width * beside);
        Limit(1, new(-1, 0, -across), -across - Screen.Width * beside);
        Limit(2, new(0, 1, -up), -up);
        Limit(3, new(0, -1, -up), -up);
        Limit(4, new(0, 0, Screen.Width), Screen.Width * LeastShare);

        void Limit(int place, Vector3 plane, float reach) =>
            (planes[Edges.Length + place], reaches[Edges.Length + place]) = (plane, reach);
    }

    /// <summary>Somebody who reaches from one point of the whole picture up to another, and so far to either side.</summary>
    public void Include(Vector2 lowest, Vector2 highest, float beside)
    {
        for (var i = 0; i < Edges.Length; i++)
        {
            var (to, aside) = (Edges[i].Out, beside * MathF.Abs(Edges[i].Out.X));
            reaches[i] = MathF.Max(reaches[i], MathF.Max(Vector2.Dot(lowest, to), Vector2.Dot(highest, to)) + aside);
        }
    }

    /// <summary>The nearest view, in the middle of those that are as near. Whoever has no room in any is seen from the middle.</summary>
    public Vector3 Nearest()
    {
        var (sum, count, least) = (Vector3.Zero, 0, 1f);
        for (var i = 0; i < planes.Length; i++)
        {
            for (var j = 0; j < i; j++)
            {
                for (var k = 0; k < j; k++)
                {
                    var corner = Corner(i, j, k);
                    if (!(corner.Z < least + Even) || !Shows(corner))
                        continue;
                    (sum, count) = corner.Z < least - Even ? (corner, 1) : (sum + corner, count + 1);
                    least = MathF.Min(least, corner.Z);
                }
            }
        }
        return count > 0 ? sum / count : Whole with { X = (reaches[1] - reaches[0]) / 2 };
    }

    /// <summary>The least share of the way from one view to another, from where on everybody is seen.</summary>
    public float ShareOfWay(Vector3 from, Vector3 to)
    {
        var share = 0f;
        for (var i = 0; i < Edges.Length; i++)
        {
            var (missed, left) = (reaches[i] - Vector3.Dot(planes[i], from), Vector3.Dot(planes[i], to) - reaches[i]);
            if (missed > 0)
                share = MathF.Max(share, missed / (missed + MathF.Max(0, left)));
        }
        return share;
    }

    private bool Shows(Vector3 view)
    {
        for (var i = 0; i < planes.Length; i++)
        {
            if (!(Vector3.Dot(planes[i], view) >= reaches[i] - Even * Screen.Width))
                return false;
        }
        return true;
    }

    /// <summary>Where three planes meet.</summary>
    private Vector3 Corner(int i, int j, int k)
    {
        var (one, other, third) = (planes[i], planes[j], planes[k]);
        var across = Vector3.Cross(other, third);
        return (across * reaches[i] + Vector3.Cross(third, one) * reaches[j] + Vector3.Cross(one, other) * reaches[k])
            / Vector3.Dot(one, across);
    }

    /// <summary>A slanting edge through two points, counted from the middle of the screen, with the free part on the right hand.</summary>
    private static (Vector2 Out, float Far) Through(Vector2 from, Vector2 to)
    {
        var way = Vector2.Normalize(to - from);
        var outwards = new Vector2(-way.Y, way.X);
        return (outwards, Vector2.Dot(outwards, from));
    }
}
