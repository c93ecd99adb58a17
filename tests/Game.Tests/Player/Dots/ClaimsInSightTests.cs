/*
 * Opens each page of the game and scrolls through its lists to find rewards that come into sight
 * only further down. A list fails if it shows no gift as it opens but does at one of the steps;
 * all failures are gathered before the test judges them.
 */
namespace Sixways.Game.Tests.Player.Dots;

/// <summary>Whoever comes for a reward sees one at once, behind any door: no list hides the first below its edge.</summary>
public sealed class ClaimsInSightTests : IDisposable
{
    private const int StepsThroughAList = 12;

    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void NoListHidesWhatCanBeTaken()
    {
        game.Enter(before: "level 12");
        Regular.OfMonth.Come(game);
        var (lists, hidden) = (0, new SortedSet<string>());
        foreach (var (function, screen) in game.Pages())
        {
            foreach (var list in screen.Object.All<UIEndlessList>().ToList())
            {
                // Empty lists and those that fit into their view cannot hide anything.
                if (list is not { Count: > 0, ScrollView.CanScroll: true })
                    continue;
                lists++;
                if (!HasClaim(screen, list) && Enumerable.Range(1, StepsThroughAList).Any(step => HasClaimAt(screen, list, step)))
                    hidden.Add($"{function}: {list.Object.Path}");
            }
        }
        Assert.True(hidden.Count == 0, string.Join('\n', hidden));
        // Keeps the test from passing because hardly any list was looked at.
        Assert.True(lists > 20, $"Only {lists} lists.");
    }

    private bool HasClaimAt(UIComponent screen, UIEndlessList list, int step)
    {
        // Step 3 of 12 gives .25 and step 12 the very end. Both axes are set, so the direction of
        // the list does not matter.
        var amount = (float)step / StepsThroughAList;
        list.ScrollView.SetAmount(amount, amount);
        game.App.Step(2, .05f);
        return HasClaim(screen, list);
    }

    /// <summary>
    /// Only a gift whose nearest list is this one counts, not one elsewhere on the screen.
    /// </summary>
    private static bool HasClaim(UIComponent screen, UIEndlessList list) => Lures.On(screen).Any(offer =>
        offer.Lure == Lure.Gift && offer.Button.Above<UIEndlessList>() == list);
}
