/*
 * Adds to a reward band the test whether a rank falls within it, and to a list the display of
 * bands.
 */
namespace Sixways.Game.Arena;

internal static class RankBands
{
    /// <summary>
    /// Both ends count.
    /// </summary>
    public static bool Holds(this RankRewardEntity band, int rank) => band.RankStart <= rank && rank <= band.RankEnd;

    /// <summary>Lists what the ranks bring.</summary>
    public static void ShowBands(this UIEndlessList list, IReadOnlyList<RankRewardEntity> bands, int myRank) =>
        list.Show(bands, (RankingRewardItem item, RankRewardEntity band) => item.SetInfo(band, myRank));
}
