using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>
/// Ranks the heroes of both teams by their skill rate. The higher the rank, the more of a rage skill's price a hero begins with.
/// </summary>
public sealed class PvpAngerInitAllotManager
{
    private PvpCampHeroInfo[] ranked = [];

    internal void SortBySkillRate(PvpBattleCampPlayerInfo attackers, PvpBattleCampPlayerInfo defenders)
    {
        ranked = [.. attackers.GetHeroInfoDic().Values, .. defenders.GetHeroInfoDic().Values];
        Sort([.. ranked.Select(RankOf)], 0, ranked.Length - 1);
    }

    /// <summary>From 1/n for the lowest to 1; 0 for a hero who was not ranked.</summary>
    internal float GetAngerRate(PvpCampType camp, int heroId) =>
        Array.FindIndex(ranked, hero => hero.CampType == camp && hero.HeroId == heroId) is >= 0 and var place
            ? (place + 1) / (float)ranked.Length
            : 0;

    private static float RankOf(PvpCampHeroInfo hero) =>
        hero.GetAttrValue(AttributeType.SkillRate) * 10000 + 10 * hero.Index + (hero.CampType == PvpCampType.Attack ? 0 : 1);

    /// <summary>Written out, since equals must come to lie as both ends have agreed.</summary>
    private void Sort(float[] keys, int low, int high)
    {
        if (high <= low)
            return;
        var pivot = keys[low + (high - low) / 2];
        var (i, j) = (low, high);
        while (true)
        {
            while (i < high && keys[i] < pivot)
                i++;
            while (j > low && pivot < keys[j])
                j--;
            if (i > j)
                break;
            (keys[i], keys[j]) = (keys[j], keys[i]);
            (ranked[i], ranked[j]) = (ranked[j], ranked[i]);
            i++;
            j--;
        }
        if (low < j)
            Sort(keys, low, j);
        if (i < high)
            Sort(keys, i, high);
    }
}
