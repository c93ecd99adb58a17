/*
 * Keeps chests in the player's wild boss state as one stack for each type in "boxList". Settling a
 * boss calls Give for each ranked member outside the cast, and Open later takes one chest off a
 * stack. One "openBoxTime" serves all stacks together.
 */
namespace Sixways.LocalServer;

/// <summary>The chests that wild bosses leave. One opens by itself after a while, the next one later, or at once for diamonds.</summary>
public static class WildBossChests
{
    private const int Settled = 23;

    private static readonly Tally BossesBeaten = new(38);

    /// <summary>What finds no room among the others comes by letter.</summary>
    internal static void Give(Player player, WildBossEntity boss, int rank, int members)
    {
        var count = WildBossShare.ChestsFor(player.Settings, rank, members);
        player.Count(BossesBeaten);
        var chests = player[WildBosses.State]["boxList"];
        List<RewardInfo> gift = count > 0 ? [new() { Type = boss.BoxId, Num = count }] : [];
        // The limit counts stacks, not chests: a full list still takes more of a type that it
        // holds.
        if (chests.Find("type", boss.BoxId) is { } alike)
            alike["num"] = alike.GetInt("num") + count;
        else if (count > 0 && chests.GetLength() < player.Settings.wildBossMaxBoxCount)
            chests.Add(Json.Item(boss.BoxId, count));
        else if (count > 0)
            player.GiveByLetter(() => player.Give(gift));
        player.Tell(NetCall.ON_SYNC_MESSAGE, JsonValue.Array(new JsonValue
        {
            ["type"] = Settled,
            ["rank"] = rank,
            ["configId"] = boss.Id,
            ["rewardInfo"] = Json.Items(gift),
        }));
    }

    [Command(NetProtocol.ON_OPEN_WILD_BOSS_BOX)]
    private static void Open(Player player, Arguments args)
    {
        player.RequireOpen(WndType.WildBossList);
        var (state, settings) = (player[WildBosses.State], player.Settings);
        var chest = state["boxList"].Find("type", args.Int("type")) ?? throw new Refusal(Refused.NotOwned);
        // With a wait of 60 minutes and the last opening 20 minutes ago, 40 are left to pay for.
        // Once the wait is over this is negative, and the price is kept from falling below 0.
        var left = state.GetLong("openBoxTime") + settings.wildBossOpenBoxCdTime * Days.Minute - player.Now;
        player.Spend(KnapsackType.Diamond, Math.Max(0, WildBossShare.PriceOfHaste(settings, left)));
        chest["num"] = chest.GetInt("num") - 1;
        state["boxList"].RemoveAll(box => box.GetInt("num") <= 0);
        // The wait begins anew for every type, also after paying for haste.
        state["openBoxTime"] = player.Now;
        var items = player.Tables.Lookup<ItemRows>();
        player.Give(player.Random.DrawEach(items.ContentsOf(items.Items[chest.GetInt("type")])), shown: true);
    }
}
