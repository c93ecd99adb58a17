namespace Sixways.Game.Player;

/// <summary>
/// Somebody speaks, from the left or the right; a click anywhere goes on, and so does a cast that the words ask for. In the middle it only
/// explains what is pointed at. One press on "Skip" ends the guide.
/// </summary>
public sealed class GuideViewDialog : GuideViewModel
{
    private const float ClickGuard = 1, LetterSeconds = 0.03f, LongestTyping = 1;
    private const int ShortText = 30;
    private const string Unseen = "[FFFFFF00]";

    /// <summary>From the title to the button that ends a guide.</summary>
    private const float SkipMargin = 12;

    /// <summary>How near to a caster a press must be.</summary>
    private const float CasterReach = 60;

    /// <summary>From the middle of the page to the upper edge of the words, and to the hat of whoever says them.</summary>
    private const float WordsTop = -210, HatTop = 20;

    /// <summary>From the middle of a speaker to what stands beside him.</summary>
    private const float SpeakerReach = 215;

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
    private bool isObeyed, isSeen;

    private float Age => (float)(Clock.Real - time);

    /// <summary>The hand lies neither on the words nor on who says them.</summary>
    private bool IsBesideSpeech
    {
        get
        {
            var hand = Transform.ToLocal(new(Interface.ToWorld(Pointer.Position), 0));
            var speaker = mWrapper.Position == DialogPos.Left ? leftSpeaker : rightSpeaker;
            return hand.Y > HatTop || (hand.Y > WordsTop && MathF.Abs(hand.X - speaker.Transform.LocalPosition.X) > SpeakerReach);
        }
    }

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
        PlaceSkip(step.SkipStepId > 0);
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
        ClickListener.Of(mBtn).SetPress(OnPress);
        mBtn.Active = leftNext.Active = rightNext.Active = !mWrapper.IsMask;
        Type();
        if (mWrapper.Position == DialogPos.Center)
            centerDialog.Get<Widget>()!.Size = centerContent.Size + CaptionRim;
    }

    protected override void OnFrame()
    {
        // Nobody reads through a loading picture that fades. Once he has begun to read, another page's coming doesn't take it back.
        isSeen |= !Dissolve.IsUnderWay;
        if (!isSeen)
            time = Clock.Real;
        Type();
        // The aim has begun without the step that teaches it, and so takes any target.
        if (isObeyed && JoystickBase.Current is not null)
            View.OnClickStep(null);
    }

    /// <summary>In the uppermost line, where a page has nothing that a guide could point at.</summary>
    private void PlaceSkip(bool canSkip)
    {
        skipBtn.Object.Active = canSkip;
        if (UIManager.GetInstance().TopPage is { TopGap: var (left, right) } && right - left > skipBtn.Width)
            skipBtn.Transform.LocalPosition = skipBtn.Transform.LocalPosition with { X = left + SkipMargin + skipBtn.Width / 2 };
    }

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
        if (View.PassOn(isAnytime: IsBesideSpeech, onlyButtons: true) || Age < ClickGuard)
            return;
        BaseGuideDataManager.Instance.MarkRead(mStepData);
        View.OnClickStep(null);
    }

    /// <summary>
    /// Whoever is told to cast does it at once, while the words are still there. If he casts somebody else's skill, the lesson gives way.
    /// </summary>
    private void OnPress(SceneObject _, bool isDown)
    {
        if (!isDown || !GuideViewSkillDrag.IsAsked)
            return;
        var point = Interface.ToWorld(Pointer.Position);
        float DistanceOf(Agents caster) => Vector2.Distance(point, GuideViewSkillDrag.PlaceOf(caster).AsVector2());
        if (LessonMoment.Ready.Where(caster => DistanceOf(caster) < CasterReach).MinBy(DistanceOf) is not { } pressed)
            return;
        if (pressed == GuideViewSkillDrag.FindCaster())
            isObeyed = true;
        else
            BaseGuideDataManager.Instance.ClearCurTaskData();
        pressed.agentController?.OnTap();
    }

    private void OnSkip()
    {
        if (Age < ClickGuard)
            return;
        BaseGuideDataManager.Instance.SetSkipToStep(mStepData.SkipStepId);
        View.OnPostClickStep();
    }
}
