/*
 * Turns the attributes of a set of stars into lines to show, summed by attribute, with the lord's
 * marked by his name.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>What stars give together: first to the heroes, then to the lord.</summary>
internal static class StarBonuses
{
    public static IEnumerable<AttributeFact> Of(IEnumerable<StarPositionEntity> stars)
    {
        // Read into a list because it is gone through twice.
        var rows = stars.ToList();
        var lord = LanguageTool.GetText("main_hero_pvp_key");
        return
        [
            .. Summed(rows.SelectMany(star => star.AddAttribute)),
            .. Summed(rows.SelectMany(star => star.AddMainHeroAttribute)).Select(fact => fact with { Name = lord + fact.Name }),
        ];
    }

    /// <summary>
    /// Entries of 10 and 15 for one attribute become a single gain of 25.
    /// </summary>
    private static IEnumerable<AttributeFact> Summed(IEnumerable<AddBattleProp> entries) =>
        entries.GroupBy(entry => entry.Attr, entry => entry.Value).Select(sum => AttributeFact.Gain(sum.Key, sum.Sum()));
}
