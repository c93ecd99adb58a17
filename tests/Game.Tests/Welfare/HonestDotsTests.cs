using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Welfare;

/// <summary>
/// A player who lives through the first days by chance. Whatever the game shows as ready, the server gives, and whatever it shows as not
/// yet reached, the server refuses.
/// </summary>
public sealed class HonestDotsTests : IDisposable
{
    private const int Days = 9, MomentsADay = 3, MostSeconds = 4 * 3600;

    private readonly TestGame game = new();
    private readonly List<string> differences = [];
    private Random luck = new(0);

    private static ActivityManager Manager => ActivityManager.Instance;

    public static TheoryData<int> Players => [.. Enumerable.Range(2601, Math.Max(Restless.WandererTests.Asked, 1))];

    public void Dispose() => game.Dispose();

    [Theory]
    [MemberData(nameof(Players))]
    public void WhatTheGameShowsAsReadyIsGiven(int seed)
    {
        luck = new(seed);
        game.Enter(before: "level 12");
        for (var moment = 0; moment < Days * MomentsADay; moment++)
        {
            game.Console(luck.Next(6) switch
            {
                0 => "count 9 3",
                1 => $"give 10035 {luck.Next(60)}",
                2 => $"level {Math.Min(60, PlayerInfo.Instance.Level + luck.Next(4))}",
                3 => $"pass 1 {luck.Next(1, 11)}",
                4 => "count 24 5",
                _ => $"grow {PlayerInfo.Instance.Level}",
            });
            game.Console(moment % MomentsADay == 0 ? "mock1Day" : $"wait {luck.Next(MostSeconds)}");
            game.Settle();
            game.AwaitReplies();
            TakeAll();
        }
        Assert.Empty(differences);
    }

    private void TakeAll()
    {
        Take(!Manager.IsTodaySignIn(), WEEK_SIGN);
        Take(Manager.IsSevenSignRedPoint(), SEVEN_SIGN);
        Take(!Manager.IsMonthlySignInToday, ON_MONTHLY_SIGNIN);
        foreach (var row in Manager.GetFirstDayOnline())
        {
            Take(
                Manager.IsShowFirstDayOnline() && !Manager.IsFirstDayOnlineTaken(row.Gear) && Manager.IsFirstDayOnlineReached(row),
                ON_GET_OPEN_SERVER_ONLINE, ("gear", row.Gear));
        }
        foreach (var id in Manager.GetLongTimeActEventIds())
        {
            foreach (var row in Manager.GetPermanentActivity(id))
                Take(Manager.StateOf(row) == ActItemState.canReceive, GET_ACT_REWARD, ("eventId", id), ("gear", row.Gear));
        }
        TakeOfTheWeek();
        TakeOfTheFeast();
        foreach (var token in WarTokenMgr.Instance.OpenTokens.ToList())
        {
            foreach (var row in WarTokenMgr.Instance.GetWarTokenList(token, 1, WarTokenType.Normal))
                Take(WarTokenMgr.Instance.StateOf(row) == GiftState.Ready, ON_GET_WAR_TOKEN_REWARD, ("id", row.Id));
            foreach (var row in WarTokenMgr.Instance.GetWelfareList(token))
                Take(WarTokenMgr.Instance.StateOf(row) == GiftState.Ready, ON_GET_WAR_TOKEN_WELFARE_REWARD, ("id", row.Id));
        }
    }

    private void TakeOfTheWeek()
    {
        var isOpen = Manager.GetSevenAchieveEndTimeSpan() > 0;
        foreach (var goal in Tables.Load<GameConfigAchieveWeek>().Root.Where(goal => goal.Type != (int)SevenAchieveType.SpecialPriceGoods))
            Take(isOpen && Manager.GetSevenAchieveStateById(goal.Id) == TaskState.Complete, SEVEN_ACHIEVE, ("id", goal.Id));
        foreach (var box in Manager.GetAchieveWeekBoxList())
            Take(isOpen && !Manager.IsWeekBoxTaken(box.Id) && Manager.achieveWeekScore >= box.Target, GET_SERVEN_ACHIEVE_BOX, ("id", box.Id));
        foreach (var race in Manager.GetSevenRankDatas().Keys.ToList())
            Take(Manager.IsOpenSevenRankAct() && Manager.GetTabCanReceive(race), GET_SEVEN_RANK_REWARD, ("rankType", race));
    }

    private void TakeOfTheFeast()
    {
        Take(Manager.GetFeastUpValue() is > 0 and var cost && KnapsackManager.Instance.GetItemNum(10035) >= cost, FEAST_UP_LEVEL);
        foreach (var plate in Manager.GetFeastDict(0).SelectMany(level => level))
            Take(Manager.IsFeastRewardReady(plate), FEAST_GET_REWARD, ("level", plate.Level), ("target", plate.Target));
    }

    /// <summary>Some things are left for another day.</summary>
    private void Take(bool isReady, int command, params (string Name, int Value)[] fields)
    {
        if (luck.Next(3) == 0)
            return;
        var map = new JsonValue();
        foreach (var (name, value) in fields)
            map[name] = value;
        var status = game.Ask(command, map).GetInt("sc");
        if (isReady != (status == StatusCode.Success))
            differences.Add($"{command} {map.ToJson()} is {(isReady ? "ready" : "not ready")} in the game, and the server says {status}.");
    }
}
