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

    private static string StepDone => LanguageTool.GetText("grow_show_up_grade_step");

    private static HeroInfo Hero => HeroManager.Instance.GetHeroInfoById(Joss)!;

    private TestPlayer Player => game.Player;

    public void Dispose() => game.Dispose();

    [Fact]
    public void AHeroIsRaisedThroughLevelsAGradeATalentAndAStar()
    {
        var window = Open(
            0, "give 10003 200", "give 10001 6000", "give 13001 1", "give 31011 1", "give 31021 1", "give 31031 1", "give 31041 1");
        Assert.Single(Heard(ON_NEW_HERO_OPEN));
        window.GoToPage(HeroPages.Grade);
        Press("upgradeOneBtn");
        Assert.Equal("Lv.4", Player.Text("HeroDetailPanel/levelAndTitle"));
        Assert.Equal($"Power  {Hero.battleSword:N0}", Player.Text("sword/powerVal"));

        Press("oneKeyInlayBtn");
        CloseResult();
        Assert.Equal("Grade 1", Player.Text("currGrade"));
        Press("views/road");
        Press("talentGrid/0/card");
        Press("studyBtn");
        Assert.Equal("1/2", Player.Text("talentGrid/0/levelLab"));

        window.GoToPage(HeroPages.Stars);
        Press("upGradeBtn");
        CloseResult();
        Assert.Equal((1, 0), (Hero.starLevel, Hero.starStep));
        Assert.Single(Heard(ON_NEW_HERO_OPEN));
    }

    /// <summary>
    /// At each new level that is done for everybody, so nobody should have to change the page for it. The button names the power that the
    /// press gives, whatever coins could add.
    /// </summary>
    [Fact]
    public void WhatTheBagHasForAHeroIsPutOnBesideHisNextLevel()
    {
        const int Hat = 20131, FinerHat = 20231;
        Open(0, "level 20", "give 10003 900", "give 10001 20000", $"give {Hat} 1");
        Press("upgradeOneBtn");
        foreach (var hat in new[] { Hat, FinerHat })
        {
            game.Console($"give {hat} 1");
            game.Settle();
            var (before, promised) = (Hero.battleSword, Interface.Find("gearBtn")!.Get<PriceButton>()!.Price);
            Press("gearBtn");
            Assert.Equal(hat, Assert.Single(Hero.Worn).id);
            Assert.Equal($"Power +{Hero.battleSword - before:N0}", promised);
            Assert.True(Interface.Find("HeroDetailPanel/upgradeOneBtn")!.ActiveInTree);
            Assert.False(Interface.Find("gearBtn")!.ActiveInTree);
        }
    }

    /// <summary>A press goes as far as the fragments last, but no further than the next star.</summary>
    [Theory]
    [InlineData(0, 1, 4, 1)]
    [InlineData(1, 3, 4, 4)]
    [InlineData(0, 9, 5, 0)]
    [InlineData(4, 1, 5, 0)]
    [InlineData(5, 0, 5, 0)]
    public void TheStarPageShowsWhatThePressGives(int filled, int paid, int star, int step)
    {
        Open(0, "level 30", "give 10003 90000");
        Press("upgradeOneBtn");
        game.Change(player =>
        {
            var hero = Roster.Find(player, Joss)!;
            (hero["starLevel"], hero["starStep"]) = (4, filled);
            player.Spend(Hero.config.DebrisId, player.Count(Hero.config.DebrisId));
            player.Give(Hero.config.DebrisId, 1 + paid * player.Tables.Lookup<HeroGrowth>().Stars[(Joss, 4)].CostDebrisCount);
            Roster.Reckon(player, hero);
        });
        UIManager.Find<HeroDetailPanelCtrl>()!.GoToPage(HeroPages.Stars);
        game.Settle();
        var shown = Interface.Find("HeroDetailStar/attributes/0")!.Get<AttributeLine>()!.Next;

        Press("upGradeBtn");

        Assert.Equal((star, step, shown), (Hero.starLevel, Hero.starStep, $"{Hero.GetAttrValue(AttributeType.MaxHp):N0}"));
    }

    /// <summary>Whatever else the bag holds for him.</summary>
    [Fact]
    public void TheGoldenButtonBuysLevelsAtTheirPriceAndNothingElse()
    {
        OpenWithAllForAGrade();
        var button = Interface.Find("upgradeOneBtn")!.Get<PriceButton>()!;
        Assert.Equal("To Level 20", button.Text);
        var (bag, named) = (KnapsackManager.Instance, button.Price);
        var (lessons, coins) = (bag.GetItemNum(KnapsackType.HeroExp), bag.GetItemNum(KnapsackType.Coin));

        Press("upgradeOneBtn");

        Assert.Equal((named, coins), ($"{lessons - bag.GetItemNum(KnapsackType.HeroExp):N0}", bag.GetItemNum(KnapsackType.Coin)));
        Assert.Equal((20, 0, 0, 0), (Hero.level, Hero.GetHeraldrys().Count, Hero.grade, Hero.Worn.Count()));
        Assert.Equal("Needs Player Lv.21", button.Text);
    }

    [Fact]
    public void WhoeverFollowsTheDotsRaisesAHeroByAllThatTheBagHolds()
    {
        OpenWithAllForAGrade();
        string[] buttons =
        [
            "upgradeOneBtn", "wearBtn", "strengthenBtn", "oneKeyInlayBtn", "breachBtn", "tabs/1", "tabs/2", "tabs/3", "tabs/4",
        ];
        List<string> pressed = [];
        while (Array.Find(buttons, Calls) is { } next && pressed.Count < 20)
        {
            pressed.Add(next);
            Press(next);
            if (next == "oneKeyInlayBtn")
                CloseResult();
        }
        Assert.Equal(["upgradeOneBtn", "tabs/2", "oneKeyInlayBtn", "tabs/3", "wearBtn", "strengthenBtn"], pressed);
        Assert.False(Hero.IsRed());

        static bool Calls(string name) =>
            Interface.Find(name) is { ActiveInTree: true } button && button.Get<Pressable>() is { Red: true } and not Tab { Chosen: true };
    }

    /// <summary>He stands far behind those who have been raised, and yet will soon be better than one of them.</summary>
    [Fact]
    public void AFreshHeroOfAHigherQualityCallsFromTheTown()
    {
        game.Enter(false, ["level 20", "give 10003 900000", .. Strangers(quality: 1).Take(5).Select(row => $"give {row.Id} 1")]);
        game.Change(player => player.Spend(Hero.config.DebrisId, player.Count(Hero.config.DebrisId)));
        foreach (var hero in HeroManager.Instance.GetHeroInfoList())
            game.Ask(ON_HERO_ONE_UPGRADE, new() { ["heroId"] = hero.heroId, ["targetLevel"] = 20 });
        Assert.False(HeroManager.Instance.HeroRed());

        game.Console($"give {Strangers(quality: 6).First().Id} 1");
        Assert.True(HeroManager.Instance.HeroRed());

        static IEnumerable<HeroEntity> Strangers(int quality) =>
            PackagedTables.Shipped.Lookup<HeroGrowth>().Heroes.Values
                .Where(row => KnapsackType.IsHero(row.Id) && (int)row.Quality == quality);
    }

    /// <summary>A mark on everybody, or on every piece, tells nothing.</summary>
    [Fact]
    public void AfterAMonthFewHeroesCallAndOnePieceIsTheBest()
    {
        game.Enter(before: "level 12");
        Regular.OfMonth.Come(game);
        var roster = HeroListPanelCtrl.Create();
        game.Settle();
        var cards = roster.Object.All<HeroListItem>().Select(row => row.Object.Below<Card>()!).ToList();
        Assert.InRange(cards.Count(card => card.Red), 1, cards.Count / 2);

        HeroDetailPanelCtrl.Create(HeroManager.Instance.GetHeroInfoList()[^1], HeroPages.Equipment);
        game.Settle();
        Press("slots/1");
        Assert.True(UIManager.Find<HeroDetailPanelCtrl>()!.Object.All<EquipDressItemCtrl>().Count() > 1);
        Assert.Single(UIManager.Find<HeroDetailPanelCtrl>()!.Object.All<Badge>(), badge => badge.Text == "Best");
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
            place = (place + step + roster.Count) % roster.Count;
            Assert.Same(roster[place], window.mInfo);
            Assert.True(Interface.Find("HeroDetailRank")!.ActiveInTree);
        }
    }

    /// <summary>Whoever trains one hero after the other neither closes nor opens anything on the way.</summary>
    [Theory]
    [InlineData(HeroPages.Attributes, "skillGrid/3")]
    [InlineData(HeroPages.Grade, "heraldrys/2")]
    [InlineData(HeroPages.Grade, "gift")]
    [InlineData(HeroPages.Grade, "talentGrid/0/card", "views/road")]
    [InlineData(HeroPages.Equipment, "slots/3/bg")]
    public void TheArrowsLeadToTheSameThingOfTheNextHero(int page, string thing, string? view = null)
    {
        var window = Open(page, $"give {Bramble} 1", "give 20231 2", $"grade {Joss} 1", $"grade {Bramble} 1");
        HeroManager.Instance.Wear(Hero, Hero.BetterGear, (_, _) => { });
        game.AwaitReplies();
        if (view != null)
            Press(view);
        foreach (var arrow in (string[])["nextPage", "nextPage", "lastPage"])
        {
            var before = window.mInfo;
            Press(thing);
            Press(arrow);
            var there = Player.Texts("HeroDetailPanel");
            window.PlayBackAnim();
            Press(thing);
            Assert.NotSame(before, window.mInfo);
            Assert.Equal(Player.Texts("HeroDetailPanel"), there);
        }
    }

    /// <summary>One hero's fragments are enough for a step: the roster says whose, and on that page the arrow to him calls.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void WhoeverCaresForManySeesForWhomThereIsSomethingToDo(int place)
    {
        game.Enter(false, "level 20", $"give {Bramble} 1", "give 70001 1");
        var heroes = HeroManager.Instance.GetHeroInfoList();
        game.Change(player =>
        {
            foreach (var item in heroes.Select(hero => hero.config.DebrisId).Append(KnapsackType.HeroExp))
                player.Spend(item, player.Count(item));
            player.Give(heroes[place].config.DebrisId, 100);
        });
        HeroListPanelCtrl.Create();
        game.Settle();
        Assert.Equal([heroes[place]], heroes.Where(hero => Interface.Find($"endList/{hero.heroId}")!.Get<Card>()!.Red));

        foreach (var (other, hero) in heroes.Index())
        {
            var window = HeroDetailPanelCtrl.Create(hero, HeroPages.Stars);
            game.Settle();
            Assert.Equal((place < other, place > other), (Calls("lastPage"), Calls("nextPage")));
            window.GoToPage(HeroPages.Equipment);
            game.Settle();
            Assert.Equal((false, false), (Calls("lastPage"), Calls("nextPage")));
        }

        // From a stranger the arrow passes the first hero.
        var stranger = HeroDetailPanelCtrl.CreateLookFor(HeroManager.Instance.GetNotOwnHero()[0].Id, showArrows: true)!;
        game.Settle();
        Assert.Equal((false, place > 0), (Calls("lastPage"), Calls("nextPage")));
        Player.Click("HeroDetailPanel/nextPage");
        game.Settle();
        Assert.Equal((heroes[1], place < 1, place > 1), (stranger.mInfo, Calls("lastPage"), Calls("nextPage")));

        static bool Calls(string arrow) => Interface.Find(arrow)!.Get<IconButton>()!.Red;
    }

    /// <summary>Whoever goes back to the roster finds himself where the arrows have led.</summary>
    [Fact]
    public void TheRosterFollowsTheArrows()
    {
        game.Enter(false, ["level 20", .. Enumerable.Range(70001, 36).Select(hero => $"give {hero} 1")]);
        HeroListPanelCtrl.Create();
        game.Settle();
        Press($"endList/0/{HeroManager.Instance.GetHeroInfoList()[0].heroId}");
        Press("lastPage");
        var last = UIManager.Find<HeroDetailPanelCtrl>()!.mInfo!;
        Press("HeroDetailPanel/WndPanel/close");
        Assert.NotNull(Interface.Find($"endList/{last.heroId}"));
    }

    [Fact]
    public void GearThatIsTooHeavyForAHeroDoesNotCallAndCostsNothing()
    {
        const int white = 1, red = 6;
        Open(HeroPages.Equipment, "level 60");
        game.Change(player => player.Spend(KnapsackType.Coin, player.Count(KnapsackType.Coin)));
        foreach (var quality in (int[])[white, red])
        {
            var pieces = EquipManager.Instance.Growth.Pieces.Values.Where(piece => piece.Quality == quality
                && GearGrowth.Fits(piece, Hero.config));
            foreach (var piece in pieces.DistinctBy(piece => piece.Type).ToList())
                game.Console($"give {piece.Id} 1");
            game.Settle();
            for (var press = 0; press < HeroInfo.EquipSlots && Hero.isRedEquip(); press++)
                Press("wearBtn");
        }
        Assert.Equal([white, red], Hero.Worn.Select(piece => piece.config.Quality).Distinct().Order());
        Assert.False(Hero.isRedEquip());

        game.Console("give 10001 900000");
        Assert.Equal("why_too_heavy", Interface.Find("wearBtn")!.Get<PriceButton>()!.Obstacle);
        Press("wearBtn");
        Assert.True(Player.Sees(LanguageTool.GetText("equip_weight_out")));
        Assert.Equal(900_000, KnapsackManager.Instance.GetItemNum(KnapsackType.Coin));
        var button = Interface.Find("strengthenBtn")!.Get<PriceButton>()!;
        var (calls, price) = (button.Red, button.Price);
        Press("strengthenBtn");
        Assert.Equal((true, $"{900_000 - KnapsackManager.Instance.GetItemNum(KnapsackType.Coin):N0}"), (calls, price));
    }

    [Fact]
    public void FinerGearThatWouldWeakenAHeroIsNotTheBest()
    {
        Open(HeroPages.Equipment, "level 60", "give 10001 900000");
        int PieceOf(int quality) => EquipManager.Instance.Growth.Pieces.Values.First(piece =>
            piece.Quality == quality && piece.Type == 1 && GearGrowth.Fits(piece, Hero.config)).Id;
        game.Console($"give {PieceOf(1)} 1");
        Press("wearBtn");
        Press("strengthenBtn");
        game.Change(player => player.Spend(KnapsackType.Coin, player.Count(KnapsackType.Coin)));
        game.Console($"give {PieceOf(2)} 1");
        var before = Hero.battleSword;

        var offers = !Interface.Find("wearBtn")!.Get<Button>()!.Grey;
        Press("wearBtn");
        Assert.Equal((false, 1, before), (offers, Hero.Worn.Single().config.Quality, Hero.battleSword));
        Assert.True(Player.Sees(LanguageTool.GetText("no_better_gear", LanguageTool.GetText(Hero.config.Name))));
    }

    /// <summary>The finer gloves take the place of strengthened ones, and break a suit that raises all that the hero has.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(20_000)]
    [InlineData(900_000)]
    public void WearBestLeavesAHeroStrongerAtOnceAndAsksBeforeItTakesCoinsForThat(int coins)
    {
        const int pairedLocket = 20451, pairedGloves = 20461, finerGloves = 20761;
        Open(HeroPages.Equipment, "level 60", "heroMax", "give 10001 9000000", $"give {pairedLocket} 1", $"give {pairedGloves} 1");
        Press("wearBtn");
        Press("strengthenBtn");
        game.Change(player => player.Spend(KnapsackType.Coin, player.Count(KnapsackType.Coin)));
        game.Console($"give {finerGloves} 1");
        if (coins > 0)
            game.Console($"give 10001 {coins}");
        game.Settle();
        var (before, calls) = (Hero.battleSword, Interface.Find("wearBtn")!.Get<Button>()!.Red);
        Assert.Equal(calls, Hero.Worn.Last().isEquipBetter);

        Press("wearBtn");
        if (!calls)
        {
            Assert.Equal((pairedGloves, before), (Hero.Worn.Last().id, Hero.battleSword));
            return;
        }
        var question = string.Join(' ', Player.Texts("ConfirmDlgTwo"));
        Assert.Equal(pairedGloves, Hero.Worn.Last().id);
        Press("ConfirmDlgTwo/confirmBtn");
        Assert.Equal((finerGloves, true, false), (Hero.Worn.Last().id, Hero.battleSword > before, Hero.CanWearBetter));
        var paid = coins - KnapsackManager.Instance.GetItemNum(KnapsackType.Coin);
        Assert.All((long[])[before, Hero.battleSword, paid], number => Assert.Contains($" {number:N0}", question));
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(5, false)]
    public void TheGearPageTellsWhichGradesHelpGearOnlyWhileTheyAreAhead(int grade, bool tells)
    {
        Open(HeroPages.Equipment, "level 40", $"grade {Joss} {grade}");
        Assert.Equal(tells, Player.Text("tipLab") != "");
    }

    [Fact]
    public void TheLevelsThatThePriceBuysSayBeforehandWhatTheyAdd()
    {
        Open(0, "level 30", "give 10003 90000");
        var told = Regex.Match(Player.Text("sword/powerVal"), @"\+([\d,]+)").Groups[1].Value;
        var before = Hero.battleSword;
        Press("upgradeOneBtn");
        Assert.Equal($"{Hero.battleSword - before:N0}", told);
    }

    [Fact]
    public void ALateLevelIsSentOnceAndToldOfItsOwnHero()
    {
        Open(0, "give 10003 999", $"give {Bramble} 1");
        var answer = game.Server.Faults.AnswerLate(ON_HERO_UPGRADE);
        Player.Click("upgradeBtn");
        Player.Click("upgradeBtn");
        Player.Click("upgradeOneBtn");
        Player.Click("nextPage");
        answer();
        game.AwaitReplies();

        Assert.Equal((1, 0), (Heard(ON_HERO_UPGRADE).Count, Heard(ON_HERO_ONE_UPGRADE).Count));
        Assert.Equal((2, "Lv.1"), (Hero.level, Player.Text("HeroDetailPanel/levelAndTitle")));
        var gain = Hero.config.AddBattleProp.First(bonus => bonus.Attr == AttributeType.MaxHp).Value;
        Assert.True(Player.Sees($"+{Math.Floor(gain)}") || Player.Sees($"+{Math.Ceiling(gain)}"));
    }

    [Fact]
    public void ButtonsLiveAgainAfterARefusalADoubledReplyAndALostConnection()
    {
        Open(HeroPages.Stars);
        var fragments = KnapsackManager.Instance.GetItemNum(Hero.config.DebrisId);
        var cost = Hero.GetStarConfig()!.CostDebrisCount;
        game.Change(player => player.Spend(Hero.config.DebrisId, fragments - cost));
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
        Player.Click("heraldryGo/confirmBtn");
        Player.Click("heraldrys/2");
        if (isClosedMeanwhile)
            window.CloseImmediately();
        answer();
        game.AwaitReplies();

        Assert.Equal((31013, 0, 10), (Hero.GetHeraldrys(1), Hero.GetHeraldrys(2), KnapsackManager.Instance.GetItemNum(32013)));
    }

    /// <summary>Each grade teaches a skill, which is to be seen. What is left for the next step is set with the same press.</summary>
    [Theory]
    [InlineData(1, 2, 1, 0)]
    [InlineData(2, 3, 0, 0)]
    [InlineData(3, 3, 0, 2)]
    [InlineData(6, 3, 0, 0)]
    public void OnePressSetsRunesAsFarAsTheyLastOrToTheNextGrade(int steps, int grade, int step, int set)
    {
        Open(HeroPages.Grade, "level 40", $"grade {Joss} 2");
        var ladder = HeroManager.Instance.GetGradeLadder(Joss).SkipWhile(row => row.Grade < 2).ToList();
        foreach (var rune in ladder.Take(steps).SelectMany((row, place) => row.HeraldryInfo.Take(steps == 3 && place == 2 ? 2 : 4)))
            game.Console($"give {rune} 1");

        Press("oneKeyInlayBtn");

        Assert.Equal((grade, step, set), (Hero.grade, Hero.gradeStep, Hero.GetHeraldrys().Count));
        game.App.Until(() => Player.Sees(StepDone) || UIManager.Find<GrowShowController>() != null);
        Assert.Equal(grade > 2, UIManager.Find<GrowShowController>() != null);
    }

    [Fact]
    public void APressDuringTheCheerShowsWhatTheGradeHasBroughtAndMakesNoOther()
    {
        Open(HeroPages.Grade, "level 40", $"grade {Joss} 2");
        var steps = HeroManager.Instance.GetGradeLadder(Joss).Where(row => row.Grade is 2 or 3);
        foreach (var rune in steps.SelectMany(row => row.HeraldryInfo))
            game.Console($"give {rune} 1");
        Player.Click("oneKeyInlayBtn");
        game.AwaitReplies();
        Assert.Equal(3, Hero.grade);
        Assert.Null(UIManager.Find<GrowShowController>());
        Player.Click("oneKeyInlayBtn");
        game.AwaitReplies();
        Assert.Equal(3, Hero.grade);
        Assert.NotNull(UIManager.Find<GrowShowController>());
    }

    /// <summary>The press was for all of them.</summary>
    [Theory]
    [InlineData(HeroPages.Stars, "upGradeBtn", ON_HERO_STEP_UPGRADE)]
    [InlineData(HeroPages.Grade, "oneKeyInlayBtn", ON_HERO_ONE_KEY_INLAY_HERALDRY)]
    public void AllStepsOfAPressAreMadeThoughThePageIsClosedMeanwhile(int page, string button, int first)
    {
        var window = Open(page, "level 40", $"grade {Joss} 2", "give 13001 1");
        foreach (var rune in HeroManager.Instance.GetGradeLadder(Joss).Where(row => row.Grade == 2).SelectMany(row => row.HeraldryInfo))
            game.Console($"give {rune} 1");
        var answer = game.Server.Faults.AnswerLate(first);
        Player.Click(button);
        window.CloseImmediately();
        answer();
        game.AwaitReplies();
        Assert.Equal((page == HeroPages.Stars ? 1 : 0, page == HeroPages.Grade ? 3 : 2), (Hero.starLevel, Hero.grade));
    }

    /// <summary>Each step has an answer of its own. The press before is told by itself.</summary>
    [Fact]
    public void ThePowerSignTellsAllThatOnePressHasGiven()
    {
        Open(HeroPages.Grade, "level 40", $"grade {Joss} 2", "give 10003 9000");
        foreach (var rune in HeroManager.Instance.GetGradeLadder(Joss).Where(row => row.Grade == 2).SelectMany(row => row.HeraldryInfo))
            game.Console($"give {rune} 1");
        game.Settle();
        foreach (var button in new[] { "upgradeOneBtn", "oneKeyInlayBtn" })
        {
            var before = Hero.battleSword;
            Player.Click(button);
            game.AwaitReplies();
            game.App.Until(() => Interface.Find("NewCombatWnd/incrementValueLab") is { } label && label.Get<Label>()!.Text != "");
            Assert.Equal($"+{Hero.battleSword - before:N0}", Player.Text("NewCombatWnd/incrementValueLab"));
        }
        Assert.Equal(3, Hero.grade);
    }

    /// <summary>
    /// Nobody goes back to the roster between two heroes, turns past those who need nothing, or moves the pointer: the way on comes to it.
    /// </summary>
    [Fact]
    public void WhoeverIsDoneWithAHeroIsLedToTheNextWhoNeedsSomething()
    {
        const int Yarrow = 70009;
        Open(0, $"give {Yarrow} 1", $"give {Bramble} 1", "give 10003 90000");
        List<int> raised = [];
        var place = Player.PointOf("upgradeOneBtn");
        do
        {
            Press("upgradeOneBtn");
            raised.Add(UIManager.Find<HeroDetailPanelCtrl>()!.mInfo!.heroId);
        }
        while (Goes());
        Assert.Equal([Yarrow, Bramble, Joss], raised.Order());

        bool Goes()
        {
            if (Interface.Find("nextHeroBtn") is not { ActiveInTree: true })
                return false;
            game.Settle();
            Player.Click(place);
            return true;
        }
    }

    /// <summary>Whatever he has last looked at on their page.</summary>
    [Fact]
    public void WhoeverIsLedOnToSomebodysRunesSeesThem()
    {
        Open(HeroPages.Grade, "level 40", $"grade {Joss} 2", $"give {Bramble} 1");
        game.Change(static player => player.Spend(KnapsackType.HeroExp, player.Count(KnapsackType.HeroExp)));
        FillStep(Bramble);
        Press("views/road");
        Press("HeroDetailPanel/nextHeroBtn");
        Assert.Equal(Bramble, UIManager.Find<HeroDetailPanelCtrl>()!.mInfo!.heroId);
        Assert.True(Interface.Find("breachBtn")!.ActiveInTree);
    }

    [Fact]
    public void AStepThatWasFilledSlotBySlotIsPassedByAPressOfItsOwn()
    {
        OpenWithAStepFilled();
        Assert.Equal((2, 0, true), (Hero.grade, Hero.gradeStep, Hero.IsStepFull));

        Press("heraldrys/1");
        Press("breachBtn");
        game.App.Until(() => Player.Sees(StepDone));
        // A step is no feast that has to be clicked away first.
        Player.Click(Player.PointOf("HeroDetailPanel/heroPreviewBtn"));
        game.Settle();
        Assert.False(Player.Sees(StepDone));
        Assert.IsNotType<HeroDetailPanelCtrl>(UIManager.GetInstance().PeakUIComponent());
        Assert.Equal((2, 1, false), (Hero.grade, Hero.gradeStep, Hero.IsStepFull));
    }

    /// <summary>
    /// He cheers for a second. Whoever has turned to somebody else by then would take the figures for theirs, and beside a rune there is
    /// no room for them.
    /// </summary>
    [Theory]
    [InlineData("heraldrys/1")]
    [InlineData("HeroDetailPanel/nextPage")]
    [InlineData("HeroDetailPanel/heroPreviewBtn")]
    [InlineData("HeroDetailPanel/WndPanel/close")]
    public void AStepIsToldBesideItsOwnHeroOnly(string turnAway)
    {
        OpenWithAStepFilled();
        Player.Click("breachBtn");
        game.AwaitReplies();
        Player.Click(turnAway);
        game.App.Step(20, .1f);
        Assert.Equal((1, false), (Hero.gradeStep, Player.Sees(StepDone)));
    }

    /// <summary>He cheers for a second before the result covers him.</summary>
    [Fact]
    public void WhoeverTurnsAwayFromACheeringHeroIsToldAtOnceWhatHisGradeHasBrought()
    {
        OpenWithAllForAGrade();
        var window = UIManager.Find<HeroDetailPanelCtrl>()!;
        window.GoToPage(HeroPages.Grade);
        Player.Click("oneKeyInlayBtn");
        game.AwaitReplies();
        Assert.Null(UIManager.Find<GrowShowController>());
        window.End();
        Assert.NotNull(UIManager.Find<GrowShowController>());
    }

    [Fact]
    public void WhileOneOrderWaitsItsNeighbourSendsNoneFromOldNumbers()
    {
        Open(HeroPages.Equipment, "give 20131 1", "give 20231 1");
        Press("slots/3/bg");
        var answer = game.Server.Faults.AnswerLate(ON_EQUIP_ONE_WEAR);
        Player.Click("wearBtn");
        Player.Click("sureBtn");
        answer();
        game.AwaitReplies();
        Assert.Equal((1, 0), (Heard(ON_EQUIP_ONE_WEAR).Count, Heard(ON_DRESS_EQUIP).Count));
        Press("takeOffBtn");
        Assert.Empty(Hero.Worn);
    }

    /// <summary>"Wear" stands where "Change" was, and the book's button where the panel's mark was.</summary>
    [Fact]
    public void ADoubleClickBesideAHeroNeitherDressesHimNorLeavesHim()
    {
        const int Hat = 3;
        var window = Open(HeroPages.Equipment, "give 20131 1", "give 20231 1");
        Press($"slots/{Hat}/bg");
        Press("sureBtn");
        var worn = Hero.GetEquipInfoByPos(Hat)!.id;
        DoubleClick("hChangeBtn");
        Assert.Equal(worn, Hero.GetEquipInfoByPos(Hat)!.id);
        DoubleClick("HeroDetailPanel/closeBtn");
        Assert.Same(window, UIManager.GetInstance().PeakUIComponent());

        void DoubleClick(string button)
        {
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
        game.Console($"grade {Joss} {HeroManager.Instance.GetGradeLadder(Joss)[^1].Grade}");
        window.GoToPage(HeroPages.Grade);
        Press("views/road");
        Assert.NotEmpty(Interface.Find("talentGrid")!.Get<UIEndlessList>()!.Rows);
    }

    [Fact]
    public void AfterTheLastGradeTheNextTalentLeadsOn()
    {
        Open(HeroPages.Grade, "level 40", $"grade {Joss} 6", "give 10001 900000", "give 13001 9");
        var next = Hero.NextTalent!;
        var level = next.Level;
        Press("gift");
        Press("studyBtn");
        Assert.Equal(level + 1, Hero.GetSkillLevel(next.SkillId));
        Assert.False(Interface.Find("HeroDetailRank/runes")!.ActiveInTree);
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
        window.PlayBackAnim();
        game.Settle();
        Assert.Equal(ButtonKind.Main, button.Kind);
    }

    [Fact]
    public void ArrowsLeadToATalentWhoseBooksCanBeGathered()
    {
        game.Enter(true, $"grade {Joss} 2");
        var books = Hero.GetTalents(0).SelectMany(talent => talent.Levels).SelectMany(row => row.CostInfo).Select(cost => cost.Type);
        foreach (var book in books.Distinct().Where(item => item != KnapsackType.Coin).ToList())
            game.Change(player => player.Spend(book, player.Count(book)));
        HeroDetailPanelCtrl.Create(Hero, HeroPages.Grade);
        game.Settle();
        Press("views/road");

        var toggles = Interface.Find("togs")!.Get<SubTabs>()!;
        Assert.Equal((false, true, false), (toggles[0].Red, toggles[0].MayRise, toggles[2].MayRise));
    }

    [Fact]
    public void WhatEveryGradeWillTeachCanBeLookedAtFromTheFirstDayOn()
    {
        Open(HeroPages.Grade);
        Press("views/road");
        var last = Interface.Find("togs")!.Get<SubTabs>()!.Tabs.Count - 1;
        Press($"togs/{last}");
        Assert.Equal((0, $"Unlocks at grade {last + 1}"), (Hero.grade, Player.Text("talentTip")));
        Press("togs/0");
        Assert.StartsWith("0/", Player.Text("talentGrid/0/levelLab"));
    }

    [Fact]
    public void AnOpenTalentCountsTheLevelsAsTheListDoes()
    {
        Open(HeroPages.Grade, "level 40", $"grade {Joss} 5");
        Press("views/road");
        Press("talentGrid/0/card");
        for (var grade = 0; grade < Hero.grade; grade++)
        {
            Press($"togs/{grade}");
            var listed = Player.Text($"{Listed(Player.Text("talentName"))}/levelLab");
            Assert.Equal($"Grade {grade + 1}: {listed} learned", Player.Text("learned"));
            Assert.DoesNotContain(Player.Texts("talentGo"), text => Regex.IsMatch(text, @"level +\d"));
        }
    }

    /// <summary>The levels of a talent are spread over the grades, and only one of them can be learned now.</summary>
    [Fact]
    public void ThePageOfTalentsIsWhereTheNextLevelIsLearnedAndMovesAlong()
    {
        Open(HeroPages.Grade, "level 40", $"grade {Joss} 5", "give 10001 9000000", "give 13001 90", "give 13002 90", "give 13003 90");
        Press("views/road");
        var (toggles, next) = (Interface.Find("togs")!.Get<SubTabs>()!, Hero.NextTalent!);
        Assert.Equal(next.Grade, toggles.Index);
        Assert.True(Hero.awakenValue > 0);
        Assert.False(Interface.Find("HeroDetailRank/awakening")!.ActiveInTree);

        Press("nextTalent");
        Press("togs/2");
        Press("studyBtn");
        Assert.Equal(0, toggles.Index);

        Press($"togs/{Hero.grade - 1}");
        Press($"{Listed(LanguageTool.GetText(next.Described.Name))}/card");
        for (var grade = next.Grade; toggles.Index == grade; Press("studyBtn"))
            Assert.StartsWith($"Grade {grade + 1}:", Player.Text("learned"));
        Assert.Equal((true, Hero.StudyOf(next.SkillId)!.Grade), (toggles.Index > next.Grade, toggles.Index));
        Assert.StartsWith($"Grade {toggles.Index + 1}:", Player.Text("learned"));
    }

    [Fact]
    public void AFinishedTalentIsAwakenedForOnePoint()
    {
        Open(HeroPages.Grade, "level 40", $"grade {Joss} 5");
        game.Change(player => Roster.Owned(player, Joss)["skillMap"][$"{GateSlam}"]["level"] = 10);
        Press("views/road");
        Assert.Equal("Gate Slam can take an awakening point now.", Player.Text("useOfAwakening"));
        Assert.Equal((Hero.StudyOf(GateSlam)!.Grade, "Awaken next: Gate Slam"), (Hero.NextTalent!.Grade, Player.Text("nextName")));
        Press("togs/0");
        Press("talentGrid/0/card");
        Assert.StartsWith("After awakening", Player.Text("nextDescLab"));
        Press("skillAwakenBtn");

        Assert.Equal((true, 11, 0), (Hero.IsHeroSkillAwaken(GateSlam), Hero.GetSkillLevel(GateSlam), Hero.awakenValue));
        Assert.Equal("Awakened", Player.Text("maxLevelTip"));
    }

    [Fact]
    public void FromAFatesStrangerTheCloseMarkLeadsBackOnce()
    {
        var window = Open(HeroPages.Fates);
        Press("list/0/hero1");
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
        game.Console($"grade {Bramble} 1");
        Press("list/0/button");
        Assert.Contains("Active", Player.Texts("list/0"));
    }

    /// <summary>They cost nothing, so nobody goes from hero to hero for them.</summary>
    [Fact]
    public void OnePressActivatesAllFatesOfAllHeroes()
    {
        Open(HeroPages.Fates, "heroMax", "fullDaduruCode");
        var fates = HeroManager.Instance.GetHeroFateConfigByHeroId(Joss).Values.ToList();
        Assert.True(fates.Count > 1);
        var others = HeroManager.Instance.GetHeroInfoList().Count(static hero => hero.IsRedFate()) - 1;
        Assert.True(others > 1);
        Player.Click("list/0/button");
        game.App.Until(() => Player.Sees("Fate Activated!"));
        var promised = fates.SelectMany(fate => fate.AddBattleProp).GroupBy(bonus => bonus.Attr)
            .Select(kind => $"+{GameUtil.GetAttributeAmount(kind.Key, kind.Sum(bonus => bonus.Value))}");
        Assert.Equal(promised, GainsIn(Player.Texts("GrowShowTips")));
        game.App.Until(() => Player.Sees($"Fates of {others} other heroes activated, too."));
        Assert.DoesNotContain(HeroManager.Instance.GetHeroInfoList(), static hero => hero.IsRedFate());
    }

    /// <summary>The codes add a share to all that the hero has, which no rune knows of.</summary>
    [Fact]
    public void NewRunesGiveWhatStandsOnThem()
    {
        Open(HeroPages.Grade, "fullDaduruCode", $"grade {Joss} 2");
        foreach (var rune in Hero.GetCurrGradeHeraldry().Skip(1))
            game.Console($"give {rune} 1");
        game.Settle();
        List<string> bonuses = [.. Hero.GetInlays().SelectMany(inlay => inlay.Rune.AddBattleProp).Select(bonus => $"+{bonus.Value}")];
        Press("oneKeyInlayBtn");
        Assert.Equal(bonuses, GainsIn(Player.Texts("GrowShowTips")));
    }

    /// <summary>Caskets pile up in the bag of whoever never looks there, while his heroes wait for runes.</summary>
    [Fact]
    public void WhoeverLacksRunesOpensTheCasketWhereHeSetsThem()
    {
        const int Casket = 61006;
        Open(HeroPages.Grade, $"grade {Joss} 2");
        var button = Interface.Find("oneKeyInlayBtn")!.Get<Button>()!;
        Assert.Equal(("Set Runes", true), (button.Text, button.Grey));
        game.Console($"give {Casket} 1");
        game.Settle();
        Assert.Equal(("Open Rune Casket", false), (button.Text, button.Grey));
        Press("oneKeyInlayBtn");
        Assert.Equal(("Set Runes", true), (button.Text, button.Red));
    }

    /// <summary>Of two who stand as low the stronger one comes first, unless his slots are filled.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ACasketNamesWhomItServes(bool isFirstFull)
    {
        const int Casket = 61006;
        game.Enter(before: ["level 20", $"give {Bramble} 1", $"grade {Joss} 2", $"grade {Bramble} 2"]);
        game.Ask(ON_UPDATE_EMBATTLE_INFO, new() { ["parentId"] = 1101, ["id"] = 1, ["team"] = JsonValue.Array(Joss, Bramble) });
        var heroes = HeroManager.Instance.GetHeroInfoList().FindAll(hero => hero.heroId is Joss or Bramble);
        var (first, second) = (heroes[0], heroes[1]);
        if (isFirstFull)
        {
            game.Change(player =>
            {
                var record = Roster.Owned(player, first.heroId);
                foreach (var (slot, rune) in first.GetCurrGradeHeraldry().Index())
                    record["heraldrys"][$"{slot + 1}"] = rune;
                Roster.Reckon(player, record);
            });
        }
        game.Console($"give {Casket} 1");
        HeroDetailPanelCtrl.Create(second, HeroPages.Grade);
        game.Settle();

        var says = Interface.Find("HeroDetailRank/goal")!.Get<Label>()!.Text;
        Press("oneKeyInlayBtn");

        Assert.Equal(!isFirstFull, says == $"Inside: first what {GameUtil.GetHeroName(first.heroId)} lacks");
        Assert.NotEmpty((isFirstFull ? second : first).GetInlays());
    }

    /// <summary>A dead button without a reason is a riddle.</summary>
    [Fact]
    public void AGreyButtonOfTheGearPageSaysWhatItWaitsFor()
    {
        Open(HeroPages.Equipment);
        Assert.Equal(["Wears nothing", "Wears nothing", "Nothing better"], new[] { "takeOffBtn", "strengthenBtn", "wearBtn" }
            .Select(static button => LanguageTool.GetText(Interface.Find(button)!.Get<PriceButton>()!.Obstacle)));
    }

    /// <summary>Whatever he wears, and however many coins lie in the bag.</summary>
    [Fact]
    public void WhileTheSmithyIsClosedTheGearPageSaysWhenItOpens()
    {
        game.Enter(before: ["level 4", "give 20131 1", "give 10001 90000"]);
        HeroDetailPanelCtrl.Create(Hero, HeroPages.Equipment);
        game.Settle();
        Press("wearBtn");
        Assert.Single(Hero.Worn);
        var button = Interface.Find("strengthenBtn")!.Get<PriceButton>()!;
        Assert.Equal((true, "Opens at level 5", ""), (button.Grey, button.Price, button.Obstacle));
    }

    [Fact]
    public void ASecondWindowReplacesTheFirstAndTheTownComesBack()
    {
        var first = Open(0);
        Assert.True(GotoFucManager.Instance.GotoFunctionOfId(WndType.Hero, Joss, HeroPages.Grade));
        game.Settle();
        Assert.False(first.Alive());
        Assert.True(Player.Sees("Set Runes"));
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
            Player.Click("modelDragGo");
            Assert.Equal(hero.config.ShowActionName, window.Object.All<Animator>().Last().State);
            for (var page = HeroPages.Attributes; page <= HeroPages.Fates; page++)
            {
                window.GoToPage(page);
                game.App.Step(2, .1f);
                Assert.DoesNotContain(Player.Texts("HeroDetailPanel"), text => text.Contains('_') || text.Contains('{'));
            }
        }
    }

    [Fact]
    public void AHeroWhoComesTwiceIsPresentedAndThenTurnsIntoFragments()
    {
        game.Enter();
        game.Console($"give {Joss} 3");
        game.Settle();
        Assert.True(Player.Sees("60 fragments"));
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

    private static List<string> GainsIn(IEnumerable<string> texts) =>
        [.. Regex.Matches(string.Join(' ', texts), @"\+\d+").Select(gain => gain.Value)];

    private HeroDetailPanelCtrl Open(int page, params string[] before)
    {
        game.Enter(false, ["level 20", .. before]);
        var window = HeroDetailPanelCtrl.Create(Hero, page);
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
        game.Change(player => player.Spend(Hero.config.DebrisId, player.Count(Hero.config.DebrisId)));
        game.Settle();
    }

    /// <summary>All runes of a step that doesn't end the grade. Bramble is there, too.</summary>
    private void OpenWithAStepFilled()
    {
        Open(HeroPages.Grade, "level 40", $"grade {Joss} 2", $"give {Bramble} 1");
        FillStep(Joss);
    }

    private void FillStep(int hero)
    {
        var runes = HeroManager.Instance.GetHeroInfoById(hero)!.GetCurrGradeHeraldry().Index().ToList();
        game.Change(player => runes.ForEach(rune => Roster.Find(player, hero)!["heraldrys"][$"{rune.Index + 1}"] = rune.Item));
        game.Settle();
    }

    private List<JsonValue> Heard(int code) => game.Server.Faults.Heard(code);

    /// <summary>A talent in the list of the open grade.</summary>
    private string Listed(string talent) => Enumerable.Range(0, Interface.Find("talentGrid")!.Get<UIEndlessList>()!.Rows.Count)
        .Select(static place => $"talentGrid/{place}").First(item => Player.Text($"{item}/nameLab") == talent);

    private void Press(string button)
    {
        game.Settle();
        Player.Click(button);
        game.AwaitReplies();
        game.Settle();
    }

    private void CloseResult()
    {
        game.App.Until(() => UIManager.Find<GrowShowController>() != null);
        UIManager.Find<GrowShowController>()!.End();
    }
}
