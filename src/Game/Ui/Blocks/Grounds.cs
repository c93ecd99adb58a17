namespace Sixways.Game.Ui;

/// <summary>A block that is one stretched sprite and holds other blocks.</summary>
public abstract class Ground(string sprite) : Block
{
    protected override void Compose() => Cover("ground", sprite);

    internal static bool IsBehind<T>(SceneObject something) where T : Block => Behind<T>(something).Any();

    /// <summary>The blocks of a kind that hold the middle of something, or lie behind it.</summary>
    internal static IEnumerable<T> Behind<T>(SceneObject something) where T : Block
    {
        var middle = something.Transform.Position;
        return something.Above<UIComponent>()?.Object.All<T>().Where(block => block.Object != something && block.Corners is var corners
            && corners[0].X < middle.X && corners[0].Y < middle.Y && middle.X < corners[2].X && middle.Y < corners[2].Y) ?? [];
    }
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
public sealed class Paper() : Ground("ground_paper")
{
    private const float TailWidth = 30, TailHeight = 22, Overlap = 3;

    /// <summary>The side on which the speaker is; without one it is a sheet of paper.</summary>
    public PaperTail Tail { get; set => Set(ref field, value); }

    /// <summary>How far the tail stands from the middle of its side.</summary>
    public float TailAt { get; set => Set(ref field, value); }

    protected override void Compose()
    {
        base.Compose();
        if (Tail == PaperTail.None)
            return;
        var (x, y, degrees) = Tail switch
        {
            PaperTail.Left => (Left - TailHeight / 2 + Overlap, TailAt, -90),
            PaperTail.Right => (Right + TailHeight / 2 - Overlap, TailAt, 90),
            PaperTail.Up => (TailAt, Top + TailHeight / 2 - Overlap, 180),
            _ => (TailAt, Bottom - TailHeight / 2 + Overlap, 0),
        };
        Draw("tail", "paper_tail", x, y, TailWidth, TailHeight).Transform.LocalEuler = new(0, 0, degrees);
    }
}

public enum PaperTail { None, Left, Right, Up, Down }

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

/// <summary>A golden rim around a picture. Its middle is open.</summary>
public sealed class PictureFrame() : Ground("frame");
