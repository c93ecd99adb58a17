namespace Sixways.Game.Hero;

/// <summary>One thing among those that the trunk has held. Heroes are larger, and what is rare stands in its own light.</summary>
public sealed class CallAltarRewardItem : Component
{
    private const int BrightQuality = 4;
    private const float HeroScale = 1.25f, PopSeconds = .22f;

    private Burst burst = null!;
    private KnapsackItemCtr icon = null!;
    private Badge newObj = null!;

    public void Show(DrawnThing drawn, Vector2 place)
    {
        Object.Active = true;
        Transform.LocalPosition = new(place, 0);
        burst.Object.Active = drawn.IsNew || drawn.Quality >= BrightQuality;
        burst.Quality = drawn.Quality;
        newObj.Object.Active = drawn.IsNew;
        icon.Init(drawn.Item, drawn.Count, drawn.IsNew ? HeroScale : 1);
        icon.SetNameLab();
        Object.StopMotions();
        Transform.LocalScale = Vector3.Zero;
        Motion.Scale(Object, Vector3.One, PopSeconds).Ease(Ease.OutBack);
    }
}
