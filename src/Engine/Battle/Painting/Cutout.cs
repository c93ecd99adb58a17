using Sixways.Engine.Portraits;

namespace Sixways.Engine.Battle;

/// <summary>A person's picture on a sheet, and its place on the screen. Pixels count from the lower left.</summary>
internal sealed class Cutout
{
    /// <summary>How much nearer to the camera persons are than the ground below them.</summary>
    private const float Before = .8f;

    private const float LeastRise = .001f;

    /// <summary>The room for a line round it.</summary>
    private const int Border = 4;

    private Vector2 foot, sizeOnSheet;
    private PaintedPerson person;

    public ref readonly PaintedPerson Person => ref person;

    /// <summary>Pixels for a unit of the painting; across below 0 for one that is mirrored.</summary>
    public Vector2 Size { get; private set; }
    public float Depth { get; private set; }

    /// <summary>
    /// The depth at the screen's lower edge, and what it gains up to the upper one: heads are nearer to the camera than feet, or the tops
    /// of trees behind a person would hide them.
    /// </summary>
    public Vector2 Depths { get; private set; }

    /// <summary>The frame in which it was shown last.</summary>
    public int SeenIn { get; set; }

    public RenderTarget? Sheet { get; set; }
    public int X { get; set; }
    public int Y { get; set; }
    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>From the foot to the picture's lower left.</summary>
    public Vector2 Corner { get; private set; }

    /// <summary>The picture's place on the screen. The picture may be a frame old, and is then stretched to the new size.</summary>
    public (Vector2 From, Vector2 Size) Place { get; private set; }

    /// <summary>Finds its place, with the foot on a whole pixel, so that it stays sharp.</summary>
    /// <returns>False if it is off the screen.</returns>
    public bool Stand(in PaintedPerson whom, in StageView view, Pixels area)
    {
        person = whom;
        var (place, half) = (person.Placement.Translation, new Vector2(area.Width, area.Height) / 2);
        var middle = view.Project(place);
        Size = new Vector2(
            view.Project(place + person.Placement.X.AsVector3()).X - middle.X,
            view.Project(place + person.Placement.Y.AsVector3()).Y - middle.Y) * half;
        foot = Vector2.Round((middle + Vector2.One) * half);
        var height = person.Height * person.Placement.Y.AsVector3().Length();
        var (low, high) = (SeenAt(place, view), SeenAt(place + Vector3.UnitY * height, view));
        var rise = (high.Depth - low.Depth) / MathF.Max(high.Y - low.Y, LeastRise);
        (Depth, Depths) = (low.Depth, new(low.Depth - rise * low.Y, rise));
        var reach = person.Height * Size.Y;
        return foot.X > -reach && foot.X < area.Width + reach && foot.Y > -reach && foot.Y < area.Height + reach;
    }

    /// <summary>Finds its <see cref="Place"/>, once its picture is on a sheet.</summary>
    public void Settle()
    {
        var stretch = Size / sizeOnSheet;
        Place = (foot + Corner * stretch, new Vector2(Width, Height) * stretch);
    }

    /// <summary>The height of a place on the screen, from 0 to 1, and the depth of a person there.</summary>
    private static (float Y, float Depth) SeenAt(Vector3 place, in StageView view)
    {
        var before = Vector4.Transform(place + view.ToEye * Before, view.Matrix);
        return (before.Y / before.W / 2 + .5f, before.Z / before.W / 2 + .5f);
    }

    /// <summary>Finds out how much room it needs as it stands now.</summary>
    public void Cut(int mostWidth)
    {
        var (least, most) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var corner in Person.Corners.AsSpan())
            (least, most) = (Vector2.Min(least, corner.Place * Size), Vector2.Max(most, corner.Place * Size));
        if (Person.Contour.W > 0)
            (least, most) = (least - new Vector2(Border), most + new Vector2(Border));
        (Corner, sizeOnSheet) = (new(MathF.Floor(least.X), MathF.Floor(least.Y)), Size);
        (Width, Height) = (Math.Min(mostWidth, (int)(most.X - Corner.X) + 1), (int)(most.Y - Corner.Y) + 1);
    }
}
