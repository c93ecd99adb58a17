namespace Sixways.Game.Items;

/// <summary>A few places in a dialog as high as they need. It stays open behind the place that it has led to.</summary>
public sealed class GetPathItemTipesCtr : GetPathScreen
{
    private const int RowStep = 84, LeastRows = 2, MostRows = 4;

    private DialogFrame frame = null!;
    private SceneObject body = null!;

    public static GetPathItemTipesCtr Create(IReadOnlyCollection<int>? ids, string? title = null)
    {
        var dialog = Create<GetPathItemTipesCtr>("GetPathItemTipePanel");
        if (!string.IsNullOrEmpty(title))
            dialog.frame.Text = title;
        dialog.ShowPaths(ids ?? []);
        var spare = RowStep * (MostRows - Math.Clamp(ids?.Count ?? 0, LeastRows, MostRows));
        dialog.frame.Height -= spare;
        dialog.body.Transform.LocalPosition -= new Vector3(0, spare / 2, 0);
        return dialog;
    }

    /// <summary>They keep their order, and are open as soon as their function is.</summary>
    protected override IEnumerable<Place> Arrange(IEnumerable<GetPathEntity> rows) =>
        rows.Select(row => new Place(row, row.Function == 0 || GotoFucManager.Instance.IsLevelFull(row.Function)));

    protected override void GoTo(GetPathEntity row) => GotoFucManager.Instance.GotoFunctionOfId(row.Function, row.Params);
}
