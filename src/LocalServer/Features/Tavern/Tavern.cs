/*
 * Keeps a board of errands for each player, where a finishTime of 0 marks one that nobody has set
 * out on. HangUp adds errands as time passes and Buy adds one for a price; Start sends heroes out,
 * Collect pays and takes the errand down, and GiveUp and Change deal with those not begun.
 * Whatever alters the number of errands ends in Plan, which keeps the time of the next one in step
 * with the free places.
 */
namespace Sixways.LocalServer;

/// <summary>The tavern's board of errands: heroes are away on them for a while, and come home with pay.</summary>
public static class Tavern
{
    private const int BetweenErrands = 4 * Days.Hour, PurchasePrivilege = 8;
    private const string Growth = "errands";

    /// <summary>The time of the next errand is 0 before the first day, and while the board is full.</summary>
    private static readonly Section Board = new("barTaskInfo", """{"produceNextTaskTime":0,"taskList":[]}""");
    private static readonly Section Bought = new("barTaskRefreshedCount", "0") { Daily = true };
    private static readonly Tally Finished = new(29);

    /// <summary>The client asks as soon as an errand is due. It hangs there already: it came with the time.</summary>
    [Command(NetProtocol.PRODUCE_NEXT_TASK)]
    private static void Ask(Player player, Arguments args) => player.RequireOpen(WndType.Pub);

    [Command(NetProtocol.REFRESH_BAR_TASK)]
    private static void Buy(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Pub);
        var bought = player[Bought].GetInt();
        // Both refusals come before the payment, so a full board or a spent allowance costs
        // nothing.
        Refusal.If(bought >= player.Tables.Lookup<PlayerLevels>().Privilege(player.VipLevel, PurchasePrivilege), Refused.NoneLeftToday);
        Refusal.Unless(HasRoom(player), Refused.BadArguments);
        // The band is that of the purchase being made, so with 2 bought today the third decides.
        // Without a band the common diamond price holds and any star may come.
        var band = player.Tables.Load<GameConfigBarTaskRefreshCost>().Root.BandOf(bought + 1);
        if (band?.CostInfo.FirstOrDefault() is { } price)
            player.Spend(price.Type, price.Num);
        else
            player.Spend(KnapsackType.Diamond, player.Settings.barTaskRefreshMoneyCost);
        player.Add(Bought);
        Errands(player).Add(Draw(player, row => row.Star >= (band?.MinStar ?? 0)));
        Plan(player);
    }

    [Command(NetProtocol.START_BAR_TASK)]
    private static void Start(Player player, Arguments args)
    {
        var (errand, row) = Find(player, args.Int("taskId"));
        Refusal.If(IsStarted(errand), Refused.ErrandFinished);
        var heroes = args.Ints("heroIds");
        var camps = heroes.Select(hero => CampOf(player, Roster.Owned(player, hero)));
        // The camps must match the row's in the same order and number, and no hero may fill two
        // places.
        Refusal.Unless(camps.SequenceEqual(row.Camps) && heroes.Distinct().Count() == heroes.Count, Refused.BadArguments);
        // Heroes stay bound to an errand until it is collected, even when its time is over,
        // because their ids leave only with the errand.
        Refusal.If(Errands(player).Any(other => heroes.Exists(hero => other["heroIdList"].Contains(hero))), Refused.BadArguments);
        errand["heroIdList"] = JsonValue.Array(heroes);
        errand["finishTime"] = player.Now + row.CostTime * Days.Minute;
    }

    [Command(NetProtocol.COMPLETE_BAR_TASK)]
    private static void Collect(Player player, Arguments args)
    {
        var (errand, row) = Find(player, args.Int("taskId"));
        Refusal.Unless(IsStarted(errand) && errand.GetLong("finishTime") <= player.Now, Refused.BadArguments);
        // The errand goes before the pay is given, so it can't be collected a second time.
        TakeDown(player, errand);
        // The client has a page of its own for the pay.
        player.Give(KnapsackType.SuzerainExp, row.RewardExp);
        player.Give(row.RewardInfo);
        if (player.Settings.pandoraBoxSwitch == 1)
            player.Give(KnapsackType.PandoraFragment, row.BoxDebrisCount);
        player.Count(Finished);
    }

    [Command(NetProtocol.GIVE_UP_BAR_TASK)]
    private static void GiveUp(Player player, Arguments args)
    {
        var (errand, _) = Find(player, args.Int("taskId"));
        Refusal.If(IsStarted(errand), Refused.ErrandFinished);
        TakeDown(player, errand);
    }

    [Command(NetProtocol.DEL_AND_REFRESH_BAR_TASK)]
    private static void Change(Player player, Arguments args)
    {
        var (errand, _) = Find(player, args.Int("taskId"));
        Refusal.If(IsStarted(errand), Refused.ErrandFinished);
        player.Spend(player.Settings.useMoneyRefreshBarTask);
        // The old errand still hangs while the new one is drawn, so the same task can't come back.
        // The new one takes its place in the list, and as the number stays the same, Plan isn't
        // needed.
        var (errands, other) = (Errands(player), Draw(player, _ => true));
        player[Board]["taskList"] = JsonValue.Array(errands.Select(known => known == errand ? other : known));
    }

    /// <summary>The board hangs full of short errands on the first day. Later ones come one by one, also while nobody looks.</summary>
    [Hears]
    private static void HangUp(Player player, TimePassed _)
    {
        var next = player[Board].GetLong("produceNextTaskTime");
        // A time of 0 with room left means the first day, since Plan leaves 0 only on a full
        // board.
        if (next > player.Now || (next == 0 && !HasRoom(player)) || !player.HasOpen(WndType.Pub))
            return;
        var (isFirstDay, since, before) = (next == 0, next - BetweenErrands, Errands(player).GetLength());
        // Each errand moves the time on by four hours, so missed ones are made up while there is
        // room: due at 10:00 and seen at 19:00, three come and the next is due at 22:00. On the
        // first day the time stays 0 and only the room ends the loop.
        while (HasRoom(player) && next <= player.Now)
        {
            Errands(player).Add(Draw(player, row => !isFirstDay || row.Star == 1));
            next += isFirstDay ? 0 : BetweenErrands;
        }
        // The span begins four hours before the first errand was due and covers four hours for
        // each one hung up, three of them making twelve.
        if (!isFirstDay)
            EarlyGrowth.Take(player, Growth, since, (Errands(player).GetLength() - before) * (long)BetweenErrands);
        player[Board]["produceNextTaskTime"] = next;
        Plan(player);
    }

    /// <summary>The next errand is only on its way while there is a nail for it.</summary>
    private static void Plan(Player player)
    {
        if (!HasRoom(player))
            player[Board]["produceNextTaskTime"] = 0;
        else if (player[Board].GetLong("produceNextTaskTime") == 0)
            player[Board]["produceNextTaskTime"] = Math.Max(player.Now, EarlyGrowth.RestsUntil(player, Growth)) + BetweenErrands;
    }

    [Hears]
    private static void Rest(Player player, ClockPutBack _)
    {
        // The time can only move later here, and 0 stays 0, so a full board isn't set going.
        if (player[Board].GetLong("produceNextTaskTime") is > 0 and var next)
            player[Board]["produceNextTaskTime"] = Math.Max(next, EarlyGrowth.RestsUntil(player, Growth) + BetweenErrands);
    }

    private static void TakeDown(Player player, JsonValue errand)
    {
        Errands(player).RemoveAll(known => known == errand);
        Plan(player);
    }

    /// <summary>One that does not hang there yet, if possible one for which the player has the heroes.</summary>
    private static JsonValue Draw(Player player, Func<BarTaskEntity, bool> suits)
    {
        // All the player's heroes count, also those who are away, so an errand may have to wait
        // for them.
        var camps = player[Roster.Heroes].Select(hero => CampOf(player, hero)).ToList();
        var others = player.Tables.Load<GameConfigBarTask>().Root
            .Where(row => suits(row) && Errands(player).Find("taskId", row.Id) is null).ToList();
        // If none of the errands can be manned, any other that suits is drawn. The caller's
        // condition must leave at least one that isn't on the board yet.
        var row = others.FindAll(row => row.CanBeManned(camps)).DrawByWeight(row => row.RandomRate, player.Random.Next)
            ?? others.DrawByWeight(row => row.RandomRate, player.Random.Next)!;
        return new() { ["taskId"] = row.Id, ["finishTime"] = 0, ["heroIdList"] = JsonValue.Array() };
    }

    private static (JsonValue Errand, BarTaskEntity Row) Find(Player player, int id)
    {
        // Start, Collect, GiveUp and Change all rely on this check that the pub is open, and make
        // none of their own.
        player.RequireOpen(WndType.Pub);
        var errand = Errands(player).Find("taskId", id) ?? throw new Refusal(Refused.ErrandGone);
        return (errand, player.Tables.Load<GameConfigBarTask>().Root.First(row => row.Id == id));
    }

    private static JsonValue Errands(Player player) => player[Board]["taskList"];

    private static bool HasRoom(Player player) => Errands(player).GetLength() < player.Settings.barTaskInitCount;

    /// <summary>
    /// This stays true after the heroes are back, until the errand is taken down.
    /// </summary>
    private static bool IsStarted(JsonValue errand) => errand.GetLong("finishTime") != 0;

    private static int CampOf(Player player, JsonValue hero) => player.Tables.Lookup<HeroGrowth>().Heroes[hero.GetInt("heroId")].Camp;
}
