namespace Sixways.Game.Tests.Player.Dots;

/// <summary>
/// A dot on a tab or on an arrow leads on: the page behind it shows what is meant, behind any door. Else the player turns pages in a
/// circle.
/// </summary>
public sealed class LeadingDotTests : IDisposable
{
    private const int MostPages = 80;

    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    public static TheoryData<Regular> Players => [Regular.OfWeek, Regular.OfMonth];

    [Theory]
    [MemberData(nameof(Players))]
    public void BehindATabOrAnArrowWithADotIsWhatItMeans(Regular player)
    {
        game.Enter(before: "level 12");
        player.Come(game);
        var (followed, wrong) = (0, new SortedSet<string>());
        foreach (var (function, screen) in game.Pages())
        {
            foreach (var row in screen.Object.All<TabRow>().Where(row => row.Tabs.ElementAtOrDefault(row.Index) is { Red: true }))
                Judge(function, screen, row.Tabs[row.Index].Object);
            foreach (var path in ArrowsOn(screen).Select(arrow => arrow.Path).ToList())
            {
                var pages = 0;
                while (ArrowsOn(screen).FirstOrDefault(arrow => arrow.Path == path) is { } arrow && ++pages < MostPages)
                {
                    game.Player.Click(arrow);
                    game.AwaitReplies();
                    game.Settle();
                    if (IsMeant(screen, arrow))
                        break;
                }
                if (pages > 0)
                    Judge(function, screen, screen.Object);
            }
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
        Assert.True(followed > 20, $"Only {followed} dots.");

        void Judge(WndType function, UIComponent screen, SceneObject dot)
        {
            followed++;
            if (!IsMeant(screen, dot))
                wrong.Add($"{function}: {dot.Path}");
        }
    }

    private static IEnumerable<SceneObject> ArrowsOn(UIComponent screen) => screen.Object.All<IconButton>()
        .Where(button => button is { ActiveAndEnabled: true, Red: true } && IsArrow(button.Object) && Lures.CanReach(button.Object))
        .Select(static button => button.Object);

    private static bool IsArrow(SceneObject button) => button.Get<IconButton>() is { Icon: "icon_left" or "icon_right" };

    /// <summary>Something there calls, perhaps on a page within the page. Another arrow, or a tab beside this one, leads away.</summary>
    private static bool IsMeant(UIComponent screen, SceneObject dot) => Lures.On(screen).Any(offer => !IsArrow(offer.Button)
        && (offer.Lure != Lure.Page || (dot.Above<TabRow>() is { } row && offer.Button.Above<TabRow>() != row)));
}
