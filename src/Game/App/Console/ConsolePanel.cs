/*
 * Hands each submitted line to DeveloperConsole.RunLine together with Print, which receives the
 * answers at once or after the server's reply.
 */
namespace Sixways.Game.App;

/// <summary>The console's line and its last answers, at the top of the screen.</summary>
public sealed class ConsolePanel : UIComponent
{
    private const string GUI_PATH = "ConsolePanel";
    private const int LinesKept = 6;

    private readonly List<string> lines = [];
    private Field lineInput = null!;
    private Label outputLab = null!;

    public static void Toggle()
    {
        if (UIManager.Find<ConsolePanel>() is { } open)
            open.End();
        else
            Create<ConsolePanel>(GUI_PATH);
    }

    protected override void OnStarted() => lineInput.Input.Focused = true;

    private void OnSubmit()
    {
        var line = lineInput.Value;
        lineInput.Value = "";
        Print("> " + line);
        DeveloperConsole.RunLine(line, Print);
        // The command may have closed this panel, so the field is touched only while it lives.
        if (this.Alive())
            lineInput.Input.Focused = true;
    }

    private void Print(string line)
    {
        lines.Add(line);
        // A server's answer can come after the panel was closed; the label is left alone then.
        if (this.Alive())
            outputLab.Text = string.Join('\n', lines.TakeLast(LinesKept));
    }
}
