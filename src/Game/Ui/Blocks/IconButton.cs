namespace Sixways.Game.Ui;

/// <summary>A square button with a sign on it; its caption, if it has one, stands below.</summary>
public class IconButton : Button
{
    /// <summary>A sprite, as a rule one of the "icon_" signs.</summary>
    [SpriteName]
    public string Icon { get; set => Set(ref field, value); } = "";

    /// <summary>What opens it, as "Lv.10": until then it is grey, and bears that below a padlock. Empty for an open one.</summary>
    public string Lock
    {
        get;
        set
        {
            Set(ref field, value);
            Grey = value != "";
        }
    } = "";

    protected override void ComposeFace(float y)
    {
        if (Lock == "")
        {
            DrawSquare("icon", Icon, 0, y, Height * .62f, LooksGrey);
        }
        else
        {
            DrawSquare("icon", Icon, 0, y + Height * .12f, Height * .48f, LooksGrey);
            DrawSquare("lock", "sign_lock", Width * .32f, y + Height * .28f, Height * .4f);
            Write("level", Lock, Lettering.Count(15), 0, y - Height * .28f, Width);
        }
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
