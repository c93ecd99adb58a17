namespace Sixways.Game.Tests.Events;

/// <summary>What ends while somebody looks at it says so: its clock, its buttons, and whoever presses them.</summary>
public sealed class EndingTests : IDisposable
{
    private const string Sentence = "This event has ended.";

    private readonly TestGame game = new();
    private readonly List<string> faults = [];

    private static UIComponent Top => UIManager.GetInstance().PeakUIComponent()!;

    private static EventRow Row => UIManager.GetInstance().GetBasePanel()!.Object.Below<EventRow>()!;

    public void Dispose() => game.Dispose();

    /// <summary>Every page of the fair and every icon with a countdown, on days that together have all events of the calendar.</summary>
    [Fact]
    public void WhateverEndsWhileItIsOpenSaysSo()
    {
        game.Enter(advanced: true, "give 10000 9000", "give 10068 50");
        HashSet<string> seen = [];
        foreach (var day in (int[])[1, 6, 8, 15, 20, 22, 27, 29, 36, 64])
        {
            GoTo(day);
            foreach (var id in PagesOfToday())
            {
                if (!seen.Add($"page {id}"))
                    continue;
                ActivityBasePanelCtrl.Create(id);
                LetItEnd($"page {id} on day {day}", () => Top.Object.Below<ComAct>()!);
                GoTo(day);
            }
            for (var place = 0; IconsWithAnEnd().ElementAtOrDefault(place) is { } icon; place++)
            {
                var name = icon.Object.Get<MenuButton>()!.Text;
                if (!seen.Add(name))
                    continue;
                Interface.Click(icon.Object);
                LetItEnd($"{name} on day {day}", () => Top as IEnds ?? Top.Object.Below<IEnds>());
                GoTo(day);
            }
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.Empty(game.App.Errors);
        Assert.True(seen.Count > 20, string.Join(", ", seen));
    }

    private void GoTo(int day)
    {
        game.CloseDownTo<MainCtrl>();
        game.Console($"day {day}");
        // Nobody is told anew when a clock goes back.
        ActivityManager.Instance.LoadAllActivity();
        game.AwaitReplies();
        game.Settle();
        Row.Redraw();
    }

    private List<int> PagesOfToday()
    {
        var pages = ActivityBasePanelCtrl.Create(0);
        game.AwaitReplies();
        game.Settle();
        List<int> shown = [.. pages.Shown];
        game.CloseDownTo<MainCtrl>();
        return shown;
    }

    private static List<MainMenuActivityShowCtrl> IconsWithAnEnd() =>
        [.. Row.Object.All<MainMenuActivityShowCtrl>(hidden: true).Where(icon => icon.Object.Active && icon.EndsSoon)];

    private void LetItEnd(string what, Func<IEnds?> find)
    {
        game.AwaitReplies();
        game.Settle();
        if (Top is WorldBossController)
            return;
        if (find() is not { EndTime: > 0 } place)
        {
            faults.Add($"{what}: {Top} has no end.");
            return;
        }
        var root = ((Component)place).Object;
        if ((place.CountsUntil > ServerClock.Now && Clocks().Any(clock => clock.Value == "Ended")) || Buttons().Any(button => button.IsOver))
            faults.Add($"{what}: it has ended before its time.");
        game.Console($"clock {place.EndTime + 1}");
        game.AwaitReplies();
        game.App.Step(15, .1f);
        if (!root.Alive() || !root.ActiveInTree)
        {
            faults.Add($"{what}: it went away.");
            return;
        }
        if (Clocks() is [] || Clocks().Any(clock => clock.Value != "Ended"))
            faults.Add($"{what}: its clock says \"{string.Join(", ", Clocks().Select(clock => clock.Value))}\".");
        foreach (var button in Buttons())
        {
            Interface.Click(button.Object);
            if (!button.IsOver || !game.Player.Sees(Sentence))
                faults.Add($"{what}: {button.Object.Path} says nothing.");
        }

        List<Countdown> Clocks() => [.. root.All<Countdown>().Where(clock => clock.Ends)];

        List<Pressable> Buttons() => [.. root.All<Pressable>().Where(button => button.Ends)];
    }
}
