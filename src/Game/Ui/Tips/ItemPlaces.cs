namespace Sixways.Game.Ui;

/// <summary>Where an item is used and where it comes from, in the words of a tip.</summary>
public static class ItemPlaces
{
    private const int MostShown = 3;

    /// <summary>What an item is, and below it both kinds of places.</summary>
    /// <param name="where">Where the player reads it; nobody is sent to the place where he is.</param>
    public static string Describe(ItemEntity item, WndType where = default)
    {
        var uses = item.UsePath.Where(id => id != (int)where)
            .Select(GotoFucManager.Instance.GetFunctionConfigOfId).OfType<FunctionEntity>();
        // Of the levels that drop it, the first one will do.
        var sources = item.GetPath.Select(KnapsackManager.Instance.GetGetPath).OfType<GetPathEntity>()
            .DistinctBy(row => row.Function == (int)WndType.Copy ? -1 : row.Id);
        return LanguageTool.GetText(item.Desc)
            + Line("item_used", uses.Select(NameOf))
            + Line("item_found", sources.Select(row => LanguageTool.GetText(row.Desc)));
    }

    private static string Line(string key, IEnumerable<string> places) =>
        string.Join(", ", places.Take(MostShown)) is { Length: > 0 } names ? "\n" + LanguageTool.GetText(key, names) : "";

    /// <summary>Names the level, too, as long as the player has to wait for it.</summary>
    private static string NameOf(FunctionEntity row)
    {
        var name = LanguageTool.GetText(row.FunctionName);
        return PlayerInfo.Instance.Level < row.OpenLevel ? LanguageTool.GetText("item_used_later", name, row.OpenLevel) : name;
    }
}
