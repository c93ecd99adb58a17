namespace Sixways.Game.Ui;

/// <summary>What a list shows when it is empty: a pale picture, what is missing, and where to get it.</summary>
public sealed class EmptyState : CaptionedBlock
{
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

    protected override void Compose()
    {
        DrawSquare("picture", Picture, 0, 52, 96, grey: true);
        Write("caption", Text, Lettering.Heading(24).In(Palette.Mist), 0, -24, Width);
        Write("hint", Hint, Lettering.Body(18), 0, -56, Width);
    }
}
