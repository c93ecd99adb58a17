using System.Globalization;

namespace Sixways.Game.Tools;

/// <summary>A row of the map editor: one thing, with its numbers to type.</summary>
public sealed class MapSetItem : Component
{
    private Label nameLabel = null!;
    private Field[] fields = [];
    private IconButton deleteBtn = null!;
    private Action edited = null!;
    private Action<int>? delete;
    private MapItems items = null!;
    private int index;

    /// <param name="typed">Is called after a number has been typed.</param>
    public void Init(MapItems shown, int place, Action typed, Action<int>? remove)
    {
        var isOther = !ReferenceEquals(items, shown) || index != place;
        (items, index, edited, delete) = (shown, place, typed, remove);
        nameLabel.Text = $"{place + 1}";
        deleteBtn.Object.Active = remove is not null;
        foreach (var (number, field) in fields.Index())
        {
            field.Object.Active = number < items.Fields.Length;
            // What is being typed stays as it is.
            if (field.Object.Active && (isOther || !field.Input.Focused))
                Write(number);
        }
    }

    protected override void OnCreated()
    {
        foreach (var (number, field) in fields.Index())
        {
            field.Changed += () => OnTyped(number);
            field.Input.FocusChanged += isEntered => OnFocus(number, isEntered);
        }
    }

    private void Write(int number) =>
        fields[number].Value = items.Fields[number].Get(index).ToString("0.##", CultureInfo.InvariantCulture);

    /// <summary>What cannot be read, or lies too far off, makes way for the number that holds.</summary>
    private void OnFocus(int number, bool isEntered)
    {
        if (!isEntered && index < items.Count())
            Write(number);
    }

    private void OnTyped(int number)
    {
        if (!fields[number].Input.Focused || !float.TryParse(fields[number].Value, CultureInfo.InvariantCulture, out var value)
            || !float.IsFinite(value))
            return;
        items.Fields[number].Set(index, value);
        items.Touch();
        edited();
    }

    private void OnDelete() => delete?.Invoke(index);
}
