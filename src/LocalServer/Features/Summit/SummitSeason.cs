namespace Sixways.LocalServer;

/// <summary>
/// The summit season. For a week everybody fights for a score, then the best 64 fight each other on seven evenings, and the last of them is
/// the overlord. A new season begins every second Monday. Whatever time moves on is moved on here, one deed at a time.
/// </summary>
public static class SummitSeason
{
    internal const string Key = "summit";

    private const int Week = ServerCalendar.DaysOfWeek * Days.Day, Length = 2 * Week;
    private const int BetweenMatches = 5 * Days.Minute, SyncMessage = 26;

    private static readonly Section Info = new("summitBattleInfo", "{}") { Notify = Notify.AtLoginOnly };

    public static PeakGameState StepOf(Turn turn) => (PeakGameState)State(turn).GetInt("step");

    /// <summary>The server second at which the season has begun. It also names the season.</summary>
    public static long Begun(Turn turn) => State(turn).GetLong("begun");

    /// <summary>How much of the score match is over, from 0 to 1.</summary>
    public static double ShareOfScoreMatch(Turn turn) => Math.Clamp((double)(turn.Now - Begun(turn)) / Week, 0, 1);

    internal static bool IsKnockout(PeakGameState step) =>
        step is >= PeakGameState.OutGame32To16FirstDay and <= PeakGameState.OutGameChampion;

    internal static bool TakesBets(Turn turn) => State(turn).GetBoolean("bets");

    /// <summary>The number of a fight, which no other fight of the summit has.</summary>
    internal static long NextFight(Turn turn)
    {
        var state = State(turn);
        state["fights"] = state.GetLong("fights") + 1;
        return state.GetLong("fights");
    }

    /// <summary>When the matches of a step begin, and when the next step does.</summary>
    internal static (long Begins, long Ends) Evening(Turn turn, PeakGameState step)
    {
        var day = Begun(turn) + Week + (step - PeakGameState.OutGame32To16FirstDay) * Days.Day;
        var calendar = turn.Calendar with { Now = day };
        var hours = turn.Tables.Load<GameConfigBattleTotalFunction>().Root.First(row => row.Id == PvpPlayId.OutGame).UnlockTime;
        return (calendar.StartToday(hours), calendar.EndToday(hours));
    }

    private static JsonValue State(Turn turn) => turn.Shared(Key);

    /// <summary>The server's first week is one of score matches.</summary>
    private static long SeasonAt(Turn turn)
    {
        var first = turn.Calendar.WeekStart(Lobby.OpenedAt(turn));
        return turn.Now - (turn.Now - first) % Length;
    }

    /// <summary>A season that the server has slept through is played to its end first, so that nobody's reward or bet is lost.</summary>
    [Alarm(MakesUp = Length)]
    private static long GoOn(Turn turn)
    {
        var (step, begun) = (StepOf(turn), Begun(turn));
        if (step == PeakGameState.NoGame || turn.Now < begun || (step == PeakGameState.OverLord && turn.Now >= begun + Length))
        {
            State(turn)["begun"] = SeasonAt(turn);
            Enter(turn, PeakGameState.ScoreGame);
        }
        else if (step == PeakGameState.ScoreGame && turn.Now >= begun + Week)
        {
            ScoreMatch.PayAll(turn);
            Knockout.Draw(turn);
            Enter(turn, PeakGameState.OutGame32To16FirstDay);
        }
        else if (IsKnockout(step))
        {
            PlayEvening(turn, step);
        }
        return NextMoment(turn);
    }

    private static void PlayEvening(Turn turn, PeakGameState step)
    {
        var (begins, ends) = Evening(turn, step);
        if (turn.Now < begins)
            return;
        if (TakesBets(turn))
        {
            State(turn)["bets"] = false;
            TellAll(turn);
        }
        else if (!Knockout.FightNext(turn, step) && turn.Now >= ends)
        {
            SummitBets.Pay(turn, step);
            if (step == PeakGameState.OutGameChampion)
                Overlords.Crown(turn);
            else
                Knockout.Pair(turn, step + 1);
            Enter(turn, step + 1);
        }
    }

    private static void Enter(Turn turn, PeakGameState step)
    {
        (State(turn)["step"], State(turn)["bets"]) = ((int)step, IsKnockout(step));
        TellAll(turn);
    }

    private static long NextMoment(Turn turn)
    {
        var step = StepOf(turn);
        if (!IsKnockout(step))
            return Begun(turn) + (step == PeakGameState.ScoreGame ? Week : Length);
        var (begins, ends) = Evening(turn, step);
        return TakesBets(turn) ? begins : Knockout.HasMatches(turn, step) ? turn.Now + BetweenMatches : ends;
    }

    private static JsonValue Describe(Player player) => new()
    {
        ["processStatus"] = (int)StepOf(player.Turn),
        ["betStatus"] = TakesBets(player.Turn) ? (int)StepOf(player.Turn) : 0,
        ["scoreMatchEndTime"] = Begun(player.Turn) + Week,
        ["groupBattleCount"] = Bracket.Size * Bracket.Names.Length,
        ["myGroupName"] = Bracket.Of(player)?.Name ?? "",
    };

    private static void TellAll(Turn turn)
    {
        foreach (var player in turn.Online)
            Tell(player);
    }

    private static void Tell(Player player) =>
        player.TellOnline(NetCall.ON_SYNC_MESSAGE, JsonValue.Array(Describe(player).Add("type", SyncMessage)));

    [Hears]
    private static void Tell(Player player, LineRestored _) => Tell(player);

    [Hears]
    private static void Bring(Player player, LoggingIn _) => player[Info] = Describe(player);

    /// <summary>
    /// "summit 4" lets time pass until the season has come to this step, at eleven in the morning, when bets are taken; "summit 9" until
    /// there is an overlord.
    /// </summary>
    [Console("summit", "step")]
    private static void PassTime(Player player, Arguments args) =>
        PassTimeTo(player, (PeakGameState)args.Int("step", (int)PeakGameState.ScoreGame, (int)PeakGameState.OverLord));

    /// <summary>The developers' cupboard names the step whose bets it wants or, when that is 0, the step that is to end.</summary>
    [Console("summitBattle", "processStatus", "betStatus")]
    private static void PassTimeByStatus(Player player, Arguments args)
    {
        const int last = (int)PeakGameState.OverLord;
        var bets = args.Int("betStatus", 0, last);
        PassTimeTo(player, (PeakGameState)(bets > 0 ? bets : args.Int("processStatus", 0, last) % last + 1));
    }

    private static void PassTimeTo(Player player, PeakGameState step)
    {
        var turn = player.Turn;
        var moment = step switch
        {
            PeakGameState.ScoreGame => Begun(turn),
            PeakGameState.OverLord => Evening(turn, PeakGameState.OutGameChampion).Ends,
            _ => turn.StartOfDay(Evening(turn, step).Begins),
        };
        const int morning = 11 * Days.Hour;
        moment += step == PeakGameState.OverLord ? 1 : morning;
        if (step != StepOf(turn) || moment > turn.Now)
            Days.MoveTo(player, moment > turn.Now ? moment : moment + Length);
    }
}
