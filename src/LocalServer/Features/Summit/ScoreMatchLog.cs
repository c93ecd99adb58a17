/*
 * Builds the record of a finished score match, stores it with its packed fight, and answers the
 * client's requests for the list and for replays. An alarm also stages attacks on players who have
 * a score: TryPlayers picks them, Try computes the fight, moves the points and passes the result
 * through Add, which logs it and hands back what the online player is told.
 */
namespace Sixways.LocalServer;

/// <summary>A player's last score matches, and those in which somebody has tried them.</summary>
public static class ScoreMatchLog
{
    private const int TriedEvery = 2 * Days.Hour, DefencePoints = 6;
    private const double ShareOfTries = .3, Spread = .2;

    private static readonly Section Fights = new("scoreMatchLog", "[]") { Notify = Notify.Private };
    private static readonly Section[] Documents = FightLog.Documents("scoreMatchFight");
    private static readonly FightLog Log = new(Fights, Documents);

    /// <param name="other">Whoever stood on the other side.</param>
    /// <param name="change">Of the player's score.</param>
    /// <returns>The record, as the client knows it.</returns>
    internal static JsonValue Add(Player player, string other, string packed, bool isWin, long change, bool isDefence)
    {
        var place = Opponents.PlaceOf(other);
        // The id comes from the summit's shared counter, which moves on with each call, so Add
        // belongs once to each fight.
        var record = new JsonValue
        {
            ["id"] = $"{SummitSeason.NextFight(player.Turn)}",
            ["battleGpId"] = other,
            ["battleScore"] = ScoreBoard.ScoreOf(player.Turn, place),
            ["isWin"] = isWin ? 1 : 0,
            ["deltaScore"] = change,
            ["battleAreaId"] = 0,
            ["type"] = isDefence ? 1 : 0,
        }.Add("battleName", Opponents.OnLadder(player.Turn, place)["name"]);
        Log.Add(player, record, packed);
        return record.DeepCopy();
    }

    [Command(NetProtocol.ON_LOAD_SCORE_ARENA_RECORD)]
    private static void Tell(Player player, Arguments args) =>
        player.Tell(NetCall.ON_LOAD_SCORE_ARENA_RECORD, Log.After(player, player.KnownUntil(args.Long("lastLogTime"))));

    /// <summary>One's own score matches, and everybody's knockout matches of this season.</summary>
    [Command(NetProtocol.ON_RECORD_SCORE_ARENA)]
    private static void Replay(Player player, Arguments args)
    {
        var id = args.Text("id");
        // The player's own log is asked first, and the knockout only if it has nothing. Both can
        // go by the bare id because no two fights of the summit share a number.
        Refusal.Unless(Log.Replay(player, id) || Knockout.Replay(player, id), Refused.NoReplay);
    }

    /// <summary>Now and then somebody from the neighbourhood tries who takes part.</summary>
    [Alarm(MakesUp = Days.Day)]
    private static long TryPlayers(Turn turn)
    {
        if (SummitSeason.StepOf(turn) == PeakGameState.ScoreGame)
        {
            foreach (var player in Profile.Named(turn).Where(player => ScoreMatch.ScoreOf(player) != null))
            {
                if (turn.Random.NextDouble() < ShareOfTries)
                    Try(player);
            }
        }
        return turn.Now + TriedEvery;
    }

    private static void Try(Player player)
    {
        var (turn, rank) = (player.Turn, ScoreMatch.PlaceOf(player));
        // The upper bound is exclusive, and the 2 keeps the range from being empty at the top:
        // rank 1 draws from 1 to 2, rank 10 from 10 to 13. Min keeps the place on the ladder.
        var other = Opponents.IdAt(Math.Min(Ladder.Lords, turn.Random.Next(rank, (int)(rank * (1 + Spread)) + 2)));
        var document = CampBattles.Document(turn, PvpPlayId.PeakGame, SummitTeams.Of(turn, other), SummitTeams.Of(turn, player.Id));
        // The player defends here, so a win is an attack that failed.
        var isWin = !CampBattles.Compute(turn.Tables, document).IsAttackWin;
        var change = ScoreMatch.AddPoints(player, isWin ? DefencePoints : -DefencePoints);
        player.TellOnline(NetCall.SCORE_ARENA_DEFEND_TIP, Add(player, other, FightLog.Pack(document), isWin, change, isDefence: true));
    }

    [Console("tried")]
    private static void TryNow(Player player, Arguments args) => Try(player);
}
