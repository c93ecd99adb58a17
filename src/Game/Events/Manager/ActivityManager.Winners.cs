namespace Sixways.Game.Events;

/// <summary>Somebody who has won something lately.</summary>
/// <param name="Time">0 at the wheels, which don't tell it.</param>
public sealed record Winner(string Name, int Item, int Count, long Time = 0)
{
    public string Text => (Time > 0 ? $"{TimeUtility.GetTimeShortText2(Time)}: " : "") + LanguageTool.GetText(
        "turntable_log", Name == "" ? LanguageTool.GetText("suzerain") : Label.Plain(Name), GameUtil.GetItemNameById(Item), $"{Count:N0}");
}

// The last winners at the wheels and the cards.
public sealed partial class ActivityManager
{
    /// <summary>The Lucky Wheel is always there, and has no event.</summary>
    public const int LuckyWheel = 0;

    private readonly Dictionary<int, IReadOnlyList<Winner>> winners = [];

    public IReadOnlyList<Winner> GetWinners(int eventId) => winners.GetValueOrDefault(eventId) ?? [];

    public void LoadWinners(int eventId)
    {
        var isOfCards = eventId == OperateEvenType.HappyLottery;
        var command = new SocketIOCommand(isOfCards ? NetProtocol.ON_LOAD_LOTTERY_LOG : NetProtocol.ON_LOAD_TURNTABLE_REWARD_LOG)
        {
            BlockType = BlockType.NoBlock
        };
        if (eventId == OperateEvenType.DiamondTurntable)
            command["type"] = 10;
        command.Send();
    }

    [Push(NetCall.TURNTABLE_REWARD_LOG, Member = NetStatus.DATA)]
    private void TakeWheelWinners(JsonValue log) => winners[LuckyWheel] = [.. log.Select(ReadWinner)];

    [Push(NetCall.TURNTABLE_DIAMOND_REWARD_LOG, Member = NetStatus.DATA)]
    private void TakeBigWheelWinners(JsonValue log) => winners[OperateEvenType.DiamondTurntable] = [.. log.Select(ReadWinner)];

    /// <summary>A prize that this version does not know is left out.</summary>
    [Push(NetCall.ON_UPDATE_LOTTERY_LOG, Member = NetStatus.DATA)]
    private void TakeCardWinners(JsonValue log) => winners[OperateEvenType.HappyLottery] =
    [
        .. from entry in log
           let prize = GetLotteryConfig(entry.GetInt("rewardId"))?.RewardInfo[0]
           where prize != null
           select new Winner(entry["name"].GetText(), prize.Type, prize.Num, entry.GetLong("time")),
    ];

    private static Winner ReadWinner(JsonValue entry) =>
        new(entry["name"].GetText(), entry.GetInt("type"), entry.GetInt("num"));
}
