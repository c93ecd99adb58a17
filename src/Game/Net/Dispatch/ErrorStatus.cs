namespace Sixways.Game.Net;

/// <summary>The texts of what can go wrong with a command.</summary>
public static class ErrorStatus
{
    public const string ON_TIMEOUT = "server_timeout";
    public const string ON_SERVER_MAINTAIN = "server_maintain";

    /// <summary>What the player is told of a status code; one without a text of its own gets the general text with its number.</summary>
    public static string GetText(int status)
    {
        var key = status switch
        {
            StatusCode.UnknownError => "net_unknow_error",
            StatusCode.LoggedInElsewhere => "login_in_other_place",
            StatusCode.MustLogInAgain => "force_relogin",
            StatusCode.Maintenance => "dialog_server_maintain",
            StatusCode.BadSignature => "command_sign_error",
            _ => StatusCode.TextKey(status),
        };
        var text = LanguageTool.GetText(key);
        if (text == key)
            return LanguageTool.GetText(LanguageConstant.SERVER_ERROR_MESSAGE).Replace("{0}", $"{status}");
        return status == StatusCode.ContactSupport ? text.Replace("{0}", GlobalConfig.Instance.ordinaryQq) : text;
    }
}
