/*
 * Runs every method marked Trap as a case of one theory, so that each order of events has its own
 * name in the results. The table Traps is filled once by reflection, Names hands its keys to
 * xUnit, and TheEngineAvoids calls the chosen method on the fresh test instance. Most traps make
 * Probes, whose lifecycle is noted in Heard as "name.Moment", let frames pass with App.Step, and
 * compare the lines. What is asserted before the first Step must have happened inside the call
 * itself.
 */
using System.Reflection;

namespace Sixways.Engine.Tests.Traps;

/// <summary>Thirty orders of events that the game relies on and that an engine easily gets wrong.</summary>
public partial class TrapTests : EngineTest
{
    /// <summary>
    /// A trap must be a private instance method without parameters or result. A public or static
    /// one would not be found, another signature would make CreateDelegate throw, and two of the
    /// same name would collide as keys. Either failure here stops all the traps, not just one.
    /// </summary>
    private static readonly Dictionary<string, Action<TrapTests>> Traps = typeof(TrapTests)
        .GetMethods(BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        .Where(method => method.IsDefined(typeof(TrapAttribute)))
        .ToDictionary(method => method.Name, method => method.CreateDelegate<Action<TrapTests>>());

    public static TheoryData<string> Names => [.. Traps.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void TheEngineAvoids(string trap) => Traps[trap](this);

    [Trap]
    private void AScreenIsReadyWhenCreateReturns()
    {
        AddTemplate("Bag", """<Probe><Probe name="part"/></Probe>""");
        Resources.Load<Template>("Bag")!.Create();
        // Children are created before their parent but activated after it. No frame has passed, so
        // all four moments lie within Create.
        Assert.Equal(["part.Created", "Bag(Clone).Created", "Bag(Clone).Activated", "part.Activated"], Heard);
    }

    [Trap]
    private void AHiddenPartIsCreatedByTheCallThatShowsIt()
    {
        var page = Make("""<Object><Probe name="page" active="false"/></Object>""").Below<Probe>(hidden: true)!;
        Probe.On("page.Created", probe => probe.Hear(probe.note));
        page.note = "filled";
        // A frame passes to show that a hidden object is not created later on its own. That leaves
        // its owner time to fill in the note, which the Created moment then reads.
        App.Step();
        Assert.Empty(Heard);
        page.Object.Active = true;
        Assert.Equal(["page.Created", "page.filled", "page.Activated"], Heard);
    }

    [Trap]
    private void InitComesBeforeStarted()
    {
        Probe.On("screen.Started", probe => probe.note += " title");
        var screen = NewProbe("screen");
        // This runs after creation and before the first frame. Had Started come within NewProbe,
        // its " title" would be overwritten and only "init" would remain.
        screen.note = "init";
        App.Step();
        Assert.Equal("init title", screen.note);
    }

    [Trap]
    private void TheFirstCreatedStartsFirst()
    {
        // The hud is made while battle is still inside its own Created, yet battle has to start
        // first.
        Probe.On("battle.Created", _ => NewProbe("hud"));
        NewProbe("battle");
        App.Step();
        Assert.Equal(["battle.Started", "hud.Started"], Heard.Where(line => line.EndsWith("Started")));
    }

    [Trap]
    private void AReplyComesAfterStartedAndInALaterFrame()
    {
        var network = SceneObject.Create("network").Add<Network>();
        // This reply is queued while Network is still emptying its inbox in frame 1. It must wait
        // for frame 2, when the screen has started and had a frame, which is why the expected line
        // ends in 2.
        Probe.On("screen.Activated", probe => network.Replies.Put(() => probe.Hear($"Reply{Clock.Frame}")));
        network.Replies.Put(() => NewProbe("screen"));
        App.Step(2);
        Assert.Equal(["screen.Created", "screen.Activated", "screen.Started", "screen.Frame", "screen.Reply2"], Heard.Take(5));
    }

    [Trap]
    private void SwitchingItselfOffNeitherLoopsNorThrows()
    {
        foreach (var moment in new[] { "a.Created", "b.Activated", "b.Deactivated" })
        {
            Probe.On(moment, probe =>
            {
                probe.Object.Active = false;
                probe.Hear("returns");
            });
        }
        NewProbe("a");
        NewProbe("b");
        App.Step();
        // An object switched off in Created is never activated, so it hears no Deactivated either.
        // Switched off in Activated, it hears Deactivated only after that handler has returned,
        // and switching it off again there changes nothing.
        Assert.Equal(["a.Created", "a.returns", "b.Created", "b.Activated", "b.returns", "b.Deactivated", "b.returns"], Heard);
    }

    [Trap]
    private void GetFindsTheComponentThatReplacedADeadOne()
    {
        var old = NewProbe("o");
        old.Destroy();
        // The arguments are evaluated from left to right, so the new component is added before Get
        // looks for one. The dead one is still waiting for the end of the frame and must be passed
        // over.
        Assert.Same(old.Object.Add<Probe>(), old.Object.Get<Probe>());
    }

    [Trap]
    private void AClosedWindowLeavesAfterTheNextHasOpened()
    {
        NewProbe("closed").Object.Destroy();
        NewProbe("next");
        App.Step();
        Assert.Equal("closed.Destroyed", Heard[^1]);
        Assert.DoesNotContain("closed.Frame", Heard);
    }

    [Trap]
    private void TheDeadAreNotCalledBack()
    {
        var screen = NewProbe("screen");
        Action<string> replies = screen.Hear;
        // A lambda has no component as its target, so Guard ties it to the screen. It then falls
        // silent with the screen, just as the method above does.
        replies += screen.Guard<string>(text => Heard.Add(text));
        screen.Object.Destroy();
        Assert.False(screen.Alive() || replies.Alive());
        // Drops the lines of the screen's own lifecycle, so that only the calls below are counted.
        // The last lambda has no owner and must still be called.
        Heard.Clear();
        (replies + (text => Heard.Add($"ownerless {text}"))).Call("reply");
        Assert.Equal(["ownerless reply"], Heard);
    }

    [Trap]
    private void ARoutinesFirstStretchRunsInsideTheCall()
    {
        var probe = NewProbe("p");
        // The first two waits are already over when they are asked for, so the routine passes both
        // inside Run and stops only at Wait.Frame. No App.Step is needed to reach "012".
        probe.Run(Steps(probe, Wait.Until(() => true), Wait.For(null), Wait.Frame));
        Assert.Equal("012", probe.note);
    }

    [Trap]
    private void RoutinesNeedAnActiveObject()
    {
        var parent = SceneObject.Create("parent");
        var probe = NewProbe("p", parent);
        var routine = probe.Run(Steps(probe, Wait.Frame))!;
        parent.Active = false;
        // An inactive object refuses the routine before its first stretch, or the note would read
        // "00". The earlier routine is ended by the hiding and does not go on when the parent
        // returns.
        Assert.Null(probe.Run(Steps(probe)));
        parent.Active = true;
        App.Step(2);
        Assert.Equal(("0", false), (probe.note, routine.Running));
    }

    [Trap]
    private void WhoWaitsGoesOnAfterAFailure()
    {
        var (failing, waiting) = (NewProbe("failing"), NewProbe("waiting"));
        // The first wait lets one frame pass, the second throws. Within that same frame the
        // routine counts as failed and the one that waits for it moves on.
        var routine = failing.Run(Steps(failing, Wait.Frame, Wait.Until(() => throw new InvalidOperationException("boom"))))!;
        waiting.Run(Steps(waiting, Wait.For(routine)));
        App.Step();
        Assert.Equal(("01", true), (waiting.note, routine.Failed));
        ExpectError("boom");
    }

    [Trap]
    private void RepeatKeepsUpWithTimeEvenWhileHidden()
    {
        var probe = NewProbe("p");
        var calls = 0;
        probe.Repeat(0.01f, 0.01f, () => calls++);
        probe.Object.Active = false;
        App.Step(2, 0.05f);
        // Two frames of 0.05 seconds hold ten intervals of 0.01, so each frame has to make up five
        // calls. Hiding the object stops its routines but not its timers.
        Assert.Equal(10, calls);
    }

    [Trap]
    private void AtScaleZeroOnlyGameTimeStandsStill()
    {
        var (toast, fighter) = (NewProbe("toast"), NewProbe("fighter", Make("""<Object time="game"/>""")));
        Clock.Scale = 0;
        foreach (var probe in new[] { toast, fighter })
        {
            probe.Run(Steps(probe, Wait.Physics, Wait.Seconds(0.2f)));
            probe.After(0.5f, () => probe.note += "!");
        }
        App.Step(60);
        // The toast runs on real time and finishes everything. The fighter inherits game time from
        // its parent: its physics wait still ends, but neither the 0.2 seconds nor the timer ever
        // pass.
        Assert.Equal(("012!", "01"), (toast.note, fighter.note));
    }

    [Trap]
    private void ALongFrameCountsInFullOnlyForTheWallClock()
    {
        FrameLoop.Run(2, limited: true, null);
        // With the limit on, a frame of two seconds counts as 0.1 for both game and real time, and
        // only the wall clock sees all of it.
        Assert.Equal((2, 0.1f, 0.1f), (Clock.WallStep, Clock.Step, Clock.RealStep));
    }

    [Trap]
    private void ATimerWithoutDelayFiresBeforeItsOwnersNextStep()
    {
        // The timer is set during the first frame and destroys its owner before the second, so
        // three steps give a single Frame line.
        Probe.On("monster.Frame", probe => probe.After(0, probe.Object.Destroy));
        NewProbe("monster");
        App.Step(3);
        Assert.Single(Heard, "monster.Frame");
    }

    [Trap]
    private void AQuickClickIsSeenHeldAndReleased()
    {
        Pointer.Feed(new(5, 5), true);
        Pointer.Feed(new(5, 5), false);
        // The sequence is lazy and each element advances the engine by a frame, so it must be
        // enumerated just once, as ToList does below. Press and release arrive before the first
        // frame, yet are spread over three.
        var seen = Enumerable.Range(0, 3).Select(_ =>
        {
            App.Step();
            return (Pointer.Pressed, Pointer.Held, Pointer.Released);
        });
        Assert.Equal([(true, true, false), (false, true, false), (false, false, true)], seen.ToList());
    }

    [Trap]
    private void LitMonstersStayTargets()
    {
        var monster = NewMonster();
        monster.Below<Model>()!.Object.Layer = "SkillEffect";
        // The query finds the hit box on the outer object, whose layer has not changed. Giving the
        // model another layer for its lighting must not take the monster out of the search.
        Assert.Same(monster, Assert.Single(Physics.Sphere(Vector3.Zero, 1, "Monster")).Object);
        Assert.True(monster.Below<Model>()!.Enabled);
    }

    [Trap]
    private void AQueryNamesTheObjectWithTheBox()
    {
        var monster = NewMonster();
        var hit = Physics.Ray(new(new(0, 10, 0), -Vector3.UnitY), 20, "Monster");
        Assert.Equal((monster, "Monster"), (hit?.Object, hit?.Object.Tag));
    }

    [Trap]
    private void AnEffectStartsAnewWhenItIsSwitchedOn()
    {
        var effect = Make("""<ClipPlayer playOnActivated="true"><clip><track set="at" keys="0: 0; 1: 8"/></clip></ClipPlayer>""");
        App.Step(1, 0.5f);
        Assert.Equal(4, effect.Transform.Position.X);
        effect.Active = false;
        effect.Active = true;
        App.Step(1, 0.25f);
        // A clip that starts again is at 0.25 seconds and gives 2. One that went on from 0.5 would
        // give 6.
        Assert.Equal(2, effect.Transform.Position.X);
    }

    [Trap]
    private void PlayCountsInTheNextLine()
    {
        var animator = NewMonster().Below<Animator>()!;
        var standing = animator.StateLength;
        animator.Play("Die");
        Assert.Equal("Die", animator.State);
        Assert.NotEqual(standing, animator.StateLength);
    }

    [Trap]
    private void AnEventAddedTwiceFiresOnceAndOnlyOnItsAnimator()
    {
        Animator[] animators = [NewMonster().Below<Animator>()!, NewMonster().Below<Animator>()!];
        Array.ForEach(animators, animator => animator.Object.Add<Probe>());
        animators[0].AddEvent("Die", 0.1f, "Hear(cast)");
        animators[0].AddEvent("Die", 0.1f, "Hear(cast)");
        // Both animators use the same clip set and play the same state, so an event stored with
        // the shared clips would be heard from the second one too.
        Array.ForEach(animators, animator => animator.Play("Die"));
        App.Step(30);
        Assert.Single(Heard, line => line.EndsWith(".cast"));
    }

    private static SceneObject NewMonster() => Make("""
        <Object layer="Monster" tag="Monster" time="game">
          <hitBox centre="0,0.7,0" size="1,1.4,1.2"/>
          <animator clipSet="muddle"/>
          <Model name="body" layer="Default" recipe="muddle"/>
        </Object>
        """);

    /// <summary>Notes the number of each stretch that runs.</summary>
    private static IEnumerator<Wait> Steps(Probe probe, params Wait[] waits)
    {
        // Adding a number to the note appends its digits. A routine that passes two waits leaves
        // "012", and an empty note means that it never began.
        probe.note += 0;
        foreach (var (index, wait) in waits.Index())
        {
            yield return wait;
            probe.note += index + 1;
        }
    }

    [AttributeUsage(AttributeTargets.Method)]
    private sealed class TrapAttribute : Attribute;

    [RunsIn(Stage.HandOff)]
    private sealed class Network : Component
    {
        public Inbox<Action> Replies { get; } = new();

        /// <summary>
        /// Empties the inbox in the HandOff stage. A reply may create objects or queue further
        /// replies while this loop runs.
        /// </summary>
        protected override void OnFrame()
        {
            while (Replies.Take(out var reply))
                reply();
        }
    }
}
