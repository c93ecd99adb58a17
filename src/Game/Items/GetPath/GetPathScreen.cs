namespace Sixways.Game.Items;

/// <summary>What the where-to-get dialogs share: a list of places that lead there.</summary>
public abstract class GetPathScreen : UIComponent
{
    private UIEndlessList list = null!;
    private IReadOnlyCollection<int> shown = [];

    /// <summary>What the player is after, for a sweep to count towards; null where it shall not.</summary>
    protected IReadOnlyList<BaseEntity.Types.CostInfo>? Gathered { get; set; }

    protected static T OpenAlone<T>(string template) where T : GetPathScreen
    {
        UIManager.Find<T>()?.End();
        return Create<T>(template);
    }

    /// <returns>How many there are.</returns>
    protected int ShowPaths(IEnumerable<int> ids)
    {
        shown = [.. ids];
        DrawNow();
        return list.Count;
    }

    protected override void DrawState()
    {
        var places = Arrange(shown.Select(KnapsackManager.Instance.GetGetPath).OfType<GetPathEntity>());
        list.Show([.. places], (GetPathItem item, Place place) => item.SetConfig(place.Row, place.IsOpen, () => OnPress(place.Row)));
    }

    /// <summary>The open places come first.</summary>
    protected virtual IEnumerable<Place> Arrange(IEnumerable<GetPathEntity> rows) => rows
        .Select(row => new Place(row, row.Function == 0 || GotoFucManager.Instance.IsOpenFull(row.Function, row.Params, tip: false)))
        .OrderBy(place => (!place.IsOpen, place.Row.Sort, place.Row.Id));

    /// <summary>A refused jump says why, and the dialog stays.</summary>
    protected virtual void GoTo(GetPathEntity row)
    {
        StorySweepResultController.ShowHasItems = Gathered != null;
        if (Gathered != null)
            StoryManager.Instance.SetStorySweepBag(Gathered.Select(cost => (cost.Type, (long)cost.Num)));
        StoryWaveChooseController.createTip = row.Function == (int)WndType.Copy;
        if (GotoFucManager.Instance.GotoFunctionOfId(row.Function, row.Params))
            End();
        else
            StoryWaveChooseController.createTip = false;
    }

    private void OnPress(GetPathEntity row)
    {
        if (row.Function != 0)
            GoTo(row);
    }

    protected sealed record Place(GetPathEntity Row, bool IsOpen);
}
