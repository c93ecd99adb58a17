namespace Sixways.Game.Player;

/// <summary>
/// Presses controls by their paths, one after the other: "screen/button", with what the press brings along in brackets, or a number behind
/// a semicolon. A screen that is not open is opened.
/// </summary>
public sealed class NavigationManager : Component
{
    private int mCode;

    public static NavigationManager Instance => Lasting<NavigationManager>.Instance;

    /// <summary>The number of the step that plays.</summary>
    public int Code => mCode;

    public static string GetPath(string step) => step.Split('(')[0].Split(';')[0];

    public static string GetPara(string step)
    {
        var bracket = step.LastIndexOf('(');
        return bracket >= 0 && step.EndsWith(')') && step[(bracket + 1)..^1] is var para && para != "Clone" ? para : "";
    }

    public static int GetCode(string step) =>
        step.LastIndexOf(';') is >= 0 and var mark && int.TryParse(step[(mark + 1)..], out var code) ? code : 0;

    /// <param name="steps">A JSON array, escaped as in a script.</param>
    public void OpenPage(string steps) => OpenPage(JsonUtility.ToObjectFromJS(steps));

    public void OpenPage(JsonValue steps) => Run(Play([.. steps.Select(step => step.GetText())]));

    public void OpenNav(string step) => Run(Play([step]));

    private IEnumerator<Wait> Play(string[] steps)
    {
        foreach (var step in steps)
        {
            mCode = GetCode(step);
            var target = FindObjWQUtility.Find(GetPath(step), isCreate: true);
            yield return Wait.Frame;
            if (!target.Alive())
                continue;
            yield return Wait.Until(() => !target.Alive() || GuidePause.IsUIReady(target));
            FindObjWQUtility.TriggerEvent(target, GetPara(step));
        }
    }
}
