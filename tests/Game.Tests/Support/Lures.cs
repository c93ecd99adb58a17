namespace Sixways.Game.Tests.Support;

/// <summary>What draws a player's hand.</summary>
internal static class Lures
{
    /// <summary>
    /// The golden buttons of a page by their names. One is the next thing to do; only choices of a kind, which have one name, are golden
    /// side by side, and an icon's gold says that it is switched on.
    /// </summary>
    public static IReadOnlyList<string> GoldenOn(UIComponent screen) =>
    [
        .. from button in screen.Object.All<Button>()
           where IsGolden(button)
           where button.Object.Above<WrapContent>() is null && Legibility.IsInView(button.Object, button.Centre.AsVector2())
           group button by button.Object.Name into alike
           select $"'{alike.First().Text}' ({alike.Key})",
    ];

    /// <summary>What the player can't pay for doesn't shine.</summary>
    public static bool IsGolden(Button button) =>
        button is { ActiveAndEnabled: true, Grey: false, Kind: ButtonKind.Main } and not (IconButton or PriceButton { TooDear: true });

    public static bool CanReach(SceneObject button) =>
        button.Get<HitBox>() is { ActiveAndEnabled: true } box
        && Interface.ToScreen(box.Transform.ToWorld(box.Centre).AsVector2()) is var point
        && Screen.Whole.Contains(point) && Interface.At(point) == button;
}
