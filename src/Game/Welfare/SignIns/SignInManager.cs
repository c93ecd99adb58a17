/*
 * Holds the rows of the sign-in books and of the online gifts, together with what the server has
 * told about this player. Init fills the books from the tables, the methods marked Reads take in
 * the player's state, and the pages ask both through the getters and the Is methods. The senders
 * change nothing here: a gift counts as taken once the server's data say so.
 */
namespace Sixways.Game.Welfare;

/// <summary>Three books to sign: of the week, of the first seven days, and of the month. And the gifts for the first hours.</summary>
public sealed class SignInManager : FeatureManager<SignInManager>
{
    /// <summary>
    /// The first two are row types in the table; SevenDays is the length of a book, not a type.
    /// </summary>
    private const int Weekly = 1, Monthly = 3, SevenDays = 7;

    private IReadOnlyList<int> weeklySignInfo = [], firstDayOnlineRewardList = [];
    private OrderedDictionary<int, SignInEntity> mWeeklySignInDic = [], mSevenSignInDic = [], mMonthlySignInDic = [];
    private OrderedDictionary<int, FirstDayOnlineRewardEntity> mFirstDayOnlineDic = [];
    /// <summary>
    /// The seconds last told and the server time at which they were read. With 600 told and 300
    /// seconds gone since, totalOnlineTime is 900, without any timer. If they were read before
    /// today's midnight they are ignored, and at five past midnight it gives 300.
    /// </summary>
    private long onlineTold, onlineToldAt;

    /// <summary>Today as the server counts: Monday is 1, Sunday 7.</summary>
    public int WeekDay { get; private set; }

    /// <summary>The days signed for in the first book.</summary>
    public int SevenSignInDays { get; private set; }

    public bool IsSevenSignInToday { get; private set; }

    public int monthlySigninDays { get; private set; }

    public bool IsMonthlySignInToday { get; private set; }

    /// <summary>
    /// The seconds that the player has been here today. The server tells them only at the login, so midnight is noticed here.
    /// </summary>
    public long totalOnlineTime => ServerClock.Calendar.DayStart(ServerClock.Now) is var morning && onlineToldAt < morning
        ? ServerClock.Now - morning
        : onlineTold + Math.Max(0, ServerClock.Now - onlineToldAt);

    /// <summary>The first book is full after its seventh day.</summary>
    public bool IsActiveSevenSignIn => SevenSignInDays < SevenDays;

    /// <summary>
    /// The player's state is emptied first, then each book is built anew.
    /// </summary>
    public override void Init()
    {
        Clear();
        var rows = Tables.Load<GameConfigSignIn>().Root;
        mWeeklySignInDic = rows.Where(row => row.Type == Weekly).Unique(row => row.Day);
        mMonthlySignInDic = rows.Where(row => row.Type == Monthly).LastWins(row => row.Day);
        // Whatever is neither weekly nor monthly lands here, so a new row type in the table would
        // join the seven days unless it is excluded.
        mSevenSignInDic = rows.Where(row => row.Type is not (Weekly or Monthly)).Unique(row => row.Day);
        mFirstDayOnlineDic = Tables.Load<GameConfigFirstDayOnlineReward>().Root.LastWins(row => row.Gear);
    }

    /// <summary>
    /// Empties the player's state alone; the books from the tables stay until Init replaces them.
    /// </summary>
    public override void Clear()
    {
        (weeklySignInfo, firstDayOnlineRewardList) = ([], []);
        (WeekDay, SevenSignInDays, monthlySigninDays, onlineTold, onlineToldAt) = (0, 0, 0, 0, 0);
        IsSevenSignInToday = IsMonthlySignInToday = false;
    }

    public IReadOnlyDictionary<int, SignInEntity> GetWeeklySignInDic() => mWeeklySignInDic;

    public IReadOnlyDictionary<int, SignInEntity> GetSevenSignInDic() => mSevenSignInDic;

    /// <summary>
    /// A new list at each call, whereas the two getters above hand out the book itself.
    /// </summary>
    public IReadOnlyList<SignInEntity> GetMonthlySignin() => [.. mMonthlySignInDic.Values];

    public bool IsSignInByWeekday(int day) => weeklySignInfo.Contains(day);

    public bool IsTodaySignIn() => IsSignInByWeekday(WeekDay);

    /// <summary>
    /// This book has no gaps, so a count is enough: 3 means that days 1, 2 and 3 are signed. The
    /// week needs a list instead, since days in it can be missed.
    /// </summary>
    public bool IsSignInBySevenDay(int day) => SevenSignInDays >= day;

    public bool IsSevenSignRedPoint() => IsActiveSevenSignIn && !IsSevenSignInToday;

    public IReadOnlyList<FirstDayOnlineRewardEntity> GetFirstDayOnline() => [.. mFirstDayOnlineDic.Values];

    public bool IsFirstDayOnlineTaken(int gear) => firstDayOnlineRewardList.Contains(gear);

    /// <summary>Whole minutes count, here as there.</summary>
    public bool IsFirstDayOnlineReached(FirstDayOnlineRewardEntity row) =>
        totalOnlineTime / ServerCalendar.Minute >= row.Time / ServerCalendar.Minute;

    /// <summary>The gifts for the first hours are there on the server's first days.</summary>
    public bool IsShowFirstDayOnline() => ServerClock.Now < EndOfFirstDayOnline;

    /// <summary>
    /// With 8 in the settings this asks for StartOf(7). That moment itself is already outside, as
    /// IsShowFirstDayOnline compares with less-than.
    /// </summary>
    public static long EndOfFirstDayOnline => PlayerInfo.Instance.Dates.StartOf(GlobalConfig.Instance.hideFirstDayOnlineTab - 1);

    public bool IsFirstDayOnlineRed() => NextOfFirstDay is { } next && IsFirstDayOnlineReached(next);

    /// <summary>
    /// The first gift in the book's order that hasn't been taken. It is null when all are taken or
    /// the first days are over, which also puts out the red dot.
    /// </summary>
    private FirstDayOnlineRewardEntity? NextOfFirstDay =>
        IsShowFirstDayOnline() ? mFirstDayOnlineDic.Values.FirstOrDefault(row => !IsFirstDayOnlineTaken(row.Gear)) : null;

    public static void SendWeeklySignInMsg() => new SocketIOCommand(NetProtocol.WEEK_SIGN).Send();

    /// <summary>
    /// The day is numbered as in WeekDay, so a missed Tuesday is 2.
    /// </summary>
    public static void SendWeeklySignMakeInMsg(int weekDay) =>
        new SocketIOCommand(NetProtocol.MAKE_UP_SIGN) { ["weekDay"] = weekDay }.Send();

    public static void TakeFirstDayOnline(int gear) =>
        new SocketIOCommand(NetProtocol.ON_GET_OPEN_SERVER_ONLINE) { ["gear"] = gear }.Send();

    public static void SendSevenSignInMsg() => new SocketIOCommand(NetProtocol.SEVEN_SIGN).Send();

    /// <summary>
    /// The list is replaced as a whole, so the data must name all signed days of the week, not just
    /// the new one.
    /// </summary>
    [Reads("weeklySignInfo")]
    private void ReadSignedDays(JsonValue days) => weeklySignInfo = [.. days.Select(day => day.GetInt())];

    [Reads("firstDayOnlineReward")]
    private void ReadTakenGifts(JsonValue gears) => firstDayOnlineRewardList = [.. gears.Select(gear => gear.GetInt())];

    /// <summary>
    /// Each value falls back to the present one, so data with weekDay alone leave the counts and
    /// flags as they are.
    /// </summary>
    [Reads("weekDay", "signInCount7Days", "recvedSignInReward7Days", "monthlySigninDays", "monthlySigninToday", "totalOnlineTime")]
    private void Read(JsonValue user)
    {
        WeekDay = user.GetInt("weekDay", WeekDay);
        SevenSignInDays = user.GetInt("signInCount7Days", SevenSignInDays);
        IsSevenSignInToday = user.GetInt("recvedSignInReward7Days", IsSevenSignInToday ? 1 : 0) == 1;
        monthlySigninDays = user.GetInt("monthlySigninDays", monthlySigninDays);
        // Any positive number sets this flag, while the one for the seven days asks for exactly 1.
        IsMonthlySignInToday = user.GetInt("monthlySigninToday", IsMonthlySignInToday ? 1 : 0) > 0;
        // Time and moment must change together. A new moment beside the old seconds would lose the
        // time that has passed between them.
        if (user.HasKey("totalOnlineTime"))
            (onlineTold, onlineToldAt) = (user.GetLong("totalOnlineTime"), ServerClock.Now);
    }
}
