/*
 * Checks that two quick clicks at one point of the screen do the work of one, although the first
 * click has by then put another button, the next row or a new window under the pointer. A test
 * enters the game, prepares the player's state, opens a page and hands a button to DoubleClick;
 * then it reads the client's managers, or the page itself, to see that one step was taken and not
 * two. DoubleClick is also told the name of what must lie at that point before the second click,
 * so a test fails when the page no longer brings about the case it is meant for. State has to be
 * prepared before the page opens, and counts are taken before the clicks.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Ui;

/// <summary>What was clicked goes, and something else stands under the hand. A double click means the first alone.</summary>
public sealed class DoubleClickTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("okBtn")]
    [InlineData("noBtn")]
    public void ItAnswersOneWhoWantsToBeAFriend(string button)
    {
        game.Enter(true);
        game.Change(player =>
        {
            // Three ask, so that another row moves up to place 0 once the first is answered. With
            // a single one the second click would find no button there.
            foreach (var stranger in player.Turn.Cast.Take(3))
                Friends.Ask(player, stranger);
        });
        FriendController.Create(2);
        // The count must go from 3 to 2; a second answer would make it 1.
        AssertAnswersOne($"FriendWnd/endList/0/{button}", () => FriendManager.Instance.GetApplicants().Count);
    }

    [Theory]
    [InlineData("okBtn")]
    [InlineData("noBtn")]
    public void ItAnswersOneWhoWantsToJoinTheGuild(string button)
    {
        game.Enter(true);
        game.Change(player =>
        {
            var guild = LocalServer.Guild.Found(
                player.Turn, "lunch", new() { ["name"] = "Late Lunch", ["lord"] = player.Id, ["joinStatus"] = 1 });
            Membership.Enter(guild, player, SocietyDuty.Lord);
            // Whoever already has a guild is left out. Three applicants keep row 0 filled after
            // the first answer.
            foreach (var stranger in player.Turn.Cast.Where(stranger => LocalServer.Guild.Of(stranger) == null).Take(3))
                guild.Applicants[stranger.Id] = player.Now;
        });
        SocietyHallPanelCtrl.Create();
        // The tab is clicked only after the hall's data have come, and the count below reads Info
        // without a check for null.
        game.AwaitReplies();
        game.Player.Click("SocietyHallPanel/tabs/3");
        AssertAnswersOne($"administration/list/0/{button}", () => SocietyManager.Instance.Info!.ApplyInfo.Count);
    }

    /// <summary>The question has its "OK" where the button is that asks it.</summary>
    [Fact]
    public void ItAnswersNoQuestionThatItHasAsked()
    {
        game.Enter(true);
        game.Change(player =>
        {
            var guild = LocalServer.Guild.Found(player.Turn, "lunch", new() { ["name"] = "Late Lunch", ["lord"] = player.Id });
            Membership.Enter(guild, player, SocietyDuty.Lord);
            // The guild then has one member besides its lord, which the Single below relies on.
            Membership.Enter(guild, player.Turn.Cast.First(stranger => LocalServer.Guild.Of(stranger) == null));
        });
        SocietyHallPanelCtrl.Create();
        game.AwaitReplies();
        var member = SocietyManager.Instance.Info!.Members.Values.Single(member => member.Duty != SocietyDuty.Lord);
        SocietyMemberDlg.Create(member);
        game.Settle();
        // This press is a step of its own. Only the next one, on a dialog made anew, brings up the
        // question whose confirmBtn lies where upBtn was.
        game.Press("SocietyMemberDlg/upBtn");
        SocietyMemberDlg.Create(member);
        DoubleClick("SocietyMemberDlg/upBtn", "confirmBtn");
        // Had the second click confirmed the question, the player would no longer be the lord.
        Assert.Equal(SocietyDuty.Lord, SocietyManager.Instance.MyDuty);
    }

    [Fact]
    public void ItUsesUpOneKindOfPackage()
    {
        // Two kinds lie in the bag, two of each: when the sacks are used up, the rations are what
        // a second click could use.
        const int CoinSack = 61004, Ration = 61001;
        game.Enter(before: ["level 20", $"give {CoinSack} 2", $"give {Ration} 2"]);
        KnapsackController.Create(BagType.Other, CoinSack);
        DoubleClick("useAllBtn", "Veil");
        // Both sacks are gone after one click on useAllBtn, and both rations are still there.
        Assert.Equal((0, 2), (KnapsackManager.Instance.GetItemNum(CoinSack), KnapsackManager.Instance.GetItemNum(Ration)));
    }

    [Fact]
    public void ItTakesWhatALetterBringsAndLeavesTheLetter()
    {
        game.Enter(true);
        game.Change(player => Mailbox.Send(player, "Boots", "Two of them.", [new() { Type = KnapsackType.Coin, Num = 5 }]));
        MailController.Create();
        game.AwaitReplies();
        // Counted after the replies and not assumed to be 1, since the mailbox may hold other
        // letters as well.
        var letters = MailManager.Instance.GetMail().Count;
        DoubleClick("getBtn", "Veil");
        // The number of letters must not fall: taking the gift keeps the letter, and the second
        // click must not remove it.
        Assert.Equal(letters, MailManager.Instance.GetMail().Count);
    }

    [Fact]
    public void ItTakesOnePieceBackOutOfTheFurnace()
    {
        game.Enter(true);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Decompose);
        game.Settle();
        game.Player.Click("oneKeyAddBtn");
        // The pieces move up, so place "0" is filled again after the first click and has the same
        // name.
        DoubleClick("slots/0", "0");
        var furnace = UIManager.Find<SmithyPanelController>()!.Object.Below<SmithyDecomposeCtrl>()!;
        // One piece taken out of eight leaves 7 chosen; a second would leave 6.
        Assert.Equal(7, EquipManager.Instance.GetAllEquipInfo().Count(furnace.IsChosen));
    }

    [Fact]
    public void ItTakesOneRewardForTheBestRankInTheArena()
    {
        game.Enter(true, "arena 240");
        var arena = ArenaManager.Instance;
        ArenaRewardCtr.Create();
        game.Press("ArenaRewardPanel/pages/2");
        DoubleClick("ArenaRewardPanel/endLess/0/getBtn", "Veil");
        // Single fails on none as well as on two, so the reward must have been taken, and no other
        // band along with it.
        Assert.Single(arena.GetRankRewardListByType(RankType.historyTopRank), band => arena.IsRecivTopRankReward(band.Id));
    }

    [Fact]
    public void ItTakesOneGiftOfTheTokensBuyers()
    {
        const int Token = 1, Deluxe = 411;
        game.Enter(advanced: true, "day 30");
        // The purchase is written into the player's record before the page opens, since the test
        // needs gifts that are ready to be taken.
        game.Change(player => player[new Section("warTokenInfo", "{}")]["boughtItems"].Add(Deluxe));
        var tokens = WarTokenMgr.Instance;
        // Counts anew at each call, so that the same rule gives the number before the clicks and
        // the one after them.
        int Ready() => tokens.GetWelfareList(Token).Count(gift => tokens.StateOf(gift) == GiftState.Ready);
        var before = Ready();
        WarTokenTotalCtrl.Create(Token);
        DoubleClick("WarTokenTotalPanel/list/0/getBtn", "Veil");
        Assert.Equal(before - 1, Ready());
    }

    /// <summary>Whoever clicks a gift that he has, asks about it.</summary>
    [Fact]
    public void ItTakesAGiftAndAsksNothingAboutIt()
    {
        game.Enter(before: "level 12");
        // The value is set before the page opens, so that the first normal reward can be taken
        // when it is clicked.
        game.Change(player => player[new Section("warTokens", "[]")][0]["currValue"] = 360);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.WarToken);
        game.AwaitReplies();
        DoubleClick("rewardList/0/normal", "Veil");
        game.TakeRewards();
        var tokens = WarTokenMgr.Instance;
        Assert.Equal(GiftState.Taken, tokens.StateOf(tokens.GetWarTokenList(1, 1, WarTokenType.Normal)[0]));
        // With the rewards out of the way the page itself must be on top. A window about the gift,
        // opened by the second click, would lie over it.
        Assert.IsType<WarTokenCtrl>(UIManager.GetInstance().PeakUIComponent());
    }

    /// <summary>The next one takes its place.</summary>
    [Fact]
    public void ItPaysForOneEnvelope()
    {
        game.Enter(advanced: true);
        game.Change(player =>
        {
            // Two envelopes are needed: when the first is paid for, the other moves to its place
            // and could be paid for by the second click.
            foreach (var author in (string[])["Ann", "Bob"])
                RedEnvelopes.Leave(player.Turn, (author, 1), "The Boss", player.Now);
        });
        WorldBossRedBagCtr.Create();
        game.AwaitReplies();
        DoubleClick("WorldBossRedBag/diamondsBtn_1", "Veil");
        Assert.Single(WorldBossManager.Instance.GetWorldBossRedBagDic().Values, envelope => envelope.isOpen);
    }

    [Fact]
    public void ItPaysForOneLevelOfTheChargingStation()
    {
        // The diamonds are there so that a lack of them isn't what stops the second click.
        game.Enter(true, $"give {KnapsackType.Diamond} 5000");
        var station = PlayerPowerRepManager.Instance;
        // Read before the clicks, because the test compares with whatever level the station starts
        // from.
        var level = station.CurPowerPerLevel;
        PowerRepertoryLevelUpCtrl.OnCreate();
        DoubleClick("PowerRepertoryLevelUp/levelUpBtn", "levelUpBtn");
        Assert.Equal(level + 1, station.CurPowerPerLevel);
    }

    [Fact]
    public void ItPaysForOneLevelOfAMine()
    {
        game.Enter(advanced: true, "mine 1 2 4", $"give {KnapsackType.Coin} 9000");
        // The same object is read again at the end, so the progress has to arrive in it and not
        // only in a new one.
        var mine = MineManager.Instance.GetMyMine(MineManager.NormalArea)!;
        MineInfoPanelCtrl.Create(mine);
        DoubleClick("MineInfoPanel/fightBtn", "fightBtn");
        Assert.Equal(1, mine.upgradeProgress);
    }

    /// <summary>What was just agreed to stands there as its opposite.</summary>
    [Theory]
    [InlineData(WndType.Guild, "", "SocietyListWnd/list/0/joinBtn", "Withdraw")]
    [InlineData(WndType.TeamCopy, "team guest", "MyTeamPanel/readyBtn", "Cancel")]
    public void ItTakesNothingBack(WndType function, string line, string button, string then)
    {
        game.Enter(true);
        GotoFucManager.Instance.GotoFunctionOfId(function);
        game.AwaitReplies();
        // The console line comes after the page is open and its replies are in; an empty one means
        // that the page needs no further preparation.
        if (line != "")
            game.Console(line);
        // The button stays where it is and changes only its caption, so the expected name is the
        // last part of its own path: "MyTeamPanel/readyBtn" gives "readyBtn".
        DoubleClick(button, button.Split('/')[^1]);
        // The caption shows the state after one click. A second one that counted would have taken
        // the request back and changed the caption again.
        Assert.Equal(then, game.Player.Text(button));
    }

    /// <summary>"Ban" stands where "Lift" was.</summary>
    [Fact]
    public void ItLetsABannedHeroComeAndAsksForNoOther()
    {
        game.Enter(true, "arena 300", "score 1100");
        game.Console("summit 1");
        game.Console("score 9999");
        game.Console("summit 2");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.OutGame);
        game.AwaitReplies();
        game.Press("OutGamePanel/mMyGameBtn");
        game.Press("LineupTip/attackPlayer/banHeroButton");
        game.Press("BanHeroPanel/heroes/0");
        game.Press("BanHeroPanel/mSurBtn");
        // The first click lifts the ban, and banHeroButton then lies at the same point. It would
        // open the page on which a hero is chosen.
        DoubleClick("LineupTip/attackPlayer/cutObj", "banHeroButton");
        Assert.Null(UIManager.Find<UIOutGameBanHero>());
    }

    /// <summary>The choice stands where the button was that has paid for it.</summary>
    [Theory]
    [InlineData(-80, "unSaveBtn")]
    [InlineData(80, "saveBtn")]
    public void ItLeavesNewTalentsToBeChosen(float aside, string choice)
    {
        const int Joss = 70018, SpareHinge = 40015;
        game.Enter(true, "level 50");
        var hinge = ArtifactManager.Instance.GetArtifactList().First(artifact => artifact.id == SpareHinge);
        // The artifact must be on the hero before his page opens, since the new talents are kept
        // in his mArtifactInfo.
        ArtifactManager.Instance.PutOn(hinge, Joss, _ => { });
        game.AwaitReplies();
        HeroDetailPanelCtrl.Create(HeroManager.Instance.GetHeroInfoById(Joss)!);
        game.Settle();
        game.Press("HeroDetailPanel/artifactBtn");
        game.Player.Click("ArtifactPanel/tabs/talents");
        // Both points lie on changeBtn, 80 to either side of its middle. After the change
        // unSaveBtn lies under the left one and saveBtn under the right one, so both ways of
        // losing the choice are tried.
        DoubleClick("ArtifactPageChange/changeBtn", choice, aside);
        // The talents wait in this list until the player chooses. It would be empty if the second
        // click had kept or dropped them.
        Assert.NotEmpty(HeroManager.Instance.GetHeroInfoById(Joss)!.mArtifactInfo!.tempTalentsList);
    }

    /// <summary>The next one would be passed over unseen.</summary>
    [Theory]
    [InlineData("exchangeBoxBtn")]
    [InlineData("refreshBtn")]
    public void ItPaysForOneChange(string button)
    {
        game.Enter(true);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.RandomCheckpoint);
        game.AwaitReplies();
        // Taken once the page is open, so that only the clicks can make a difference.
        var diamonds = KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond);
        DoubleClick($"RandomCheckpointPanel/{button}", button);
        // One change costs 20 diamonds; two would cost 40.
        Assert.Equal(diamonds - 20, KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond));
    }

    /// <summary>The next change would cost diamonds.</summary>
    [Fact]
    public void ItMakesOneFreeChange()
    {
        game.Enter(true);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.StarBattlefield);
        game.AwaitReplies();
        var diamonds = KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond);
        DoubleClick("StarBattlefieldPanel/rule/refreshBtn", "refreshBtn");
        // Nothing may be paid: the first change is free, and the second click must not buy
        // another.
        Assert.Equal(diamonds, KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond));
    }

    [Fact]
    public void ItSpendsOneHourWithOneTeacher()
    {
        game.Enter(true);
        TimeCultivationCtrl.Create();
        DoubleClick("TimeCultivationPanel/trialBtn", "Veil");
        Assert.Equal(1, CampTrialMgr.Instance.CultivationCount);
    }

    /// <summary>The same button then pays for its first star.</summary>
    [Fact]
    public void ItLearnsOneRuleOfACode()
    {
        const int Code = 1, Ink = 64001;
        game.Enter(before: ["level 60", $"give {Ink} 9", "give 10003 9000000"]);
        var codes = DaduruCodeMgr.Instance;
        // The price in hero experience is looked up for the code's first rule, the one whose
        // button is clicked below.
        var first = codes.Growth.Rules[(codes.Growth.Codes[Code].Attrs[0], 0)].CostInfo.First(cost => cost.Type == KnapsackType.HeroExp);
        // Leaves exactly three times that price. With 9000 in hand and a price of 1000, 6000 are
        // spent and 3000 stay, of which 2000 are left after the first click.
        game.Change(player => player.Spend(KnapsackType.HeroExp, player.Count(KnapsackType.HeroExp) - 3 * first.Num));
        DaduruCodeInfoCtrl.Create(codes.Growth.Codes[Code]);
        DoubleClick("codeGrid/0/btn", "btn");
        // Single hands back the only entry, so this checks two things: one rule was learned, and
        // it has no star yet.
        Assert.Equal(0, codes.StarOfRule(Code, Assert.Single(codes.GetDaduruCodeInfo(Code)!.avtivatedDic).Key));
    }

    /// <summary>The next star costs more, and its button says the same.</summary>
    [Fact]
    public void ItPaysForOneStarOfACodesSkill()
    {
        const int Code = 1, RightOfWay = 11, Ink = 64001, FinerInk = 64002;
        game.Enter(before: ["level 60", "fullDaduruCode", $"give {Ink} 9", $"give {FinerInk} 9", "give 10003 9000000"]);
        // Puts this one skill of the finished code back to star 0, so that one payment gives 1 and
        // two would give 2.
        game.Change(player =>
            player[LocalServer.Codes.Records].Find("id", Code)!["skillInfo"].Find("skillId", RightOfWay)!["star"] = 0);
        CodeActiveAndUpCtrl.Create(Code, RightOfWay);
        DoubleClick("CodeActiveAndUpPanel/confirmBtn", "confirmBtn");
        Assert.Equal(1, DaduruCodeMgr.Instance.StarOfSkill(Code, RightOfWay));
    }

    /// <summary>The next one moves up.</summary>
    [Fact]
    public void ItGivesUpOneWish()
    {
        const int Code = 1;
        game.Enter(before: "level 60");
        var codes = DaduruCodeMgr.Instance;
        var rules = codes.Growth.Codes[Code].Attrs;
        // Two wishes, so that the second moves up to row 0 when the first is given up.
        foreach (var rule in rules.Take(2))
            codes.SetLike(Code, rule, true);
        DaduruCodeInfoCtrl.Create(codes.Growth.Codes[Code]);
        game.Settle();
        game.Press("DaduruCodeInfoPanel/options/1/button");
        DoubleClick("codeGrid/0/likeBtn", "likeBtn");
        // One of the two wishes must be left; the second click would have removed that one too.
        Assert.Single(rules, rule => codes.GetLike(Code, rule));
    }

    [Fact]
    public void ItTakesOneGoodOutOfTheBasket()
    {
        game.Enter(advanced: true, "day 36");
        ElevenMallPanelCtrl.Create();
        game.AwaitReplies();
        // One piece each of two goods goes into the basket, so that deleting the first row brings
        // the other one under the pointer.
        game.Press("ElevenMallPanel/goodsGrid/0/buyObj/more");
        game.Press("ElevenMallPanel/goodsGrid/1/buyObj/more");
        DoubleClick("ElevenMallPanel/basketGrid/0/deleteBtn", "deleteBtn");
        // Two rows less one; a second deletion would leave the basket empty.
        Assert.Equal(1, Interface.Find("ElevenMallPanel/basketGrid")!.Get<UIEndlessList>()!.Count);
    }

    [Fact]
    public void ItInvitesOneMember()
    {
        game.Enter(true);
        game.Change(player => Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player));
        game.Console("war");
        // The invitation gets an empty object for an answer, and the requests that were heard can
        // be counted afterwards.
        game.Server.Faults.AnswerWith(NetProtocol.TEAM_INVITATION_SEND, JsonValue.Object());
        SocietyWarMemberCtrl.Create(isInRoom: true);
        game.AwaitReplies();
        DoubleClick("SocietyWarMemberPanel/list/0/btn", "btn");
        // Counts what was sent and not what the page shows, since a second invitation might leave
        // no trace there.
        Assert.Single(game.Server.Faults.Heard(NetProtocol.TEAM_INVITATION_SEND));
    }

    /// <summary>A card turns round, and the button on its back says in turn "Quick Pick" and "Start".</summary>
    [Fact]
    public void ItSendsNobodyWhomThePlayerIsStillChoosing()
    {
        game.Enter(true);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Pub);
        game.AwaitReplies();
        // The first click turns the card, and behindObj then lies where the name was. The second
        // must not press anything on the back, so the caption is still "Quick Pick".
        DoubleClick("PubPanel/grid/0/nameLab", "behindObj");
        Assert.Equal("Quick Pick", game.Player.Text("PubPanel/grid/0/quickBtn"));
        // Now the first click picks the heroes and the same button turns into "Start"; the second
        // must not send them off.
        DoubleClick("PubPanel/grid/0/quickBtn", "quickBtn");
        Assert.Equal("Start", game.Player.Text("PubPanel/grid/0/quickBtn"));
        Assert.DoesNotContain(PlayerManager.Instance.GetBarTaskInfos(), errand => errand.IsStarted);
    }

    /// <summary>The way back stands where the way there was.</summary>
    [Theory]
    [InlineData(WndType.None, "MainMenuPanel/growup/button", "MainMenuPanel/growup/tray")]
    [InlineData(WndType.Friend, "FriendWnd/delFriendBtn", "FriendWnd/delOkBtn")]
    [InlineData(WndType.WildBossList, "WildBossBattlePanel/hideBtn", "WildBossBattlePanel/showBtn")]
    public void ItStaysWhereItHasLed(WndType function, string button, string there)
    {
        game.Enter(true, "friend 1");
        game.ClearTown();
        if (function != WndType.None)
            GotoFucManager.Instance.GotoFunctionOfId(function);
        game.AwaitReplies();
        // The boss is taken from the list that the first replies have brought, and his page then
        // has replies of its own to wait for.
        if (function == WndType.WildBossList)
            WildBossBattleCtrl.Create(WildBossManager.Instance.Bosses[0]);
        game.AwaitReplies();
        game.Settle();
        // The point is kept from before the first click, because the button may be hidden or moved
        // afterwards.
        var place = game.Player.PointOf(button);
        game.Player.Click(place);
        // Fifteen steps of .02 let .3 pass between the clicks, time enough for the way back to
        // appear under the pointer. DoubleClick lets no time pass while it waits for an answer.
        game.App.Step(15, .02f);
        game.Player.Click(place);
        game.Settle();
        // The pattern fails on an object that is missing as well as on one that is hidden.
        Assert.True(Interface.Find(there) is { ActiveInTree: true });
    }

    [Fact]
    public void ItTurnsAHeroIntoFragmentsAndLeavesThemToBeSeen()
    {
        const int Joss = 70018;
        game.Enter();
        game.Console($"give {Joss} 3");
        // The same maskBg lies under both clicks, so the second could close the panel before the
        // player has read it.
        DoubleClick("NewHeroPanel/maskBg", "maskBg");
        Assert.True(game.Player.Sees("60 fragments"));
    }

    /// <summary>
    /// Takes the number as a function because it is read twice, before and after the clicks. At
    /// least two must be waiting: the next row has to bring a button of the same name to the same
    /// point, so "FriendWnd/endList/0/okBtn" expects "okBtn" there.
    /// </summary>
    private void AssertAnswersOne(string button, Func<int> waiting)
    {
        game.AwaitReplies();
        game.Settle();
        var before = waiting();
        DoubleClick(button, button.Split('/')[^1]);
        Assert.Equal(before - 1, waiting());
    }

    /// <param name="next">What stands there when the answer has come, which it does before the second half of the click.</param>
    /// <param name="aside">How far from the button's middle.</param>
    private void DoubleClick(string button, string next, float aside = 0)
    {
        game.Settle();
        // Worked out once and used for both clicks, since a hand doesn't follow a button that
        // moves or goes.
        var place = game.Player.PointOf(button) + new Vector2(aside, 0);
        game.Player.Click(place);
        // Steps of no length let the answer come in without any game time passing, so the second
        // click still follows at once.
        while (Outside.Busy)
            game.App.Step(1, 0);
        // One ordinary step lets the page act on the answer before the point is looked at.
        game.App.Step();
        // Makes sure that the case is the one meant. If nothing lies there the name is null, and
        // the test fails here instead of passing for no reason.
        Assert.Equal(next, Interface.At(place)?.Name);
        game.Player.Click(place);
        // Whatever the second click has sent must be answered too, or its effect would come after
        // the caller's check.
        game.AwaitReplies();
    }
}
