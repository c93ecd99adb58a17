/*
 * Compares what the game shows as ready with what the server really gives. Each gift goes to
 * Promises.Try together with the game's own view of it, and Promises.AreKept gives the verdict at
 * the end of the long run. One test lives through random days; the other watches the dot of the
 * welfare window from minute to minute. Both rely on TakeAll, which needs promises to be set
 * first.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Welfare;

/// <summary>
/// A player who lives through the first days by chance. Whatever the game shows as ready, the server gives, and whatever it shows as not
/// yet reached, the server refuses.
/// </summary>
public sealed class HonestDotsTests : IDisposable
{
    /// <summary>
    /// Nine days of three moments make 27 rounds. The seconds are an upper bound that is itself
    /// never drawn, so a wait stays below four hours.
    /// </summary>
    private const int Days = 9, MomentsADay = 3, MostSeconds = 4 * 3600;

    /// <summary>Of taking what is left for another day one time of three.</summary>
    private const int RoundsForAll = 12;

    private readonly TestGame game = new();
    /// <summary>
    /// The long run replaces this with its own seed; the test of the minutes keeps seed 0.
    /// </summary>
    private Random luck = new(0);
    private Promises promises = null!;

    private static ActivityManager Manager => ActivityManager.Instance;

    private static SignInManager SignIns => SignInManager.Instance;

    private static WeekGoalManager Goals => WeekGoalManager.Instance;

    private static SevenRankManager Races => SevenRankManager.Instance;

    private static GrowthFeastManager Feast => GrowthFeastManager.Instance;

    public static TheoryData<int> Players => Seeds.Usually(1, first: 2601);

    public void Dispose() => game.Dispose();

    [Theory]
    [MemberData(nameof(Players))]
    public void WhatTheGameShowsAsReadyIsGiven(int seed)
    {
        luck = new(seed);
        // Promises draws from the same Random, so the order of all draws belongs to what a seed
        // repeats.
        promises = new(game, luck);
        game.Enter(before: "level 12");
        for (var moment = 0; moment < Days * MomentsADay; moment++)
        {
            // The level never falls and stops at 60: at level 58 a draw of 3 gives 60, not 61. The
            // stage passed is 1 to 10, as the upper bound of Next is left out.
            game.Console(luck.Next(6) switch
            {
                0 => "count 9 3",
                1 => $"give 10035 {luck.Next(60)}",
                2 => $"level {Math.Min(60, PlayerInfo.Instance.Level + luck.Next(4))}",
                3 => $"pass 1 {luck.Next(1, 11)}",
                4 => "count 24 5",
                _ => $"grow {PlayerInfo.Instance.Level}",
            });
            // Every third moment, beginning with the first, moves on by a day; the others by a
            // part of one.
            game.Console(moment % MomentsADay == 0 ? "mock1Day" : $"wait {luck.Next(MostSeconds)}");
            game.Settle();
            // The game must have caught up with the server before its view is read, or the
            // comparison would be with an old state.
            game.AwaitReplies();
            TakeAll();
        }
        promises.AreKept();
    }

    /// <summary>The town calls for what the window of gifts would show, neither sooner nor later.</summary>
    [Fact]
    public void GiftsForMinutesCallAsSoonAsTheyAreReady()
    {
        game.Enter(before: "level 9");
        promises = new(game, luck);
        // TakeAll does not claim this one, yet the dot read below stands for the whole welfare
        // window.
        TaskManager.Instance.ClaimDaily(DailyQuestId.VipGift);
        LeaveNothing();
        // One minute is too soon and six more are enough. Once that gift is taken, a single minute
        // is too soon again.
        Assert.False(After(1));
        Assert.True(After(6));
        LeaveNothing();
        Assert.False(After(1));

        void LeaveNothing()
        {
            // A gift passed over one time in three is missed in all twelve rounds with a chance of
            // about 1 in 531,000.
            for (var round = 0; round < RoundsForAll; round++)
                TakeAll();
        }

        bool After(int minutes)
        {
            game.Console($"wait {minutes * ServerCalendar.Minute}");
            // The heartbeat is exchanged and the dots are touched before the reading, so that it
            // rests on the new time.
            game.Ask(HEART);
            RedDots.Instance.TouchAll();
            return RedDots.Instance.IsLit(WndType.Welfare);
        }
    }

    /// <summary>
    /// Passes on gifts that are not ready as well, because the server's refusal is checked just
    /// like its giving.
    /// </summary>
    private void TakeAll()
    {
        promises.Try(!SignIns.IsTodaySignIn(), WEEK_SIGN);
        promises.Try(SignIns.IsSevenSignRedPoint(), SEVEN_SIGN);
        promises.Try(!SignIns.IsMonthlySignInToday, ON_MONTHLY_SIGNIN);
        foreach (var row in SignIns.GetFirstDayOnline())
        {
            promises.Try(
                SignIns.IsShowFirstDayOnline() && !SignIns.IsFirstDayOnlineTaken(row.Gear) && SignIns.IsFirstDayOnlineReached(row),
                ON_GET_OPEN_SERVER_ONLINE, ("gear", row.Gear));
        }
        foreach (var id in Manager.GetLongTimeActEventIds())
        {
            foreach (var row in Manager.GetPermanentActivity(id))
                promises.Try(Manager.StateOf(row) == ActItemState.canReceive, GET_ACT_REWARD, ("eventId", id), ("gear", row.Gear));
        }
        TakeOfTheWeek();
        TakeOfTheFeast();
        // Walks over a copy, because a collection that changes during a foreach makes it throw;
        // the race keys further down are copied for the same reason.
        foreach (var token in WarTokenMgr.Instance.OpenTokens.ToList())
        {
            foreach (var row in WarTokenMgr.Instance.GetWarTokenList(token, 1, WarTokenType.Normal))
                promises.Try(WarTokenMgr.Instance.StateOf(row) == GiftState.Ready, ON_GET_WAR_TOKEN_REWARD, ("id", row.Id));
            // These rows need the luxury edition of at least one grade, besides being ready
            // themselves.
            foreach (var row in WarTokenMgr.Instance.GetWelfareList(token))
                promises.Try(
                    WarTokenMgr.Instance.GetWarTokenGradeList(token).Any(grade => WarTokenMgr.Instance.IsBuyLuxury(token, grade))
                        && WarTokenMgr.Instance.StateOf(row) == GiftState.Ready,
                    ON_GET_WAR_TOKEN_WELFARE_REWARD, ("id", row.Id));
        }
    }

    private void TakeOfTheWeek()
    {
        // Once the time is over nothing of the week counts as ready, even a goal that is complete.
        var isOpen = Goals.GetSevenAchieveEndTimeSpan() > 0;
        foreach (var goal in Tables.Load<GameConfigAchieveWeek>().Root.Where(goal => goal.Type != (int)SevenAchieveType.SpecialPriceGoods))
            promises.Try(isOpen && Goals.GetSevenAchieveStateById(goal.Id) == TaskState.Complete, SEVEN_ACHIEVE, ("id", goal.Id));
        foreach (var box in Goals.GetAchieveWeekBoxList())
            promises.Try(isOpen && !Goals.IsWeekBoxTaken(box.Id) && Goals.achieveWeekScore >= box.Target,
                GET_SERVEN_ACHIEVE_BOX, ("id", box.Id));
        foreach (var race in Races.GetSevenRankDatas().Keys.ToList())
            promises.Try(Races.IsOpenSevenRankAct() && Races.GetTabCanReceive(race), GET_SEVEN_RANK_REWARD, ("rankType", race));
    }

    private void TakeOfTheFeast()
    {
        // A cost of zero or less counts as not ready, however many of item 10035 are in the bag.
        promises.Try(Feast.GetFeastUpValue() is > 0 and var cost && KnapsackManager.Instance.GetItemNum(10035) >= cost, FEAST_UP_LEVEL);
        foreach (var plate in Feast.GetFeastDict(0).SelectMany(level => level))
            promises.Try(Feast.IsFeastRewardReady(plate), FEAST_GET_REWARD, ("level", plate.Level), ("target", plate.Target));
    }
}
