namespace Sixways.Game.Ui;

/// <summary>A block that is one stretched sprite and holds other blocks.</summary>
public abstract class Ground(string sprite) : Block
{
    protected override void Compose() => Cover("ground", sprite);
}

/// <summary>The ground of a screen's big parts. Touches on it reach nothing behind it.</summary>
public sealed class Window() : Ground("ground_window")
{
    protected override void Compose()
    {
        base.Compose();
        TakeTouches();
    }
}

/// <summary>The ground of what is read or typed: values, texts, empty slots.</summary>
public sealed class Well() : Ground("ground_well");

/// <summary>The ground of what floats on a picture: tips and small bars.</summary>
public sealed class Tip() : Ground("ground_tip");

/// <summary>The only light ground, for speech and letters, which are written in ink.</summary>
public sealed class Paper() : Ground("ground_paper");

/// <summary>The paper ribbon that carries a name on a map; 34 high.</summary>
public sealed class Ribbon() : Ground("ground_ribbon");

/// <summary>A golden line between two groups.</summary>
public sealed class Divider : Block
{
    protected override void Compose() => Draw("line", "divider", 0, 0, Width, 2);
}

/// <summary>Dims the whole screen behind a dialog and takes its touches.</summary>
public sealed class Veil : Block
{
    public Veil() => Size = new(Screen.Width, Screen.Height);

    protected override void Compose()
    {
        Cover("veil", "white").Colour = Palette.Veil;
        TakeTouches();
    }
}
