/*
 * Gives names to single item ids and first and last ids to three ranges: hero debris, heroes and
 * icon frames. IsHero and IsFrame sort an id by its number alone; neither asks a table whether
 * such an item exists. The debris range has only its bounds here, so a caller has to compare with
 * both. All ids are compile-time constants, which are copied into the code that uses them, so an
 * assembly built against an old value keeps it until it is rebuilt.
 */
namespace Sixways.Rules;

/// <summary>The item ids that code names.</summary>
public static class KnapsackType
{
    public const int StartHeroDebrisID = 7000;
    public const int EndHeroDebrisID = 7999;
    public const int Diamond = 10000;
    public const int Coin = 10001;
    public const int HeroExp = 10003;
    public const int PlayerExp = 10004;
    public const int SuzerainExp = 10005;
    public const int ArenaCoin = 10006;
    public const int SocietyCoin = 10007;
    public const int CourageCoin = 10008;
    public const int AncientCoin = 10009;

    /// <summary>Stamina.</summary>
    public const int Power = 10010;

    /// <summary>Toll tickets.</summary>
    public const int Sweep = 10011;

    /// <summary>Summoning scrolls.</summary>
    public const int CallAltarReel = 10012;
    public const int HolyWater = 10013;
    public const int SocietyExp = 10014;
    public const int AchieveScore = 10018;
    public const int ChangNameCard = 10019;
    public const int PurgatoryCoin = 10020;
    public const int SocietyActive = 10022;
    public const int PrestigeCoin = 10032;
    public const int Feast = 10035;
    public const int HeroToken = 10039;
    public const int Vitality = 10043;

    /// <summary>Star chips.</summary>
    public const int Start = 10044;
    public const int SocietyBoxKey = 10045;
    public const int ArtifactStrengthPoint = 10046;
    public const int ArtifactChangeItem = 10047;
    public const int ScoreArenaToken = 10048;
    public const int NormalBossCallTicket = 10049;
    public const int AdvancedBossCallTicket = 10052;
    public const int ChaosPower = 10058;
    public const int PandoraFragment = 10059;
    public const int PrayCoin = 10068;
    public const int PeakCoin = 10069;
    public const int DivineStone = 10073;
    public const int StarRating = 10074;

    /// <summary>Lucky charms.</summary>
    public const int ArtifactStrengthTick = 14007;
    public const int HuntTreasureKey = 14219;

    /// <summary>A lunch that gives stamina.</summary>
    public const int PowerLittleKnapsack = 60001;
    public const int PowerBigKnapsack = 60002;
    public const int StarHeroId = 70000;
    public const int EndHeroId = 79999;

    /// <summary>The plain frame that everybody has.</summary>
    public const int StartIconFrame = 80000;
    public const int EndIconFrame = 89999;

    /// <summary>Holds some of everything, for who builds the game.</summary>
    public const int BuildersBag = 300000;

    /// <summary>
    /// Both ends count: 70000 and 79999 pass, while 80000 fails, since the frames begin there.
    /// Debris ids such as 7000 fail too.
    /// </summary>
    public static bool IsHero(int item) => item is >= StarHeroId and <= EndHeroId;

    /// <summary>
    /// Both ends count, so the plain frame 80000 passes and 79999, the last hero id, doesn't. No id
    /// passes both tests as long as the two ranges stay apart.
    /// </summary>
    public static bool IsFrame(int item) => item is >= StartIconFrame and <= EndIconFrame;
}
