namespace Sixways.Game.Ui;

/// <summary>A row of stars as high as its box and in its middle, of which the first ones are lit.</summary>
public sealed class Stars : Block
{
    private const float Overlap = 1.15f;

    public int Lit { get; set => Set(ref field, value); }

    public int Of { get; set => Set(ref field, value); } = 5;

    protected override void Compose()
    {
        for (var star = 0; star < Of; star++)
            DrawSquare($"star{star}", star < Lit ? "star_lit" : "star_unlit", (star - (Of - 1) / 2f) * Height, 0, Height * Overlap);
    }
}
