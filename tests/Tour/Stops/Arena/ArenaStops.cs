/*
 * Visits the arena, the sharing of arena stars and the ranking boards, and takes a named picture
 * at each step. Each stop enters a game of its own, jumps to its screen through GotoFunctionOfId
 * and awaits the replies before it touches a control. Controls are addressed by paths that begin
 * with their panel, so the order of steps matters: CloseDownTo brings the arena back before the
 * next arena button is pressed.
 */
namespace Sixways.Tour;

internal static class ArenaStops
{
    [Stop]
    private static void Ladder(TestGame game)
    {
        game.Enter(advanced: true, "arena 240", "attack", "attack", "attack");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.KingdomWar);
        game.AwaitReplies();
        game.Picture("arena");
        game.PressAndPicture("ArenaPanel/recordBtn", "arena-records");
        game.CloseDownTo<ArenaController>();
        game.PressAndPicture("ArenaPanel/rewardBtn", "arena-rewards-climb");
        foreach (var page in (string[])["1", "2", "3"])
            game.PressAndPicture($"ArenaRewardPanel/{page}", $"arena-rewards-{page}");
        game.CloseDownTo<ArenaController>();
        game.Player.Click("ArenaPanel/enemies/1/bg");
        game.AwaitReplies();
        game.Picture("arena-opponent");
        game.CloseDownTo<ArenaController>();
        game.PressAndPicture("ArenaPanel/starBtn", "arena-star");
        game.CloseDownTo<ArenaController>();
        // The challenge leads to the line-up panel, where both following clicks land. Saving the
        // line-up starts the fight, so that click must come after its picture.
        game.Press("ArenaPanel/enemies/0/challengeBtn");
        game.Player.Click("TeamEmbattlePanel/oneEmbattleBtn");
        game.AwaitReplies();
        game.Picture("arena-line-up");
        game.Player.Click("TeamEmbattlePanel/saveEmbattleBtn");
        game.App.Until(() => UIManager.Find<PvpBattleResultController>() is not null, 400);
        game.Picture("arena-result");
    }

    [Stop]
    private static void SharedStars(TestGame game)
    {
        game.Enter(advanced: true);
        // Runs for 51, 52 and 53, so three friends are asked for before the arena opens.
        for (var friend = 51; friend < 54; friend++)
            game.Console($"friend {friend}");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.KingdomWar);
        game.AwaitReplies();
        game.PressAndPicture("ArenaPanel/starBtn", "arena-star-alone");
        game.Press("ArenaStarsPanel/shareBtn");
        game.AwaitReplies();
        game.Console("wait 60");
        game.AwaitReplies();
        game.Picture("arena-star-friends");
        game.Press("ArenaStarsSharePanel/friendGrid/0/agreeBtn");
        game.AwaitReplies();
        game.CloseDownTo<ArenaStarsPanel>();
        game.Picture("arena-star-shared");
        // Without a hyperlink in the world chat the stop ends quietly, with no picture of an
        // offer. Otherwise the tip is built straight from the first link's jsonInfo, not by a
        // click in the chat.
        if (ChatManager.Instance.GetWorldChatInfoList().OfType<ChatInfoHyperLink>().FirstOrDefault() is { } offer)
        {
            ArenaStarsShareTipsCtr.Create(new StarsBuffInfo(offer.jsonInfo));
            game.Picture("arena-star-offered");
        }
    }

    [Stop]
    private static void Rankings(TestGame game)
    {
        game.Enter(advanced: true, "arena 24");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Rank);
        game.AwaitReplies();
        // One index serves both as the tab to open and as the place in Shown(), which gives the
        // picture its name, so tabs and boards must keep the same order.
        for (var board = 0; board < RankBoard.Shown().Count; board++)
        {
            UIManager.Find<RankPanelCtrl>()!.Object.Find("tabs")!.Get<TabRail>()!.Open(board);
            game.AwaitReplies();
            game.Picture($"ranking-{RankBoard.Shown()[board].Type}");
        }
    }
}
