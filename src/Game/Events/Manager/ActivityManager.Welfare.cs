/*
 * Passes questions and orders about signing in, the week's goals, the seven-day ranks and the
 * growth feast on to four other managers, so that callers can go through ActivityManager alone.
 * The members here keep no state and decide nothing: each hands its arguments on unchanged and
 * returns the answer as it came. A change in behaviour therefore belongs in the manager behind the
 * call. Clear empties the stores of this class and leaves those four alone.
 */
namespace Sixways.Game.Events;

// What other rooms ask about the player's first week, the books to sign, and the feast.
public sealed partial class ActivityManager
{
    /// <summary>
    /// Looked up again on each use, as are the three below, so no reference to another manager is
    /// held here that could go stale.
    /// </summary>
    private static SignInManager SignIns => SignInManager.Instance;

    private static WeekGoalManager Goals => WeekGoalManager.Instance;

    private static SevenRankManager Races => SevenRankManager.Instance;

    private static GrowthFeastManager Feast => GrowthFeastManager.Instance;

    public int WeekDay => SignIns.WeekDay;

    public int SevenSignInDays => SignIns.SevenSignInDays;

    public bool IsSevenSignInToday => SignIns.IsSevenSignInToday;

    public int monthlySigninDays => SignIns.monthlySigninDays;

    public long totalOnlineTime => SignIns.totalOnlineTime;

    public bool IsActiveSevenSignIn => SignIns.IsActiveSevenSignIn;

    public IReadOnlyDictionary<int, SignInEntity> GetWeeklySignInDic() => SignIns.GetWeeklySignInDic();

    public IReadOnlyDictionary<int, SignInEntity> GetSevenSignInDic() => SignIns.GetSevenSignInDic();

    public IReadOnlyList<SignInEntity> GetMonthlySignin() => SignIns.GetMonthlySignin();

    public bool IsSignInByWeekday(int day) => SignIns.IsSignInByWeekday(day);

    public bool IsTodaySignIn() => SignIns.IsTodaySignIn();

    public bool IsSignInBySevenDay(int day) => SignIns.IsSignInBySevenDay(day);

    public bool IsSevenSignRedPoint() => SignIns.IsSevenSignRedPoint();

    public IReadOnlyList<FirstDayOnlineRewardEntity> GetFirstDayOnline() => SignIns.GetFirstDayOnline();

    public bool IsShowFirstDayOnline() => SignIns.IsShowFirstDayOnline();

    public bool IsFirstDayOnlineRed() => SignIns.IsFirstDayOnlineRed();

    /// <summary>
    /// The orders are static because their counterparts are. They return nothing, so a caller
    /// learns the outcome by asking the state again later, here for instance with
    /// IsSignInByWeekday.
    /// </summary>
    public static void SendWeeklySignInMsg() => SignInManager.SendWeeklySignInMsg();

    public static void SendWeeklySignMakeInMsg(int weekDay) => SignInManager.SendWeeklySignMakeInMsg(weekDay);

    public static void SendSevenSignInMsg() => SignInManager.SendSevenSignInMsg();

    public int CurAchieveWeekDay => Goals.CurAchieveWeekDay;

    public int achieveWeekScore => Goals.achieveWeekScore;

    public int GetSevenAchieveTodays() => Goals.GetSevenAchieveTodays();

    /// <summary>
    /// The map is read-only, but the lists in it are plain Lists. Treat them as read-only too,
    /// since they come straight from the goals' manager.
    /// </summary>
    public IReadOnlyDictionary<int, List<AchieveWeekEntity>> GetAchieveWeekDayDicByDay(int day) => Goals.GetAchieveWeekDayDicByDay(day);

    public IReadOnlyList<AchieveWeekEntity> GetAchieveWeekDayTypeConfigs(int day, int type) =>
        Goals.GetAchieveWeekDayTypeConfigs(day, type);

    /// <summary>
    /// Can be null, so a caller has to check the row before using it.
    /// </summary>
    public AchieveWeekEntity? GetAchieveWeekEntityById(int id) => Goals.GetAchieveWeekEntityById(id);

    public IReadOnlyList<AchieveWeekBoxEntity> GetAchieveWeekBoxList() => Goals.GetAchieveWeekBoxList();

    public bool IsSevenAchieveGetRewardById(int id) => Goals.IsSevenAchieveGetRewardById(id);

    public TaskState GetSevenAchieveStateById(int id) => Goals.GetSevenAchieveStateById(id);

    public long GetSevenAchieveEndTimeSpan() => Goals.GetSevenAchieveEndTimeSpan();

    /// <summary>
    /// Red marks are asked for at three widths: one type within a day here, a whole day, and all
    /// the goals together.
    /// </summary>
    public bool GetSevenAchieveTypeRedByType(int day, int type) => Goals.GetSevenAchieveTypeRedByType(day, type);

    public bool GetSevenAchieveDayRedByDay(int day) => Goals.GetSevenAchieveDayRedByDay(day);

    public bool IsSevenAchieveRed() => Goals.IsSevenAchieveRed();

    public static void SendSevenAchieveMsg(int id) => WeekGoalManager.SendSevenAchieveMsg(id);

    public static void SendSevenAchieveBoxMsg(int id) => WeekGoalManager.SendSevenAchieveBoxMsg(id);

    public IReadOnlyDictionary<int, SevenRankData> GetSevenRankDatas() => Races.GetSevenRankDatas();

    /// <summary>
    /// Gives nothing back. The ranks are read separately, through GetSevenRankDatas.
    /// </summary>
    public static void LoadSevenRank() => SevenRankManager.LoadSevenRank();

    public static void GetSevenRankReward(int rankType) => SevenRankManager.GetSevenRankReward(rankType);

    public bool IsOpenSevenRankAct() => Races.IsOpenSevenRankAct();

    public bool GetTabCanReceive(int rankType) => Races.GetTabCanReceive(rankType);

    public bool GetTabRed(int rankType) => Races.GetTabRed(rankType);

    public void SetClick(int rankType) => Races.SetClick(rankType);

    public int featLevel => Feast.featLevel;

    public long GetFeastUpValue() => Feast.GetFeastUpValue();

    public IReadOnlyDictionary<int, List<GrowthFeastEntity>> GetFeastDict() => Feast.GetFeastDict();

    /// <summary>
    /// Unlike the overload without a page, this gives a list of row groups without their keys, so
    /// callers of the two can't be swapped.
    /// </summary>
    public IReadOnlyList<List<GrowthFeastEntity>> GetFeastDict(int page) => Feast.GetFeastDict(page);

    /// <summary>
    /// Takes null as well and leaves it to the feast's manager to answer for a missing row.
    /// </summary>
    public bool IsFeastRewardRecv(GrowthFeastEntity? row) => Feast.IsFeastRewardRecv(row);

    public long GetRechargeNum() => Feast.GetRechargeNum();

    public bool IsRecharge(int target) => Feast.IsRecharge(target);

    public int GetUnlockGetItemNum(int target) => Feast.GetUnlockGetItemNum(target);

    public bool IsGrowFeastRed() => Feast.IsGrowFeastRed();
}
