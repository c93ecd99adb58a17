using Sixways.Engine.Portraits;

namespace Sixways.Engine.Battle;

/// <summary>A running effect where it stands, with the colour that multiplies its sprites.</summary>
/// <param name="IsHeld">Its time stands still.</param>
internal readonly record struct PlacedEffect(RunningEffect Effect, Matrix4x4 Placement, Vector4 Tint, bool IsHeld);

/// <summary>A straight stretch of a line.</summary>
internal readonly record struct Stroke(Vector3 From, Vector3 To, float Width, Vector4 FromColour, Vector4 ToColour);

/// <summary>A mark on the ground; it spans -1 to 1 in its own x and y.</summary>
internal readonly record struct Mark(MarkShape Shape, Matrix4x4 Placement, Vector4 Colour, float Degrees, float Fill);

/// <summary>A flat picture; it spans -1 to 1 in its own x and y, and shows the part (left, top, right, bottom) of a texture.</summary>
internal readonly record struct Card(uint Texture, Vector4 Part, Matrix4x4 Placement, Vector4 Colour, float Fill);

/// <summary>What renderers have handed in for one view. All of it is in the stage's space.</summary>
internal sealed class StageContents
{
    private const float LineRoom = 0.03f;

    /// <summary>The soft edge of a shadow, in widths of a line.</summary>
    private const float ShadowRoom = 5;

    public List<Figure> Figures { get; } = [];
    public List<PlacedEffect> Effects { get; } = [];
    public List<Stroke> Strokes { get; } = [];
    public List<Mark> Marks { get; } = [];
    public List<Card> Cards { get; } = [];
    public List<PaintedPerson> Persons { get; } = [];

    /// <summary>Whether figures are seen from near, and so deserve their fine meshes.</summary>
    public bool Fine { get; private set; }

    public void Begin(bool fine)
    {
        Fine = fine;
        Figures.Clear();
        Effects.Clear();
        Strokes.Clear();
        Marks.Clear();
        Cards.Clear();
        Persons.Clear();
    }

    /// <summary>A rectangle around all that shows, with its shadow on the floor, in a view that fills the given area.</summary>
    public Pixels Bounds(in StageView view, Pixels area, Vector3 sun)
    {
        var bounds = new Extent(view);
        foreach (var figure in Figures)
        {
            var line = StageSpace.ScaleOf(figure.Placement) * LineRoom;
            foreach (var (bone, corner) in figure.Mesh.Hull)
            {
                var place = Vector3.Transform(Vector3.Transform(corner, figure.Bones[bone]), figure.Placement);
                bounds.Add(place, line);
                if (figure.CastsShadow)
                    bounds.Add(FloorShadows.Below(place, figure.Placement.Translation, view, sun), line * ShadowRoom);
            }
        }
        foreach (var (effect, placement, _, _) in Effects)
        {
            foreach (ref var particle in effect.Particles)
            {
                if (particle.Puppet != null)
                    continue;
                var emitter = particle.Emitter;
                var size = MathF.Max(emitter.Size.From, emitter.Size.To) * MathF.Max(1, emitter.Stretch) * particle.Size;
                var place = emitter.Follows ? Vector3.Transform(particle.Position, placement) : particle.Position;
                bounds.Add(place, size * StageSpace.ScaleOf(placement) * 0.75f + (emitter.Flat ? SpriteBatch.FlatLift(view) : 0));
            }
        }
        foreach (var stroke in Strokes)
            bounds.Add((stroke.From + stroke.To) / 2, Vector3.Distance(stroke.From, stroke.To) / 2 + stroke.Width * 2);
        foreach (var mark in Marks)
            bounds.Add(mark.Placement.Translation, Reach(mark.Placement) * 2);
        foreach (var card in Cards)
            bounds.Add(card.Placement.Translation, Reach(card.Placement));
        foreach (var person in Persons)
        {
            var (least, most) = (Vector2.Zero, Vector2.Zero);
            foreach (ref readonly var corner in person.Corners.AsSpan())
                (least, most) = (Vector2.Min(least, corner.Place), Vector2.Max(most, corner.Place));
            foreach (var corner in (ReadOnlySpan<Vector2>)[least, most, new(least.X, most.Y), new(most.X, least.Y)])
                bounds.Add(Vector3.Transform(new(corner, 0), person.Placement), 0);
        }
        return bounds.In(area);
    }

    private static float Reach(in Matrix4x4 axes) =>
        MathF.Sqrt(axes.X.AsVector3().LengthSquared() + axes.Y.AsVector3().LengthSquared() + axes.Z.AsVector3().LengthSquared());

    private struct Extent(StageView view)
    {
        private Vector2 least = Vector2.One, most = -Vector2.One;

        public void Add(Vector3 centre, float radius)
        {
            var diagonal = (view.Right + view.Up) * radius;
            least = Vector2.Min(least, view.Project(centre - diagonal));
            most = Vector2.Max(most, view.Project(centre + diagonal));
        }

        public readonly Pixels In(Pixels area)
        {
            var half = new Vector2(area.Width, area.Height) / 2;
            var from = (Vector2.Max(least, -Vector2.One) + Vector2.One) * half;
            var size = (Vector2.Min(most, Vector2.One) + Vector2.One) * half - from;
            return new Pixels(area.X + (int)from.X, area.Y + (int)from.Y, (int)size.X + 2, (int)size.Y + 2).Within(area);
        }
    }
}
