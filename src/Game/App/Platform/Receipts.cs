namespace Sixways.Game.App;

/// <summary>
/// What has been paid for, and the server has not confirmed yet. It is on the disk before the server is told, so that neither a lost
/// connection nor the end of the game loses a payment: the next login tells again.
/// </summary>
internal static class Receipts
{
    private const string FileName = "receipts_";

    private static VeskDataManager Files => VeskDataManager.GetInstance();

    private static string Mine => FileName + SessionManager.GetInstance().GetLoginId();

    public static void Keep(JsonValue receipt) => Write(Read().Where(kept => !IsSame(kept, receipt)).Append(receipt));

    public static void Forget(JsonValue receipt) => Write(Read().Where(kept => !IsSame(kept, receipt)));

    [OnLogin]
    private static void ConfirmAgain()
    {
        foreach (var receipt in Read())
            MobileSDKPlatformMsgHandler.GetInstance().kKolvarPaySuccessNotification(receipt.ToJson());
    }

    private static bool IsSame(JsonValue one, JsonValue other) => one.GetString("orderNo") == other.GetString("orderNo");

    /// <summary>None from a file that holds something else: it must not stand in the way of the next payment.</summary>
    private static List<JsonValue> Read()
    {
        try
        {
            var text = Files.LoadData<string>(Mine, VeskDataManager.DATA_LOG_FORMAT, VeskDataType.Text);
            return [.. JsonValue.Parse(text).Where(receipt => receipt.IsObject())];
        }
        catch (FormatException)
        {
            return [];
        }
    }

    private static void Write(IEnumerable<JsonValue> receipts) =>
        Files.WriteData(Mine, JsonValue.Array(receipts).ToJson(), VeskDataManager.DATA_LOG_FORMAT, VeskDataType.Text);
}
