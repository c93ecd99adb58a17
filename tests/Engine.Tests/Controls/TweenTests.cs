/*
 * Checks the two ways of animating an object: tween components, set up in markup or by code, and
 * motions started through the Motion calls. Most tests step the application in quarter-second
 * frames and compare the rounded x positions with a string of expected numbers. The first frame of
 * an animation shows its start and time counts from the second, so a one-second run needs five
 * frames to reach its end. Endings are counted in a shared field, which reveals both missing and
 * repeated calls.
 */
namespace Sixways.Engine.Tests.Controls;

public class TweenTests : ControlTest
{
    private static readonly Vector3 Far = new(100, 0, 0);

    private readonly SceneObject thing;
    /// <summary>
    /// Grows by one per call of CountEnd, and by ten where a test has to tell the end of a sequence
    /// from the end of its part.
    /// </summary>
    private int ends;

    public TweenTests() => thing = SceneObject.Create("thing");

    /// <summary>The x of an object in each of so many frames, a quarter of a second apart.</summary>
    private string Way(SceneObject o, int frames) => string.Join(' ', Enumerable.Range(0, frames).Select(_ =>
    {
        App.Step(1, .25f);
        // Adding 0 turns a negative zero, which rounding can leave and which would print as "-0",
        // into a plain 0.
        return MathF.Round(o.Transform.LocalPosition.X) + 0;
    }));

    /// <summary>
    /// With 0.625 seconds the elapsed 0.75 lies 0.125 into the second round and gives 20, while
    /// 1.25, the exact end of a round, shows 100 and not 0. EaseIn squares the time: 0.25 gives
    /// 6.25, shown as 6. A curve may end where it began, and zero seconds stand at the goal from
    /// the first frame.
    /// </summary>
    [Theory]
    [InlineData("", "0 25 50 75 100 100 100")]
    [InlineData("delay='0.5'", "0 0 0 25 50 75 100")]
    [InlineData("style='Loop' seconds='0.625'", "0 40 80 20 60 100 40")]
    [InlineData("style='PingPong'", "0 25 50 75 100 75 50")]
    [InlineData("curve='EaseIn'", "0 6 25 56 100 100 100")]
    [InlineData("curve='0,0; 0.5,1; 1,0'", "0 50 100 50 0 0 0")]
    [InlineData("seconds='0'", "100 100 100 100 100 100 100")]
    public void ATemplatesTweenPlays(string settings, string way) => Assert.Equal(way, Way(Make($"<MoveTween to='100,0' {settings}/>"), 7));

    [Fact]
    public void ATweenTurnsBackFromWhereItStandsAndTellsAHandlerOnce()
    {
        var tween = Tween.Of<MoveTween>(thing);
        tween.To = Far;
        tween.Finished += CountEnd;
        // The same handler is added twice on purpose; the count of 1 below shows that it is told
        // once.
        tween.Finished += CountEnd;
        Assert.Equal("0 25 50", Way(thing, 3));
        tween.PlayBack();
        Assert.Equal("25 0 0", Way(thing, 3));
        Assert.Equal(1, ends);
        // ToStart only places the object. Had it started playing, the second frame would show 25.
        tween.ToStart();
        Assert.Equal("0 0", Way(thing, 2));
    }

    [Theory]
    [InlineData("", false, "0 25")]
    [InlineData("", true, "100 100")]
    [InlineData("enabled='false'", false, "0 0")]
    public void ATweenPlaysAgainWithItsObjectUnlessCodeDrivesIt(string settings, bool driven, string way)
    {
        var moved = Make($"<MoveTween to='100,0' {settings}/>", thing);
        if (driven)
            moved.Get<Tween>()!.Play();
        // Six frames are enough for a one-second tween to finish, so a later 0 can only come from
        // a fresh start.
        Way(moved, 6);
        // Switching the parent off and on restarts a tween that played by itself. One started
        // through Play stays at its end, and a disabled one never moves.
        thing.Active = false;
        thing.Active = true;
        Assert.Equal(way, Way(moved, 2));
    }

    /// <summary>
    /// Two hops in one second take half a second each, so the peaks lie at 0.25 and 0.75. The x
    /// advances evenly, unlike a Move, which slows down towards its end.
    /// </summary>
    [Fact]
    public void AJumpHopsAtAnEvenPaceAndLands()
    {
        Motion.Jump(thing, Far, 1, height: 10, hops: 2);
        foreach (var place in new Vector2[] { new(0, 0), new(25, 10), new(50, 0), new(75, 10), new(100, 0) })
        {
            App.Step(1, .25f);
            Assert.Equal(place, PlaceOf(thing));
        }
    }

    /// <summary>
    /// From 350 to 30 the way is +40 and its middle 370, that is 10. Turns of 360 or more are not
    /// shortened: -450 is halfway at -225, which reads as 135.
    /// </summary>
    [Theory]
    [InlineData(350, 30, 10)]
    [InlineData(10, 330, 350)]
    [InlineData(0, 360, 180)]
    [InlineData(0, -450, 135)]
    public void ATurnTakesTheShortWayUnlessItIsAWholeOne(float from, float to, float halfway)
    {
        thing.Transform.LocalEuler = new(0, 0, from);
        Motion.Turn(thing, new(0, 0, to), 1).Ease(Ease.Linear);
        // The first of the two frames shows the start, so the second stands at half of the second.
        App.Step(2, .5f);
        Assert.Equal(halfway, thing.Transform.LocalEuler.Z, tolerance: .01);
    }

    [Fact]
    public void ATintReachesWidgetsAndRenderers()
    {
        var (widget, renderer) = (Make("<Sprite colour='FF0000'/>").Get<Sprite>()!, thing.Add<MeshRenderer>());
        Motion.Tint(widget.Object, Colour.Blue, 1).Ease(Ease.Linear);
        Motion.Tint(thing, Colour.Black, 1).Ease(Ease.Linear);
        App.Step(2, .5f);
        Assert.Equal((new Colour(.5f, 0, .5f), Colour.Grey), (widget.Colour, renderer.Tint));
    }

    [Fact]
    public void MotionsEaseOutAndFollowTheirObjectsTime()
    {
        thing.Time = TimeKind.Game;
        Motion.Move(thing, Far, 1).Then(CountEnd);
        Motion.Height(thing, 8, 1).In(TimeKind.Real);
        // A scale of 0 stops the move, which follows the object's Game time, while the height set
        // to Real time runs to its end.
        Clock.Scale = 0;
        Assert.Equal("0 0 0 0 0", Way(thing, 5));
        Clock.Scale = 1;
        Assert.Equal(8, thing.Transform.LocalPosition.Y);
        // The default ease is 1-(1-t)², so a quarter of the time gives 43.75, shown as 44. No
        // start frame appears here because it passed while the clock stood still.
        Assert.Equal("44 75 94 100 100", Way(thing, 5));
        Assert.Equal(1, ends);
    }

    [Fact]
    public void ASequenceLoopsAndALongFrameSkipsNoStep()
    {
        var away = Motion.Move(thing, Far, .5f).Ease(Ease.Linear).Then(CountEnd);
        // One round lasts 0.5 + 0.25 + 0.25 seconds.
        Motion.Sequence(away, Motion.Pause(.25f), Motion.Move(thing, default, .25f)).Loop(3).Then(() => ends += 10);
        Assert.Equal("0 50 100 100 0 50", Way(thing, 6));
        // The long frame leads from 1.25 to 2.25 and passes the second outward end at 1.5, which
        // raises the count to 2.
        App.Step(1, 1);
        Assert.Equal(2, ends);
        App.Step(1, 5);
        // The last frame jumps over the whole third round: its outward end makes 3, and the
        // sequence's own end adds 10 once.
        Assert.Equal((13, 0), (ends, thing.Transform.LocalPosition.X));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(float.PositiveInfinity)]
    [InlineData(float.NaN)]
    public void AMotionWithoutALengthGoesToItsEnd(float seconds)
    {
        // An endless loop of zero length could never leave its frame, so such a motion ends once
        // in spite of Loop.
        Motion.Move(thing, Far, seconds).Loop().Then(CountEnd);
        Assert.Equal(("100 100", 1), (Way(thing, 2), ends));
    }

    [Fact]
    public void StopAndDeathEndAMotionWithoutAWord()
    {
        var doomed = SceneObject.Create("doomed");
        Motion.Sequence(Motion.Pause(.5f), Motion.Fade(doomed, 0, .5f)).Then(CountEnd);
        Motion.Move(thing, Far, 1).Then(CountEnd);
        Way(thing, 2);
        doomed.Destroy();
        thing.StopMotions();
        // Four more frames pass the time at which both would have finished, so a count of 0 means
        // they were dropped and not merely late.
        Assert.Equal(("44 44 44 44", 0), (Way(thing, 4), ends));
    }

    private void CountEnd() => ends++;
}
