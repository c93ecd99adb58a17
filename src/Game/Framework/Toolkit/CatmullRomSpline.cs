namespace Sixways.Game.Framework.Quil;

/// <summary>Uniform Catmull-Rom curves through control points.</summary>
public static class CatmullRomSpline
{
    /// <summary>The point at <paramref name="t"/> on the way from <paramref name="p1"/> to <paramref name="p2"/>.</summary>
    public static Vector3 PointOnCurve(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t) =>
        p1 + 0.5f * (p2 - p0) * t + 0.5f * (2 * p0 - 5 * p1 + 4 * p2 - p3) * t * t + 0.5f * (-p0 + 3 * p1 - 3 * p2 + p3) * t * t * t;

    /// <summary>So many samples a segment, from the second point to the last but one; the outer two only shape the ends.</summary>
    public static Vector3[] Generate(Vector3[] points, int numPoints)
    {
        if (points.Length < 4)
            throw new ArgumentException("CatmullRomSpline requires at least 4 points", nameof(points));
        List<Vector3> samples = [];
        for (var first = 0; first + 3 < points.Length; first++)
        {
            for (var sample = 0; sample < numPoints; sample++)
                samples.Add(PointOnCurve(points[first], points[first + 1], points[first + 2], points[first + 3], 1f / numPoints * sample));
        }
        return [.. samples, points[^2]];
    }

    /// <summary>Logs a sample curve.</summary>
    public static void Test()
    {
        var points = new[] { 0, 0, 50, 100, 150, 200, 250, 250 }.Select(x => new Vector3(x, x + 100, 0)).ToArray();
        foreach (var point in points)
            WQDebug.LogCG(Columns(point));
        var curve = Generate(points, 100);
        WQDebug.LogCG("Size: " + curve.Length);
        foreach (var point in curve)
            WQDebug.LogCG("\t\t" + Columns(point));
    }

    private static string Columns(Vector3 point) => $"{point.X:0.000}\t{point.Y:0.000}\t{point.Z:0.000}";
}
