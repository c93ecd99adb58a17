namespace Sixways.Game.Ui;

/// <summary>The help text of a screen, in a window as high as it needs.</summary>
public sealed class HelpController : UIComponent
{
    private const string WND_PATH = "HelpPanel", SMALL_WND_PATH = "SmallHelpPanel";

    /// <summary>More letters than these are scrolled in the large window, in which fewer would be lost.</summary>
    private const int LongestInSmall = 600;

    private const int Margins = 104, LeastHeight = 200;

    private DialogFrame? frame;
    private Label desc = null!;

    /// <param name="text">A text's key, or the text itself.</param>
    public static HelpController Create(string text, bool isSmall = false)
    {
        var words = LanguageManager.GetInstance().GetText(text);
        var help = Create<HelpController>(isSmall || words.Length <= LongestInSmall ? SMALL_WND_PATH : WND_PATH);
        help.desc.Text = words;
        help.frame?.Height = Math.Max(LeastHeight, (int)help.desc.TextSize.Y + Margins);
        return help;
    }
}
