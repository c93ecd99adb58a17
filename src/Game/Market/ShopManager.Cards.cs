namespace Sixways.Game.Market;

// The month card and the life card, each with a gift of diamonds a day.
public sealed partial class ShopManager
{
    private JsonValue monthCard = JsonValue.Object(), lifeCard = JsonValue.Object();

    public bool IsOwnMonthCard => monthCard.GetLong("end") > ServerClock.Now;

    /// <summary>The whole days that it still runs.</summary>
    public int GetMonthCardResidue() => (int)Math.Max(0, (monthCard.GetLong("end") - ServerClock.Now) / ServerCalendar.Day);

    public bool IsTodayGetMonthCardReward => monthCard.GetInt("todayFinish") == 1;

    public bool IsOwnLifeCard => lifeCard.GetBoolean("bought");

    public bool IsTodayGetLifeCardReward => lifeCard.GetBoolean("received");

    [Reads("monthCardInfo")]
    public void InitMonthCardInfo(JsonValue card) => monthCard = card;

    [Reads("lifeLongCardInfo")]
    public void InitLifeCardInfo(JsonValue card) => lifeCard = card;

    private void ClearCards() => (monthCard, lifeCard) = (JsonValue.Object(), JsonValue.Object());
}
