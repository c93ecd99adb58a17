/*
 * Drives the hero roster and the lord's screens for talents, lord power and the stamina station by
 * clicking, and reads results from the texts shown and from the client's managers. Each test
 * enters the game with console lines for its starting state, opens a screen and returns to it with
 * CloseDownTo once other windows have covered it. Press clicks a chain of buttons, each after the
 * screen has settled from the one before. Some tests change the player while a screen is open, to
 * see that it follows.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Lord;

/// <summary>The roster and the lord's screens as a player uses them.</summary>
public sealed class LordScreenTests : IDisposable
{
    private const int Joss = 70018, Tamsin = 70017;

    private readonly TestGame game = new();

    private static KnapsackManager Bag => KnapsackManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheLordSaysWhenHeCanLearnUntilHeCan()
    {
        game.Enter(before: "level 5");
        MainHeroCtrl.Create();
        game.Settle();
        Assert.True(game.Player.Sees("From level 9 on"));
        game.CloseDownTo<MainCtrl>();
        game.Console("level 9");
        // Clears away any window that the new level has brought up before the lord's screen is
        // opened afresh.
        game.CloseDownTo<MainCtrl>();
        MainHeroCtrl.Create();
        game.Settle();
        Assert.False(game.Player.Sees("From level 9 on"));
    }

    [Fact]
    public void TheRosterPutsRecruitsFirstAndLeadsToEveryHero()
    {
        game.Enter(false, "give 7017 80", "give 7013 1");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Hero);
        var roster = UIManager.Find<HeroListPanelCtrl>()!;
        // The 80 pieces are enough to recruit Tamsin, who therefore stands before Joss. The single
        // 7013 adds no third row.
        Assert.Equal([Tamsin, Joss], roster.heroEndList.Select(row => row.Id));
        // Pressing a hero who can be recruited recruits her, and the count of owned heroes rises
        // to 2.
        Press($"{Tamsin}");
        game.CloseDownTo<HeroListPanelCtrl>();
        Assert.True(HeroManager.Instance.IsOwnHero(Tamsin));
        Assert.StartsWith("2/", game.Player.Text("ownNumLab/value"));

        Press($"{Joss}/ownedContent/rune1");
        Assert.Equal(Joss, UIManager.Find<HeroDetailPanelCtrl>()!.mInfo!.heroId);
        Assert.True(game.Player.Sees("Grade 0"));
        game.CloseDownTo<HeroListPanelCtrl>();
        Press("camps/1");
        Assert.Empty(roster.heroEndList);
    }

    /// <summary>Whoever looks through his heroes goes on where he was, and not at the dot.</summary>
    [Fact]
    public void TheRosterStaysWithTheHeroWhomThePlayerHasVisited()
    {
        game.Enter(true);
        var roster = HeroListPanelCtrl.Create();
        var last = roster.heroEndList[^1].Id;
        // The last row is brought into view once only. The second press below works without
        // scrolling, because the roster has stayed where the first visit left it.
        roster.RefreshItemPostion(last);
        Press($"{last}");
        game.CloseDownTo<HeroListPanelCtrl>();
        Press($"{last}");
        Assert.Equal(last, UIManager.Find<HeroDetailPanelCtrl>()!.mInfo!.heroId);
    }

    [Fact]
    public void ATalentIsRaisedWithConvertedEmblemsAndThenReset()
    {
        game.Enter(false, "level 10", "give 65011 8", "give 10001 5000");
        MainHeroCtrl.Create();
        Press("badgeBtn", "emblemGird/0", "synthesis/maxBtn", "synthesis/makeBtn");
        // Three emblems make one of the next grade, so the most that 8 allow is two, with two left
        // over.
        Assert.Equal((2, 2), (Bag.GetItemNum(65011), Bag.GetItemNum(65012)));
        Assert.True(game.Player.Sees("Choose an emblem above."));

        // Each press of the make button converts one emblem, so two presses turn the remaining two
        // 65011 into two 65021.
        Press("tabBtns/convert", "emblemGird/0", "itemGrid/1", "change/result", "itemGrid/0", "change/makeBtn", "change/makeBtn");
        Assert.Equal((0, 2), (Bag.GetItemNum(65011), Bag.GetItemNum(65021)));
        game.CloseDownTo<MainHeroCtrl>();

        Press("skillGrid/1/131", "upLevelBtn");
        game.CloseDownTo<MainHeroCtrl>();
        Assert.Equal("1/10", game.Player.Text("131/levelLab"));
        Press("talentsBtn", "resetPointBtn", "CostConfirmDlg/confirmBtn");
        game.CloseDownTo<MainHeroCtrl>();
        // The talent cost one 65021, and the reset puts it back, so there are two again.
        Assert.Equal(("0/10", 2), (game.Player.Text("131/levelLab"), Bag.GetItemNum(65021)));
    }

    /// <summary>
    /// The emblems are in the bag from the start, so the level alone decides whether a dot appears,
    /// and the open screen must show it by itself.
    /// </summary>
    [Fact]
    public void ATalentShowsADotOnlyOnceTalentsAreOpen()
    {
        game.Enter(false, "level 8", "give 65011 8");
        var screen = MainHeroCtrl.Create();
        game.Settle();
        Assert.DoesNotContain(screen.Object.All<MainHeroSkillItem>(), talent => talent.Red);

        game.Console("level 9");
        game.Settle();
        Assert.Contains(screen.Object.All<MainHeroSkillItem>(), talent => talent.Red);
    }

    [Fact]
    public void ABreakWithoutAResultCountsAsFailedAndCanBeTriedAgain()
    {
        game.Enter(false, "level 45", "lordPower 1 9", "give 10001 2000000");
        LordPowerCtrl.Create();
        game.Settle();
        var cost = LordPowerManager.Instance.NextQuality!.SurmountCost[0].Num;
        Assert.Equal((true, $"{cost:N0}"), (game.Player.Sees("Needs all stars"), game.Player.Text("breakBtn/price")));
        Press("breakBtn");
        // With a star missing, the button must not even send a request, so the server has heard
        // none.
        Assert.Empty(game.Server.Faults.Heard(ON_LORD_POWER_BREAK));
        var (coins, price) = (Bag.GetItemNum(10001), game.Player.Text("oneKeyBtn/price"));
        Press("oneKeyBtn");
        Assert.Equal(price, $"{coins - Bag.GetItemNum(10001):N0}");
        Assert.False(game.Player.Sees("Needs all stars"));

        // Status 0 without any result in the answer is to be read as a failed try, not as an error
        // or a success.
        game.Server.Faults.AnswerWithStatus(ON_LORD_POWER_BREAK, 0);
        Press("breakBtn");
        Assert.True(game.Player.Sees("Breakthrough failed."));
        // A break succeeds by chance, so a few tries are allowed, and they end as soon as the
        // quality has changed.
        for (var tries = 0; tries < 3 && LordPowerManager.Instance.powerQuality == 1; tries++)
            Press("breakBtn");
        Assert.Equal("Common Lord Power", game.Player.Text("currQuality"));
    }

    [Fact]
    public void StaminaIsTakenOutOfTheStationAndTheStationRaised()
    {
        game.Enter(false, "wait 9000000");
        var stamina = Bag.GetItemNum(10010);
        PowerRepertoryPanel.OnCreate();
        Press("PowerRepertoryPanel/maxBtn", "amount/less", "takeBtn");
        game.CloseDownTo<PowerRepertoryPanel>();
        // The full station holds 60. One less than the most is taken, so 59 arrive and 1 stays
        // behind. Raising the station then doubles its room to 120 and keeps that 1.
        Assert.Equal((stamina + 59, "1/1"), (Bag.GetItemNum(10010), game.Player.Text("amount/number")));
        Press("levelUpBtn", "PowerRepertoryLevelUp/levelUpBtn");
        game.CloseDownTo<PowerRepertoryPanel>();
        Assert.Equal("1/120", game.Player.Text("stored/caption"));
    }

    [Fact]
    public void APriceThatWasTooDearFollowsTheCoins()
    {
        game.Enter(false, "level 60");
        var screen = LordPowerCtrl.Create();
        game.Settle();
        // ToList fixes the choice now. A query left open would be filtered again after the coins
        // arrive, come out empty and prove nothing.
        var dear = screen.Object.All<PriceButton>().Where(button => button.TooDear).ToList();
        Assert.NotEmpty(dear);
        game.Console("give 10001 1000000");
        game.Settle();
        Assert.DoesNotContain(dear, button => button.TooDear);
    }

    [Fact]
    public void EverySkillTextIsFilledIn()
    {
        game.Enter();
        var texts = from quality in Enumerable.Range(1, 5)
                    from type in Enumerable.Range(0, 2)
                    from star in Enumerable.Range(0, 12)
                    select LordPowerManager.Instance.GetPowerSkillDesc(quality, type, star);
        var talents = PlayerManager.Instance.GetPlayerTalentLevelDic().Values.SelectMany(levels => levels.Values);
        // Looks for what an unfilled text would leave behind: a #, a brace, an underscore or six
        // digits in a row.
        Assert.All(texts.Concat(talents.Select(LordTalent.EffectOf)), text => Assert.DoesNotMatch(@"[#{_]|\d{6}", text));

        var twoBuffs = new SkillLevelEntity { BuffId = { 15102, 15201, 7 } };
        // A placeholder that can't be filled, here #A1#, stays in the text as it is and does no
        // other harm.
        Assert.Equal("5.5% 8 6% 100% #A1#", LordPowerManager.CutString("#A# #T# #D0# #C0# #A1#", twoBuffs));
    }

    /// <summary>
    /// Settles before each click, so a button may lie in a window that the previous one opened.
    /// After the last click only the replies are awaited, so a caller may need to settle once more.
    /// </summary>
    private void Press(params string[] buttons)
    {
        foreach (var button in buttons)
        {
            game.Settle();
            game.Player.Click(button);
            game.AwaitReplies();
        }
    }
}
