namespace Sixways.Game.Tools;

/// <summary>The scenes in which the game's own people make it. An option of the program names the one to begin with.</summary>
public static class Workshop
{
    private const int FaultsShown = 3;

    private static readonly OrderedDictionary<string, (string What, Action Open)> Benches = new()
    {
        ["maps"] = ("roads, bases and strays of every mode's battles, and the roads between camps", MapEditorCtrl.Open),
        ["skills"] = ("times, sounds and effects of the heroes' skills on the road", EffectEditorCtrl.OpenPve),
        ["camps"] = ("the same for their skills between camps", EffectEditorCtrl.OpenPvp),
        ["models"] = ("every figure and its clips, and how many of them the machine bears", ModelEditorController.Open),
    };

    static Workshop() => RunState.OnReset(() => Chosen = null);

    /// <summary>The bench that the game begins with in place of its gate; null for the gate.</summary>
    public static string? Chosen { get; set; }

    /// <summary>The chosen bench stands.</summary>
    public static bool IsOpen => Chosen != null && Scenes.Find<UIManager>()?.PeakUIComponent() is { isBasePanel: true };

    public static IEnumerable<(string Name, string What)> Names => Benches.Select(bench => (bench.Key, bench.Value.What));

    public static bool Has(string name) => Benches.ContainsKey(name);

    /// <summary>Once the tables are there. What keeps the bench from opening is explained at the gate's door.</summary>
    public static void Open(string name) => Try(Benches[name].Open, GoToGate);

    /// <summary>False when a file stands in the way; the message tells where.</summary>
    /// <param name="afterwards">Runs when that has been read.</param>
    public static bool Try(Action work, Action? afterwards = null)
    {
        try
        {
            work();
            return true;
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Explain(fault.Message, afterwards);
            return false;
        }
    }

    /// <summary>Saves what the build will accept; all else is explained, and the project stays as it was.</summary>
    /// <param name="button">Waits meanwhile.</param>
    /// <param name="saved">Runs afterwards in place of the tip.</param>
    public static void Save(Button button, IEdits edits, Action? saved = null)
    {
        if (ProjectTables.IsSaving || !Try(() => Draft(edits)))
            return;
        edits.IsSaved = true;
        Work(button, ProjectTables.KeepDraft, saved ?? (() => WeakTipCtrl.CreateTip("workshop_saved")),
            refused: () => edits.IsSaved = false);
    }

    /// <summary>Saves, builds the game's content, and says what is wrong with the sources.</summary>
    public static void Package(Button button, IEdits edits) => Save(button, edits, () =>
        Work(button, ProjectTables.Package, () => WeakTipCtrl.CreateTip("workshop_packaged")));

    /// <summary>Drops what has been edited since the content was last packaged, once that is meant.</summary>
    public static void Undo(IEdits edits, Action done) => ConfirmDlg.CreateWarning(() =>
    {
        edits.TakeTables();
        done();
    }, LanguageTool.GetText("notice"), LanguageTool.GetText("workshop_undo_all"));

    /// <summary>Whether the project has what is edited.</summary>
    public static string StateOf(IEdits edits) =>
        LanguageTool.GetText(edits.IsSaved && !ProjectTables.IsSaving ? "map_saved" : "map_unsaved");

    /// <summary>On to the game's gate; whoever has not saved is asked first. What is being packaged is waited for.</summary>
    public static void Leave(IEdits? edits = null)
    {
        if (ProjectTables.IsPackaging || ProjectTables.IsSaving)
            WeakTipCtrl.CreateTip("workshop_packaging");
        else if (edits is null or { IsSaved: true })
            GoToGate();
        else
            AskToLose(GoToGate);
    }

    /// <summary>
    /// As long as the bench stands, the window asks before it closes over unsaved edits. Whoever then closes it again means it.
    /// </summary>
    public static void Guard(UIComponent bench, IEdits edits)
    {
        ConfirmDlg? asked = null;
        Application.MayClose = () =>
        {
            if (!bench.Alive() || (edits.IsSaved && !ProjectTables.IsSaving) || asked.Alive())
                return true;
            asked = AskToLose(Application.Quit);
            return false;
        };
    }

    internal static void GoToGate() => SVSceneManager.GetInstance().Logout();

    private static ConfirmDlg AskToLose(Action leave) =>
        ConfirmDlg.CreateWarning(leave, LanguageTool.GetText("notice"), LanguageTool.GetText("workshop_leave_unsaved"));

    private static void Draft(IEdits edits)
    {
        ProjectTables.BeginDraft();
        edits.Save();
    }

    private static void Work(Button button, Func<Action<string>, IEnumerator<Wait>> work, Action done, Action? refused = null)
    {
        var touch = ClickListener.Of(button.Object);
        touch.Waiting = true;
        button.Run(work(faults =>
        {
            touch.Waiting = false;
            if (faults == "")
            {
                done();
                return;
            }
            refused.Call();
            Explain(faults);
        }));
    }

    /// <summary>The first of the faults, as many as a message has room for.</summary>
    private static void Explain(string faults, Action? afterwards = null)
    {
        var lines = faults.Split('\n');
        var more = lines.Length > FaultsShown ? "\n" + LanguageTool.GetText("workshop_more_faults", lines.Length - FaultsShown) : "";
        ConfirmDlg.CreateInfo(afterwards, Label.Plain(string.Join('\n', lines.Take(FaultsShown))) + more);
    }
}
