namespace Sixways.Game.Framework;

/// <summary>The first step of every start: the log switch, the global settings and the texts of the player's language.</summary>
public static class GroundFloor
{
    public static void Start()
    {
        WQDebug.EnableDebug = Debug.IsDebug();
        TemplateLookUps.Install();
        Quil.OperationAgency.instance = Lasting<Quil.OperationAgency>.Instance;
        GlobalConfig.Instance.Init();
        VeskDataConfigManager.GetInstance().Init();
        LanguageManager.GetInstance().FetchLanguage();
        LanguageManager.GetInstance().Init();
    }
}
