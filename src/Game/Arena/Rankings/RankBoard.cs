namespace Sixways.Game.Arena;

/// <summary>All by which a board of the ranking screen differs from the others.</summary>
/// <param name="Function">The mode that it ranks. Without its screen there is no board.</param>
public sealed record RankBoard(int Type, WndType Function)
{
    private static readonly RankBoard[] All =
    [
        new(RankType.SingleHeroBattleSword, WndType.Rank)
        {
            Note = row => row.VipLevel > 0 ? $"{row.Note}  {LanguageTool.GetText(LanguageConstant.VIP)} {row.VipLevel}" : row.Note,
            Coin = _ => "sign_power",
            MayPraise = true,
        },
        new(RankType.SocietyRank, WndType.Guild)
        {
            Note = row => ArenaRankData.LevelText(row.Level), Coin = _ => "sign_power", MayPraise = true
        },
        new(RankType.ArenaRank, WndType.KingdomWar) { Coin = _ => "sign_power", MayPraise = true },
        new(RankType.LevelRank, WndType.Rank) { Text = row => ArenaRankData.LevelText(row.Level) },
        new(RankType.ScoreArenaRank, WndType.ScoreArena)
        {
            Note = row => $"{ScoreArenaManager.Instance.DivisionOf(row.Value).ToUpperInvariant()}  {row.Note}",
            LastPlace = 64,
        },
        new(RankType.StoryStarRank, WndType.Copy) { Coin = _ => "star_lit" },
        new(RankType.TowerOfIllusionsRank, WndType.MagicTower)
        {
            Text = row => LanguageTool.GetText("rank_storey", TowerResult.Of(row.Value).Storey),
            Note = row => $"{LanguageTool.GetText(LanguageConstant.TOWER_MAX_STAR)}: {TowerResult.Of(row.Value).Stars:N0}  {row.Note}",
        },
        new(RankType.ReincarnationHigh, WndType.LostCloister)
        {
            Text = row => LanguageTool.GetText("lost_cloister_number_round", row.Value),
            Note = row => $"{LanguageTool.GetText(LanguageConstant.CUR_ROUND_NUM)}: {row.CurrWave:N0}  {row.Note}",
        },
        new(RankType.MirrorRank, WndType.Mirror)
        {
            Note = row =>
                $"{LanguageTool.GetText(MirrorManager.Instance.GetTrialTitleInfo(row.Value)?.Name ?? "mirror_no_title")}  {row.Note}",
            Coin = row => MirrorManager.BadgeOf(MirrorManager.Instance.GetTrialTitleInfo(row.Value)),
        },
        new(RankType.CampTrial, WndType.TimeTemple),
    ];

    /// <summary>The value as it is shown.</summary>
    public Func<ArenaRankData, string> Text { get; init; } = row => $"{row.Value:N0}";

    /// <summary>What stands below the name.</summary>
    public Func<ArenaRankData, string> Note { get; init; } = row => row.Note;

    /// <summary>The sprite before the value.</summary>
    public Func<ArenaRankData, string> Coin { get; init; } = _ => "";

    public bool MayPraise { get; init; }

    /// <summary>Whoever stands further down counts as not ranked.</summary>
    public int LastPlace { get; init; } = 50;

    /// <summary>The boards of this server, in the order of their tabs.</summary>
    public static List<RankBoard> Shown() => [.. All.Where(board => GlobalConfig.Instance.rankingList.Contains(board.Type))];
}
