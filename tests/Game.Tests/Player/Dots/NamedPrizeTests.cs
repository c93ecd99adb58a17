namespace Sixways.Game.Tests.Player.Dots;

/// <summary>
/// Whoever is asked to claim, take or open something sees beside the button what that gives: behind any door, on any page. Only what a draw
/// brings is not known before.
/// </summary>
public sealed class NamedPrizeTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void AClaimSaysWhatItGives()
    {
        game.Enter(before: "level 12");
        Regular.OfMonth.Come(game);
        var (claims, silent) = (0, new SortedSet<string>());
        foreach (var (function, screen) in game.Pages())
        {
            foreach (var button in screen.Object.All<Button>().Where(button =>
                button is { Kind: ButtonKind.Claim, Grey: false, Text: not "", ActiveAndEnabled: true } and not PriceButton
                && button.Object.Name != "freeBtn"))
            {
                claims++;
                if (!RowOf(button.Object).All<KnapsackItemCtr>().Any(icon => icon.ActiveAndEnabled))
                    silent.Add($"{function}: {button.Object.Path} \"{button.Text}\"");
            }
        }
        Assert.True(silent.Count == 0, string.Join('\n', silent.Prepend($"{claims} claims")));
        Assert.True(claims > 20, $"Only {claims} claims.");
    }

    /// <summary>The row, card or frame on which it stands.</summary>
    private static SceneObject RowOf(SceneObject button)
    {
        var place = button.Parent!;
        while (place.Parent is { } parent && parent.Get<UIComponent>() is null && parent.Get<Grid>() is null
            && parent.Get<WrapContent>() is null)
            place = parent;
        return place;
    }
}
