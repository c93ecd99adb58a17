namespace Sixways.Game.Tests.Support;

/// <summary>
/// What draws a player's hand, the strongest first: something to be taken, the one dot that calls, the others, another page, a golden
/// button.
/// </summary>
internal enum Lure { Gift, Call, Dot, Page, Golden }

/// <summary>What a screen offers to whoever has followed a dot to it.</summary>
internal static class Lures
{
    public static IEnumerable<(SceneObject Button, Lure Lure)> On(UIComponent screen)
    {
        foreach (var pressable in screen.Object.All<Pressable>()
            .Where(pressable => pressable.ActiveAndEnabled && CanReach(pressable.Object)))
        {
            if (screen is not MainCtrl && IsGift(pressable))
                yield return (pressable.Object, Lure.Gift);
            else if (pressable is Button { Grey: false, Kind: ButtonKind.Main } && !CostsDiamonds(pressable))
                yield return (pressable.Object, Lure.Golden);
        }
        // What lies in a folded tray calls for itself, not for the tray.
        foreach (var member in screen.Object.All<FoldingGroup>().SelectMany(tray => tray.Tray.Object.All<MenuButton>(hidden: true)))
        {
            if (member.Red && member.Object.Active)
                yield return (member.Object, Lure.Dot);
        }
        foreach (var dot in Dots(screen).Where(dot => dot.Object.Above<FoldingGroup>() is null))
        {
            if (OwnerOf(dot) is { } button && (CanReach(button) || ListOf(button) is not null))
                yield return (button, button.Get<Tab>() is not null ? Lure.Page : IsCalling(dot) ? Lure.Call : Lure.Dot);
        }
    }

    /// <summary>
    /// The golden buttons of a page by their names. One is the next thing to do; only choices of a kind, which have one name, are golden
    /// side by side, and an icon's gold says that it is switched on.
    /// </summary>
    public static IReadOnlyList<string> GoldenOn(UIComponent screen) =>
    [
        .. from button in screen.Object.All<Button>()
           where button.IsGolden
           where button.Object.Above<WrapContent>() is null && Legibility.IsInView(button.Object, button.Centre.AsVector2())
           group button by button.Object.Name into alike
           select $"'{alike.First().Text}' ({alike.Key})",
    ];

    /// <summary>The button with the one great dot, while another one is golden: the player can't know which comes first.</summary>
    public static string? CallBesideGolden(UIComponent screen) =>
        Dots(screen).Where(IsCalling).Select(static dot => OwnerOf(dot)?.Get<Button>()).FirstOrDefault()
            is { Kind: ButtonKind.Plain } calling and not IconButton
        && GoldenOn(screen) is [var golden]
            ? $"'{calling.Text}' calls, but {golden} is golden"
            : null;

    public static IEnumerable<RedDot> Dots(UIComponent screen) => screen.Object.All<RedDot>().Where(dot => dot.ActiveAndEnabled);

    /// <summary>What the dot belongs to, or else what it lies on; none for one that has been scrolled out of sight.</summary>
    public static SceneObject? OwnerOf(RedDot dot)
    {
        for (var place = dot.Object.Parent; place is not null && place.Get<UIComponent>() is null; place = place.Parent)
        {
            if (place.Get<HitBox>() is { Enabled: true } && place.Get<ClickListener>() is not null)
                return place;
        }
        var point = dot.Transform.Position.AsVector2();
        return Legibility.IsInView(dot.Object, point) ? Interface.At(Interface.ToScreen(point)) : null;
    }

    public static bool CanReach(SceneObject button) =>
        button.Get<HitBox>() is { ActiveAndEnabled: true } box
        && Interface.ToScreen(box.Transform.ToWorld(box.Centre).AsVector2()) is var point
        && Screen.Whole.Contains(point) && Interface.At(point) == button;

    /// <summary>The list through which one turns to a page that is not in sight.</summary>
    public static ScrollView? ListOf(SceneObject button) => button.Get<Tab>() is null ? null
        : button.Above<ScrollView>() is { CanScroll: true, Movement: Movement.Vertical } list ? list : null;

    private static bool IsGift(Pressable pressable) => pressable switch
    {
        GiftCard card => card.State == GiftState.Ready,
        RewardBoxCtrl chest => chest.Object.Child("glow") is { Active: true },
        // A small plus sells something.
        IconButton => false,
        Button button => button is { Grey: false, Kind: ButtonKind.Claim },
        _ => false,
    };

    private static bool CostsDiamonds(Pressable pressable) => pressable is PriceButton { Coin: KnapsackType.Diamond } button
        && button.Price.Any(char.IsDigit);

    private static bool IsCalling(RedDot dot) =>
        dot.Object.Child("dot") is { Active: true } shown && shown.Get<Sprite>()!.SpriteName == "red_dot";
}
