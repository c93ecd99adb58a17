namespace Sixways.Game.Ui;

/// <summary>What a list shows when it is empty: a pale picture, what is missing, and where to get it.</summary>
public sealed class EmptyState : CaptionedBlock
{
    private const float SideRoom = 32, Rim = 18, PictureSide = 96;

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
        var caption = Write("caption", Text, Lettering.Heading(24).In(Palette.Mist), 0, -24, Width);
        var hint = Write("hint", Hint, Lettering.Body(18), 0, -56, Width);
        if (ground is null)
            return;
        var (top, bottom) = (52 + PictureSide / 2 + Rim, (Hint == "" ? -24 : -56) - 14 - Rim);
        ground.Size = new(Math.Max(caption.Width, hint.Width) + 2 * SideRoom, top - bottom);
        ground.Transform.LocalPosition = new(LocalRect.Centre + new Vector2(0, (top + bottom) / 2), 0);
    }
}
