/*
 * Holds event names as plain text constants. The platform gets the text and not the identifier, so
 * a constant can be renamed freely, while a changed text makes a different event.
 */
namespace Sixways.Game.App;

/// <summary>The names of events that the platform is told of.</summary>
public static class SDKEvent
{
    public const string ENTER_GAME_ID = "enter_game_id";
    public const string FINISH_PLAY_VIDEO = "finish_play_video";
    public const string SDK_INIT_END = "sdk_init_end";
    public const string FINISH_DOWN_RES = "finish_down_res";
    public const string FINISH_SYNC_RES = "finish_sync_res";
    public const string LOGIN_SUCCESS = "login_success";
    public const string START_UPDATE_CONFIG = "start_update_config";
    public const string FINISH_UPDATE_CONFIG = "finish_update_config";
    /// <summary>
    /// The text says "special", which the identifier leaves out; the same goes for FINISH_AB_DOWN.
    /// </summary>
    public const string START_AB_DOWN = "start_special_ab_down";
    public const string FINISH_AB_DOWN = "finish_special_ab_down";
    public const string ENTER_CREATE_USER = "enter_create_user";
    public const string ENTER_GAME = "enter_game_success";
    public const string PLAYER_START_GAME = "player_start_game";
    public const string FACEBOOK_LOGIN = "facebook_login";
    public const string FACEBOOK_FIRST_BIND = "facebook_first_bind";
    /// <summary>
    /// The identifier has an extra O, but the text sent is spelt "facebook_logout".
    /// </summary>
    public const string FACEBOOK_LOGOOUT = "facebook_logout";
}
