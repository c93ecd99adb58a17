namespace Sixways.Game.Arena;

/// <summary>All by which a board of the ranking screen differs from the others.</summary>
public sealed record RankBoard(int Type)
{
    /// <summary>No board is read further down.</summary>
    public const int MostRows = 50;

    private static readonly RankBoard[] All =
    [
        new(RankType.SingleHeroBattleSword)
        {
            Note = row => row.VipLevel > 0 ? $"{row.Note}  {LanguageTool.GetText(LanguageConstant.VIP)} {row.VipLevel}" : row.Note,
            Coin = _ => "sign_power",
            Columns = ("hero", "player"),
            Reached = mine => [("hero_battle_sword", $"{mine.Score:N0}")],
            MayPraise = true,
        },
        new(RankType.SocietyRank)
        {
            Note = row => $"{ArenaRankData.LevelText(row.Level)}  {row.Note}",
            Coin = _ => "sign_power",
            Columns = ("guild", ""),
            Reached = mine =>
                [("society_level", SocietyManager.Instance.HasGuild ? $"{mine.Score}" : LanguageTool.GetText("no_coiety"))],
            MayPraise = true,
        },
        new(RankType.ArenaRank)
        {
            Coin = _ => "sign_power", Reached = mine => [("cur_battle_sword", $"{mine.Score:N0}")], MayPraise = true, PageNum = MostRows,
        },
        new(RankType.LevelRank)
        {
            Text = row => ArenaRankData.LevelText(row.Level),
            Reached = _ => [("seven_ranking_2", ArenaRankData.LevelText(PlayerInfo.Instance.Level))],
        },
        new(RankType.ScoreArenaRank)
        {
            Note = row => $"{ScoreArenaManager.Instance.DivisionOf(row.Value).ToUpperInvariant()}  {row.Note}",
            Coin = row => ScoreArenaManager.Instance.GetScoreMatchDivision(row.Value)?.Icon ?? "",
            Reached = mine =>
            [
                ("score_arena_rank_my_step", ScoreArenaManager.Instance.DivisionOf(mine.Score)),
                ("score_arena_step_reward_score", $"{mine.Score:N0}"),
            ],
            Sign = mine => ScoreArenaManager.Instance.GetScoreMatchDivision(mine.Score)?.Icon ?? "",
            LastPlace = 64,
            PageNum = MostRows,
        },
        new(RankType.StoryStarRank)
        {
            Coin = _ => "star_lit", Reached = mine => [("tower_max_star", $"{mine.Score:N0}")],
        },
        new(RankType.TowerOfIllusionsRank)
        {
            Text = row => LanguageTool.GetText("rank_storey", TowerResult.Of(row.Value).Storey),
            Note = row => $"{LanguageTool.GetText(LanguageConstant.TOWER_MAX_STAR)}: {TowerResult.Of(row.Value).Stars:N0}  {row.Note}",
            Reached = mine =>
            [
                ("tower_max_step", $"{TowerResult.Of(mine.Score).Storey:N0}"),
                ("tower_max_star", $"{TowerResult.Of(mine.Score).Stars:N0}"),
            ],
        },
        new(RankType.ReincarnationHigh)
        {
            Text = row => LanguageTool.GetText("lost_cloister_number_round", row.Value),
            Note = row => $"{LanguageTool.GetText(LanguageConstant.CUR_ROUND_NUM)}: {row.CurrWave:N0}  {row.Note}",
            Reached = mine => [("max_round_num", $"{mine.Score:N0}"), ("cur_round_num", $"{mine.Wave:N0}")],
        },
        new(RankType.MirrorRank)
        {
            Note = row =>
                $"{LanguageTool.GetText(MirrorManager.Instance.GetTrialTitleInfo(row.Value)?.Name ?? "mirror_no_title")}  {row.Note}",
            Coin = row => MirrorManager.BadgeOf(MirrorManager.Instance.GetTrialTitleInfo(row.Value)),
            Reached = mine =>
            [
                ("my_title", LanguageTool.GetText(MirrorManager.Instance.GetTrialTitleInfo(mine.Score)?.Name ?? "")),
                ("my_score", $"{mine.Score:N0}"),
            ],
        },
        new(RankType.CampTrial) { Reached = mine => [("total_pass_level", $"{mine.Score:N0}")] },
    ];

    /// <summary>The value as it is shown.</summary>
    public Func<ArenaRankData, string> Text { get; init; } = row => $"{row.Value:N0}";

    /// <summary>What stands below the name.</summary>
    public Func<ArenaRankData, string> Note { get; init; } = row => row.Note;

    /// <summary>The sprite before the value.</summary>
    public Func<ArenaRankData, string> Coin { get; init; } = _ => "";

    /// <summary>The titles of the columns beside the rank.</summary>
    public (string First, string Second) Columns { get; init; } = ("player", "");

    /// <summary>What the player has reached there: titles with their values.</summary>
    public Func<OwnStanding, (string Key, string Value)[]> Reached { get; init; } = _ => [];

    /// <summary>The sprite before the first of them.</summary>
    public Func<OwnStanding, string> Sign { get; init; } = _ => "";

    public bool MayPraise { get; init; }

    /// <summary>How many rows come at once. Where fights change the places, all do: nobody stands on two of them.</summary>
    public int PageNum { get; init; } = 10;

    /// <summary>Whoever stands further down counts as not ranked.</summary>
    public int LastPlace { get; init; } = 50;

    /// <summary>The boards of this server, in the order of their tabs.</summary>
    public static List<RankBoard> Shown() => [.. All.Where(board => GlobalConfig.Instance.rankingList.Contains(board.Type))];
}
