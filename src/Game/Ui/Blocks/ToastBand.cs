namespace Sixways.Game.Ui;

/// <summary>A passing notice, no larger than it needs. What is too long for one line takes more.</summary>
public sealed class ToastBand : CaptionedBlock
{
    private const int LeastHeight = 42, QuietHeight = 34, SideRoom = 18, BellSide = 24, Rim = 16;
    private const int LongestLine = 560, FaceSide = 46, FaceGap = 10, MostNoteWidth = 330;

    /// <summary>Explains something instead of calling: without the bell, and in smaller letters.</summary>
    public bool IsQuiet { get; set => Set(ref field, value); }

    /// <summary>Stands below the text.</summary>
    public TipNote? Note { get; set => Set(ref field, value); }

    private float BellRoom => IsQuiet ? 0 : 32;

    protected override void Compose()
    {
        var ground = Cover("ground", "ground_tip");
        var text = WriteLines("caption", Text, BellRoom / 2, LongestLine);
        var (width, height) = (text.Width, Text == "" ? 0 : text.Height);
        if (Note is { } note)
        {
            var noteSize = ComposeNote(note, height);
            text.Transform.LocalPosition += new Vector3(0, noteSize.Y / 2, 0);
            (width, height) = (Math.Max(width, (int)noteSize.X), height + (int)noteSize.Y);
        }
        ground.Size = Size = new(width + BellRoom + 2 * SideRoom, Math.Max(IsQuiet ? QuietHeight : LeastHeight, height + Rim));
        if (!IsQuiet)
            DrawSquare("bell", "sign_bell", -text.Width / 2f, 0, BellSide);
    }

    /// <returns>The room that it takes, with the gap above.</returns>
    private Vector2 ComposeNote(TipNote note, float above)
    {
        var words = WriteLines("note", note.Text, (FaceSide + FaceGap) / 2f, MostNoteWidth);
        var (width, high) = (FaceSide + FaceGap + words.Width, Math.Max(FaceSide, words.Height));
        var gap = above == 0 ? 0 : FaceGap;
        var y = -(above + gap) / 2;
        words.Transform.LocalPosition += new Vector3(0, y, 0);
        Part<ItemPicture>("face", (FaceSide - width) / 2f, y, FaceSide, FaceSide).Show(note.Face, note.Quality);
        return new(width, high + gap);
    }

    private Label WriteLines(string name, string text, float x, int room)
    {
        var label = Write(name, text, IsQuiet ? Lettering.Body(16).In(Palette.Ivory) : Lettering.Strong(18), x, 0);
        label.Overflow = Overflow.Free;
        if (label.Width > room)
            (label.Overflow, label.Width) = (Overflow.Tall, room);
        return label;
    }
}
