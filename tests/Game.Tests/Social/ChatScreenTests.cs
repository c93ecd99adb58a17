/*
 * Plays the chat from the player's side: buttons are pressed and fields filled in a TestGame, and
 * the assertions read labels, views and the ChatManager's lists. Lines come in three ways: through
 * the local server (Flood, Chatting, Whisper), straight into the client (AddChatInfo, TakePast),
 * or from the player himself (Say, TalkTo). The client's state sits in singletons such as
 * ChatManager and DanmakuManager, so a test enters the game first, and some clear those two to act
 * out a fresh login. What a line sets off is seen only after replies have been awaited or time has
 * been stepped; otherwise an assertion looks too early.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Social;

/// <summary>The chat as a player sees it.</summary>
public sealed class ChatScreenTests : IDisposable
{
    /// <summary>
    /// The test framework builds a new instance of the class for each test case, so no two cases
    /// share a game or its server.
    /// </summary>
    private readonly TestGame game = new();

    private static ChatManager Chat => ChatManager.Instance;

    /// <summary>
    /// Looked up again at each use, because a kept reference would go stale when the chat is closed
    /// or the game reopened. It needs an open chat; with none, the next access fails on null.
    /// </summary>
    private static ChatPanelCtrl Screen => UIManager.Find<ChatPanelCtrl>()!;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Follows one private talk through dot, page, reply and restart. The friend is a second client
    /// on the same server, so his line takes the real way through a request.
    /// </summary>
    [Fact]
    public void ATalkBetweenTwoGamesIsThereAfterARestartForThePlayerWhoHadIt()
    {
        game.Enter(before: "level 9");
        using var friend = game.Server.NewPlayer("friend");
        friend.Console("level 9");
        friend.Do(NetProtocol.CHANGE_USER_NAME, new() { ["name"] = "Bramble" });
        // The line carries a colour code and a face. The code has to appear as plain characters,
        // while "[5]" is missing from the label's text; the stored message further down still has
        // both.
        Whisper(friend, "Is [ff0000]this[-] red? [5]");
        game.Ask(1);
        game.Settle();
        Assert.Equal(1, Interface.Find("MainMenuPanel/chatBtn")!.Below<RedDot>()!.Count);

        game.Press("MainMenuPanel/chatBtn");
        Say("Good morning, all!");
        game.Press("ChatPanel/private");
        game.Press("ChatPanel/privateOutPart/0");
        // Reading the partner's talk, not merely opening the chat, is what must put the dot out.
        Assert.False(RedDots.Instance.IsLit(WndType.Chat));
        Assert.Equal("Is [ff0000]this[-] red? ", game.Player.Text("ChatPanel/privateChatTable/0/sheCtrl/mixLabel"));
        Say("It is not.");
        // Two views in ascending height. A gap under 80 would push the two lines into each other,
        // one over 200 would tear them apart.
        var places = Screen.Object.All<ChatUnitCtrl>().Select(unit => unit.Transform.LocalPosition.Y).Order().ToList();
        Assert.InRange(places[1] - places[0], 80, 200);
        game.App.Step(10, .3f);

        game.Reopen().Enter(before: "level 9");
        game.AwaitReplies();
        // The list has the newest line first, so the reply is at index 0 although it was said
        // second.
        var talk = Chat.GetPrivateChatInfoListByGpid(friend.PlayerId);
        Assert.Equal([("It is not.", true), ("Is [ff0000]this[-] red? [5]", false)], talk.Select(line => (line.GetMessage(), line.IsMe)));
        Assert.Equal(PlayerInfo.Instance.HeadFrame, talk[0].Frame);
        Assert.Equal("Bramble", Chat.GetPrivateRecordPlayerList().Single().PLayerName);
    }

    /// <summary>
    /// The same partner writes twice, first with frame 80001, then with 80002. One record must
    /// remain, and it must have taken over the later frame.
    /// </summary>
    [Fact]
    public void APartnerStandsInTheFrameThatHeWearsNow()
    {
        game.Enter(before: "level 9");
        foreach (var frame in (int[])[80001, 80002])
            Chat.AddChatInfo(new JsonValue { ["type"] = (int)ChatType.Private, ["gpId"] = "cast0009", ["iconFrame"] = frame });
        Assert.Equal(80002, Chat.GetPrivateRecordPlayerList().Single().Frame);
    }

    [Fact]
    public void WhatIsSaidLastBeforeTheGameClosesIsKeptAndOutlivesALineThatComesBeforeTheTown()
    {
        game.Enter(before: "level 9");
        TalkTo("cast0009");
        // No time is stepped between the talk and the reopening, so a line that was only kept
        // after some delay would be lost here.
        game.Reopen().Enter(before: "level 9");
        game.AwaitReplies();
        Assert.Equal("Hello", LastTo("cast0009"));

        // With the chat emptied, a guild line arrives before the past has been loaded. Two seconds
        // then pass, enough for a nearly empty chat to overwrite the kept talk if it wrongly saved
        // itself.
        Chat.Clear();
        Chat.AddChatInfo(new ChatInfo(ChatType.Society, "Good morning, guild"));
        game.App.Step(20, .1f);
        Chat.LoadDMMsg();
        Assert.Equal("Hello", LastTo("cast0009"));
    }

    /// <summary>
    /// The line "0" comes twice: once as it is said, and once more in the past that LoadDMMsg
    /// fetches. The chat has to recognise it, so exactly one is left both before and after loading.
    /// </summary>
    [Fact]
    public void WhatIsSaidOnTheWayIntoTownStandsInTheChatOnce()
    {
        game.Enter(before: "level 9");
        Chat.Clear();
        Flood(1);
        Assert.Single(Chat.GetWorldChatInfoList(), line => line.GetMessage() == "0");
        Chat.LoadDMMsg();
        game.Ask(1);
        Assert.Single(Chat.GetWorldChatInfoList(), line => line.GetMessage() == "0");
    }

    [Fact]
    public void WhatWasSaidInAGuildIsNotForTheNextOne()
    {
        game.Enter(before: "level 30");
        // Joining is done on the server directly, which spares the test the guild screens. The
        // first half proves that guild talk survives a restart; without that, its absence later
        // would prove nothing.
        game.Change(player => Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player));
        Chat.SendChatMsg(ChatType.Society, "The key is under the mat.");
        game.AwaitReplies();
        game.Reopen().Enter(before: "level 30");
        game.AwaitReplies();
        Assert.Contains("The key is under the mat.", GuildLines());
        game.App.Step(20, .1f);

        // The player logs in without a guild and joins the next one only afterwards, so the old
        // lines must be gone even though he has a guild again by the time of the check.
        game.Change(player => player[Membership.GuildId] = "");
        game.Reopen().Enter(before: "level 30");
        game.Change(player => Membership.Enter(LocalServer.Guild.Find(player.Turn, "loud")!, player));
        game.AwaitReplies();
        Assert.DoesNotContain("The key is under the mat.", GuildLines());

        static IEnumerable<string> GuildLines() => Chat.GetSocietyChatInfoList().Select(line => line.GetMessage());
    }

    /// <summary>Other ways out of town that have been followed rest for a while.</summary>
    [Fact]
    public void TheTownCountsWhatIsWrittenRightAfterAVisitToTheChat()
    {
        game.Enter(before: "level 9");
        using var friend = game.Server.NewPlayer("friend");
        friend.Console("level 9");
        // A visit to the chat reads no private talk, as no partner is chosen there. The first line
        // therefore still counts when the second comes, and the dot goes from 1 to 2.
        for (var unread = 1; unread <= 2; unread++)
        {
            Whisper(friend, "Are you there?");
            game.Ask(1);
            game.Settle();
            // Asking for a single RedDot also catches a second dot left on the button by the
            // return to town.
            Assert.Equal(unread, Assert.Single(Interface.Find("MainMenuPanel/chatBtn")!.All<RedDot>()).Count);
            game.Press("MainMenuPanel/chatBtn");
            game.CloseDownTo<MainCtrl>();
        }
    }

    [Fact]
    public void TheTalkThatWasChosenIsTheOneThatGoesWhoeverWritesMeanwhile()
    {
        game.Enter(before: "level 9");
        TalkTo("cast0009");
        game.Console("wait 2");
        TalkTo("cast0024");
        game.Press("MainMenuPanel/chatBtn");
        game.Press("ChatPanel/private");
        // This row must be the talk with cast0024, for cast0009 is the one expected to remain.
        game.Press("ChatPanel/privateOutPart/1/delegetBtn");
        game.Console("wait 2");
        // A line arrives while the question is still open and may reorder the rows beneath it. The
        // deletion must hold on to the partner that was chosen, not to the number of his row.
        game.Change(player => LocalServer.Chat.SayTo(player.Turn.Cast[8], player, "Are you there?"));
        game.Settle();
        game.Press("ConfirmDlgTwo/confirmBtn");
        Assert.Equal("cast0009", Chat.GetPrivateRecordPlayerList().Single().GpId);
    }

    [Fact]
    public void WhatIsHalfWrittenToOneIsNotSentToAnother()
    {
        game.Enter(before: "level 9");
        TalkTo("cast0009");
        TalkTo("cast0024");
        Chat.GotoPrivateChat(Chat.GetPrivaterRecordPlayerInfo("cast0009")!);
        game.AwaitReplies();
        game.Settle();
        // Whether the partner is online is not settled by this test, so either word will do; an
        // empty or raw label will not.
        Assert.Contains(game.Player.Text("ChatPanel/inMsgItemGrid/0/onlineLab"), new[] { "Online", "Offline" });
        Screen.Object.Below<Field>()!.Value = "Between you and me";
        // Choosing the other partner must change the reader and empty the field together. If the
        // text stayed, the next press on send would give it to the wrong one.
        game.Press("ChatPanel/inMsgItemGrid/1");
        Assert.Equal(("cast0024", ""), (Chat.CurPrivateChatPlayerGpid, Screen.Object.Below<Field>()!.Value));

        // The open tab leads from the talk back to all partners.
        game.Press("ChatPanel/private");
        Assert.Equal(2, Screen.Object.All<ChatOutMsgItemCtrl>().Count);
    }

    /// <summary>Whoever is called into a team while he writes may talk to somebody else there, before he comes back to his line.</summary>
    [Fact]
    public void WhatIsHalfWrittenStillGoesToItsReaderAfterATalkOnAnotherPage()
    {
        game.Enter(before: "level 9");
        TalkTo("cast0009");
        TalkTo("cast0024");
        Chat.GotoPrivateChat(Chat.GetPrivaterRecordPlayerInfo("cast0009")!);
        game.Settle();
        Screen.Object.Below<Field>()!.Value = "Between you and me";
        // The bag opens over the chat, and the second talk is started from there. Closing in two
        // steps, first down to the bag and then to the first chat, brings back the page with the
        // unfinished line.
        KnapsackController.Create(BagType.All);
        Chat.GotoPrivateChat(Chat.GetPrivaterRecordPlayerInfo("cast0024")!);
        game.CloseDownTo<KnapsackController>();
        game.CloseDownTo<ChatPanelCtrl>();
        game.Press("ChatPanel/sendBtn");
        // The last partner chosen anywhere was cast0024, so a page that asked the manager for its
        // reader only when sending would send this line to him.
        Assert.Contains(Chat.GetPrivateChatInfoListByGpid("cast0009"), line => line.GetMessage() == "Between you and me");
    }

    [Fact]
    public void WhatIsTypedWhileALineIsOnItsWayStays()
    {
        game.Enter(before: "level 9");
        game.Press("MainMenuPanel/chatBtn");
        game.Player.Type("ChatPanel/inputCtr", "Soup?");
        // With the answers held back, the first line stays on its way while the player goes on
        // typing and picks a face.
        game.Server.Faults.HoldAnswers();
        game.Player.Click("ChatPanel/sendBtn");
        Assert.True(Screen.Object.Below<Field>()!.Input.Focused);
        Screen.Object.Below<Field>()!.Input.Insert("Soup? Anybody?");
        game.Player.Click("ChatPanel/phizBtn");
        game.App.Step(2);
        game.Player.Click("ChatPanel/phizPart/1");
        game.Server.Faults.AnswerAll();
        game.AwaitReplies();
        // When the answer comes, the field must not be cleared: it keeps the new text with the
        // chosen face "[1]" at its end, while only "Soup?" has been said.
        Assert.Equal("Soup? Anybody?[1]", Screen.Object.Below<Field>()!.Value);
        Assert.Equal("Soup?", Chat.GetWorldChatInfoList().OfType<ChatInfo>().Single(said => said.IsMe).GetMessage());
    }

    [Fact]
    public void ALineIsSaidAsItStandsInItsFieldHoweverWideItsLetters()
    {
        game.Enter(before: "level 30");
        game.Press("MainMenuPanel/chatBtn");
        game.Press("ChatPanel/phizBtn");
        game.Press("ChatPanel/phizPart/1");
        Assert.Equal("[1]", Screen.Object.Below<Field>()!.Value);
        var line = Write("ChatPanel");
        // The field is full to within one unit of 90, so a face of three characters no longer
        // fits. It has to be left out whole, since a part such as "[" would be sent as text.
        game.Press("ChatPanel/phizPart/1");
        Assert.Equal(line, Screen.Object.Below<Field>()!.Value);
        game.Press("ChatPanel/sendBtn");
        game.AwaitReplies();
        Assert.Equal(line, Chat.GetWorldChatInfoList().OfType<ChatInfo>().Single(said => said.IsMe).GetMessage());

        game.Console("give 10000 500");
        // The same rule is checked again for the flying line, which has its own panel and its own
        // list.
        game.CloseDownTo<MainCtrl>();
        MsgDMPanel.Create();
        game.Settle();
        line = Write("MsgDMPanel");
        game.Press("MsgDMPanel/sendBtn");
        game.AwaitReplies();
        Assert.Equal(line, Chat.GetMsgDMList().Single(said => said.IsMe).GetMessage());

        static string Write(string screen)
        {
            var field = Interface.Find(screen)!.Below<Field>()!;
            // The literal has 68 characters, yet its width in the field must come to 89 or 90, so
            // width is not a count of letters. The text is read back from the field because what
            // stands there, not what was assigned, has to arrive.
            field.Value = "Кто-нибудь видел мой дорожный указатель? Он стоял у самого трактира!";
            Assert.InRange(TypedText.Width(field.Value), 89, 90);
            return field.Value;
        }
    }

    [Fact]
    public void AFewViewsShowAnyNumberOfLinesAndWhoReadsOldOnesKeepsThem()
    {
        game.Enter(before: "level 9");
        game.Press("MainMenuPanel/chatBtn");
        Flood(200);
        // Flood numbers its lines from 0, so the last of 200 is "199". The chat keeps 50 of them.
        Assert.Equal("199", Shown[0]);
        Assert.Equal(50, Chat.GetWorldChatInfoList().Count);

        // The drag moves the list to older lines. A further line then arrives, and what is shown
        // must stay the same instead of jumping to the newest.
        game.Player.Drag(new Vector2(330, 560), new Vector2(330, 120));
        game.App.Step(20, .1f);
        var read = Shown;
        Assert.DoesNotContain("199", read);
        Flood(1);
        Assert.Equal(read, Shown);
        // Hidden views are counted too, so the bound covers what has been built and filled, not
        // just what is in sight: views are reused as the list moves.
        Assert.InRange(Screen.Object.All<ChatUnitCtrl>(hidden: true).Count(unit => unit.Line != null), 1, ChatList.MostViews);
    }

    /// <summary>
    /// The talk is left in two ways, back to the partners or over to another channel. Either way
    /// the scrolled position must be forgotten.
    /// </summary>
    [Theory]
    [InlineData("private")]
    [InlineData("world")]
    public void ATalkThatIsOpenedAgainBeginsWithItsNewestLine(string otherTab)
    {
        game.Enter(before: "level 9");
        TalkTo("cast0009");
        var partner = Chat.GetPrivaterRecordPlayerInfo("cast0009")!;
        // These lines skip the server and therefore have to be in the form it sends, with the
        // message in Base64. Twenty of them, "0" to "19", are more than the page shows after the
        // drag.
        for (var number = 0; number < 20; number++)
            Chat.AddChatInfo(new JsonValue
            {
                ["type"] = (int)ChatType.Private, ["gpId"] = "cast0009", ["message"] = WQUtility.EncodeBase64($"{number}"),
            });
        Chat.GotoPrivateChat(partner);
        game.Settle();
        game.Player.Drag(new Vector2(330, 480), new Vector2(330, 250));
        game.App.Step(20, .1f);
        Assert.DoesNotContain("19", Shown);

        game.Press($"ChatPanel/{otherTab}");
        Chat.GotoPrivateChat(partner);
        game.Settle();
        Assert.Equal("19", Shown[0]);
    }

    [Fact]
    public void WhoeverLooksForAFaceStillSeesTheNewestLine()
    {
        game.Enter(before: "level 9");
        game.Press("MainMenuPanel/chatBtn");
        Flood(20);
        var foot = Foot();
        game.Press("ChatPanel/phizBtn");
        Assert.Equal("19", Shown[0]);
        // The panel with the faces takes its own height from the list, so the lowest line has to
        // rise by just that much, and come down again when the panel closes.
        Assert.Equal(foot + Interface.Find("ChatPanel/phizPart")!.Below<Tip>()!.Height, Foot(), tolerance: 1);
        game.Press("ChatPanel/phizBtn");
        Assert.Equal(foot, Foot(), tolerance: 1);

        static float Foot() => Screen.Object.All<ChatUnitCtrl>().Min(unit => unit.Transform.LocalPosition.Y);
    }

    /// <summary>A team that waits for its captain soon has a dozen of them.</summary>
    [Fact]
    public void TheGamesOwnLinesFillThePageUpToItsTop()
    {
        game.Enter(before: "level 9");
        for (var second = 0; second < 20; second++)
            Chat.AddChatInfo(new ChatInfo(ChatType.System, $"Starting in {second}"));
        game.Press("MainMenuPanel/chatBtn");
        var list = Screen.Object.Below<ChatList>()!;
        // Lines of the game itself may be lower than those of players, so a number of views that
        // fills the page with the latter could leave a gap here. The summed heights must reach the
        // height of the list.
        Assert.True(list.Shown.Sum(unit => unit.HeightOf(unit.Line!)) >= list.Height);
    }

    /// <summary>
    /// No battle is fought: a line arrives, and then the town is loaded anew. The new strip has to
    /// show itself for a line that came before it existed.
    /// </summary>
    [Fact]
    public void WhatWasSaidDuringABattleIsHeardInTownAfterIt()
    {
        game.Enter(before: "level 9");
        game.CloseDownTo<MainCtrl>();
        Flood(1);
        MainScene.Load();
        game.AwaitScene();
        Assert.True(Interface.Find("MainMenuPanel/chatEasy")!.Active);
    }

    [Fact]
    public void TheTownsStripIsAsLongAsWhatIsSaid()
    {
        game.Enter(before: "level 9");
        game.CloseDownTo<MainCtrl>();
        string[] lines = ["Soup?", "My heroes have been away for the tavern since four. Was it the geese?"];
        // The selection has side effects, and ToList runs it at once and in order. Each width is
        // thus measured while its own line is on the strip.
        var widths = lines.Select(line =>
        {
            Chat.AddChatInfo(new ChatInfo(ChatType.World, line));
            Assert.Equal(line, game.Player.Text("MainMenuPanel/chatEasy/content"));
            return Interface.Find("MainMenuPanel/chatEasy")!.Get<Tip>()!.Width;
        }).ToList();
        Assert.True(widths[0] < widths[1]);
    }

    /// <summary>The dialog in which he writes it covers the sky, and perhaps he reads the history there.</summary>
    [Fact]
    public void WhoeverHasPaidForALineSeesItFly()
    {
        game.Enter(before: "level 30");
        game.Console("give 10000 5");
        game.CloseDownTo<MainCtrl>();
        MsgDMPanel.Create();
        game.Settle();
        Interface.Find("MsgDMPanel")!.Below<Field>()!.Value = "Has anybody seen my signpost?";
        game.Press("MsgDMPanel/sendBtn");
        // Eight seconds pass under the open dialog. A line that was used up during them could not
        // fly within the five seconds allowed after the return to town.
        game.App.Step(80, .1f);
        game.CloseDownTo<MainCtrl>();
        game.App.Until(() => MsgDMCtrl.Instance!.Flying == 1, within: 5);
    }

    [Fact]
    public void WhatHasFlownBeforeTheLoginFliesOnceAndStandsInTheHistory()
    {
        string[] lines = [.. Enumerable.Range(0, 20).Select(number => $"Line {number}")];
        using var other = game.Server.NewPlayer("other");
        // The lines are said through another player's account before the game logs in, so they can
        // reach it only as part of the past.
        game.Server.Running.Change(player => Array.ForEach(lines, line => Chatting(player, line)), other.PlayerId);
        game.Enter(before: "level 30");
        game.CloseDownTo<MainCtrl>();
        Assert.Equal(lines, Chat.GetMsgDMList().Select(line => line.GetMessage()));
        Assert.Equal(lines.Length, Chat.LoginMsgCount);
        // Both have to reach zero: no line waiting and none still in the air. After the restart
        // the 20 lines are in the history again, but none counts for flying.
        game.App.Until(() => Chat.GetMsgLoginDMCount() == 0 && MsgDMCtrl.Instance!.Flying == 0, within: 60);

        game.Reopen().Enter(before: "level 30");
        game.CloseDownTo<MainCtrl>();
        Assert.Equal((0, lines.Length), (Chat.LoginMsgCount, Chat.GetMsgDMList().Count));
    }

    /// <summary>There is no place for it yet.</summary>
    [Fact]
    public void WhatIsSaidOnTheWayIntoTownFliesThereOnce()
    {
        game.Enter(before: "level 30");
        game.CloseDownTo<MainCtrl>();
        // Emptying both the chat and the queue of flying lines puts the client back to where
        // nothing has been loaded, while the server still knows what is said from here on.
        Chat.Clear();
        DanmakuManager.Instance.Clear();
        game.Change(player => Chatting(player, "Soup?"));
        game.Console("wait 2");
        game.Change(player => Chatting(player, "Soup!"));
        // Both lines come as they are said and again with the past. Each may wait only once, and
        // in the order in which it was said.
        Chat.LoadDMMsg();
        game.Ask(1);
        Assert.Equal(["Soup?", "Soup!"], Waiting());

        static IEnumerable<string> Waiting()
        {
            // GetMsgDM takes the line out of the queue, so this empties it and ends at null.
            while (Chat.GetMsgDM() is { } line)
                yield return line.GetMessage();
        }
    }

    [Fact]
    public void WhatIsSaidBetweenTwoScenesFliesInTheNextOne()
    {
        game.Enter(before: "level 30");
        game.CloseDownTo<MainCtrl>();
        MainScene.Load();
        // Waits for the moment when the old screens are gone and the new ones are not there yet;
        // the line is said exactly in that gap.
        game.App.Until(() => UIManager.GetInstance().PeakUIComponent() is null);
        game.Server.Running.Change(player => Chatting(player, "Soup?"));
        game.AwaitScene();
        game.App.Until(() => MsgDMCtrl.Instance is { Flying: 1 }, within: 5);
    }

    /// <summary>
    /// The request for the past either fails or is answered with an object that holds no lists. In
    /// both cases the chat must stop waiting for the past and let new lines in.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void LinesFlyAlsoWhenWhatWasSaidBeforeNeverComes(bool isRefused)
    {
        game.Enter(before: "level 30");
        game.CloseDownTo<MainCtrl>();
        Chat.Clear();
        DanmakuManager.Instance.Clear();
        if (isRefused)
            game.Server.Faults.AnswerWithStatus(NetProtocol.ON_LOAD_DM_MSG, 3, 1);
        else
            game.Server.Faults.AnswerWith(NetProtocol.ON_LOAD_DM_MSG, JsonValue.Object());
        Chat.LoadDMMsg();
        game.AwaitReplies();
        game.Change(player => Chatting(player, "Soup?"));
        game.Ask(1);
        Assert.Equal(["Soup?"], Chat.GetMsgDMList().Select(line => line.GetMessage()));
    }

    /// <summary>
    /// Of 60 lines said the history keeps 50. For the sky, 400 more are queued and 150 seconds
    /// pass; the lower bound of 10 makes sure that an empty sky does not pass for a limited one.
    /// </summary>
    [Fact]
    public void HoweverManyLinesFlyFiftyOneAreSeen()
    {
        game.Enter(before: "level 30");
        game.Change(player => Enumerable.Range(0, 60).ToList().ForEach(number => Chatting(player, $"Look, line {number} of so many")));
        game.Ask(1);
        Assert.Equal(50, Chat.GetMsgDMList().Count);
        FlySwarm(400);
        game.App.Step(1500, .1f);
        Assert.InRange(MsgDMCtrl.Instance!.Flying, 10, MsgDMCtrl.MostFlying);
    }

    [Fact]
    public void TheBannerTellsOneThingAnHourAtHalfPast()
    {
        game.Enter(advanced: true);
        game.CloseDownTo<MainCtrl>();
        // The sheet has other kinds of announcements as well. Only the texts of kind "turn" are
        // compared, so the rest may appear on the banner without spoiling the count.
        var lines = Sheet.Lines("announcements").Where(line => line["kind"] == "turn").Select(line => line["text"]).ToHashSet();
        HashSet<string> heard = [];
        // From seven in the evening on everybody is here.
        var evening = TestServer.Noon + 7 * ServerCalendar.Hour + 1;
        game.Console($"clock {evening}");
        for (var second = 0; second < ServerCalendar.Hour; second += 5)
        {
            // The server's clock is set once a minute, the client's every five seconds and to the
            // same time, so the two do not drift apart while the hour goes by.
            if (second % ServerCalendar.Minute == 0)
                game.Console($"clock {evening + second}");
            ServerClock.Sync(evening + second);
            game.App.Step(5, 1);
            heard.UnionWith(MsgBroadcastCtrl.Instance!.Object.All<Label>().Select(label => label.Text).Where(lines.Contains));
        }
        // The set holds a text once however often it is seen. One entry means that something was
        // announced in this hour, and nothing else after it.
        Assert.Single(heard);
    }

    [Fact]
    public void LinesFlyInTenLanesAndNoneRunsIntoAnother()
    {
        game.Enter(before: "level 30");
        FlySwarm(40);
        game.App.Until(() => MsgDMCtrl.Instance is { Flying: > 0 }, within: 20);
        var seen = new HashSet<int>();
        for (var step = 0; step < 400; step++)
        {
            game.App.Step(1, .1f);
            // Lines are grouped by lane and sorted from left to right. Each must begin at least
            // the length of its left neighbour further on; 9999 only leaves the distance open
            // upwards. A lane with one line has no pairs and passes.
            var lanes = MsgDMCtrl.Instance!.Object.All<MsgBroadcastItem>().GroupBy(LaneOf)
                .Select(lane => lane.OrderBy(line => line.Transform.LocalPosition.X).ToList()).ToList();
            seen.UnionWith(lanes.Select(lane => LaneOf(lane[0])));
            Assert.All(lanes, lane => Assert.All(lane.Zip(lane.Skip(1)), pair =>
                Assert.InRange(pair.Second.Transform.LocalPosition.X - pair.First.Transform.LocalPosition.X, pair.First.Length, 9999)));
        }
        Assert.Equal(Enumerable.Range(0, 10), seen.Order());

        // Lanes lie 30 apart, going down: a line at -90 is in lane 3, and the ten lanes reach from
        // 0 to -270.
        static int LaneOf(MsgBroadcastItem line) => (int)MathF.Round(line.Transform.LocalPosition.Y / -30);
    }

    /// <summary>Lines of the past come close together; between two new ones half a minute may pass.</summary>
    private static void FlySwarm(int lines) => DanmakuManager.Instance.TakePast(Enumerable.Range(0, lines).Select(_ => new JsonValue
    {
        ["gpId"] = "somebody",
        ["name"] = "Somebody",
        ["message"] = WQUtility.EncodeBase64("Has anybody seen my signpost? It was here."),
        ["time"] = (ServerClock.Now + 1) * 1000,
    }));

    /// <summary>
    /// The speaker is one of the cast; the player only gives access to the turn. The game therefore
    /// hears the line as somebody else's.
    /// </summary>
    private static void Chatting(LocalServer.Player player, string text) => LocalServer.Chat.Fly(player.Turn.Cast[3], text);

    /// <summary>
    /// Sorted from the bottom up. The newest line stands lowest, so index 0 is the newest one in
    /// view, which is not the newest of the chat once somebody has scrolled.
    /// </summary>
    private static List<string> Shown =>
        [.. Screen.Object.All<ChatUnitCtrl>().OrderBy(unit => unit.Transform.LocalPosition.Y).Select(unit => unit.Line!.GetMessage())];

    private static string? LastTo(string partner) => Chat.GetPrivateChatInfoListByGpid(partner).At(0)?.GetMessage();

    /// <summary>
    /// Works without an open chat. The partner is put on record before the line goes out, and the
    /// replies are awaited so that a test can restart or look at the talk at once.
    /// </summary>
    private void TalkTo(string partner)
    {
        Chat.AddPrivateRecordPlayer(new() { GpId = partner, PLayerName = partner });
        Chat.SendChatMsg(ChatType.Private, "Hello", chatId: partner);
        game.AwaitReplies();
    }

    /// <summary>
    /// Speaks through the server's own method, not through a player's request, so the limit on how
    /// fast a player may talk does not stop 200 lines. Numbers begin at 0 again with each call.
    /// </summary>
    private void Flood(int lines)
    {
        game.Change(player =>
            Enumerable.Range(0, lines).ToList().ForEach(number => LocalServer.Chat.SayToWorld(player.Turn.Cast[3], $"{number}")));
        game.Settle();
    }

    /// <summary>
    /// Needs the chat to be open, and does not wait for the answer; a test that needs the line
    /// accepted has to wait itself.
    /// </summary>
    private void Say(string text)
    {
        Screen.Object.Below<Field>()!.Value = text;
        game.Press("ChatPanel/sendBtn");
    }

    private void Whisper(Bot from, string text) => from.Do(
        NetProtocol.ON_SEND_PRIVATE_CHAT_MSG, new() { ["msg"] = WQUtility.EncodeBase64(text), ["chatId"] = PlayerInfo.Instance.GpId });
}
