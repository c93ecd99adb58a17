/*
 * Checks the client's bag and gear data, and the icons and counters that show them, mostly without
 * a server's answer. The constructor resets both managers and sets the player to level 5; Push
 * then feeds changes to the bag in the form of a server message, while Piece builds gear records
 * for EquipManager. The managers are shared instances, so each test relies on that fresh start.
 * Several tests send a change that must have no effect beside one that must, and compare the whole
 * result.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Items;

public sealed class BagDataTests : IDisposable
{
    private const int Whetstone = 14001, Lunch = 60001, HighChest = 61008, Sword = 20111, SwordFragment = 25111, Unknown = 987;

    private readonly TestGame game = new TestGame().WithoutLogin();

    public BagDataTests()
    {
        Bag.Init();
        Gear.Init();
        PlayerInfo.Instance.Level = 5;
    }

    private static KnapsackManager Bag => KnapsackManager.Instance;

    private static EquipManager Gear => EquipManager.Instance;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The whetstone comes twice in one push but is told once, with 2 + 1 = 3 in the bag. The
    /// sword, the lunch that was never owned and the command 1 tell nothing. The second push
    /// changes only diamonds, which the list leaves out, so no second list is sent.
    /// </summary>
    [Fact]
    public void APushTellsEachItemAndThenAllButTheCurrencies()
    {
        var heard = new List<string>();
        var lists = new List<List<int>>();
        foreach (var id in (int[])[KnapsackType.Diamond, Whetstone, Sword, Lunch])
            WQMsgDispatcher.RegisterMsg(KnapsackManager.ChangeOf(id), _ => heard.Add($"{id}"));
        WQMsgDispatcher.RegisterMsg(SceneEvent.ON_KNAPSACK_CHANGE, arguments => lists.Add((List<int>)arguments[0]));

        Push(NetCall.ON_BAG_ADD, (KnapsackType.Diamond, 5), (Whetstone, 2), (Sword, 1), (Whetstone, 1));
        Push(NetCall.ON_BAG_REDUCE, (KnapsackType.Diamond, 1), (Lunch, 1));
        Push(1, (Lunch, 1));

        Assert.Equal(["10000", "14001", "10000"], heard);
        Assert.Equal([Whetstone], Assert.Single(lists));
        Assert.Equal([4, 3, 0, 0], new[] { KnapsackType.Diamond, Whetstone, Sword, Lunch }.Select(Bag.GetItemNum));
    }

    [Theory]
    [InlineData(Whetstone)]
    [InlineData(Unknown)]
    public void WhatIsUsedUpLeavesTheBag(int item)
    {
        Push(NetCall.ON_BAG_ADD, (item, 2));
        // Taking 3 from 2 removes the entry instead of leaving -1 behind.
        Push(NetCall.ON_BAG_REDUCE, (item, 3));
        Assert.Null(Bag.GetItem(item));
    }

    [Fact]
    public void TheBagIsToldAsAListOrAsOneItem()
    {
        Bag.LoadBag(JsonValue.Parse("""[{"type":14001,"num":7},{"type":60001,"num":2}]"""));
        // A single object replaces the count of its own item, 7 by 9, and leaves the lunch of the
        // earlier list alone.
        Bag.LoadBag(JsonValue.Parse("""{"type":14001,"num":9}"""));
        Assert.Equal([9, 2], new[] { Whetstone, Lunch }.Select(Bag.GetItemNum));
    }

    [Fact]
    public void PagesHoldTheirKindsInTheOrderOfTheBag()
    {
        // The pushed order differs from the expected one on purpose, so the pages must sort. The 9
        // of item 10003 appear on no page.
        Push(NetCall.ON_BAG_ADD, (Whetstone, 1), (14003, 1), (Lunch, 1), (HighChest, 1), (7003, 1), (31011, 1), (32045, 1), (10003, 9));
        // Only the loose sword may show up in the bag; the worn one belongs to hero 70018.
        Gear.InitEquipInfos(JsonValue.Array(Piece("loose", Sword), Piece("worn", Sword, userId: 70018)));
        Assert.Equal([Lunch, HighChest, 14003, Whetstone], IdsOf(BagType.Other));
        Assert.Equal([31011, 32045], IdsOf(BagType.Rune));
        Assert.Equal([Lunch, HighChest, 14003, Whetstone, 31011, 32045, Sword, 7003], IdsOf(BagType.All));
        Assert.Equal("loose", Assert.Single(Bag.GetItem(BagType.Equip)).GetUuid());
        // Two entries of one id compare as equal even though their counts are 1 and 3.
        Assert.Equal(0, Bag.KnapsackContainsSort(Bag.GetItem(Lunch)!, new KnapsackItem(Lunch, 3)));
    }

    [Fact]
    public void ARedDotComesWithWhatCanBeUsedAndGoesWithItOrThePlayer()
    {
        // A sword takes ten fragments, so 9 light nothing, and neither does the chest at level 5.
        // Two more make 11 and bring the dot.
        Push(NetCall.ON_BAG_ADD, (SwordFragment, 9), (HighChest, 1));
        Assert.False(Bag.IsBagRed() || Bag.IsBagRed(BagType.Other) || Bag.IsBagRed(BagType.EquipFragment));
        Push(NetCall.ON_BAG_ADD, (SwordFragment, 2));
        Assert.True(Bag.IsBagRed() && Bag.IsBagRed(SwordFragment) && Bag.IsBagRed(BagType.EquipFragment));
        Bag.ClearRed();
        Push(NetCall.ON_BAG_REDUCE, (SwordFragment, 1));
        // ClearRed puts out the dot of the bag as a whole, while the item keeps its own as long as
        // it can be used: 10 fragments still suffice, 9 do not.
        Assert.Equal((false, true), (Bag.IsBagRed(), Bag.IsBagRed(SwordFragment)));
        Push(NetCall.ON_BAG_REDUCE, (SwordFragment, 1));
        Assert.False(Bag.IsBagRed(SwordFragment));
        Push(NetCall.ON_BAG_ADD, (Lunch, 1));
        Bag.Clear();
        Assert.False(Bag.IsBagRed());
    }

    [Fact]
    public void OnlyTheFirstShortageIsToldAndAHugeOrderDoesNotWrapAround()
    {
        Push(NetCall.ON_BAG_ADD, (Whetstone, 5));
        // Both coins and stamina are missing. The coins come first, so the shortage of stamina
        // must not open its offer.
        Assert.False(Bag.IsCostEnough([Cost(KnapsackType.Coin, 1), Cost(KnapsackType.Power, 6)], offerStamina: true));
        Assert.Equal(0, UIManager.GetInstance().GetUICount());
        // 5 whetstones are exactly enough, so the lunch is the first shortage. The diamonds after
        // it would be short too, but must not bring up a dialog.
        Assert.False(Bag.IsItemEnoughWithTip([Cost(Whetstone, 5), Cost(Lunch, 1), Cost(KnapsackType.Diamond, 1)]));
        game.App.Step();
        Assert.True(game.Player.Sees("Small Lunch: 1 more needed."));
        Assert.Null(UIManager.Find<ConfirmDlg>());
        // 65536 times 65536 is 2^32, which wraps to 0 in 32 bits and would then pass as covered by
        // 5 whetstones.
        Assert.False(Bag.IsNeedItemFull([Cost(Whetstone, 1 << 16)], 1 << 16));
    }

    [Fact]
    public void APieceThatComesTwiceOrLacksItsRowsIsKeptOnce()
    {
        // "b" has an id without a row and "c" a star without one. Both must still be kept.
        Gear.InitEquipInfos(JsonValue.Array(Piece("a", Sword, userId: 70018), Piece("b", Unknown), Piece("c", Sword, star: 99)));
        var first = Gear.GetEquipInfoOfUUid("a")!;
        var before = first.Snapshot();
        // The record has the same uuid and no wearer. It must update the object already held,
        // which callers may keep, and so move it to the pieces not worn.
        Gear.AddEquipInfo(Piece("a", Sword, level: 3));
        Assert.Equal([first], Gear.GetUndressEquipInfoList().Where(piece => piece.uuid == "a"));
        // Level 3 raises the attack from 14 to 18, while the snapshot keeps the values of level 1.
        Assert.Equal((14, 18), (before.GetAttrDicByType(AttributeType.Attack), first.GetAttrDicByType(AttributeType.Attack)));
        // A missing star row counts as no star: "c" has the power that "a" had at level 1.
        Assert.Equal((0, before.swordVal), (Gear.GetEquipInfoOfUUid("b")!.weight, Gear.GetEquipInfoOfUUid("c")!.swordVal));
    }

    [Fact]
    public void TheBestPieceIsOneThatTheHeroMayWearByQualityAndThenByPower()
    {
        Gear.InitEquipInfos(JsonValue.Array(
            Piece("strong", Sword, level: 50), Piece("fine", 20211), Piece("best", 20211, level: 2), Piece("staff", 20312),
            Piece("taken", 20311, userId: 70003)));
        // Level 50 does not help "strong" against the better quality of "best", and between two
        // pieces of one id level 2 beats level 1. The staff is not for this hero, and the one worn
        // by another hero is listed but not chosen.
        Assert.Equal("best", Gear.GetBestEquipByPartType(70018, (int)EquipPartType.Weapon)!.uuid);
        Assert.Equal(["strong", "fine", "best", "taken"], Gear.GetEquipInfoListOfPartType(1, 70018).Select(piece => piece.uuid));
    }

    [Fact]
    public void DevouringAsksForAllTheFragmentsOfTheNextStageAndOfThePiecesSlot()
    {
        PlayerInfo.Instance.Level = 60;
        var piece = new EquipInfo(Piece("a", 20811).Add("devourStage", 1).Add("devourProgress", 18));
        // The 99 fragments of 25831 and of the plain sword must not count. One 25812 is too
        // little, and a single 25711 completes the need.
        Push(NetCall.ON_BAG_ADD, (25812, 1), (25831, 99), (SwordFragment, 99));
        Assert.False(Gear.CanDevourNextLevel(piece));
        Push(NetCall.ON_BAG_ADD, (25711, 1));
        Assert.True(Gear.CanDevourNextLevel(piece));
        // At stage 9 the answer is no, whatever the bag holds.
        Assert.False(Gear.CanDevourNextLevel(new(Piece("b", 20811).Add("devourStage", 9))));
    }

    [Fact]
    public void NothingOfTheFormerItemShinesThrough()
    {
        // One icon is loaded with every kind of mark and then reused, the other never had any.
        // After the same Init they must look alike.
        var (used, fresh) = (KnapsackItemCtr.Create(Interface.EnsureRoot()), KnapsackItemCtr.Create(Interface.EnsureRoot()));
        used.Init(new EquipInfo(Piece("a", Sword, level: 7, star: 3)), scale: .5f);
        Assert.Equal("Lv.7", used.Count);
        (used.Grey, used.Selected, used.Red) = (true, true, true);
        used.SetNameLab();
        used.SetMaskStatus(true);
        used.SetMaybeEff(true);
        used.SetQualityEffect(true);
        used.SetRecommendState(true);
        foreach (var item in (int[])[7003, Whetstone])
        {
            used.Init(item, 1);
            fresh.Init(item, 1);
            Assert.Equal(LookOf(fresh), LookOf(used));
            // LookOf covers neither the uuid nor the scale, so the piece's "a" and .5 are checked
            // here.
            Assert.Equal(("", Vector3.One), (used.ItemUuid, used.Transform.LocalScale));
        }
    }

    /// <summary>
    /// Enough stock has no colour. When short, showIsEnough decides whether the red covers only the
    /// owned number or the whole text, and without showOwnNum only the price is written.
    /// </summary>
    [Theory]
    [InlineData(8, false, true, "8/5")]
    [InlineData(3, false, true, "[ff0000]3[-]/5")]
    [InlineData(3, true, true, "[ff0000]3/5[-]")]
    [InlineData(3, true, false, "[ff0000]5[-]")]
    public void APriceShowsWhatIsShort(int owned, bool showIsEnough, bool showOwnNum, string text)
    {
        Push(NetCall.ON_BAG_ADD, (Whetstone, owned));
        var icon = KnapsackItemCtr.Create(Interface.EnsureRoot());
        icon.Init(Cost(Whetstone, 5), showIsEnough, showOwnNum);
        Assert.Equal(text, icon.Count);
    }

    [Fact]
    public void ACounterFollowsOnlyTheItemThatItShowsNow()
    {
        var counter = ConsumablesCtrl.Create(Interface.EnsureRoot(), KnapsackType.Coin);
        Push(NetCall.ON_BAG_ADD, (KnapsackType.Coin, 7));
        Assert.Equal(("7", true), (counter.Amount, counter.ShowsMore));
        counter.SetInfo(KnapsackType.SocietyCoin);
        // The coins come last, so a counter still listening to them would end up showing them
        // instead of 3.
        Push(NetCall.ON_BAG_ADD, (KnapsackType.SocietyCoin, 3), (KnapsackType.Coin, 7));
        Assert.Equal(("3", false), (counter.Amount, counter.ShowsMore));
    }

    private static void Push(int command, params (int Item, int Count)[] changes)
    {
        // The message holds a list of commands, each with its own list of type and num records;
        // one call sends one command.
        var records = JsonValue.Array(changes.Select(change => new JsonValue { ["type"] = change.Item, ["num"] = change.Count }));
        Bag.OnBagInfoChange(new() { ["data"] = JsonValue.Array(new JsonValue { ["cmd"] = command, ["data"] = records }) });
    }

    private static JsonValue Piece(string uuid, int equipId, int level = 1, int star = 0, int userId = 0) =>
        new() { ["id"] = uuid, ["equipId"] = equipId, ["level"] = level, ["star"] = star, ["userId"] = userId };

    private static CostInfo Cost(int item, int count) => new() { Type = item, Num = count };

    private static IEnumerable<int> IdsOf(BagType page) => Bag.GetSortedItems(page).Select(item => item.id);

    /// <summary>
    /// Only active direct children are compared, so a hidden leftover does not matter. Parts
    /// without a Sprite count by name alone.
    /// </summary>
    private static IEnumerable<(string, string?, bool?)> LookOf(KnapsackItemCtr icon) =>
        icon.Object.Children.Where(part => part.Active)
            .Select(part => (part.Name, part.Get<Sprite>()?.SpriteName, part.Get<Sprite>()?.Grey));
}
