namespace Sixways.Game.Player;

/// <summary>
/// Somebody speaks, from the left or the right, and a click anywhere goes on. In the middle it only explains what is pointed at.
/// </summary>
public sealed class GuideViewDialog : GuideViewModel
{
    private const float ClickGuard = 1, LetterSeconds = 0.03f, LongestTyping = 1;
    private const int ShortText = 30;
    private const string Unseen = "[FFFFFF00]";

    private static readonly Vector2 CaptionRim = new(40, 26);

    private SceneObject leftDialog = null!, rightDialog = null!, centerDialog = null!, mBtn = null!, leftNext = null!, rightNext = null!;
    private GuideSpeaker leftSpeaker = null!, rightSpeaker = null!;
    private Label leftName = null!, rightName = null!, leftTitle = null!, rightTitle = null!;
    private Label leftContent = null!, rightContent = null!, centerContent = null!;
    private Button skipBtn = null!;
    private DialogWrapper mWrapper = new(DialogPos.Center, "");
    private List<string> units = [];
    private Label mContent = null!;
    private double time;

    private float Age => (float)(Clock.Real - time);

    public static GuideViewDialog Create(DialogWrapper wrapper)
    {
        var dialog = GuideView.New<GuideViewDialog>("NewGuide_Dialog");
        dialog.mWrapper = wrapper;
        return dialog;
    }

    /// <summary>The words as they are typed: a letter each, and colour marks whole. A bracket that never closes is left out.</summary>
    public static List<string> UnitsOf(string text)
    {
        var found = new List<string>();
        for (var at = 0; at < text.Length; at++)
        {
            var end = text[at] == '[' ? text.IndexOf(']', at) : at;
            if (end < 0)
                break;
            found.Add(text[at..(end + 1)]);
            at = end;
        }
        return found;
    }

    /// <summary>The box that speaks, for the pointer that it stands beside.</summary>
    public Transform GetDialog() => Chosen.Transform;

    public override void StartGuide(GuideStepEntity step)
    {
        base.StartGuide(step);
        time = Clock.Real;
        skipBtn.Object.Active = step.SkipStepId > 0;
        PlayVoice(step);
        (leftDialog.Active, rightDialog.Active, centerDialog.Active) = (false, false, false);
        Chosen.Active = true;
        if (mWrapper.Position != DialogPos.Center)
        {
            var isLeft = mWrapper.Position == DialogPos.Left;
            (isLeft ? leftSpeaker : rightSpeaker).Show(step, isLeft);
            (isLeft ? leftName : rightName).Text = GuideSpeaker.NameOf(step);
            (isLeft ? leftTitle : rightTitle).Text = GuideSpeaker.TitleOf(step);
        }
        mContent = mWrapper.Position switch { DialogPos.Left => leftContent, DialogPos.Right => rightContent, _ => centerContent };
        units = UnitsOf(mWrapper.GetDialogContent().Replace("(player_name)", PlayerInfo.Instance.ShownName));
        mBtn.Active = leftNext.Active = rightNext.Active = !mWrapper.IsMask;
        Type();
        if (mWrapper.Position == DialogPos.Center)
            centerDialog.Get<Widget>()!.Size = centerContent.Size + CaptionRim;
    }

    protected override void OnFrame() => Type();

    private SceneObject Chosen =>
        mWrapper.Position switch { DialogPos.Left => leftDialog, DialogPos.Right => rightDialog, _ => centerDialog };

    /// <summary>Short words come letter by letter, long ones within a second.</summary>
    private void Type()
    {
        var perLetter = units.Count > ShortText ? LongestTyping / units.Count : LetterSeconds;
        var shown = units.Count < 2 ? units.Count : Math.Min(units.Count, (int)(Age / perLetter));
        // What is still to come has its place already, so that no word changes its line.
        var text = string.Concat(units.Take(shown));
        if (shown < units.Count)
            text += Unseen + string.Concat(units.Skip(shown).Where(unit => unit.Length == 1));
        if (mContent.Text != text)
            mContent.Text = text;
    }

    /// <summary>A lord's line has a voice for each twin.</summary>
    private static void PlayVoice(GuideStepEntity step)
    {
        var voices = step.ContentMusic.Split('|');
        var isBrams = step.Image == GuideSpeaker.MAIN_HERO && GuideSpeaker.IsBram;
        if (voices[0] != "")
            AudioManager.Instance.PlayGuideSound(isBrams && voices.Length > 1 ? voices[1] : voices[0]);
    }

    private void OnNext()
    {
        if (Age >= ClickGuard)
            View.OnClickStep(null);
    }

    private void OnSkip()
    {
        if (Age < ClickGuard)
            return;
        BaseGuideDataManager.Instance.SetSkipToStep(mStepData.SkipStepId);
        View.OnPostClickStep();
    }
}
