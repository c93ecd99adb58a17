namespace Sixways.LocalServer;

/// <summary>The team arena: so many fights a day, more for diamonds, and a score by which the lords are ranked.</summary>
public static class TeamArena
{
    private const string Mode = "team arena";
    private const int CommonScore = 1000, WonScore = 25, LostScore = 15;

    /// <summary>
    /// So much mightier are the rivals of a captain who is a thousand points ahead of the common score. A sixteenth would beat him nearly
    /// always.
    /// </summary>
    private const double MightOfAThousand = .025;

    /// <summary>So many are asked for one who has as many heroes.</summary>
    private const int MostAsked = 10;

    /// <summary>So many of the others stand below whoever comes for the first time.</summary>
    private const int Losers = 20;

    private static readonly Section Score = new("teamArenaScore", "1000") { Notify = Notify.Private };

    /// <summary>When the player has fought last; 0 once that week is paid.</summary>
    private static readonly Section FoughtAt = new("teamArenaWeek", "0") { Notify = Notify.Private };
    private static readonly Section Fights3V3 = new("arena3v3BattleCount", "0") { Daily = true };
    private static readonly Section Fights5V5 = new("arena5v5BattleCount", "0") { Daily = true };
    private static readonly Section Bought3V3 = new("arena3v3BuyCount", "0") { Daily = true };
    private static readonly Section Bought5V5 = new("arena5v5BuyCount", "0") { Daily = true };

    /// <summary>
    /// The others' scores go by how strong they are, and the best are far ahead. On Mondays they begin half way back, as everybody does.
    /// What a player had in a week that has been paid stands on its page.
    /// </summary>
    public static long ScoreOf(Player player)
    {
        if (People.Find(player.Id) is not { } person)
        {
            var score = player[Score].GetLong();
            return Periods.Find(player, Mode, Periods.Numbers(player).WeekOf(player.Now))?.GetLong("score", score) ?? score;
        }
        var week = (player.Now - player.Turn.Calendar.WeekStart(player.Now)) / (double)(ServerCalendar.DaysOfWeek * Days.Day);
        var place = person.Place - Losers;
        return CommonScore + (long)(place * Math.Abs(place) * (1 + week) / 2);
    }

    /// <summary>
    /// Whether a player has fought in the present week. Nobody else is paid for it, nor stands in the way of those who are.
    /// </summary>
    internal static bool HasFought(Player player)
    {
        var (numbers, fought) = (Periods.Numbers(player), player[FoughtAt].GetLong());
        var week = numbers.WeekOf(player.Now);
        return (fought > 0 && numbers.WeekOf(fought) == week) || Periods.Find(player, Mode, week)?.HasKey("score") == true;
    }

    internal static void RequireFight(Player player, int play)
    {
        RequireOpen(player, play);
        Refusal.If(Left(player, play) <= 0, Refused.NoAttemptsLeft);
    }

    private static void RequireOpen(Player player, int play)
    {
        var times = player.Tables.Load<GameConfigBattleTotalFunction>().Root.First(row => row.Id == play);
        Refusal.If(player.Level < TeamArenaRules.Of(player.Settings, play).Level, Refused.LevelTooLow);
        Refusal.Unless(player.Turn.Calendar.IsScheduled(times.UnlockDay, times.UnlockTime), Refused.NotOpen);
    }

    internal static void CountFight(Player player, int play) => player.Add(Fights(play));

    /// <summary>As if all fights of the day had been fought.</summary>
    internal static void CountAll(Player player, int play) => player.Add(Fights(play), Left(player, play));

    /// <summary>Everybody finds a lord who is as mighty as they are, or a little more or less, as the captain's score says.</summary>
    /// <param name="own">The teams of the room's members.</param>
    internal static IEnumerable<JsonValue> Opponents(TeamRoom room, IEnumerable<JsonValue> own)
    {
        var (turn, banned) = (room.Captain.Turn, room.Secrets.GetInt("banned"));
        var share = 1 + MightOfAThousand * (room.Captain[Score].GetInt() - CommonScore) / 1000;
        var rivals = Enumerable.Range(1, Ladder.Lords).ToArray();
        turn.Random.Shuffle(rivals);
        var waiting = new Queue<int>(rivals);
        return own.Select(RivalOf);

        // Some lack a hero from the start, and some more without the banned one.
        JsonValue RivalOf(JsonValue team)
        {
            var candidates = Enumerable.Range(0, MostAsked)
                .Select(_ => LocalServer.Opponents.Like(turn, waiting.Dequeue(), team, share, banned));
            return candidates.FirstOrDefault(rival => rival["teamHeros"].GetLength() == team["teamHeros"].GetLength())
                ?? LocalServer.Opponents.Like(turn, waiting.Dequeue(), team, share, banned);
        }
    }

    internal static void End(Player player, CampBattleEnded battle)
    {
        var rules = TeamArenaRules.Of(player.Settings, battle.Play);
        // One that Sunday's midnight has overtaken makes nobody a fighter of the new week.
        if (player.CountedTime.Now >= player.Turn.Calendar.WeekStart(player.Now))
        {
            Periods.BeginWeek(player, Mode);
            player[FoughtAt] = player.Now;
        }
        player[Score] = Math.Max(0, player[Score].GetInt() + (battle.IsWin ? WonScore : -LostScore));
        if (!battle.IsWin)
            return;
        var bonus = 1 + rules.CompanyAdd * battle.About.GetInt("company");
        var time = player.CountedTime;
        var doubled = time.IsScheduled([time.Weekday], rules.DoubleTime) ? 2 : 1;
        player.Give(GuildStudies.Raise(player, societyTechnologyProp.teamPvpCoin, rules.Reward.Times(bonus * doubled, player.Random)));
    }

    /// <summary>Monday's post brings what last week's rank is worth. The new week begins half way back to the common score.</summary>
    [Hears]
    private static void EndWeek(Player player, NewDay _)
    {
        if (player[FoughtAt].GetLong() is not (> 0 and var fought))
            return;
        var week = Periods.Numbers(player).WeekOf(fought);
        if (!Periods.BeginWeek(player, Mode, before: week))
            return;
        RankRewards.Pay(player, RankType.TeamArenaRank, Ranks.Of(player.AtEndOfWeek(fought), RankType.TeamArenaRank), "seven_rank_14");
        // Whoever comes back later is ranked among these.
        Periods.PageOf(player, Mode, week)["score"] = player[Score].GetInt();
        (player[FoughtAt], player[Score]) = (0, (player[Score].GetInt() + CommonScore) / 2);
    }

    private static Section Fights(int play) => play == PvpPlayId.TeamArena5V5 ? Fights5V5 : Fights3V3;

    private static Section Bought(int play) => play == PvpPlayId.TeamArena5V5 ? Bought5V5 : Bought3V3;

    private static int Left(Player player, int play) =>
        TeamArenaRules.Of(player.Settings, play).Free + player[Bought(play)].GetInt() - player[Fights(play)].GetInt();

    [Command(NetProtocol.BUY_PVP_COUNT)]
    private static void Buy(Player player, Arguments args)
    {
        var play = args.Int("type", 0, 1) == 1 ? PvpPlayId.TeamArena5V5 : PvpPlayId.TeamArena3V3;
        var rules = TeamArenaRules.Of(player.Settings, play);
        var (count, bought) = (args.Count("count"), player[Bought(play)].GetInt());
        // What is bought ends at midnight, and the gates close before.
        RequireOpen(player, play);
        Refusal.If(Left(player, play) >= rules.Free, Refused.FreeFightsFirst);
        Refusal.If(bought + count > rules.Prices.Count, Refused.NoneLeftToday);
        player.Spend(KnapsackType.Diamond, rules.Prices.Skip(bought).Take(count).Sum());
        player.Add(Bought(play), count);
    }
}
