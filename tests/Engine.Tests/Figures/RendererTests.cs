/*
 * Creates packaged effects, figures and a battle stage in a headless application and checks what
 * their renderers report. The particle tests step frames and look at IsPlaying, while the camera
 * tests project points of the field to the screen. Nothing is compared as a picture; the results
 * are states, material values and positions.
 */
namespace Sixways.Engine.Tests.Figures;

public sealed class RendererTests : IDisposable
{
    private readonly Application app = Application.Headless();

    public void Dispose() => app.Dispose();

    [Fact]
    public void AnEffectEndsAndStartsAgainWhenItIsSwitchedOn()
    {
        var effect = Create("Effect/fx/blast_fire");
        app.Step(150);
        // The effect must have run out by itself first, or its playing after the switch would not
        // prove a new start.
        Assert.False(effect.Below<Particles>()!.IsPlaying);
        effect.Active = false;
        effect.Active = true;
        app.Step(20);
        Assert.True(effect.Below<Particles>()!.IsPlaying);
    }

    [Fact]
    public void AnEffectWithALeadIsAheadOfOneThatBeginsNow()
    {
        var (now, ahead) = (Create("Effect/fx/hit_red"), Create("Effect/fx/hit_red"));
        // A negative delay puts the effect 0.2 s ahead, so after the same 20 frames it has ended
        // while its twin still plays.
        ahead.Below<Particles>()!.Delay = -0.2f;
        app.Step(20);
        Assert.Equal((true, false), (now.Below<Particles>()!.IsPlaying, ahead.Below<Particles>()!.IsPlaying));
    }

    [Fact]
    public void EffectsStandStillWithTheBattleUnlessTheyRunOnRealTime()
    {
        var (inBattle, inAim) = (Create("Effect/fx/hit_red"), Create("Effect/fx/hit_red"));
        inBattle.Time = inAim.Time = TimeKind.Game;
        // Both objects are on game time, but the particles' own setting takes precedence over that
        // of their object. With the clock's scale at 0, only these run to their end.
        inAim.Below<Particles>()!.Time = TimeKind.Real;
        Clock.Scale = 0;
        app.Step(100);
        Assert.Equal((true, false), (inBattle.Below<Particles>()!.IsPlaying, inAim.Below<Particles>()!.IsPlaying));
    }

    [Fact]
    public void ASharedMaterialChangesAllOfOneFigureAndAnOwnOneNobodyElse()
    {
        Model Make(string path) => Create(path).Below<Model>()!;

        var (one, twin, stranger) =
            (Make("ModelPrefabs/Monster/1010"), Make("ModelPrefabs/Monster/1010"), Make("ModelPrefabs/Monster/1011"));
        // The shared value reaches one and twin. Setting Material then gives one a value of its
        // own, 0.1, which the copy takes over; the later 0.2 stays with one alone. The stranger
        // comes from another template and keeps 1.
        one.SharedMaterial.Set(Material.Alpha, 0.5f);
        one.Material.Set(Material.Alpha, 0.1f);
        var copy = one.Object.Copy().Get<Model>()!;
        one.Material.Set(Material.Alpha, 0.2f);
        Assert.Equal([0.2f, 0.1f, 0.5f, 1], new[] { one, copy, twin, stranger }.Select(model => model.Material.Get(Material.Alpha).X));
    }

    [Fact]
    public void AnUnknownRecipeIsLoggedOnceAndTheGameGoesOn()
    {
        SceneObject.Create("a").Add<Particles>().Recipe = "nothing";
        // Three frames give the missing recipe three chances to be reported, yet Single allows one
        // entry.
        app.Step(3);
        Assert.Contains("no effect 'nothing'", Assert.Single(app.Errors));
        app.Errors.Clear();
    }

    [Fact]
    public void ARayThroughWhereAPointShowsHitsTheGroundThere()
    {
        Create("Stage/BattleStage");
        var point = new Vector3(9, 0, -5);
        var shown = Camera.Main!.WorldToScreen(point);
        // Makes sure the point is shown well to the right, since near the middle of the screen a
        // wrong projection could go unnoticed.
        Assert.InRange(shown.X, Screen.Width * 0.75f, Screen.Width);
        var hit = Physics.Ray(Camera.Main.Ray(shown.AsVector2()), 250, "MapGround");
        Assert.True(Vector3.Distance(point, hit!.Value.Point) < 0.01f);
    }

    /// <summary>A short lens would let towers fall outwards there.</summary>
    [Fact]
    public void TowersStandUprightUpToTheEdgesOfABattlefield()
    {
        Create("Stage/BattleStage");
        foreach (var place in (Vector3[])[new(-15, 0, 7), new(15, 0, 7), new(-15, 0, -7), new(15, 0, -7)])
        {
            var (foot, top) = (Camera.Main!.WorldToScreen(place), Camera.Main.WorldToScreen(place + 5 * Vector3.UnitY));
            // The lean is the sideways shift for each unit of height on the screen: a tower 100
            // pixels tall may shift by 20 at most.
            Assert.InRange(MathF.Abs((top.X - foot.X) / (top.Y - foot.Y)), 0, 0.2f);
        }
    }

    /// <summary>Who begins to aim turns round at the end of a frame, and would not be seen in it.</summary>
    [Fact]
    public void APaintedHeroWhoTurnsLateInAFrameStillStandsUpright()
    {
        Create("Stage/BattleStage");
        var hero = Create("ModelPrefabs/Hero/7018").Below<Model>()!;
        app.Step();
        var head = hero.Seen(2 * Vector3.UnitY);
        // No frame is stepped after this turn, so Seen has to take the new rotation into account
        // by itself. The point lies on the axis of the turn, so the turn alone does not move it; a
        // lean kept from the old heading would.
        hero.Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, 2) * hero.Transform.Rotation;
        Assert.Equal(0, Vector3.Distance(head, hero.Seen(2 * Vector3.UnitY)), .01f);
    }

    private static SceneObject Create(string path) => Resources.Load<Template>(path)!.Create();
}
