/*
 * Puts several sets of numbers into one list of plain integers. Some name the type of an account,
 * as TakeAccount stores it; some select a call of InvokeSDKMethod; some come back as "cmd" in
 * kResultNotification. The compiler cannot tell the sets apart, and the platform's side uses the
 * same numbers, so a change here must be made there too.
 */
namespace Sixways.Game.App;

/// <summary>The kinds of account, and the numbers of the bridge's methods and statistics.</summary>
public static class SdkType
{
    // Kinds of account.
    public const int None = 0;
    /// <summary>
    /// TakeAccount compares with this to decide whether "imageUrl" is JSON to be parsed.
    /// </summary>
    public const int Facebook = 102;
    public const int QuickGame = 105;
    public const int GameCenter = 106;
    public const int Qualmor = 200;
    public const int Mirk = 201;
    public const int Terwald = 202;
    public const int QQ = 214;
    public const int WX = 215;
    public const int Glimbrook = 300;
    /// <summary>
    /// Equal to Glimbrook, so the number alone cannot tell the two apart, and a switch with a case
    /// for both does not compile.
    /// </summary>
    public const int Mirk_Fast = 300;
    public const int Mirk_Num = 301;
    public const int Mirk_WX = 302;
    public const int GuoNei = 303;
    public const int Kolvar = 1000;

    // Login failure and statistics.
    public const int SdkInvokeLoginFail = 9999;
    /// <summary>
    /// The next number, 10001, is taken by CMD_CONFIRM_EXIT in the message handler, which shares
    /// the "cmd" switch with numbers from here.
    /// </summary>
    public const int TalkingData = 10000;
    public const int StatLoginServer = 20001;
    public const int StatCreateRole = 20002;
    public const int StatRoleLevelup = 20003;
    public const int StatRegister = 20004;
    /// <summary>
    /// Logout sends this after it has begun the change to the login scene.
    /// </summary>
    public const int StatGameReady = 20005;
    public const int StatTutorialCompletion = 20006;

    // Achievements and leaderboards.
    public const int GameCenterAchievementUnlock = 22001;
    public const int GameCenterLeaderboardSubmitScore = 22002;
    public const int GameCenterAchievements = 23001;
    public const int GameCenterLeaderboards = 23002;

    // Support and social.
    public const int OpenHelpshif = 24000;
    /// <summary>
    /// These three have six digits, unlike the five of their neighbours.
    /// </summary>
    public const int FacebookShare = 240001;
    public const int GetFBFriends = 240002;
    public const int InviteFBFriends = 240003;
    public const int SystemRestartGame = 30001;

    // The steps from start-up into the game.
    public const int StartUp = 40001;
    public const int BeforeLogin = 40002;
    public const int AfterLogin = 40003;
    public const int StartGame = 40004;
    public const int CreateRole = 40005;
    public const int CreateRoleSuccess = 40006;
    public const int InGame = 40007;
    public const int ShowEngineSplash = 40008;
    public const int CloseEngineSplash = 40009;
    public const int PlayCG = 40010;
    public const int EnterGamePage = 40011;
    public const int VersionCheck = 40012;
    public const int VersionCheckSuccess = 40013;
    public const int VersionCheckFail = 40014;
    public const int LoginServer = 40015;
    public const int LoginServerSuccess = 40016;
    public const int LoginServerFail = 40017;
    public const int PlayCGFail = 40018;
    public const int AccountLoginStateAction = 40019;
    public const int ChangeServerIdSuccess = 40020;
    public const int ResourceLoadStart = 40021;
    public const int UserAgreementState = 40022;
    public const int PrivacyAgreementState = 40023;
    public const int ResourceLoadOver = 40050;
    public const int FirstArenaFight = 40051;
    public const int D2 = 40052;
    public const int D7 = 40053;

    // The account centre.
    public const int OpenUserCenter = 50000;
    public const int BindGlimAccount = 50001;
    public const int BindEmail = 50002;
    /// <summary>
    /// The answer under this number brings both binding flags and makes the handler fire
    /// UPDATE_ACCOUNT_BIND_STATUE.
    /// </summary>
    public const int BindAccount = 50003;
    public const int SetIDFA = 50004;

    public const int GameCloseSplash = 55555;
}
