namespace Sixways.Game.Arena;

/// <summary>One player as boards, the chat and the player's card show them.</summary>
public sealed class ArenaRankData
{
    /// <summary>What boards, a player's card and a friend's star call the heroes.</summary>
    private static readonly string[] TeamNames = ["teamHeros", "teamInfo", "battleArray"];

    public string GpId { get; init; } = "";

    public string PLayerName { get; set; } = "";

    public int Rank { get; init; }

    public int Icon { get; set; }

    public int Frame { get; set; }

    public int Level { get; set; }

    public int VipLevel { get; set; }

    /// <summary>The guild's name; empty without one. On the board of guilds, who leads it and how many belong to it.</summary>
    public string Society { get; init; } = "";

    /// <summary>On the board of guilds, the guild's.</summary>
    public SocietyBadge? Badge { get; init; }

    public long BattleSword { get; set; }

    public string inviteCode { get; init; } = "";

    /// <summary>What the board counts.</summary>
    public long Value { get; init; }

    /// <summary>On the lost cloister's board, where the player stands now. The board counts the best wave.</summary>
    public int CurrWave { get; init; }

    public int PraiseCount { get; set; }

    /// <summary>The hero whom a board of heroes ranks; null on others.</summary>
    public IconData? RankHeroIcon { get; init; }

    /// <summary>What that hero wears.</summary>
    public IReadOnlyList<EquipIcon> EquipIds { get; init; } = [];

    /// <summary>The head of whom the board ranks: the hero's, or the player's.</summary>
    public string Head => RankHeroIcon is { } hero ? GameUtil.GetHeroIcon(hero.Id) : GameUtil.GetIconString(Icon);

    /// <summary>The level of whom the board ranks.</summary>
    public int HeadLevel => RankHeroIcon?.Level ?? Level;

    /// <summary>What stands below the player's name: the hero that the board ranks, or the guild.</summary>
    public string Note => RankHeroIcon is { } hero ? GameUtil.GetHeroName(hero.Id)
        : Label.Plain(GameUtil.GetSocietyName(Society));

    /// <summary>The heroes that the player shows.</summary>
    public List<IconData> team { get; set; } = [];

    public static ArenaRankData Read(JsonValue json) => Read(json, "value");

    /// <param name="counted">The member that tells what the board counts.</param>
    /// <param name="rank">That of a row that doesn't tell its own.</param>
    public static ArenaRankData Read(JsonValue json, string counted, int rank = 0) => new()
    {
        GpId = json.GetString("gpId"),
        PLayerName = json["name"].GetText(),
        Rank = json.GetInt("rank", rank),
        Icon = json.GetInt("icon"),
        Frame = json.GetInt("iconFrame"),
        Level = json.GetInt("level"),
        VipLevel = json.GetInt("vipLevel"),
        Society = json["societyName"].GetText(),
        BattleSword = json.GetLong("battleSword"),
        inviteCode = json.GetString("inviteCode"),
        Value = json.GetLong(counted),
        CurrWave = json.GetInt("currWave"),
        PraiseCount = json.GetInt("praiseCount"),
        RankHeroIcon = json.HasKey("heroInfo") ? IconData.Read(json["heroInfo"]) : null,
        EquipIds = [.. json["heroInfo"]["equipInfo"].Select(EquipIcon.Of)],
        team = [.. TeamNames.SelectMany(name => json[name]).Select(IconData.Read)],
    };

    /// <summary>The player's own line.</summary>
    /// <param name="rank">0 for none.</param>
    /// <param name="value">What the board counts.</param>
    public static ArenaRankData OfMe(int rank, long value) => new()
    {
        Rank = rank,
        PLayerName = PlayerInfo.Instance.Name is "" ? LanguageTool.GetText("suzerain") : PlayerInfo.Instance.Name,
        Icon = PlayerInfo.Instance.Icon,
        Frame = PlayerInfo.Instance.HeadFrame,
        Level = PlayerInfo.Instance.Level,
        VipLevel = PlayerInfo.Instance.VipLevel,
        Society = SocietyManager.Instance.Info?.Name ?? "",
        Value = value,
    };

    internal static string LevelText(int level) => LanguageTool.GetText(LanguageConstant.LEVEL_FORMAT, level);
}
