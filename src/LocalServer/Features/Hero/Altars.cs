/*
 * Handles draws for heroes, gear and artifacts, which all pass through Draw and differ in the
 * window they need and the altar ids they accept. Draw first settles the price, by TakeFreeDraw or
 * Pay, then rolls the rewards one by one and tells the client all results together. Progress at
 * each altar lives in States, whose rows Complete creates at login, so Draw counts on finding one.
 * A free draw also reports its wait to EarlyGrowth, which Rest asks again when the clock has been
 * put back.
 */
namespace Sixways.LocalServer;

/// <summary>The six summoning altars: what a draw costs, which ones are free, and what they give.</summary>
public static class Altars
{
    public static readonly Section States = new("drawRewardBaseInfo", "[]") { DailyCounts = ["usedFreeCount"] };

    /// <summary>The first free call at the Hero Altar brings somebody; this tells that it has been made.</summary>
    private static readonly Section FirstCalls = new("firstCalls", "{}") { Notify = Notify.Private };

    public const int FirstFree = 70010;

    private static readonly Tally HeroDraws = new(11), GearDraws = new(12);

    // What the client does with a drawn entry.
    private const int PlainItem = 0, NewHero = 1, KnownHero = 2;

    [Command(NetProtocol.ON_CALL_ALTAR)]
    private static void Call(Player player, Arguments args) =>
        Draw(player, args, WndType.SummonAltar, CallAltarType.CoinCall, CallAltarType.DiamondCall);

    [Command(NetProtocol.ON_MAKE_ALTAR)]
    private static void Forge(Player player, Arguments args) =>
        Draw(player, args, WndType.EquipCall, CallAltarType.CoinMake, CallAltarType.DiamondMake);

    [Command(NetProtocol.ON_ARITFACT_ALTAR)]
    private static void Search(Player player, Arguments args) =>
        Draw(player, args, WndType.ArtifactCall, CallAltarType.CoinArtifact, CallAltarType.DiamondArtifact);

    private static void Draw(Player player, Arguments args, WndType function, CallAltarType first, CallAltarType last)
    {
        player.RequireOpen(function);
        var pool = player.Tables.Lookup<AltarRows>().Pools[args.Int("drawType", (int)first, (int)last)];
        var (state, count) = (player[States].Find("id", pool.Altar.Id)!, (DrawCountType)args.Int("count"));
        // The enum's number is also the number of passes of the loop below, so only these two
        // values may get through.
        Refusal.Unless(count is DrawCountType.Once or DrawCountType.Ten, Refused.BadArguments);
        var (isFree, useItem) = (args.Int("isFree", 0, 1) == 1, args.Int("useItem", 0, 1) == 1);
        if (isFree)
            TakeFreeDraw(player, pool.Altar, state, count);
        else
            Pay(player, pool.Altar, count, useItem);

        var results = JsonValue.Array();
        var comesFor = pool.Altar.Id == (int)CallAltarType.DiamondCall ? SorrelCalls.WhoComesFor(player) : static hero => hero;
        for (var draw = 0; draw < (int)count; draw++)
        {
            // The rare count is read anew because the pass before wrote it back. isFree is tested
            // first, so a paid draw does not use up the mark that IsFirstFree sets.
            var (sinceRare, isFirst) = (state.GetInt("nextRareCount"), isFree && IsFirstFree(player, pool.Altar));
            // The fixed first reward bypasses pool.Draw, which gets sinceRare by ref, so the next
            // line counts that draw by hand: 4 becomes 5.
            var reward = isFirst ? new DrawRewardEntity { Id = FirstFree, Num = 1 } : pool.Draw(player.Random, ref sinceRare);
            state["nextRareCount"] = isFirst ? sinceRare + 1 : sinceRare;
            results.Add(Give(player, comesFor(reward.Id), reward.Num));
        }
        player.Tell(NetCall.ON_CALL_ALTAR, results);
        if (function != WndType.ArtifactCall)
            player.Count(function == WndType.SummonAltar ? HeroDraws : GearDraws, (int)count);
        if (pool.Altar.Id == (int)CallAltarType.DiamondCall)
            player.Raise(new HeroesCalled((int)count));
    }

    private static void TakeFreeDraw(Player player, DrawInfoEntity altar, JsonValue state, DrawCountType count)
    {
        Refusal.If(count != DrawCountType.Once, Refused.BadArguments);
        Refusal.If(state.GetInt("usedFreeCount") >= altar.FreeCount, Refused.NoneLeftToday);
        Refusal.If(player.Now < state.GetLong("nextFreeTime"), Refused.NotFreeYet);
        // The wait now over began at nextFreeTime less its length: ready at 500 after a wait of
        // 100 means 400. This has to run before nextFreeTime is overwritten.
        EarlyGrowth.Take(player, GrowthOf(state), state.GetLong("nextFreeTime") - altar.FreeDrawTime, altar.FreeDrawTime);
        // Without a wait there is no moment that a client with a slower clock would wait for.
        state["nextFreeTime"] = altar.FreeDrawTime > 0 ? player.Now + altar.FreeDrawTime : 0;
        // One that takes a day or more to come back needs no count besides.
        if (altar.FreeDrawTime < Days.Day)
            state["usedFreeCount"] = state.GetInt("usedFreeCount") + 1;
    }

    /// <summary>
    /// An altar that EarlyGrowth lets rest until a later moment gets its full wait counted from
    /// there: until 800 with a wait of 100 gives 900. The others keep their time.
    /// </summary>
    [Hears]
    private static void Rest(Player player, ClockPutBack _)
    {
        foreach (var state in player[States])
        {
            if (EarlyGrowth.RestsUntil(player, GrowthOf(state)) is var until && until > player.Now)
                state["nextFreeTime"] = until + player.Tables.Lookup<AltarRows>().Pools[state.GetInt("id")].Altar.FreeDrawTime;
        }
    }

    /// <summary>
    /// Take and RestsUntil must be given the same name for an altar, so both get it here; id 3
    /// gives "altar 3".
    /// </summary>
    private static string GrowthOf(JsonValue altar) => $"altar {altar.GetInt("id")}";

    /// <summary>
    /// Only the first of the scroll costs is charged. An altar that has none refuses useItem, as
    /// the draw would otherwise cost nothing.
    /// </summary>
    private static void Pay(Player player, DrawInfoEntity altar, DrawCountType count, bool useItem)
    {
        var scrolls = count == DrawCountType.Once ? altar.OnceCostInfo : altar.TenCostInfo;
        Refusal.If(useItem && scrolls.Count == 0, Refused.BadArguments);
        if (useItem)
            player.Spend(scrolls.Take(1));
        else
            player.Spend(altar.CostItem, count == DrawCountType.Once ? altar.OnceCostNum : altar.TenCostNum);
    }

    /// <summary>
    /// Asking uses the chance up: the mark is set even if the hero is already owned, and then the
    /// answer is false and the draw goes on as an ordinary one.
    /// </summary>
    private static bool IsFirstFree(Player player, DrawInfoEntity altar)
    {
        if (altar.Id != (int)CallAltarType.DiamondCall || player[FirstCalls].HasKey("free"))
            return false;
        player[FirstCalls]["free"] = 1;
        return Roster.Find(player, FirstFree) == null;
    }

    private static JsonValue Give(Player player, int item, int count)
    {
        // Settled before the giving, since afterwards a new hero could be found in the roster and
        // be reported as known.
        var kind = !KnapsackType.IsHero(item) ? PlainItem : Roster.Find(player, item) == null ? NewHero : KnownHero;
        player.Give(item, count);
        return new() { ["type"] = kind, ["itemType"] = item, ["itemNum"] = count };
    }

    /// <summary>Every altar has a state from the first login on, also one that the tables have gained since the last.</summary>
    [Hears]
    private static void Complete(Player player, LoggingIn _)
    {
        foreach (var altar in player.Tables.Lookup<AltarRows>().Pools.Keys.Where(id => player[States].Find("id", id) == null))
            player[States].Add(new JsonValue { ["id"] = altar, ["nextFreeTime"] = 0, ["usedFreeCount"] = 0, ["nextRareCount"] = 0 });
    }
}
