namespace Sixways.Protocol;

/// <summary>The values of "sc" that mean the same for every command; any other is told by the text "server_error_message_N".</summary>
public static class StatusCode
{
    public const int Success = 0;
    public const int UnknownError = -1;
    public const int BadParameter = -2;
    public const int LoggedInElsewhere = -3;
    public const int MustLogInAgain = -4;
    public const int Maintenance = -5;
    public const int BadSignature = -8;

    /// <summary>Its text names whom to contact.</summary>
    public const int ContactSupport = -9;

    /// <summary>A refusal that the player is not told of.</summary>
    public const int Silent = 3300;

    /// <summary>The codes from here to <see cref="LastLogout"/> send the player back to the login.</summary>
    public const int FirstLogout = 8000;

    public const int LastLogout = 8003;

    /// <summary>Never sent: the client's own reply to a request that got none.</summary>
    public const int NoAnswer = -5000;
}
