/*
 * Pictures the arena's panels up to the line-up before a challenge, and then each ranking board.
 * Both stops enter a game, jump to a screen by its WndType and await replies before each picture
 * that depends on them.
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
        // The records still lie over the arena here, and the reward button belongs to the arena
        // beneath.
        game.CloseDownTo<ArenaController>();
        game.PressAndPicture("ArenaPanel/rewardBtn", "arena-rewards-climb");
        foreach (var page in (string[])["1", "2", "3"])
            game.PressAndPicture($"ArenaRewardPanel/{page}", $"arena-rewards-{page}");
        game.CloseDownTo<ArenaController>();
        game.Player.Click("ArenaPanel/enemies/1/bg");
        game.AwaitReplies();
        game.Picture("arena-opponent");
        game.CloseDownTo<ArenaController>();
        game.Press("ArenaPanel/enemies/0/challengeBtn");
        game.Player.Click("TeamEmbattlePanel/oneEmbattleBtn");
        game.AwaitReplies();
        game.Picture("arena-line-up");
    }

    [Stop]
    private static void Rankings(TestGame game)
    {
        game.Enter(advanced: true, "arena 24");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Rank);
        game.AwaitReplies();
        // The board's index is also its tab's index, and the picture is named by the board's Type,
        // so names stay the same when boards change places.
        for (var board = 0; board < RankBoard.Shown().Count; board++)
        {
            UIManager.Find<RankPanelCtrl>()!.Object.Find("tabs")!.Get<TabRail>()!.Open(board);
            game.AwaitReplies();
            game.Picture($"ranking-{RankBoard.Shown()[board].Type}");
        }
    }
}
