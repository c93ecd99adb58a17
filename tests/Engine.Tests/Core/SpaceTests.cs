/*
 * Checks the geometry of the world: angles, parenting, the camera's view and physics queries. The
 * expected values are worked out by hand from simple placements and compared with a small
 * tolerance, since rotations leave rounding errors. The camera and physics tests belong together
 * in that a ray cast through a screen point has to meet the object drawn there.
 */
namespace Sixways.Engine.Tests.Core;

public class SpaceTests : EngineTest
{
    [Fact]
    public void AnglesTurnAsTheWorldIsLaidOut()
    {
        // Forward is +Z at rest, so a yaw of 90 looks along +X and a pitch of 90 straight down.
        // Angles are read back between 0 and 360, which makes -20 into 340.
        var t = SceneObject.Create("o").Transform;
        t.Euler = new(0, 90, 0);
        Near(Vector3.UnitX, t.Forward);
        t.Euler = new(90, 0, 0);
        Near(-Vector3.UnitY, t.Forward);
        t.Rotation = Angles.FromEuler(new(-20, 200, 35));
        Near(new(340, 200, 35), t.Euler);
        t.LookAt(new(-1, 0, 0));
        Near(new(0, 270, 0), t.Euler);
    }

    [Fact]
    public void ANewParentKeepsTheWorldOrTheLocalPlacement()
    {
        var parent = Make("""<Object at="10,0,0" turn="0,90,0" scale="2"/>""");
        var (a, b) = (Make("""<Object at="1,2,3"/>"""), SceneObject.Create("b"));
        b.Transform.LocalPosition = Vector3.UnitZ;
        // Without a second argument the object stays where it is in the world, despite the
        // parent's turn and scale.
        a.SetParent(parent);
        b.SetParent(parent, Keep.Local);
        Near(new(1, 2, 3), a.Transform.Position);
        Near(Vector3.One, a.Transform.Scale);
        Near(Vector3.UnitZ, a.Transform.Forward);
        // The local (0,0,1) is doubled to (0,0,2), turned by 90 degrees to (2,0,0) and shifted by
        // 10, which gives (12,0,0).
        Near(new(12, 0, 0), b.Transform.Position);
        parent.Transform.Move(Vector3.UnitY);
        Near(new(12, 1, 0), b.Transform.Position);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheRayThroughAScreenPointMeetsWhatIsShownThere(bool orthographic)
    {
        var camera = Make("""<Camera tag="MainCamera" at="0,20,-15" turn="50,10,0" height="30"/>""").Get<Camera>()!;
        camera.Orthographic = orthographic;
        var near = Make("""<HitBox layer="Monster" at="4,0,2" turn="0,45,0" scale="2"/>""");
        var shown = Camera.Main!.WorldToScreen(near.Transform.Position);
        // The way back needs the depth that WorldToScreen leaves in the third component.
        Near(near.Transform.Position, camera.ScreenToWorld(shown));
        Assert.True(shown.X > Screen.Width / 2);
        var ray = camera.Ray(shown.AsVector2());
        // The first box is about 27 units from the camera, so this one, 50 along the same ray,
        // lies behind it and must not be the one reported.
        Make("""<HitBox layer="Monster"/>""").Transform.Position = ray.At(50);
        Assert.Same(near, Physics.Ray(ray, 100, "Monster")?.Object);
        Assert.Null(Physics.Ray(ray, 100, "Hero"));
        // A reach of 5 ends long before the box.
        Assert.Null(Physics.Ray(ray, 5, "Monster"));
    }

    [Fact]
    public void ThePointerMeetsAFigureAsItIsSeenAndNothingElseReachesIt()
    {
        var figure = Make("""<HitBox layer="Hero" centre="0,1,0" size="1,2,1"/>""");
        var behind = Make("""<HitBox layer="Hero" at="0,0,3" centre="0,1,0" size="1,2,1"/>""");
        // Seen from so high up, whoever turns his face to the eye hides more of what is behind him.
        Make("""<Camera tag="MainCamera" at="0,20,-20" turn="45,0,0"/>""");
        Vector3 lookingDown = Vector3.Normalize(new(0, -1, 1)), up = Vector3.Normalize(new(0, 1, 1));
        // Both rays run along the view, 2 and 2.6 units up the screen from the figure's feet. The
        // first passes above the figure's own box, whose top edge is at 2 in world height, and
        // meets the one behind.
        Ray face = new(up * 2 - lookingDown * 20, lookingDown), overhead = new(up * 2.6f - lookingDown * 20, lookingDown);
        Assert.Same(behind, Physics.Ray(face, 100)?.Object);
        foreach (var seen in (SceneObject[])[figure, behind])
            seen.Get<HitBox>()!.Seen = new(1, 2.4f);
        Assert.Same(figure, Physics.Ray(face, 100)?.Object);
        Assert.Same(behind, Physics.Ray(overhead, 100)?.Object);
        // The sphere lies at 2.2, within the seen height but outside both boxes: the seen size
        // counts for rays and not for other queries.
        Assert.Empty(Physics.Sphere(up * 2.2f, 0.3f));
    }

    [Fact]
    public void ATriggerHearsWhatComesAndGoes()
    {
        Make("""<Probe name="zone"><hitBox trigger="true"/></Probe>""");
        var visitor = Make("""<HitBox at="0.9,0,0"/>""");
        // Frames as long as a physics step let the contact be noticed first as Enter and then as
        // Stay.
        App.Step(2, Clock.PhysicsStep);
        visitor.Transform.Move(Vector3.UnitX);
        App.Step(2, Clock.PhysicsStep);
        // The probe also reports its frames, which are left out here so that only the trigger's
        // messages are compared.
        Assert.Equal(["zone.Enter", "zone.Stay", "zone.Exit"],
            Heard.SkipWhile(line => line != "zone.Enter").Where(line => line != "zone.Frame"));
    }

    private static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"{actual} is not {expected}");
}
