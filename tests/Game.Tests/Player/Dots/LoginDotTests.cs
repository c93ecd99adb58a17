/*
 * Visits, one after another, the functions that the player's level opens, and compares the lit
 * ones before and after each visit. A dot that comes on through the visit fails the test, while
 * one that goes out does not matter. The player first gets progress and counts, then enters anew,
 * so that the round starts from a fresh login.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Player.Dots;

/// <summary>What waits calls from the login on. A dot that only comes on once somebody has been there leads nobody.</summary>
public sealed class LoginDotTests : IDisposable
{
    private const int HuntKey = 14219, Counters = 80, Often = 60;

    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void NothingWaitsForAVisitBeforeItCalls()
    {
        game.Enter(advanced: true, "level 50", "day 16", "cloister 30", "mine 1 2 4");
        game.Change(player =>
        {
            foreach (var counter in Enumerable.Range(1, Counters).Where(LocalServer.Counters.IsCounted))
                player.Count(new Tally(counter), Often);
            // They would call in place of what they have earned.
            player.Spend(HuntKey, player.Count(HuntKey));
        });
        game.Reopen().Enter();

        // Enum.GetValues gives a value once for each name that shares it, so Distinct spares a
        // second visit.
        WndType[] open = [.. Enum.GetValues<WndType>().Distinct().Where(function => GotoFucManager.Instance.IsLevelFull(function))];
        var visited = 0;
        foreach (var function in open)
        {
            var before = Lit();
            // What does not open is passed over uncounted; the count at the end keeps the test
            // from passing on skips alone.
            if (!GotoFucManager.Instance.GotoFunctionOfId(function))
                continue;
            visited++;
            game.AwaitReplies();
            game.CloseDownTo<MainCtrl>();
            game.AwaitReplies();
            Assert.True(Lit().Except(before).ToList() is [], $"After a visit to {function}: {string.Join(", ", Lit().Except(before))}");
        }
        Assert.True(visited > 80);

        List<WndType> Lit()
        {
            RedDots.Instance.TouchAll();
            return [.. open.Where(RedDots.Instance.IsLit)];
        }
    }
}
