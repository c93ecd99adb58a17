/*
 * Drives the hero window through clicks on a running game with a local server behind it. Open
 * enters at level 20, runs the console lines of the test and shows Joss; Press clicks and waits
 * until replies and animations are through. Where a test needs a reply still on its way, it uses
 * the bare Player.Click and lets Server.Faults delay, double, refuse or drop the answer. Heard
 * then tells which commands have reached the server. Tests that need a state which play would
 * reach slowly write it into the server's player with game.Change.
 */
using System.Text.RegularExpressions;
using Sixways.LocalServer;
using static BaseEntity.Types;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Hero;

/// <summary>The hero window as a player uses it, also when the server is slow or refuses.</summary>
public sealed class HeroWindowTests : IDisposable
{
    private const int Joss = 70018, Bramble = 70013, GateSlam = 180001;

    private readonly TestGame game = new();

    /// <summary>
    /// Looked up at each use, so it follows the roster. It is null-forgiving and needs game.Enter
    /// before.
    /// </summary>
    private static HeroInfo Hero => HeroManager.Instance.GetHeroInfoById(Joss)!;

    private TestPlayer Player => game.Player;

    public void Dispose() => game.Dispose();

    [Fact]
    public void AHeroIsRaisedThroughLevelsAGradeATalentAndAStar()
    {
        // The gifts cover the whole way: lessons for level 4, four runes for the breakthrough, and
        // coins and a primer for the talent. Without one of them a later press would change
        // nothing and the next text would not match.
        var window = Open(
            0, "give 10003 200", "give 10001 6000", "give 13001 1", "give 31011 1", "give 31021 1", "give 31031 1", "give 31041 1");
        Assert.Single(Heard(ON_NEW_HERO_OPEN));
        window.GoToPage(HeroPages.Grade);
        Press("upgradeOneBtn");
        Assert.Equal("Lv.4", Player.Text("HeroDetailPanel/levelAndTitle"));
        Assert.Equal($"Power: {Hero.battleSword:N0}", Player.Text("sword/powerVal"));

        Press("oneKeyInlayBtn");
        Press("breachBtn");
        CloseResult();
        Assert.Equal("Grade 1", Player.Text("currGrade"));
        Press("talentGrid/0/card");
        Press("studyBtn");
        // The label counts studies and not the stored level: the server keeps level 2 after the
        // first study, and the page shows 1.
        Assert.Equal("1/2", Player.Text("talentGrid/0/levelLab"));

        window.GoToPage(HeroPages.Stars);
        // The loop runs once more than there are steps. With five steps, the sixth press is the
        // one that brings the star and sets the steps back to 0.
        for (var step = 0; step <= Hero.maxStarStep; step++)
            Press("upGradeBtn");
        CloseResult();
        Assert.Equal((1, 0), (Hero.starLevel, Hero.starStep));
        // Counted again at the end, to show that walking through the pages does not report the
        // opening a second time.
        Assert.Single(Heard(ON_NEW_HERO_OPEN));
    }

    /// <summary>A press fills one step, and the star itself is one more. Each brings the health that the page has named.</summary>
    [Theory]
    [InlineData(0, 4, 1)]
    [InlineData(4, 4, 5)]
    [InlineData(5, 5, 0)]
    public void EachPressOfTheStarPageIsOneStep(int filled, int star, int step)
    {
        // The levels are bought before the star is written, so that the health named by the page
        // belongs to a raised hero.
        Open(0, "level 30", "give 10003 90000");
        Press("upgradeOneBtn");
        game.Change(player =>
        {
            // The stars are written straight into the record, which leaves its attributes stale
            // until Reckon runs. The 900 fragments make sure that price does not decide the case.
            var hero = Roster.Find(player, Joss)!;
            (hero["starLevel"], hero["starStep"]) = (4, filled);
            player.Give(Hero.config.DebrisId, 900);
            Roster.Reckon(player, hero);
        });
        UIManager.Find<HeroDetailPanelCtrl>()!.GoToPage(HeroPages.Stars);
        game.Settle();
        // Next is read before the press, since it names the following step afterwards. Its first
        // word is the new value, and that must be the hero's health after the press.
        var named = Interface.Find("attributes/0")!.Get<AttributeLine>()!.Next.Split(' ')[0];
        Press("upGradeBtn");

        Assert.Equal((star, step), (Hero.starLevel, Hero.starStep));
        Assert.Equal(named, $"{Hero.GetAttrValue(AttributeType.MaxHp):N0}");
    }

    /// <summary>Whatever else the bag holds for him.</summary>
    [Fact]
    public void TheGoldenButtonBuysLevelsAtTheirPriceAndNothingElse()
    {
        OpenWithAllForAGrade();
        var button = Interface.Find("upgradeOneBtn")!.Get<PriceButton>()!;
        Assert.Equal("To Level 20", button.Text);
        var (bag, named) = (KnapsackManager.Instance, button.Price);
        // The bag also holds coins, gear and runes. Their being untouched is the point of the
        // test, so the coins are noted beside the lessons.
        var (lessons, coins) = (bag.GetItemNum(KnapsackType.HeroExp), bag.GetItemNum(KnapsackType.Coin));

        Press("upgradeOneBtn");

        Assert.Equal((named, coins), ($"{lessons - bag.GetItemNum(KnapsackType.HeroExp):N0}", bag.GetItemNum(KnapsackType.Coin)));
        Assert.Equal((20, 0, 0, 0), (Hero.level, Hero.GetHeraldrys().Count, Hero.grade, Hero.Worn.Count()));
        // Level 20 is the player's own level, so nothing more can be bought, however many lessons
        // are left.
        Assert.True(button.Grey);
    }

    [Fact]
    public void WhoeverFollowsTheDotsRaisesAHeroByAllThatTheBagHolds()
    {
        OpenWithAllForAGrade();
        // The order decides the path: Array.Find takes the first button that calls, so an action
        // on the open page goes before a change of tab. The limit of 20 presses ends the loop if a
        // dot never goes out.
        string[] buttons = ["upgradeOneBtn", "wearBtn", "oneKeyInlayBtn", "breachBtn", "tabs/1", "tabs/2", "tabs/3", "tabs/4"];
        List<string> pressed = [];
        while (Array.Find(buttons, Calls) is { } next && pressed.Count < 20)
        {
            pressed.Add(next);
            Press(next);
            // The breakthrough brings up a result window, which has to be closed before the next
            // button can be pressed.
            if (next == "breachBtn")
                CloseResult();
        }
        Assert.Equal(["upgradeOneBtn", "tabs/2", "oneKeyInlayBtn", "breachBtn", "tabs/3", "wearBtn"], pressed);

        // A chosen tab is left out even if it is red, for pressing it again would lead nowhere and
        // the loop would stay on it.
        static bool Calls(string name) =>
            Interface.Find(name) is { ActiveInTree: true } button && button.Get<Pressable>() is { Red: true } and not Tab { Chosen: true };
    }

    /// <summary>The hero button calls for the five strongest, and for whoever can be recruited.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(4, true)]
    [InlineData(5, false)]
    public void TheTownCallsForTheFiveStrongest(int place, bool calls)
    {
        // Six heroes join those whom the player already has, so that the roster has a sixth place.
        // Places count from 0: place 4 is the fifth strongest, and place 5 is the first that the
        // town ignores.
        game.Enter(false, ["level 20", .. Enumerable.Range(70001, 6).Select(hero => $"give {hero} 1")]);
        var heroes = HeroManager.Instance.GetHeroInfoList();
        var hero = heroes[place];
        game.Change(player =>
        {
            // Lessons and the fragments of the whole roster are taken away first, so that the
            // chosen hero alone has something to be raised by.
            foreach (var item in heroes.Select(mate => mate.config.DebrisId).Append(KnapsackType.HeroExp))
                player.Spend(item, player.Count(item));
            player.Give(hero.config.DebrisId, 100);
        });
        Assert.Equal(calls, HeroManager.Instance.HeroRed());
        HeroListPanelCtrl.Create();
        game.Settle();
        // The card in the roster is red in all three cases. The limit of five holds for the button
        // in town and not for the list.
        Assert.True(Interface.Find($"endList/{hero.heroId}")!.Get<Card>()!.Red);
    }

    [Fact]
    public void TheArrowsWalkTheRosterHeroByHeroAndRoundItsEnd()
    {
        var window = Open(HeroPages.Grade, $"give {Bramble} 1", "give 70001 1", "give 10003 9000");
        var roster = HeroManager.Instance.GetHeroInfoList();
        var place = roster.IndexOf(Hero);
        foreach (var (arrow, step) in (ReadOnlySpan<(string, int)>)[("nextPage", 1), ("nextPage", 1), ("nextPage", 1), ("lastPage", -1)])
        {
            Press(arrow);
            // Adding the count keeps the result from going negative: from place 0 a step of -1
            // gives the last place.
            place = (place + step + roster.Count) % roster.Count;
            Assert.Same(roster[place], window.mInfo);
            Assert.True(Interface.Find("HeroDetailRank")!.ActiveInTree);
        }
    }

    /// <summary>Whoever trains one hero after the other neither closes nor opens anything on the way.</summary>
    [Theory]
    [InlineData(HeroPages.Attributes, "skillGrid/3")]
    [InlineData(HeroPages.Grade, "heraldrys/2")]
    [InlineData(HeroPages.Grade, "skillObj")]
    [InlineData(HeroPages.Grade, "talentGrid/0/card")]
    [InlineData(HeroPages.Equipment, "slots/3/bg")]
    public void TheArrowsLeadToTheSameThingOfTheNextHero(int page, string thing)
    {
        var window = Open(page, $"give {Bramble} 1", "give 20231 2", $"grade {Joss} 1", $"grade {Bramble} 1");
        // Joss is dressed before the walk, so that his hat slot shows a worn piece.
        HeroManager.Instance.Wear(Hero, Hero.GetBestEquipByPartTypesAll(isAddMyEquip: false, isTip: false), (_, _) => { });
        game.AwaitReplies();
        foreach (var arrow in (string[])["nextPage", "nextPage", "lastPage"])
        {
            var before = window.mInfo;
            Press(thing);
            Press(arrow);
            // The texts after the arrow are kept, then the side panel is closed and opened anew by
            // hand. Both ways must show the same, or the arrow has left something of the hero
            // before him.
            var there = Player.Texts("HeroDetailPanel");
            window.PlayBackAnim();
            Press(thing);
            Assert.NotSame(before, window.mInfo);
            Assert.Equal(Player.Texts("HeroDetailPanel"), there);
        }
    }

    /// <summary>Whoever goes back to the roster finds himself where the arrows have led.</summary>
    [Fact]
    public void TheRosterFollowsTheArrows()
    {
        // The range 70001 to 70036 holds Joss too. So many heroes make the roster longer than what
        // it shows at once.
        game.Enter(false, ["level 20", .. Enumerable.Range(70001, 36).Select(hero => $"give {hero} 1")]);
        HeroListPanelCtrl.Create();
        game.Settle();
        Press($"endList/0/{HeroManager.Instance.GetHeroInfoList()[0].heroId}");
        // From the first hero the arrow back goes round to the last one, whose card is far down
        // the list. That it can be found after closing shows that the list has scrolled there.
        Press("lastPage");
        var last = UIManager.Find<HeroDetailPanelCtrl>()!.mInfo!;
        Press("HeroDetailPanel/WndPanel/close");
        Assert.NotNull(Interface.Find($"endList/{last.heroId}"));
    }

    [Fact]
    public void AGuideShowsACardOfTheRosterAndOpensYarrow()
    {
        const int Yarrow = 70009;
        game.Enter(false, ["level 20", .. Enumerable.Range(70001, 36).Select(hero => $"give {hero} 1")]);
        var roster = HeroListPanelCtrl.Create();
        game.Settle();
        var last = roster.heroEndList[^1].Id;
        // The list builds objects just for the rows in view, so a missing object means that the
        // card is out of sight. After the "goto" order it exists.
        Assert.Null(Interface.Find($"endList/{last}"));
        Interface.Click(roster.Object.Find("guideBtn"), $"goto|{last}");
        game.Settle();
        Assert.NotNull(Interface.Find($"endList/{last}"));
        Interface.Click(roster.Object.Find("guideBtn"), "open");
        Assert.Equal(Yarrow, UIManager.Find<HeroDetailPanelCtrl>()!.mInfo!.heroId);
    }

    [Fact]
    public void GearThatIsTooHeavyForAHeroIsNotPutOn()
    {
        const int white = 1, red = 6;
        Open(HeroPages.Equipment, "level 60");
        // Without coins nothing can be strengthened, so the presses below can change the hero by
        // worn pieces alone.
        game.Change(player => player.Spend(KnapsackType.Coin, player.Count(KnapsackType.Coin)));
        foreach (var quality in (int[])[white, red])
        {
            var pieces = EquipManager.Instance.Growth.Pieces.Values.Where(piece => piece.Quality == quality
                && GearGrowth.Fits(piece, Hero.config));
            // One piece for each type is enough to fill the slots. The list is made before the
            // gifts change anything.
            foreach (var piece in pieces.DistinctBy(piece => piece.Type).ToList())
                game.Console($"give {piece.Id} 1");
            game.Settle();
            // One press may not reach the end, because a swap can make room in weight for another.
            // The number of slots bounds the loop.
            for (var press = 0; press < HeroInfo.EquipSlots && Hero.CanWearBetter; press++)
                Press("wearBtn");
        }
        // Both qualities are still worn, so some red pieces had to stay in the bag. A further
        // press then says that the weight is used up.
        Assert.Equal([white, red], Hero.Worn.Select(piece => piece.config.Quality).Distinct().Order());
        Assert.False(Hero.CanWearBetter);

        Press("wearBtn");
        Assert.True(Player.Sees(LanguageTool.GetText("equip_weight_out")));
    }

    /// <summary>By its quality first, then by its power.</summary>
    [Fact]
    public void WearBestTakesTheFinestPieceOfEachSlot()
    {
        const int Hat = 20131, FinerHat = 20231, Gloves = 20161;
        Open(HeroPages.Equipment, $"give {Hat} 1", $"give {Gloves} 1");
        Press("wearBtn");
        Assert.Equal([Hat, Gloves], Hero.Worn.Select(piece => piece.id));
        game.Console($"give {FinerHat} 1");
        // The finer hat takes the place of the plain one, while the gloves stay, as the bag has
        // nothing better for their slot.
        Press("wearBtn");
        Assert.Equal([FinerHat, Gloves], Hero.Worn.Select(piece => piece.id));
        Press("takeOffBtn");
        Assert.Empty(Hero.Worn);
    }

    [Fact]
    public void TheGearPageTellsWhichStepsHelpGear()
    {
        Open(HeroPages.Equipment, "level 40", $"grade {Joss} 5");
        // The expected numbers come from the grade table, the first step of grades 4 and 5, and
        // are compared in the order in which the tip names them.
        var steps = new[] { 4, 5 }.Select(grade => HeroManager.Instance.GetHeroGradeConfigByHeroId(Joss, grade, 0)!.Stage);
        Assert.Equal(steps, Regex.Matches(Player.Text("tipLab"), @"\d+").Select(number => int.Parse(number.Value)));
    }

    /// <summary>The guide that leads to the button belongs to the second wave of a level.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void ManyLevelsAtOnceEndTheGuideWhoseMomentItIs(int wavesWon, bool ends)
    {
        Open(0, "give 10003 999", "pass 1 2");
        game.Change(player =>
        {
            // With one wave won the second is next, and that is when guide 470 may be ended. With
            // none or with two the same press must not report its end.
            foreach (var wave in player.Tables.Load<GameConfigChapterWave>().Root.Where(row => row.ParentId == 1103).Take(wavesWon))
                StoryProgress.Win(player, wave, 3);
        });
        GuideManager.Instance.isGuide = true;
        Press("upgradeOneBtn");
        Assert.Equal(ends, Heard(GUIDE_END).Exists(report => report.GetInt("guideId") == 470 && report.GetInt("guideIsEnd") == 1));
    }

    [Fact]
    public void ALateLevelIsSentOnceAndToldOfItsOwnHero()
    {
        Open(0, "give 10003 999", $"give {Bramble} 1");
        // The reply is held back until answer is called. Press would wait for it, so the clicks
        // below are bare ones.
        var answer = game.Server.Faults.AnswerLate(ON_HERO_UPGRADE);
        Player.Click("upgradeBtn");
        // While the first order is open, neither a second press nor the button for many levels may
        // send anything. Heard proves it: one single upgrade and no bulk upgrade.
        Player.Click("upgradeBtn");
        Player.Click("upgradeOneBtn");
        // The page has moved on when the reply comes. Joss must get level 2, and the title must go
        // on showing the level 1 of the hero now in view.
        Player.Click("nextPage");
        answer();
        game.AwaitReplies();

        Assert.Equal((1, 0), (Heard(ON_HERO_UPGRADE).Count, Heard(ON_HERO_ONE_UPGRADE).Count));
        Assert.Equal((2, "Lv.1"), (Hero.level, Player.Text("HeroDetailPanel/levelAndTitle")));
        var gain = Hero.config.AddBattleProp.First(bonus => bonus.Attr == AttributeType.MaxHp).Value;
        // The gain can be a fraction, and either rounding is accepted: 53.5 may appear as +53 or
        // as +54.
        Assert.True(Player.Sees($"+{Math.Floor(gain)}") || Player.Sees($"+{Math.Ceiling(gain)}"));
    }

    [Fact]
    public void ButtonsLiveAgainAfterARefusalADoubledReplyAndALostConnection()
    {
        Open(HeroPages.Stars);
        var fragments = KnapsackManager.Instance.GetItemNum(Hero.config.DebrisId);
        var cost = Hero.GetStarConfig()!.CostDebrisCount;
        // Exactly the price of one step stays in the bag, so a step charged twice could not pass
        // unnoticed.
        game.Change(player => player.Spend(Hero.config.DebrisId, fragments - cost));
        // Three troubles follow one another on the same button. After the refusal it must answer
        // again, a doubled reply must count as one step, and after the lost connection the order
        // must still arrive and be paid just once.
        game.Server.Faults.AnswerWithStatus(ON_HERO_STEP_UPGRADE, Refused.NotOpen);
        Press("upGradeBtn");
        Assert.Equal(0, Hero.starStep);
        game.Server.Faults.AnswerTwice(ON_HERO_STEP_UPGRADE);
        Press("upGradeBtn");
        Assert.Equal((1, 0), (Hero.starStep, KnapsackManager.Instance.GetItemNum(Hero.config.DebrisId)));
        game.Console($"give {Hero.config.DebrisId} {cost}");
        game.Server.Faults.HangUp(ON_HERO_STEP_UPGRADE);
        Press("upGradeBtn");
        game.App.Until(() => Hero.starStep == 2, 60);
        Assert.Equal(0, KnapsackManager.Instance.GetItemNum(Hero.config.DebrisId));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ACraftedRuneGoesIntoTheSlotThatItWasCraftedFor(bool isClosedMeanwhile)
    {
        var window = Open(HeroPages.Grade, $"grade {Joss} 2", "give 32013 20", "give 32023 10");
        Press("heraldrys/1");
        Assert.Equal("Craft and Set", Player.Text("heraldryGo/confirmBtn"));
        var answer = game.Server.Faults.AnswerLate(ON_HERO_COMPOSE_HERALDRY);
        Player.Click("heraldryGo/confirmBtn");
        // The second click must not craft again: of 20 shards 10 have to be left. The click on
        // slot 2 then changes the selection while the reply is still out, yet the rune belongs
        // into slot 1.
        Player.Click("heraldryGo/confirmBtn");
        Player.Click("heraldrys/2");
        // The rune must be set even if the window that ordered it is gone when the reply comes.
        if (isClosedMeanwhile)
            window.CloseImmediately();
        answer();
        game.AwaitReplies();

        Assert.Equal((31013, 0, 10), (Hero.GetHeraldrys(1), Hero.GetHeraldrys(2), KnapsackManager.Instance.GetItemNum(32013)));
    }

    /// <summary>One press sets the runes of the present step, another passes it. After a second it is told what that has brought.</summary>
    [Fact]
    public void AFullStepIsPassedByAPressOfItsOwn()
    {
        Open(HeroPages.Grade, "level 40", $"grade {Joss} 2");
        // The runes for all steps of grade 2 are given. Even so the first press sets those of the
        // present step and passes nothing.
        foreach (var rune in HeroManager.Instance.GetGradeLadder(Joss).Where(row => row.Grade == 2).SelectMany(row => row.HeraldryInfo))
            game.Console($"give {rune} 1");
        Press("oneKeyInlayBtn");
        Assert.Equal((2, 0, true), (Hero.grade, Hero.gradeStep, Hero.IsStepFull));

        // Click and AwaitReplies stand here instead of Press, whose settling would let time run.
        // The grade step has already risen while the result window is not there yet, and
        // CloseResult then waits for it.
        Player.Click("breachBtn");
        game.AwaitReplies();
        Assert.Equal((2, 1, false), (Hero.grade, Hero.gradeStep, Hero.IsStepFull));
        Assert.Null(UIManager.Find<GrowShowController>());
        CloseResult();
    }

    [Fact]
    public void WhileOneOrderWaitsItsNeighbourSendsNoneFromOldNumbers()
    {
        Open(HeroPages.Equipment, "give 20131 1", "give 20231 1");
        Press("slots/3/bg");
        var answer = game.Server.Faults.AnswerLate(ON_EQUIP_ONE_WEAR);
        Player.Click("wearBtn");
        // "wearBtn" has an order open, so "sureBtn" in the side panel must not send its own, which
        // would rest on what was worn before. The take-off at the end shows that the buttons work
        // again.
        Player.Click("sureBtn");
        answer();
        game.AwaitReplies();
        Assert.Equal((1, 0), (Heard(ON_EQUIP_ONE_WEAR).Count, Heard(ON_DRESS_EQUIP).Count));
        Press("takeOffBtn");
        Assert.Empty(Hero.Worn);
    }

    /// <summary>"Confirm" stands where "Change" was, and the book's button where the panel's mark was.</summary>
    [Fact]
    public void ADoubleClickBesideAHeroNeitherDressesHimNorLeavesHim()
    {
        const int Hat = 3;
        var window = Open(HeroPages.Equipment, "give 20131 1", "give 20231 1");
        Press($"slots/{Hat}/bg");
        Press("sureBtn");
        var worn = Hero.GetEquipInfoByPos(Hat)!.id;
        // The first click opens the change and the second falls on "Confirm" at the same place. It
        // must be ignored, so the hat remains the same.
        DoubleClick("hChangeBtn");
        Assert.Equal(worn, Hero.GetEquipInfoByPos(Hat)!.id);
        DoubleClick("HeroDetailPanel/closeBtn");
        Assert.Same(window, UIManager.GetInstance().PeakUIComponent());

        void DoubleClick(string button)
        {
            // The point is taken once, before the first click, so the second one hits whatever has
            // come to stand there. Ten steps of 0.02 seconds put 0.2 seconds between the two.
            var place = Player.PointOf(button);
            Player.Click(place);
            game.App.Step(10, .02f);
            Player.Click(place);
            game.AwaitReplies();
            game.Settle();
        }
    }

    [Fact]
    public void AHeroOfTheHighestGradeOpensOnItsLastTalents()
    {
        var window = Open(0, "level 60");
        // The last row of the ladder gives the highest grade, after which no next one follows. The
        // page must still choose a tab that has talents.
        game.Console($"grade {Joss} {HeroManager.Instance.GetGradeLadder(Joss)[^1].Grade}");
        window.GoToPage(HeroPages.Grade);
        Assert.NotEmpty(Interface.Find("talentGrid")!.Get<UIEndlessList>()!.Rows);
    }

    [Theory]
    [InlineData(HeroPages.Grade, "heraldrys/1", "oneKeyInlayBtn")]
    [InlineData(HeroPages.Equipment, "slots/1", "wearBtn")]
    public void APageLeavesTheGoldToItsOpenSidePanel(int page, string opener, string chief)
    {
        var window = Open(page);
        var button = Interface.Find(chief)!.Get<Button>()!;
        Assert.Equal(ButtonKind.Main, button.Kind);
        Press(opener);
        Assert.Equal(ButtonKind.Plain, button.Kind);
        // Going back closes the side panel, and the page's chief button must become golden again
        // without the page being opened anew.
        window.PlayBackAnim();
        game.Settle();
        Assert.Equal(ButtonKind.Main, button.Kind);
    }

    [Fact]
    public void ArrowsLeadToATalentWhoseBooksCanBeGathered()
    {
        game.Enter(true, $"grade {Joss} 2");
        var books = Hero.GetTalents(0).SelectMany(talent => talent.Levels).SelectMany(row => row.CostInfo).Select(cost => cost.Type);
        // Coins are left in the bag, so books are what is missing. The list is made before the bag
        // is changed.
        foreach (var book in books.Distinct().Where(item => item != KnapsackType.Coin).ToList())
            game.Change(player => player.Spend(book, player.Count(book)));
        HeroDetailPanelCtrl.Create(Hero, HeroPages.Grade);
        game.Settle();

        var toggles = Interface.Find("togs")!.Get<SubTabs>()!;
        // Tab 0 can be studied once books are there: it is not red, but it may rise. Tab 2 belongs
        // to grade 3, which a hero of grade 2 has not reached, so gathering books would not help.
        Assert.Equal((false, true, false), (toggles[0].Red, toggles[0].MayRise, toggles[2].MayRise));
    }

    [Fact]
    public void WhatEveryGradeWillTeachCanBeLookedAtFromTheFirstDayOn()
    {
        Open(HeroPages.Grade);
        var last = Interface.Find("togs")!.Get<SubTabs>()!.Tabs.Count - 1;
        Press($"togs/{last}");
        // Tabs count from 0 and grades from 1, so the last tab stands for grade last + 1.
        var step = HeroManager.Instance.GetHeroGradeConfigByHeroId(Hero.heroId, last + 1, 0)!.Stage;
        Assert.Equal((0, $"Unlocks after {step} steps"), (Hero.grade, Player.Text("talentTip")));
        Press("togs/0");
        Assert.StartsWith("0/", Player.Text("talentGrid/0/levelLab"));
    }

    [Fact]
    public void AnotherGradeShowsItsFirstTalentAndABreakthroughTheLastOpenGrade()
    {
        Open(HeroPages.Grade, "level 40", $"grade {Joss} 3");
        foreach (var rune in Hero.GetCurrGradeHeraldry())
            game.Console($"give {rune} 1");
        Press("togs/0");
        // The second talent is chosen on purpose: the next tab must begin with its own first
        // talent and not keep the place.
        Press("talentGrid/1/card");
        Press("togs/1");
        Assert.Equal(Player.Text("talentGrid/0/nameLab"), Player.Text("talentName"));

        Press("togs/0");
        Press("oneKeyInlayBtn");
        Press("breachBtn");
        // A breakthrough from step 0 to step 1 leaves the grade at 3, whose tab has index 2. The
        // page goes there although tab 0 was open.
        Assert.Equal((3, 1, 2), (Hero.grade, Hero.gradeStep, Interface.Find("togs")!.Get<SubTabs>()!.Index));
    }

    /// <summary>The main quest leads to the runes: a hand shows the slot, and then the button.</summary>
    [Fact]
    public void AfterJossHasSpokenAHandLeadsToTheFirstRune()
    {
        // The flag is static and is set before the window is created, so that the page finds it
        // when it opens.
        HeroDetailPanelCtrl.isShowDialog = true;
        Open(HeroPages.Grade, "give 31021 1");
        Press("HeroDetailRank/dialog");
        Press("heraldrys/1/WeakGuidePoint/clickZone");
        Assert.True(Interface.Find("heraldryGo/confirmBtn/WeakGuidePoint")!.ActiveInTree);
        Assert.False(Interface.Find("HeroDetailRank/dialog")!.ActiveInTree);
    }

    [Fact]
    public void TheHandGoesWhenTheButtonHasSetTheRune()
    {
        HeroDetailPanelCtrl.isShowDialog = true;
        OpenWithAllForAGrade();
        UIManager.Find<HeroDetailPanelCtrl>()!.GoToPage(HeroPages.Grade);
        Press("HeroDetailRank/dialog");
        Assert.True(Interface.Find("heraldrys/1/WeakGuidePoint")!.ActiveInTree);
        Press("oneKeyInlayBtn");
        // The pattern is also false for null, so it does not matter whether the hand is hidden or
        // removed.
        Assert.False(Interface.Find("heraldrys/1/WeakGuidePoint") is { ActiveInTree: true });
    }

    [Fact]
    public void AnOpenTalentCountsTheLevelsAsTheListDoes()
    {
        Open(HeroPages.Grade, "level 40", $"grade {Joss} 5");
        Press("talentGrid/0/card");
        for (var grade = 0; grade < Hero.grade; grade++)
        {
            Press($"togs/{grade}");
            // The open talent is looked up in the list by its name, because its row differs from
            // grade to grade.
            var listed = Player.Text($"{Listed(Player.Text("talentName"))}/levelLab");
            Assert.Equal(listed, Player.Text("curLevelLab/value"));
            // In this pattern the plus repeats the blank, so it finds a text such as "level 5".
            Assert.DoesNotContain(Player.Texts("talentGo"), text => Regex.IsMatch(text, @"level +\d"));
        }
    }

    [Theory]
    [InlineData(0, "Not enough materials.")]
    [InlineData(2, "The hero's grade is too low.")]
    public void ATalentThatCannotBeStudiedSaysWhy(int grade, string refusal)
    {
        Open(HeroPages.Grade, $"grade {Joss} 1");
        // At grade 1 tab 0 is open and the materials are missing. Tab 2 needs grade 3, so there
        // the refusal names the grade instead.
        Press($"togs/{grade}");
        Press("talentGrid/0/card");
        Player.Click("studyBtn");
        Assert.Contains(refusal, Player.Texts("WeakTipPanel"));
    }

    [Fact]
    public void AFinishedTalentIsAwakenedForOnePoint()
    {
        Open(HeroPages.Grade, "level 40", $"grade {Joss} 5");
        // Level 10 is written straight into the record to spare the studies. Awakening adds one to
        // it, which gives 11, and uses up the single point.
        game.Change(player => Roster.Owned(player, Joss)["skillMap"][$"{GateSlam}"]["level"] = 10);
        Press("togs/0");
        Press("talentGrid/0/card");
        Assert.StartsWith("After awakening", Player.Text("nextDescLab"));
        Press("skillAwakenBtn");

        Assert.Equal((true, 11, 0), (Hero.IsHeroSkillAwaken(GateSlam), Hero.GetSkillLevel(GateSlam), Hero.awakenValue));
        Assert.Equal("Awakened", Player.Text("maxLevelTip"));
        Assert.Equal(("", "Max level"), (Player.Text("nextDescLab"), Player.Text("nextDesc")));
    }

    [Fact]
    public void FromAFatesStrangerTheCloseMarkLeadsBackOnce()
    {
        var window = Open(HeroPages.Fates);
        Press("list/0/hero1");
        // Bramble is not owned, so the window has no record for him and mInfo is null. The first
        // close goes back to Joss, and the second closes the window.
        Assert.Equal(("Bramble", null), (Player.Text("heroName"), window.mInfo));
        Press("HeroDetailPanel/WndPanel/close");
        Assert.Same(Hero, window.mInfo);
        Press("HeroDetailPanel/WndPanel/close");
        Assert.True(window.IsClosed);
    }

    [Fact]
    public void AFateIsActivatedOnceItsPartnerIsReady()
    {
        Open(HeroPages.Fates, $"give {Bramble} 1");
        Assert.DoesNotContain("Activate", Player.Texts("list/0"));
        // The page is already open when the partner gets his grade, so the button has to appear
        // without a new visit.
        game.Console($"grade {Bramble} 1");
        Press("list/0/button");
        Assert.Contains("Active", Player.Texts("list/0"));
    }

    /// <summary>The codes add a share to all that the hero has, which no rune knows of.</summary>
    [Fact]
    public void NewRunesGiveWhatStandsOnThem()
    {
        Open(HeroPages.Grade, "fullDaduruCode", $"grade {Joss} 2");
        foreach (var rune in Hero.GetCurrGradeHeraldry().Skip(1))
            game.Console($"give {rune} 1");
        game.Settle();
        // The bonuses are read before the press, for afterwards the runes are set and there is
        // nothing left to inlay. They come from the runes' own rows, so the share added by the
        // codes must not show in the tips.
        List<string> bonuses = [.. Hero.GetInlays().SelectMany(inlay => inlay.Rune.AddBattleProp).Select(bonus => $"+{bonus.Value}")];
        Press("oneKeyInlayBtn");
        Assert.Equal(bonuses, GainsIn(Player.Texts("GrowShowTips")));
    }

    [Fact]
    public void ASecondWindowReplacesTheFirstAndTheTownComesBack()
    {
        var first = Open(0);
        Assert.True(GotoFucManager.Instance.GotoFunctionOfId(WndType.Hero, Joss, HeroPages.Grade));
        game.Settle();
        Assert.False(first.Alive());
        Assert.True(Player.Sees("Set Runes"));
        // One close has to lead back to the town. If the first window were still below the second,
        // it would appear instead.
        Press("HeroDetailPanel/WndPanel/close");
        Assert.True(UIManager.GetInstance().GetBasePanel()!.Object.ActiveInTree);
    }

    [Fact]
    public void EveryHeroShowsEveryPageAndActsAtATap()
    {
        game.Enter(false, ["level 20", .. Enumerable.Range(70001, 36).Select(hero => $"give {hero} 1")]);
        var window = HeroDetailPanelCtrl.Create(Hero);
        foreach (var hero in HeroManager.Instance.GetHeroInfoList())
        {
            window.Visit(hero.heroId);
            // A tap on the model must play the action named in the hero's own row.
            Player.Click("modelDragGo");
            Assert.Equal(hero.config.ShowActionName, window.Object.All<Animator>().Last().State);
            for (var page = HeroPages.Attributes; page <= HeroPages.Fates; page++)
            {
                window.GoToPage(page);
                game.App.Step(2, .1f);
                // An underscore betrays a text key that was not found, such as equip_weight_out,
                // and a brace a place that was not filled in.
                Assert.DoesNotContain(Player.Texts("HeroDetailPanel"), text => text.Contains('_') || text.Contains('{'));
            }
        }
    }

    [Fact]
    public void AHeroWhoComesTwiceIsPresentedAndThenTurnsIntoFragments()
    {
        game.Enter();
        // Joss is owned already, so all three turn into fragments, 60 together. They are named on
        // the second view, after the hero himself has been shown.
        game.Console($"give {Joss} 3");
        game.Settle();
        Assert.False(Player.Sees("joins you") || Player.Sees("60 fragments"));
        Press("NewHeroPanel/maskBg");
        Assert.True(Player.Sees("60 fragments"));
        Press("NewHeroPanel/maskBg");
        Assert.Null(UIManager.Find<NewHeroPanelCtrl>());

        // Of two who come at once the first one joins.
        game.Console("give 70010 2");
        game.Settle();
        Assert.True(Player.Sees("joins you"));
        Press("NewHeroPanel/maskBg");
        Press("NewHeroPanel/maskBg");
        Assert.True(Player.Sees("40 fragments"));
        Press("NewHeroPanel/maskBg");
        Assert.Null(UIManager.Find<NewHeroPanelCtrl>());
    }

    [Fact]
    public void AHeroWhoComesBesideTheWheelIsPresentedAfterItAndNobodyRightAfterTheGuideToTheAltar()
    {
        game.Enter(advanced: true);
        LuckeyTurntablePanel.Create();
        game.Console("give 70010 2");
        game.Settle();
        // While the wheel is open the newcomer waits, and he appears once it is left.
        Assert.Null(UIManager.Find<NewHeroPanelCtrl>());
        UIManager.Find<LuckeyTurntablePanel>()!.GoBack();
        game.App.Until(() => UIManager.Find<NewHeroPanelCtrl>() != null, 5);

        game.Reopen();
        game.Enter();
        // No wheel is in the way here. It is the last guide, 320, that keeps the presentation from
        // opening.
        BaseGuideDataManager.Instance.SetLastGuideId(320);
        game.Console("give 70010 1");
        game.Settle();
        Assert.Null(UIManager.Find<NewHeroPanelCtrl>());
    }

    /// <summary>
    /// Just the whole part after the plus is taken: "+5.15" would give "+5".
    /// </summary>
    private static List<string> GainsIn(IEnumerable<string> texts) =>
        [.. Regex.Matches(string.Join(' ', texts), @"\+\d+").Select(gain => gain.Value)];

    private HeroDetailPanelCtrl Open(int page, params string[] before)
    {
        // The level comes first and the lines of the test after it, so a "level 40" among them has
        // the last word.
        game.Enter(false, ["level 20", .. before]);
        var window = HeroDetailPanelCtrl.Create(Hero, page);
        // Opening a hero sends a report of its own, so replies are awaited before a test begins to
        // count or delay orders.
        game.AwaitReplies();
        game.Settle();
        return window;
    }

    /// <summary>Lessons, coins, gear, and the runes of the first step.</summary>
    private void OpenWithAllForAGrade()
    {
        Open(0, "give 10003 90000", "give 10001 90000", "give 20131 1", "give 20231 1");
        foreach (var rune in Hero.GetCurrGradeHeraldry())
            game.Console($"give {rune} 1");
        // Joss's fragments are taken away, so the star page has nothing to call for and the dots
        // lead past it.
        game.Change(player => player.Spend(Hero.config.DebrisId, player.Count(Hero.config.DebrisId)));
        game.Settle();
    }

    private List<JsonValue> Heard(int code) => game.Server.Faults.Heard(code);

    /// <summary>A talent in the list of the open grade.</summary>
    private string Listed(string talent) => Enumerable.Range(0, Interface.Find("talentGrid")!.Get<UIEndlessList>()!.Rows.Count)
        .Select(static place => $"talentGrid/{place}").First(item => Player.Text($"{item}/nameLab") == talent);

    /// <summary>
    /// Settling before the click lets moving parts come to rest, so that the click hits the button.
    /// Afterwards the replies are awaited, and what they bring on the page is played out.
    /// </summary>
    private void Press(string button)
    {
        game.Settle();
        Player.Click(button);
        game.AwaitReplies();
        game.Settle();
    }

    private void CloseResult()
    {
        // The result window comes some time after the reply, so it is waited for and not merely
        // looked up.
        game.App.Until(() => UIManager.Find<GrowShowController>() != null);
        UIManager.Find<GrowShowController>()!.End();
    }
}
