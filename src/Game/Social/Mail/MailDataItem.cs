using static BaseEntity.Types;

namespace Sixways.Game.Social;

/// <summary>One letter of the mailbox, with its parcel.</summary>
public sealed class MailDataItem
{
    public string Id { get; private set; } = "";

    public string Title { get; private set; } = "";

    public string Desc { get; private set; } = "";

    /// <summary>The server second from which the letter is listed, and the one from which it may be thrown away with its parcel.</summary>
    public long Begin { get; private set; }

    public long End { get; private set; }

    public List<RewardInfo> RewardInfo { get; private set; } = [];

    public long Created { get; private set; }

    public bool IsRead { get; private set; }

    public bool IsRecv { get; private set; }

    public bool HasGoods => RewardInfo.Count > 0;

    public bool HasGoodsNoRecv => HasGoods && !IsRecv;

    public bool IsValid => ServerClock.Now >= Begin;

    /// <summary>It is to be read, or its parcel to be taken.</summary>
    public bool Waits => IsValid && !IsCanRemove;

    /// <summary>Done with, or expired.</summary>
    public bool IsCanRemove => IsExpired || IsDone;

    /// <summary>Nothing is left to take: it may go together with others of its kind.</summary>
    public bool IsDone => !HasGoodsNoRecv && (IsExpired || (IsRead && IsValid));

    private bool IsExpired => ServerClock.Now >= End;

    public void UpdateInfo(JsonValue json)
    {
        (Id, Title, Desc) = (json.GetString("id"), json["title"].GetText(), json["desc"].GetText());
        // So many letters that say the same lie in one envelope.
        if (json.GetInt("times") is > 1 and var times)
            Title += $" ({times})";
        (Begin, End, Created) = (json.GetLong("begin"), json.GetLong("end"), json.GetLong("created"));
        RewardInfo = [.. json["rewardInfo"].Select(item => new RewardInfo { Type = item.GetInt("type"), Num = item.GetInt("num") })];
        UpdateState(json);
    }

    public void UpdateState(JsonValue json) => (IsRead, IsRecv) = (json.GetInt("isRead") > 0, json.GetInt("isRecv") != 0);
}
