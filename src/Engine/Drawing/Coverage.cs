/*
 * Holds a grid with one number per cell, row after row, each the highest batch marked there since
 * the last Clear. CellsOf turns a box into the Area that Highest reads and Mark writes. Both walk
 * it in strips of eight columns, all rows of one strip before the next, and Inside masks the lanes
 * beyond the area's right edge.
 */
using System.Runtime.Intrinsics;

namespace Sixways.Engine;

/// <summary>For each small cell of the screen, the last batch that draws in it.</summary>
internal sealed class Coverage
{
    private const int CellSize = 4;
    private const int Columns = Screen.Width / CellSize;
    private const int Rows = Screen.Height / CellSize;
    private const int Lanes = 8;

    private static readonly Vector128<ushort> LaneNumbers = Vector128<ushort>.Indices;

    // Rows are read in whole vectors, so the last one needs some room behind it.
    private readonly ushort[] cells = new ushort[Columns * Rows + Lanes];

    public readonly record struct Area(int First, int Width, int Height);

    /// <param name="box">Must lie within the screen.</param>
    public static Area CellsOf(Box box)
    {
        // Rounds outward, so a partly covered cell counts: left 6 and right 13 give cells 1 to 3.
        // The cast rounds down only for values that aren't negative.
        var (left, bottom) = ((int)(box.Left / CellSize), (int)(box.Bottom / CellSize));
        var right = Math.Min((int)MathF.Ceiling(box.Right / CellSize), Columns);
        var top = Math.Min((int)MathF.Ceiling(box.Top / CellSize), Rows);
        return new(bottom * Columns + left, right - left, top - bottom);
    }

    public int Highest(Area area)
    {
        var highest = Vector128<ushort>.Zero;
        for (var column = 0; column < area.Width; column += Lanes)
        {
            var inside = Inside(area, column);
            for (int row = 0, at = area.First + column; row < area.Height; row++, at += Columns)
                highest = Vector128.Max(highest, Vector128.Create(cells, at) & inside);
        }
        var result = 0;
        for (var lane = 0; lane < Lanes; lane++)
            result = Math.Max(result, highest[lane]);
        // 0 also stands for cells that nothing has marked.
        return result;
    }

    public void Mark(Area area, int batch)
    {
        for (var column = 0; column < area.Width; column += Lanes)
        {
            var mark = Vector128.Create((ushort)batch) & Inside(area, column);
            // Masked lanes hold 0, so the maximum writes neighbouring cells back unchanged, and a
            // lower batch doesn't replace a higher one.
            for (int row = 0, at = area.First + column; row < area.Height; row++, at += Columns)
                Vector128.Max(Vector128.Create(cells, at), mark).CopyTo(cells, at);
        }
    }

    public void Clear() => Array.Clear(cells);

    /// <summary>
    /// With a width of 10, column 8 leaves 2, so only lanes 0 and 1 are set.
    /// </summary>
    private static Vector128<ushort> Inside(Area area, int column) =>
        Vector128.LessThan(LaneNumbers, Vector128.Create((ushort)(area.Width - column)));
}
