namespace Sixways.Game.App;

/// <summary>The states of the login. The player is waited for in <see cref="AccountLogin"/> and <see cref="Idle"/>.</summary>
public enum LoginState
{
    Init,
    VersionCheck,
    ServerMaintain,
    LoadServer,
    AccountLogin,
    AccountLoginFinish,
    VeskLogin,
    VeskLoginFinish,
    Idle,
    SyncConfig,
    PlayerLogin,
    LoadPlayerData,
}
