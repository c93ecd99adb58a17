namespace Sixways.Game.Ui;

/// <summary>The help text of a screen, in a window as high as it needs.</summary>
public sealed class HelpController : UIComponent
{
    private const string WND_PATH = "HelpPanel", SMALL_WND_PATH = "SmallHelpPanel";
    private const int Margins = 104, LeastHeight = 200;

    private DialogFrame frame = null!;
    private Label desc = null!;

    /// <param name="text">A text's key, or the text itself.</param>
    public static HelpController Create(string text, bool isSmall = false)
    {
        var help = Create<HelpController>(isSmall ? SMALL_WND_PATH : WND_PATH);
        help.desc.Text = LanguageManager.GetInstance().GetText(text);
        help.frame.Height = Math.Max(LeastHeight, (int)help.desc.TextSize.Y + Margins);
        return help;
    }
}
