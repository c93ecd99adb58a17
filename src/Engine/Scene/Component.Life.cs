/*
 * Leads a component through its callbacks by comparing what it was last told with what its state
 * now asks for. CreateOnce comes first, and until it has run Settle tells nothing. Settle then
 * reports each switch on or off, queues the start, and ends with the destroyed callback once Leave
 * has been called.
 */
namespace Sixways.Engine;

public abstract partial class Component
{
    internal static readonly Comparison<Component> ByCreation = (a, b) => a.Serial.CompareTo(b.Serial);

    private static int lastSerial;

    private bool toldActive;
    private bool telling;
    private bool leaving;
    private bool left;

    /// <summary>Rises with every component that is made: its age.</summary>
    internal int Serial { get; } = ++lastSerial;

    internal bool Dead { get; set; }
    internal bool Created { get; private set; }
    internal bool Started { get; private set; }
    internal long ActivatedInRound { get; private set; }
    internal List<Wiring>? Wirings { get; set; }
    internal List<Routine>? Routines { get; private set; }

    /// <summary>Called when its object is back in the tree, also for a disabled component.</summary>
    internal virtual void ShownAgain() { }

    internal void CreateOnce()
    {
        if (Created || Dead)
            return;
        Created = true;
        World.Current.Enrol(this);
        // Holds back Settle while OnCreated runs. Activation is left to the caller, so that a
        // whole branch can be created first; only a component told to leave meanwhile is settled
        // here.
        telling = true;
        Tell(Callback.Created);
        telling = false;
        if (leaving)
            Settle();
    }

    /// <summary>Calls the callbacks that the component's state asks for, one after the other, and never from inside one of them.</summary>
    internal void Settle()
    {
        if (telling || !Created || (Dead && !leaving))
            return;
        telling = true;
        // The state is read anew after each callback. If OnActivated disables the component, the
        // nested Settle returns at once and this loop then tells Deactivated. If it is destroyed
        // instead, the loop stops, and Deactivated waits for Leave.
        while (toldActive != ActiveAndEnabled && (!Dead || leaving))
        {
            toldActive = !toldActive;
            ActivatedInRound = Roster.Round;
            if (toldActive && !Started)
                World.Current.AwaitStart(this);
            Tell(toldActive ? Callback.Activated : Callback.Deactivated);
        }
        telling = false;
        if (!leaving || left)
            return;
        // Set before the call, so that a Leave from inside OnDestroyed does not tell it again.
        left = true;
        Tell(Callback.Destroyed);
    }

    internal void StartIfActive()
    {
        // A component that is off when its start is due stays unstarted, and its next activation
        // queues it again.
        if (Started || !ActiveAndEnabled)
            return;
        Started = true;
        Tell(Callback.Started);
    }

    internal void Leave()
    {
        leaving = true;
        Settle();
    }

    internal void TellPause(bool paused) => new Action<bool>(OnAppPause).Call(paused);

    internal void TellContact(HitBox other, Contact contact) => new Action<HitBox, Contact>(OnContact).Call(other, contact);

    internal void Tell(Callback callback)
    {
        // A callback that throws is logged and not repeated, since callers set their flags before
        // the call; the remaining components still get theirs.
        try
        {
            // A new Callback needs a case here as well as its "On" method, or it is passed over
            // silently.
            switch (callback)
            {
                case Callback.Created: OnCreated(); break;
                case Callback.Activated: OnActivated(); break;
                case Callback.Started: OnStarted(); break;
                case Callback.PhysicsStep: OnPhysicsStep(); break;
                case Callback.Frame: OnFrame(); break;
                case Callback.Motion: OnMotion(); break;
                case Callback.LateFrame: OnLateFrame(); break;
                case Callback.DebugGui: OnDebugGui(); break;
                case Callback.Deactivated: OnDeactivated(); break;
                case Callback.Destroyed: OnDestroyed(); break;
                case Callback.AppQuit: OnAppQuit(); break;
            }
        }
        catch (Exception fault)
        {
            Log.Fault(fault, this);
        }
    }
}
