/*
 * Runs two prize wheels whose sectors, spin count and opened chests lie in one saved section. The
 * commands reach that state through StateOf, which fills the wheels on first use and turns the
 * month over, so nothing should read the section for play without it. Fill chooses what each
 * sector holds, Draw picks a sector by its rate, and Spin pays, gives and counts. The spins of
 * both wheels add to one count, which opens the chests; those reached but left closed are sent by
 * letter when the month turns.
 */
namespace Sixways.LocalServer;

/// <summary>
/// The Lucky Wheel and the Royal Wheel: eight sectors each, filled from the drop rows 18111 to 18118 and 18121 to 18128. Spins open chests,
/// and are counted anew each month.
/// </summary>
public static class FortuneWheels
{
    private const int Normal = 0, Senior = 1, Sectors = 8, FirstRow = 18111, RowsPerWheel = 10, RareBelow = 50;
    private const string Game = "wheel";

    private static readonly string[] names = ["normalTurntable", "seniorTurntable"];

    /// <summary>Both wheels, when they were filled, and the month with its spins and opened chests.</summary>
    private static readonly Section State = new("turntable", "{}") { Notify = Notify.Private };

    [Command(NetProtocol.ON_LOAD_TURNTABLE_INFO)]
    private static void Load(Player player, Arguments args) => Tell(player, NetCall.LOAD_TURNTABLE_INFO);

    [Command(NetProtocol.ON_UPDATE_TURNTABLE_INFO)]
    private static void Refresh(Player player, Arguments args)
    {
        var state = StateOf(player);
        // A refresh is free once turntableRefreshTime hours have passed since the last fill, and
        // costs something before that. Fill renews both wheels and sets filledAt to now, so a paid
        // refresh also starts the wait again.
        if (player.Now < state.GetLong("filledAt") + player.Settings.turntableRefreshTime * Days.Hour)
            player.Spend(player.Settings.turntableRefreshCost);
        Fill(player, state);
        Tell(player, NetCall.TURNTABLE_BOX_REWARD_RECV_UPDATE);
    }

    /// <summary>The client shows the prizes when the wheel stands, so they come without a popup.</summary>
    [Command(NetProtocol.ON_TURNTABLE_START)]
    private static void Spin(Player player, Arguments args)
    {
        const int Once = 1, Ten = 10;
        var (count, wheel, state) = (args.Int("count", Once, Ten), args.Int("type", Normal, Senior), StateOf(player));
        Refusal.If(count is not (Once or Ten), Refused.BadArguments);
        player.Spend(CostOf(player.Settings, wheel, count == Ten));
        // The list has to be made here: the query draws at random, so running through it again for
        // the message below would name other sectors than those whose prizes were given.
        var results = Enumerable.Range(0, count).Select(_ => Draw(player, state, wheel)).ToList();
        foreach (var sector in results)
        {
            player.Give(sector.GetInt("type"), sector.GetLong("num"));
            if (sector.GetInt("rewardType") > 0)
                Winners.Note(player, Game, Json.Item(sector.GetInt("type"), sector.GetLong("num")));
        }
        // A spin of ten counts as ten towards the chests, on either wheel.
        state["drawCount"] = state.GetInt("drawCount") + count;
        player.Tell(NetCall.TURNTABLE_REWARD_INFO, JsonValue.Array(results.Select(sector => sector.GetInt("gear"))));
        TellChests(player, state);
    }

    [Command(NetProtocol.ON_GET_TURNTABLE_BOX_REWARD)]
    private static void OpenChest(Player player, Arguments args)
    {
        var state = StateOf(player);
        var chest = player.Tables.Load<GameConfigTaskScoreBox>().Root
            .FirstOrDefault(box => box.Type == ScoreBoxType.LuckyTurntable && box.Id == args.Int("boxId"));
        // An unknown box and one whose score is not reached yet get the same refusal; only a chest
        // that could be opened is checked for having been opened.
        Refusal.If(chest == null || state.GetInt("drawCount") < chest.TargetScore, Refused.BadArguments);
        Refusal.If(state["recvInfo"].Contains(chest.Id), Refused.AlreadyClaimed);
        state["recvInfo"].Add(chest.Id);
        player.Give(chest.RewardInfo, shown: true);
        TellChests(player, state);
    }

    [Command(NetProtocol.ON_LOAD_TURNTABLE_REWARD_LOG)]
    private static void TellWinners(Player player, Arguments args)
    {
        if (args.Has("type"))
        {
            player.Tell(NetCall.TURNTABLE_DIAMOND_REWARD_LOG, BigWheel.LatestWinners(player));
            return;
        }
        // The function passed on makes up a prize from the senior wheel as it is filled now,
        // choosing evenly among its rare sectors and not by their rates.
        var rare = StateOf(player)[names[Senior]].Where(sector => sector.GetInt("rewardType") > 0).ToList();
        player.Tell(NetCall.TURNTABLE_REWARD_LOG, Winners.Latest(player, Game, luck =>
        {
            var prize = rare[luck.Next(rare.Count)];
            return Json.Item(prize.GetInt("type"), prize.GetLong("num"));
        }));
    }

    /// <summary>A new month has no spins yet, and all chests closed.</summary>
    [Hears(Order = 50)]
    private static void BeginMonth(Player player, NewDay day)
    {
        var dates = Periods.Numbers(player);
        // Compares the month of now with that of DaysPassed days ago: on 2 April after three days,
        // that is 30 March, so the client is told. Tell goes through StateOf, which turns the
        // month over. A player whose wheels were never filled is left alone.
        if (player[State].HasKey("filledAt") && dates.MonthOf(player.Now) != dates.MonthOf(player.Now - day.DaysPassed * (long)Days.Day))
            Tell(player, NetCall.LOAD_TURNTABLE_INFO);
    }

    private static JsonValue StateOf(Player player)
    {
        var state = player[State];
        if (!state.HasKey("filledAt"))
            Fill(player, state);
        // Older saves have the month by its name alone.
        var month = Periods.Numbers(player).MonthOf(player.Now);
        var isSame = state.GetInt("month") == player.Turn.Calendar.DateOf(player.Now).Month;
        // A state that still has "month" belongs to the present month if the numbers agree, and
        // otherwise is passed as the month before, so that its chests are settled. Without that
        // key, null is passed.
        if (Periods.Begin(player, Game, month, [], before: !state.HasKey("month") ? null : isSame ? month : month - 1))
        {
            // Has to come before the reset, since it reads the old drawCount and recvInfo to find
            // the chests that are due.
            SendWhatIsLeft(player, state);
            state.Remove("month").Add("drawCount", 0).Add("recvInfo", JsonValue.Array());
        }
        return state;
    }

    /// <summary>The chests of the last month that were reached and not opened.</summary>
    private static void SendWhatIsLeft(Player player, JsonValue state)
    {
        var left = player.Tables.Load<GameConfigTaskScoreBox>().Root
            .Where(box => box.Type == ScoreBoxType.LuckyTurntable && box.TargetScore <= state.GetInt("drawCount")
                && !state["recvInfo"].Contains(box.Id))
            .SelectMany(box => box.RewardInfo);
        player.GiveByLetter(() => player.Give(left));
    }

    /// <summary>Each sector gets one of its choices, whose rate is the sector's chance.</summary>
    private static void Fill(Player player, JsonValue state)
    {
        var rows = player.Tables.Load<GameConfigDrop>().Root;
        state["filledAt"] = player.Now;
        foreach (var (wheel, name) in names.Index())
        {
            state[name] = JsonValue.Array(Enumerable.Range(0, Sectors).Select(sector =>
            {
                // The second wheel's last sector is 18111 + 1 * 10 + 7 = 18128. A missing row
                // throws, as First has no default.
                var choices = rows.First(row => row.Id == FirstRow + wheel * RowsPerWheel + sector).DropInfo;
                // All choices of a row are equally likely here; the rate of the chosen one matters
                // only later, as the sector's weight in Draw.
                var prize = choices[player.Random.Next(choices.Count)];
                // Gears count from 1 to 8. A rate of 49 marks the sector as rare, one of 50 does
                // not; Spin notes winners by this mark.
                return Json.Item(prize.Type, prize.Min).Add("gear", sector + 1).Add("rate", prize.Rate)
                    .Add("rewardType", prize.Rate < RareBelow ? 1 : 0);
            }));
        }
    }

    private static JsonValue Draw(Player player, JsonValue state, int wheel)
    {
        var sectors = state[names[wheel]];
        var lot = player.Random.Next(sectors.Sum(sector => sector.GetInt("rate")));
        // The lot goes down by each rate until it falls below zero. With rates beginning 10, 30, a
        // lot of 25 leaves 15 after the first sector and -15 after the second, which wins. The lot
        // is less than the sum of the rates, so they need not add up to 100.
        return sectors.First(sector => (lot -= sector.GetInt("rate")) < 0);
    }

    private static List<CostInfo> CostOf(GameSettings settings, int wheel, bool ten) => (wheel, ten) switch
    {
        (Normal, false) => settings.normalTurntableOneCost,
        (Normal, true) => settings.normalTurntableTenCost,
        (_, false) => settings.seniorTurntableOneCost,
        _ => settings.seniorTurntableTenCost,
    };

    private static void TellChests(Player player, JsonValue state) =>
        player.Tell(NetCall.TURNTABLE_BOX_DATA_UPDATE,
            new JsonValue { ["drawCount"] = state["drawCount"], ["recvInfo"] = state["recvInfo"].DeepCopy() });

    private static void Tell(Player player, int code)
    {
        var state = StateOf(player);
        var data = new JsonValue
        {
            ["nextRefreshTime"] = state["filledAt"], ["drawCount"] = state["drawCount"], ["recvInfo"] = state["recvInfo"].DeepCopy()
        };
        foreach (var name in names)
            data[name] = state[name].DeepCopy();
        player.Tell(code, data);
    }
}
