namespace Sixways.Game.Ui;

/// <summary>A star level in five places as high as its box: from the sixth on, each star turns one place into the next colour.</summary>
public sealed class HeroStars : Block
{
    private const int Places = 5;
    private const float Overlap = 1.15f, PopScale = 2.4f, PopSeconds = .45f;

    public int Level { get; set => Set(ref field, value); }

    /// <summary>Places without a star are drawn dark; otherwise the stars there are stand in the middle.</summary>
    public bool ShowsEmpty { get; set => Set(ref field, value); }

    /// <summary>Lets the newest star drop into its place.</summary>
    public void Pop()
    {
        if (Level < 1 || Object.Child($"star{(Level - 1) % Places}") is not { } star)
            return;
        star.Transform.LocalScale = new(PopScale);
        Motion.Scale(star, Vector3.One, PopSeconds).Ease(Ease.OutBack);
    }

    protected override void Compose()
    {
        var shown = ShowsEmpty ? Places : Math.Min(Level, Places);
        for (var place = 0; place < shown; place++)
        {
            var tier = (Level - place + Places - 1) / Places;
            DrawSquare($"star{place}", $"star{tier}", (place - (shown - 1) / 2f) * Height, 0, Height * Overlap);
        }
    }
}
