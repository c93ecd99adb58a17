namespace Sixways.Game.Battle;

/// <summary>Passes the contacts of its object's trigger box on to another object, whether or not that one listens.</summary>
public sealed class TriggerEventSender : Component
{
    public SceneObject? target;

    protected override void OnContact(HitBox other, Contact contact)
    {
        if (target.Alive() && target != Object)
            target.TellContact(other, contact);
    }
}
