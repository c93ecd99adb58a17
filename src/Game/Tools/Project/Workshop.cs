namespace Sixways.Game.Tools;

/// <summary>The scenes in which the game's own people make it. An option of the program names the one to begin with.</summary>
public static class Workshop
{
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

    /// <summary>Builds the game's content, and says what is wrong with the sources.</summary>
    public static void Package(Button button)
    {
        var touch = ClickListener.Of(button.Object);
        touch.Waiting = true;
        button.Run(ProjectTables.Package(faults =>
        {
            touch.Waiting = false;
            if (faults == "")
                WeakTipCtrl.CreateTip("workshop_packaged");
            else
                Explain(faults);
        }));
    }

    /// <summary>On to the game's gate; whoever has not saved is asked first. What is being packaged is waited for.</summary>
    public static void Leave(bool isSaved)
    {
        if (ProjectTables.IsPackaging)
            WeakTipCtrl.CreateTip("workshop_packaging");
        else if (isSaved)
            GoToGate();
        else
            AskToLose(GoToGate);
    }

    /// <summary>As long as the bench stands, the window asks before it closes over unsaved edits. Whoever then closes it again means it.</summary>
    public static void Guard(UIComponent bench, Func<bool> isSaved)
    {
        ConfirmDlg? asked = null;
        Application.MayClose = () =>
        {
            if (!bench.Alive() || isSaved() || asked.Alive())
                return true;
            asked = AskToLose(Application.Quit);
            return false;
        };
    }

    internal static void GoToGate() => SVSceneManager.GetInstance().Logout();

    private static ConfirmDlg AskToLose(Action leave) =>
        ConfirmDlg.CreateTwo(leave, null, LanguageTool.GetText("notice"), LanguageTool.GetText("workshop_leave_unsaved"));

    private static void Explain(string fault, Action? afterwards = null) => ConfirmDlg.CreateInfo(afterwards, Label.Plain(fault));
}
