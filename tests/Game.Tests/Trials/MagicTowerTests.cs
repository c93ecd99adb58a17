/*
 * Plays the magic tower through a whole running game: climbing, blessings paid with stars, chests,
 * resets and sweeps. The constructor enters the game, strengthens the player's record, sets a
 * line-up and opens the tower's page, in that order. Some tests climb by fighting; others write a
 * wanted state into magicTowerInfo with game.Change and look at what the page then offers. The
 * private helpers press a button and wait for the server's answer, so that MagicTowerManager and
 * the open window can be read right after them.
 */
namespace Sixways.Game.Tests.Trials;

public sealed class MagicTowerTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly CampDriver camp;

    public MagicTowerTests()
    {
        game.Enter(advanced: true);
        // Large bonuses are put into the player's record, so that the line-up can win the hardest
        // fights of the ten-storey climb.
        game.Change(player => player[new LocalServer.Section("magicTowerInfo", "{}")]["buffProp"] = JsonValue.Array(
            new JsonValue { ["attr"] = 101, ["value"] = 2000 }, new JsonValue { ["attr"] = 102, ["value"] = 2000 },
            new JsonValue { ["attr"] = 3, ["value"] = 90_000 }));
        camp = new CampDriver(game).LineUp(PvpPlayId.MagicTower);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.MagicTower);
        game.Settle();
    }

    private static MagicTowerManager Tower => MagicTowerManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void AWayToOneOfTheTowersStoresLeadsThere()
    {
        GotoFucManager.Instance.GotoFunctionOfId(WndType.MagicTower, (int)StoreType.MagicTowerShopTab3);
        game.Settle();
        var stores = UIManager.Find<StoreCtrl>()!.Object.Below<SubTabs>()!;
        // The name of the chosen tab is compared with its text from the language table, so the
        // test does not depend on where the tab stands.
        Assert.Equal(LanguageTool.GetText("magic_tower_shop_8"), stores[stores.Index].Text);
    }

    [Fact]
    public void TenStoreysAreClimbedWithBlessingsAndBoxesAndSweptAfterAReset()
    {
        while (Tower.curStorey <= 10)
        {
            // Kept before the fight, because a victory moves curStorey on; the checks and the
            // helpers below need the storey just won.
            var storey = Tower.curStorey;
            game.Press("MagicTowerPanel/battleBtn");
            Assert.True(camp.Fight<MagicTowerPanelCtrl>("MagicTowerDifficulty/3/challengeBtn"), $"Lost on storey {storey}.");
            Assert.Equal((storey + 1, 3), (Tower.curStorey, Tower.StarsOf(storey)));
            // Blessings come after storeys 3, 6 and 9, chests after 5 and 10. Both hold up the
            // next fight, so they are dealt with before the loop goes on.
            if (storey % 3 == 0)
                TakeBlessing();
            if (storey % 5 == 0)
                TakeChest(storey);
        }
        // Ten storeys with three stars bring 30. At least 9 must have been spent on the three
        // blessings, which leaves 21 at most.
        Assert.InRange(Tower.stars, 0, 21);

        Press("MagicTowerPanel/resetBtn");
        Assert.Equal((1, 0), (Tower.curStorey, Tower.stars));
        // The reset also takes the blessings away: eight values remain, and they are 0.
        Assert.Equal(Enumerable.Repeat(0f, 8), Tower.Blessings.Values);
        Press("MagicTowerPanel/sweepBtn");
        game.TakeRewards();
        // The choice appears only after the rewards are closed, so the test runs on until the
        // window is there.
        game.App.Until(() => UIManager.Find<MTSweepSelectAttrCtrl>() is not null);
        // The sweep repeats ten storeys at once: storey 11 is next, the full 30 stars are back,
        // and the three blessings wait to be chosen together.
        Assert.Equal((11, 30, 3), (Tower.curStorey, Tower.stars, Tower.chooseBuff.Count));

        // Of the three great ones that are chosen already, a small one takes the place of the first, and nothing that of the last.
        Press("MagicTowerSweepBuffPanel/selectGrid/0/small/ground");
        Press("MagicTowerSweepBuffPanel/selectGrid/2/great/ground");
        Press("MagicTowerSweepBuffPanel/sureBtn");
        // The small blessing costs 3 and the great one left in the middle 9; the last was given up
        // and costs nothing. That leaves 18 of the 30 stars.
        Assert.Equal((30 - 3 - 9, MagicTowerState.Challenge), (Tower.stars, Tower.status));
        Assert.IsType<MagicTowerPanelCtrl>(UIManager.GetInstance().PeakUIComponent());
    }

    /// <summary>Its sign below says so; the climb begins again without it.</summary>
    [Fact]
    public void AChestThatWasLeftBehindWaitsUntilItsStoreyIsPassedAgain()
    {
        game.Change(player =>
        {
            var tower = player[new LocalServer.Section("magicTowerInfo", "{}")];
            (tower["curStorey"], tower["maxStorey"], tower["fullStarStorey"]) = (6, 5, 5);
        });
        Assert.Equal(5, Tower.GetRewardBoxStorey());
        Press("MagicTowerPanel/resetBtn");
        // The reset puts the player back below storey 5, so its chest is out of reach. The sweep
        // passes the storey again and brings it back.
        Assert.Equal(0, Tower.GetRewardBoxStorey());
        Press("MagicTowerPanel/sweepBtn");
        Assert.Equal(5, Tower.GetRewardBoxStorey());
    }

    /// <summary>First what is known is swept, and then the climb can begin anew.</summary>
    [Theory]
    [InlineData(4, 3, 0, "sweepBtn")]
    [InlineData(4, 9, 0, "resetBtn"), InlineData(4, 9, 1, "sweepBtn")]
    [InlineData(0, 9, 0, "resetBtn"), InlineData(0, 9, 1, "sweepBtn")]
    public void TheSweepMakesWayForAResetWhileOneIsLeft(int fullStars, int storey, int resets, string shown)
    {
        game.Change(player =>
        {
            var tower = player[new LocalServer.Section("magicTowerInfo", "{}")];
            (tower["curStorey"], tower["maxStorey"], tower["fullStarStorey"]) = (storey, 8, fullStars);
            // Counts the resets already used: with 0 one is left, with 1 none.
            player[new LocalServer.Section("magicTowerResetCount", "0")] = resets;
        });
        game.Settle();
        // Exactly one of the two buttons may be visible. With four full storeys and the player on
        // 3 there is still something to sweep; on 9 a reset comes first, if one is left.
        Assert.All((string[])["sweepBtn", "resetBtn"],
            button => Assert.Equal(button == shown, Interface.Find($"MagicTowerPanel/{button}")!.Active));
    }

    /// <summary>The escape key puts them off. A floor that has won its third star since leads to known ones, which can be swept.</summary>
    [Fact]
    public void BonusesThatWerePutOffAreChosenBeforeASweep()
    {
        game.Change(player =>
        {
            var tower = player[new LocalServer.Section("magicTowerInfo", "{}")];
            (tower["curStorey"], tower["maxStorey"], tower["fullStarStorey"]) = (4, 6, 6);
            (tower["stars"], tower["status"]) = (9, (int)MagicTowerState.ChooseBuff);
            tower["chooseBuff"] = JsonValue.Array(
                new JsonValue { ["storey"] = 3, ["buffs"] = JsonValue.Array((int[])[1011, 1022, 33]) });
        });
        // Closes whatever lies over the tower's page, which puts the choice off without making it.
        game.CloseDownTo<MagicTowerPanelCtrl>();
        Press("MagicTowerPanel/sweepBtn");
        // The first press opens the pending choice instead of sweeping. Only after it is made does
        // the same button sweep.
        Assert.IsType<MagicTowerAttrSelectCtrl>(UIManager.GetInstance().PeakUIComponent());
        Press("MagicTowerAttrSelectPanel/1/sureBtn");
        Press("MagicTowerPanel/sweepBtn");
        // Six storeys are known with full stars, so the sweep leads from 4 to the one behind them,
        // 7.
        Assert.Equal(7, Tower.curStorey);
    }

    [Fact]
    public void TheHostsAreStrongerAtEachDifficultyAndWeakerByWhatTheGuildStudies()
    {
        var alone = Powers();
        // Sorting and dropping equal values must change nothing, so the strengths rise strictly in
        // the order of the table's rows.
        Assert.Equal(alone.Order().Distinct(), alone);
        Assert.Equal(0, game.Ask(NetProtocol.ON_SOCIETY_APPLY, new() { ["societyId"] = "way" }).GetInt("sc"));
        // Pairs each strength in the guild with the one from before, row by row. A host that
        // stayed equally strong would fail.
        Assert.All(Powers().Zip(alone), static power => Assert.True(power.First < power.Second));

        // Reads from the server at each call, so the second call sees the guild that was joined in
        // between. The rows are those of the first storey.
        List<long> Powers() => game.Server.Running.Read(player => player.Tables.Load<GameConfigMagicTower>().Root
            .Where(row => row.Storey == 1)
            .Select(row => LocalServer.MagicTower.HostOf(player, row).GetLong("battleSword")).ToList());
    }

    /// <summary>The next fight waits until it is taken.</summary>
    private void TakeChest(int storey)
    {
        Assert.Equal(storey, Tower.GetRewardBoxStorey());
        Assert.False(Interface.Find("MagicTowerPanel/battleBtn")!.Active);
        Press("MagicTowerPanel/RewardBtn");
        game.CloseDownTo<MagicTowerPanelCtrl>();
    }

    /// <summary>The next fight waits for the choice.</summary>
    private void TakeBlessing()
    {
        // With a choice pending, the battle button opens the blessings instead of the
        // difficulties. Afterwards the status must be back at Challenge, or the climb could not go
        // on.
        game.Press("MagicTowerPanel/battleBtn");
        Assert.IsType<MagicTowerAttrSelectCtrl>(UIManager.GetInstance().PeakUIComponent());
        Press("MagicTowerAttrSelectPanel/1/sureBtn");
        Assert.Equal(MagicTowerState.Challenge, Tower.status);
        Assert.IsType<MagicTowerPanelCtrl>(UIManager.GetInstance().PeakUIComponent());
    }

    /// <summary>
    /// Takes the whole path, since the buttons belong to several windows. Replies are awaited
    /// before settling, so that what they change is on the screen.
    /// </summary>
    private void Press(string button)
    {
        game.Press(button);
        game.AwaitReplies();
        game.Settle();
    }
}
