namespace Sixways.Game.App;

/// <summary>The steps from start-up into the game, by the numbers that the login server counts.</summary>
public enum DotNetType
{
    StartUp = 1,
    BeforeLogin,
    AfterLogin,
    StartGame,
    CreateRole,
    CreateRoleSuccess,
    InGame,
    ShowEngineSplash,
    CloseEngineSplash,
    PlayCG,
    EnterGamePage,
    VersionCheck,
    VersionCheckSuccess,
    VersionCheckFail,
    LoginServer,
    LoginServerSuccess,
    LoginServerFail,
    PlayCGFail,
    AccountLoginStateAction,
    ResourceLoadFinish,
    TutorialCompletion,
    FirstPvp,
    ChangeServerIdSuccess,
    ResourceLoadStart,
}
