namespace Sixways.Engine;

/// <summary>A rectangle of a drawing surface, from its bottom left corner.</summary>
internal readonly record struct Pixels(int X, int Y, int Width, int Height)
{
    public bool IsEmpty => Width <= 0 || Height <= 0;

    public static Pixels Of(Box box) =>
        new((int)MathF.Round(box.X), (int)MathF.Round(box.Y), (int)MathF.Round(box.Width), (int)MathF.Round(box.Height));

    public Pixels Within(Pixels other)
    {
        var (left, bottom) = (Math.Max(X, other.X), Math.Max(Y, other.Y));
        return new(left, bottom, Math.Min(X + Width, other.X + other.Width) - left, Math.Min(Y + Height, other.Y + other.Height) - bottom);
    }

    /// <summary>The smallest rectangle around both.</summary>
    public Pixels With(Pixels other)
    {
        if (IsEmpty || other.IsEmpty)
            return IsEmpty ? other : this;
        var (left, bottom) = (Math.Min(X, other.X), Math.Min(Y, other.Y));
        return new(left, bottom, Math.Max(X + Width, other.X + other.Width) - left, Math.Max(Y + Height, other.Y + other.Height) - bottom);
    }

    /// <summary>Changes a view of this rectangle into one that shows only the given part of it.</summary>
    public Matrix4x4 CropTo(Pixels part) =>
        Matrix4x4.CreateTranslation(
            (2 * X + Width - 2 * part.X - part.Width) / (float)Width, (2 * Y + Height - 2 * part.Y - part.Height) / (float)Height, 0)
        * Matrix4x4.CreateScale((float)Width / part.Width, (float)Height / part.Height, 1);
}
