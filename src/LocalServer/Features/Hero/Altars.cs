namespace Sixways.LocalServer;

/// <summary>The six summoning altars: what a draw costs, which ones are free, and what they give.</summary>
public static class Altars
{
    public static readonly Section States = new("drawRewardBaseInfo", "[]") { DailyCounts = ["usedFreeCount"] };

    /// <summary>
    /// The first free call, the first scroll and the first diamonds at the Hero Altar each bring somebody, and the first and the fifth free
    /// call at the Alliance Altar somebody new of those whom it surely gives, and the first ten at once there; this counts those that have
    /// been made.
    /// </summary>
    public static readonly Section FirstCalls = new("firstCalls", "{}") { Notify = Notify.Private };

    /// <summary>A newcomer's last free lot at each altar, from which the next one keeps its distance.</summary>
    private static readonly Section FreeLots = new("freeLots", "{}") { Notify = Notify.Private };

    /// <summary>Where the last ten at each altar lay, from which the next move on.</summary>
    private static readonly Section Tens = new("altarTens", "{}") { Notify = Notify.Private };

    /// <summary>The free call at the Alliance Altar that brings the second hero for sure.</summary>
    private const int SecondWelcome = 5;

    public const int FirstFree = 70010, FirstByScroll = 70034, FirstByDiamonds = 70032;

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
        Refusal.Unless(count is DrawCountType.Once or DrawCountType.Ten, Refused.BadArguments);
        var (isFree, useItem) = (args.Int("isFree", 0, 1) == 1, args.Int("useItem", 0, 1) == 1);
        if (isFree)
            TakeFreeDraw(player, pool.Altar, state, count);
        else
            Pay(player, pool.Altar, count, useItem);

        var results = JsonValue.Array();
        var comesFor = pool.Altar.Id == (int)CallAltarType.DiamondCall ? SorrelCalls.WhoComesFor(player) : static hero => hero;
        var lots = count == DrawCountType.Ten ? TenLots(player, pool) : null;
        for (var draw = 0; draw < (int)count; draw++)
        {
            var (sinceRare, sinceNewcomer) = (state.GetInt("nextRareCount"), state.GetInt("sinceNewcomer"));
            var opening = FirstCall(player, pool, isFree, useItem) ?? (draw + 1 == (int)DrawCountType.Ten ? FirstTen(player, pool) : null);
            var reward = opening ?? pool.Draw(player.Random, ref sinceRare, ref sinceNewcomer,
                hero => Roster.Find(player, comesFor(hero)) != null,
                isFree && IsNew(player) ? NextFreeLot(player, pool, sinceRare) : lots?[draw]);
            // Whoever counts the calls that are left counts the first ones, too.
            if (opening != null)
                sinceRare = AltarPool.IsRare(opening) ? 0 : sinceRare + 1;
            (state["nextRareCount"], state["sinceNewcomer"]) = (sinceRare, sinceNewcomer);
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
        EarlyGrowth.Take(player, GrowthOf(state), state.GetLong("nextFreeTime") - altar.FreeDrawTime, altar.FreeDrawTime);
        // Without a wait there is no moment that a client with a slower clock would wait for.
        state["nextFreeTime"] = altar.FreeDrawTime > 0 ? player.Now + altar.FreeDrawTime : 0;
        // One that takes a day or more to come back needs no count besides.
        if (altar.FreeDrawTime < Days.Day)
            state["usedFreeCount"] = state.GetInt("usedFreeCount") + 1;
    }

    /// <summary>On his first day a player takes the same thing time and again for a fault.</summary>
    private static bool IsNew(Player player) => player.Now < player[Profile.CreatedAt].GetLong() + Days.Day;

    private static int? NextFreeLot(Player player, AltarPool pool, int sinceRare)
    {
        var (lots, altar) = (player[FreeLots], $"{pool.Altar.Id}");
        var lot = pool.FreeLot(player.Random, lots.HasKey(altar) ? lots.GetInt(altar) : null, sinceRare);
        if (lot is { } drawn)
            lots[altar] = drawn;
        return lot;
    }

    private static int[] TenLots(Player player, AltarPool pool)
    {
        var (tens, altar) = (player[Tens], $"{pool.Altar.Id}");
        int? place = tens.HasKey(altar) ? tens.GetInt(altar) : null;
        var lots = pool.TenLots(player.Random, ref place);
        tens[altar] = place!.Value;
        return lots;
    }

    [Hears]
    private static void Rest(Player player, ClockPutBack _)
    {
        foreach (var state in player[States])
        {
            if (EarlyGrowth.RestsUntil(player, GrowthOf(state)) is var until && until > player.Now)
                state["nextFreeTime"] = until + player.Tables.Lookup<AltarRows>().Pools[state.GetInt("id")].Altar.FreeDrawTime;
        }
    }

    private static string GrowthOf(JsonValue altar) => $"altar {altar.GetInt("id")}";

    private static void Pay(Player player, DrawInfoEntity altar, DrawCountType count, bool useItem)
    {
        var scrolls = count == DrawCountType.Once ? altar.OnceCostInfo : altar.TenCostInfo;
        Refusal.If(useItem && scrolls.Count == 0, Refused.BadArguments);
        if (useItem)
            player.Spend(scrolls.Take(1));
        else
            player.Spend(altar.CostItem, count == DrawCountType.Once ? altar.OnceCostNum : altar.TenCostNum);
    }

    /// <summary>What a first call brings; null for any other. Nobody comes twice for it.</summary>
    private static DrawRewardEntity? FirstCall(Player player, AltarPool pool, bool isFree, bool useItem)
    {
        var (name, hero) = ((CallAltarType)pool.Altar.Id, isFree, useItem) switch
        {
            (CallAltarType.CoinCall, true, _) => ("coins", 0),
            (CallAltarType.DiamondCall, true, _) => ("free", FirstFree),
            (CallAltarType.DiamondCall, _, true) => ("scroll", FirstByScroll),
            (CallAltarType.DiamondCall, _, _) => ("diamonds", FirstByDiamonds),
            _ => ("", 0),
        };
        var (made, last) = (player[FirstCalls].GetInt(name), name == "coins" ? SecondWelcome : 1);
        if (name == "" || made == last)
            return null;
        player[FirstCalls][name] = made + 1;
        if (made > 0 && made + 1 < last)
            return null;
        if (hero != 0)
            return Roster.Find(player, hero) == null ? new() { Id = hero, Num = 1 } : null;
        var strangers = pool.Rewards.Where(reward => AltarPool.IsRare(reward) && Roster.Find(player, reward.Id) == null).ToList();
        return strangers.Count > 0 ? strangers[player.Random.Next(strangers.Count)] : null;
    }

    /// <summary>The first ten coin calls at once end with somebody new, of the best whom the altar has.</summary>
    private static DrawRewardEntity? FirstTen(Player player, AltarPool pool)
    {
        if (pool.Altar.Id != (int)CallAltarType.CoinCall || player[FirstCalls].HasKey("ten"))
            return null;
        player[FirstCalls]["ten"] = 1;
        var heroes = player.Tables.Lookup<HeroGrowth>().Heroes;
        var best = pool.Rewards.Where(reward => KnapsackType.IsHero(reward.Id) && Roster.Find(player, reward.Id) == null)
            .GroupBy(reward => heroes[reward.Id].Quality).MaxBy(alike => alike.Key)?.ToList() ?? [];
        return best.Count > 0 ? best[player.Random.Next(best.Count)] : null;
    }

    private static JsonValue Give(Player player, int item, int count)
    {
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
