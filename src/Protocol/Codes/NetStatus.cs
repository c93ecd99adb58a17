/*
 * Gathers the member names used in the JSON documents that client and server exchange, so that
 * both sides spell them alike. The text is what travels, and it often differs from the constant's
 * name: TIME is "tc" and PLATFORM_ID is "p". Changing a text changes the protocol, so both sides
 * must change together.
 */
namespace Sixways.Protocol;

/// <summary>The keys of envelopes, replies and notify items.</summary>
public static class NetStatus
{
    /// <summary>
    /// The numbers under this key that concern the session stand in StatusCode, where 0 is success.
    /// </summary>
    public const string SC = "sc";
    public const string ON_SIGN = "sign";
    public const string ON_ERROR_MSG = "errorMsg";
    public const string LANGUAGE = "lang";
    public const string CHANNEL = "channel";
    public const string MSG = "msg";
    public const string CMD = "command";
    public const string RES_CMD = "resCmd";
    public const string NOTIFY_LIST = "notifyList";
    public const string VERSION = "versionCode";
    public const string ROOT = "root";
    public const string GAME_PROFILE_ID = "gpId";
    public const string FRIEND_GAME_PROFILE_ID = "fGpId";
    public const string MAC_ADDRESS = "mac";
    public const string TOKEN = "token";
    public const string OPID = "opId";
    public const string RSP = "rsp";
    public const string PLATFORM_ID = "p";
    public const string PACKAGE_FLAG = "pf";
    public const string COIN = "coin";
    public const string MONEY = "money";
    public const string EXP = "exp";
    public const string REWARD_INFO = "rewardInfo";
    public const string COST_INFO = "costInfo";
    public const string DATA = "data";
    public const string GP_INFO = "gpInfo";
    public const string GAME_CONFIG_INFO = "gameConfigInfo";
    public const string GOODS = "goods";
    public const string SR = "sr";

    /// <summary>The server's second.</summary>
    public const string TIME = "tc";
}
