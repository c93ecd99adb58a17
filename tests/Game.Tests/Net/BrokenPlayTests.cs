/*
 * Plays whole scenarios through a TestGame whose server is killed, restarted or made to hang up,
 * and then compares what the client shows with what the server holds. The tests enter the game,
 * cause the failure, let the client recover by its own means and read both sides, through Coins
 * and ServersCoins or through a News snapshot. Faults.Heard tells how often a command reached the
 * server, which shows whether it was sent twice. NetTiming.Current is static and one test replaces
 * it, so Dispose puts the defaults back.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Net;

/// <summary>The whole game, while its server or its connection fails under it.</summary>
public sealed class BrokenPlayTests : IDisposable
{
    private const float Patience = 30;

    private readonly TestGame game = new();

    private static int Coins => KnapsackManager.Instance.GetItemNum(KnapsackType.Coin);

    /// <summary>
    /// Goes through Server.Running at each call, so after a restart it reads the instance that runs
    /// then.
    /// </summary>
    private long ServersCoins => game.Server.Running.Read(player => player.Count(KnapsackType.Coin));

    public void Dispose()
    {
        NetTiming.Current = new();
        game.Dispose();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APurchaseOutlastsTheServerAndIsMadeOnce(bool staysAwayLong)
    {
        // With patience 0 the client soon gives up and asks the player through a ConfirmDlg; with
        // 10,000 it is still trying behind the loading mask when the server returns. The two cases
        // thus recover by different paths.
        NetTiming.Current = new() { Patience = staysAwayLong ? 0 : 10_000, RebuildPause = 0 };
        game.Enter(advanced: true);
        var coins = Coins;
        var dialog = BuyCoinDlgCtrl.Create();
        game.Settle();
        // The server dies before the click, so the purchase first reaches it after the restart,
        // either by the client's own retry or by the player's confirmation.
        game.Server.Running.Kill();

        Interface.Click(dialog.Object.Find("confirmBtn"));
        game.App.Until(() => staysAwayLong ? UIManager.Find<ConfirmDlg>() != null : LoadingController.Instance != null, Patience);
        game.Server.Restart();
        if (staysAwayLong)
        {
            game.Settle();
            game.Player.Click("ConfirmDlg/confirmBtn");
        }
        // Both conditions are needed: the coins show that the reply has been handled, and the
        // missing mask that no command still blocks the game.
        game.App.Until(() => Coins > coins && LoadingController.Instance == null, Patience);

        Assert.Equal(ServersCoins, Coins);
        Assert.Single(game.Server.Faults.Heard(NetProtocol.BUY_COIN));
        Assert.Null(UIManager.Find<ConfirmDlg>());
    }

    [Fact]
    public void ABattleIsWonAndPaidThoughTheServerWasRestartedUnderIt()
    {
        game.Enter();
        var battle = new BattleDriver(game).Enter(110101).Fill().Start();
        // The restart falls between start and finish, so the server that checks the battle is not
        // the one that saw it begin.
        game.Server.Restart();

        Assert.InRange(battle.Finish(), 1, 3);
        battle.Leave();

        Assert.Single(game.Server.Faults.Heard(NetProtocol.ON_SERVER_BATTLE_CHECK));
        Assert.Equal(ServersCoins, Coins);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatAPushToldIsKnownOnceOnTheNextConnection(bool isLost)
    {
        game.Enter();
        // A hero the player does not own yet, so that owning it at the end can only come from the
        // gift below.
        var stranger = Tables.Load<GameConfigHero>().Root.First(row => !HeroManager.Instance.IsOwnHero(row.Id)).Id;
        // Clearing unbinds the push handlers. The pushes of the following change then find nobody,
        // which stands for news that was lost on the way.
        if (isLost)
            NetCmdManager.Instance.Clear();
        game.Change(player =>
        {
            player.Give(KnapsackType.Coin, 77);
            player.Give(KnapsackType.PlayerExp, 500);
            player.Give(stranger, 1);
            // Spending the full count leaves exactly 0 diamonds, the number expected at the end.
            player.Spend(KnapsackType.Diamond, player.Count(KnapsackType.Diamond));
        });
        game.CloseDownTo<MainCtrl>();
        // Makes sure of the starting point: the client lags behind the server just in the lost
        // case.
        Assert.Equal(isLost, Coins != ServersCoins);
        NetCmdManager.Instance.InitCmd();

        // The command runs on the old connection, and its answer is repeated on the new one.
        game.Server.Faults.HangUp(NetProtocol.CONSOLE_OPERATION);
        game.Console($"give {KnapsackType.Coin} 5");
        game.Change(_ => { });

        Assert.Equal((ServersCoins, 0), (Coins, KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond)));
        Assert.Equal(game.Server.Running.Read(player => player.Level), PlayerInfo.Instance.Level);
        Assert.True(HeroManager.Instance.IsOwnHero(stranger));
        // If the pushes were lost, the client first learns of the hero now and opens the panel.
        // Otherwise the panel was already closed by CloseDownTo and must not open a second time.
        Assert.Equal(isLost, UIManager.Find<NewHeroPanelCtrl>() != null);
    }

    /// <summary>None of this stands in the player's data, and the server has told whoever was there.</summary>
    [Fact]
    public void NewsOfAMomentWithoutALineCallsOnTheNextOne()
    {
        game.Enter(advanced: true);
        game.Console("mine 1 1 0");
        game.Change(player => Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player));
        MailManager.Instance.LoadMail();
        game.AwaitReplies();
        MailManager.Instance.GetMailGoodsAll();
        MailManager.Instance.GetMail().ForEach(letter => MailManager.Instance.ReadMail(letter.Id));
        game.AwaitReplies();
        // The baseline. The mail is collected and read and one mine is held, so that each field
        // can change later.
        Assert.Equal(new News(false, 0, false, false, true, PeakGameState.ScoreGame), News.Known);

        game.Server.Restart();
        using var friend = game.Server.NewPlayer("friend");
        friend.Console("level 50");
        friend.Do(NetProtocol.ON_SEND_PRIVATE_CHAT_MSG,
            new() { ["chatId"] = PlayerInfo.Instance.GpId, ["msg"] = WQUtility.EncodeBase64("Are you there?") });
        game.Server.Running.Change(
            player =>
            {
                Post.Send(player, "rain", []);
                RedEnvelopes.Leave(player.Turn, ("Somebody", 1), "The Boss", player.Now);
                GuildGifts.Leave(LocalServer.Guild.Of(player)!, player, player.Tables.Lookup<GuildRows>().Gifts.Values.First());
                // Single relies on the one mine that the console command gave; clearing it turns
                // HasMine from true to false.
                Mine.HeldBy(player.Turn, player.Id).Single().Clear();
                player.Turn.Shared("summit")["step"] = (int)PeakGameState.OutGame4To2;
            },
            PlayerInfo.Instance.GpId);
        // The news follow the first answer on the new connection, so they have come with the second.
        game.Ask(NetProtocol.HEART);
        game.Ask(NetProtocol.HEART);

        // All six values differ from the baseline, so none of them can pass by being left over
        // from before the restart.
        Assert.Equal(new News(true, 1, true, true, false, PeakGameState.OutGame4To2), News.Known);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void NeitherANewSceneNorANewScreenHidesThatTheSessionHasEnded(bool isNewScene)
    {
        game.Enter();
        game.Server.Faults.AnswerWithStatus(NetProtocol.HEART, StatusCode.MustLogInAgain);
        // Sends a beat at once instead of waiting for the timer, so the prepared status comes back
        // right away.
        NetHeartBeatManager.Instance.SendHeartBeat();
        game.App.Until(() => UIManager.Find<ConfirmDlg>() != null, Patience);

        // Either step could sweep the open dialog away. It must still be there to be clicked,
        // since confirming it is what leads to the login scene.
        if (isNewScene)
            MainScene.Load();
        else
            GotoFucManager.Instance.GotoFunctionOfId(WndType.Knapsack);
        game.AwaitScene();
        game.Settle();
        game.Player.Click("ConfirmDlg/confirmBtn");
        game.AwaitScene();

        Assert.True(SVSceneManager.GetInstance().IsLoginScene());
        Assert.Null(UIManager.Find<ConfirmDlg>());
    }

    /// <summary>
    /// Being a record, it compares by value, so one assertion covers the whole snapshot.
    /// </summary>
    private sealed record News(bool HasLetter, int Lines, bool HasEnvelope, bool HasGuildGift, bool HasMine, PeakGameState Summit)
    {
        /// <summary>
        /// Reads the managers anew at each access; the result is a copy that later news does not
        /// alter.
        /// </summary>
        public static News Known => new(
            MailManager.Instance.IsShowRed(), ChatManager.Instance.ChatInfoRedCounts, WorldBossManager.Instance.HasUnOpenRedBag(),
            SocietyManager.Instance.HasGift(), MineManager.Instance.HasMine(), PeakGameManager.Instance.gameState);
    }
}
