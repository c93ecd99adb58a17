namespace Sixways.Game.Ui;

/// <summary>The painted place behind a screen, as high as that and around its middle. Touches on it reach nothing behind it.</summary>
public sealed class Scenery : Block
{
    public Scenery() => Size = new(Screen.Width, Screen.Height);

    /// <summary>A picture's name, such as "hall", "paper" or "smithy".</summary>
    [PictureName]
    public string Picture { get; set => Set(ref field, value); } = "";

    /// <summary>The same place under the town's sky by night; none where another sky is.</summary>
    [PictureName]
    public string AtNight { get; set => Set(ref field, value); } = "";

    protected override void Compose()
    {
        var picture = Part<Picture>("picture", 0, 0);
        if (picture.Load(AtNight != "" && TownScenery.IsNight ? AtNight : Picture))
            picture.Size = picture.Texture!.Whole.Size * (Screen.Height / (float)picture.Texture.Height);
        TakeTouches();
    }
}
