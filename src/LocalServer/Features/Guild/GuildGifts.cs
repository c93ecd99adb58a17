/*
 * Keeps the boxes that members leave for their guild, each with an end time and a list of its
 * takers in the guild's record. A purchase leaves one through Share and Leave, and every member
 * may take from it once. Each box taken adds to the player's own score, which pays for the great
 * gift. Expired boxes are cleared whenever a box is left, listed or looked up, not by a timer.
 */
namespace Sixways.LocalServer;

/// <summary>Boxes that members leave for the whole guild. Whoever opens one comes nearer to the great gift.</summary>
public static class GuildGifts
{
    /// <summary>Towards the player's next great gift.</summary>
    public static readonly Section Score = new("societyGiftScore", "0") { Notify = Notify.Private };

    public static void Leave(Guild guild, Player giver, SocietyGiftEntity gift)
    {
        // Expired boxes go first so that they take up no room. If the guild still has its full
        // number, the new box is dropped without a word to the giver.
        DropOld(guild, giver.Now);
        if (guild.Record["gifts"].GetLength() >= giver.Settings.societyGiftMaxCount)
            return;
        guild.Record["lines"] = guild.Record.GetInt("lines") + 1;
        var left = new JsonValue
        {
            ["id"] = $"gift{guild.Record["lines"]}",
            ["giftId"] = gift.GiftId,
            ["gpId"] = giver.Id,
            ["name"] = Profile.ShownName(giver),
            ["vipLevel"] = giver.VipLevel,
            ["type"] = gift.Type,
            ["endTime"] = giver.Now + giver.Settings.societyGiftValidTime * Days.Hour,
            ["takers"] = JsonValue.Object(),
        };
        guild.Record["gifts"].Add(left);
        // Each member gets a description of their own, since it says whether that reader has
        // already taken from the box.
        foreach (var member in guild.Players.Where(member => !member.IsOfTheCast))
            member.TellOnline(NetCall.ON_SOCIETY_GIFE_ADD, Describe(left, member));
    }

    [Command(NetProtocol.ON_SOCIETY_GIFE_LOAD)]
    private static void Load(Player player, Arguments args)
    {
        if (Guild.Of(player) is not { } guild)
            return;
        DropOld(guild, player.Now);
        player.Tell(NetCall.ON_SOCIETY_GIFE_LOAD, new()
        {
            ["giftList"] = JsonValue.Array(guild.Record["gifts"].Select(gift => Describe(gift, player))),
            ["score"] = player[Score],
        });
    }

    [Command(NetProtocol.ON_SOCIETY_GIFE_OPEN)]
    private static void Take(Player player, Arguments args)
    {
        var (guild, gift) = GiftOf(player, args);
        Refusal.If(gift["takers"].HasKey(player.Id), Refused.AlreadyClaimed);
        var row = player.Tables.Lookup<GuildRows>().Gifts[gift.GetInt("giftId")];
        // The entry both bars a second taking and keeps the time that TellTakers shows.
        gift["takers"][player.Id] = player.Now;
        player.Add(Score, row.Score);
        player.Give(Contents(player, row.GiftId), shown: true);
        Load(player, args);
    }

    [Command(NetProtocol.ON_SOCIETY_GIFE_ONE_OPEN)]
    private static void TakeGreatGift(Player player, Arguments args)
    {
        Guild.Require(player);
        Refusal.If(player[Score].GetInt() < player.Settings.societySuperGiftScore, Refused.GreatGiftNotReady);
        // Only the price is taken off, so a surplus counts towards the next one: with a price of
        // 100, a score of 130 leaves 30.
        player.Add(Score, -player.Settings.societySuperGiftScore);
        player.Give(Contents(player, GuildRows.GreatGift), shown: true);
        player.Tell(NetCall.ON_SOCIETY_GIFE_OPEN, new() { ["giftList"] = JsonValue.Array(), ["score"] = player[Score] });
    }

    [Command(NetProtocol.ON_SOCIETY_GIFE_LOG)]
    private static void TellTakers(Player player, Arguments args)
    {
        var takers = GiftOf(player, args).Gift["takers"].Members;
        player.Tell(NetCall.ON_SOCIETY_TECHNOLOGY_GIFT_LOG, new()
        {
            ["receivedGamers"] = JsonValue.Array(takers.Select(taker => new JsonValue
            {
                ["gpName"] = Profile.ShownName(player.Turn.Find(taker.Key)),
                ["receivedTime"] = taker.Value,
            })),
        });
    }

    /// <summary>A bought pack leaves a box for the guild; the dearer, the larger.</summary>
    [Hears]
    private static void Share(Player player, Purchased purchased)
    {
        if (Guild.Of(player) is not { } guild)
            return;
        var gifts = player.Tables.Lookup<GuildRows>().Gifts.Values.ToList();
        // Whole-number division picks the box: a score below 300 gives the first, 650 gives the
        // third, and anything past the end gives the last. This relies on the table listing its
        // gifts from small to large.
        Leave(guild, player, gifts[Math.Clamp(purchased.Product.Score / 300, 0, gifts.Count - 1)]);
    }

    private static List<RewardInfo> Contents(Player player, int box)
    {
        var items = player.Tables.Lookup<ItemRows>();
        return [.. player.Random.DrawEach(items.ContentsOf(items.Items[box]))];
    }

    /// <summary>
    /// A box is gone from the very second of its end time.
    /// </summary>
    private static void DropOld(Guild guild, long now) => guild.Record["gifts"].RemoveAll(gift => gift.GetLong("endTime") <= now);

    private static (Guild Guild, JsonValue Gift) GiftOf(Player player, Arguments args)
    {
        var guild = Guild.Require(player);
        // Clearing first means that an expired box is refused as gone, just like an unknown id.
        DropOld(guild, player.Now);
        return (guild, guild.Record["gifts"].Find("id", args.Text("id")) ?? throw new Refusal(Refused.GuildGiftGone));
    }

    private static JsonValue Describe(JsonValue gift, Player reader)
    {
        // Removed from a copy, because the stored box still needs its takers. The reader learns
        // only their number and whether they are among them.
        var told = gift.DeepCopy().Remove("takers");
        return told.Add("received", gift["takers"].HasKey(reader.Id)).Add("receivedCount", gift["takers"].GetLength());
    }
}
