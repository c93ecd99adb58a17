namespace Sixways.Rules;

/// <summary>What a line-up is worth: the number that both ends show, and by which rivals are chosen.</summary>
public static class LineUps
{
    /// <summary>So many of the strongest are a player's team: he raises them first, and the others learn from them.</summary>
    public const int Team = 5;

    /// <summary>How steeply the chance falls: measured by twelve hundred computed fights among lords of the ladder.</summary>
    private const double Steepness = 11;

    /// <summary>What a fight against others promises whom the server computes: everything that is recommended goes by this.</summary>
    /// <param name="play">One of <see cref="PvpPlayId"/>.</param>
    public static Odds OddsOf(int play, long power, long own)
    {
        var (good, even) = SharesOf(play);
        return power <= own * good ? Odds.Good : power <= own * even ? Odds.Even : Odds.Poor;
    }

    /// <summary>How likely the stronger of two, or the weaker, wins.</summary>
    public static double ChanceAgainst(double power, double own) => 1 / (1 + Math.Pow(power / own, Steepness));

    public static bool HasLords(PvpBattleFunctionEntity play) => (EnterMainHero)play.EnterMainhero == EnterMainHero.MineInEnemyIn;

    /// <summary>The power of all who fight: the lord counts in plays in which lords stand behind their heroes.</summary>
    public static long Power(PvpBattleFunctionEntity play, IEnumerable<long> heroes, long lord) => Power(heroes, HasLords(play) ? lord : 0);

    public static long Power(IEnumerable<long> heroes, long lord = 0) => heroes.Sum() + lord;

    /// <summary>
    /// Up to which shares of one's own power others are beaten four times in five, and about every other time: measured by
    /// <c>scripts/balance modes duels</c>. Teams that fight one after the other, and friends beside a hero, are worth less than their sum.
    /// </summary>
    private static (double Good, double Even) SharesOf(int play) => play switch
    {
        PvpPlayId.CampTrial => (.55, .65),
        PvpPlayId.Mirror => (.65, .9),
        PvpPlayId.MagicTower => (.9, 1.05),
        _ => (.95, 1.03),
    };
}
