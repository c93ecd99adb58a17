/*
 * Pictures the tavern at two stages: an advanced player with a fixed list of five errands, and a
 * level 11 player with the errands the game gives. The first stop writes its list into the
 * player's data, handles cards one by one, lets time pass and finally clears the list to show the
 * empty tavern.
 */
namespace Sixways.Tour;

internal static class TavernStops
{
    [Stop]
    private static void Tavern(TestGame game)
    {
        game.Enter(advanced: true);
        // Written before the panel is opened, so that the cards and their order are the same on
        // each run.
        game.Change(player => player[new("barTaskInfo", "{}")]["taskList"] = JsonValue.Parse(
            """
            [{"taskId":214,"finishTime":0,"heroIdList":[]},{"taskId":306,"finishTime":0,"heroIdList":[]},
             {"taskId":401,"finishTime":0,"heroIdList":[]},{"taskId":105,"finishTime":0,"heroIdList":[]},
             {"taskId":603,"finishTime":0,"heroIdList":[]}]
            """));
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Pub);
        game.AwaitReplies();
        game.Picture("tavern");
        for (var errand = 0; errand < 3; errand++)
        {
            game.Press($"PubPanel/grid/{errand}/nameLab");
            game.Picture($"tavern-card-{errand}");
            game.Press($"PubPanel/grid/{errand}/quickBtn");
            game.Picture($"tavern-picked-{errand}");
            // The button is pressed twice for each errand: the first press leads to the picked
            // picture, and the second acts on that choice.
            game.Press($"PubPanel/grid/{errand}/quickBtn");
        }
        game.Press("PubPanel/grid/3/nameLab");
        game.PressAndPicture("PubPanel/grid/3/hero1", "tavern-choice");
        game.CloseDownTo<PubPanelController>();
        game.Console("wait 7200");
        game.Picture("tavern-home");
        game.PressAndPicture("PubPanel/grid/2/showTaskBtn", "tavern-story");
        // ToList makes a copy, so removing errands inside the loop cannot disturb the walk.
        // Started errands are completed and the others given up; the request goes to the server,
        // and RemoveBarTask then drops the errand from the client's manager.
        foreach (var errand in PlayerManager.Instance.GetBarTaskInfos().ToList())
        {
            game.Ask(errand.IsStarted ? NetProtocol.COMPLETE_BAR_TASK : NetProtocol.GIVE_UP_BAR_TASK, new() { ["taskId"] = errand.taskId });
            PlayerManager.Instance.RemoveBarTask(errand);
        }
        game.CloseDownTo<PubPanelController>();
        game.Picture("tavern-empty");
    }

    /// <summary>The first evening at the tavern, with the heroes that one has by then.</summary>
    [Stop]
    private static void FirstErrands(TestGame game)
    {
        game.Enter(false, "level 11");
        game.Picture("tavern-street");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Pub);
        game.AwaitReplies();
        game.Picture("tavern-first");
        game.Press("PubPanel/grid/1/nameLab");
        game.Press("PubPanel/grid/1/giveUpBtn");
        game.Picture("tavern-give-up");
        game.CloseDownTo<PubPanelController>();
        game.Press("PubPanel/grid/1/refreshBtn");
        game.Picture("tavern-change");
    }
}
