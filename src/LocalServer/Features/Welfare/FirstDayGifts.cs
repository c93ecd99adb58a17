namespace Sixways.LocalServer;

/// <summary>Gifts for minutes in the game, while the server is new.</summary>
public static class FirstDayGifts
{
    /// <summary>The client counts by itself and may be a little ahead.</summary>
    private const int Grace = 10;

    private static readonly Section Taken = new("firstDayOnlineReward", "[]");

    [Command(NetProtocol.ON_GET_OPEN_SERVER_ONLINE)]
    private static void Take(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Welfare);
        var gift = player.Tables.Load<GameConfigFirstDayOnlineReward>().Root.FirstOrDefault(row => row.Gear == args.Int("gear"));
        Refusal.If(gift == null, Refused.BadArguments);
        Refusal.If(player.Turn.Today >= EndDay(player), Refused.NotOpen);
        Refusal.If(player[Taken].Contains(gift!.Gear), Refused.AlreadyClaimed);
        Refusal.Unless(IsReached(player, gift), Refused.NotFinished);
        Take(player, gift);
    }

    private static void Take(Player player, FirstDayOnlineRewardEntity gift)
    {
        player[Taken].Add(gift.Gear);
        player.Give(gift.RewardInfo, shown: true);
    }

    /// <summary>The minutes begin anew each morning, so what they have opened goes out before.</summary>
    [Hears]
    private static void TakeWhatIsLeft(Player player, DayOver _)
    {
        if (player.Turn.Dates.DayOf(player.CountedTime.Now) >= EndDay(player))
            return;
        foreach (var gift in player.Tables.Load<GameConfigFirstDayOnlineReward>().Root)
        {
            if (IsReached(player, gift) && !player[Taken].Contains(gift.Gear))
                Take(player, gift);
        }
    }

    private static bool IsReached(Player player, FirstDayOnlineRewardEntity gift) =>
        (OnlineTime.Today(player) + Grace) / Days.Minute >= gift.Time / Days.Minute;

    /// <summary>The number of the first day of the server on which there are none any more.</summary>
    private static int EndDay(Player player) => player.Settings.hideFirstDayOnlineTab - 1;
}
