namespace Sixways.Game.Ui;

/// <summary>What a button is for. A window has one <see cref="Main"/> button.</summary>
public enum ButtonKind { Plain, Main, Claim, Danger }

/// <summary>
/// A button with a caption. It is grey while it waits for the server, after its end, or when told; a grey one still reports clicks.
/// </summary>
public class Button : Pressable
{
    private const float PressedDown = 2, SideRoom = 12;

    private static readonly string[] Bodies = ["button_plain", "button_main", "button_claim", "button_danger"];

    public ButtonKind Kind { get; set => Set(ref field, value); }

    public bool Grey { get; set => Set(ref field, value); }

    /// <summary>Grey, with the seconds behind its caption, until it may be pressed again.</summary>
    /// <param name="left">The seconds from now; 0 or less frees it.</param>
    public void Pause(string key, long left)
    {
        var caption = LanguageTool.GetText(key);
        (Grey, Text) = (left > 0, left > 0 ? $"{caption} ({LanguageTool.GetText("refresh_after_time_format", left)})" : caption);
    }

    protected virtual ButtonKind ShownKind => Kind;

    protected bool LooksGrey => Grey || Waiting || IsOver;

    protected Colour Ink => LooksGrey ? Palette.Silver.Body : Palette.Ivory;

    protected float Room => Width - 2 * SideRoom;

    protected sealed override void ComposeBody()
    {
        Cover("body", LooksGrey ? "button_grey" : Bodies[(int)ShownKind]);
        ComposeFace(Held ? -PressedDown : 0);
    }

    /// <summary>What stands on the body, around the given height.</summary>
    protected virtual void ComposeFace(float y) =>
        Write("caption", Text, Lettering.Button(Math.Clamp(Height * .4f, 15, 24)).In(Ink), 0, y, Room);
}
