using Sixways.LocalServer;

namespace Sixways.Game.Tests.Items;

public sealed class SmithyTests : IDisposable
{
    private const string Smithy = "SmithyPanel", Page = "HeroDetailPanel/HeroDetailEquip";
    private const int PlainSword = 20111, PlainHat = 20131, FineHat = 20231, Crown = 20831, MythicGloves = 20861;
    private const int Whetstone = 14001, FineWhetstone = 14002, BestWhetstone = 14003;
    private const int CrownFragment = 25831, HelmFragment = 25731, GloveFragment = 25861;

    private readonly TestGame game = new();

    private static KnapsackManager Bag => KnapsackManager.Instance;

    private static EquipManager Gear => EquipManager.Instance;

    private TestPlayer Player => game.Player;

    public void Dispose() => game.Dispose();

    [Fact]
    public void StrengtheningSpendsOnceSurvivesARefusalAndStopsAtThePlayersLevel()
    {
        var hat = Visit(PlainHat, "level 8", "give 10001 5000");
        var (coins, price) = (Bag.GetItemNum(KnapsackType.Coin), Gear.GetCostForStrengthenEquip(hat));
        var answer = game.Server.Faults.AnswerLate(NetProtocol.ON_EQUIP_STRENGTH);
        Player.Click($"{Smithy}/strengThen");
        Player.Click($"{Smithy}/strengThen");
        Player.Click($"{Smithy}/oneKeyStrengThen");
        answer();
        game.AwaitReplies();
        Assert.Single(game.Server.Faults.Heard(NetProtocol.ON_EQUIP_STRENGTH));
        Assert.Equal((2, coins - price), (hat.intensifyLv, Bag.GetItemNum(KnapsackType.Coin)));

        game.Server.Faults.AnswerWithStatus(NetProtocol.ON_EQUIP_STRENGTH, Refused.NotEnoughCoins);
        Press($"{Smithy}/oneKeyStrengThen");
        Assert.True(Player.Sees("You do not have enough coins."));
        Press($"{Smithy}/oneKeyStrengThen");
        Assert.Equal("9/8", Player.Text($"{Smithy}/nextLevel"));
    }

    [Fact]
    public void AFinishedPieceLeadsToTheNextOfWhoeverFights()
    {
        game.Enter(before: ["level 8", "give 10001 90000", $"give {PlainHat} 1", $"give {FineHat} 2"]);
        var hero = HeroManager.Instance.FightersFirst.First();
        game.Ask(NetProtocol.ON_DRESS_EQUIP,
            new() { ["heroId"] = hero.heroId, ["equipId"] = Gear.GetEquipUuidOfEquipId(PlainHat, 0) });
        SmithyPanelController.Visit(Gear.GetEquipInfoOfUUid(Gear.GetEquipUuidOfEquipId(FineHat, 0))!);
        game.Settle();
        Press($"{Smithy}/oneKeyStrengThen");
        Assert.Contains(GameUtil.GetItemNameById(PlainHat), Player.Text($"{Smithy}/oneKeyStrengThen"));
        Press($"{Smithy}/oneKeyStrengThen");
        Press($"{Smithy}/oneKeyStrengThen");
        Assert.All(Gear.GetAllEquipInfo().Where(piece => piece.userId == hero.heroId), piece => Assert.Equal(8, piece.intensifyLv));
    }

    [Theory]
    [InlineData(250, 2, 5, "14001x2 14002x3")]
    [InlineData(250, 0, 5, "14002x3")]
    [InlineData(250, 2, 0, "14001x2")]
    [InlineData(95, int.MaxValue, 5, "14001x10")]
    [InlineData(0, 2, 5, "")]
    public void TheNextStarTakesThePlainestWhetstonesFirst(int need, int plain, int fine, string taken)
    {
        game.WithoutLogin();
        var materials = Gear.Costs.MaterialsFor(need, id => id == Whetstone ? plain : id == FineWhetstone ? fine : 0);
        Assert.Equal(taken, string.Join(' ', materials.Select(entry => $"{entry.Material}x{entry.Count}")));
    }

    /// <summary>They are compared.</summary>
    [Theory]
    [InlineData(16.2f, 16.42f, "16.20 16.42 0.22")]
    [InlineData(27.2f, 28.4f, "27.20 28.40 1.20")]
    [InlineData(0, 7.2f, "0 7.20 7.20")]
    [InlineData(12, 14, "12 14 2")]
    [InlineData(1322.4f, 1344.9f, "1,322 1,345 23")]
    [InlineData(1322.4f, 1344.6f, "1,322 1,345 23")]
    [InlineData(16.204f, 16.416f, "16.20 16.42 0.22")]
    [InlineData(250.1f, 250.6f, "250.10 250.60 0.50")]
    public void WhatAStepGivesHasAsManyDecimalsAsWhatItRaises(float now, float next, string written)
    {
        game.WithoutLogin();
        var (before, after, step) = GearTexts.Steps(BaseEntity.Types.AttributeType.Attack, now, next);
        Assert.Equal(written, $"{before} {after} {step}");
    }

    [Fact]
    public void WhetstonesRaiseAStarAndAMissingOneLeadsToMore()
    {
        var hat = Visit(PlainHat, "level 8", $"give {Whetstone} 3", $"give {FineWhetstone} 2");
        Press($"{Smithy}/tabs/upgrade");
        var (gain, stars) = (hat.config.AddBattleProp[0], Gear.GetEquipStarConfigs(PlainHat));
        float AtLevel(int level) => Gear.Growth.OfPiece(new(PlainHat, level, 15, 0)).Total[gain.Attr];
        Assert.Equal(GearTexts.Value(gain.Attr, AtLevel(2) - AtLevel(1)), SmithyPropItem.OfStars(hat, stars[15], stars[15]).First().Value);
        Press($"{Smithy}/materials/0/icon");
        Assert.Equal("10/100", Player.Text($"{Smithy}/expSlider"));
        Press($"{Smithy}/oneKeyStar");
        Assert.True(Player.Sees("Star Up!"));
        Assert.Equal((1, 30L, 0, 1), (hat.starLv, hat.currExp, Bag.GetItemNum(Whetstone), Bag.GetItemNum(FineWhetstone)));
        game.CloseDownTo<SmithyPanelController>();
        Press($"{Smithy}/materials/0/icon");
        Assert.NotNull(UIManager.Find<GetPathTips>());
    }

    [Theory]
    [InlineData(0, 0, 70)]
    [InlineData(9, 2000, 70)]
    [InlineData(9, 0, 70)]
    [InlineData(9, 270, 40)]
    public void TheNextStarComesOnceTheBarIsPaidFor(int star, int starExp, int beyond)
    {
        var hat = Visit(PlainHat, "level 8", $"give {Whetstone} 7", $"give {FineWhetstone} 10", $"give {BestWhetstone} 6");
        game.Change(player => Armoury.Owned(player, hat.uuid).Add("star", star).Add("starExp", starExp));
        Press($"{Smithy}/tabs/upgrade");
        Press($"{Smithy}/oneKeyStar");
        Assert.Equal((star + 1, beyond), (hat.starLv, hat.currExp));
    }

    [Fact]
    public void ItOpensOnAPieceThatItCanRaiseAndKeepsItFromPageToPage()
    {
        game.Enter(before: ["level 8", "give 10001 5000", $"give {Whetstone} 10", $"give {FineHat} 1", $"give {PlainHat} 1"]);
        var (heroId, worn) = (HeroManager.Instance.GetHeroInfoList()[0].heroId, Gear.GetEquipUuidOfEquipId(FineHat, 0));
        void Finish(int star, int exp) =>
            game.Change(player => Armoury.Owned(player, worn).Add("level", 8).Add("star", star).Add("starExp", exp));
        Finish(star: 3, exp: 300);
        game.Ask(NetProtocol.ON_DRESS_EQUIP, new() { ["heroId"] = heroId, ["equipId"] = worn });
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Smithy);
        game.Settle();
        Assert.Equal("2/8", Player.Text($"{Smithy}/nextLevel"));
        Press($"{Smithy}/tabs/upgrade");
        Assert.Equal("0/100", Player.Text($"{Smithy}/expSlider"));
        Press($"{Smithy}/list/0/card");
        Assert.Equal("0/200", Player.Text($"{Smithy}/expSlider"));
        Press($"{Smithy}/tabs/strengthen");
        Assert.Equal("9/8", Player.Text($"{Smithy}/nextLevel"));

        Finish(star: 15, exp: 5000);
        game.CloseDownTo<MainCtrl>();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Smithy, (int)SmithyFunctionType.upgrade);
        game.Settle();
        Assert.Equal("0/100", Player.Text($"{Smithy}/expSlider"));
    }

    /// <summary>What the wearer has in shares of something makes more of a piece than it has by itself.</summary>
    [Fact]
    public void AStarBringsItsWearerThePowerThatWasPromised()
    {
        game.Enter(before: ["level 12", $"give {BestWhetstone} 90"]);
        Regular.OfMonth.Come(game);
        game.Change(Roster.ReckonAll);
        foreach (var hero in HeroManager.Instance.GetHeroInfoList().Take(3))
        {
            var piece = hero.Worn.First(piece => Gear.CanUpgrade(piece));
            GotoFucManager.Instance.GotoFunctionOfId(WndType.Smithy, (int)SmithyFunctionType.upgrade, hero.heroId, piece.id);
            game.Settle();
            var (promise, power) = (Player.Texts($"{Smithy}/oneKeyStar"), hero.battleSword);
            Press($"{Smithy}/oneKeyStar");
            Assert.Contains($"Power +{hero.battleSword - power:N0}", promise);
            game.CloseDownTo<MainCtrl>();
        }
    }

    /// <summary>
    /// At a high star a piece gains a hundredth, and after most stars another one can follow: no window stops whoever raises a whole set.
    /// </summary>
    [Theory]
    [InlineData(3, 2, true)]
    [InlineData(3, 50, false)]
    [InlineData(12, 50, false)]
    public void OnlyTheLastStarThatIsFeltStopsThePlayersHand(int star, int stones, bool isFelt)
    {
        var hat = Visit(PlainHat, "level 8", $"give {FineWhetstone} {stones}");
        game.Change(player => Armoury.Owned(player, hat.uuid).Add("level", 8).Add("star", star));
        Press($"{Smithy}/tabs/upgrade");
        Press($"{Smithy}/oneKeyStar");
        Assert.Equal(star + 1, hat.starLv);
        Assert.Equal(isFelt, UIManager.Find<GrowShowController>() != null);
        Assert.True(Player.Sees("Star Up!"));
    }

    [Fact]
    public void WhetstonesThatAreTooFewForOnePieceLeadToAnother()
    {
        const int FarStars = 9;
        game.Enter(before: "level 12");
        Regular.OfWeek.Come(game);
        var hero = HeroManager.Instance.FightersFirst.First();
        var piece = hero.Worn.First();
        game.Change(player =>
        {
            Armoury.Owned(player, piece.uuid).Add("star", FarStars).Add("starExp", 0);
            foreach (var stone in GlobalConfig.Instance.equipUpStarCostList)
                player.Spend(stone, player.Count(stone));
            player.Give(FineWhetstone, 2);
        });
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Smithy, (int)SmithyFunctionType.upgrade, hero.heroId, piece.id);
        game.Settle();
        Assert.Contains("Next: ", Player.Texts($"{Smithy}/oneKeyStar")[0]);
        Press($"{Smithy}/oneKeyStar");
        Assert.Contains("Next Star", Player.Texts($"{Smithy}/oneKeyStar"));
        Press($"{Smithy}/oneKeyStar");
        Assert.True(Player.Sees("Star Up!"));
    }

    /// <summary>All levels are reached. What the day's quest asks for is done by pressing what is bright on the page that opens.</summary>
    [Theory]
    [InlineData("14001 20, 25831 900", SmithyFunctionType.upgrade, "materials/0/icon", "materials/0/icon", "materials/0/icon")]
    [InlineData("25831 900", SmithyFunctionType.devour, "equipGrid/0", "devourBtn")]
    [InlineData("", SmithyFunctionType.decompose, "oneKeyAddBtn", "decomposeBtn")]
    public void WhoeverHasFinishedHisGearStillDoesTheQuestOfTheDay(string bag, SmithyFunctionType page, params string[] presses)
    {
        const int Quest = 5, Pieces = 3;
        var given = bag.Split(", ", StringSplitOptions.RemoveEmptyEntries).Select(item => $"give {item}");
        game.Enter(before: ["level 60", $"give {Crown} {Pieces}", .. given]);
        game.Change(player =>
        {
            foreach (var piece in player[Armoury.Pieces])
                piece["level"] = player.Level;
        });
        var quest = TaskManager.Instance.GetDailyConfigOfTaskId(Quest)!;
        GotoFucManager.Instance.GotoFunctionOfId(quest.FunctionId, quest.FunctionValue);
        game.Settle();
        Assert.Equal((int)page, UIManager.Find<SmithyPanelController>()!.Object.Below<TabRail>()!.Index);
        foreach (var press in presses)
            Press($"{Smithy}/{press}");
        Assert.Equal(TaskState.Complete, TaskManager.Instance.GetDailyTaskStateOfTaskId(Quest));
    }

    /// <summary>Its star can be raised, its level can't.</summary>
    [Theory]
    [InlineData(SmithyFunctionType.strengthen, SmithyFunctionType.upgrade)]
    [InlineData(SmithyFunctionType.devour, SmithyFunctionType.devour)]
    [InlineData(SmithyFunctionType.decompose, SmithyFunctionType.decompose)]
    public void OnlyWhoeverComesToStrengthenAPieceIsLedToAnotherPage(SmithyFunctionType asked, SmithyFunctionType shown)
    {
        game.Enter(before: ["level 60", $"give {Crown} 1", "give 14003 50"]);
        SpendAllCoins();
        var crown = Gear.GetAllEquipInfo().Single().uuid;
        game.Ask(NetProtocol.ON_DRESS_EQUIP, new() { ["heroId"] = HeroManager.Instance.GetHeroInfoList()[0].heroId, ["equipId"] = crown });
        var smithy = SmithyPanelController.Create(asked, crown);
        game.Settle();
        Assert.Equal((int)shown, smithy.Object.Below<TabRail>()!.Index);
    }

    /// <summary>Whoever comes from a piece with a dot finds there what it calls for, and so does whoever comes from a defeat.</summary>
    [Theory]
    [InlineData("give 10001 5000", SmithyFunctionType.strengthen)]
    [InlineData("give 14003 50", SmithyFunctionType.upgrade)]
    [InlineData("give 25831 900", SmithyFunctionType.devour)]
    [InlineData("", SmithyFunctionType.strengthen)]
    public void APieceOpensOnThePageThatCanRaiseIt(string given, SmithyFunctionType page)
    {
        game.Enter(before: ["level 60", $"give {Crown} 1"]);
        SpendAllCoins();
        if (given != "")
            game.Console(given);
        var (hero, crown) = (HeroManager.Instance.GetHeroInfoList()[0], Gear.GetAllEquipInfo().Single());
        game.Ask(NetProtocol.ON_DRESS_EQUIP, new() { ["heroId"] = hero.heroId, ["equipId"] = crown.uuid });
        Assert.Equal(given == "" ? [] : [(int)page, hero.heroId, Crown], Gear.PieceToRaiseFor([], isStruck: true));
        SmithyPanelController.Visit(crown);
        game.Settle();
        Assert.Equal((int)page, UIManager.Find<SmithyPanelController>()!.Object.Below<TabRail>()!.Index);
    }

    [Fact]
    public void TheChoiceForMeltingSurvivesScrollingAndGivesWhatWasPromised()
    {
        Visit(FineHat, "level 8", $"give {PlainHat} 30");
        Press($"{Smithy}/tabs/decompose");
        Press($"{Smithy}/oneKeyAddBtn");
        Press($"{Smithy}/slots/0");
        var list = ListOf("list");
        bool IsMarked(int row) => list.GetItemObj(row)!.Below<Card>()!.Chosen;
        list.RepositionNow(30);
        Assert.False(IsMarked(30));
        Press($"{Smithy}/list/30/card");
        Press($"{Smithy}/list/29/card");
        Assert.Equal((true, false), (IsMarked(30), IsMarked(29)));
        list.ToStart();
        Assert.Equal((false, true), (IsMarked(0), IsMarked(1)));

        var promised = ListOf("rewardGrid").Rows.Select(row => row.Get<KnapsackItemCtr>()!)
            .ToDictionary(icon => icon.itemType, icon => Bag.GetItemNum(icon.itemType) + icon.itemNum);
        Press($"{Smithy}/decomposeBtn");
        Assert.NotEmpty(promised);
        Assert.All(promised, entry => Assert.Equal(entry.Value, Bag.GetItemNum(entry.Key)));
        Assert.Equal(Enumerable.Repeat(PlainHat, 23), Gear.GetAllEquipInfo().Select(piece => piece.id));
        Assert.Equal((23, false), (list.Count, IsMarked(1)));
    }

    /// <summary>The quick choice takes the first ones.</summary>
    [Fact]
    public void WhatHasBeenRaisedIsMeltedAfterItsEquals()
    {
        const int Nail = 40001;
        game.Enter(before: ["level 50", $"give {PlainSword} 1", $"give {PlainHat} 1", $"give {Nail} 2"]);
        var hat = Gear.GetEquipUuidOfEquipId(PlainHat, 0);
        game.Change(player =>
        {
            Armoury.Owned(player, hat)["level"] = 8;
            foreach (var artifact in player[Reliquary.Artifacts])
                artifact["grade"] = 1;
            player[Reliquary.Artifacts][0]["level"] = 8;
        });
        Assert.Equal([1, 8], LevelsOf(SmithyFunctionType.decompose));
        Assert.Equal([0, 8], LevelsOf(SmithyFunctionType.decomposeArtifact));

        static IEnumerable<int> LevelsOf(SmithyFunctionType page) => SmithyOrder.PiecesOf(page).Select(piece => piece.GetLevel());
    }

    [Fact]
    public void DevouringEatsWhatIsMarkedAndNoMoreThanTheStageNeeds()
    {
        var crown = Visit(
            Crown, "level 40", "give 20731 1", $"give {CrownFragment} 4", $"give {HelmFragment} 70", $"give {GloveFragment} 9");
        Press($"{Smithy}/tabs/devour");
        Press($"{Smithy}/equipGrid/0");
        Press($"{Smithy}/list/1/card");
        Press($"{Smithy}/devourBtn");
        Assert.True(Player.Sees("Please choose some fragments first."));

        Press($"{Smithy}/list/0/card");
        Press($"{Smithy}/equipGrid/0");
        Press($"{Smithy}/devourBtn");
        Assert.Equal((0, 4, "Fragments needed: 6"), (crown.devourStage, crown.devourProgress, Player.Text($"{Smithy}/need")));
        Press($"{Smithy}/equipGrid/0");
        for (var stage = 1; stage <= 3; stage++)
        {
            Press($"{Smithy}/devourBtn");
            Assert.Equal((stage, stage == 3), (crown.devourStage, Player.Sees("Potential Unlocked!")));
        }
        Assert.Equal((14, 9), (Bag.GetItemNum(HelmFragment), Bag.GetItemNum(GloveFragment)));
    }

    [Fact]
    public void TheServerRefusesWhatTheScreensWouldNeverAsk()
    {
        var crown = Visit(Crown, "level 40", $"give {PlainHat} 1", $"give {GloveFragment} 50", $"give {Whetstone} 1");
        var hat = Gear.GetEquipUuidOfEquipId(PlainHat, 0);
        var heroId = HeroManager.Instance.GetHeroInfoList()[0].heroId;
        game.Ask(NetProtocol.ON_DRESS_EQUIP, new() { ["heroId"] = heroId, ["equipId"] = crown.uuid });
        (int Code, string Fields, int Status)[] cases =
        [
            (NetProtocol.ON_DECOMPOSE_EQUIP, $"'ids':['{hat}','{crown.uuid}']", Refused.GearIsWorn),
            (NetProtocol.ON_DECOMPOSE_EQUIP, $"'ids':['{hat}','{hat}']", Refused.BadArguments),
            (NetProtocol.ON_UPGRADE_EQUIP, $"'equipId':'{hat}','costInfo':[{{'type':{GloveFragment},'num':1}}]", Refused.BadArguments),
            (NetProtocol.ON_UPGRADE_EQUIP, $"'equipId':'{hat}','costInfo':[{{'type':{Whetstone},'num':2}}]", Refused.NotEnoughItems),
            (NetProtocol.ON_EQUIP_DEVOUR, $"'equipId':'{crown.uuid}','costItems':[{GloveFragment}]", Refused.BadArguments),
            (NetProtocol.ON_EQUIP_DEVOUR, $"'equipId':'{crown.uuid}','costItems':[{CrownFragment}]", Refused.NotEnoughItems),
            (NetProtocol.ON_EQUIP_DEVOUR, $"'equipId':'{hat}','costItems':[{CrownFragment}]", Refused.AtHighestLevel),
        ];
        Assert.All(cases, asked => Assert.Equal(
            asked.Status, game.Ask(asked.Code, JsonValue.Parse($"{{{asked.Fields}}}".Replace('\'', '"'))).GetInt(NetStatus.SC)));
        Assert.Equal((2, 50, 1), (Gear.GetAllEquipInfo().Count, Bag.GetItemNum(GloveFragment), Bag.GetItemNum(Whetstone)));
    }

    [Fact]
    public void AHeroIsDressedSlotBySlotOrWithOneKey()
    {
        game.Enter(before: ["level 8", $"give {PlainHat} 1", $"give {FineHat} 1", $"give {MythicGloves} 1"]);
        var hero = HeroManager.Instance.GetHeroInfoList()[0];
        var barePower = hero.battleSword;
        HeroDetailPanelCtrl.Create(hero, HeroPages.Equipment);
        game.Settle();
        Press($"{Page}/slots/3/bg");
        Press($"{Page}/endlessList/1/card");
        Press($"{Page}/sureBtn");
        Assert.Equal(GameUtil.GetEquipNameOfId(PlainHat), Player.Text($"{Page}/equipName"));
        Press($"{Page}/hChangeBtn");
        Assert.StartsWith("+", Player.Text($"{Page}/endlessList/0/difference"));
        Press($"{Page}/sureBtn");
        Assert.Equal(FineHat, hero.GetEquipInfoByPos(3)!.id);
        Press($"{Page}/hGetoffBtn");
        Assert.Equal("Choose Helmet", Player.Text($"{Page}/wndTitleLab"));

        var coins = Bag.GetItemNum(KnapsackType.Coin);
        Press($"{Page}/wearBtn");
        Assert.Equal([FineHat, MythicGloves], hero.Worn.Select(piece => piece.id));
        Assert.Equal(coins, Bag.GetItemNum(KnapsackType.Coin));
        SpendAllCoins();
        Assert.Equal($"14/{hero.weightNegative}", Player.Text($"{Page}/weightVal"));
        var wholeHat = Gear.GetCostAndCountForCurStrengthenEquip(hero.Worn.First(), int.MaxValue).Total;
        game.Console($"give 10001 {wholeHat + 100 - Bag.GetItemNum(KnapsackType.Coin)}");
        game.CloseDownTo<HeroDetailPanelCtrl>();
        Press($"{Page}/strengthenBtn");
        Assert.Equal([8, 2], hero.Worn.Select(piece => piece.intensifyLv));
        Press($"{Page}/takeOffBtn");
        Assert.Equal((0, barePower), (hero.Worn.Count(), hero.battleSword));
    }

    /// <summary>They would do for everybody's hat, but only for one.</summary>
    [Theory]
    [InlineData(PlainHat, Whetstone, 10)]
    [InlineData(Crown, CrownFragment, 900)]
    public void WhatRaisesOnePieceCallsFromTheStrongestHeroOnly(int hat, int material, int count)
    {
        game.Enter(before: ["level 60", "give 70013 1", "give 70001 1", $"give {hat} 3"]);
        foreach (var hero in HeroManager.Instance.GetHeroInfoList())
            game.Ask(
                NetProtocol.ON_DRESS_EQUIP, new() { ["heroId"] = hero.heroId, ["equipId"] = Gear.GetUndressEquipInfoList()[0].uuid });
        SpendAllCoins();
        Assert.DoesNotContain(HeroManager.Instance.GetHeroInfoList(), hero => hero.isRedEquip());
        game.Console($"give {material} {count}");
        Assert.Equal([true, false, false], HeroManager.Instance.GetHeroInfoList().Select(hero => hero.isRedEquip()));
    }

    [Fact]
    public void NoDotLeadsToFinerGearThatWouldMakeAHeroWeaker()
    {
        game.Enter(before: ["level 40", $"give {PlainHat} 1", "give 10001 900000"]);
        var hero = HeroManager.Instance.GetHeroInfoList()[0];
        HeroDetailPanelCtrl.Create(hero, HeroPages.Equipment);
        game.Settle();
        Press($"{Page}/wearBtn");
        Press($"{Page}/strengthenBtn");
        SpendAllCoins();
        game.Console($"give {FineHat} 1");
        Assert.False(hero.isRedEquip());
        game.Console("give 10001 900000");
        Assert.True(hero.isRedEquip());
    }

    [Fact]
    public void AMasteryRecommendsAPieceOnceTheHeroHasLearnedIt()
    {
        game.Enter(before: ["level 20", $"give {PlainSword} 1"]);
        var hero = HeroManager.Instance.GetHeroInfoById(Roster.FirstHero)!;
        HeroDetailPanelCtrl.Create(hero, HeroPages.Equipment);
        game.Settle();
        Press($"{Page}/slots/1/bg");
        Assert.Equal("", Player.Text($"{Page}/endlessList/0/masterLab"));
        game.Console($"grade {hero.heroId} 5");
        Assert.Equal("Good With Swords", Player.Text($"{Page}/endlessList/0/masterLab"));
    }

    [Fact]
    public void WornPiecesLeadTheListAndAPieceAtItsLimitOpensOnItsStars()
    {
        game.Enter(before: ["level 5", $"give {PlainHat} 1", $"give {MythicGloves} 1", $"give {Crown} 1", $"give {Whetstone} 10"]);
        var (heroId, hat) = (HeroManager.Instance.GetHeroInfoList()[0].heroId, Gear.GetEquipUuidOfEquipId(PlainHat, 0));
        game.Ask(NetProtocol.ON_DRESS_EQUIP, new() { ["heroId"] = heroId, ["equipId"] = hat });
        SmithyPanelController.Create(SmithyFunctionType.strengthen, hat);
        game.Settle();
        Assert.Equal("2/5", Player.Text($"{Smithy}/nextLevel"));
        game.CloseDownTo<MainCtrl>();
        game.Ask(NetProtocol.ON_EQUIP_STRENGTH, new() { ["id"] = hat, ["count"] = 4 });
        Assert.Equal([PlainHat, Crown, MythicGloves], SmithyOrder.PiecesOf(SmithyFunctionType.strengthen).Select(piece => piece.id));
        Assert.Equal([MythicGloves, Crown], SmithyOrder.PiecesOf(SmithyFunctionType.decompose).Select(piece => piece.id));
        Assert.True(RedDots.Instance.IsLit(WndType.Smithy));

        GotoFucManager.Instance.GotoFunctionOfId(WndType.Smithy, 0, heroId, PlainHat);
        game.Settle();
        Press($"{Smithy}/tabs/devour");
        Assert.True(Player.Sees("Opens at level 40."));
        Assert.Equal("0/100", Player.Text($"{Smithy}/expSlider"));
    }

    /// <summary>Nobody is told to wait for a level that will never come.</summary>
    [Theory]
    [InlineData(5, 1_000_000, "Gear goes no higher than your own level.")]
    [InlineData(60, 100_000_000, "Highest level reached")]
    [InlineData(60, 0, "You do not have enough coins.")]
    public void WhoCanStrengthenNoMoreReadsWhatIsMissing(int level, int coins, string why)
    {
        game.Enter(before: [$"level {level}", $"give {PlainHat} 1", $"give 10001 {coins}"]);
        var hero = HeroManager.Instance.GetHeroInfoById(Roster.FirstHero)!;
        game.Ask(NetProtocol.ON_DRESS_EQUIP, new() { ["heroId"] = hero.heroId, ["equipId"] = Gear.GetEquipUuidOfEquipId(PlainHat, 0) });
        HeroDetailPanelCtrl.Create(hero, HeroPages.Equipment);
        game.Settle();
        while (hero.GetStrengthening().Count > 0)
            Press($"{Page}/strengthenBtn");
        Player.Click($"{Page}/strengthenBtn");
        game.App.Step(3);
        Assert.True(Player.Sees(why));
    }

    [Fact]
    public void TheSmithysRedDotFollowsTheCoins()
    {
        game.Enter(before: ["level 30", $"give {MythicGloves} 1"]);
        var (heroId, gloves) = (HeroManager.Instance.GetHeroInfoList()[0].heroId, Gear.GetAllEquipInfo().Single());
        game.Ask(NetProtocol.ON_DRESS_EQUIP, new() { ["heroId"] = heroId, ["equipId"] = gloves.uuid });
        var levels = Gear.GetCostAndCountForCurStrengthenEquip(gloves).Levels;
        game.Ask(NetProtocol.ON_EQUIP_STRENGTH, new() { ["id"] = gloves.uuid, ["count"] = levels });
        Assert.False(RedDots.Instance.IsLit(WndType.Smithy));
        game.Console("give 10001 5000");
        Assert.True(RedDots.Instance.IsLit(WndType.Smithy));
    }

    [Fact]
    public void APieceThatWasPutOnMeanwhileIsNoLongerOfferedForMelting()
    {
        var hat = Visit(PlainHat, "level 8", $"give {FineHat} 1");
        Press($"{Smithy}/tabs/decompose");
        var hero = HeroManager.Instance.GetHeroInfoList()[0];
        HeroDetailPanelCtrl.Create(hero, HeroPages.Equipment);
        game.Ask(NetProtocol.ON_DRESS_EQUIP, new() { ["heroId"] = hero.heroId, ["equipId"] = hat.uuid });
        game.CloseDownTo<SmithyPanelController>();
        Assert.Equal(1, ListOf("list").Count);
    }

    [Fact]
    public void WhoeverMeltsFromTheMiddleOfTheListGoesOnThere()
    {
        Visit(FineHat, "level 8", $"give {PlainHat} 40");
        Press($"{Smithy}/tabs/decompose");
        var list = ListOf("list");
        list.RepositionNow(20);
        var place = list.ScrollView.Panel.ClipOffset;
        Press($"{Smithy}/list/20/card");
        Press($"{Smithy}/decomposeBtn");
        Assert.Equal((40, place), (list.Count, list.ScrollView.Panel.ClipOffset));
    }

    private static UIEndlessList ListOf(string name) => UIManager.Find<SmithyPanelController>()!.Object.Find(name)!.Get<UIEndlessList>()!;

    private EquipInfo Visit(int equipId, params string[] before)
    {
        game.Enter(before: [.. before, $"give {equipId} 1"]);
        var piece = Gear.GetEquipInfoOfUUid(Gear.GetEquipUuidOfEquipId(equipId, 0))!;
        SmithyPanelController.Visit(piece);
        game.Settle();
        return piece;
    }

    private void SpendAllCoins() => game.Change(player => player.Spend(KnapsackType.Coin, player.Count(KnapsackType.Coin)));

    private void Press(string path)
    {
        Player.Click(path);
        game.AwaitReplies();
        game.Settle();
    }
}
