namespace Sixways.Game.Social;

/// <summary>A line of the chat or of the banner.</summary>
public abstract class BaseChatInfo
{
    public ChatType Type { get; protected init; }

    /// <summary>Server seconds; the server sends milliseconds.</summary>
    public long Time { get; protected init; }

    public abstract string GetMessage();

    protected static long SecondsOf(JsonValue item) => item.GetLong("time") / 1000;
}

/// <summary>What somebody has said. The text is as it was typed: it may be shown only as plain text with faces.</summary>
public class ChatInfo : BaseChatInfo
{
    private readonly string message;

    public ChatInfo(JsonValue item)
    {
        (Type, Time) = ((ChatType)item.GetInt("type"), SecondsOf(item));
        (Gpid, Name) = (item.GetString("gpId"), item["name"].GetText());
        (Icon, Frame, Level, VipLevel) = (item.GetInt("icon"), item.GetInt("iconFrame"), item.GetInt("level"), item.GetInt("vipLevel"));
        message = WQUtility.DecodeBase64(item.GetString("message")) ?? "";
        IsMe = Gpid == PlayerInfo.Instance.GpId;
        // Nobody has to be told of what they have said themselves.
        IsRead = IsMe;
    }

    /// <summary>A line that was kept on this machine.</summary>
    public ChatInfo(ChatType type, ChatRecordEntity record)
    {
        (Type, Time) = (type, record.Time);
        (Gpid, Name) = (record.Gpid, record.Name);
        (Icon, Level, VipLevel) = (record.Icon, record.Level, record.VipLevel);
        message = WQUtility.DecodeBase64(record.Message) ?? "";
        (IsMe, IsRead) = (record.IsMe == 1, record.IsRead == 1);
        // Kept lines tell nothing of frames, but the player's own is known.
        Frame = IsMe ? PlayerInfo.Instance.HeadFrame : 0;
    }

    /// <summary>A line of the game's own, without a sender.</summary>
    public ChatInfo(ChatType type, string text) => (Type, Time, Gpid, Name, message, IsRead) = (type, ServerClock.Now, "", "", text, true);

    public string Gpid { get; }

    public string Name { get; }

    public int Icon { get; }

    public int Frame { get; }

    public int Level { get; }

    public int VipLevel { get; }

    public bool IsMe { get; }

    public bool IsRead { get; set; }

    public override string GetMessage() => message;

    public ChatRecordEntity ToRecord(ArenaRankData? partner) => new()
    {
        Gpid = Gpid,
        Icon = Icon,
        Name = Name,
        Level = Level,
        VipLevel = VipLevel,
        Message = WQUtility.EncodeBase64(message),
        IsMe = IsMe ? 1 : 0,
        IsRead = IsRead ? 1 : 0,
        Time = Time,
        GpidRoot = partner?.GpId ?? "",
        NameRoot = partner?.PLayerName ?? "",
        IconRoot = partner?.Icon ?? 0,
        LevelRoot = partner?.Level ?? 0,
        VipLevelRoot = partner?.VipLevel ?? 0,
    };
}

/// <summary>Somebody offers a star's blessing; the text is the game's own.</summary>
public sealed class ChatInfoHyperLink(JsonValue item) : ChatInfo(item)
{
    public JsonValue jsonInfo { get; } = item["starBuffInfo"].DeepCopy().Add("creator", new JsonValue
    {
        ["gpId"] = item["gpId"],
        ["icon"] = item["icon"],
        ["level"] = item["level"],
        ["name"] = item["name"],
        ["battleSword"] = item["battleSword"],
    });

    public int camp => jsonInfo.GetInt("camp");

    public int quality => jsonInfo.GetInt("quality");

    public override string GetMessage() => LanguageTool.GetText(
        LanguageConstant.STARS_TASK_SHARE_CHAT_MSG,
        quality,
        LanguageTool.GetText(LanguageConstant.STARS_TASK_SHARE_NUM, GameUtil.GetCampName(camp)));
}

/// <summary>A word of the server, in every language that it has.</summary>
public class SystemChatInfo : BaseChatInfo
{
    private readonly Dictionary<string, string> messageDic;

    public SystemChatInfo(JsonValue item) : this(item, (ChatType)item.GetInt("type"))
    {
    }

    protected SystemChatInfo(JsonValue item, ChatType type)
    {
        (Type, Time) = (type, SecondsOf(item));
        // A language that is listed twice has its later text.
        messageDic = item["message"].LastWins(text => text.GetString("lang"))
            .ToDictionary(text => text.Key, text => text.Value["value"].GetText());
    }

    public override string GetMessage() => messageDic.GetValueOrDefault(LanguageManager.GetInstance().GetLanguage(), "");
}
