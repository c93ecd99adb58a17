/*
 * Pictures the event windows, each stop starting from a game entered afresh and set to the day its
 * window needs. The centre is opened once per day and paged through by its own tab rail, the
 * prayer well is reached through the usual goto and used once, and the call window is created
 * directly.
 */
namespace Sixways.Tour;

internal static class EventsStops
{
    private const string Centre = "ActivityBasePanel";

    /// <summary>The pages of the centre, on days that together have each of them.</summary>
    [Stop]
    private static void Centres(TestGame game)
    {
        game.Enter(advanced: true, "give 14002 90", "give 10003 2000000");
        foreach (var day in (int[])[8, 22, 29, 36, 64])
        {
            game.Console($"day {day}");
            ActivityBasePanelCtrl.Create(0);
            game.AwaitReplies();
            game.Settle();
            // The tabs are counted anew for each day, as the centre need not show the same ones on
            // all of them.
            var tabs = UIManager.Find<ActivityBasePanelCtrl>()!.Object.Below<TabRail>()!.Tabs.Count;
            for (var tab = 0; tab < tabs; tab++)
            {
                // The centre was created at 0, so its first page is pictured without a press; with
                // three tabs only tabs/1 and tabs/2 are pressed.
                if (tab > 0)
                    game.Press($"{Centre}/tabs/{tab}");
                game.AwaitReplies();
                game.Picture($"events-{day:00}-{tab}");
            }
            // Closed before the day changes, so that the next round counts and presses the tabs of
            // a centre made for its own day.
            game.CloseDownTo<MainCtrl>();
        }
    }

    [Stop]
    private static void Prayers(TestGame game)
    {
        game.Enter(advanced: true, "day 8", "give 10068 40");
        game.Picture("events-town-08");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.ActivityPray);
        game.AwaitReplies();
        game.Picture("prayer-well");
        game.Press("ActivityPrayPanel/prayTenBtn");
        game.Picture("prayer-answered");
    }

    [Stop]
    private static void Sorrel(TestGame game)
    {
        game.Enter(advanced: true, "day 22");
        CallActivityCtrl.Create(OperateEvenType.CallActivity);
        game.Picture("events-sorrel-calls");
    }
}
