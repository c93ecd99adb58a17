/*
 * Names the plays that code has to tell apart, as plain integers that compare with a row's id
 * without a cast. Each must stay equal to its row's id, or the comparison finds nothing.
 */
namespace Sixways.Rules;

/// <summary>The plays between camps, by the ids of their rows.</summary>
public static class PvpPlayId
{
    public const int Arena = 10110101;
    public const int Mine = 10110102;
    public const int CompareNotes = 10110103;
    public const int ScoreArena = 10110104;
    public const int PeakGame = 10111101;
    public const int Mirror = 20110101;
    public const int MagicTower = 30120101;
    public const int TeamStory = 50110101;
    public const int TeamArena5V5 = 90110101;
    public const int TeamArena3V3 = 90110102;
    public const int SocietyWar = 170110101;
    public const int OutGame = 180110101;
    public const int CampTrial = 190110101;
}
