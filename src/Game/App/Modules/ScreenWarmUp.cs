namespace Sixways.Game.App;

/// <summary>Spends a moment of the loading so that no window stalls at its first opening. It needs a window.</summary>
public static class ScreenWarmUp
{
    private const string Screens = "templates/screens", Rehearsal = "Rehearsal";

    private static readonly PerApplication<Routine?> Preparing = new(() => null);
    private static readonly PerApplication<float> Prepared = new(() => 0);

    /// <summary>Needs no tables, so it begins while the player still looks at the gate.</summary>
    public static void Begin()
    {
        if (Application.HasWindow)
            Preparing.Value ??= RoutineHost.DispatchService(WarmUp.Run(Screens, share => Prepared.Value = share));
    }

    /// <summary>Waits for what <see cref="Begin"/> has begun.</summary>
    /// <param name="progress">Gets the share that is done, from 0 to 1.</param>
    public static IEnumerator<Wait> Prepare(Action<float>? progress = null)
    {
        Begin();
        for (; Preparing.Value is { Done: false }; progress?.Invoke(Prepared.Value))
            yield return Wait.Frame;
        progress?.Invoke(1);
    }

    /// <summary>Draws a hero and the altar's trunk once.</summary>
    public static IEnumerator<Wait> Rehearse()
    {
        var stage = Resources.Load<Template>(Rehearsal)!.Create(Interface.EnsureRoot());
        var first = HeroManager.Instance.GetHeroConfig().Values.First();
        foreach (var form in (string[])["Hero", "HeroView"])
            ViewManager.Instance.CreateUIModel(first.ModelId, stage.Find("stand")!, 1, pathName: form);
        // A frame may leave out, or wait for, what has not been read yet; a picture never does.
        var isDrawn = false;
        if (Application.Capture(_ => isDrawn = true))
            yield return Wait.Until(() => isDrawn);
        stage.Destroy();
    }

    /// <summary>
    /// Gives the memory of what is over back to the desktop, which the runtime would keep. It takes a tenth of a second, so it is for
    /// moments that a loading screen covers.
    /// </summary>
    public static void ClearAway()
    {
        if (Application.HasWindow)
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
    }
}
