/*
 * Plays clips on heroes made from a template, steps a headless application by hand and checks the
 * state, events and pose that result. Hero() supplies the figures and puts them on game time.
 * Caster is added to a figure so that an animator event can name one of its methods: Count tallies
 * the calls, Hold puts the animator back on game time.
 */
namespace Sixways.Engine.Tests.Figures;

public sealed class AnimatorTests : IDisposable
{
    private const string Joss = "ModelPrefabs/Hero/7018";

    private readonly Application app = Application.Headless();

    public void Dispose() => app.Dispose();

    [Theory]
    [InlineData("Walk", "Walk")]
    [InlineData("Leisure", "Leisure")]
    [InlineData("Dizzy", "Dizzy")]
    [InlineData("Die", "Die")]
    [InlineData("Jump", "Stand")]
    [InlineData("Skill_3", "Stand")]
    public void AStateLoopsStaysOrReturnsToStand(string state, string afterwards)
    {
        var animator = Hero().Get<Animator>()!;
        animator.Play(state);
        // The two steps straddle the clip's end: 0.01 s before it the played state must still be
        // there, and 0.01 s after it only those that loop or stay may be.
        app.Step(1, animator.StateLength - 0.01f);
        Assert.Equal(state, animator.State);
        app.Step(1, 0.02f);
        Assert.Equal(afterwards, animator.State);
    }

    [Fact]
    public void PlayCountsAtOnceAndAnUnknownStateChangesNothing()
    {
        var animator = Hero().Get<Animator>()!;
        animator.Play("Skill_2");
        animator.Play("Somersault");
        Assert.Equal(("Skill_2", 1.1f), (animator.State, animator.StateLength));
        Assert.DoesNotContain("Hold", animator.Clips);
    }

    [Fact]
    public void AnEventAddedTwiceFiresOnceAndOnlyOnItsOwnHero()
    {
        var (armed, other) = (Hero().Add<Caster>(), Hero().Add<Caster>());
        armed.Animator.AddEvent("Skill_3", 0.3f, nameof(Caster.Count));
        armed.Animator.AddEvent("Skill_3", 0.3f, nameof(Caster.Count));
        armed.Animator.Play("Skill_3");
        other.Animator.Play("Skill_3");
        app.Step(120);
        Assert.Equal((1, 0), (armed.Heard, other.Heard));
    }

    [Fact]
    public void AnEventOfALoopFiresInEveryRound()
    {
        var caster = Hero().Add<Caster>();
        caster.Animator.AddEvent("Walk", 0, nameof(Caster.Count));
        caster.Animator.Play("Walk");
        // 25 steps of a tenth make 2.5 rounds, so an event at 0 is due at the start of rounds one,
        // two and three. Ending in mid-round keeps rounding errors from changing the count.
        app.Step(25, caster.Animator.StateLength / 10);
        Assert.Equal(3, caster.Heard);
    }

    [Fact]
    public void AnAimedCastRunsOnRealTimeUntilItsEventHoldsThePose()
    {
        var caster = Hero().Add<Caster>();
        var weapon = caster.Object.Find("weapon")!.Transform;
        var atRest = weapon.Position;
        // Game time stands still from here, so the clip moves only because its animator is on real
        // time. At 0.4 s Hold puts it back on game time, which freezes the pose.
        Clock.Scale = 0;
        caster.Animator.Time = TimeKind.Real;
        caster.Animator.AddEvent("Skill_3", 0.4f, nameof(Caster.Hold));
        caster.Animator.Play("Skill_3");
        app.Step(30);
        var held = weapon.Position;
        app.Step(200);
        Assert.Equal(("Skill_3", held), (caster.Animator.State, weapon.Position));
        // Without this, a clip that had never moved would pass as a held one.
        Assert.True(Vector3.Distance(atRest, held) > 0.2f);
    }

    [Fact]
    public void APooledFigureComesBackStanding()
    {
        var hero = Hero();
        hero.Get<Animator>()!.Play("Die");
        app.Step(100);
        var fallen = hero.Find("head")!.Transform.Position.Y;
        hero.Active = false;
        hero.Active = true;
        // No frame is stepped after the switch, so both state and bones must be reset by the
        // activation itself.
        Assert.Equal("Stand", hero.Get<Animator>()!.State);
        Assert.True(hero.Find("head")!.Transform.Position.Y > fallen + 0.1f);
    }

    [Fact]
    public void TheWeaponIsInTheRightHandAndACopyHasItsOwnHangPoints()
    {
        var hero = Hero();
        var copy = hero.Copy();
        // Half a turn takes the copy's right hand to negative X. Hang points shared with the
        // original could not be on both sides at once.
        copy.Transform.Euler = new(0, 180, 0);
        app.Step();
        Assert.True(hero.Find("hand")!.Transform.Position.X > 0.1f);
        Assert.True(copy.Find("hand")!.Transform.Position.X < -0.1f);
        Assert.Equal(hero.Child("body")!.Children.Count, copy.Child("body")!.Children.Count);
    }

    private static SceneObject Hero()
    {
        var hero = Resources.Load<Template>(Joss)!.Create();
        hero.Time = TimeKind.Game;
        return hero;
    }

    private sealed class Caster : Component
    {
        public int Heard { get; private set; }
        public Animator Animator => Object.Get<Animator>()!;

        public void Count() => Heard++;

        public void Hold() => Animator.Time = TimeKind.Game;
    }
}
