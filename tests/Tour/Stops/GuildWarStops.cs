using Sixways.LocalServer;

namespace Sixways.Tour;

internal static class GuildWarStops
{
    /// <summary>A war from the first minute to the last: a point is attacked with company, another one defended, and the spoils are fetched.</summary>
    [Stop]
    private static void War(TestGame game)
    {
        game.Enter(true, "give 10000 900");
        game.Change(player => Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player, SocietyDuty.ViceLord));
        game.AwaitReplies();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.SocietyWar);
        game.AwaitReplies();
        game.Picture("war-last");
        UIManager.Find<SocietyWarLastHurtCtrl>()?.End();
        game.Settle();
        game.Picture("war-peace");
        game.Console("war");
        game.App.Step(90, 1 / 30f);
        game.AwaitReplies();
        game.Picture("war-map");
        game.Player.Click("SocietyWarPanel/6/iconSpr");
        game.AwaitReplies();
        game.Picture("war-point");
        game.Press("SocietyWarPointPanel/btn");
        game.AwaitReplies();
        game.Settle();
        game.Picture("war-room");
    }
}
