using Sixways.Engine.Portraits;

namespace Sixways.Engine.Battle;

/// <summary>Somebody's picture on a sheet, and where it is seen in this frame. Pixels count from the lower left.</summary>
internal sealed class Cutout
{
    /// <summary>By how much whoever stands on a field comes before the place on which he stands.</summary>
    private const float Before = .8f;
    private const float LeastRise = .001f;

    /// <summary>The seconds in which it turns glassy.</summary>
    private const float ClearingTime = .25f;

    /// <summary>It is before a crowd once it hides so many, and until it hides less than this.</summary>
    private const float CrowdComes = 1.3f, CrowdLeaves = .9f;

    /// <summary>The room for a line round it.</summary>
    private const int Border = 4;

    /// <summary>
    /// Half of a person's width without what he holds, in the painting's units, and the share of a stray's picture at each edge
    /// that is no body.
    /// </summary>
    private const float HalfWidth = 26, Fringe = .15f;

    private Vector2 foot, sizeOnSheet;
    private PaintedPerson person;
    private bool isBeforeCrowd;

    public ref readonly PaintedPerson Person => ref person;

    /// <summary>Pixels for a unit of the painting; across below 0 for one that is mirrored.</summary>
    public Vector2 Size { get; private set; }
    public float Depth { get; private set; }

    /// <summary>
    /// The depths at the screen's lower edge and, above that, at its upper one, were it so tall: heads are nearer to the eye than feet, or
    /// the tops of trees behind somebody would hide his.
    /// </summary>
    public Vector2 Depths { get; private set; }

    /// <summary>The frame in which it was shown last.</summary>
    public int SeenIn { get; set; }

    /// <summary>How much it lets through whatever stray is behind it, from 0 to 1.</summary>
    public float Clearness { get; private set; }

    /// <summary>The same for persons. The player has to find them at any moment, so no crowd matters there.</summary>
    public float ClearnessForPersons { get; private set; }

    public RenderTarget? Sheet { get; set; }
    public int X { get; set; }
    public int Y { get; set; }
    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>From the foot to the picture's lower left.</summary>
    public Vector2 Corner { get; private set; }

    /// <summary>Where the picture belongs. It may be a frame old, and whoever has turned or come nearer since stretches it.</summary>
    public (Vector2 From, Vector2 Size) Place { get; private set; }

    /// <summary>Where its body is on the screen, without arms, wings and tools.</summary>
    private (Vector2 From, Vector2 To) Trunk
    {
        get
        {
            if (person.IsStray)
                return (Place.From + Place.Size * Fringe, Place.From + Place.Size * (1 - Fringe));
            var half = new Vector2(HalfWidth * MathF.Abs(Size.X), 0);
            return (foot - half, foot + half + new Vector2(0, person.Height * Size.Y));
        }
    }

    /// <summary>Its foot stands on a whole pixel, so that it stays sharp. False for whoever is out of sight.</summary>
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

    /// <summary>What share of it somebody hides who stands before it.</summary>
    public float HiddenBy(Cutout before)
    {
        var ((from, to), (start, end)) = (Trunk, before.Trunk);
        return AreaOf(Vector2.Max(Vector2.Zero, Vector2.Min(to, end) - Vector2.Max(from, start))) / AreaOf(to - from);
    }

    /// <summary>
    /// Lets through whoever is behind it, or hides him again: neither at once. It stays solid before a crowd, or nothing would be left
    /// of it, while the crowd is seen on both sides.
    /// </summary>
    /// <param name="wanted">From 0, as it is, to 1.</param>
    /// <param name="forPersons">The same for the persons behind it.</param>
    /// <param name="hidden">How many it hides: whoever is half hidden counts as half.</param>
    public void Clear(float wanted, float forPersons, float hidden)
    {
        isBeforeCrowd = hidden > (isBeforeCrowd ? CrowdLeaves : CrowdComes);
        var step = Clock.RealStep / ClearingTime;
        Clearness += Math.Clamp((isBeforeCrowd ? 0 : wanted) - Clearness, -step, step);
        ClearnessForPersons += Math.Clamp(forPersons - ClearnessForPersons, -step, step);
    }

    private static float AreaOf(Vector2 size) => size.X * size.Y;

    /// <summary>How high on the screen a place is seen, from 0 to 1, and how deep whoever stands there is in the picture.</summary>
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
