/*
 * Times the hero window, the roster and the lord's screen in a town game. Each benchmark has a
 * local Open that first clears what is on screen, untimed, and then adds the time of the action to
 * that of the next frame. The order of the reports matters: the first opening must come before the
 * others, and the later figures use the window that the last opening left behind.
 */
namespace Sixways.Benchmarks;

/// <summary>How soon the hero window answers. Every figure includes drawing the frame that shows the result.</summary>
internal static class HeroBenchmarks
{
    [Benchmark]
    private static void TheHeroWindow()
    {
        using var game = PlayedGame.InTown();
        var heroes = HeroManager.Instance.GetHeroInfoList();
        // Empty until the first Open, which therefore has nothing to end. Each later call ends the
        // old window and lets the game settle before the clock starts.
        HeroDetailPanelCtrl window = null!;
        double Time(Action work) => Once(work) + Once(() => game.App.Step());
        double Open()
        {
            window?.End();
            game.Settle();
            return Time(() => window = HeroDetailPanelCtrl.Create(heroes[0]));
        }

        Report("opening for the first time", Open(), "ms", limit: 100);
        Report("opening again", Median(Enumerable.Range(0, 9).Select(_ => Open())), "ms", limit: 100);
        // The first hero is skipped because the window opens on him. The sequence is lazy, so the
        // visits run inside Median, once for each hero.
        var turns = heroes.Skip(1).Select(hero => Time(() => window.Visit(hero.heroId)));
        Report("turning to a hero not seen before", Median(turns), "ms", limit: 50);
        Report("the grade page for the first time", Time(() => window.GoToPage(HeroPages.Grade)), "ms");
        Report("a frame in which nothing changes", Milliseconds(() => game.App.Step()), "ms");
        Report("the grade dots of all heroes", Milliseconds(() => heroes.ForEach(hero => hero.IsRedGrade())), "ms", limit: 5);
    }

    [Benchmark]
    private static void TheRosterAndTheLord()
    {
        using var game = PlayedGame.InTown();
        double Open(Func<UIComponent> create)
        {
            // Closing the previous screen is left out of the time, and makes each of the nine
            // rounds a real opening.
            game.CloseDownTo<Game.Player.MainCtrl>();
            return Once(() => create()) + Once(() => game.App.Step());
        }

        Report("opening the lord's screen", Median(Enumerable.Range(0, 9).Select(_ => Open(MainHeroCtrl.Create))), "ms", limit: 100);
        Report("opening the roster", Median(Enumerable.Range(0, 9).Select(_ => Open(() => HeroListPanelCtrl.Create()))), "ms", limit: 100);
        // The last of the nine openings is still on screen, since Open closes only what came
        // before it.
        var roster = UIManager.Find<HeroListPanelCtrl>()!;
        // No frame is stepped here, so this is the work of sorting and filling without any
        // drawing.
        Report("sorting and filling the roster, undrawn", Milliseconds(() => roster.RefreshItemPostion(0)), "ms", limit: 16);
    }
}
