namespace Sixways.LocalServer;

/// <summary>The refusals that many commands share. The client shows the text "server_error_message_" and the number.</summary>
public static class Status
{
    public const int BadArguments = StatusCode.BadParameter;
    public const int NotOpen = 1012;
    public const int NoneLeftToday = 1013;
    public const int AtHighestLevel = 1014;
    public const int LevelTooLow = 1015;
    public const int NotOwned = 1016;
    public const int NotSaved = 1019;
    public const int NotEnoughCoins = 1047;
    public const int NotEnoughDiamonds = 1048;
    public const int NotEnoughStamina = 1049;
    public const int AlreadyClaimed = 2000;
    public const int NotFinished = 2010;
    public const int NotEnoughItems = 10001;
}
