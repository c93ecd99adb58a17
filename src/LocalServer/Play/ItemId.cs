/*
 * Names the item numbers that rules refer to in code, and sorts heroes and frames from other items
 * by number range alone, without looking at an item's row.
 */
namespace Sixways.LocalServer;

/// <summary>The items that the server's rules name.</summary>
public static class ItemId
{
    public const int Diamonds = 10000;
    public const int Coins = 10001;
    public const int HeroLessons = 10003;
    public const int PlayerExp = 10004;
    public const int LordExp = 10005;
    public const int GuildCoins = 10007;
    public const int Stamina = 10010;
    public const int TollTicket = 10011;
    public const int SummoningScroll = 10012;
    public const int GuildExp = 10014;
    public const int RenameCard = 10019;
    public const int PurgatoryTickets = 10020;
    public const int GuildActivity = 10022;
    public const int Renown = 10032;
    public const int FeastPlates = 10035;
    public const int HeroToken = 10039;
    public const int Vitality = 10043;
    public const int StarChip = 10044;
    public const int GuildChestKey = 10045;
    public const int ForgePoint = 10046;
    public const int CallingBall = 10049;
    public const int LoudCallingBall = 10052;
    public const int Chaos = 10058;
    public const int SummitCoins = 10069;
    public const int LuckyCharm = 14007;
    public const int PlainFrame = 80000;
    public const int BuildersBag = 300000;

    /// <summary>
    /// Both ends belong to the range: 70000 and 79999 are heroes, while 69999 and 80000 are not.
    /// </summary>
    public static bool IsHero(int item) => item is >= 70000 and <= 79999;

    /// <summary>
    /// Begins right after the heroes, with PlainFrame as the lowest number; BuildersBag at 300000
    /// lies outside.
    /// </summary>
    public static bool IsFrame(int item) => item is >= 80000 and <= 89999;
}
