namespace Sixways.Game.App;

/// <summary>Spends a moment of the loading so that no window stalls at its first opening. It needs the tables and a window.</summary>
public static class ScreenWarmUp
{
    private const string Screens = "templates/screens", Rehearsal = "Rehearsal";

    /// <param name="progress">Gets the share that is done, from 0 to 1.</param>
    public static IEnumerator<Wait> Run(Action<float>? progress = null)
    {
        using var work = WarmUp.Run(Screens, progress);
        while (work.MoveNext())
            yield return work.Current;

        var stage = Resources.Load<Template>(Rehearsal)!.Create(Interface.EnsureRoot());
        ViewManager.Instance.CreateUIModel(HeroManager.Instance.GetHeroConfig().Values.First().ModelId, stage.Find("stand")!, 1);
        yield return Wait.Frame;
        yield return Wait.Frame;
        stage.Destroy();
    }
}
