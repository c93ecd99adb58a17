namespace Sixways.Game.Events;

/// <summary>
/// A page below the tabs of an <see cref="ActivityBase"/>. The window makes it when its tab is opened, and destroys it with the next.
/// </summary>
public abstract class ComAct : Component, IEnds
{
    public int EventId { get; internal set; }

    /// <summary>0 for what is always there.</summary>
    public long BeginTime => Manager.GetOperationActivities(EventId)?.beginTime ?? Manager.GetFestivalAct(EventId).BeginTime;

    /// <summary>Until then gifts can be taken, which may be later than the counting ends.</summary>
    public virtual long EndTime => Manager.GetOperationActivities(EventId)?.endTime ?? Manager.GetFestivalAct(EventId).EndTime;

    public virtual long CountsUntil => Manager.GetOperationActivities(EventId)?.endEventTime ?? EndTime;

    /// <summary>From when to when it counts.</summary>
    public virtual string Period => TimeUtility.GetFromToString(BeginTime, CountsUntil);

    protected static ActivityManager Manager => ActivityManager.Instance;

    /// <summary>
    /// Draws all that follows from the managers. The window calls it whenever it draws itself: after each reply and push.
    /// </summary>
    public abstract void Refresh();
}
