namespace Sixways.Protocol;

/// <summary>The values of "sc" that concern the session. Why a command is refused is told by <see cref="Refused"/>.</summary>
public static class StatusCode
{
    public const int Success = 0;
    public const int UnknownError = -1;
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

    /// <summary>Nobody could have known that another player had just ended, filled or emptied what he asked for.</summary>
    public static readonly IReadOnlyList<int> OthersWereQuicker =
        [Refused.TeamGone, Refused.TeamFull, Refused.MineChestEmpty, Refused.WildBossGone, Refused.WildBossBeaten, Refused.EnvelopeGone];

    /// <summary>
    /// What is told of a refusal when the command was ordered before the player saw the new day: what it asked for has gone into a letter,
    /// unless another player was quicker. What concerns the session stays.
    /// </summary>
    public static int OnYesterdaysPage(int status) => status switch
    {
        Silent or (>= FirstLogout and <= LastLogout) => status,
        Refused.BadArguments or > Success when !OthersWereQuicker.Contains(status) => Refused.DayHasTurned,
        _ => status,
    };

    /// <summary>The key of the text that the player is told.</summary>
    public static string TextKey(int status) => $"server_error_message_{status}";
}
