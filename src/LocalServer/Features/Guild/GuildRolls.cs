namespace Sixways.LocalServer;

/// <summary>
/// In the evening everybody may roll once for each thing in the guild's warehouse. A roll is paid at once; when the rolls close, the
/// highest one gets the lot, and all others get their coins back.
/// </summary>
public static class GuildRolls
{
    private const int Highest = 999;
    private const int BetweenRolls = 600, RollsInAHundred = 20;

    /// <summary>How many of a thing are kept for whoever wins them.</summary>
    internal static int Reserved(Guild guild, int item) =>
        LotsOf(guild).Get($"{item}") is { } lot && !IsAllotted(lot) ? lot.GetInt("num") : 0;

    internal static JsonValue Told(Guild guild, Player player) =>
        JsonValue.Array(LotsOf(guild).GetKeys().Select(item => Told(guild, player, int.Parse(item))));

    [Command(NetProtocol.ON_SOCIETY_WARE_HOUSE_ROCK_DETAIL)]
    private static void Roll(Player player, Arguments args)
    {
        var (guild, item) = (GuildWarehouse.Enter(player), args.Int("type"));
        Refusal.Unless(player.Turn.Calendar.IsWithin(player.Settings.societyPotLotTime), Refused.NotOpen);
        var lot = LotOf(guild, player.Turn, item) ?? throw new Refusal(Refused.NotEnoughItems);
        Refusal.If(IsAllotted(lot), Refused.NotOpen);
        Refusal.If(lot["rolls"].HasKey(player.Id), Refused.AlreadyClaimed);
        player.Spend(PriceOf(player.Turn, item), lot.GetInt("num"));
        lot["rolls"][player.Id] = player.Random.Next(1, Highest + 1);
        player.Tell(NetCall.ON_SOCIETY_WARE_HOUSE_DATA_ROCK_DETAIL_UPDATE, Told(guild, player, item));
    }

    /// <summary>The others roll, too.</summary>
    [Alarm(MakesUp = Days.Day)]
    private static long RollOn(Turn turn)
    {
        var (from, to) = Hours(turn);
        if (turn.Now < from)
            return from;
        if (turn.Now > to)
            return from + Days.Day;
        foreach (var guild in Guild.All(turn))
            RollForTheCast(guild, turn);
        return turn.Now + BetweenRolls;
    }

    /// <summary>After the last hour the lots go to their winners: on that same day, however long the server was off.</summary>
    [Alarm]
    private static long ShareOut(Turn turn)
    {
        var end = Hours(turn).To + 1;
        if (turn.Now < end)
            return end;
        foreach (var guild in Guild.All(turn))
            Close(guild, turn);
        return end + Days.Day;
    }

    /// <summary>Without hours of their own, the dice are out until a second before the day ends.</summary>
    private static (long From, long To) Hours(Turn turn) =>
        turn.Calendar.PeriodToday(turn.Tables.Settings.societyPotLotTime) ?? (turn.Calendar.Today, turn.Calendar.Today + Days.Day - 2);

    private static void RollForTheCast(Guild guild, Turn turn)
    {
        foreach (var member in guild.Players.Where(member => member.IsOfTheCast && PlayerCards.IsHere(member)).ToList())
        {
            foreach (var item in GuildWarehouse.StoreOf(guild).GetKeys().ToList())
            {
                if (turn.Random.Next(100) < RollsInAHundred && LotOf(guild, turn, int.Parse(item)) is { } lot
                    && !lot["rolls"].HasKey(member.Id))
                    lot["rolls"][member.Id] = turn.Random.Next(1, Highest + 1);
            }
        }
    }

    internal static void Close(Guild guild, Turn turn)
    {
        Dictionary<Player, int> refunds = [];
        foreach (var (item, lot) in LotsOf(guild).Members.Where(lot => !IsAllotted(lot.Value)).ToList())
        {
            lot["allocated"] = 1;
            var (thing, count) = (int.Parse(item), lot.GetInt("num"));
            // Whoever has left the guild since has no part in it, but wants their coins.
            var rollers = lot["rolls"].GetKeys().Select(turn.Find).OfType<Player>().ToList();
            var winner = rollers.Where(roller => guild.Members.HasKey(roller.Id)).MaxBy(roller => lot["rolls"].GetInt(roller.Id));
            foreach (var loser in rollers.Where(roller => roller != winner && !roller.IsOfTheCast))
                refunds[loser] = refunds.GetValueOrDefault(loser) + PriceOf(turn, thing).Sum(cost => cost.Num) * count;
            if (winner == null)
                continue;
            GuildWarehouse.Remove(guild, thing, count);
            GuildWarehouse.Note(guild, giver: null, thing, count, winner);
            if (!winner.IsOfTheCast)
                Post.Send(winner, "won", [new() { Type = thing, Num = count }], ("roll", $"{lot["rolls"].GetInt(winner.Id)}"));
        }
        foreach (var (loser, coins) in refunds.Where(refund => refund.Value > 0))
            Post.Send(loser, "lost", [new() { Type = KnapsackType.SocietyCoin, Num = coins }]);
    }

    private static bool IsAllotted(JsonValue lot) => lot.GetInt("allocated") > 0;

    private static IReadOnlyList<CostInfo> PriceOf(Turn turn, int item) =>
        turn.Tables.Lookup<GuildRows>().Lot(turn.Tables.Lookup<ItemRows>().Items.GetValueOrDefault(item))?.CostInfo ?? [];

    /// <summary>Today's lots by the ids of their things.</summary>
    private static JsonValue LotsOf(Guild guild)
    {
        var rolls = guild.Record.EnsureObject("rolls");
        if (rolls.GetLong("day", -1) != guild.Record.GetLong("day"))
            (rolls["day"], rolls["lots"]) = (guild.Record["day"], JsonValue.Object());
        return rolls["lots"];
    }

    /// <summary>The lot of a thing, put together for the first roll. Null when there is none of it.</summary>
    private static JsonValue? LotOf(Guild guild, Turn turn, int item)
    {
        var (lots, held) = (LotsOf(guild), GuildWarehouse.StoreOf(guild).GetInt($"{item}"));
        if (!lots.HasKey($"{item}") && held > 0)
        {
            var most = turn.Tables.Lookup<GuildRows>().Lot(turn.Tables.Lookup<ItemRows>().Items.GetValueOrDefault(item))?.GroupNum ?? held;
            lots[$"{item}"] = new JsonValue { ["num"] = Math.Min(held, most), ["rolls"] = JsonValue.Object(), ["allocated"] = 0 };
        }
        return lots.HasKey($"{item}") ? lots[$"{item}"] : null;
    }

    private static JsonValue Told(Guild guild, Player player, int item)
    {
        var lot = LotsOf(guild)[$"{item}"];
        var best = lot["rolls"].Members.OrderByDescending(roll => roll.Value.GetInt()).FirstOrDefault();
        return new()
        {
            ["type"] = item,
            ["num"] = lot["num"],
            ["maxLotName"] = Profile.ShownName(best.Key == null ? null : player.Turn.Find(best.Key)),
            ["maxLotNum"] = best.Value?.GetInt() ?? 0,
            ["myLotNum"] = lot["rolls"].GetInt(player.Id),
            ["allocated"] = lot["allocated"],
        };
    }
}
