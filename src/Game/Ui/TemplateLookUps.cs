namespace Sixways.Game.Ui;

/// <summary>Gives templates the game's texts, the paths of its short names and the sound of its clicks.</summary>
public static class TemplateLookUps
{
    public static void Install()
    {
        Templates.Names = ResBinderManage.GetResBinderManage;
        Templates.ClickSound = "click_btn";
        Templates.Texts = key => LanguageManager.GetInstance().FindText(key.ToLowerInvariant());
    }
}
