using static BaseEntity.Types;

namespace Sixways.Game.Items;

/// <summary>An item, and the places where more of it is to be had.</summary>
public sealed class GetPathTips : GetPathScreen
{
    private const string WND_PATH = "GetPathTpisPanel";
    private const int RowStep = 84, RoomAboveRows = 8;

    private DialogFrame frame = null!;
    private ItemHeader header = null!;
    private Widget paths = null!;
    private int itemId;

    public static GetPathTips Create(int itemId, bool isShowPath = true)
    {
        var dialog = OpenAlone<GetPathTips>(WND_PATH);
        dialog.itemId = itemId;
        dialog.Gathered = (BagType?)ShownRows.Item(itemId)?.Type is BagType.RuneFragment or BagType.Rune or BagType.Material ? [] : null;
        dialog.paths.Object.Active = isShowPath;
        if (dialog.ShowPaths((isShowPath ? ShownRows.Item(itemId)?.GetPath : null) ?? []) is > 0 and var rows)
            dialog.frame.EndAt(dialog.paths, RoomAboveRows + rows * RowStep);
        return dialog;
    }

    /// <param name="num">How many the player is after; a sweep then tells how far that has come.</param>
    public static GetPathTips Create(int itemId, int num) => Create(itemId, [new CostInfo { Type = itemId, Num = num }]);

    public static GetPathTips Create(int itemId, IEnumerable<CostInfo>? costs)
    {
        var dialog = Create(itemId);
        if (dialog.Gathered != null)
            dialog.Gathered = [.. costs ?? []];
        return dialog;
    }

    protected override void DrawState()
    {
        base.DrawState();
        header.Show(itemId);
    }
}
