namespace Sixways.Game.Welfare;

/// <summary>The inn's kindnesses: whatever waits for those who come back, one a page.</summary>
public sealed class WelfareBasePanelCtrl : ActivityBase
{
    protected override IEnumerable<int> Events => Pages;

    private static int[] Pages =>
    [
        WelfareEvent.MonthlySignIn,
        WelfareEvent.VipGift,
        WelfareEvent.Cards,
        .. SignInManager.Instance.IsShowFirstDayOnline() ? [WelfareEvent.FirstDay] : Array.Empty<int>(),
        // Those who hold the growth fund reach the gifts for all of them from its page.
        .. Manager.GetLongTimeActEventIds().Where(id => id != LongTimeActivityEventId.AllPlayerGift),
        .. WarTokenMgr.Instance.OpenTokens.Select(token => WelfareEvent.WarTokens + token),
        .. SessionManager.GetInstance().IsForQA ? Array.Empty<int>() : [WelfareEvent.GiftCode],
    ];

    /// <summary>Opens welfare on the page of an event; 0 for the first.</summary>
    public static WelfareBasePanelCtrl Create(int eventId)
    {
        WarTokenMgr.LoadTokenInfoNet();
        return Create<WelfareBasePanelCtrl>("WelfareBasePanel", eventId);
    }

    protected override bool IsRed(int eventId) => HasGift(eventId);

    /// <summary>The gifts for days of play have a way of their own.</summary>
    [ShowsIcon(6)]
    private static EventIcon? ShowLoginGifts()
    {
        const int Gifts = LongTimeActivityEventId.LoginTotalGift;
        return !Pages.Contains(Gifts) || !GotoFucManager.Instance.IsLevelFull(WndType.Welfare) ? null
            : new($"activity_page_{Gifts}", LanguageTool.GetText("main_menu_login_keep"), () => Create(Gifts)) { IsRed = HasGift(Gifts) };
    }

    /// <summary>Online gifts and the growth fund only light their own tabs.</summary>
    [Lights(WndType.Welfare)]
    private static bool IsWelfareRed() =>
        new[] { WelfareEvent.MonthlySignIn, WelfareEvent.VipGift, WelfareEvent.FirstDay, LongTimeActivityEventId.LevelGift,
            LongTimeActivityEventId.LoginTotalGift, LongTimeActivityEventId.AllPlayerGift }.Any(HasGift)
        || WarTokenMgr.Instance.OpenTokens.Any(WarTokenMgr.Instance.IsWarTokenRed);

    private static bool HasGift(int eventId) => eventId switch
    {
        WelfareEvent.MonthlySignIn => !SignInManager.Instance.IsMonthlySignInToday,
        WelfareEvent.VipGift => TaskManager.Instance.GetDailyTaskStateOfTaskId(DailyQuestId.VipGift) == TaskState.Complete,
        WelfareEvent.FirstDay => SignInManager.Instance.IsFirstDayOnlineRed(),
        LongTimeActivityEventId.GrowthFun =>
            Manager.GetActivityRedById(eventId) || Manager.GetActivityRedById(LongTimeActivityEventId.AllPlayerGift),
        > WelfareEvent.WarTokens => WarTokenMgr.Instance.IsWarTokenRed(eventId - WelfareEvent.WarTokens),
        _ => Manager.GetActivityRedById(eventId),
    };

    [Function(WndType.Welfare)]
    private static void Open(IReadOnlyList<int> values) => Create(values.FirstOrDefault());
}
