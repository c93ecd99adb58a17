/*
 * Keeps one record for each woken camp, with a level and a set of attribute values that Strengthen
 * turns into bonuses for the heroes of that camp. Wake creates the record, Raise lifts its level,
 * and purifying changes the values. An ordinary purification goes straight to Apply, while deep
 * ones only leave their changes in Offers until Save hands them to Apply. Apply drops the offer,
 * writes the values and has the camp's heroes reckoned, so an offer can be taken only once.
 */
namespace Sixways.LocalServer;

/// <summary>
/// The hallows: each wakes when enough heroes of its land are there, rises with their stars, and gains by purifying, which is luck.
/// </summary>
public static class Hallows
{
    public static readonly Section Records = new("holyDeviceInfo", "[]")
    {
        Notify = Notify.Records("camp", changed: NetCall.UPDATE_PYX),
        DailyCounts = ["purifyCount"],
    };

    /// <summary>By camp, what a deep purification has offered and the player has not taken yet.</summary>
    private static readonly Section Offers = new("hallowOffers", "{}") { Notify = Notify.Private };

    [Command(NetProtocol.HOLY_DEVICE_SEAL_REMOVE)]
    private static void Wake(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Pyx);
        var row = Growth(player).Hallows.GetValueOrDefault(args.Int("camp")) ?? throw new Refusal(Refused.BadArguments);
        Refusal.If(player[Records].Find("camp", row.Camp) != null, Refused.AlreadyClaimed);
        // The heroes are only counted here and stay with the player.
        Refusal.If(HeroesOf(player, row.Camp).Count() < row.UnlockHeroCount, Refused.NotOwned);
        player[Records].Add(new JsonValue
        {
            ["camp"] = row.Camp,
            ["level"] = 1,
            ["purifyCount"] = 0,
            ["extraBattleProp"] = JsonValue.Array(),
        });
    }

    [Command(NetProtocol.HOLY_DEVICE_ADD_LEVEL)]
    private static void Raise(Player player, Arguments args)
    {
        var hallow = Owned(player, args);
        var (camp, level) = (hallow.GetInt("camp"), hallow.GetInt("level") + 1);
        // The request has to name the level it wants: at level 4 only 5 passes, so the same
        // request sent twice does not raise the hallow twice.
        Refusal.If(args.Int("level") != level, Refused.BadArguments);
        var next = Growth(player).Levels.GetValueOrDefault((camp, level)) ?? throw new Refusal(Refused.HallowAtHighestLevel);
        Refusal.If(HeroesOf(player, camp).Sum(hero => hero.GetInt("starLevel")) < next.HeroStars, Refused.HallowNeedsStars);
        // Written before the reckoning, because Strengthen reads the level from the record.
        hallow["level"] = level;
        Reckon(player, camp);
    }

    [Command(NetProtocol.HOLY_DEVICE_NOR_TRANS)]
    private static void Purify(Player player, Arguments args)
    {
        var hallow = Purifiable(player, args);
        // The count sits in the record of the camp, so each hallow has its own daily allowance.
        Refusal.If(hallow.GetInt("purifyCount") >= player.Settings.dailyPurifyCount, Refused.NoneLeftToday);
        player.Spend(RowOf(player, hallow).DailyPurifyCost);
        hallow["purifyCount"] = hallow.GetInt("purifyCount") + 1;
        Apply(player, hallow, Growth(player).Purify(hallow.GetInt("camp"), ValuesOf(hallow), isDeep: false, player.Random));
    }

    [Command(NetProtocol.HOLY_DEVICE_SUPER_TRANS)]
    private static void PurifyDeeply(Player player, Arguments args)
    {
        var hallow = Purifiable(player, args);
        // The price is for the offer itself, whether or not the player takes it later, and no
        // daily count applies.
        player.Spend(RowOf(player, hallow).HighPurifyCost);
        Offer(player, hallow, Growth(player).Purify(hallow.GetInt("camp"), ValuesOf(hallow), isDeep: true, player.Random));
    }

    /// <summary>
    /// Many deep purifications, of which only those count that raise what the player wants raised. Once that is full, no more are made or
    /// paid.
    /// </summary>
    [Command(NetProtocol.HOLY_DEVICE_BATCH_CLEAR)]
    private static void PurifyOften(Player player, Arguments args)
    {
        // Target 0 means no particular attribute; a try is then judged by the power of all its
        // changes together.
        var (hallow, target) = (Purifiable(player, args), (AttributeType)args.Int("targetProp", least: 0));
        var most = args.Int("count", player.Settings.batchRefiningMinTimes, player.Settings.batchRefiningMaxTimes);
        var row = RowOf(player, hallow);
        Refusal.If(target != 0 && row.DailyPurifyProp.All(entry => entry.Attr != target), Refused.BadArguments);
        // ValuesOf builds a new dictionary at each call, so before keeps the starting values while
        // values gathers the gains.
        var (before, values, times, successes) = (ValuesOf(hallow), ValuesOf(hallow), 0, 0);
        // Purifiable has only looked at the hallow as a whole; the attribute wanted may be full
        // while others are not.
        Refusal.If(HallowGrowth.IsFull(row, values, target), Refused.AtHighestLevel);
        for (; times < most && !HallowGrowth.IsFull(row, values, target); times++)
        {
            var changes = Growth(player).Purify(row.Camp, values, isDeep: true, player.Random);
            // A try that counts is taken with all its changes, losses too: +3 on the target and -2
            // elsewhere both go into values. A try that does not count still adds to times and is
            // paid for.
            if ((target == 0 ? PowerOf(player, changes) : changes[target]) <= 0)
                continue;
            successes++;
            foreach (var (attribute, change) in changes)
                values[attribute] = values.GetValueOrDefault(attribute) + change;
        }
        // The price waits until the number of tries is known: if 50 were asked for and the target
        // is full after 12, only 12 are paid.
        player.Spend(row.HighPurifyCost, times);
        hallow["success"] = successes;
        // An offer holds differences and not totals: from 10, with +4 and -1 accepted, it is +3.
        // An attribute that before lacks counts as 0.
        Offer(player, hallow, values.ToDictionary(entry => entry.Key, entry => entry.Value - before.GetValueOrDefault(entry.Key)));
    }

    [Command(NetProtocol.HOLY_DEVICE_SAVE_RESULT)]
    private static void Save(Player player, Arguments args)
    {
        var hallow = Owned(player, args);
        // If the camp has no offer, the value found here is not an array and the request is
        // refused.
        var offer = player[Offers][hallow.GetString("camp")];
        Refusal.Unless(offer.IsArray(), Refused.BadArguments);
        // The offer is turned into a dictionary first, because Apply removes it before using the
        // changes.
        Apply(player, hallow, offer.ToDictionary(entry => (AttributeType)entry.GetInt("attr"), entry => entry.GetFloat("value")));
    }

    [Counts(41)]
    private static long Levels(Player player) => player[Records].Sum(hallow => hallow.GetLong("level"));

    [Hears]
    private static void Strengthen(Player player, ReckoningHero reckoning)
    {
        // Only the hallow of the hero's own camp counts, which is why Reckon can leave the other
        // heroes alone.
        var camp = player.Tables.Lookup<HeroGrowth>().Heroes[reckoning.Hero.GetInt("heroId")].Camp;
        if (player[Records].Find("camp", camp) is { } hallow)
            reckoning.Attributes.Add(Growth(player).Bonus(camp, hallow.GetInt("level"), ValuesOf(hallow).Select(Entry)));
    }

    private static HallowGrowth Growth(Player player) => player.Tables.Lookup<HallowGrowth>();

    private static JsonValue Owned(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Pyx);
        return player[Records].Find("camp", args.Int("camp")) ?? throw new Refusal(Refused.NotOwned);
    }

    /// <summary>A hallow that purifying can still improve.</summary>
    private static JsonValue Purifiable(Player player, Arguments args)
    {
        var hallow = Owned(player, args);
        Refusal.If(HallowGrowth.IsFull(RowOf(player, hallow), ValuesOf(hallow)), Refused.AtHighestLevel);
        return hallow;
    }

    private static HolyDeviceEntity RowOf(Player player, JsonValue hallow) => Growth(player).Hallows[hallow.GetInt("camp")];

    private static IEnumerable<JsonValue> HeroesOf(Player player, int camp) =>
        player[Roster.Heroes].Where(hero => player.Tables.Lookup<HeroGrowth>().Heroes[hero.GetInt("heroId")].Camp == camp);

    private static Dictionary<AttributeType, float> ValuesOf(JsonValue hallow) =>
        hallow["extraBattleProp"].ToDictionary(entry => (AttributeType)entry.GetInt("attr"), entry => entry.GetFloat("value"));

    private static AddBattleProp Entry(KeyValuePair<AttributeType, float> entry) => new() { Attr = entry.Key, Value = entry.Value };

    /// <summary>
    /// Weighs the changes by themselves and not the totals they lead to, so losses count against
    /// gains.
    /// </summary>
    private static int PowerOf(Player player, Dictionary<AttributeType, float> changes) =>
        new AttributeSet().Add(changes.Select(Entry)).Power(player.Settings);

    /// <summary>
    /// Values are kept and sent as whole numbers. MathF.Round takes a half to the even neighbour,
    /// so 2.5 becomes 2 and 3.5 becomes 4.
    /// </summary>
    private static JsonValue Written(Dictionary<AttributeType, float> values) => JsonValue.Array(
        values.Select(entry => new JsonValue { ["attr"] = (int)entry.Key, ["value"] = MathF.Round(entry.Value) }));

    private static void Offer(Player player, JsonValue hallow, Dictionary<AttributeType, float> changes)
    {
        // There is room for one offer per camp, so a new one replaces one that still waits. The
        // hallow's values stay untouched.
        player[Offers][hallow.GetString("camp")] = Written(changes);
        player.Tell(NetCall.TRANS_PYX, Written(changes));
    }

    /// <summary>An offer was made for the values of its moment, so any change ends it.</summary>
    private static void Apply(Player player, JsonValue hallow, Dictionary<AttributeType, float> changes)
    {
        player[Offers].Remove(hallow.GetString("camp"));
        var values = ValuesOf(hallow);
        // A loss stops at 0: 5 with a change of -8 gives 0, not -3.
        foreach (var (attribute, change) in changes)
            values[attribute] = Math.Max(0, values.GetValueOrDefault(attribute) + change);
        hallow["extraBattleProp"] = Written(values);
        Reckon(player, hallow.GetInt("camp"));
    }

    private static void Reckon(Player player, int camp)
    {
        // The heroes are put into a list first, so that the walk does not run over the section
        // while Roster.Reckon may write to it.
        foreach (var hero in HeroesOf(player, camp).ToList())
            Roster.Reckon(player, hero);
    }
}
