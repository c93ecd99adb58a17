/*
 * Plays the smithy and a hero's equipment page against a local server, mostly by clicking paths as
 * a player would, and checks both what the screens say and what the client's managers hold. A test
 * first enters the game with console lines that set level and goods, then opens a screen, presses
 * buttons and compares. Visit does this opening for one piece, and Press makes a click and waits
 * for its consequences. A few tests go round the screens, with game.Ask for direct requests or
 * with the cost and order rules themselves. Those that need a purse of known size empty it first
 * with SpendAllCoins.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Items;

public sealed class SmithyTests : IDisposable
{
    private const string Smithy = "SmithyPanel", Page = "HeroDetailPanel/HeroDetailEquip";
    private const int PlainSword = 20111, PlainHat = 20131, FineHat = 20231, Crown = 20831, MythicGloves = 20861;
    private const int Whetstone = 14001, FineWhetstone = 14002, BestWhetstone = 14003;
    /// <summary>
    /// The crown's and the gloves' fragments carry the number of their piece plus 5000: 20831 gives
    /// 25831, and 20861 gives 25861.
    /// </summary>
    private const int CrownFragment = 25831, HelmFragment = 25731, GloveFragment = 25861;

    /// <summary>
    /// xUnit builds a new instance of the class for each test case, so a case starts with its own
    /// game, and Dispose ends it before the next one in this class.
    /// </summary>
    private readonly TestGame game = new();

    /// <summary>
    /// Looked up anew at each use, so that no manager is held here from one test's game to the
    /// next.
    /// </summary>
    private static KnapsackManager Bag => KnapsackManager.Instance;

    private static EquipManager Gear => EquipManager.Instance;

    private TestPlayer Player => game.Player;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The first answer is held back while three clicks fall, which is why they go through
    /// Player.Click and not through Press, which awaits replies. One request may reach the server,
    /// and one price may be paid.
    /// </summary>
    [Fact]
    public void StrengtheningSpendsOnceSurvivesARefusalAndStopsAtThePlayersLevel()
    {
        var hat = Visit(PlainHat, "level 8", "give 10001 5000");
        // Coins and price must be read before the clicks, since the price belongs to the hat's
        // present level and the hat changes with the answer.
        var (coins, price) = (Bag.GetItemNum(KnapsackType.Coin), Gear.GetCostForStrengthenEquip(hat));
        var answer = game.Server.Faults.AnswerLate(NetProtocol.ON_EQUIP_STRENGTH);
        Player.Click($"{Smithy}/strengThen");
        Player.Click($"{Smithy}/strengThen");
        Player.Click($"{Smithy}/oneKeyStrengThen");
        answer();
        game.AwaitReplies();
        Assert.Single(game.Server.Faults.Heard(NetProtocol.ON_EQUIP_STRENGTH));
        Assert.Equal((2, coins - price), (hat.intensifyLv, Bag.GetItemNum(KnapsackType.Coin)));

        // A refusal must leave the button usable: the same press afterwards goes through and
        // raises the hat to level 8. The caption shows the next level against the player's own,
        // hence 9/8 at the limit.
        game.Server.Faults.AnswerWithStatus(NetProtocol.ON_EQUIP_STRENGTH, Refused.NotEnoughCoins);
        Press($"{Smithy}/oneKeyStrengThen");
        Assert.True(Player.Sees("You do not have enough coins."));
        Press($"{Smithy}/oneKeyStrengThen");
        Assert.Equal("9/8", Player.Text($"{Smithy}/nextLevel"));
    }

    /// <summary>
    /// A plain whetstone is worth 10 and a fine one 100. In the first row two plain ones leave 230
    /// of 250, which takes three fine ones, as the last may overshoot. With too few stones the
    /// answer is simply what there is, as in the third row. The row with int.MaxValue would catch a
    /// count multiplied by its worth in an int.
    /// </summary>
    [Theory]
    [InlineData(250, 2, 5, "14001x2 14002x3")]
    [InlineData(250, 0, 5, "14002x3")]
    [InlineData(250, 2, 0, "14001x2")]
    [InlineData(95, int.MaxValue, 5, "14001x10")]
    [InlineData(0, 2, 5, "")]
    public void TheNextStarTakesThePlainestWhetstonesFirst(int need, int plain, int fine, string taken)
    {
        game.WithoutLogin();
        // The amounts owned come in through a function, so the rule can be tried without a login
        // or a bag.
        var materials = Gear.Costs.MaterialsFor(need, id => id == Whetstone ? plain : id == FineWhetstone ? fine : 0);
        Assert.Equal(taken, string.Join(' ', materials.Select(entry => $"{entry.Material}x{entry.Count}")));
    }

    [Fact]
    public void WhetstonesRaiseAStarAndAMissingOneLeadsToMore()
    {
        var hat = Visit(PlainHat, "level 8", $"give {Whetstone} 3", $"give {FineWhetstone} 2");
        Press($"{Smithy}/tabs/upgrade");
        var (gain, stars) = (hat.config.AddBattleProp[0], Gear.GetEquipStarConfigs(PlainHat));
        // Works out a total from the growth rules with only the level varying, so the difference
        // between levels 2 and 1 is what one strengthening adds at 15 stars.
        float AtLevel(int level) => Gear.Growth.OfPiece(new(PlainHat, level, 15, 0)).Total[gain.Attr];
        Assert.Equal(GearTexts.Value(gain.Attr, AtLevel(2) - AtLevel(1)), SmithyPropItem.OfStars(hat, stars[15], stars[15]).First().Value);
        Press($"{Smithy}/materials/0/icon");
        Assert.Equal("10/100", Player.Text($"{Smithy}/expSlider"));
        Press($"{Smithy}/oneKeyStar");
        Assert.True(Player.Sees("Star Up!"));
        // The single stone made 10 of 100. Two more plain ones make 30, and a fine one brings 130:
        // one star, 30 left over, and one of the two fine stones still in the bag.
        Assert.Equal((1, 30L, 0, 1), (hat.starLv, hat.currExp, Bag.GetItemNum(Whetstone), Bag.GetItemNum(FineWhetstone)));
        game.CloseDownTo<SmithyPanelController>();
        // The plain stones are used up by now, so the same icon opens the tips on where to get
        // more instead of spending.
        Press($"{Smithy}/materials/0/icon");
        Assert.NotNull(UIManager.Find<GetPathTips>());
    }

    /// <summary>
    /// In the first row seven plain stones make 70 and one fine stone 170, which leaves 70 beyond a
    /// bar of 100. In the last, 270 and the plain 70 make 340, and the larger stones fill the rest
    /// of the bar, so the remainder ends in 40 and not 70.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 70)]
    [InlineData(9, 2000, 70)]
    [InlineData(9, 0, 70)]
    [InlineData(9, 270, 40)]
    public void TheNextStarComesOnceTheBarIsPaidFor(int star, int starExp, int beyond)
    {
        var hat = Visit(PlainHat, "level 8", $"give {Whetstone} 7", $"give {FineWhetstone} 10", $"give {BestWhetstone} 6");
        // Star and experience are written straight into the player's record, which spares the case
        // nine stars of upgrading beforehand.
        game.Change(player => Armoury.Owned(player, hat.uuid).Add("star", star).Add("starExp", starExp));
        Press($"{Smithy}/tabs/upgrade");
        Press($"{Smithy}/oneKeyStar");
        Assert.Equal((star + 1, beyond), (hat.starLv, hat.currExp));
    }

    [Fact]
    public void TheFirstPieceIsChosenAndStaysFromPageToPage()
    {
        game.Enter(before: ["level 8", "give 10001 5000", $"give {FineHat} 1", $"give {PlainHat} 1"]);
        // No piece is named here, so the screen has to choose one itself, and it takes the first
        // of its list, the finer hat.
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Smithy);
        game.Settle();
        Assert.Equal(GameUtil.GetItemNameById(FineHat), Player.Text($"{Smithy}/equipName"));
        Press($"{Smithy}/list/1/card");
        Press($"{Smithy}/tabs/upgrade");
        Assert.Equal(GameUtil.GetItemNameById(PlainHat), Player.Text($"{Smithy}/upgradeCtrl/equipName"));
    }

    [Fact]
    public void EachNewStarIsShown()
    {
        var hat = Visit(PlainHat, "level 8", $"give {FineWhetstone} 50");
        Press($"{Smithy}/tabs/upgrade");
        for (var star = 1; star <= 2; star++)
        {
            Press($"{Smithy}/oneKeyStar");
            Assert.Equal(star, hat.starLv);
            Assert.NotNull(UIManager.Find<GrowShowController>());
            // The window must be closed before the next round, or the one from the first star
            // would satisfy the check for the second.
            game.CloseDownTo<SmithyPanelController>();
        }
    }

    /// <summary>Only a piece that can't be strengthened, but takes whetstones, opens on its stars.</summary>
    [Theory]
    [InlineData("give 10001 5000", SmithyFunctionType.strengthen)]
    [InlineData("give 14003 50", SmithyFunctionType.upgrade)]
    [InlineData("", SmithyFunctionType.strengthen)]
    public void APieceOpensOnThePageThatCanRaiseIt(string given, SmithyFunctionType page)
    {
        game.Enter(before: ["level 60", $"give {Crown} 1"]);
        // Coins left from entering the game would make the crown fit for strengthening in the rows
        // that mean it to lack them.
        SpendAllCoins();
        if (given != "")
            game.Console(given);
        var (hero, crown) = (HeroManager.Instance.GetHeroInfoList()[0], Gear.GetAllEquipInfo().Single());
        game.Ask(NetProtocol.ON_DRESS_EQUIP, new() { ["heroId"] = hero.heroId, ["equipId"] = crown.uuid });
        SmithyPanelController.Visit(crown);
        game.Settle();
        // The page is compared as a tab index, so the values of SmithyFunctionType have to keep
        // the order of the tabs.
        Assert.Equal((int)page, UIManager.Find<SmithyPanelController>()!.Object.Below<TabRail>()!.Index);
    }

    /// <summary>
    /// Eight pieces fit in one melting. The one-key button fills the places, clearing the first
    /// slot frees row 0, row 30 takes that place, and the click on row 29 then finds none left. Of
    /// 31 hats, 23 plain ones remain: seven plain ones and the fine one are gone.
    /// </summary>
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
        // Row 30 was never chosen, so a mark here would have been carried along by a card from
        // another row.
        Assert.False(IsMarked(30));
        Press($"{Smithy}/list/30/card");
        Press($"{Smithy}/list/29/card");
        Assert.Equal((true, false), (IsMarked(30), IsMarked(29)));
        list.ToStart();
        Assert.Equal((false, true), (IsMarked(0), IsMarked(1)));

        // ToDictionary reads the bag at once, before the melting, so the sums are what the player
        // should own afterwards. It would also throw if the rewards listed one item twice.
        var promised = ListOf("rewardGrid").Rows.Select(row => row.Get<KnapsackItemCtr>()!)
            .ToDictionary(icon => icon.itemType, icon => Bag.GetItemNum(icon.itemType) + icon.itemNum);
        Press($"{Smithy}/decomposeBtn");
        // Assert.All passes on an empty collection, so without this check a melting that promised
        // nothing would go unnoticed.
        Assert.NotEmpty(promised);
        Assert.All(promised, entry => Assert.Equal(entry.Value, Bag.GetItemNum(entry.Key)));
        Assert.Equal(Enumerable.Repeat(PlainHat, 23), Gear.GetAllEquipInfo().Select(piece => piece.id));
        // Row 1 now holds another piece, which must not inherit the mark of the one melted there.
        Assert.Equal((23, false), (list.Count, IsMarked(1)));
    }

    [Fact]
    public void DevouringEatsWhatIsMarkedAndNoMoreThanTheStageNeeds()
    {
        var crown = Visit(
            Crown, "level 40", "give 20731 1", $"give {CrownFragment} 4", $"give {HelmFragment} 70", $"give {GloveFragment} 9");
        Press($"{Smithy}/tabs/devour");
        Press($"{Smithy}/equipGrid/0");
        // Turning to another piece drops the fragments marked for the crown, so the devour button
        // has nothing to use.
        Press($"{Smithy}/list/1/card");
        Press($"{Smithy}/devourBtn");
        Assert.True(Player.Sees("Please choose some fragments first."));

        Press($"{Smithy}/list/0/card");
        Press($"{Smithy}/equipGrid/0");
        Press($"{Smithy}/devourBtn");
        // The first stage takes 10 fragments. The four of the crown are eaten and counted as
        // progress, which leaves 6 and moves the helm's fragments up to the first place of the
        // grid.
        Assert.Equal((0, 4, "Fragments needed: 6"), (crown.devourStage, crown.devourProgress, Player.Text($"{Smithy}/need")));
        Press($"{Smithy}/equipGrid/0");
        for (var stage = 1; stage <= 3; stage++)
        {
            Press($"{Smithy}/devourBtn");
            Assert.Equal((stage, stage == 3), (crown.devourStage, Player.Sees("Potential Unlocked!")));
        }
        // The three stages took 6 and then 50 more helm fragments, so 14 of 70 remain. The glove
        // fragments were not marked and stay untouched.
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
        // The fields are written with single quotes to spare escapes, and are turned into JSON
        // here by swapping the quotes and adding the outer braces.
        Assert.All(cases, asked => Assert.Equal(
            asked.Status, game.Ask(asked.Code, JsonValue.Parse($"{{{asked.Fields}}}".Replace('\'', '"'))).GetInt(NetStatus.SC)));
        // Two of the refused requests named the hat along with something unfit. The counts show
        // that a refusal takes nothing, not even the part that would have been allowed.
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
        // Row 1 was the plain hat, as the finer one leads the list. Changing then offers the finer
        // one in row 0, with a gain.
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
        // With no limit on the count, this is the price of raising the hat as far as the player's
        // level lets it go.
        var wholeHat = Gear.GetCostAndCountForCurStrengthenEquip(hero.Worn.First(), int.MaxValue).Total;
        // Tops the purse up to exactly that price and 100 more. The hat then reaches level 8 and
        // the 100 pay for a single level of the gloves, hence 8 and 2 below.
        game.Console($"give 10001 {wholeHat + 100 - Bag.GetItemNum(KnapsackType.Coin)}");
        game.CloseDownTo<HeroDetailPanelCtrl>();
        Press($"{Page}/strengthenBtn");
        Assert.Equal([8, 2], hero.Worn.Select(piece => piece.intensifyLv));
        Press($"{Page}/takeOffBtn");
        Assert.Equal((0, barePower), (hero.Worn.Count(), hero.battleSword));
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
        // The page stays open, so the label has to follow the hero's new grade without being
        // opened again.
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
        // Four strengthenings take the hat from level 1 to 5, the player's own level, so it can go
        // no further and its stars are the page to open.
        game.Ask(NetProtocol.ON_EQUIP_STRENGTH, new() { ["id"] = hat, ["count"] = 4 });
        // The worn hat leads although it is the plainest piece. The list for melting leaves it out
        // and runs the other way round.
        Assert.Equal([PlainHat, Crown, MythicGloves], SmithyOrder.PiecesOf(SmithyFunctionType.strengthen).Select(piece => piece.id));
        Assert.Equal([MythicGloves, Crown], SmithyOrder.PiecesOf(SmithyFunctionType.decompose).Select(piece => piece.id));

        GotoFucManager.Instance.GotoFunctionOfId(WndType.Smithy, 0, heroId, PlainHat);
        game.Settle();
        Press($"{Smithy}/tabs/devour");
        Assert.True(Player.Sees("Opens at level 40."));
        Assert.Equal("0/100", Player.Text($"{Smithy}/expSlider"));
    }

    [Fact]
    public void APieceThatWasPutOnMeanwhileIsNoLongerOfferedForMelting()
    {
        var hat = Visit(PlainHat, "level 8", $"give {FineHat} 1");
        Press($"{Smithy}/tabs/decompose");
        var hero = HeroManager.Instance.GetHeroInfoList()[0];
        HeroDetailPanelCtrl.Create(hero, HeroPages.Equipment);
        // The smithy stays open beneath the hero's page, so its list must notice the change when
        // the player comes back to it.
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

    /// <summary>
    /// Finds the list afresh in the open panel and fails if the smithy is not open.
    /// </summary>
    private static UIEndlessList ListOf(string name) => UIManager.Find<SmithyPanelController>()!.Object.Find(name)!.Get<UIEndlessList>()!;

    /// <summary>
    /// Gives the piece after the other lines and opens the smithy on the first one with that
    /// number. The returned object is the client's own and changes as answers come in, so tests
    /// read new levels and stars from it without asking again.
    /// </summary>
    private EquipInfo Visit(int equipId, params string[] before)
    {
        game.Enter(before: [.. before, $"give {equipId} 1"]);
        var piece = Gear.GetEquipInfoOfUUid(Gear.GetEquipUuidOfEquipId(equipId, 0))!;
        SmithyPanelController.Visit(piece);
        game.Settle();
        return piece;
    }

    private void SpendAllCoins() => game.Change(player => player.Spend(KnapsackType.Coin, player.Count(KnapsackType.Coin)));

    /// <summary>
    /// Replies are awaited before the screen settles, so that what they change has been shown when
    /// the next check reads it.
    /// </summary>
    private void Press(string path)
    {
        Player.Click(path);
        game.AwaitReplies();
        game.Settle();
    }
}
