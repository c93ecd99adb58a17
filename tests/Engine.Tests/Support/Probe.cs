/*
 * Turns a component's callbacks into a list of "object.Callback" entries that tests can compare.
 * Each override passes its name to Hear, which notes it and runs the action set with On, if there
 * is one. List and actions are kept per application.
 */
namespace Sixways.Engine.Tests.Support;

/// <summary>Writes down its callbacks, and does what a test hangs on them.</summary>
public class Probe : Component
{
    public static readonly PerApplication<List<string>> Heard = new(() => []);

    /// <summary>What probes do, by "object.Callback"; set before the object is made.</summary>
    public static readonly PerApplication<Dictionary<string, Action<Probe>>> Script = new(() => []);

    public string note = "";

    public event Action<int>? Counted;

    /// <summary>
    /// A second action for the same moment replaces the first.
    /// </summary>
    public static void On(string moment, Action<Probe> act) => Script.Value[moment] = act;

    public void Count(int number) => Counted.Call(number);

    public void Hear(string what)
    {
        var moment = $"{Object.Name}.{what}";
        // The entry is written before the action runs, so an action already finds its own moment
        // in Heard.
        Heard.Value.Add(moment);
        Script.Value.GetValueOrDefault(moment)?.Invoke(this);
    }

    protected override void OnCreated() => Hear("Created");

    protected override void OnActivated() => Hear("Activated");

    protected override void OnStarted() => Hear("Started");

    protected override void OnFrame() => Hear("Frame");

    protected override void OnDeactivated() => Hear("Deactivated");

    protected override void OnDestroyed() => Hear("Destroyed");

    protected override void OnContact(HitBox other, Contact contact) => Hear(contact.ToString());
}
