/*
 * Steps the game by hand and checks in which passes the timers of ClockTimer and FrameTimer fire.
 * Passes raises the counter and then runs one frame of 0.25 seconds unless told otherwise; Fire
 * writes the counter into firedIn, so expected lists are pass numbers. Quarter seconds are exact
 * in binary, so a delay of 1 is reached in exactly four passes.
 */
namespace Sixways.Game.Tests.Framework;

public sealed class TimerTests : HeadlessTest
{
    private readonly SceneObject owner = SceneObject.Create("owner");
    private readonly List<int> firedIn = [];
    private int pass;

    public TimerTests()
    {
        // Both modules are fetched and given one step before counting begins, so that pass 1 is
        // the first to count towards a delay.
        TimerModule.GetInstance();
        FrameTimerModule.GetInstance();
        App.Step();
    }

    [Fact]
    public void ALongFrameFiresOnceAndItsRestCountsOn()
    {
        // Firings are due at 1 second and then each half second, so in passes 4 and 6. Pass 7
        // brings 1.25 seconds but fires once and takes off one interval, which leaves 0.75. Passes
        // 8, 9 and 10 each add 0.25 and take off 0.5, and the debt is gone by pass 11.
        ClockTimer.AddFixed(owner, Fire, 1, 0.5f);
        Passes(6);
        Passes(1, 1.25f);
        Passes(4);
        Assert.Equal([4, 6, 7, 8, 9, 10], firedIn);
    }

    /// <summary>
    /// The second adding comes after pass 5. With the same values the full second is waited again,
    /// until pass 9, whether or not the timer was removed. An interval of 0.75 gives pass 8 and
    /// then 11, and a once timer of 0.5 gives pass 7 only.
    /// </summary>
    [Theory]
    [InlineData(false, 1f, 0.5f, false, new[] { 9, 11, 13 })]
    [InlineData(false, 1f, 0.75f, false, new[] { 8, 11 })]
    [InlineData(false, 0.5f, 0f, true, new[] { 7 })]
    [InlineData(true, 1f, 0.5f, false, new[] { 9, 11, 13 })]
    public void AddingAgainRearms(bool removedFirst, float delay, float interval, bool once, int[] expected)
    {
        ClockTimer.AddFixed(owner, Fire, 1, 0.5f);
        Passes(5);
        firedIn.Clear();
        if (removedFirst)
            ClockTimer.Remove(owner, Fire);
        ClockTimer.AddFixed(owner, Fire, delay, interval, once);
        Passes(8);
        Assert.Equal(expected, firedIn);
    }

    /// <summary>
    /// The timer adds itself from inside its own callback. The new one must neither fire in the
    /// same pass nor inherit time, so two passes lie between firings.
    /// </summary>
    [Fact]
    public void AOnceTimerThatAddsItselfWaitsItsFullDelay()
    {
        ClockTimer.AddFixed(owner, FireAndReturn, 0.5f);
        Passes(7);
        Assert.Equal([2, 4, 6], firedIn);
    }

    /// <summary>
    /// Four timers are due in the first pass and run from the last added to the first: 3, the one
    /// that throws, the one whose owner is destroyed, then 1. The failure is logged once and the
    /// dead owner's timer is skipped.
    /// </summary>
    [Fact]
    public void TheNewestFiresFirstAndAFailureOrADeadOwnerStopsNobody()
    {
        var closed = SceneObject.Create("closed");
        ClockTimer.AddFixed(owner, () => firedIn.Add(1), 0);
        ClockTimer.AddFixed(closed, () => firedIn.Add(2), 0);
        ClockTimer.AddFixed(owner, () => throw new InvalidOperationException("broken"), 0);
        ClockTimer.AddFixed(owner, () => firedIn.Add(3), 0);
        closed.Destroy();
        Passes(3);
        Assert.Equal([3, 1], firedIn);
        Assert.Single(App.Errors);
        ExpectErrors("broken");
    }

    [Fact]
    public void FrameTimersCountFramesInFrozenTimeAndAdditionsSkipNobody()
    {
        // With the clock's scale at 0 the ClockTimer gets no time; had it fired, further numbers
        // would stand in the list. The endless frame timer adds another in each frame, while Fire
        // still comes at frames 3 and 6, its two times.
        Clock.Scale = 0;
        ClockTimer.AddFixed(owner, Fire, 0.25f);
        FrameTimer.Add(owner, () => FrameTimer.Add(owner, () => { }, 1, 1), 1, -1);
        FrameTimer.Add(owner, Fire, 3, 2);
        Passes(10);
        Assert.Equal([3, 6], firedIn);
    }

    /// <summary>
    /// Fire is due in each pass, RemoveAll in pass 2. The newest runs first, so RemoveAll comes
    /// before Fire there, and the list must stay at pass 1 although Fire was due too.
    /// </summary>
    [Fact]
    public void RemovingAllInsideAPassEndsIt()
    {
        ClockTimer.AddFixed(owner, Fire, 0, 0);
        ClockTimer.AddFixed(owner, TimerModule.GetInstance().RemoveAll, 0.5f);
        Passes(4);
        Assert.Equal([1], firedIn);
    }

    private void Fire() => firedIn.Add(pass);

    private void FireAndReturn()
    {
        Fire();
        ClockTimer.AddFixed(owner, FireAndReturn, 0.5f);
    }

    private void Passes(int count, float seconds = 0.25f)
    {
        for (var done = 0; done < count; done++)
        {
            pass++;
            App.Step(1, seconds);
        }
    }
}
