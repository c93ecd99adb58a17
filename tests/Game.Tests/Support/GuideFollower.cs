/*
 * Carries a player through running guides by looking at what the guide panel shows and touching
 * it. Follow loops while a guide runs or the naming panel is open; at each turn it notes the guide
 * in Heard and lets Act choose the matching gesture, or runs one frame if nothing is there to
 * touch. Look gives a listener in Looks the chance to inspect a step before it is answered.
 */
namespace Sixways.Game.Tests.Support;

/// <summary>Does with real touches what the guides ask, and remembers what was said.</summary>
public sealed class GuideFollower(TestGame game)
{
    private const int MostSteps = 4000;

    private static readonly Vector2 Anywhere = new(640, 300);

    /// <summary>Called at each step that shows, with the guide and the step.</summary>
    public Action<string>? Looks { get; set; }

    /// <summary>The guides that have spoken, in order.</summary>
    public List<int> Heard { get; } = [];

    private static BaseGuideDataManager Guides => BaseGuideDataManager.Instance;

    /// <summary>
    /// The naming panel counts by itself, even when no guide is running.
    /// </summary>
    private static bool IsBusy => GuideManager.Instance.IsGuiding() || UIManager.Find<OtherChangeNameCtrl>() != null;

    /// <summary>Until nobody speaks any more.</summary>
    public void Follow()
    {
        for (var step = 0; IsBusy; step++)
        {
            // Turns of the loop are counted, not frames, of which one turn can run many.
            Assert.True(step < MostSteps, $"Stuck at step {Guides.GetCurStepData()} under {UIManager.GetInstance().PeakUIComponent()}.");
            // Repeats in a row are dropped, later returns are kept: guides 5, 5, 7, 5 are heard as
            // 5, 7, 5.
            if (Guides.GetTaskData() is { } guide && Heard.LastOrDefault() != guide.Id)
                Heard.Add(guide.Id);
            if (!Act())
                game.App.Step(1, 0.05f);
        }
    }

    private static bool Shows(string path) => Interface.Find(path) is { ActiveInTree: true };

    private bool Act()
    {
        const string View = "Panel_NewGuide/";
        if (UIManager.Find<OtherChangeNameCtrl>() is not null)
            return TakeAName();
        // The grid lies inside the question, so both show once there are answers. Asked the other
        // way round, AskOn would go on pressing and no answer would be chosen.
        if (Shows(View + "GuideViewChoiceQuestion/choiceGrid"))
            return Click(View + "GuideViewChoiceQuestion/choiceGrid/0");
        if (Shows(View + "GuideViewChoiceQuestion"))
            return AskOn();
        if (Shows(View + "NewGuide_Dialog/mBtn"))
            return GoOn();
        if (Shows(View + "guide_view_point1/mFocusCollider"))
            return Click(View + "guide_view_point1/mFocusCollider");
        if (Shows(View + "guide_view_point3/mFingerObj"))
            return PlaceHero();
        return Shows(View + "guide_view_point4/mFingerObj") && Cast();
    }

    private bool GoOn()
    {
        var step = Guides.GetCurStepData();
        Look();
        // A press may merely hurry the text along, so he presses again every .8 seconds until the
        // step changes or the guide ends.
        while (Guides.GetCurStepData() == step && GuideManager.Instance.IsGuiding())
        {
            game.App.Step(8, 0.1f);
            game.Player.Click(Anywhere);
            game.AwaitReplies();
        }
        return true;
    }

    /// <summary>The question stands for a second before a press brings its answers.</summary>
    private bool AskOn()
    {
        Look();
        // Twelve frames of .1 make 1.2 seconds, just past that second. The answers are left to the
        // next turn of Follow.
        game.App.Step(12, 0.1f);
        game.Player.Click(Anywhere);
        return true;
    }

    private bool Click(string path)
    {
        Look();
        game.Player.Click(path);
        game.AwaitReplies();
        game.App.Step(4, 0.05f);
        return true;
    }

    private bool PlaceHero()
    {
        Look();
        new BattleDriver(game).Place(Guides.GetTaskData()!.BattlePlayerId, Guides.GetCurStepData()!.GetGameIntByKey("targetPos"));
        return true;
    }

    /// <summary>Pulls the skill onto the point that is asked for.</summary>
    private bool Cast()
    {
        // Both are read before Look, which may run frames, so the drag belongs to the step that
        // Act has seen.
        var (caster, step) = (GuideViewSkillDrag.FindCaster()!, Guides.GetCurStepData()!);
        Look();
        game.Player.Press(Aiming.PointOf(caster));
        // Frames between press, move and release let the game see a drag rather than a single
        // touch.
        game.App.Step(2, 0.02f);
        game.Player.MoveTo(Aiming.PointOf(step.ToPos));
        game.App.Step(2, 0.02f);
        game.Player.Release();
        game.App.Step(2, 0.02f);
        return true;
    }

    private bool TakeAName()
    {
        // Handles one page of the naming at a time; Follow comes back here until the panel is
        // gone. Without a name field or a next button, the first active choice is taken.
        game.App.Step(8, 0.1f);
        Looks?.Invoke("naming");
        if (Shows("GuideChangeNamePanel/namePanel"))
        {
            game.Press("GuideChangeNamePanel/randomBtn");
            game.Press("GuideChangeNamePanel/sureBtn");
        }
        else if (Shows("GuideChangeNamePanel/nextBtn"))
        {
            game.Press("GuideChangeNamePanel/nextBtn");
        }
        else
        {
            game.Player.Click(Interface.Find("GuideChangeNamePanel/grid")!.Children.First(choice => choice.Active));
        }
        return true;
    }

    private void Look()
    {
        // Without a listener no time passes here. With one, 24 frames of .05 give the step 1.2
        // seconds to come to rest, and guide 12 at step 3 is reported as "guide-12-3".
        if (Looks is null)
            return;
        game.App.Step(24, 0.05f);
        Looks($"guide-{Guides.GetTaskData()?.Id}-{Guides.GetCurStepData()?.Step}");
    }
}
