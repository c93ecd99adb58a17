using Sixways.Engine.Battle;

namespace Sixways.Engine;

/// <summary>
/// A sprite of the interface's pages that stands in the scene, in its object's x and y; "_CutRate" fills it from the left.
/// </summary>
public sealed class SceneSprite : Renderer
{
    /// <summary>The size to take the picture in, in pixels: about what two units of a battle's field cover.</summary>
    private const float ShownHeight = 96;

    [NotCopied] private (Texture? Page, Vector4 Part)? found;

    /// <summary>A name without a picture draws nothing.</summary>
    public string SpriteName
    {
        get;
        set => (field, found) = (value, null);
    } = "";

    public Vector2 Size { get; set; } = new(2, 2);

    private protected override void Show(StageContents contents, Vector4 colour)
    {
        found ??= Find();
        if (found.Value.Page is { } page)
            contents.Cards.Add(new(page.Id, found.Value.Part, Matrix4x4.CreateScale(new Vector3(Size / 2, 1)) * Placement, colour, Fill));
    }

    private (Texture? Page, Vector4 Part) Find()
    {
        if (SpriteIndex.Find(SpriteName, ShownHeight) is not { } frame || Resources.Load<Texture>(frame.Page) is not { } page)
            return default;
        var pixels = new Vector4(frame.Source.Min, frame.Source.Max.X, frame.Source.Max.Y);
        return (page, pixels / new Vector4(page.Width, page.Height, page.Width, page.Height));
    }
}
