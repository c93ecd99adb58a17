namespace Sixways.LocalServer;

/// <summary>Codes that the console issues and each player may redeem once.</summary>
internal static class GiftCodes
{
    private const string Issued = "giftCodes";

    private static readonly Section Redeemed = new("redeemedCodes", "[]") { Notify = Notify.Private };

    [Command(NetProtocol.GET_GIFT)]
    private static void Redeem(Player player, Arguments args)
    {
        var code = CodeOf(args);
        var gift = player.Turn.Shared(Issued)[code];
        Refusal.Unless(gift.IsObject(), Refused.NoSuchGiftCode);
        Refusal.If(player[Redeemed].Contains(JsonValue.Text(code)), Refused.AlreadyClaimed);
        player[Redeemed].Add(JsonValue.Text(code));
        player.Give(gift.GetInt("type"), gift.GetInt("num"), shown: true);
    }

    [Console("code", "code", "item", "count")]
    private static void Issue(Player player, Arguments args) =>
        player.Turn.Shared(Issued)[CodeOf(args)] = new JsonValue { ["type"] = args.Int("item"), ["num"] = args.Count("count") };

    private static string CodeOf(Arguments args) => args.Text("code").Trim().ToUpperInvariant();
}
