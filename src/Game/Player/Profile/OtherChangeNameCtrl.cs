namespace Sixways.Game.Player;

/// <summary>
/// The lord's first name: Joss asks a few questions, the answers find the first word, and the player writes the rest. It can be left only
/// with a name.
/// </summary>
public sealed class OtherChangeNameCtrl : UIComponent
{
    private const string GUI_PATH = "GuideChangeNamePanel", CHOICE_KEY = "name_choice_{0}_{1}", Question = "change_name_question_3";
    private const string Joss = "hero_70018";

    /// <summary>To the middle, where no first word stands before the field.</summary>
    private const float WayToMiddle = -43;

    private readonly Dictionary<int, int> stepValue = [];
    private GuideSpeaker speaker = null!;
    private Label preLab = null!;
    private SceneObject namePanel = null!, chooseItem = null!, preBtn = null!, nextBtn = null!, nameRow = null!;
    private Grid grid = null!;
    private Field nameInput = null!;
    private Button sureBtn = null!;
    private string preName = "";
    private int step;

    private static GlobalConfig Settings => GlobalConfig.Instance;

    public static OtherChangeNameCtrl Create() => Create<OtherChangeNameCtrl>(GUI_PATH);

    /// <summary>A lord needs a name before he goes on.</summary>
    public override void BackEnd() { }

    /// <summary>The first words that fit the answers best: each row of the settings has the answers that it stands for.</summary>
    public static List<IReadOnlyList<int>> BestRows(IEnumerable<IReadOnlyList<int>> rows, IReadOnlyDictionary<int, int> answers)
    {
        var scored = rows.Select(row => (Row: row, Score: row.Index()
            .Where(place => answers.ContainsKey(place.Index))
            .Sum(place => MathF.Abs(1 - (float)place.Item / answers[place.Index])))).ToList();
        var best = scored.Select(row => row.Score).DefaultIfEmpty().Min();
        return answers.Count == 0 ? [] : [.. scored.Where(row => row.Score == best).Select(row => row.Row)];
    }

    protected override void OnStarted()
    {
        // A press anywhere has put away what was said before.
        Pointer.EndClick();
        speaker.Show(Joss, GuideFace.Glad, isLeft: true, slidesIn: true);
        InitStep();
    }

    private void InitStep()
    {
        AudioManager.Instance.PlayGuideSound(Question);
        preBtn.Active = step > 0;
        var choices = Settings.guideChangeNameChoices.At(step) ?? [];
        foreach (var old in grid.Object.Children.Where(child => child != chooseItem))
            old.Destroy();
        foreach (var value in choices)
        {
            var choice = chooseItem.Copy(grid.Object);
            (choice.Name, choice.Active) = ($"{value}", true);
            choice.Get<Button>()!.Text = LanguageTool.GetText(string.Format(CHOICE_KEY, step, value));
            choice.Get<Button>()!.SetClick(() => OnChoose(value));
        }
        grid.Object.Active = false;
        (nextBtn.Active, namePanel.Active) = (choices.Count > 0, choices.Count == 0);
        if (namePanel.Active)
            ShowNamePanel();
    }

    /// <summary>The question has been read, and the answers come.</summary>
    private void OnNext()
    {
        Pointer.EndClickOnceChanged();
        (grid.Object.Active, nextBtn.Active) = (true, false);
        grid.Arrange();
    }

    private void OnChoose(int value)
    {
        stepValue[step] = value;
        GoTo(step + 1);
    }

    private void OnPreStep() => GoTo(Math.Max(0, step - 1));

    /// <summary>
    /// A double click means the first alone: the next question has its answers in the same places, and after the last one the name is
    /// confirmed there, for good.
    /// </summary>
    private void GoTo(int next)
    {
        Pointer.EndClickOnceChanged();
        step = next;
        InitStep();
    }

    private void ShowNamePanel()
    {
        var best = BestRows(Settings.guideChangeNameResult, stepValue);
        if (best.Count > 0)
            preName = LanguageTool.GetText($"pre_name_{string.Concat(best[Chance.Int(0, best.Count)])}");
        preLab.Text = preName;
        nameRow.Transform.LocalPosition = new(preName == "" ? WayToMiddle : 0, 0, 0);
        nameInput.MostWidth = Settings.playerNameMaxLength - TypedText.Width(preName);
        if (best.Count == 0)
            OnClickRandomName();
    }

    /// <summary>One that fits behind the first word.</summary>
    private void OnClickRandomName()
    {
        var lord = PlayerManager.Instance.GetMainHeroType();
        var names = Enumerable.Range(0, 40).Select(_ => LanguageManager.GetInstance().GetRandomName(lord));
        nameInput.Value = names.FirstOrDefault(name => PlayerName.HasFittingLength(preName + name, Settings)) ?? "";
    }

    private void OnClickSure()
    {
        if (string.IsNullOrWhiteSpace(nameInput.Value))
            WeakTipCtrl.CreateTip("change_name_input_default");
        else
            sureBtn.SendOnce(() => PlayerInfo.Instance.SendChangeNameMsg(preName + nameInput.Value, ServerSuccess, false));
    }

    private void ServerSuccess(JsonValue reply)
    {
        WeakTipCtrl.CreateTip("named");
        WQMsgDispatcher.FireMsg(SceneEvent.ON_PLAYER_NAME_CHANGE);
        End();
    }
}
