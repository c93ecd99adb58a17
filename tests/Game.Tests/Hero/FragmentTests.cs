/*
 * Tests the panel where spare fragments become old coins and old coins become fragments, then the
 * hero preview and the comments. Choosing a heap asks for a number and changes what the panel
 * offers, but the bag stays as it is until the decompose button is pressed. Buying goes through a
 * second dialog, and the server checks the limit again by itself. Offered reads the icons on
 * screen, so several tests compare what is shown with what KnapsackManager holds.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Hero;

/// <summary>Fragments that are broken down and exchanged for, and the book that leads there.</summary>
public sealed class FragmentTests : IDisposable
{
    private const int OldCoins = 10009, Joss = 70018, JossFragment = 7018, PimFragment = 7006;

    private readonly TestGame game = new();

    private static int Coins => KnapsackManager.Instance.GetItemNum(OldCoins);

    public void Dispose() => game.Dispose();

    [Fact]
    public void AChosenHeapIsBrokenDownAndTheBagKeepsTheRest()
    {
        game.Enter(false, "level 50", $"give {PimFragment} 12");
        HeroExchangePanel.Create();
        game.Settle();
        // Both kinds are offered, the better one first.
        Assert.Equal([JossFragment, PimFragment], Offered());
        game.Press("endLess/1");
        game.Press("ComNumPanel/cancelBtn");
        Assert.False(Interface.Find("endLess/1")!.Get<KnapsackItemCtr>()!.Selected, "A question that was declined has left a mark.");
        game.Press("endLess/1");
        // Five of twelve are chosen: the icon goes down to 7 while the bag still has all 12.
        game.Player.Type("ComNumPanel/count/typed", "5");
        game.Press("ComNumPanel/buyBtn");
        Assert.Equal("7", game.Player.Text("endLess/1/count"));
        Assert.Equal(12, KnapsackManager.Instance.GetItemNum(PimFragment));

        var before = Coins;
        game.Press("decomposeBtn");
        // Five fragments bring ten coins, two for each, and now the bag is down to 7 as well.
        Assert.Equal((before + 10, 7), (Coins, KnapsackManager.Instance.GetItemNum(PimFragment)));
        game.CloseDownTo<HeroExchangePanel>();
        // The choice is used up, so there is nothing to break down and the button is grey.
        Assert.True(Interface.Find("decomposeBtn")!.Get<Button>()!.Grey);
    }

    [Fact]
    public void NothingIsAddedToEightChosenKinds()
    {
        // Fragments 7001 to 7008, twelve of each, come on top of the Joss fragments that the
        // player starts with, so there are more kinds than the eight that may be chosen.
        game.Enter(false, ["level 50", .. Enumerable.Range(7001, 8).Select(fragment => $"give {fragment} 12")]);
        HeroExchangePanel.Create();
        game.Settle();
        game.Press("endLess/0");
        game.Player.Type("ComNumPanel/count/typed", "5");
        game.Press("ComNumPanel/buyBtn");
        game.Press("oneKeyAddBtn");
        Assert.True(Interface.Find("oneKeyAddBtn")!.Get<Button>()!.Grey);
        // With eight kinds chosen, a press on a heap must not even ask how many.
        game.Press("endLess/0");
        Assert.Null(UIManager.Find<ConfirmNumDlg>());
    }

    /// <summary>What is left of a chosen heap has been left on purpose.</summary>
    [Fact]
    public void QuickAddLeavesTheRestOfAChosenHeap()
    {
        game.Enter(false, "level 50", $"give {PimFragment} 12");
        HeroExchangePanel.Create();
        game.Settle();
        game.Press("endLess/1");
        game.Player.Type("ComNumPanel/count/typed", "5");
        game.Press("ComNumPanel/buyBtn");
        game.Press("oneKeyAddBtn");
        // The untouched Joss heap was taken whole, while the seven left of the other heap are
        // still offered.
        Assert.Equal([PimFragment], Offered());
    }

    [Fact]
    public void OldCoinsBuyFragmentsOfOwnHeroesUpToALimit()
    {
        game.Enter(false, "level 50");
        HeroExchangePanel.Create(1);
        game.Settle();
        Assert.True(Interface.Find("exchange/endLess/0/button")!.Get<PriceButton>()!.Grey);
        game.Console($"give {OldCoins} 9000");
        game.Settle();
        var before = Coins;
        game.Player.Click("exchange/endLess/0/button");
        game.Settle();
        game.Press("BuyTipPanel/buyBtn");
        game.CloseDownTo<HeroExchangePanel>();
        // One fragment costs 16 coins and counts once towards the limit.
        Assert.Equal((before - 16, 1), (Coins, CallAltarManager.Instance.GetExchangeCount(JossFragment)));
        Assert.Equal("Exchanges left: 199", game.Player.Text("exchange/endLess/0/limitLab"));
        // One of 200 is used, so 200 more would make 201. At 16 coins each they would cost 3,200,
        // which the player has, so the refusal is due to the limit and not to the price.
        Assert.NotEqual(0, game.Ask(HERO_FRAGMENT_DECOMPOSE_EXCHANGE, new() { ["type"] = JossFragment, ["num"] = 200 }).GetInt("sc"));
        // Even a single fragment is refused here, since its hero is not one of the player's own.
        Assert.NotEqual(0, game.Ask(HERO_FRAGMENT_DECOMPOSE_EXCHANGE, new() { ["type"] = PimFragment, ["num"] = 1 }).GetInt("sc"));
    }

    /// <summary>Somebody joins while the player is asked how many.</summary>
    [Fact]
    public void ThePlayerGetsFragmentsOfTheHeroWhomHeHasChosen()
    {
        game.Enter(false, "level 50", $"give {OldCoins} 9000");
        HeroExchangePanel.Create(1);
        game.Settle();
        game.Player.Click("exchange/endLess/0/button");
        game.Settle();
        // The newcomer may change the order of the offers behind the open question. A purchase
        // that looked up the row again by its place could then buy the wrong fragments.
        game.Console("give 70027 1");
        game.AwaitReplies();
        // Closes whatever the arrival has opened above the question, but leaves the question
        // itself.
        game.CloseDownTo<BuyTipCtrl>();
        game.Press("BuyTipPanel/buyBtn");
        Assert.Equal(1, CallAltarManager.Instance.GetExchangeCount(JossFragment));
    }

    [Fact]
    public void ThePortraitsStayWhereTheyWereScrolledTo()
    {
        game.Enter();
        CallAltarHeroPreviewCtrl.Create();
        game.Settle();
        var strip = Interface.Find("strip")!.Get<UIEndlessList>()!.ScrollView;
        strip.SetAmount(1, 0);
        var place = strip.Panel.ClipOffset;
        // Makes sure the strip has really moved; otherwise the comparison at the end would hold
        // for a strip that had never been scrolled.
        Assert.NotEqual(default, place);

        game.Press("discussBtn");
        game.CloseDownTo<CallAltarHeroPreviewCtrl>();

        Assert.Equal(place, strip.Panel.ClipOffset);
    }

    [Fact]
    public void WhatIsSaidOfAHeroIsReadLikedAndAnswered()
    {
        game.Enter();
        HeroCommentCtr.Create(Joss);
        game.AwaitReplies();
        game.Settle();
        var row = HeroManager.Instance.GetHeroConfigById(Joss)!;
        Assert.Equal([row.SkillAbility, row.AttackAbility, row.LiveAbility],
            Interface.Find("ratings")!.All<Progress>().Select(bar => int.Parse(bar.Text)));
        Assert.Equal("Story, Lost Cloister, Team battles", game.Player.Text("ratings/uses"));

        var likes = game.Player.Text("commetLess/0/likeBtn/caption");
        game.Press("commetLess/0/likeBtn");
        // A second press by the same player must not count, so the caption rises by one in all.
        game.Press("commetLess/0/likeBtn");
        Assert.Equal($"{int.Parse(likes) + 1}", game.Player.Text("commetLess/0/likeBtn/caption"));

        // The colour tag has to appear as typed and not colour the text.
        game.Player.Type("commetMsg", "[ff0000]He has my gate.");
        game.Press("commetBtn");
        Assert.True(game.Player.Sees("[ff0000]He has my gate."));
        Assert.Equal("", Interface.Find("commetMsg")!.Get<Field>()!.Value);
    }

    /// <summary>
    /// Gives the item types in the order of their icons. Cells whose type is not above zero are
    /// skipped, since they hold no item.
    /// </summary>
    private static IEnumerable<int> Offered() =>
        Interface.Find("endLess")!.All<KnapsackItemCtr>().Where(icon => icon.itemType > 0).Select(icon => icon.itemType);
}
