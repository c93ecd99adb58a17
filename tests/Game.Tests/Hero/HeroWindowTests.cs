using Sixways.LocalServer;
using static BaseEntity.Types;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Hero;

/// <summary>The hero window as a player uses it, also when the server is slow or refuses.</summary>
public sealed class HeroWindowTests : IDisposable
{
    private const int Joss = 70018, Bramble = 70013, GateSlam = 180001;

    private readonly TestGame game = new();

    private static HeroInfo Hero => HeroManager.Instance.GetHeroInfoById(Joss)!;

    private TestPlayer Player => game.Player;

    public void Dispose() => game.Dispose();

    [Fact]
    public void AHeroIsRaisedThroughLevelsAGradeATalentAndAStar()
    {
        var window = Open(
            0, "give 10003 200", "give 10001 6000", "give 13001 1", "give 31011 1", "give 31021 1", "give 31031 1", "give 31041 1");
        Assert.Single(Heard(ON_NEW_HERO_OPEN));
        // Beside a page's own golden button, this one does nothing but levels.
        window.GoToPage(HeroPages.Grade);
        Press("upgradeOneBtn");
        Assert.Equal("Lv.4", Player.Text("HeroDetailPanel/levelAndTitle"));
        Assert.Equal($"Power  {Hero.battleSword:N0}", Player.Text("sword/powerVal"));

        Press("oneKeyInlayBtn");
        Press("breachBtn");
        CloseResult();
        Assert.Equal("Grade 1", Player.Text("currGrade"));
        Press("talentGrid/0/card");
        Press("studyBtn");
        Assert.Equal("1/2", Player.Text("talentGrid/0/levelLab"));
        Assert.EndsWith("Grade 1 levels: 1/2", Player.Text("talentGo/typeLab"));

        window.GoToPage(HeroPages.Stars);
        for (var steps = Hero.maxStarStep; steps >= 0; steps--)
            Press("upGradeBtn");
        CloseResult();
        Assert.Equal((1, 0), (Hero.starLevel, Hero.starStep));
        Assert.Single(Heard(ON_NEW_HERO_OPEN));
    }

    /// <summary>A press fills one step, however many fragments there are, and the last one raises the star.</summary>
    [Theory]
    [InlineData(0, 9, 4, 1)]
    [InlineData(4, 1, 4, 5)]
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

    /// <summary>Lessons, gear, coins and runes for everybody: a press for each, always in the same spot.</summary>
    [Fact]
    public void ATeamOfFiveIsRaisedByFivePresses()
    {
        Open(
            0, "give 10003 90000", "give 10001 90000", $"give {Bramble} 1", "give 70001 1", "give 70006 1", "give 70007 1",
            "give 20131 5", "give 20231 5");
        var team = HeroManager.Instance.GetHeroInfoList();
        Assert.Equal(5, team.Count);
        foreach (var rune in team.SelectMany(hero => hero.GetCurrGradeHeraldry()))
            game.Console($"give {rune} 1");
        game.Change(player => player.Spend(Hero.config.DebrisId, player.Count(Hero.config.DebrisId)));
        game.Settle();
        var (clicks, diamonds) = (0, KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond));
        while (team.Exists(hero => hero.HeroUpgrade() || hero.isRedEquip() || hero.IsRedGrade()) && clicks++ < 60)
            PressWhatCalls();
        Assert.Equal(team.Count, clicks);
        Assert.All(team, hero => Assert.Equal((20, 1, true), (hero.level, hero.grade, hero.Worn.Any(piece => piece.intensifyLv > 0))));
        Assert.Equal(diamonds, KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond));
    }

    /// <summary>He stands far behind five who have been raised, and yet will soon be better than one of them.</summary>
    [Fact]
    public void AFreshHeroOfAHigherQualityIsOfferedToo()
    {
        Open(0, ["give 10003 900000", .. Strangers(quality: 1).Take(5).Select(row => $"give {row.Id} 1")]);
        for (var press = 0; press < 8; press++)
            Raise();
        var best = Strangers(quality: 6).First().Id;
        game.Console($"give {best} 1");
        UIManager.GetInstance().CloseAllUI();
        HeroDetailPanelCtrl.Create(Hero, HeroPages.Attributes);
        game.Settle();
        Assert.True(HeroManager.Instance.HeroRed());

        Raise();
        Assert.Equal(20, HeroManager.Instance.GetHeroInfoById(best)!.level);

        void Raise()
        {
            Press("upgradeOneBtn");
            game.App.Step(20, .1f);
        }

        static IEnumerable<HeroEntity> Strangers(int quality) =>
            PackagedTables.Shipped.Lookup<HeroGrowth>().Heroes.Values
                .Where(row => KnapsackType.IsHero(row.Id) && (int)row.Quality == quality);
    }

    /// <summary>Levels, gear that is worn and then strengthened, and a rune: the button names the lessons and the coins.</summary>
    [Fact]
    public void TheGoldenButtonTakesWhatItNames()
    {
        Open(0, "level 40", "give 10003 900000", "give 10001 900000", "give 20131 1", "give 20231 1", "give 31011 1");
        var button = Interface.Find("upgradeOneBtn")!.Get<PriceButton>()!;
        Assert.Equal("Level 40, Gear, Runes", button.Text);
        var (named, owned) = (((button.Coin, button.Price), (button.Besides.Coin, button.Besides.Amount)), Owned());
        Press("upgradeOneBtn");
        Assert.Equal(((KnapsackType.HeroExp, Paid(0)), (KnapsackType.Coin, Paid(1))), named);

        int[] Owned() => [.. new[] { KnapsackType.HeroExp, KnapsackType.Coin }.Select(item => KnapsackManager.Instance.GetItemNum(item))];

        string Paid(int place) => $"{owned[place] - Owned()[place]:N0}";
    }

    /// <summary>With nothing left that needs no choice, two presses on gold learn the one talent that can be learned.</summary>
    [Fact]
    public void TheGoldenButtonLeadsToWhatHasToBeChosen()
    {
        Open(0, "level 40", $"grade {Joss} 3", "give 10003 900000", "give 10001 900000", "give 13001 1");
        game.Change(player => player.Spend(Hero.config.DebrisId, player.Count(Hero.config.DebrisId)));
        Press("upgradeOneBtn");
        game.App.Step(20, .1f);
        Assert.Equal("Learn a Talent", Player.Text("upgradeOneBtn"));
        var levels = Hero.GetTalents(ofGrade: 0).Concat(Hero.GetTalents(1)).Concat(Hero.GetTalents(2)).Sum(talent => talent.Level);

        Press("upgradeOneBtn");
        Press("studyBtn");

        Assert.Equal(
            1, Hero.GetTalents(ofGrade: 0).Concat(Hero.GetTalents(1)).Concat(Hero.GetTalents(2)).Sum(talent => talent.Level) - levels);
        Assert.True(Player.Sees("Talent Learned!"));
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
        Press("wearBtn");
        Assert.True(Player.Sees(LanguageTool.GetText("equip_weight_out")));
        Assert.Equal(900_000, KnapsackManager.Instance.GetItemNum(KnapsackType.Coin));
        var button = Interface.Find("strengthenBtn")!.Get<PriceButton>()!;
        var (calls, price) = (button.Red, button.Price);
        Press("strengthenBtn");
        Assert.Equal((true, $"{900_000 - KnapsackManager.Instance.GetItemNum(KnapsackType.Coin):N0}"), (calls, price));
    }

    [Fact]
    public void ADoubleClickRaisesOneHeroAndShardsStayInTheBag()
    {
        Open(0, $"grade {Joss} 2", "give 10003 90000", $"give {Bramble} 1", "give 32013 20", "give 32023 20",
            "give 32033 20", "give 32043 20");
        Player.Click("upgradeOneBtn");
        game.AwaitReplies();
        Player.Click("upgradeOneBtn");
        game.AwaitReplies();
        Assert.Equal((20, 1), (Hero.level, HeroManager.Instance.GetHeroInfoById(Bramble)!.level));
        Assert.Equal((0, 20), (Hero.GetHeraldrys(1), KnapsackManager.Instance.GetItemNum(32013)));
        game.App.Step(20, .1f);
        OffersBramble();

        // Also to whoever comes back later to the hero who is done.
        UIManager.Find<HeroDetailPanelCtrl>()!.End();
        game.Settle();
        HeroDetailPanelCtrl.Create(Hero, HeroPages.Attributes);
        game.Settle();
        OffersBramble();

        static void OffersBramble()
        {
            Assert.StartsWith("Bramble: Level 20", Interface.Find("upgradeOneBtn")!.Get<Button>()!.Text);
            Assert.Equal("Needs Player Lv.21", Interface.Find("upgradeBtn")!.Get<Button>()!.Text);
        }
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
        Assert.Equal("Craft and Inlay", Player.Text("heraldryGo/confirmBtn"));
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

    [Fact]
    public void RunesAreInlaidByOnePressAndTheBreakthroughIsAnother()
    {
        Open(HeroPages.Grade, "level 40", $"grade {Joss} 2");
        var runes = HeroManager.Instance.GetGradeLadder(Joss).Where(row => row.Grade == 2).SelectMany(row => row.HeraldryInfo).ToList();
        foreach (var rune in runes)
            game.Console($"give {rune} 1");
        game.Settle();
        Press("oneKeyInlayBtn");
        game.App.Step(20, .1f);
        Assert.Equal((2, 0, true), (Hero.grade, Hero.gradeStep, Hero.IsStepFull));

        Press("breachBtn");
        CloseResult();
        Assert.Equal((2, 1, false), (Hero.grade, Hero.gradeStep, Hero.IsStepFull));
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

    [Fact]
    public void AHeroOfTheHighestGradeOpensOnItsLastTalents()
    {
        var window = Open(0, "level 60");
        game.Console($"grade {Joss} {HeroManager.Instance.GetGradeLadder(Joss)[^1].Grade}");
        window.GoToPage(HeroPages.Grade);
        game.Settle();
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

        var toggles = Interface.Find("togs")!.Get<SubTabs>()!;
        Assert.Equal((false, true, false), (toggles[0].Red, toggles[0].MayRise, toggles[2].MayRise));
    }

    [Fact]
    public void AFinishedTalentIsAwakenedForOnePoint()
    {
        Open(HeroPages.Grade, "level 40", $"grade {Joss} 5");
        game.Change(player => Roster.Owned(player, Joss)["skillMap"][$"{GateSlam}"]["level"] = 10);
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

    [Fact]
    public void ASecondWindowReplacesTheFirstAndTheTownComesBack()
    {
        var first = Open(0);
        Assert.True(GotoFucManager.Instance.GotoFunctionOfId(WndType.Hero, Joss, HeroPages.Grade));
        game.Settle();
        Assert.False(first.Alive());
        Assert.True(Player.Sees("Inlay All"));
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
        game.Console($"give {Joss} 1");
        Press("NewHeroPanel/maskBg");
        Assert.True(Player.Sees("20 fragments"));
        Press("NewHeroPanel/maskBg");
        Assert.Null(UIManager.Find<NewHeroPanelCtrl>());
    }

    private HeroDetailPanelCtrl Open(int page, params string[] before)
    {
        game.Enter(false, ["level 20", .. before]);
        var window = HeroDetailPanelCtrl.Create(Hero, page);
        game.AwaitReplies();
        game.Settle();
        return window;
    }

    private List<JsonValue> Heard(int code) => game.Server.Faults.Heard(code);

    private void Press(string button)
    {
        game.Settle();
        Player.Click(button);
        game.AwaitReplies();
        game.Settle();
    }

    /// <summary>What covers the window is closed; then the golden buttons, the tab and the arrow are pressed as they have a dot.</summary>
    private void PressWhatCalls()
    {
        string[] buttons = ["upgradeOneBtn", "wearBtn", "breachBtn", "oneKeyInlayBtn", "tabs/1", "tabs/2", "tabs/3", "tabs/4", "nextPage"];
        if (UIManager.Find<GrowShowController>() is { } result)
            result.BackEnd();
        else
            Press(buttons.FirstOrDefault(name => Interface.Find(name) is { ActiveInTree: true } button && button.Get<Pressable>()!.Red)
                ?? "nextPage");
        game.App.Step(20, .1f);
        game.AwaitReplies();
    }

    private void CloseResult()
    {
        game.App.Until(() => UIManager.Find<GrowShowController>() != null);
        UIManager.Find<GrowShowController>()!.End();
    }
}
