namespace Sixways.Game.Tools;

/// <summary>The mark of one thing on the map: a ring with its number, and a fan towards where it faces.</summary>
public sealed class MapObjectCtrl : Component
{
    private const float RingSize = 0.75f, FanSize = 1.1f, TextAbove = 1.4f, LyingDown = 90, TowardsCamera = 50;

    /// <summary>The angles of what lies on the ground.</summary>
    public static readonly Vector3 Lying = new(LyingDown, 0, 0);

    private GroundMark ring = null!, fan = null!;
    private SceneText number = null!;

    public static MapObjectCtrl Create(SceneObject parent) => SceneObject.Create(nameof(MapObjectCtrl), parent).Add<MapObjectCtrl>();

    public void Show(int index, Vector3 place, float? turn, Colour colour)
    {
        Object.Active = true;
        Transform.LocalPosition = place;
        number.Text = $"{index + 1}";
        (ring.Tint, fan.Tint, fan.Object.Active) = (colour, colour, turn is not null);
        // The fan opens towards +x from its left edge, and a turn of 0 looks along +z.
        var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(turn ?? 0));
        fan.Transform.LocalPosition = FanSize * new Vector3(sine, 0, cosine);
        fan.Transform.LocalEuler = new(LyingDown, (turn ?? 0) - 90, 0);
    }

    protected override void OnCreated()
    {
        ring = Lay<GroundMark>(nameof(ring), new(RingSize));
        ring.Shape = MarkShape.Ring;
        ring.Material.Set(Material.CutRate, 1);
        fan = Lay<GroundMark>(nameof(fan), new(FanSize));
        fan.Shape = MarkShape.Sector;
        number = Lay<SceneText>(nameof(number), Vector3.One);
        (number.Height, number.Transform.LocalPosition, number.Transform.LocalEuler) =
            (1.1f, new(0, TextAbove, 0), new(TowardsCamera, 0, 0));
    }

    private T Lay<T>(string name, Vector3 size) where T : Component, new()
    {
        var part = SceneObject.Create(name, Object);
        (part.Transform.LocalEuler, part.Transform.LocalScale) = (Lying, size);
        return part.Add<T>();
    }
}
