namespace Sixways.Game.Welfare;

/// <summary>One of the races of the first week.</summary>
public sealed class SevenRankData
{
    public const int LOCK_STATUS = 0, DOING_STATUS = 1, END_STATUS = 2;

    /// <summary>Whoever stands behind it counts as not placed.</summary>
    internal const int LastRank = 99999;

    /// <summary>The board that it is run on.</summary>
    public int RankType { get; private set; }

    public int MyRank { get; private set; }

    public int Status { get; private set; }

    public bool Received { get; internal set; }

    public long BeginTime { get; private set; }

    public long EndTime { get; private set; }

    /// <summary>Who leads, or has won; empty for nobody.</summary>
    public string TopGpId { get; private set; } = "";

    public string TopName { get; private set; } = "";

    public int TopIcon { get; private set; } = -1;

    public int TopIconFrame { get; private set; }

    public bool IsRanked => MyRank is >= 0 and <= LastRank;

    public bool IsIn(RankRewardEntity band) => band.Holds(MyRank);

    /// <summary>The race is over, and the player has won the reward of this band and not taken it.</summary>
    public bool IsWaiting(RankRewardEntity band) => Status == END_STATUS && !Received && IsIn(band);

    internal void Init(JsonValue json)
    {
        RankType = json.GetInt("rankType");
        MyRank = json.GetInt("myRank");
        Status = json.GetInt("status");
        Received = json.GetInt("received") == 1;
        (BeginTime, EndTime) = (json.GetLong("beginTime"), json.GetLong("endTime"));
        var top = json["topGamer"];
        (TopGpId, TopName) = (top.GetString("gpId"), top["name"].GetText());
        (TopIcon, TopIconFrame) = (top.GetInt("icon", -1), top.GetInt("iconFrame"));
    }
}
