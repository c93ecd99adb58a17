/*
 * Lays out a picture, a right-aligned amount and, when wanted, a plus button whose click and press
 * go to OnMore and OnMoreHeld, which a subclass may override.
 */
namespace Sixways.Game.Ui;

/// <summary>How much of an item the player has, with a plus when somebody listens to <see cref="More"/>.</summary>
public class Stock : Block
{
    public Stock() => Size = new(148, 34);

    public event Action? More;

    public int Item { get; set => Set(ref field, value); }

    public string Amount { get; set => Set(ref field, value); } = "";

    public bool ShowsMore { get; set => Set(ref field, value); }

    protected virtual string Picture => $"item_{Item}";

    protected override void Compose()
    {
        // Listeners are looked at only here: subscribing to More does not itself ask for a new
        // layout.
        var plus = ShowsMore || More != null;
        // At the usual width of 148 the amount ends at 38 with a plus and at 62 without.
        var end = Right - (plus ? 36 : 12);
        Cover("ground", "ground_well");
        DrawSquare("coin", Picture, Left + 6, 0, 40);
        Write("amount", Amount, Lettering.Strong(18).FromRight, end, 0, end - Left - 28);
        if (!plus)
            return;
        var button = Part<IconButton>("more", Right - 17, 0, 28, 28);
        (button.Icon, button.Kind, button.Ends) = ("icon_plus", ButtonKind.Claim, Ends);
        button.SetClick(OnMore);
        ClickListener.Of(button.Object).SetPress((_, down) => OnMoreHeld(down));
    }

    protected virtual void OnMore() => More.Call();

    protected virtual void OnMoreHeld(bool down) { }
}
