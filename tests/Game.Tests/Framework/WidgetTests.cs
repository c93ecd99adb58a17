/*
 * Tests how GameUtil and WidgetRenderQueueModifier dress up a widget: red dots, grey buttons,
 * effects and item frames. The tests share the shape of one sprite under the interface's root,
 * newly made for each case, and helpers are called twice where a repeated call must not add or
 * spoil something.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Framework;

public sealed class WidgetTests : HeadlessTest
{
    private readonly Sprite sprite = SceneObject.Create("sprite", Interface.EnsureRoot()).Add<Sprite>();

    [Fact]
    public void ARedDotIsMadeOnceOnTheCornerAndKeepsItsSize()
    {
        // A sprite of 100 by 60 has its corner at 50, 30, and the dot sits 6 inside it on both
        // axes. The second call hides the dot but names no size, so the mark of the first must
        // remain chosen. The search includes hidden objects, since the dot is off by then.
        sprite.Size = new(100, 60);
        var dot = GameUtil.SetRedPoint(sprite.Object, true, true, redType.size_36)!;
        Assert.Same(dot, GameUtil.SetRedPoint(sprite.Object, false, true));
        Assert.Equal((44, 24, false), (dot.Transform.LocalPosition.X, dot.Transform.LocalPosition.Y, dot.Active));
        Assert.Equal([false, true], dot.Children.Select(mark => mark.Active));
        Assert.Single(dot.All<ScaleTween>(hidden: true));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AGreyButtonTakesNoTouchAndKeepsTheColoursOfItsCoin(bool isGray)
    {
        var box = sprite.Object.Add<HitBox>();
        var coin = SceneObject.Create("coin", sprite.Object).Add<Sprite>();
        GameUtil.SetCostIcon(coin, 10001);
        // The opposite state is set first, so the wanted one has to undo it, both on the way to
        // grey and back.
        GameUtil.SetButtonState(sprite.Object, 1, !isGray);
        GameUtil.SetButtonState(sprite.Object, 1, isGray);
        Assert.Equal((isGray, !isGray, false), (sprite.Grey, box.Enabled, coin.Grey));
    }

    [Fact]
    public void AnEffectTakesItsPlaceAboveAWidget()
    {
        var effect = SceneObject.Create("effect", sprite.Object);
        WidgetRenderQueueModifier.AddIfNull(effect, sprite, 2);
        // The second call returns null and leaves the first modifier alone, so the effect ends 2
        // above the sprite and not 5.
        Assert.Null(WidgetRenderQueueModifier.AddIfNull(effect, sprite, 5));
        App.Step(2);
        Assert.Equal(Place.Above(sprite, 2), effect.Place);
    }

    [Fact]
    public void FragmentsGetADiamondAndAMissingBadgeShowsNothing()
    {
        // The frame's name depends on the quality of the first fragment in the table. A badge with
        // number 0 has no picture and gets the sprite name "null".
        var fragment = Tables.Load<GameConfigItem>().Root.First(GameUtil.IsDebris);
        GameUtil.SetItemQualityBgById(sprite, fragment.Id);
        Assert.Equal($"frame_piece_{fragment.Quality}", sprite.SpriteName);
        GameUtil.SetIcon(sprite, SocietyLogoType.SocietyBadgeIcon, 0, isIcon: true);
        Assert.Equal("null", sprite.SpriteName);
    }
}
