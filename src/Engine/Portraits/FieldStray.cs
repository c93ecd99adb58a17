using Sixways.Engine.Battle;

namespace Sixways.Engine.Portraits;

/// <summary>A painted stray on a field: each of its parts goes with a bone of the figure, seen from the side on which it walks.</summary>
internal sealed class FieldStray : FieldPainting
{
    /// <summary>How far a leg without a knee turns on the picture when it steps ahead.</summary>
    private const float StepTurn = .5f;

    /// <summary>The bone with which the body goes. All others hang on it.</summary>
    private const string Trunk = "chest";

    private readonly StrayKind kind;
    private readonly Joint trunk;
    private readonly Joint[] joints;
    private readonly PaintedCorner[] corners;
    private readonly float above;

    public FieldStray(StrayKind kind, FigureKind figure)
    {
        this.kind = kind;
        var rest = new Puppet(figure);
        rest.Pose(null, 0);
        corners = new PaintedCorner[kind.Parts.Length * 4];
        // Flying strays have their middle at the height of the figure's chest.
        if (figure.Skeleton.Has("wingL"))
            above = rest.Bones[figure.Skeleton.IndexOf(Trunk)].Translation.Y - kind.Height / 2;
        trunk = new(figure.Skeleton, Trunk, rest.Bones);
        joints = Array.ConvertAll(kind.Parts, part => part.Bone == Trunk ? trunk
            : new(figure.Skeleton, part.Bone, rest.Bones, part.Joint + new Vector2(0, above)));
    }

    public override bool IsReady => kind.Picture.IsReady;

    public override PaintedPerson Instead(in Figure figure, Animator? animator) => new(
        kind.Picture.Id, Corners(figure.Bones), Matrix4x4.CreateScale(Width, 1, 1) * figure.Placement, new(figure.Tint, figure.Alpha),
        kind.Height + above)
    {
        Flash = figure.Flash,
        Dims = figure.Dims,
        IsStray = true,
        Cutout = Cutout,
    };

    /// <summary>Its parts as the figure's bones are now, four corners for each.</summary>
    public PaintedCorner[] Corners(Matrix4x4[] bones)
    {
        var body = trunk.Moved(bones);
        for (var (i, count) = (0, 0); i < joints.Length; i++)
        {
            var (place, part) = (Matrix3x2.CreateTranslation(0, above) * joints[i].Moved(bones, body), kind.Parts[i]);
            for (var corner = 0; corner < part.Places.Length; corner++)
                corners[count++] = new(Vector2.Transform(part.Places[corner], place), part.Uvs[corner], uint.MaxValue);
        }
        return corners;
    }

    /// <summary>What lies ahead of the figure is seen at the picture's right.</summary>
    private static Vector2 Flat(Vector3 way) => new(way.X + way.Z, way.Y);

    /// <summary>A bone of the figure, and the next of a limb: the painted one goes from the first to the end of the second.</summary>
    private readonly struct Joint
    {
        private readonly int bone, next, bearer;
        private readonly float length;
        private readonly Vector2 foot, way, borne;
        private readonly Vector2? hold;
        private readonly Vector3 stretch;
        private readonly bool steps;

        /// <param name="hold">Where the painted limb hangs on the body, which is seldom where the figure has its shoulder.</param>
        public Joint(Skeleton skeleton, string name, Matrix4x4[] rest, Vector2? hold = null)
        {
            bone = Math.Max(0, skeleton.IndexOf(name));
            bearer = Math.Max(0, skeleton.IndexOf(Trunk));
            next = skeleton.IndexOf(name.Replace("leg", "foot").Replace("arm", "hand"));
            if (next == bone)
                next = -1;
            steps = next < 0 && name.StartsWith("leg");
            length = next < 0 ? 0 : Vector3.Distance(skeleton.Rest(bone), skeleton.Rest(next));
            this.hold = hold;
            foot = hold ?? Flat(rest[bone].Translation);
            stretch = SizeOf(rest[bone]);
            way = Way(rest);
            borne = Borne(rest);
        }

        /// <summary>From where the painting has this part at rest to where it is now.</summary>
        /// <param name="body">The same of the body.</param>
        public Matrix3x2 Moved(Matrix4x4[] bones, in Matrix3x2 body = default)
        {
            var (now, size) = (Way(bones), SizeOf(bones[bone]) / stretch);
            var turn = MathF.Atan2(now.Y, now.X) - MathF.Atan2(way.Y, way.X);
            if (steps)
                turn += StepTurn * bones[bone].M13 / stretch.X;
            return Matrix3x2.CreateTranslation(-foot)
                * Matrix3x2.CreateScale(size.X, next < 0 ? size.Y : now.Length() / way.Length())
                * Matrix3x2.CreateRotation(turn)
                * Matrix3x2.CreateTranslation(hold == null
                    ? Flat(bones[bone].Translation) : Vector2.Transform(foot + (Borne(bones) - borne) * stretch.X, body));
        }

        /// <summary>Where the trunk has this bone.</summary>
        private Vector2 Borne(Matrix4x4[] bones) =>
            Matrix4x4.Invert(bones[bearer], out var into) ? Flat(Vector3.Transform(bones[bone].Translation, into)) : borne;

        /// <summary>The way along the limb, and of what has none the way up.</summary>
        private Vector2 Way(Matrix4x4[] bones) => next < 0
            ? Flat(bones[bone].Y.AsVector3())
            : Flat(Vector3.Transform(new(0, -length, 0), bones[next]) - bones[bone].Translation);

        private static Vector3 SizeOf(in Matrix4x4 bone) =>
            new(bone.X.AsVector3().Length(), bone.Y.AsVector3().Length(), bone.Z.AsVector3().Length());
    }
}
