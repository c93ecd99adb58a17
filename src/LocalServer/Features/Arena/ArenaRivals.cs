namespace Sixways.LocalServer;

/// <summary>
/// What the ladder's lords do among themselves, and to players who are away: now and then somebody challenges somebody higher up. A fight
/// against a player is computed like all others; among themselves strength and luck decide.
/// </summary>
public static class ArenaRivals
{
    private const int Every = 20 * 60, FightsAtATime = 6, AttacksADay = 3;

    /// <summary>Nobody tries more than this share of their own rank at a time.</summary>
    private const double Boldest = .7;

    /// <summary>Whoever beats a player comes from this near: a night costs no more than some places.</summary>
    private const double Near = .85;

    [Alarm(MakesUp = 8 * Days.Hour)]
    private static long FightOn(Turn turn)
    {
        for (var fight = 0; fight < FightsAtATime; fight++)
        {
            // As many among the first ten as among the first thousands.
            var attacker = (int)Math.Exp(turn.Random.NextDouble() * Math.Log(Ladder.Lords - 1)) + 1;
            Fight(turn, attacker, turn.Random.Next((int)Math.Ceiling(attacker * Boldest), attacker));
        }
        foreach (var player in Profile.Named(turn).Where(player => Ladder.RankOf(player) is > 0 and < Ladder.Lords))
        {
            if (turn.Random.NextDouble() < (double)AttacksADay * Every / Days.Day)
                Attack(player);
        }
        return turn.Now + Every;
    }

    /// <summary>Somebody from a little further down tries the player's defence.</summary>
    internal static void Attack(Player player)
    {
        var rank = Ladder.RankOf(player);
        Fight(player.Turn, Math.Min(Ladder.Lords, player.Turn.Random.Next(rank + 1, (int)(rank / Near) + 2)), rank);
    }

    private static void Fight(Turn turn, int attacker, int defender)
    {
        // Players fight for themselves.
        if (attacker == defender || Opponents.PlaceOf(Ladder.HolderOf(turn, attacker)) == 0)
            return;
        if (Opponents.PlaceOf(Ladder.HolderOf(turn, defender)) == 0)
        {
            var document = Arena.Document(turn, Ladder.TeamAt(turn, attacker), Ladder.TeamAt(turn, defender));
            Arena.Settle(turn, FightLog.Pack(document), attacker, defender, CampBattles.Compute(turn.Tables, document).IsAttackWin);
        }
        else if (turn.Random.NextDouble() < StrengthAt(turn, attacker).ChanceAgainst(StrengthAt(turn, defender)))
        {
            Ladder.Swap(turn, winner: attacker, loser: defender);
        }
    }

    private static Strength StrengthAt(Turn turn, int rank) => Strength.Of(turn, "arena", Opponents.PlaceOf(Ladder.HolderOf(turn, rank)));

    /// <summary>Puts the player on a place of the ladder.</summary>
    [Console("arena", "rank")]
    private static void Place(Player player, Arguments args)
    {
        Ladder.Enter(player);
        Ladder.Swap(player.Turn, Ladder.RankOf(player), args.Count("rank", Ladder.Lords));
    }

    [Console("attack")]
    private static void AttackNow(Player player, Arguments args)
    {
        Ladder.Enter(player);
        Attack(player);
    }
}
