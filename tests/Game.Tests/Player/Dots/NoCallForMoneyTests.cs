namespace Sixways.Game.Tests.Player.Dots;

/// <summary>No dot, and no number in red, stands on what only money can buy: behind any door, on any of its pages.</summary>
public sealed class NoCallForMoneyTests : IDisposable
{
    private const string Money = "acorn";

    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void NothingThatCostsMoneyCalls()
    {
        game.Enter(advanced: true, "level 50", "day 16", "give 10035 500");
        // Levels of the feast open plates that only buyers may take.
        for (var level = 0; level < 6; level++)
            game.Ask(NetProtocol.FEAST_UP_LEVEL);

        var (pages, calls, wrong) = (0, 0, new SortedSet<string>());
        foreach (var (function, screen) in game.Pages())
        {
            pages++;
            // It is play money, and nothing may look like any other.
            if (screen.Object.All<Label>().FirstOrDefault(label => label.ActiveAndEnabled && label.Shown.Contains('$')) is { } real)
                wrong.Add($"{function}: \"{real.Shown}\"");
            foreach (var call in CallsOn(screen))
            {
                calls++;
                if (RowOf(call).All<Label>().FirstOrDefault(label =>
                    label.ActiveAndEnabled && label.Shown.Contains(Money)) is { } price)
                    wrong.Add($"{function}: {call.Path} beside \"{price.Shown}\"");
            }
        }
        Assert.True(pages > 100 && calls > 50, $"Only {calls} calls on {pages} pages.");
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    private static IEnumerable<SceneObject> CallsOn(UIComponent screen) => Lures.Dots(screen).Select(dot => dot.Object)
        .Concat(screen.Object.All<Badge>()
            .Where(badge => badge is { ActiveAndEnabled: true, Hue: Hue.Ruby } && int.TryParse(badge.Text, out _))
            .Select(badge => badge.Object));

    /// <summary>The row of a list in which it stands, or else the button.</summary>
    private static SceneObject RowOf(SceneObject call)
    {
        for (var place = call; place.Parent is { } parent && parent.Get<UIComponent>() is null; place = parent)
        {
            if (parent.Get<Grid>() is not null || parent.Get<WrapContent>() is not null)
                return place;
        }
        return call.Above<Pressable>()?.Object ?? call;
    }
}
