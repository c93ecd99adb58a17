namespace Sixways.Game.Ui;

/// <summary>A block with a caption, which a template gives as "text" or by its "key".</summary>
public abstract class CaptionedBlock : Block
{
    public string Text { get; set => Set(ref field, value); } = "";
}
