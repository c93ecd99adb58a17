namespace Sixways.LocalServer;

/// <summary>
/// The black market comes to those below its VIP level by cart: first with the market itself, later now and then after a won battle.
/// </summary>
public static class BlackMarketCart
{
    private const int Store = (int)StoreType.NobodyStreetStore;
    private const int FirstStay = 2 * Days.Hour, Stay = Days.Hour, Chance = 12, SurelyAfter = 25;

    /// <summary>The battles won since the last visit.</summary>
    private static readonly Section Waited = new("cartWaited", "0") { Notify = Notify.Private };

    private static readonly Section CameToday = new("cartCame", "0") { Notify = Notify.Private, Daily = true };

    public static bool IsInTown(Player player, int store) => store == Store && player.Now <= StoreShelves.ClosesAt(player, Store);

    [Hears]
    private static void ComeFirst(Player player, LevelGained gained)
    {
        if (gained.Passes(OpenLevel(player)))
            Come(player, FirstStay);
    }

    /// <summary>Those who can always go there keep the goods that they have seen.</summary>
    [Hears]
    private static void ComeAgain(Player player, StoryWaveWon won)
    {
        if (player.Level < OpenLevel(player) || player[CameToday].GetInt() > 0 || IsInTown(player, Store)
            || player.VipLevel >= player.Tables.Lookup<StoreTables>().Stores[Store].OpenVipLevel)
        {
            return;
        }
        player.Add(Waited);
        if (player[Waited].GetInt() > SurelyAfter || player.Random.Next(Chance) == 0)
            Come(player, Stay);
    }

    private static int OpenLevel(Player player) => player.Tables.Lookup<Rows>().Functions[(int)WndType.BlackMark].OpenLevel;

    private static void Come(Player player, int seconds)
    {
        (player[Waited], player[CameToday]) = (0, 1);
        StoreShelves.OpenUntil(player, Store, player.Now + seconds);
    }

    [Console("cart", "seconds")]
    private static void Call(Player player, Arguments args) => Come(player, args.Count("seconds", Days.Day));
}
