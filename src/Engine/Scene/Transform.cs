namespace Sixways.Engine;

/// <summary>Where an object stands: y up, z forward, x right, angles in degrees.</summary>
public sealed class Transform
{
    private Vector3 position;
    private Vector3 scale = Vector3.One;
    private Quaternion rotation = Quaternion.Identity;
    private Vector3? euler = Vector3.Zero;
    private Matrix4x4 matrix;
    private bool stale = true;
    private int version;

    internal Transform(SceneObject owner) => Object = owner;

    public SceneObject Object { get; }

    public Vector3 LocalPosition
    {
        get => position;
        set => Change(ref position, value);
    }

    public Vector3 LocalScale
    {
        get => scale;
        set => Change(ref scale, value);
    }

    public Quaternion LocalRotation
    {
        get => rotation;
        set
        {
            euler = null;
            Change(ref rotation, value);
        }
    }

    public Vector3 LocalEuler
    {
        get => euler ??= Angles.ToEuler(rotation);
        set
        {
            LocalRotation = Angles.FromEuler(value);
            euler = Angles.Wrap(value);
        }
    }

    public Vector3 Position
    {
        get => Matrix.Translation;
        set => LocalPosition = Parent?.ToLocal(value) ?? value;
    }

    public Quaternion Rotation
    {
        get => Parent is { } parent ? parent.Rotation * rotation : rotation;
        set => LocalRotation = Parent is { } parent ? Quaternion.Inverse(parent.Rotation) * value : value;
    }

    public Vector3 Euler
    {
        get => Parent is { Rotation.IsIdentity: false } ? Angles.ToEuler(Rotation) : LocalEuler;
        set
        {
            if (Parent is { Rotation.IsIdentity: false })
                Rotation = Angles.FromEuler(value);
            else
                LocalEuler = value;
        }
    }

    public Vector3 Forward
    {
        get => Vector3.Transform(Vector3.UnitZ, Rotation);
        set
        {
            if (value.LengthSquared() > 0)
                Rotation = Angles.Facing(value);
        }
    }

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    /// <summary>The product of all local scales down to here.</summary>
    public Vector3 Scale => Parent is { } parent ? parent.Scale * scale : scale;

    /// <summary>The place among the siblings; a number beyond the ends means first or last.</summary>
    public int Index
    {
        get => Object.Family.IndexOf(Object);
        set
        {
            if (Object.Dead || value == Index)
                return;
            Object.Family.Remove(Object);
            Object.Family.Insert(Object, value);
        }
    }

    /// <summary>Turns local points into points of the world.</summary>
    public ref readonly Matrix4x4 Matrix
    {
        get
        {
            if (stale)
                Recompute();
            return ref matrix;
        }
    }

    /// <summary>Differs from the last reading when the object has moved, turned or grown in the world since.</summary>
    internal int Version
    {
        get
        {
            if (stale)
                Recompute();
            return version;
        }
    }

    private Transform? Parent => Object.Parent?.Transform;

    public void LookAt(Vector3 point) => Forward = point - Position;

    /// <summary>Moves along the world's axes, or with <paramref name="own"/> along the object's.</summary>
    public void Move(Vector3 by, bool own = false) => Position += own ? Vector3.Transform(by, Rotation) : by;

    public void TurnAround(Vector3 point, Vector3 axis, float degrees)
    {
        if (axis == Vector3.Zero)
            return;
        var turn = Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), float.DegreesToRadians(degrees));
        Position = point + Vector3.Transform(Position - point, turn);
        Rotation = Quaternion.Normalize(turn * Rotation);
    }

    public Vector3 ToWorld(Vector3 p) => Vector3.Transform(p, Matrix);

    /// <summary>An axis that is scaled to nothing, as z often is in the interface, counts as unscaled.</summary>
    public Vector3 ToLocal(Vector3 p) =>
        Divide(Vector3.Transform((Parent?.ToLocal(p) ?? p) - position, Quaternion.Conjugate(rotation)), scale);

    internal void PlaceInWorld(Vector3 worldPosition, Quaternion worldRotation, Vector3 worldScale)
    {
        Position = worldPosition;
        if (Rotation != worldRotation)
            Rotation = worldRotation;
        LocalScale = Divide(worldScale, Parent?.Scale ?? Vector3.One);
    }

    internal void CopyFrom(Transform other)
    {
        (position, scale, rotation, euler) = (other.position, other.scale, other.rotation, other.euler);
        Invalidate();
    }

    /// <summary>Below a stale transform all are stale, so the walk ends at the first one.</summary>
    internal void Invalidate()
    {
        if (stale)
            return;
        stale = true;
        foreach (var child in Object.LiveChildren)
            child.Transform.Invalidate();
    }

    private static Vector3 Divide(Vector3 v, Vector3 by) =>
        v / Vector3.ConditionalSelect(Vector3.Equals(by, Vector3.Zero), Vector3.One, by);

    private void Change<T>(ref T held, T value) where T : IEquatable<T>
    {
        if (held.Equals(value))
            return;
        held = value;
        Invalidate();
    }

    private void Recompute()
    {
        matrix = Matrix4x4.CreateScale(scale);
        if (!rotation.IsIdentity)
            matrix *= Matrix4x4.CreateFromQuaternion(rotation);
        matrix.Translation = position;
        if (Parent is { } parent)
            matrix *= parent.Matrix;
        stale = false;
        version++;
    }
}
