namespace Sixways.Game.Events;

// The red dot of the town: something waits to be taken.
public sealed partial class ActivityManager
{
    [Lights(WndType.ActivityCenter)]
    public bool IsActivityCenterRed() => operationActivitiesDict.Values.Any(IsRed)
        || festivalDic.Values.Any(state => state.show > 0 && GetFestivalRed(state.EventId));
}
