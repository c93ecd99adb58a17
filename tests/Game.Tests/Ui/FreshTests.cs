/*
 * Compares the texts of a screen that was open during changes with those of the same screen opened
 * again. For each function, Open brings up the page, ChangeAll alters a hero, goods and counters,
 * and Texts reads the labels before and after the page is reopened. Differences are gathered over
 * all functions, so one run names every stale page it meets.
 */
using System.Text.RegularExpressions;

namespace Sixways.Game.Tests.Ui;

/// <summary>A screen that stays open while heroes, goods and counts change says the same as one that is opened afterwards.</summary>
public sealed partial class FreshTests : IDisposable
{
    /// <summary>
    /// The letter that is read, what Bram says, opponents who are drawn anew, the report of the last war, and places among others, which
    /// are those of the moment in which one asked.
    /// </summary>
    private static readonly WndType[] AnewEachTime =
        [WndType.Mail, WndType.DailyTask, WndType.KingdomWar, WndType.SocietyWar, WndType.Rank, WndType.PlayerInfo];

    private readonly TestGame game = new();

    private static UIComponent Top => UIManager.GetInstance().PeakUIComponent()!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void NothingStaysOldOnAnOpenScreen()
    {
        List<string> faults = [];
        var seen = 0;
        game.Enter(before: ["grow 45", "day 2"]);
        game.Change(player => LocalServer.Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player));
        var functions = Tables.Load<GameConfigFunction>().Root.Select(row => (WndType)row.Id).Except(AnewEachTime);
        foreach (var function in functions.Where(function => GotoFucManager.Instance.IsLevelFull(function)))
        {
            if (Open(function) is not { } screen)
                continue;
            ChangeAll();
            // The changes may have opened windows of their own, which are closed until the screen
            // is on top again. If it is gone, the loop ends at the main screen.
            while (screen.Alive() && Top != screen && Top is not MainCtrl)
                Top.CloseImmediately();
            if (Top != screen)
                continue;
            seen++;
            // Must be read before Open, which closes this screen.
            var texts = Texts(screen);
            // The comparison heeds order and repetition, while the message names only texts that
            // one side lacks.
            if (Open(function) is { } again && Texts(again) is var now && !now.SequenceEqual(texts))
                faults.Add($"{function} says {string.Join(" | ", texts.Except(now))} instead of {string.Join(" | ", now.Except(texts))}");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        // Keeps the test from passing when hardly any page was opened and compared.
        Assert.True(seen > 35, $"{seen}");
    }

    private UIComponent? Open(WndType function)
    {
        game.CloseDownTo<MainCtrl>();
        GotoFucManager.Instance.GotoFunctionOfId(function);
        game.AwaitReplies();
        game.Settle();
        // Null means that the function has opened no page of its own.
        return Top is MainCtrl ? null : Top;
    }

    private void ChangeAll()
    {
        game.Change(player =>
        {
            var hero = player[LocalServer.Roster.Heroes].MaxBy(hero => hero.GetLong("battleSword"))!;
            // Switches between 45 and 40, so that the level differs after each call.
            hero["level"] = hero.GetInt("level") == 45 ? 40 : 45;
            LocalServer.Roster.Reckon(player, hero);
            LocalServer.Profile.ReckonPower(player);
            foreach (var item in (int[])[KnapsackType.Diamond, KnapsackType.Coin, 10012, 14002])
                player.Give(item, 111);
        });
        foreach (var counter in (int[])[9, 13, 24, 29])
            game.Console($"count {counter} 1");
        game.Settle();
    }

    private static List<string> Texts(UIComponent screen) =>
        [.. screen.Object.All<Label>().Where(label => label.ActiveAndEnabled && !Clock().IsMatch(label.Shown))
            .Select(label => label.Shown)];

    /// <summary>
    /// Texts that change by the passing of time alone, such as "12:30" or "Just now", would differ
    /// without being stale.
    /// </summary>
    [GeneratedRegex(@"\d\d:\d\d|ago|Just now")]
    private static partial Regex Clock();
}
