namespace Sixways.Game.Ui;

/// <summary>How every tip introduces an item: its picture, its name in its quality's colour, how many are owned, and what it is.</summary>
public sealed class ItemHeader : Block
{
    private const int Side = 92, Gap = 16;

    private int itemId;

    public bool ShowsOwned { get; set => Set(ref field, value); } = true;

    /// <summary>How high it is with its whole description.</summary>
    public int NeededHeight { get; private set; }

    /// <summary>Also reads the bag anew.</summary>
    public void Show(int id)
    {
        itemId = id;
        Refresh();
    }

    protected override void Compose()
    {
        if (itemId == 0 || ShownRows.Item(itemId) is not { } item)
            return;
        var picture = Part<ItemPicture>("picture", Left + Side / 2f, Top - Side / 2f, Side, Side);
        picture.Show(item.Icon, item.Quality, piece: GameUtil.IsDebris(item));
        var (start, room) = (Left + Side + Gap, Width - Side - Gap);
        var lettering = Lettering.Heading(24).In(QualityLook.Of(item.Quality).Text.Readable()).FromLeft;
        Write("name", LanguageTool.GetText(item.Name), lettering, start, Top - (ShowsOwned ? 28 : Side / 2f), room);
        if (ShowsOwned)
        {
            var owned = Part<Fact>("owned", start + room / 2f, Top - 64, room, 28);
            (owned.Text, owned.Value) = (LanguageTool.GetText("knapsack_own"), $"{KnapsackManager.Instance.GetItemNum(itemId):N0}");
        }
        var desc = Part<Label>("desc", Left, Top - Side - 12, fresh => (fresh.Style, fresh.Pivot) = (LabelStyle.Body, Pivot.TopLeft));
        (desc.Overflow, desc.Width) = (Overflow.Tall, Width);
        desc.Text = LanguageTool.GetText(item.Desc);
        NeededHeight = Side + 12 + desc.Height;
        if (NeededHeight > Height)
            (desc.Overflow, desc.Size) = (Overflow.Shrink, new(Width, Height - Side - 12));
    }
}
