/*
 * Reports go out on two paths: OnNetStat sends a step's number to the login server and calls the
 * matching SDK method, while OnStat hands the platform an event with the data from CreateRoleData.
 * MethodOf and Codes translate the two enums into SdkType codes. The paths share no state; isLogin
 * is raised by OnStat and read by CreateRoleData, so a report's contents depend on the events
 * before it.
 */
namespace Sixways.Game.App;

/// <summary>Reports the steps of the login and the events of a player's progress. No report is awaited or repeated.</summary>
public sealed class StatManager
{
    private const string NoGuild = "0";

    /// <summary>
    /// OnStat drops a type that is missing here without a log line, except PayConfirm, which has
    /// its own call. LoginGame is missing, yet it still sets isLogin.
    /// </summary>
    private static readonly Dictionary<StatType, int> Codes = new()
    {
        [StatType.Register] = SdkType.StatRegister,
        [StatType.LoginServer] = SdkType.StatLoginServer,
        [StatType.CreateRole] = SdkType.StatCreateRole,
        [StatType.RoleLevelUp] = SdkType.StatRoleLevelup,
        [StatType.GameReady] = SdkType.StatGameReady,
        [StatType.TutorialCompletion] = SdkType.StatTutorialCompletion,
        [StatType.StartUp] = SdkType.StartUp,
        [StatType.ResourceLoadFinish] = SdkType.ResourceLoadOver,
        [StatType.FirstPvp] = SdkType.FirstArenaFight,
        [StatType.D2] = SdkType.D2,
        [StatType.D7] = SdkType.D7,
    };

    private bool isLogin;

    private static GamePlatform Platform => GamePlatform.GetInstance();

    public static StatManager GetInstance() => Singleton<StatManager>.Instance;

    public void OnNetStat(DotNetType step)
    {
        new SocketPinponCommand(NetProtocol.ON_DOT_CODE) { IsAddGID = false, BlockType = BlockType.NoBlock, ["step"] = (int)step }
            .SendToLoginServer();
        MobileSDK.InvokeSDKMethod(MethodOf(step), "");
    }

    /// <param name="purchase">What was delivered, for <see cref="StatType.PayConfirm"/>.</param>
    public void OnStat(StatType type, JsonValue? purchase = null)
    {
        // The flag is raised before the data is built, so the login event itself can already carry
        // the role. Nothing in this class lowers it again.
        isLogin |= type is StatType.LoginServer or StatType.CreateRole or StatType.RoleLevelUp or StatType.LoginGame;
        try
        {
            if (type == StatType.PayConfirm)
                HandlePayConfirm(purchase ?? CreateRoleData());
            else if (Codes.TryGetValue(type, out var code) && IsWanted(type))
                Platform.Stat(code, CreateRoleData().ToJson());
        }
        catch (Exception failure)
        {
            Log.Error($"[StatManager] {type}: {failure}");
        }
    }

    public JsonValue CreateRoleData()
    {
        var session = SessionManager.GetInstance();
        var data = new JsonValue
        {
            ["loginId"] = session.GetLoginId(),
            ["serverId"] = session.GetLastAreaId(),
            ["serverName"] = JsonValue.Text(session.GetCurrentServerName()),
            ["acountId"] = JsonValue.Text(session.GetLoginName()),
        };
        var (player, guild) = (PlayerInfo.Instance, SocietyManager.Instance.Info);
        // Before a login event, or while the player has no id, only the account and server fields
        // go out.
        return !isLogin || player.GpId == "" ? data : data
            .Add("roleId", player.GpId)
            .Add("roleName", JsonValue.Text(player.Name))
            .Add("roleLevel", player.Level)
            .Add("roleCTime", player.CreatedTime)
            .Add("vipLevel", player.VipLevel)
            .Add("battlePower", player.battleSword)
            .Add("balanceNum", KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond))
            .Add("societyId", guild?.ID ?? NoGuild)
            .Add("societyName", JsonValue.Text(guild?.Name ?? ""));
    }

    private static void HandlePayConfirm(JsonValue purchase) =>
        Platform.PayConfirm(purchase.GetString("orderNo"), purchase.GetString("itemId"), purchase["price"].GetDouble(), purchase.ToJson());

    /// <summary>
    /// Steps 1 to 19 are mapped by their distance from StartUp: LoginServer, 15, gives
    /// SdkType.StartUp + 14. A step inserted among them shifts the codes of those behind it.
    /// TutorialCompletion and FirstPvp give None here; their own codes go out through OnStat.
    /// </summary>
    private static int MethodOf(DotNetType step) => step switch
    {
        >= DotNetType.StartUp and <= DotNetType.AccountLoginStateAction => SdkType.StartUp + (step - DotNetType.StartUp),
        DotNetType.ResourceLoadFinish => SdkType.ResourceLoadOver,
        DotNetType.ChangeServerIdSuccess => SdkType.ChangeServerIdSuccess,
        DotNetType.ResourceLoadStart => SdkType.ResourceLoadStart,
        _ => SdkType.None,
    };

    /// <summary>
    /// Level-ups are thinned out on one platform, where the level must be in the configured list.
    /// </summary>
    private static bool IsWanted(StatType type) =>
        type != StatType.RoleLevelUp || !Platform.IsGlimbrook()
        || GlobalConfig.Instance.sorveloSdkLevelDot.Contains(PlayerInfo.Instance.Level);
}
