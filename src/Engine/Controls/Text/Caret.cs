namespace Sixways.Engine;

/// <summary>The place of typing in a label and what is selected there. Places count letters, not bytes or half characters.</summary>
internal sealed class Caret
{
    private const float Thickness = 2;
    private const float Height = 1.2f;
    private const float Slack = 1;

    private static readonly Colour Selection = Palette.Sky.WithAlpha(.35f);

    public bool MultiLine { get; set; }
    public int Place { get; set; }

    /// <summary>The other end of the selection.</summary>
    public int Anchor { get; set; }

    public bool Lit { get; set; }

    /// <summary>How far the text is moved to keep the caret in sight.</summary>
    public Vector2 Scroll { get; private set; }

    public int Start => Math.Min(Place, Anchor);
    public int End => Math.Max(Place, Anchor);

    /// <summary>The middle of the caret at a place, in the label's space.</summary>
    public static Vector2 PointOf(Label label, int place)
    {
        var marks = label.Laid.Marks;
        if (place < marks.Length)
        {
            var cell = label.CellOf(marks[place]);
            return cell.Centre with { X = RightToLeft.Turns(marks[place].Letter) ? cell.Right : cell.Left };
        }
        if (marks.Length > 0 && RightToLeft.Turns(marks[^1].Letter) && label.CellOf(marks[^1]) is var end)
            return end.Centre with { X = end.Left };
        var last = label.Laid.Lines - 1;
        return label.LineStart(last) + new Vector2(label.Laid.WidthOf(last) * label.ShownSize, 0);
    }

    /// <summary>The place nearest to a point of the label's space: first the line, then the letter.</summary>
    public static int PlaceAt(Label label, Vector2 point) => Enumerable.Range(0, label.Laid.Marks.Length + 1).MinBy(place =>
    {
        var way = Vector2.Abs(PointOf(label, place) - point);
        return (way.Y, way.X);
    });

    /// <summary>Scrolls as little as it must to show a place, and never beyond the text's end.</summary>
    public void Reveal(Label label, int place)
    {
        var before = Scroll;
        Scroll = default;
        var room = label.LocalRect;
        room = room.Grown(new(0, -Math.Min(label.ShownSize * label.LineHeight, room.Height) / 2));
        var (point, end) = (PointOf(label, place), PointOf(label, int.MaxValue));
        var farthest = new Vector2(Math.Min(0, room.Right - end.X), Math.Max(0, room.Bottom - end.Y));
        var kept = new Vector2(Math.Max(before.X, farthest.X), Math.Min(before.Y, farthest.Y));
        var scroll = Vector2.Min(Vector2.Max(kept, room.Min - point), room.Max - point);
        Scroll = MultiLine ? scroll with { X = 0 } : scroll with { Y = 0 };
        label.Repaint();
    }

    public bool Hides(Label label, in Mark mark)
    {
        var (cell, room) = (label.CellOf(mark), label.LocalRect.Grown(new(Slack)));
        return MultiLine ? cell.Centre.Y < room.Bottom || cell.Centre.Y > room.Top : cell.Left < room.Left || cell.Right > room.Right;
    }

    public void PaintSelection(Canvas canvas, Label label)
    {
        var marks = label.Laid.Marks;
        for (var i = Start; i < Math.Min(End, marks.Length); i++)
        {
            if (!Hides(label, marks[i]))
                canvas.Fill(label.CellOf(marks[i]), Selection);
        }
    }

    public void Paint(Canvas canvas, Label label)
    {
        if (!Lit)
            return;
        var bar = Box.Around(PointOf(label, Place), new(Thickness, Height * label.ShownSize));
        canvas.SnapAt(bar.Min);
        canvas.Fill(bar, Palette.Honey);
    }
}
