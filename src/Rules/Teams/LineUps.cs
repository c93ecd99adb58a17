namespace Sixways.Rules;

/// <summary>What a line-up is worth: the number that both ends show, and by which rivals are chosen.</summary>
public static class LineUps
{
    /// <summary>So many of the strongest are a player's team: he raises them first, and the others learn from them.</summary>
    public const int Team = 5;

    /// <summary>How steeply the chance falls: measured by twelve hundred computed fights among lords of the ladder.</summary>
    private const double Steepness = 11;

    /// <summary>How likely the stronger of two, or the weaker, wins.</summary>
    public static double ChanceAgainst(double power, double own) => 1 / (1 + Math.Pow(power / own, Steepness));

    public static bool HasLords(PvpBattleFunctionEntity play) => (EnterMainHero)play.EnterMainhero == EnterMainHero.MineInEnemyIn;

    /// <summary>The power of all who fight: the lord counts in plays in which lords stand behind their heroes.</summary>
    public static long Power(PvpBattleFunctionEntity play, IEnumerable<long> heroes, long lord) => Power(heroes, HasLords(play) ? lord : 0);

    public static long Power(IEnumerable<long> heroes, long lord = 0) => heroes.Sum() + lord;
}
