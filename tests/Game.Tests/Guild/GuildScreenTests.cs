/*
 * Plays the guild's screens in a whole game with its own server and compares what they show with
 * the server's records. Change writes to the server's side directly, Ask sends a command as the
 * client does, and SocietyManager and GuildStoryManager hold the client's copy. A change therefore
 * has to travel first: by a load, by news or by a screen that asks again, with AwaitReplies for
 * the answers and Settle for the widgets. Tests enter with a chosen level, then found a guild or
 * join "loud".
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Guild;

/// <summary>What the guild's screens show follows the server.</summary>
public sealed class GuildScreenTests : IDisposable
{
    private readonly TestGame game = new();

    /// <summary>
    /// The client's copy, as opposed to LocalServer.Guild on the server. It must be read only once
    /// the player is in a guild, and anew after a reply.
    /// </summary>
    private static SocietyInfo Guild => SocietyManager.Instance.Info!;

    public void Dispose() => game.Dispose();

    /// <summary>First the player's level opens the war, then the guild's.</summary>
    [Theory]
    [InlineData(30, 1, "Guild War (Lv.39)")]
    [InlineData(40, 1, "Guild War (Guild Lv.3)")]
    [InlineData(40, 3, "Guild War")]
    public void TheGuildsStreetSaysWhatTheWarStillWaitsFor(int level, int guildLevel, string says)
    {
        game.Enter(before: $"level {level}");
        // The guild gets the experience at which its level begins. At player level 30 the button
        // names the missing level 39; at 40 a guild of level 1 is told of level 3; with both
        // reached, the bare name remains.
        game.Change(player => Membership.Enter(
            LocalServer.Guild.Found(player.Turn, "lunch", new()
            {
                ["name"] = "Late Lunch",
                ["lord"] = player.Id,
                ["exp"] = player.Tables.Lookup<GuildRows>().Level(guildLevel)!.Exp,
            }), player, SocietyDuty.Lord));
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Guild);
        game.AwaitReplies();

        Assert.Equal(says, Interface.Find("SocietyMainPanel/warBtn")!.Get<Button>()!.Text);
    }

    /// <summary>
    /// The main screen must still be on top, and the toast must name the missing guild, not merely
    /// refuse.
    /// </summary>
    [Theory]
    [InlineData(WndType.SocietyGift)]
    [InlineData(WndType.SocietyTechnology)]
    [InlineData(WndType.SocietySignIn)]
    [InlineData(WndType.SocietyStore)]
    public void WhoeverHasNoGuildIsToldSo(WndType room)
    {
        game.Enter(before: "level 30");
        GotoFucManager.Instance.GotoFunctionOfId(room);
        Assert.IsType<MainCtrl>(UIManager.GetInstance().PeakUIComponent());
        Assert.Equal(
            LanguageTool.GetText(LanguageConstant.SOCIETY_IS_NON_EXISTENT), Scenes.Find<WeakTipCtrl>()!.Object.Below<ToastBand>()!.Text);
    }

    /// <summary>The server is asked only for a guild that the list doesn't hold.</summary>
    [Theory]
    [InlineData("Half a Navy", 0)]
    [InlineData("the", 1)]
    public void ASearchShowsOneGuild(string name, int asked)
    {
        game.Enter(before: "level 30");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Guild);
        game.AwaitReplies();
        game.Settle();
        // With a single guild in the list at the start, the search below would prove nothing.
        Assert.True(Shown() > 1);
        // Opening the list has asked for guilds already, so only the requests added by the search
        // are counted. "Half a Navy" is in the list and costs none; "the" is not and costs one.
        var before = game.Server.Faults.Heard(ON_SOCIETY_LIST).Count;
        game.Player.Type("SocietyListWnd/search", name);
        game.Press("SocietyListWnd/searchBtn");
        Assert.Equal((asked, 1), (game.Server.Faults.Heard(ON_SOCIETY_LIST).Count - before, Shown()));

        static int Shown() => UIManager.Find<SocietyListWnd>()!.Object.All<SocietyItem>().Count();
    }

    /// <summary>Once he is back, the list of the others is gone.</summary>
    [Theory]
    [InlineData(WndType.Guild)]
    [InlineData(WndType.Rank)]
    public void NobodyIsCalledOutOfABattleToHisNewGuild(WndType list)
    {
        game.Enter(before: "level 30");
        GotoFucManager.Instance.GotoFunctionOfId(list);
        game.AwaitReplies();
        // The page is remembered because it must be gone after the battle, not just covered.
        var screen = UIManager.GetInstance().TopPage!;
        var battle = new BattleDriver(game).Enter(110101);
        // He is taken in during the battle. The client learns of it at once, but the guild's
        // street may not open over the fight.
        game.Change(player => Membership.Enter(LocalServer.Guild.All(player.Turn).First(), player));
        game.AwaitReplies();
        game.Settle();
        Assert.NotNull(SocietyManager.Instance.Info);
        Assert.Null(UIManager.Find<SocietyMainCtrl>());

        battle.State.OnQuitGame();
        game.AwaitScene();
        game.Settle();
        // Leaving leads back to the road from which the battle began, and the outdated list under
        // it has been closed.
        Assert.Equal((true, false), (battle.Top is StoryWaveChooseController, screen.Alive()));
    }

    [Theory]
    [InlineData("the", 1)]
    [InlineData("", 0)]
    public void ASearchIsHeardWhilePagesComeAndForgottenWithItsName(string thenName, int found)
    {
        game.Enter(before: "level 30");
        // Answers are held back, so the search is pressed while the list's pages are still on
        // their way. Click is used for that, and the name may change before the answers are let
        // through.
        game.Server.Faults.HoldAnswers();
        var list = SocietyListWnd.Create();
        game.Player.Type("SocietyListWnd/search", "the");
        game.Player.Click("SocietyListWnd/searchBtn");
        game.Player.Type("SocietyListWnd/search", thenName);
        game.Server.Faults.AnswerAll();
        game.AwaitReplies();
        game.Settle();
        // The unchanged name must leave one guild. With the name emptied the earlier search no
        // longer counts, and any number but one will do.
        Assert.Equal(found == 1, list.Object.All<SocietyItem>().Count() == 1);
    }

    [Fact]
    public void ANewNameAndANewDayAreSeenAtOnce()
    {
        Found(joinStatus: 2);
        // The sign-in gives the guild activity and the member a donation status, which the new day
        // has to clear below.
        Assert.Equal(0, game.Ask(ON_SOCIETY_SIGN_IN, new() { ["status"] = 1 }).GetInt("sc"));
        Assert.True(Guild.SocietyActiveValue > 0);
        Assert.Equal(0, game.Ask(CHANGE_SOCIETY_NAME, new() { ["name"] = "Early Lunch" }).GetInt("sc"));
        Assert.Equal("Early Lunch", Guild.Name);
        // The report is built from the client's data, so it shows whether the new name has arrived
        // there without a fresh load.
        var report = StatManager.GetInstance().CreateRoleData();
        Assert.Equal((Guild.ID, Guild.Name), (report.GetString("societyId"), report["societyName"].GetText()));

        SocietyStoryCtrl.Create();
        game.AwaitReplies();
        Assert.Equal(0, game.Ask(ON_SOCIETY_STORY_BUY_BATTLE_COUNT).GetInt("sc"));
        Assert.Equal(1, GuildStoryManager.Instance.FightsBought);

        // The day is moved on while the boss's page is open. The bought fight, the guild's
        // activity, its sign-ins and the members' donations must go back to zero without anything
        // being opened again.
        game.Console("mock1Day");
        game.AwaitReplies();
        Assert.Equal(0, GuildStoryManager.Instance.FightsBought);
        Assert.Equal((0, 0), (Guild.SocietyActiveValue, Guild.signInCount));
        Assert.All(Guild.Members.Values, member => Assert.Equal(0, (int)member.DonationStatus));
    }

    /// <summary>
    /// At level 9 the ranks of guilds can be read, but the praise button must not send its command.
    /// The server's record of heard commands proves that, whatever the screen shows.
    /// </summary>
    [Fact]
    public void NobodyPraisesAGuildBeforeGuildsAreOpen()
    {
        game.Enter(before: "level 9");
        RankPanelCtrl.Create(RankType.SocietyRank);
        game.AwaitReplies();
        game.Settle();
        game.Press("RankPanel/praiseBtn");
        Assert.Empty(game.Server.Faults.Heard(ON_PRAISE));
    }

    [Fact]
    public void WhoeverIsTakenInWhileReadingTheRanksComesToTheGuildsStreet()
    {
        game.Enter(true);
        RankPanelCtrl.Create(RankType.SocietyRank);
        game.Settle();
        // Membership is given by the server while the ranks are open. Unlike in a battle, the
        // guild's street opens straight away.
        game.Change(player => Membership.Enter(LocalServer.Guild.Find(player.Turn, "loud")!, player));
        game.AwaitReplies();
        game.Settle();
        Assert.IsType<SocietyMainCtrl>(UIManager.GetInstance().PeakUIComponent());
    }

    [Fact]
    public void WhoeverIsTakenInWhileAtTheSmithyComesToTheGuildsStreetOnTheWayBack()
    {
        game.Enter(true);
        SocietyListWnd.Create();
        game.AwaitReplies();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Smithy);
        game.Settle();
        // The guild list lies beneath the smithy when the news comes. The smithy stays on top
        // until it is ended; only then does the street appear, and the list is no longer there to
        // return to.
        game.Change(player => Membership.Enter(LocalServer.Guild.Find(player.Turn, "loud")!, player));
        game.AwaitReplies();
        game.Settle();
        var smithy = Assert.IsType<SmithyPanelController>(UIManager.GetInstance().PeakUIComponent());
        smithy.End();
        game.Settle();
        Assert.IsType<SocietyMainCtrl>(UIManager.GetInstance().PeakUIComponent());
        Assert.Null(UIManager.Find<SocietyListWnd>());
    }

    [Fact]
    public void WhoeverHasJustTakenAGiftStandsInItsLogWithATime()
    {
        Found(joinStatus: 2);
        // The first gift of the table is left to the guild, and one taker is written in before the
        // panel opens, so the count starts at 1.
        game.Change(me => GuildGifts.Leave(LocalServer.Guild.Of(me)!, me, me.Tables.Lookup<GuildRows>().Gifts.Values.First()));
        // Somebody else was quicker, of which nobody is told.
        game.Change(me => LocalServer.Guild.Of(me)!.Record["gifts"][0]["takers"]["cast0002"] = me.Now);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.SocietyGift);
        game.AwaitReplies();
        Assert.Equal(1, SocietyManager.Instance.Gifts[0].receivedCount);
        // This taker comes while the panel is open, and no news is sent. The panel has to ask
        // again by itself within the 21 seconds that follow, or the count stays at 1.
        game.Change(me => LocalServer.Guild.Of(me)!.Record["gifts"][0]["takers"]["cast0003"] = me.Now);
        game.App.Step(21, 1);
        game.AwaitReplies();
        Assert.Equal(2, SocietyManager.Instance.Gifts[0].receivedCount);
        // The player's own taking heads the log, and its time must read as recent.
        game.Player.Click("SocietyGiftPanel/list/0/takeBtn");
        game.AwaitReplies();
        SocietyGiftLogCtrl.Create(SocietyManager.Instance.Gifts[0]);
        game.AwaitReplies();
        Assert.Equal("Just now", game.Player.Text("SocietyGiftLogPanel/list/0/timeLab"));
    }

    [Fact]
    public void WhoeverWatchesTheBossSeesTheOthersFight()
    {
        game.Enter(true);
        Assert.Equal(0, game.Ask(ON_SOCIETY_APPLY, new() { ["societyId"] = "loud" }).GetInt("sc"));
        SocietyStoryCtrl.Create();
        game.AwaitReplies();
        // The value is kept before the blow, and the boss is read again after it. No news is sent
        // of the blow, so the open page must fetch it within 21 seconds.
        var hp = GuildStoryManager.Instance.Boss!.Hp;
        game.Change(player => GuildBoss.Of(LocalServer.Guild.Require(player), player.Turn).Strike(player, 100));
        game.App.Step(21, 1);
        game.AwaitReplies();
        Assert.True(GuildStoryManager.Instance.Boss.Hp < hp);
    }

    /// <summary>A gift calls also whoever has taken his share.</summary>
    [Fact]
    public void TheGuildCallsForAKeyAndForAGift()
    {
        game.Enter(before: "level 40");
        game.Change(static player =>
        {
            Membership.Enter(LocalServer.Guild.Found(player.Turn, "lunch", new() { ["name"] = "Late Lunch", ["lord"] = player.Id }),
                player, SocietyDuty.Lord);
            // Sign-ins and free fights are used up first, since they would light the same dot and
            // hide what the key and the gift do.
            player[GuildSignIns.SignedInToday] = player.Settings.societyDonationMaxCount;
            player[new Section("societyBossBattleCount", "0")] = player.Settings.societyBossFreeBattleCount;
        });
        Assert.False(Calls());
        game.Change(static player => player.Give(KnapsackType.SocietyBoxKey, 1));
        Assert.True(Calls());
        game.Change(static player => player.Spend(KnapsackType.SocietyBoxKey, 1));
        Assert.False(Calls());

        game.Change(static player =>
        {
            var guild = LocalServer.Guild.Require(player);
            GuildGifts.Leave(guild, player, player.Tables.Lookup<GuildRows>().Gifts.Values.First());
            // The player stands among the takers, so HasGift is false for him, and yet the dot
            // must be lit.
            guild.Record["gifts"][0]["takers"][player.Id] = player.Now;
        });
        // The gift was written into the record directly, so the client has to load the gifts
        // before the dot can know of it.
        SocietyManager.Instance.LoadGifts();
        game.AwaitReplies();
        Assert.Equal((true, false), (Calls(), SocietyManager.Instance.HasGift()));

        static bool Calls()
        {
            // Dots keep their last state, so they are marked for a new look before one is read.
            RedDots.Instance.TouchAll();
            return RedDots.Instance.IsLit(WndType.Guild);
        }
    }

    [Fact]
    public void EachFurtherFightWithTheBossBeginsAtHisPage()
    {
        game.Enter(true);
        Assert.Equal(0, game.Ask(ON_SOCIETY_APPLY, new() { ["societyId"] = "loud" }).GetInt("sc"));
        SocietyStoryCtrl.Create();
        game.AwaitReplies();
        game.Settle();
        for (var fight = 1; fight <= 2; fight++)
        {
            // The battle starts from the button on the boss's page, so a second round works only
            // if leaving the first has led back there.
            var battle = new BattleDriver(game).GoBy("SocietyStoryPanel/battleBtn").Fill().Start();
            battle.State.agentManager.Decide();
            battle.Finish();
            // Three fights are there at first, so 2 and then 1 are left. The end window must not
            // offer a restart, though fights remain.
            Assert.Equal(3 - fight, GuildStoryManager.Instance.FightsLeft);
            Assert.False(Interface.Find("BattleEndWnd/winWnd/restartBtn")!.ActiveInTree);
            battle.Leave();
        }
    }

    /// <summary>Nobody with keys left waits for them.</summary>
    [Fact]
    public void BehindTheLastKeyChestStandNewOnes()
    {
        game.Enter(true);
        Assert.Equal(0, game.Ask(ON_SOCIETY_APPLY, new() { ["societyId"] = "loud" }).GetInt("sc"));
        game.Console($"give {KnapsackType.SocietyBoxKey} 9");
        var screen = SocietyStoryCtrl.Create()!;
        game.AwaitReplies();
        var chests = GuildStoryManager.Instance.KeyChests;
        // All chests but the last are opened by command, past the screen. The last is opened
        // through its card, whose number counts from 0.
        foreach (var chest in chests.SkipLast(1))
            game.Ask(ON_SOCIETY_STORY_OPEN_BOX, new() { ["index"] = chest.index });
        screen.Object.Below<SubTabs>()!.Open(2);
        game.Settle();
        game.TakeRewards();
        game.Press($"SocietyStoryPanel/boxPanel/rewardGrid/{chests.Count - 1}/card");
        // Opening the last one replaces the whole set, so not a single chest in the client's list
        // may be open any more.
        Assert.All(GuildStoryManager.Instance.KeyChests, chest => Assert.False(chest.isOpened));
    }

    [Fact]
    public void AKeyFindsAChestAlsoWhenTheOthersHaveOpenedTheLast()
    {
        game.Enter(true);
        Assert.Equal(0, game.Ask(ON_SOCIETY_APPLY, new() { ["societyId"] = "loud" }).GetInt("sc"));
        game.Console($"give {KnapsackType.SocietyBoxKey} 1");
        SocietyStoryCtrl.Create();
        game.AwaitReplies();
        game.Change(player =>
        {
            var guild = LocalServer.Guild.Of(player)!;
            // The server's mark for an opened chest is set on all of them, and the guild is told.
            // The player's one key must still count as usable, since new chests follow.
            foreach (var chest in guild.Record["chests"])
                chest["closed"] = 1;
            guild.Tell(NetCall.ON_SOCIETY_STORY_LOAD_BOX, guild.Record["chests"]);
        });
        Assert.True(GuildStoryManager.Instance.StoryBossHaveKey());
    }

    [Fact]
    public void WithoutAKeyAChestStaysShut()
    {
        game.Enter(true);
        Assert.Equal(0, game.Ask(ON_SOCIETY_APPLY, new() { ["societyId"] = "loud" }).GetInt("sc"));
        // Whatever keys he holds are spent, so the count is zero without knowing what he began
        // with.
        game.Change(player => player.Spend(KnapsackType.SocietyBoxKey, player.Count(KnapsackType.SocietyBoxKey)));
        var screen = SocietyStoryCtrl.Create()!;
        game.AwaitReplies();
        screen.Object.Below<SubTabs>()!.Open(2);
        game.Settle();
        // A chest that is still shut is needed, for an open one would send no command in any case.
        var closed = GuildStoryManager.Instance.KeyChests.Index().First(chest => !chest.Item.isOpened).Index;
        game.Press($"SocietyStoryPanel/boxPanel/rewardGrid/{closed}/card");
        Assert.Empty(game.Server.Faults.Heard(ON_SOCIETY_STORY_OPEN_BOX));
    }

    [Fact]
    public void WhatOneHasRolledForIsThereToLookUpWhenTheLastPieceHasGone()
    {
        const int NoSpoils = 14001, Evening = 19800, Hour = 3600, OwnRolls = 3;
        game.Enter(true);
        Assert.Equal(0, game.Ask(ON_SOCIETY_APPLY, new() { ["societyId"] = "loud" }).GetInt("sc"));
        // The store holds exactly one piece, so nothing is left of it after the roll is decided.
        game.Change(player => LocalServer.Guild.Require(player).Record["store"] = new JsonValue { [$"{NoSpoils}"] = 1 });
        // Rolling is open only in part of the day, so the clock is moved before the command is
        // sent.
        game.Console($"wait {Evening}");
        Assert.Equal(0, game.Ask(ON_SOCIETY_WARE_HOUSE_ROCK_DETAIL, new() { ["type"] = NoSpoils }).GetInt("sc"));
        var screen = SocietyWareHouseCtrl.Create()!;
        game.AwaitReplies();
        screen.Object.Below<SubTabs>()!.Open(OwnRolls);
        game.Settle();
        // While the roll runs, one piece is held and the button is visible but grey, as he has
        // rolled already.
        Assert.Contains("1", game.Player.Texts("SocietyWareHouseCtrl/heldLab"));
        Assert.True(Interface.Find("SocietyWareHouseCtrl/rollBtn") is { ActiveInTree: true } button && button.Get<PriceButton>()!.Grey);

        // Two hours later the roll is over. The tab must still open for this piece and show 0,
        // with the button gone.
        game.Console($"wait {2 * Hour}");
        game.App.Step(3, 1);
        game.AwaitReplies();
        game.Settle();
        Assert.Contains("0", game.Player.Texts("SocietyWareHouseCtrl/heldLab"));
        Assert.False(Interface.Find("SocietyWareHouseCtrl/rollBtn")!.ActiveInTree);
    }

    [Fact]
    public void AnOfficerLowersTheBossOnceAWeek()
    {
        game.Enter(true);
        Assert.Equal(0, game.Ask(ON_SOCIETY_APPLY, new() { ["societyId"] = "loud" }).GetInt("sc"));
        // The right to lower the boss comes with this duty, so it is given before the page opens,
        // and the boss is raised to 30 to have a level to lose.
        game.Console("duty 2");
        game.Change(player => GuildBoss.Of(LocalServer.Guild.Require(player), player.Turn).Come(30));
        SocietyStoryCtrl.Create();
        game.AwaitReplies();
        game.Settle();
        game.Press("downLevelBtn");
        game.Press("SocietyStoryBossBoxPanel/buyBtn");
        Assert.Equal(29, GuildStoryManager.Instance.Boss!.Level);

        // In the same week the button opens no window. Seven days later it does so again, with the
        // page left open all the while.
        game.Press("downLevelBtn");
        Assert.Null(UIManager.Find<SocietyStoryBossBoxCtrl>());

        game.Console($"wait {7 * ServerCalendar.Day}");
        game.AwaitReplies();
        game.Press("downLevelBtn");
        Assert.NotNull(UIManager.Find<SocietyStoryBossBoxCtrl>());
    }

    /// <summary>The first line that comes tells of the newcomer alone, and must not hide those before it.</summary>
    [Fact]
    public void WhoeverJoinsReadsWhatTheGuildDidBeforeAndIsGreeted()
    {
        game.Enter(true);
        Assert.Equal(0, game.Ask(ON_SOCIETY_APPLY, new() { ["societyId"] = "loud" }).GetInt("sc"));
        game.Settle();
        PowerPublicPanel.OnCreateWithSocietyBadge();
        game.Settle();
        game.Press("PowerPublicPanel/SocietySign/goBtn");
        // Despite its name this is the start of today, so a line before it is from an earlier day,
        // and it must be somebody else's.
        var yesterday = ServerClock.Calendar.Today;
        Assert.Contains(GuildLogManager.Instance.SignIns, line => line.time < yesterday && line.Who != TestGame.PlayerName);
        Assert.Contains(GuildLogManager.Instance.Events, line => line.type == SocietyLogType.TechUpLevel);
        Assert.Contains(Guild.Members.Values, member => member.Contribution > 0);
    }

    /// <summary>The server's news of it may come while the game's clock is still a moment behind.</summary>
    [Fact]
    public void AStudyEndsWithTheClock()
    {
        game.Enter(true);
        var study = SocietyManager.Instance.Rows.Technologies.Values.First();
        // The server's answer is imitated: level 1 is in the data already, but its end lies 3
        // seconds ahead.
        PlayerInfo.Instance.PlayerInfoAdd(new JsonValue
        {
            ["data"] = new JsonValue
            {
                ["technologyInfo"] = JsonValue.Array(
                    new JsonValue { ["id"] = study.TechId, ["level"] = 1, ["developEndTime"] = ServerClock.Now + 3 }),
            },
        });
        var panel = SocietyTechnologyAcceleratePanel.Create(study);
        // After 0.2 seconds the study is still running and must read Lv.0. A further 5 seconds
        // pass the end, and the panel must change to Lv.1 by its own clock, without news from the
        // server.
        game.App.Step(2, .1f);
        Assert.Contains(panel.Object.All<Label>(), label => label.Shown.EndsWith("Lv.0"));
        game.App.Step(50, .1f);
        Assert.Contains(panel.Object.All<Label>(), label => label.Shown.EndsWith("Lv.1"));
    }

    [Fact]
    public void ALongLineOfTheLogStaysInItsList()
    {
        game.Enter(true);
        Assert.Equal(0, game.Ask(ON_SOCIETY_APPLY, new() { ["societyId"] = "loud" }).GetInt("sc"));
        game.Settle();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.SocietySignIn);
        game.AwaitReplies();
        game.Settle();
        var list = Interface.Find("SocietySignIn/log")!.Get<UIEndlessList>()!;
        var line = list.Object.All<OperationItem>().First();
        // A line already in the list is given a long name, so it has the place and width of a real
        // one.
        line.SetInfo(new("long", ServerClock.Now, SocietyLogType.SignIn, new JsonValue { ["name"] = "Wendeline Long", ["status"] = 3 }));
        var text = line.Object.Find("msgLab")!.Get<Label>()!;
        // Both edges are compared in world units, since label and list have different parents. The
        // text must shrink to fit and not run past the list's right edge.
        Assert.InRange(text.Transform.Position.X + text.Width, 0, list.Transform.ToWorld(new(list.LocalRect.Right, 0, 0)).X);
        Assert.Equal(Overflow.Shrink, text.Overflow);
    }

    [Fact]
    public void TheHallKnowsWhoIsHereNow()
    {
        game.Enter(true);
        Assert.Equal(0, game.Ask(ON_SOCIETY_APPLY, new() { ["societyId"] = "loud" }).GetInt("sc"));
        game.Settle();
        // Six hours change who is online, so a list kept from the time of joining would be wrong.
        game.Console("wait 21600");
        SocietyHallPanelCtrl.Create();
        game.AwaitReplies();
        List<string> here = [];
        game.Change(player =>
            here.AddRange(LocalServer.Guild.Of(player)!.Players.Where(LocalServer.PlayerCards.IsHere).Select(member => member.Id)));
        // The order is compared along with the members.
        Assert.Equal(here, Guild.Members.Values.Where(member => member.IsOnline).Select(member => member.GpId));
    }

    [Fact]
    public void NoBadgeHasItsSignInTheColourOfItsShield()
    {
        game.Enter(true);
        SocietyCreateWnd.Create();
        game.Settle();
        var badge = UIManager.Find<SocietyCreateWnd>()!.Object.All<SocietyIconCtrl>().First();

        // Sign and shield each have a row of colours. At the end the third card has been pressed
        // in both rows, and still the pair is 3 and 2: the two colours must differ.
        game.Player.Click("SocietyCreateWnd/painter/signColours/1/card");
        Assert.Equal((1, 2), (badge.Badge.IconBg, badge.Badge.FrameBg));
        game.Player.Click("SocietyCreateWnd/painter/signColours/2/card");
        game.Settle();
        game.Player.Click("SocietyCreateWnd/painter/shieldColours/2/card");
        Assert.Equal((3, 2), (badge.Badge.IconBg, badge.Badge.FrameBg));
    }

    [Fact]
    public void TheSettingsSaveAllThatTheyShowAndANewNameHasItsPrice()
    {
        Found(joinStatus: 0);
        game.Player.Click("SocietyHallPanel/settingBtn");
        game.Settle();
        // Whoever thinks about the words may take his time.
        game.App.Step(60, 1);
        game.AwaitReplies();
        game.Player.Type("noticeInput", "Bread at nine.");
        game.Player.Click("SocietyCreateWnd/painter/signs/4/card");
        game.Press("SocietyCreateWnd/saveBtn");
        // Cards count from 0 and signs from 1, so card 4 is sign 5.
        Assert.Equal(("Bread at nine.", 5), (Guild.Notice, Guild.Badge.Icon));

        // Counted before the first attempt. The refused old name must cost nothing and the new one
        // 200, so exactly 200 are missing at the end.
        var diamonds = KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond);
        game.Press("SocietyCreateWnd/renameBtn");
        game.Press("ChangeSocietyNamePanel/sureBtn");
        Assert.True(game.Player.Sees("The guild already has this name."));
        game.Player.Type("ChangeSocietyNamePanel/nameInput", "Early Lunch");
        game.Press("ChangeSocietyNamePanel/sureBtn");
        Assert.Equal("Early Lunch", game.Player.Text("SocietyCreateWnd/nameLab"));
        Assert.Equal(diamonds - 200, KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond));
        game.CloseDownTo<SocietyHallPanelCtrl>();

        // A press on the badge opens the painter alone, which closes when it is done.
        game.Player.Click("SocietyHallPanel/societyIcon");
        game.Settle();
        game.Player.Click("SocietyCreateWnd/painter/signs/1/card");
        game.Press("SocietyCreateWnd/saveBtn");
        // Saving the badge alone must send the name and notice along unchanged.
        Assert.Equal(("Early Lunch", "Bread at nine.", 2), (Guild.Name, Guild.Notice, Guild.Badge.Icon));
        Assert.Null(UIManager.Find<SocietyCreateWnd>());
    }

    [Fact]
    public void AChestShowsWhatLiesInItBeforeItIsTaken()
    {
        Found(joinStatus: 0);
        // The activity is written into the record, far enough for the first chest, and the load
        // after it brings it to the client.
        game.Change(player => LocalServer.Guild.Of(player)!.Record["activity"] = 95);
        SocietyManager.Instance.LoadSociety();
        game.AwaitReplies();
        SocietySignInController.Create();
        game.AwaitReplies();
        game.Settle();
        var chest = TaskManager.Instance.GetTaskScoreBoxWithType(ScoreBoxType.GuildActivity)[0];
        var holds = GameUtil.GetItemList(chest.RewardInfo.Select(reward => (reward.Type, reward.Num)));
        Assert.Equal(holds, Interface.Find("SocietySignIn/chests/chest0")!.Get<HoverTip>()!.Text);
        // The first press only shows the contents, and the button in that window takes them. The
        // sign-in page must be on top again afterwards.
        game.Press("SocietySignIn/chests/chest0");
        Assert.False(TaskManager.Instance.IsGetedDailyTaskBox(chest.Id));
        game.Press("ShowRewardPanel/button");
        Assert.True(TaskManager.Instance.IsGetedDailyTaskBox(chest.Id));
        Assert.IsType<SocietySignInController>(UIManager.GetInstance().PeakUIComponent());
    }

    [Fact]
    public void ALeastLevelCanBeSteppedBackToNone()
    {
        Found(joinStatus: 0);
        game.Player.Click("SocietyHallPanel/tabs/3");
        game.Settle();
        // The guild was founded with a least level of 1, which reads "Anyone". One step up goes to
        // 5, one down must lead back there.
        game.Press("administration/levelMore");
        Assert.EndsWith(" 5", game.Player.Text("administration/levelLab"));
        game.Press("administration/levelLess");
        Assert.Equal("Anyone", game.Player.Text("administration/levelLab"));

        // A closed guild has nobody to whom they matter.
        game.Press("administration/statusLess");
        Assert.Equal("Closed", game.Player.Text("administration/statusLab"));
        game.Press("administration/levelMore");
        Assert.Equal("Anyone", game.Player.Text("administration/levelLab"));
    }

    [Fact]
    public void AnOfficerCanSeeWhoWantsToJoin()
    {
        Found(joinStatus: 1);
        // The application is put into the record without news, so the society is loaded again
        // before the tab is opened.
        game.Change(player => LocalServer.Guild.Of(player)!.Applicants["cast0001"] = player.Now);
        SocietyManager.Instance.LoadSociety();
        game.AwaitReplies();
        game.Player.Click("SocietyHallPanel/tabs/3");
        game.Settle();
        game.Press("administration/list/0/card");
        Assert.Equal(Guild.ApplyInfo["cast0001"].Name, game.Player.Text("OtherPlayerInfoPanel/playerName"));
    }

    [Fact]
    public void AnOfficerSeesTheRulesThatAnotherOneSaves()
    {
        Found(joinStatus: 0);
        game.Player.Click("SocietyHallPanel/tabs/3");
        game.Settle();
        // Makes sure that 40 isn't shown beforehand, so that finding it later proves a change in a
        // tab that was open all the time.
        Assert.DoesNotContain(game.Player.Texts("administration"), text => text.EndsWith(" 40", StringComparison.Ordinal));
        game.Change(player => LocalServer.Guild.Of(player)!.Record["levelLimit"] = 40);
        SocietyManager.Instance.LoadSociety();
        game.AwaitReplies();
        game.Settle();
        Assert.Contains(game.Player.Texts("administration"), text => text.EndsWith(" 40", StringComparison.Ordinal));
    }

    /// <summary>As in the bag, things with a red dot come first.</summary>
    [Fact]
    public void TheWarehouseBeginsWithWhatThePlayerCanUse()
    {
        const int Scroll = 10012, SwordFragment = 25111;
        Found(joinStatus: 0);
        // The scroll is put in first, so the fragment can come to the front only through sorting.
        var store = new JsonValue { [$"{Scroll}"] = 9, [$"{SwordFragment}"] = 3 };
        game.Change(player => LocalServer.Guild.Of(player)!.Record["store"] = store);
        // With 50 fragments in his bag the player has a use for more of them, which moves the
        // fragment ahead. The number 3 tells the two things apart.
        game.Console($"give {SwordFragment} 50");
        SocietyStoryCtrl.Create();
        game.Press("SocietyStoryPanel/tabs/1");
        game.AwaitReplies();
        Assert.Equal("3", string.Join(' ', game.Player.Texts("warehousePanel/rewardGrid/0")));
    }

    [Fact]
    public void TheWarehouseOpensOnItsLogAndWhatWasChosenCanBePutBack()
    {
        const int Scroll = 10012;
        Found(joinStatus: 0);
        game.Change(player => LocalServer.Guild.Of(player)!.Record["store"] = new JsonValue { [$"{Scroll}"] = 9 });
        var screen = SocietyStoryCtrl.Create()!;
        OpenWarehouse();
        game.Press("warehousePanel/pages/1");
        // Pressing on without a choice leaves 9. Two steps up make it 2 of 9, and two down take
        // the choice back, so the plain 9 returns.
        Assert.Equal("9", Choose(steps: 0));
        Assert.Equal("2/9", Choose(steps: 2));
        Assert.Equal("9", Choose(steps: -2));

        game.Press("SocietyStoryPanel/tabs/0");
        OpenWarehouse();
        // Page 0 is the log. The page chosen before must not be remembered when the warehouse is
        // opened again.
        Assert.Equal(0, screen.Object.Below<SocietyStoryWarehouseCtrl>()!.Object.Below<SubTabs>()!.Index);

        void OpenWarehouse()
        {
            game.Press("SocietyStoryPanel/tabs/1");
            game.AwaitReplies();
        }

        // What the thing says afterwards.
        string Choose(int steps)
        {
            game.Press("warehousePanel/rewardGrid/0");
            for (var step = 0; step < Math.Abs(steps); step++)
                game.Player.Click($"SocietyStoryWarehouseAllotPanel/count/{(steps > 0 ? "more" : "less")}");
            game.Press("SocietyStoryWarehouseAllotPanel/buyBtn");
            return string.Join(' ', game.Player.Texts("warehousePanel/rewardGrid/0"));
        }
    }

    /// <summary>A new guild has hardly a room.</summary>
    [Fact]
    public void NoDotCallsToAClosedDoor()
    {
        game.Enter(true);
        game.Change(player =>
        {
            var small = LocalServer.Guild.Found(player.Turn, "lunch", new() { ["name"] = "Late Lunch", ["lord"] = player.Id });
            Membership.Enter(small, player, SocietyDuty.Lord);
        });
        game.AwaitReplies();
        game.CloseDownTo<MainCtrl>();
        var town = UIManager.GetInstance().PeakUIComponent();
        // Several names of the enumeration may share a value, hence Distinct. The lit functions
        // are listed before the first is visited, since a visit can put dots out.
        foreach (var function in Enum.GetValues<WndType>().Distinct().Where(RedDots.Instance.IsLit).ToList())
        {
            GotoFucManager.Instance.GotoFunctionOfId(function);
            game.AwaitReplies();
            // A function that refuses leaves the town on top, which is how a dot on a closed door
            // is noticed. Closing down to the town again gives the next one the same start.
            Assert.True(UIManager.GetInstance().PeakUIComponent() != town, $"{function} calls, and is closed.");
            game.CloseDownTo<MainCtrl>();
        }
    }

    /// <summary>The player's own guild, in its hall.</summary>
    private void Found(int joinStatus)
    {
        game.Enter(true);
        // The guild is created by command, as a player would do it, so the client learns of it
        // without a load. It has no least strength, a least level of 1 and empty notices, which
        // tests rely on. The hall is left open for them.
        Assert.Equal(0, game.Ask(ON_SOCIETY_CREATE, new()
        {
            ["name"] = "Late Lunch", ["icon"] = 3, ["iconBg"] = 1, ["frame"] = 1, ["frameBg"] = 2, ["joinStatus"] = joinStatus,
            ["swordLimit"] = 0, ["levelLimit"] = 1, ["notice"] = "", ["inNotice"] = "",
        }).GetInt("sc"));
        SocietyHallPanelCtrl.Create();
        game.AwaitReplies();
        game.Settle();
    }
}
