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
        Refusal.If(player.Turn.Today >= player.Settings.hideFirstDayOnlineTab - 1, Refused.NotOpen);
        Refusal.If(player[Taken].Contains(gift!.Gear), Refused.AlreadyClaimed);
        Refusal.If((OnlineTime.Today(player) + Grace) / Days.Minute < gift.Time / Days.Minute, Refused.NotFinished);
        player[Taken].Add(gift.Gear);
        player.Give(gift.RewardInfo, shown: true);
    }
}
