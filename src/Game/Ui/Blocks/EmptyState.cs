namespace Sixways.Game.Ui;

/// <summary>What a list shows when it is empty: a pale picture, what is missing, and where to get it.</summary>
public sealed class EmptyState : CaptionedBlock
{
    private const float SideRoom = 32, Rim = 18, PictureSide = 96;
    private const int CaptionSize = 24, LeastCaptionSize = 18;

    [SpriteName]
    public string Picture { get; set => Set(ref field, value); } = "";

    public string Hint { get; set => Set(ref field, value); } = "";

    [TextKey]
    public string HintKey
    {
        get;
        set
        {
            field = value;
            Hint = LanguageTool.GetText(value);
        }
    } = "";

    /// <summary>On a scenery its words need a ground of their own.</summary>
    private bool StandsOnScenery =>
        !Ground.IsBehind<Ground>(Object) && !Ground.IsBehind<DialogFrame>(Object) && Object.Above<UIComponent>() != null;

    protected override void Compose()
    {
        var ground = StandsOnScenery ? Cover("ground", "ground_tip") : null;
        DrawSquare("picture", Picture, 0, 52, PictureSide, grey: true);
        var colour = Ground.IsBehind<Paper>(Object) ? Palette.Ink : Palette.Mist;
        var caption = Write("caption", Text, Lettering.Heading(CaptionSize).In(colour), 0, -24);
        var further = Fit(caption);
        var hint = Write("hint", Hint, Lettering.Body(18), 0, -56 - further, Width);
        if (ground is null)
            return;
        var (top, bottom) = (52 + PictureSide / 2 + Rim, (Hint == "" ? -24 : -56) - further - 14 - Rim);
        ground.Size = new(Math.Max(caption.Width, hint.Width) + 2 * SideRoom, top - bottom);
        ground.Transform.LocalPosition = new(LocalRect.Centre + new Vector2(0, (top + bottom) / 2), 0);
    }

    /// <summary>A caption that is too wide has smaller letters. Where nobody could read them it takes further lines.</summary>
    /// <returns>The height of those lines.</returns>
    private float Fit(Label caption)
    {
        caption.Overflow = Overflow.Free;
        if (caption.Width <= Width)
            return 0;
        caption.FontSize = Math.Max(LeastCaptionSize, (int)(CaptionSize * Width / caption.Width));
        if (caption.Width <= Width)
            return 0;
        var line = caption.Height;
        (caption.Overflow, caption.Width) = (Overflow.Tall, Width);
        var further = caption.Height - line;
        caption.Transform.LocalPosition -= new Vector3(0, further / 2, 0);
        return further;
    }
}
