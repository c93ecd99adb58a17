namespace Sixways.Game.Ui;

/// <summary>Gives templates the game's texts and the paths of its short names.</summary>
public static class TemplateLookUps
{
    public static void Install()
    {
        Templates.Names = ResBinderManage.GetResBinderManage;
        Templates.Texts = key => LanguageManager.GetInstance().FindText(key.ToLowerInvariant());
    }
}
