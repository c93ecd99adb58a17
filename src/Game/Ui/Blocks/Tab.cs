namespace Sixways.Game.Ui;

/// <summary>One page of a <see cref="TabRail"/> or of <see cref="SubTabs"/>. Its red dot is not shown while it is the open one.</summary>
public class Tab : Pressable
{
    public Tab() => Sound = "BigTab";

    [SpriteName]
    public string Picture { get; set => Set(ref field, value); } = "";

    /// <summary>A word below the caption, such as how things stand there.</summary>
    public string Note { get; set => Set(ref field, value); } = "";

    /// <summary>A locked tab is grey and does not open; its row tells the screen, which may say why.</summary>
    public bool Locked { get; set => Set(ref field, value); }

    /// <summary>It opens, but nobody can do anything there yet: it stands back.</summary>
    public bool Quiet { get; set => Set(ref field, value); }

    /// <summary>Something behind it could be learned, had one the book. A <see cref="SubTab"/> without a dot shows one.</summary>
    public bool MayRise { get; set => Set(ref field, value); }

    /// <summary>Set by the row that it stands in.</summary>
    public bool Chosen { get; internal set => Set(ref field, value); }

    protected override bool ShowsRed => Red && !Chosen;

    protected Lettering Lettering =>
        Lettering.Strong(17).In(Chosen || Held ? Palette.Ivory : Locked || Quiet ? Palette.Ash.Body : Palette.Mist);

    protected override void ComposeBody()
    {
        Cover("ground", Chosen ? "ground_chosen" : "ground_card");
        var start = Left + (Picture == "" ? 16 : 52);
        DrawSquare("picture", Picture, Left + 28, 0, 34, Locked || (Quiet && !Chosen));
        if (Locked)
            DrawSquare("lock", "sign_lock", Left + 38, -10, 18);
        Write("caption", Text, Lettering.FromLeft, start, Note == "" ? 0 : 9, Right - start - 8);
        if (Note != "")
            Write("note", Note, Lettering.Body(14).FromLeft, start, -13, Right - start - 8);
    }

    protected override void OnClicked()
    {
        base.OnClicked();
        Object.Above<TabRow>()?.Open(this);
    }
}

/// <summary>A tab without a picture, for the pages inside a window.</summary>
public sealed class SubTab : Tab
{
    private float captionWidth;

    public SubTab() => Sound = "smallTab";

    /// <summary>At the end of the words: only the chosen one has a ground whose corner could be seen.</summary>
    protected override Vector2 RedCorner => new(Math.Min(Right - 6, captionWidth / 2 + 13), 8);

    protected override void ComposeBody()
    {
        if (Chosen)
            Cover("ground", "ground_chosen");
        captionWidth = Write("caption", Text, Lettering, 0, 0, Width - 12).Width;
        if (MayRise && !Red && !Chosen)
            DrawSquare("mayRise", "sign_book", RedCorner.X, RedCorner.Y, 18);
    }
}
