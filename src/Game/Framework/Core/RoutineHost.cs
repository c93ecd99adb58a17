namespace Sixways.Game.Framework;

/// <summary>Runs the routines of plain classes, across scene changes.</summary>
public sealed class RoutineHost : Component
{
    public static Routine? DispatchService(IEnumerator<Wait> routine) => Lasting<RoutineHost>.Instance.Run(routine);

    public static void StopService(Routine? handle) => handle?.Stop();
}
