using static BaseEntity.Types;

namespace Sixways.Game.Arena;

/// <summary>A star of the arena, the player's own or one that a friend offers: its task, and who shares it.</summary>
public sealed class StarsBuffInfo
{
    private const int CountsVictories = 2;

    private readonly List<string> rewardPlayers = [];
    private StarBuffEntity? config;

    public StarsBuffInfo(JsonValue json) => SetInfo(json);

    public string buffId { get; private set; } = "";

    public ArenaRankData creator { get; private set; } = new();

    public string shareTo_gpId { get; private set; } = "";

    public int camp { get; private set; }

    /// <summary>The number of stars.</summary>
    public int quality { get; private set; }

    /// <summary>The battles that have counted so far.</summary>
    public int schedule { get; private set; }

    public bool IsShare => shareTo_gpId != "";

    public bool isFinish => config != null && schedule >= config.WinCount;

    public bool CanGetReward => isFinish && !isGetReward();

    public IReadOnlyList<RewardInfo> GetReward => config?.RewardInfo ?? [];

    /// <summary>"1/3", never more than asked for.</summary>
    public string GetWinCout => config == null ? "" : $"{Math.Min(schedule, config.WinCount)}/{config.WinCount}";

    public string GetTaskType =>
        LanguageTool.GetText(config?.TaskType == CountsVictories ? "stars_today_task_win_count" : "stars_today_task_battle_count");

    public string GetTaskTarget => config == null
        ? ""
        : LanguageTool.GetText(config.Desc, config.HeroCount, GameUtil.GetCampName(camp, isSetColorCode: true), config.WinCount);

    /// <summary>What the finished task does for the heroes in the arena.</summary>
    public string Effect => string.Join(", ", (config?.BattleProp ?? []).Select(bonus =>
        $"{GameUtil.GetAttributeText(bonus.Attr)} +{GameUtil.GetAttributeAmount(bonus.Attr, bonus.Value)}"));

    public bool isGetReward() => rewardPlayers.Contains(PlayerInfo.Instance.GpId);

    /// <summary>Takes what a document names. Progress never goes back, unless it is another star.</summary>
    public void SetInfo(JsonValue json)
    {
        if (!json["creator"].IsNull())
            creator = ArenaRankData.Read(json["creator"]);
        shareTo_gpId = json["shareTo"].IsNull() ? "" : json["shareTo"].GetString("gpId");
        rewardPlayers.Clear();
        rewardPlayers.AddRange(json["rewardPlayers"].Select(id => id.GetString()));
        var isOther = json.GetString("buffId", buffId) != buffId;
        buffId = json.GetString("buffId", buffId);
        (camp, quality) = (json.GetInt("camp", camp), json.GetInt("quality", quality));
        schedule = isOther ? json.GetInt("schedule") : Math.Max(schedule, json.GetInt("schedule"));
        config = ArenaManager.Instance.GetStarBuff(camp, quality);
    }
}
