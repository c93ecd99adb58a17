namespace Sixways.Game.Ui;

/// <summary>A square button with a sign on it; its caption, if it has one, stands below.</summary>
public class IconButton : Button
{
    /// <summary>A sprite, as a rule one of the "icon_" signs.</summary>
    [SpriteName]
    public string Icon
    {
        get;
        set
        {
            Set(ref field, value);
            // These turn to another page.
            if (value is "icon_left" or "icon_right")
                Urge = Urge.Elsewhere;
        }
    } = "";

    protected override void ComposeFace(float y)
    {
        DrawSquare("icon", Icon, 0, y, Height * .62f, LooksGrey);
        if (Text != "")
            Write("caption", Text, Lettering.Count(15), 0, Bottom - 14);
    }
}

/// <summary>The red mark that closes a screen or a window.</summary>
public sealed class CloseMark : IconButton
{
    public CloseMark() => (Icon, Kind, Sound, Size) = ("icon_close", ButtonKind.Danger, "close_btn", new(46));
}

/// <summary>The mark that opens the rules of a screen.</summary>
public sealed class HelpMark : IconButton
{
    public HelpMark() => (Icon, Size) = ("icon_help", new(32));
}
