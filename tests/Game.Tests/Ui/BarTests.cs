/*
 * Walks through the screens of the function table and their tabs, and compares each bar with the
 * buttons in its row. ABarKeepsItsWord opens a screen, LookAround goes through its tabs, and Look
 * judges what is on top at that moment. Look gathers faults and counts in fields, so a run tells
 * of all faults at once, at the end.
 */
namespace Sixways.Game.Tests.Ui;

/// <summary>
/// On every page of every screen, a bar that says 30/30 has something to press beside it, and one that says 29/30 nothing to claim.
/// </summary>
public sealed class BarTests : IDisposable
{
    private const int Screens = 140;

    private readonly TestGame game = new();
    /// <summary>
    /// A set, because the same bar may be seen again under several tabs.
    /// </summary>
    private readonly HashSet<string> faults = [];
    private int full, partial;

    private static UIComponent Top => UIManager.GetInstance().PeakUIComponent()!;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("grow 30", "day 3")]
    [InlineData("grow 50", "day 22")]
    public void ABarKeepsItsWord(params string[] before)
    {
        game.Enter(before: before);
        // A counter that several quests share is raised only once, and quests without one are
        // passed over.
        foreach (var counter in Tables.Load<GameConfigDailyTask>().Root.Select(quest => quest.ContentMemo)
            .Where(counter => counter != "").Distinct())
            game.Console($"count {counter} 3");
        game.CloseDownTo<MainCtrl>();
        var screens = Tables.Load<GameConfigFunction>().Root.Where(row => row.Id < Screens);
        // Where is lazy, so each screen is asked whether it is open just before its turn, when the
        // former has been closed.
        foreach (var row in screens.Where(row => GotoFucManager.Instance.OpenFunction(row.Id, tip: false)))
        {
            GotoFucManager.Instance.GotoFunctionOfId(row.Id);
            LookAround((WndType)row.Id);
            game.CloseDownTo<MainCtrl>();
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        // A run that found hardly any bars would have no faults either, so at least eleven of each
        // sort are demanded.
        Assert.True(full > 10 && partial > 10, $"{full} full, {partial} others");
    }

    private void LookAround(WndType screen)
    {
        game.AwaitReplies();
        game.Settle();
        if (Top is not MainCtrl and var top)
        {
            Look(screen);
            // Copied into a list before the first click, since a click may change the tabs that
            // are being gone through.
            foreach (var tab in top.Object.All<TabRow>().SelectMany(row => row.Tabs).ToList())
            {
                // An earlier click may have opened another window or removed this tab.
                if (Top != top || !tab.Alive() || !tab.Object.ActiveInTree || tab.Locked)
                    continue;
                Interface.Click(tab.Object);
                game.AwaitReplies();
                game.Settle();
                Look(screen);
            }
        }
    }

    private void Look(WndType screen)
    {
        foreach (var bar in Top.Object.All<Progress>().Where(bar => bar.ActiveAndEnabled && bar.Text.Contains('/')))
        {
            // Climbs from the bar to the nearest ancestor that holds a button, or to the root if
            // there is none.
            var row = bar.Object;
            while (row.Parent is { } above && !row.All<Button>().Any())
                row = above;
            // A bar above a whole list speaks for none of its rows.
            if (row.All<Progress>().Count() > 1)
                continue;
            var buttons = row.All<Button>().Where(button => button.ActiveAndEnabled).ToList();
            var isFull = bar.Value >= 1;
            (full, partial) = isFull ? (full + 1, partial) : (full, partial + 1);
            // A full bar needs a button that is neither grey nor says "Go". Any other bar only
            // forbids a "Claim" that can be pressed, so at 29/30 a "Go" or a grey "Claim" is
            // right.
            var isRight = isFull
                ? buttons.Exists(button => !button.Grey && button.Text != "Go")
                : !buttons.Exists(button => button is { Text: "Claim", Grey: false });
            if (!isRight)
                faults.Add($"{screen}: {bar.Text} beside "
                    + $"{string.Join(", ", buttons.Select(button => button.Text + (button.Grey ? " (grey)" : "")))}");
        }
    }
}
