namespace Sixways.Game.Ui;

/// <summary>The help text of a screen.</summary>
public sealed class HelpController : UIComponent
{
    private const string WND_PATH = "HelpPanel", SMALL_WND_PATH = "SmallHelpPanel";

    /// <summary>So few letters would be lost in the large window.</summary>
    private const int ShortText = 300;

    private Label desc = null!;

    /// <param name="text">A text's key, or the text itself.</param>
    public static HelpController Create(string text, bool isSmall = false)
    {
        var words = LanguageManager.GetInstance().GetText(text);
        var help = Create<HelpController>(isSmall || words.Length <= ShortText ? SMALL_WND_PATH : WND_PATH);
        help.desc.Text = words;
        return help;
    }
}
