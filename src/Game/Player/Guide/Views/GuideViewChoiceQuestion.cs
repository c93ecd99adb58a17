/*
 * Puts a question into the left or right dialog and builds one button for each step number listed
 * under "choice". Create stores the text key and side that StartGuide reads, so it comes first.
 * OnNext then either ends the step, if there are no answers, or uncovers the buttons, and the
 * button pressed decides which step follows.
 */
namespace Sixways.Game.Player;

/// <summary>
/// Somebody asks. A press brings the answers, each of which leads to a step of its own; one beside them reaches nothing behind them.
/// </summary>
public sealed class GuideViewChoiceQuestion : GuideViewModel
{
    /// <summary>
    /// Filled with the step's id and the answer's place, counted from zero: the second answer of
    /// step 12 is "question_12_1".
    /// </summary>
    public const string CHOICE_KEY = "question_{0}_{1}";

    /// <summary>
    /// Real seconds after StartGuide in which a press doesn't yet bring the answers.
    /// </summary>
    private const float ClickGuard = 1;

    private GuideSpeaker leftSpeaker = null!, rightSpeaker = null!;
    private SceneObject leftDialog = null!, rightDialog = null!, choiceItem = null!, leftNext = null!, rightNext = null!;
    private Label mLeftTitleName = null!, mRightTitleName = null!, mLeftContent = null!, mRightContent = null!;
    private Label leftTitle = null!, rightTitle = null!;
    private Grid choiceGrid = null!;
    private List<int> skipSteps = [];
    private string str = "";
    private bool isLeft;
    private double time;

    public static GuideViewChoiceQuestion Create(string textKey, bool isLeft)
    {
        var question = GuideView.New<GuideViewChoiceQuestion>(nameof(GuideViewChoiceQuestion));
        (question.str, question.isLeft) = (textKey, isLeft);
        return question;
    }

    public override void StartGuide(GuideStepEntity step)
    {
        base.StartGuide(step);
        time = Clock.Real;
        AudioManager.Instance.PlayGuideSound(step.ContentMusic);
        (leftDialog.Active, rightDialog.Active) = (isLeft, !isLeft);
        (isLeft ? leftSpeaker : rightSpeaker).Show(step, isLeft);
        (isLeft ? mLeftTitleName : mRightTitleName).Text = GuideSpeaker.NameOf(step);
        (isLeft ? leftTitle : rightTitle).Text = GuideSpeaker.TitleOf(step);
        (isLeft ? mLeftContent : mRightContent).Text =
            LanguageTool.GetText(str).Replace("(player_name)", PlayerInfo.Instance.ShownName);
        // "[5,8]" gives two answers, leading to steps 5 and 8; a missing or empty entry gives
        // none.
        skipSteps = step.GetGameStringByKey("choice") is [_, ..] choices
            ? [.. JsonValue.Parse(choices).Select(choice => choice.GetInt())]
            : [];
        foreach (var (place, skip) in skipSteps.Index())
            AddChoice(place, skip);
        // The buttons are built now but stay hidden until ShowChoices.
        choiceGrid.Object.Active = false;
    }

    private void AddChoice(int place, int skip)
    {
        var choice = choiceItem.Copy(choiceGrid.Object);
        (choice.Name, choice.Active) = ($"{place}", true);
        choice.Get<Button>()!.Text = LanguageTool.GetText(string.Format(CHOICE_KEY, mStepData.Id, place));
        choice.Get<Button>()!.SetClick(() =>
        {
            // The target is set before the step ends, so that it is known when the next step is
            // chosen.
            BaseGuideDataManager.Instance.SetSkipToStep(skip);
            View.OnClickStep(null);
        });
    }

    private void OnNext()
    {
        // Without answers there is nothing to uncover, so the press ends the step, even within the
        // first second.
        if (skipSteps.Count == 0)
            View.OnClickStep(null);
        else if (Clock.Real - time >= ClickGuard)
            ShowChoices();
    }

    private void ShowChoices()
    {
        leftNext.Active = rightNext.Active = false;
        choiceGrid.Object.Active = true;
        choiceGrid.Arrange();
        // An answer may stand right under the hand.
        Pointer.EndClick();
    }
}
