/*
 * Turns hero fragments into what their hero's quality sells for, and buys fragments back at that
 * quality's price. Both commands find the hero through the fragment's id with HeroOf and the row
 * of rates with RatesOf; either lookup refuses the command when nothing matches. Selling has no
 * limit over time, while buying is counted for each fragment in Exchanged and needs a hero who has
 * already joined.
 */
namespace Sixways.LocalServer;

/// <summary>Hero fragments that are not needed become old coins, and old coins become fragments of one's own heroes.</summary>
public static class HeroFragments
{
    /// <summary>How many fragments of each kind have been exchanged for, by the fragment's id.</summary>
    public static readonly Section Exchanged = new("heroExchangeInfo", "{}");

    private const int MostKinds = 8;

    [Command(NetProtocol.HERO_FRAGMENT_DECOMPOSE)]
    private static void Decompose(Player player, Arguments args)
    {
        player.RequireOpen(WndType.HeroFragmentExchange);
        var heaps = args.Objects("exchangeInfo");
        Refusal.Unless(heaps.Count is > 0 and <= MostKinds, Refused.BadArguments);
        foreach (var heap in heaps)
        {
            var (hero, count) = (HeroOf(player, heap), heap.Count("num"));
            // The fragments are spent before their price is given, one heap after the other, so a
            // kind named twice is simply paid for twice.
            player.Spend(hero.DebrisId, count);
            player.Give(RatesOf(player, hero).SellInfo, shown: true, times: count);
        }
    }

    [Command(NetProtocol.HERO_FRAGMENT_DECOMPOSE_EXCHANGE)]
    private static void Exchange(Player player, Arguments args)
    {
        player.RequireOpen(WndType.HeroFragmentExchange);
        var (hero, count) = (HeroOf(player, args), args.Count("num"));
        var (rates, key) = (RatesOf(player, hero), $"{hero.DebrisId}");
        Refusal.If(rates.BuyInfo.Count == 0, Refused.BadArguments);
        // Called only for its refusal: whoever lacks the hero can't buy his fragments.
        Roster.Owned(player, hero.Id);
        // Added as long, so a huge count can't wrap round and slip under the limit. With 45
        // exchanged and a limit of 50, 5 more pass and 6 are refused.
        var total = player[Exchanged].GetInt(key) + (long)count;
        Refusal.If(total > rates.CountLimit, Refused.NoExchangesLeft);
        player.Spend(rates.BuyInfo, count);
        player.Give(hero.DebrisId, count, shown: true);
        player[Exchanged][key] = total;
    }

    private static HeroEntity HeroOf(Player player, Arguments args)
    {
        var fragment = args.Int("type");
        return player.Tables.Lookup<HeroGrowth>().Heroes.Values.FirstOrDefault(hero => hero.DebrisId == fragment)
            ?? throw new Refusal(Refused.BadArguments);
    }

    private static HeroExchangeEntity RatesOf(Player player, HeroEntity hero) =>
        player.Tables.Load<GameConfigHeroExchange>().Root.FirstOrDefault(row => row.HeroQuality == (int)hero.Quality)
        ?? throw new Refusal(Refused.BadArguments);
}
