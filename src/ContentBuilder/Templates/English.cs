using Sixways.Game.Framework;
using Sixways.Game.Ui;

namespace Sixways.ContentBuilder;

/// <summary>The language in which templates are checked and shown outside the game.</summary>
internal static class English
{
    public static void Load()
    {
        var language = LanguageManager.GetInstance();
        language.SetLanguage(LanguageManager.LANGUAGE_SUFFIX_EN);
        language.Init();
        TemplateLookUps.Install();
    }
}
