/*
 * Plays the bag window as a player would, by clicks on named parts, with a server behind it. Most
 * tests go through Open, which enters the game with prepared items and shows the bag at one of
 * them. A use is complete only after its reply has come and the reward tip is gone, which
 * CloseRewards sees to before the next click. Results are read from both the bag's data and the
 * texts on screen.
 */
namespace Sixways.Game.Tests.Items;

public sealed class BagWindowTests : IDisposable
{
    private const string Window = "KnapsackController", Details = Window + "/details";
    private const int Lunch = 60001, Letter = 62001;

    private readonly TestGame game = new();

    private static KnapsackManager Bag => KnapsackManager.Instance;

    private TestPlayer Player => game.Player;

    public void Dispose() => game.Dispose();

    [Fact]
    public void TwoPressesUseOnceAndAStackThatIsGonePassesTheChoiceOn()
    {
        game.Enter(before: $"give {Lunch} 3");
        var stamina = Bag.GetItemNum(KnapsackType.Power);
        Player.Click("MainMenuPanel/KnapsackBtn");
        Assert.False(Bag.IsBagRed());
        Assert.Equal("Small Lunch", Player.Text($"{Details}/nameLab"));
        // The reply is held back until answer() is called, so the second press falls while the
        // first request is still on its way.
        var answer = game.Server.Faults.AnswerLate(NetProtocol.ON_KNAPSACK_GET);
        Player.Click($"{Details}/itemTips/stepper/more");
        Player.Click($"{Details}/itemTips/useBtn");
        Player.Click($"{Details}/itemTips/useAllBtn");
        answer();
        CloseRewards();
        // The stepper stood at 2, so 3 - 2 = 1 lunch is left and stamina rose by 2 * 60. Had
        // useAllBtn counted as well, none would remain.
        Assert.Equal((1, $"{stamina + 120}/100"), (Bag.GetItemNum(Lunch), Player.Text($"{Window}/10010/amount")));

        // The last one is used by the one button that is left.
        Player.Click($"{Details}/itemTips/useBtn");
        CloseRewards();
        // With its stack gone, the details move on to the first item in the sorted bag.
        Assert.Equal(GameUtil.GetItemNameById(Bag.GetSortedItems(BagType.All)[0].id), Player.Text($"{Details}/nameLab"));
        Assert.Null(Bag.GetItem(Lunch));
    }

    [Fact]
    public void ABoxGivesWhatWasChosenAndEachAsksAnew()
    {
        Open(Letter, $"give {Letter} 2", "give 62002 1");
        Player.Click($"{Details}/choices/1");
        Assert.Contains(GameUtil.GetItemDesById(7002), Player.Texts($"{Details}/chooseTips"));
        Player.Click($"{Details}/chooseTips/useBtn");
        CloseRewards();
        // Choice 1 yields ten of 7002 and costs one of the two letters.
        Assert.Equal((1, 10), (Bag.GetItemNum(Letter), Bag.GetItemNum(7002)));

        // What comes meanwhile takes no choice away.
        Player.Click($"{Details}/chooseTips/useBtn");
        Assert.True(Player.Sees(LanguageTool.GetText("knapsack_choose_no_id")));
        Player.Click($"{Details}/choices/0");
        game.Console("give 10001 1");
        game.Settle();
        Assert.Contains(GameUtil.GetItemDesById(7001), Player.Texts($"{Details}/chooseTips"));

        // A press in the list, unlike a change of the bag, drops the choice, so the use button
        // takes no letter.
        Player.Click($"{Window}/list/0");
        Player.Click($"{Details}/chooseTips/useBtn");
        Assert.Equal(1, Bag.GetItemNum(Letter));
    }

    /// <summary>
    /// 25 fragments at ten each make 2 swords with 5 left; 7 runes at three each make 2 with 1
    /// left. The stepper starts at 1, and three presses must stop at 2 instead of reaching 4.
    /// </summary>
    [Theory]
    [InlineData(25111, 25, 20111, 5)]
    [InlineData(31011, 7, 31012, 1)]
    public void FragmentsAndRunesMakeAsManyAsTheyCover(int item, int owned, int result, int left)
    {
        Open(item, $"give {item} {owned}");
        for (var step = 0; step < 3; step++)
            Player.Click($"{Details}/synthesisTips/stepper/more");
        Player.Click($"{Details}/synthesisTips/useBtn");
        CloseRewards();
        // Gear lies in the bag piece by piece, while runes share one entry with a count.
        var made = Bag.GetItem(BagType.All).Where(thing => thing.id == result).Sum(thing => thing.isEquip ? 1 : thing.num);
        Assert.Equal((left, 2), (Bag.GetItemNum(item), made));
        // What is left does not cover even one more, so the press names the missing item.
        Player.Click($"{Details}/synthesisTips/useBtn");
        Assert.True(Player.Sees($"{GameUtil.GetItemNameById(item)}: "));
    }

    [Fact]
    public void AWornPieceLeavesTheBagAndTakesItsWearersMastery()
    {
        Open(20111, "level 40", "give 20111 1", "grade 70018 6");
        var sword = EquipManager.Instance.GetAllEquipInfo()[0];
        Player.Click($"{Window}/tabs/gear");
        // The piece is put on past the window, which must notice the change by itself and show an
        // empty page.
        EquipManager.Instance.WearEquip(70018, sword.uuid);
        game.AwaitReplies();
        game.Settle();
        Assert.True(Player.Sees(LanguageTool.GetText("knapsack_none")));
        // The base attack of 14 gains 4 percent from the wearer's mastery.
        Assert.Equal(14 * 1.04, sword.GetAttrDicByType(BaseEntity.Types.AttributeType.Attack), 3);
    }

    [Fact]
    public void WhoeverComesBackFromWearingAPieceFindsTheNextOneReady()
    {
        Open(20111, "level 40", "give 20111 2", "grade 70018 6");
        Player.Click($"{Window}/tabs/gear");
        Player.Click($"{Details}/equipTips/wearBtn");
        game.AwaitReplies();
        // The first of the two swords is put on while another screen lies over the bag; on return
        // the details must offer the second, not the worn one.
        EquipManager.Instance.WearEquip(70018, EquipManager.Instance.GetAllEquipInfo()[0].uuid);
        game.AwaitReplies();
        game.CloseDownTo<KnapsackController>();
        game.Settle();
        Player.MoveTo(new(40, 40));
        Player.Click($"{Details}/equipTips/wearBtn");
        Assert.IsNotType<KnapsackController>(UIManager.GetInstance().PeakUIComponent());
    }

    [Fact]
    public void TheCountdownCatchesUpAtOnceAndHoldingIsNoClick()
    {
        Open(0, "give 10010 -20");
        var interval = GlobalConfig.Instance.autoRecoverSpeedInfo_10010;
        // The next recovery is set a thousand intervals into the past, less 10. One Tick must skip
        // them all: the next point is 10 away, and of the 20 missing points the other 19 take one
        // interval each.
        PlayerInfo.Instance.nextRecoverPpTime = ServerClock.Now + 10 - 1000 * interval;
        Assert.Equal((10, 10 + 19 * interval), StaminaCountdown.Tick());
        Player.Press($"{Window}/10010/more");
        game.App.Until(() => Player.Sees(LanguageTool.GetText("total_recover_pp_time")));
        // Releasing after the hint has appeared must not open the panel; a short click does.
        Player.Release();
        Assert.Null(UIManager.Find<PowerPublicPanel>());
        Player.Click($"{Window}/10010/more");
        Assert.NotNull(UIManager.Find<PowerPublicPanel>());
    }

    [Fact]
    public void AShortageOfStaminaOffersMoreUntilTheDaysPurchasesAreUsed()
    {
        Open(0, "give 10000 9000");
        var (before, purchases) = (Bag.GetItemNum(KnapsackType.Power), Bag.StaminaPurchasesLeft);
        // This runs once more than there are purchases left. The extra round must end in the
        // message and bring no stamina, so the total below counts only the allowed ones.
        for (var offer = 0; offer <= purchases; offer++)
        {
            Assert.False(Bag.IsCostEnough([new() { Type = KnapsackType.Power, Num = 9999 }], offerStamina: true));
            game.Settle();
            Player.Click("CostConfirmDlg/confirmBtn");
            game.AwaitReplies();
        }
        Assert.True(Player.Sees(LanguageTool.GetText("today_buy_pp_count_no_enough")));
        Assert.Equal(before + purchases * StaminaPurchase.Amount(GlobalConfig.Instance), Bag.GetItemNum(KnapsackType.Power));
    }

    [Theory]
    [InlineData(7018, "Upgrade")]
    [InlineData(7003, "View Hero")]
    [InlineData(KnapsackType.Sweep, "Go")]
    public void WhatIsNotUsedInTheBagLeadsToItsScreen(int item, string caption)
    {
        Open(item, "level 30", "pass 3 1", $"give {item} 1");
        Assert.Equal(caption, Player.Text($"{Details}/gotoBtn"));
        Player.Click($"{Details}/gotoBtn");
        Assert.IsNotType<KnapsackController>(UIManager.GetInstance().PeakUIComponent());
    }

    [Fact]
    public void ANewcomersBagHasEveryPageAndAFragmentShowsItsHeroInTheBook()
    {
        Open(7003, "give 7003 1");
        // These pages have to be there even though the bag holds nothing but a hero's fragment.
        Assert.All([7, 8, 10], page => Assert.True(Player.Sees(LanguageTool.GetText($"knapsack_page_{page}"))));
        Player.Click($"{Details}/gotoBtn");
        Assert.NotNull(UIManager.Find<CallAltarHeroPreviewCtrl>());
    }

    private void Open(int itemId, params string[] before)
    {
        game.Enter(advanced: false, before);
        // An itemId of 0 is passed by tests that do not care which item is shown.
        KnapsackController.Create(BagType.All, itemId);
        game.Settle();
    }

    private void CloseRewards()
    {
        // The rewards come with the reply, so waiting has to come first. A tip left open would lie
        // over the window for later clicks.
        game.AwaitReplies();
        game.TakeRewards();
        Assert.Null(UIManager.Find<RewardTip>());
    }
}
