/*
 * Leads through the hero's window: a young hero raised step by step, one hero of each quality,
 * grown heroes with every page, and the window in which a hero joins. Where a shortage is to be
 * seen, the stock is spent on the server just before the click that shows it. The private Press
 * and CloseResult let popups play out, for a button clicked too early would still lie beneath
 * them.
 */
namespace Sixways.Tour;

internal static class HeroStops
{
    private const int Joss = 70018, Tamsin = 70017;

    /// <summary>
    /// Looked up anew at each use, so it reflects the hero's present state. It is valid only after
    /// Enter, when the player owns the hero.
    /// </summary>
    private static HeroInfo Hero => HeroManager.Instance.GetHeroInfoById(Joss)!;

    /// <summary>The first hero is raised through levels, a grade, a talent and a star.</summary>
    [Stop]
    private static void Raising(TestGame game)
    {
        game.Enter(
            false, "level 20", "give 10003 3000", "give 10001 90000", "give 7018 20", "give 13001 3", "give 20131 1", "give 70013 1");
        HeroDetailPanelCtrl.Create(Hero);
        game.Picture("hero-first");
        Press(game, "upgradeOneBtn", "hero-level-up");
        game.Console("give 31011 1");
        game.Console("give 31021 1");

        game.Player.Click("HeroDetailPanel/tabs/2");
        game.Picture("hero-grade");
        game.Player.Click("togs/5");
        game.Picture("hero-grade-ahead");
        game.Player.Click("togs/0");
        game.Player.Click("heraldrys/1");
        game.Picture("hero-rune");
        Press(game, "heraldryGo/confirmBtn", "hero-rune-inlaid");
        // These two come only after the single rune has been inlaid, so that oneKeyInlayBtn still
        // has something to set.
        game.Console("give 31031 1");
        game.Console("give 31041 1");
        game.Player.Click("heraldryGo/closeBtn");
        game.Press("oneKeyInlayBtn");
        Press(game, "breachBtn", "hero-grade-up");
        game.Picture("hero-new-grade");
        // The result of the new grade covers the window and must end before a talent can be
        // clicked.
        CloseResult(game);
        game.Player.Click("talentGrid/0/card");
        game.Picture("hero-talent");
        Press(game, "studyBtn", "hero-talent-studied");

        game.Player.Click("HeroDetailPanel/tabs/1");
        game.Picture("hero-stars");
        // Uses the game's own method instead of the one below, since nothing is raised here and no
        // popup has to play out.
        game.PressAndPicture("HeroDetailPanel/upgradeOneBtn", "hero-lessons-missing");
        Press(game, "upGradeBtn", "hero-star-step");
    }

    /// <summary>A hero of each quality, from C to SSS, and what the last one does at a tap.</summary>
    [Stop]
    private static void Qualities(TestGame game)
    {
        int[] heroes = [70006, 70001, 70007, 70027, 70005, 70011, 70028];
        // The spread makes one command per hero after the level, eight in all for the seven
        // heroes.
        game.Enter(false, ["level 20", .. heroes.Select(hero => $"give {hero} 1")]);
        var window = HeroDetailPanelCtrl.Create(Hero);
        foreach (var hero in heroes)
        {
            // One window is moved from hero to hero; the second of steps after it gives the model
            // time to appear.
            window.Visit(hero);
            game.App.Step(10, .1f);
            game.Picture($"hero-{hero}");
        }
        game.Player.Click("modelDragGo");
        game.App.Step(10, .1f);
        game.Picture("hero-moment", settle: false);
    }

    [Stop]
    private static void Grown(TestGame game)
    {
        game.Enter(true, $"give {Tamsin} 1", "give 70013 1", "give 70019 1", "grade 70013 2", $"grade {Joss} 5", $"grade {Tamsin} 6");
        var window = HeroDetailPanelCtrl.Create(HeroManager.Instance.GetHeroInfoById(Tamsin)!);
        game.Picture("hero-attributes");
        game.Player.Click("skillGrid/3");
        game.Picture("hero-skill-tips");
        game.Player.Click("kinds/battleBtn");
        game.Settle();
        // The button is held down, not clicked: the full list is there only until Release, so the
        // picture comes in between.
        game.Player.Press("attrInfoBtn");
        game.Picture("hero-all-attributes");
        game.Player.Release();
        game.Player.Click("modelDragGo");
        // 36 steps of 1/60 are .6 seconds, in the midst of the action.
        game.App.Step(36, 1 / 60f);
        game.Picture("hero-show-action", settle: false);
        window.GoToPage(HeroPages.Grade);
        game.Picture("hero-highest-grade");
        window.Visit(Joss);
        window.GoToPage(HeroPages.Grade);
        // Spends exactly what is counted, which leaves none, so that the rune has to be shown as
        // one to be crafted.
        game.Change(player => player.Spend(31016, player.Count(31016)));
        game.Player.Click("heraldrys/1");
        game.Picture("hero-rune-craft");
        game.Player.Click("talentGrid/0/card");
        game.Player.Click("togs/2");
        game.Picture("hero-talent-out-of-reach");
        // Everything the next level of the first talent costs is spent down to zero except coins,
        // so the missing books alone make it fall short. Next! requires that the talent is not yet
        // at its highest level.
        foreach (var book in Hero.GetTalents(0).First().Next!.CostInfo.Where(cost => cost.Type != KnapsackType.Coin))
            game.Change(player => player.Spend(book.Type, player.Count(book.Type)));
        game.Player.Click("togs/0");
        game.Settle();
        game.Player.Click("talentGrid/0/card");
        game.Picture("hero-talent-short");
        game.Player.Click("togs/1");
        game.Picture("hero-talent-arrow");
        window.GoToPage(HeroPages.Fates);
        game.Picture("hero-fates");
        // Takes the first hero not owned, so at least one must be missing from the player's
        // collection.
        window.Visit(HeroManager.Instance.GetNotOwnHero()[0].Id);
        game.Picture("hero-stranger");
        // The result window is created with numbers of its own; no grade is raised for it.
        GradeUpgradeController.Create(Joss, 1000, 100);
        game.Picture("hero-grade-result");
    }

    [Stop]
    private static void Joining(TestGame game)
    {
        game.Enter();
        game.Console($"give {Tamsin} 1");
        game.Picture("hero-joins");
        game.Player.Click("NewHeroPanel/maskBg");
        // The same hero is given a second time, to show what a player gets who already has her.
        game.Console($"give {Tamsin} 1");
        game.Settle();
        game.Player.Click("NewHeroPanel/maskBg");
        game.Picture("hero-again");
    }

    /// <summary>Takes the picture while the popups play, and then lets them end.</summary>
    private static void Press(TestGame game, string button, string picture)
    {
        game.PressAndPicture(button, picture);
        // 40 steps of .1 are 4 seconds, in which the popups end before the caller's next click.
        game.App.Step(40, .1f);
    }

    /// <summary>
    /// To be called only while a result is open, as the lookup must find one; the 6 seconds after
    /// it let the window leave.
    /// </summary>
    private static void CloseResult(TestGame game)
    {
        UIManager.Find<GrowShowController>()!.BackEnd();
        game.App.Step(60, .1f);
    }
}
