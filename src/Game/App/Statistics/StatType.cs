namespace Sixways.Game.App;

/// <summary>The events of a player's progress that the platform is told of.</summary>
public enum StatType
{
    Register,
    LoginServer,
    CreateRole,
    RoleLevelUp,
    GameReady,
    TutorialCompletion,
    PayConfirm,
    LoginGame,
    LogoutGame,
    VipLevelUp,
    StartStoryBattle,
    StartUp,
    EndStoryBattle,
    ResourceLoadFinish,
    FirstPvp,
    D2,
    D7,
}
