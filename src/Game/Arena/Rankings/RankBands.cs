namespace Sixways.Game.Arena;

internal static class RankBands
{
    public static bool Holds(this RankRewardEntity band, int rank) => band.RankStart <= rank && rank <= band.RankEnd;

    /// <summary>The player's own band. Whoever is in none sees the last one, since he can reach it first.</summary>
    public static int PlaceOf(this IEnumerable<RankRewardEntity> bands, int rank)
    {
        var all = bands.ToList();
        return all.FindIndex(band => band.Holds(rank)) is >= 0 and var own ? own : all.Count - 1;
    }

    /// <summary>Lists what the ranks bring.</summary>
    public static void ShowBands(this UIEndlessList list, IReadOnlyList<RankRewardEntity> bands, int myRank) =>
        list.Show(bands, (RankingRewardItem item, RankRewardEntity band) => item.SetInfo(band, myRank));
}
