namespace Sixways.Game.Events;

// The events that count what a player pays or does, and the packs of the weekend.
public sealed partial class ActivityManager
{
    private readonly OrderedDictionary<int, OperationalActivitiesData> operationActivitiesDict = [];
    private PromotionGiftData promotionGiftData = new();

    public IReadOnlyDictionary<int, OperationalActivitiesData> GetOperationActivitiesDict() => operationActivitiesDict;

    public OperationalActivitiesData? GetOperationActivities(int eventId) => operationActivitiesDict.GetValueOrDefault(eventId);

    /// <summary>The packs of the weekend. Without an offer the end lies in the past.</summary>
    public PromotionGiftData GetPromotionGiftData() => promotionGiftData;

    public static void BuyPromotionGift(int goodType) =>
        new SocketIOCommand(NetProtocol.PROMOTION_GIFT_BUY) { ["goodType"] = goodType }.Send();

    /// <summary>A ranking pays by letter: nothing waits there.</summary>
    public static bool IsRed(OperationalActivitiesData data) =>
        !data.Kind.IsRanking && ServerClock.Now < data.endTime && data.IsRed();

    [Push(NetCall.ON_OPERATE_LOAD, Member = NetStatus.DATA)]
    private void RecvInfo(JsonValue events)
    {
        // What isn't told any more has ended. Whoever looks at it still sees what it was.
        foreach (var held in operationActivitiesDict.Values)
            held.Close();
        foreach (var data in events.Select(json => new OperationalActivitiesData(json)))
        {
            operationActivitiesDict.Remove(data.eventId);
            operationActivitiesDict[data.eventId] = data;
        }
        RedDots.Instance.Touch(WndType.ActivityCenter);
    }

    [Push(NetCall.PROMOTION_GIFT_DATA, Member = NetStatus.DATA)]
    private void LoadPromotionGiftData(JsonValue offer)
    {
        promotionGiftData.Init(offer);
        RedDots.Instance.Touch(WndType.ActivityCenter);
    }
}
