/*
 * Steps a headless scene by hand to check two components: a follower that trails a target, and a
 * trigger volume that hands its contacts to a listener on another object.
 */
namespace Sixways.Game.Tests.Battle.Fight;

/// <summary>The components that a map or an effect may carry.</summary>
public sealed class PropTests : HeadlessTest
{
    [Fact]
    public void AFollowerComesToRestBehindItsTargetAndLooksAtIt()
    {
        var (target, follower) = (SceneObject.Create("target").Transform, TargetFollower.Get(SceneObject.Create("follower")));
        (target.Position, target.Forward, follower.height) = (new(5, 0, 0), Vector3.UnitX, 0);

        follower.SetFollowTarget(target);
        App.Step(180);
        // The target goes before the last steps, so the follower has to keep its place and facing
        // without one.
        target.Object.Destroy();
        App.Step(10);

        // The target stands at x = 5 and faces +X, so x = 3 is two units behind it.
        Assert.Equal(0, Vector3.Distance(new(3, 0, 0), follower.Transform.Position), 0.01f);
        Assert.Equal(1, follower.Transform.Forward.X, 0.01f);
    }

    [Fact]
    public void ASenderPassesItsContactsOn()
    {
        var (volume, visitor) = (SceneObject.Create("volume").Add<HitBox>(), SceneObject.Create("visitor").Add<HitBox>());
        var listener = SceneObject.Create("listener").Add<Listener>();
        (volume.Trigger, volume.Size, visitor.Size) = (true, Vector3.One, Vector3.One);
        volume.Object.Add<TriggerEventSender>().target = listener.Object;

        App.Step(3);
        visitor.Transform.Position = new(9, 0, 0);
        App.Step(2);

        // Stay may be heard on several steps; Distinct keeps the first of each kind in the order
        // heard.
        Assert.Equal([Contact.Enter, Contact.Stay, Contact.Exit], listener.Heard.Distinct());
    }

    private sealed class Listener : Component
    {
        public List<Contact> Heard { get; } = [];

        protected override void OnContact(HitBox other, Contact contact) => Heard.Add(contact);
    }
}
