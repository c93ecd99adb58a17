/*
 * Plays the main line one decision at a time: a caller repeats Step, which clears popups, then
 * lets a running guide lead, and otherwise picks one action by the screen on top. From the town he
 * goes to his quest or the map, from there to a level, its fight and its result. Fights are driven
 * through BattleDriver and guides through GuideFollower, and Way records what was done. Since no
 * plan is kept between calls, the next action depends on what the game shows.
 */
namespace Sixways.Game.Tests.Support;

/// <summary>A new player who wins every battle, and presses only what calls loudest.</summary>
public sealed class Follower(TestGame game)
{
    private const string Town = "MainMenuPanel", Map = "StoryMapPanel", Chooser = "StoryWaveChoosePanel";
    private const int Perfect = 100;

    private readonly BattleDriver battle = new(game);

    public GuideFollower Guides { get; } = new(game);

    /// <summary>What he has done, in order.</summary>
    public List<string> Way { get; } = [];

    private static bool Shows(string path) => Interface.Find(path) is { ActiveInTree: true };

    public void Step()
    {
        ReadPopups();
        // Nobody presses before he has seen what there is.
        if (battle.Top is MainCtrl)
        {
            // Forty frames of .1 make four seconds, in which the town can bring up a hint or a
            // guide; the second wait is for what those frames have asked of the server.
            game.AwaitReplies();
            game.App.Step(40, .1f);
            game.AwaitReplies();
        }
        if (GuideManager.Instance.IsGuiding())
        {
            // The count taken before lets the entry name just the guides added by this call. It
            // may name none, as a guide that was already the last one heard is not added again.
            var before = Guides.Heard.Count;
            Guides.Follow();
            Way.Add($"heard {string.Join(' ', Guides.Heard.Skip(before))}, comes to {battle.Top?.GetType().Name}");
            game.Settle();
            return;
        }
        // The order of the cases matters: those with a condition stand before the plain case for
        // the same screen, which would otherwise take their place.
        switch (battle.Top)
        {
            case FightWnd:
                Fight();
                break;
            case BattleEndWnd:
                // Single throws unless exactly one main button is showing on the won result, so a
                // lost battle doesn't pass unnoticed here.
                var golden = Interface.Find("BattleEndWnd/winWnd")!.All<Button>()
                    .Single(button => button is { Kind: ButtonKind.Main, Object.ActiveInTree: true });
                Press(golden.Object, $"result: {golden.Text}");
                break;
            case MainCtrl when Shows($"{Town}/mainLine/WeakGuidePoint") || TaskManager.Instance.IsMainQuestDone():
                // Read before the press, which may take the reward and so change the answer.
                var isDone = TaskManager.Instance.IsMainQuestDone();
                Press(Interface.Find($"{Town}/mainLine")!, isDone ? "town: takes the reward" : "town: follows the quest");
                if (!isDone)
                    DoTheQuest();
                break;
            case MainCtrl:
                var main = Interface.Find($"{Town}/demonMonsterBtn")!;
                Press(main, $"town: {main.Get<Button>()!.Text}");
                break;
            case StoryMapController when Shows($"{Map}/wayHome"):
                Press(Interface.Find($"{Map}/close")!, "map: home");
                break;
            case StoryMapController:
                var next = StoryManager.Instance.Standing.NextWave(1)!;
                Press(Interface.Find($"{Map}/1_{StoryKey.Number(next.ParentId)}/plate")!, "map: next level");
                break;
            // Chests come first, then the way back, and a fight when neither is offered.
            case StoryWaveChooseController when Interface.Find(Chooser)!.All<RewardBoxCtrl>().FirstOrDefault(box => box.Red) is { } box:
                Press(box.Object, "chooser: chest");
                break;
            case StoryWaveChooseController when Shows($"{Chooser}/wayOn"):
                Press(Interface.Find($"{Chooser}/close")!, $"chooser: back");
                break;
            case StoryWaveChooseController:
                Press(Interface.Find($"{Chooser}/fightBtn")!, "chooser: fight");
                break;
            case { } other:
                Way.Add($"closes {other.GetType().Name}");
                other.End();
                break;
        }
        game.AwaitScene();
        game.Settle();
    }

    /// <summary>Where it has led to, he does what it asks for, and comes back.</summary>
    private void DoTheQuest()
    {
        game.Settle();
        Way.Add($"  comes to {battle.Top?.GetType().Name}, and does what is asked");
        // The quest isn't played: the console command gets its id and target value, and back in
        // town a later Step can find it done.
        var quest = TaskManager.Instance.GetMainLineConfigOfId(TaskManager.Instance.GetCurMainLineTaskId())!;
        game.Console($"count {quest.TaskId} {quest.TargetValue}");
        game.AwaitReplies();
        game.CloseDownTo<MainCtrl>();
    }

    private void Fight()
    {
        Way.Add($"fights {StoryManager.Instance.battleStoryChapterWaveEntity?.Key}");
        battle.Fill();
        battle.Start();
        // The outcome is decided on the state of the started battle, so this has to come after
        // Start and before Finish.
        battle.State.agentManager.DecideWith(Perfect);
        battle.Finish();
        ReadPopups();
    }

    private void ReadPopups()
    {
        game.Settle();
        while (battle.Top is PlayerLevelUpController or NewHeroPanelCtrl or UnFullstarPanel or RewardTip or GrowShowController
            or PrivilegeGiftCtrl)
        {
            // A popup may have a guide speaking over it, which has to finish before the popup
            // itself is pressed.
            Guides.Follow();
            Way.Add($"  reads {battle.Top.GetType().Name}");
            if (battle.Top is UnFullstarPanel or PrivilegeGiftCtrl)
                game.Player.Click($"{battle.Top.Object.Name}/close");
            else
                game.Player.Click(new Vector2(8, 360));
            // One second for the popup to go, before the loop looks at the top again.
            game.App.Step(10, .1f);
            game.Settle();
        }
    }

    private void Press(SceneObject target, string name)
    {
        // Noted before the click, so that a click that fails still leaves its name at the end of
        // Way.
        Way.Add(name);
        game.Player.Click(target);
        game.AwaitReplies();
    }
}
