/*
 * Turns a suit id and a worn count into text lines, which EquipInfoCtrl appends to the attribute
 * lines of its tip. The public LinesOf writes the heading and decides for each bonus whether it is
 * reached; the private one writes that bonus in the matching colours.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Items;

/// <summary>The lines that tell of a suit: its name, then each bonus with the number of pieces that it takes.</summary>
public static class SuitItemCtrl
{
    private static readonly Colour Reached = Colour.Parse("34E000"), NotReached = Colour.Parse("88C7FF");

    /// <param name="worn">How many of the suit's pieces the hero wears.</param>
    public static IEnumerable<K_equipAttr.Line> LinesOf(int suitId, int worn)
    {
        if (suitId < 1)
            return [new(LanguageTool.GetText("none_suit"), IsHeading: true)];
        // Reads the table directly, so an unknown suit yields no lines and logs no warning.
        if (!EquipManager.Instance.Growth.Suits.TryGetValue(suitId, out var suit))
            return [];
        var name = LanguageTool.GetText("knapsack_suit_of", GameUtil.GetSuitName(suitId));
        // With bonuses at 2, 4 and 6 pieces and 3 worn, the heading ends in "3/6" and only the
        // bonus for 2 is reached.
        return
        [
            new(worn > 0 ? $"{name}  {worn}/{suit.Keys.Max()}" : name, IsHeading: true),
            .. suit.Values.Where(bonus => bonus.BattleProp.Count > 0).SelectMany(bonus => LinesOf(bonus, worn >= bonus.EquipNum)),
        ];
    }

    private static IEnumerable<K_equipAttr.Line> LinesOf(EquipSuitEntity bonus, bool isReached)
    {
        var (nameInk, valueInk) = isReached ? (Reached, Colour.White) : (NotReached, NotReached);
        var count = WidgetUtility.GetTextWithColor(nameInk, GameUtil.GetSuitCountName(bonus.EquipNum));
        var lord = LanguageTool.GetText("main_hero_pvp_key");
        // The count stands only on the bonus's first line; the lord's entries follow the hero's.
        return bonus.BattleProp.Select(entry => Written("", entry)).Concat(bonus.MainHeroProp.Select(entry => Written(lord, entry)))
            .Select((text, place) => new K_equipAttr.Line(place == 0 ? count : "", text));

        string Written(string owner, AddBattleProp entry) =>
            WidgetUtility.GetTextWithColor(nameInk, owner + GameUtil.GetAttributeText(entry.Attr))
            + WidgetUtility.GetTextWithColor(valueInk, " +" + GearTexts.Value(entry.Attr, entry.Value));
    }
}
