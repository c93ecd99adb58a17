/*
 * Builds its list anew for each opening and destroys it on closing. Open lays a sheet with a
 * screen-wide hit box under the interface's root, asks ListPlace for a box near the control and
 * fills a scroll view with a row for each entry. A click on a row closes the sheet and sets Value,
 * which writes the label and then raises Changed. Rows are made from Entries at opening, so later
 * changes to that list show only at the next one.
 */
namespace Sixways.Engine;

/// <summary>Opens a list of entries at a click, over everything, and shows the chosen one in its label.</summary>
public sealed class PopupList : Touchable
{
    private const int OverEverything = 10000;
    private const int MostRows = 8;
    private const float RowHeight = 42;
    private const float Padding = 8;
    private const float LeastWidth = 120;

    private string chosen = "";
    [NotCopied] private SceneObject? sheet;

    public event Action? Changed;

    public List<string> Entries { get; set; } = [];

    /// <summary>An equal value raises nothing.</summary>
    public string Value
    {
        get => chosen;
        set
        {
            if (chosen == value)
                return;
            // Stored and shown before the event, so that a handler reads the new value. It is not
            // checked against Entries.
            chosen = value;
            ShowValue();
            Changed.Call();
        }
    }

    /// <summary>Its own, or the first below it, unless another is named.</summary>
    public Label? Label { get; set; }

    /// <summary>
    /// Close leaves the destroyed object in the field, so a test for null would not do.
    /// </summary>
    public bool IsOpen => sheet.Alive();

    /// <summary>Forgets entries and value without a word, so that the same choice counts again.</summary>
    public void Clear()
    {
        Close();
        Entries.Clear();
        chosen = "";
        ShowValue();
    }

    public void Close() => sheet?.Destroy();

    internal override void Clicked(bool byCode, string? data)
    {
        if (!IsOpen && Entries.Count > 0)
            Open();
    }

    protected override void OnCreated()
    {
        if (chosen != "")
            ShowValue();
    }

    /// <summary>
    /// The sheet hangs under the interface's root, not under this control, so hiding the control
    /// would not hide it.
    /// </summary>
    protected override void OnDeactivated() => Close();

    private static T Part<T>(string name, SceneObject parent, Vector2 at) where T : Component, new()
    {
        var part = SceneObject.Create(name, parent);
        part.Transform.LocalPosition = new(at, 0);
        return part.Add<T>();
    }

    private void ShowValue() => (Label ?? Object.Below<Label>())?.Text = chosen;

    private void Open()
    {
        sheet = SceneObject.Create(nameof(PopupList), Interface.EnsureRoot());
        sheet.Add<Panel>().SortingOrder = OverEverything;
        sheet.Add<HitBox>().Size = new(Screen.Size, 0);
        ClickListener.Of(sheet).SetClick(_ => Close());

        var place = ListPlace();
        var ground = Part<Sprite>("ground", sheet, place.Centre);
        (ground.SpriteName, ground.Size) = ("ground_tip", place.Size);
        var view = Part<ScrollView>("entries", sheet, place.Centre);
        view.Size = place.Size - new Vector2(2 * Padding);
        view.Panel.SortingOrder = OverEverything;
        for (var i = 0; i < Entries.Count; i++)
            AddRow(view, Entries[i], view.Size.Y / 2 - (i + .5f) * RowHeight);
        // Aims to leave four rows above the chosen one: with 20 entries and the choice at index 10
        // the list moves up 6 rows, and 12 is the limit. A choice that is not in the list (-1)
        // gives 0, as do eight entries or fewer.
        var rowsAbove = Math.Clamp(Entries.IndexOf(chosen) - MostRows / 2, 0, Math.Max(0, Entries.Count - MostRows));
        view.MoveBy(new(0, rowsAbove * RowHeight, 0));
    }

    /// <summary>Below the control, or above it where the screen ends.</summary>
    private Box ListPlace()
    {
        // Without a hit box this is an empty box at the control's origin, and the list gets its
        // least width.
        var own = Object.Get<HitBox>() is { } box ? Box.Around(box.Centre.AsVector2(), box.Size.AsVector2()) : default;
        own = own.Placed(Transform.Matrix);
        var size = new Vector2(Math.Max(own.Width, LeastWidth), Math.Min(Entries.Count, MostRows) * RowHeight + 2 * Padding);
        var screen = Box.Around(Vector2.Zero, Screen.Size).Grown(new(-Padding));
        var below = own.Bottom - Padding / 2 - size.Y;
        var corner = new Vector2(own.Left, below >= screen.Bottom ? below : own.Top + Padding / 2);
        // The lower left limit is applied last, so it wins when the list is larger than the
        // screen.
        corner = Vector2.Max(screen.Min, Vector2.Min(corner, screen.Max - size));
        return Box.Between(corner, corner + size);
    }

    private void AddRow(ScrollView view, string entry, float y)
    {
        var row = Part<Sprite>(entry, view.Object, new(0, y));
        (row.SpriteName, row.Size) = (entry == chosen ? "ground_chosen" : "ground_card", new(view.Size.X, RowHeight - 2));
        row.Object.Add<HitBox>().FitsWidget = true;
        row.Object.Add<PressLook>();
        ClickListener.Of(row.Object).SetClick(_ =>
        {
            Close();
            Value = entry;
        });
        var label = Part<Label>("label", row.Object, Vector2.Zero);
        (label.Style, label.Overflow, label.Text) = (LabelStyle.Strong, Overflow.Shrink, entry);
        label.Size = row.Size - new Vector2(2 * Padding, 0);
    }
}
