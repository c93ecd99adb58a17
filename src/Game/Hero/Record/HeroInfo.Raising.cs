namespace Sixways.Game.Hero;

// What one press does for the hero: every level, the best gear, and the runes in the bag. Whatever asks for a choice has a page: stars,
// talents, and runes made of shards.
public sealed partial class HeroInfo
{
    public bool CanBeRaisedAtOnce => HasLevelsToGain || HasGearToGain || HasRunesToGain;

    /// <summary>He has to wait for his lord.</summary>
    public bool IsCapped => level >= HeroManager.Instance.heroCurrMaxLevel;

    public bool HasLevelsToGain => GotoFucManager.Instance.IsLevelFull(WndType.HeroUpLevel) && HeroUpgrade();

    /// <summary>Better gear lies in the bag, or what is worn has fallen far behind.</summary>
    public bool HasGearToGain =>
        GetBestEquipByPartTypesAll(false, false).Count > 0 || (GetStrengthening().Count > 0 && Worn.Any(piece => EquipManager.Instance.CanStrength(piece)));

    public bool HasRunesToGain => GotoFucManager.Instance.IsLevelFull(WndType.Rune) && GotoFucManager.Instance.IsLevelFull(WndType.Talent)
        && (IsStepFull || GetRunesAtHand().Count > 0);

    /// <summary>The runes that the bag holds for empty slots, and none that would have to be made.</summary>
    public List<RuneInlay> GetRunesAtHand() => GetInlays().FindAll(inlay => Bag.GetItemNum(inlay.Rune.HeraldryId) > 0);

    /// <summary>The levels of the worn gear that the coins pay for; the earlier slots take theirs first.</summary>
    public List<(EquipInfo Piece, int Levels)> GetStrengthening()
    {
        if (!GotoFucManager.Instance.IsLevelFull(WndType.Smithy))
            return [];
        var (plan, budget) = (new List<(EquipInfo, int)>(), Bag.GetItemNum(KnapsackType.Coin));
        foreach (var piece in Worn)
        {
            var (_, levels, total) = EquipManager.Instance.GetCostAndCountForCurStrengthenEquip(piece, budget);
            budget -= total;
            if (levels > 0)
                plan.Add((piece, levels));
        }
        return plan;
    }
}
