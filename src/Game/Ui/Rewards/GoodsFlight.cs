namespace Sixways.Game.Ui;

/// <summary>
/// Received goods fly from where they were shown to where they are kept: the stock in the bar, else the bag in town
/// (<see cref="GoodsHome"/>). Goods whose place is not on the screen stay behind. It is for the eye only: the bag has them already, and
/// nothing waits.
/// </summary>
internal static class GoodsFlight
{
    private const int MostPieces = 6, Height = 2;
    private const float Side = 54, Scatter = 46, ScatterSeconds = .16f, FlightSeconds = .36f, Stagger = .035f;
    private const float SwellSeconds = .07f, SettleSeconds = .12f;

    private static readonly Vector3 Swollen = new(1.16f), Small = new(.55f, .55f, 1);

    private static SceneObject? lastSky;

    public static bool IsOn => lastSky.Alive();

    public static void Launch(IEnumerable<KnapsackItemCtr> goods)
    {
        var ways = goods.Select(icon => (Icon: icon, Target: PlaceOf(icon.itemType))).Where(way => way.Target != null).ToArray();
        if (ways.Length == 0)
            return;
        var sky = lastSky = SceneObject.Create(nameof(GoodsFlight), UIManager.GetInstance().GetUIAnchor());
        UIManager.GetInstance().CreateTopLayer(sky, Height);
        var longest = 0f;
        foreach (var (number, (icon, target)) in ways.Index())
        {
            // A heap of coins is a handful, a single thing stays one.
            var pieces = target!.Get<Stock>() == null ? 1 : Math.Clamp(icon.itemNum, 1, MostPieces);
            for (var piece = 0; piece < pieces; piece++)
                longest = Math.Max(longest, Send(sky, icon, target, (number + piece) * Stagger, pieces > 1));
        }
        sky.Get<Panel>()!.After(longest, sky.Destroy);
    }

    /// <summary>A page has come that is to be read.</summary>
    public static void Vanish()
    {
        if (IsOn)
            lastSky!.Destroy();
    }

    /// <returns>When it has arrived.</returns>
    private static float Send(SceneObject sky, KnapsackItemCtr icon, SceneObject target, float delay, bool scatters)
    {
        var flyer = SceneObject.Create(icon.Picture, sky);
        var sprite = flyer.Add<Sprite>();
        (sprite.SpriteName, sprite.Size, sprite.Drifts) = (icon.Picture, new(Side), true);
        flyer.Transform.Position = icon.Transform.Position;
        var angle = Chance.Float(0, MathF.Tau);
        var aside = scatters ? new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0) * Chance.Float(Scatter / 2, Scatter) : Vector3.Zero;
        Motion.Sequence(
            Motion.Move(flyer, icon.Transform.Position + aside, ScatterSeconds, world: true),
            Motion.Pause(delay),
            Motion.Move(flyer, target.Transform.Position, FlightSeconds, world: true).Ease(Ease.InQuad)).Then(() => Arrive(flyer, target));
        Motion.Scale(flyer, Small, FlightSeconds).After(ScatterSeconds + delay);
        return ScatterSeconds + delay + FlightSeconds + SwellSeconds + SettleSeconds;
    }

    private static void Arrive(SceneObject flyer, SceneObject target)
    {
        flyer.Destroy();
        if (target.Alive() && target.Transform.LocalScale == Vector3.One)
            Motion.Sequence(Motion.Scale(target, Swollen, SwellSeconds), Motion.Scale(target, Vector3.One, SettleSeconds));
    }

    private static SceneObject? PlaceOf(int item)
    {
        var root = UIManager.GetInstance().GetUIAnchor();
        return (root.All<Stock>().LastOrDefault(stock => IsSeen(stock) && stock.Item == item)
            ?? (Component?)root.All<GoodsHome>().LastOrDefault(IsSeen))?.Object;
    }

    private static bool IsSeen(Component part) => part.ActiveAndEnabled && part.Object.Layer == Layers.UI;
}

/// <summary>Marks what all goods fly to that have no stock on the screen: the bag.</summary>
public sealed class GoodsHome : Component;
