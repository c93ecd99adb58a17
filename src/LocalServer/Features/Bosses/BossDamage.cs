namespace Sixways.LocalServer;

/// <summary>
/// What the computer's players do to bosses. Those of guilds and in the wild strike back: a young team falls early, and has done little by
/// then.
/// </summary>
public static class BossDamage
{
    /// <summary>The columns of the sheet "opponent_ages".</summary>
    public const string Usual = "bossDamage", ToWorldBoss = "worldBossDamage";

    /// <summary>What one fight of somebody as strong as this does.</summary>
    /// <param name="ratio">The boss's own: against some, everybody does more than against others.</param>
    public static double Of(Strength strength, double ratio, string kind = Usual) => Age.At(strength.Day)[kind] * strength.Factor * ratio;

    public static double Of(Player member, double ratio) =>
        Of(Strength.Of(member.Turn, "arena", Opponents.PlaceOf(member.Id)), ratio);

    /// <summary>Sometimes it is more and sometimes less.</summary>
    public static long Draw(Player member, double ratio) => (long)(Of(member, ratio) * (.7 + .6 * member.Turn.Random.NextDouble()));
}
