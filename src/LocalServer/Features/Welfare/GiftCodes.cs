/*
 * Pays out a code from either of two sources, the lines of the sheet gift_codes or the codes
 * issued at the console, which are kept with the server, and notes it with the player before
 * giving.
 */
namespace Sixways.LocalServer;

/// <summary>Codes that stand in letters and announcements, or that the console issues. Each player may redeem one once.</summary>
internal static class GiftCodes
{
    private const string Issued = "giftCodes";

    private static readonly Section Redeemed = new("redeemedCodes", "[]") { Notify = Notify.Private };

    [Command(NetProtocol.GET_GIFT)]
    private static void Redeem(Player player, Arguments args)
    {
        var code = CodeOf(args);
        var (issued, line) = (player.Turn.Shared(Issued)[code], Sheet.Lines("gift_codes").FirstOrDefault(line => line["code"] == code));
        Refusal.Unless(issued.IsObject() || line != null, Refused.NoSuchGiftCode);
        Refusal.If(player[Redeemed].Contains(JsonValue.Text(code)), Refused.AlreadyClaimed);
        player[Redeemed].Add(JsonValue.Text(code));
        // The sheet goes first: an issued code with the same text as a sheet line pays what the
        // line says.
        if (line != null)
            player.Give(line.Items("gives"), shown: true);
        else
            player.Give(issued.GetInt("type"), issued.GetInt("num"), shown: true);
    }

    [Console("code", "code", "item", "count")]
    private static void Issue(Player player, Arguments args) =>
        player.Turn.Shared(Issued)[CodeOf(args)] = new JsonValue { ["type"] = args.Int("item"), ["num"] = args.Count("count") };

    /// <summary>
    /// Issuing and redeeming both come through here, so " abc1 " finds ABC1. Sheet codes are
    /// compared as they stand and match only in capitals.
    /// </summary>
    private static string CodeOf(Arguments args) => args.Text("code").Trim().ToUpperInvariant();
}
