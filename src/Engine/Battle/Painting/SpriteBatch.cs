namespace Sixways.Engine.Battle;

/// <summary>Sprites of the sheet, gathered and drawn in one call.</summary>
internal sealed unsafe class SpriteBatch
{
    /// <summary>So high above its centre lies a flat sprite, clear of the ground's bumps.</summary>
    private const float FlatHeight = 0.345f;

    /// <summary>A look that is flatter still, as in windows, lifts no further.</summary>
    private const float FlattestLook = 0.4f;

    /// <summary>The same at least for one that follows its effect and for one that flies free, at scale 1.</summary>
    private const float FollowingLift = 0.3f, FreeLift = 1.3f;

    /// <summary>How much further from the camera than its centre a sprite behind a figure is; the ground hides its lower part.</summary>
    private const float BehindDrop = 0.7f;

    /// <summary>A sprite is born this strong, and gains so much a second when it lasts, or so much in its life when it doesn't.</summary>
    private const float FirstStrength = 0.3f, LastingOnset = 10, PassingOnset = 12;

    private const float GlowWidths = 3.5f;

    private static readonly ushort[] Corners = [0, 1, 2, 0, 2, 3];
    private static readonly int LineSprite = SpriteSheet.Find("line"), GlowSprite = SpriteSheet.Find("soft");

    private readonly MeshBatch meshes = new();
    private readonly ShaderProgram free = new("sprite.vs", "sprite.fs"), among = new("sprite.vs", "sprite.fs", "AMONG");
    private readonly ShaderProgram below = new("sprite.vs", "sprite.fs", "BELOW");
    private readonly uint sheet;

    public SpriteBatch()
    {
        fixed (uint* pixels = SpriteSheet.Pixels())
            sheet = RenderTarget.NewTexture(pixels, SpriteSheet.Size, SpriteSheet.Size);
    }

    /// <summary>
    /// How much nearer to the eye than its centre a flat sprite stands: the flatter the look, the longer is the way above the ground.
    /// </summary>
    public static float FlatLift(in StageView view) => FlatHeight / MathF.Max(view.ToEye.Y, FlattestLook);

    /// <summary>Adds one sprite; x and y reach from its centre to its edges.</summary>
    public void Add(int sprite, Vector3 centre, Vector3 x, Vector3 y, uint colour)
    {
        var (left, top) = CellOf(sprite);
        var vertices = meshes.Add(4, Corners);
        vertices[0] = new(centre - x + y, left, top, colour);
        vertices[1] = new(centre + x + y, left + 2, top, colour);
        vertices[2] = new(centre + x - y, left + 2, top + 2, colour);
        vertices[3] = new(centre - x - y, left, top + 2, colour);
    }

    /// <param name="areBelow">Whether only what lets figures stand before it is added, or only the rest; null for all.</param>
    public void Add(in PlacedEffect placed, in StageView view, bool? areBelow = null)
    {
        // In the order of the recipe's lines, so that a core is always on top of its tail.
        foreach (var emitter in placed.Effect.Kind.Emitters)
        {
            if (areBelow is { } wanted && emitter.IsBelow != wanted)
                continue;
            foreach (ref var particle in placed.Effect.Particles)
            {
                if (particle.Emitter == emitter && particle.Puppet == null)
                    Add(particle, placed, view);
            }
        }
    }

    /// <summary>A line is a solid core within a glow of its colour.</summary>
    public void Add(in Stroke stroke, in StageView view)
    {
        var side = Across(stroke.To - stroke.From, view) * stroke.Width / 2;
        AddRibbon(GlowSprite, stroke, side * GlowWidths, glows: true);
        AddRibbon(LineSprite, stroke, side, glows: false);
    }

    /// <summary>Draws what has been added, and forgets it.</summary>
    public void Draw(Matrix4x4 view, Cover? cover = null)
    {
        if (meshes.IsEmpty)
            return;
        meshes.Upload();
        var shader = cover is not { } hiding ? free : hiding.Things == 0 ? among : below;
        shader.Use().Set("view", view).Set("halfCell", 0.5f / SpriteSheet.Columns).Reads("sheet", 1, sheet);
        if (cover != null)
            shader.Set("slope", SlopeOf(view));
        cover?.HideFrom(shader);
        meshes.Draw();
        meshes.Clear();
    }

    /// <summary>How much deeper in the picture a unit further from the eye is, at distance 1.</summary>
    private static float SlopeOf(in Matrix4x4 view)
    {
        var (depth, away) = (new Vector3(view.M13, view.M23, view.M33).Length(), new Vector3(view.M14, view.M24, view.M34).Length());
        return (away > 0 ? MathF.Abs(view.M43 - depth / away * view.M44) : depth) / 2;
    }

    private void Add(in Particle particle, in PlacedEffect placed, in StageView view)
    {
        var emitter = particle.Emitter;
        var placement = emitter.PlaceIn(placed.Placement);
        var scale = StageSpace.ScaleOf(placement);
        var share = particle.Share;
        var size = particle.SizeNow * scale / 2;
        var strength = emitter.Lasting
            ? MathF.Min(1, particle.Age * LastingOnset + FirstStrength)
            : MathF.Min(1, 2 - 2 * share) * MathF.Min(1, share * PassingOnset + FirstStrength);
        var colour = new Vector4(Vector3.Lerp(emitter.From.Colour, emitter.To.Colour, emitter.Lasting ? particle.Growth : share), strength);
        colour.W *= emitter.Strength;

        var place = emitter.Follows ? Vector3.Transform(particle.Position, placement) : particle.Position;
        // Sprites stand nearer to the eye than their centre, so that neither the ground nor a crowd swallows them.
        place += view.ToEye * (emitter.Flat ? FlatLift(view)
            : emitter.Behind ? -BehindDrop * scale
            : MathF.Max((emitter.Follows ? FollowingLift : FreeLift) * scale, size));
        var (x, y) = Axes(particle, placement, view);
        Add(emitter.Sprite, place, x * size, y * size * emitter.Stretch,
            Premultiplied(colour * placed.Tint, emitter.From.Finish == Finish.Glow));
    }

    private static (Vector3 X, Vector3 Y) Axes(in Particle particle, in Matrix4x4 placement, in StageView view)
    {
        var emitter = particle.Emitter;
        if (emitter.Streak)
        {
            var way = particle.Speed == default ? placement.Z.AsVector3()
                : emitter.Follows ? Vector3.TransformNormal(particle.Speed, placement)
                : particle.Speed;
            return (Across(way, view), Vector3.Normalize(way));
        }
        var up = emitter.Flat ? Level(placement.Z.AsVector3()) : view.Up;
        var right = emitter.Flat ? Vector3.Cross(Vector3.UnitY, up) : view.Right;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(particle.Angle));
        return (right * cos - up * sin, right * sin + up * cos);
    }

    private void AddRibbon(int sprite, in Stroke stroke, Vector3 side, bool glows)
    {
        var (left, top) = CellOf(sprite);
        var (from, to) = (Premultiplied(stroke.FromColour, glows), Premultiplied(stroke.ToColour, glows));
        var vertices = meshes.Add(4, Corners);
        vertices[0] = new(stroke.From - side, left, top + 1, from);
        vertices[1] = new(stroke.From + side, left + 2, top + 1, from);
        vertices[2] = new(stroke.To + side, left + 2, top + 1, to);
        vertices[3] = new(stroke.To - side, left, top + 1, to);
    }

    private static (int Left, int Top) CellOf(int sprite) => (sprite % SpriteSheet.Columns * 2, sprite / SpriteSheet.Columns * 2);

    private static Vector3 Across(Vector3 way, in StageView view) => Unit(Vector3.Cross(way, view.ToEye), view.Right);

    private static Vector3 Level(Vector3 way) => Unit(way with { Y = 0 }, Vector3.UnitZ);

    private static Vector3 Unit(Vector3 way, Vector3 otherwise) => way.LengthSquared() > 1e-10f ? Vector3.Normalize(way) : otherwise;

    private static uint Premultiplied(Vector4 colour, bool glows) =>
        Paint.Pack(colour.AsVector3() * colour.W, (byte)(glows ? 0 : Math.Clamp(colour.W, 0, 1) * 255));
}
