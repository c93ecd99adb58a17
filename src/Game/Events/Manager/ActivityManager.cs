namespace Sixways.Game.Events;

/// <summary>
/// Everything that the server runs for a while or for ever: the rows of the events, how far the player has come in each, and what waits
/// to be taken. Screens draw from it; what they take comes back as a push.
/// </summary>
public sealed partial class ActivityManager : FeatureManager<ActivityManager>
{
    public override void Init()
    {
        Clear();
        LoadPermanentRows();
        LoadFestivalRows();
        LoadLotteryRows();
    }

    public override void Clear()
    {
        ForgetStates();
        seenExchanges.Clear();
    }

    /// <summary>Asks for all events. Their windows do so as they open, too.</summary>
    [OnLogin]
    public void LoadAllActivity()
    {
        Load();
        LoadLongTime();
        LoadPromotionGift();
        LoadFestival();
    }

    public void Load() => new SocketIOCommand(NetProtocol.OPERATIONAL_ACTIVITIES_INFO_LOAD).Send();

    public void LoadLongTime() => new SocketIOCommand(NetProtocol.LOAD_LONG_ACT).Send();

    public void LoadPromotionGift() => new SocketIOCommand(NetProtocol.PROMOTION_GIFT_DATA).Send();

    public void LoadFestival() => new SocketIOCommand(NetProtocol.LOAD_FESTIVAL_ACT_LIST).Send();

    /// <summary>
    /// Takes what a step of any event gives; in its place may then stand one that leads to the shop. If the server says that it is taken
    /// already, this side has missed something.
    /// </summary>
    public void GetActReward(int eventId, int gear) =>
        new SocketIOCommand(NetProtocol.GET_ACT_REWARD, _ => Pointer.EndClick(), reply =>
        {
            if (reply.GetInt(NetStatus.SC) == Refused.EventGiftTaken)
                LoadAllActivity();
        }) { ["eventId"] = eventId, ["gear"] = gear }.Send();

    private void ForgetStates()
    {
        longTimeStates.Clear();
        festivalDic.Clear();
        operationActivitiesDict.Clear();
        boards.Clear();
        winners.Clear();
        promotionGiftData = new();
        happyLotterInfo = new();
        buttons.Clear();
        (promotionBeginTime, promotionEndTime) = (0, 0);
    }
}
