/*
 * Asks the server once for those who sped up studies and lists them. Create opens the window and
 * sends the request, SetInfo keeps the answer in helpers and unlockDay, and OnView draws any tab
 * from these two without asking again.
 */
namespace Sixways.Game.Guild;

/// <summary>Who has helped the guild's studies along, in all or on a usual day.</summary>
public sealed class SocietyTechnologyAccelerLogCtr : UIComponent
{
    private const string GUI_PATH = "SocietyTechnologyAccelerateLogPanel";
    private const int PerDay = 0;

    private SubTabs view = null!;
    private UIEndlessList list = null!;
    private JsonValue helpers = JsonValue.Array();
    private long unlockDay;

    public static SocietyTechnologyAccelerLogCtr Create()
    {
        var window = Create<SocietyTechnologyAccelerLogCtr>(GUI_PATH);
        new SocketIOCommand(window, NetProtocol.ON_SOCIETY_TECHONLOGY_LOOK_UP_LOG, window.SetInfo).Send();
        return window;
    }

    private void SetInfo(JsonValue reply)
    {
        // An answer without data leaves both fields as they were.
        if (GameUtil.GetServerJsonToData(reply, NetCall.ON_SOCIETY_TECHNOLOGY_LOOK_UP_LOG) is not { } data)
            return;
        (helpers, unlockDay) = (data["speedUpInfo"], data.GetLong("unlockDay"));
        OnView(view.Index);
    }

    /// <summary>
    /// Tab 0 hands each row its days, another tab hands it 0. With today as day 100, unlockDay 90
    /// and a joining on day 95, DaysOf gives 5; for a joining today it gives 1.
    /// </summary>
    private void OnView(int shown) =>
        list.Show([.. helpers], (AccelerLogItemCtr row, JsonValue helper) => row.SetInfo(helper, shown == PerDay ? DaysOf(helper) : 0));

    /// <summary>Since the member could help, and at least one.</summary>
    private long DaysOf(JsonValue helper) =>
        Math.Max(1, ServerClock.Now / ServerCalendar.Day - Math.Max(unlockDay, helper.GetLong("joinTime") / ServerCalendar.Day));
}
