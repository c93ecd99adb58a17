using static BaseEntity.Types;

namespace Sixways.Game.Ui;

/// <summary>Attribute lines from the top of its box downwards, in one or more columns.</summary>
public sealed class AttributeRows : Block
{
    private const int Gap = 6;

    private AttributeFact[] facts = [];

    public int Columns { get; set => Set(ref field, value); } = 1;

    public int RowHeight { get; set => Set(ref field, value); } = 36;

    /// <summary>How high the rows are together.</summary>
    public int UsedHeight => Math.Max(0, (facts.Length + Columns - 1) / Columns * (RowHeight + Gap) - Gap);

    public void Show(IEnumerable<AttributeFact> rows) => Set(ref facts, [.. rows]);

    /// <param name="point">See <see cref="AttributeFact"/>.</param>
    public void Show(IEnumerable<KeyValuePair<AttributeType, float>> values, int? point = null) => Show(AttributeFact.Of(values, point));

    protected override void Compose()
    {
        var step = (Width + Gap) / (float)Columns;
        foreach (var (place, fact) in facts.Index())
        {
            var (row, column) = Math.DivRem(place, Columns);
            var (x, y) = (Left + column * step + (step - Gap) / 2, Top - row * (RowHeight + Gap) - RowHeight / 2f);
            Part<AttributeLine>($"{place}", x, y, step - Gap, RowHeight).Show(fact);
        }
    }
}
