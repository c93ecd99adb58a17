namespace Sixways.Rules;

/// <summary>What a line-up is worth.</summary>
public static class LineUps
{
    public static bool HasLords(PvpBattleFunctionEntity play) => (EnterMainHero)play.EnterMainhero == EnterMainHero.MineInEnemyIn;

    /// <summary>The power of all who fight: the lord counts in plays in which lords stand behind their heroes.</summary>
    public static long Power(PvpBattleFunctionEntity play, IEnumerable<long> heroes, long lord) => Power(heroes, HasLords(play) ? lord : 0);

    public static long Power(IEnumerable<long> heroes, long lord = 0) => heroes.Sum() + lord;
}
