/*
 * Plays the mines in two stories: holding and upgrading mines, and winning back a lost one. Shifts
 * prepares its mines by console commands, then moves through the map and returns to it with
 * CloseDownTo after each popup, because the points can only be pressed when the map is free.
 * WonBack has the storm take the mine at the start and fights for it with a line-up made
 * beforehand.
 */
namespace Sixways.Tour;

internal static class MinesStops
{
    [Stop]
    private static void Shifts(TestGame game)
    {
        game.Enter(advanced: true, "arena 300");
        game.Ask(NetProtocol.ON_SOCIETY_APPLY, new() { ["societyId"] = "loud" });
        // Two mines are held and time passes before the map opens, so that the first picture shows
        // shifts already under way.
        game.Console("mine 1 2 4");
        game.Console("mine 2 1 0");
        game.Console("wait 12000");
        game.CloseDownTo<MainCtrl>();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Mine);
        game.AwaitReplies();
        game.Picture("mines");
        game.Press("MinePanel/nextPage");
        game.Picture("mines-own");
        game.PressAndPicture("MinePanel/point5/press", "mines-own-shift");
        game.Press("MineInfoPanel/fightBtn");
        game.Picture("mines-upgraded");
        game.PressAndPicture("MineInfoPanel/box1", "mines-chest");
        game.CloseDownTo<MinePanelCtrl>();
        // Opens the same point again, since the chest's popup and the point's window were both
        // closed above.
        game.Press("MinePanel/point5/press");
        game.Console("wait 12000");
        // Writes the raid counter straight into the player's record, as text key and number, which
        // spares the stop eight real raids. The mine's window is open meanwhile and has to follow
        // the change.
        game.Change(player => player[new("minePlunderCount", "0")] = 8);
        game.Picture("mines-eight-raids");
        game.CloseDownTo<MinePanelCtrl>();
        // A free mine is pressed while others are held, so the fight button has to ask which one
        // to leave.
        game.PressAndPicture("MinePanel/point8/press", "mines-free");
        game.PressAndPicture("MineInfoPanel/fightBtn", "mines-leave-the-other");
        game.CloseDownTo<MinePanelCtrl>();
        game.Press("MinePanel/areaTabs/2");
        game.Picture("mines-super");
        game.PressAndPicture("MinePanel/point2/press", "mines-other");
        game.CloseDownTo<MinePanelCtrl>();
        // The storm comes before the enemy list is opened, so that there is somebody on it.
        game.Console("storm");
        game.PressAndPicture("MinePanel/enemyBtn", "mines-enemies");
        game.CloseDownTo<MinePanelCtrl>();
        game.PressAndPicture("MinePanel/societyBtn", "mines-guild");
        game.CloseDownTo<MinePanelCtrl>();
        // 200 steps of 0.1 are twenty seconds of app time, spent before the news is opened.
        game.App.Step(200, .1f);
        game.AwaitReplies();
        game.PressAndPicture("MinePanel/news", "mines-news");
    }

    /// <summary>A mine is lost, and won back.</summary>
    [Stop]
    private static void WonBack(TestGame game)
    {
        // The order is needed: the mine must be held before the storm can take it.
        game.Enter(advanced: true, "arena 300", "mine 1 2 4", "storm");
        // The line-up is made before the map opens, as the fight below uses it.
        var camps = new CampDriver(game).LineUp(PvpPlayId.Mine);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Mine);
        game.AwaitReplies();
        game.Press("MinePanel/enemyBtn");
        // Takes the first row of the enemy list, which exists only because of the storm above.
        game.Press("MineEnemyPanel/grid/0/button");
        game.Picture("mines-thief");
        // The type argument names the map's window, the place where the fight has to end before
        // the last picture.
        camps.Fight<MinePanelCtrl>("MineInfoPanel/fightBtn");
        game.Picture("mines-won-back");
    }
}
