/*
 * Names the boards as plain integers rather than an enum, so they compare with a row's number
 * without a cast, and the compiler accepts an unlisted number too. The numbers have gaps, at 8 and
 * 9 and from 28 to 99, so they don't form a run to loop over. Renumbering a board here alone would
 * part it from its reward rows.
 */
namespace Sixways.Rules;

/// <summary>The ranking boards. The rows of rank rewards have the same numbers.</summary>
public static class RankType
{
    public const int BattleSwordRank = 1;
    public const int LevelRank = 2;
    public const int ArenaRank = 3;
    public const int Reincarnation = 4;
    public const int TowerOfIllusionsRank = 5;
    public const int MirrorRank = 6;
    public const int SingleHeroBattleSword = 7;
    public const int WorldBossHurtRank = 10;
    public const int WorldBossHelpRank = 11;
    public const int AchieveRank = 12;
    public const int ReincarnationHigh = 13;
    public const int TeamArenaRank = 14;
    public const int StoryStarRank = 15;
    public const int HeroTrialGroupRank = 16;
    public const int HeroTrialSeasonRank = 17;
    public const int ScoreArenaRank = 18;
    public const int OutKingGameRank = 19;
    public const int OutMasterGameRank = 20;
    public const int CampTrial = 21;
    public const int PrayCall = 22;
    public const int Grade = 23;
    public const int MainHero = 24;
    public const int StarCoin = 25;
    public const int DaduruCode = 26;
    public const int Artifact = 27;
    public const int SocietyRank = 100;
    public const int historyTopRank = 101;
}
