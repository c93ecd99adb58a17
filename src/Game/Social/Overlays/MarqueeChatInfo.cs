namespace Sixways.Game.Social;

/// <summary>A line of the banner's schedule.</summary>
public sealed class MarqueeChatInfo(JsonValue item) : SystemChatInfo(item, KindOf(item.GetInt("type")))
{
    private readonly long beginTime = Moment(item, "beginTime"), endTime = Moment(item, "endTime");

    /// <summary>The seconds for which no other line of this kind follows.</summary>
    public int frequence { get; } = item.GetInt("frequence");

    public bool IsInTime => ServerClock.Now >= beginTime && ServerClock.Now <= endTime;

    private static ChatType KindOf(int type) => type switch
    {
        0 => ChatType.MarqueeFreeTime,
        1 => ChatType.MarqueeInTime,
        2 => ChatType.MarqueeFrequency,
        _ => ChatType.Marquee,
    };

    /// <summary>A time of day, of the day that the line names or else of today, in server seconds.</summary>
    private static long Moment(JsonValue item, string name)
    {
        var (date, time) = (item.GetString("date"), item.GetString(name));
        if (time == "")
            return 0;
        var text = date == "" ? $"{TimeUtility.ConvertIntDateTime(ServerClock.Now):yyyy-MM-dd} {time}" : date + time;
        return (long)TimeUtility.GetTime(TimeUtility.GetDateByString(text)).TotalSeconds;
    }
}
