using static BaseEntity.Types;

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
        GetGearToGain().Count > 0 || (GetStrengthening().Count > 0 && Worn.Any(piece => EquipManager.Instance.CanStrength(piece)));

    public bool HasRunesToGain => GotoFucManager.Instance.IsLevelFull(WndType.Rune) && GotoFucManager.Instance.IsLevelFull(WndType.Talent)
        && (IsStepFull || GetRunesAtHand().Count > 0);

    /// <summary>The runes that the bag holds for empty slots, and none that would have to be made.</summary>
    public List<RuneInlay> GetRunesAtHand() => GetInlays().FindAll(inlay => Bag.GetItemNum(inlay.Rune.HeraldryId) > 0);

    /// <summary>What one press for all of it takes: lessons for the levels, and coins for the gear.</summary>
    public List<CostInfo> GetPriceOfRaising() =>
    [
        .. HasLevelsToGain ? Heroes.GetHeroLevelConfigByMaxLevel(level, out _) : [],
        .. HasGearToGain ? PriceOf(GetStrengthening(GetGearToGain())) : [],
    ];

    /// <summary>
    /// The best pieces that he can carry, if they make him stronger today: a finer piece that nobody has strengthened may be worth less
    /// than the one he wears, whatever the coins add to it.
    /// </summary>
    public List<EquipInfo> GetGearToGain()
    {
        var pieces = GetBestEquipByPartTypesAll(isAddMyEquip: false, isTip: false);
        var levels = GetStrengthening(pieces).ToDictionary(step => step.Piece, step => step.Levels);
        var power = pieces.Sum(piece => piece.PowerFor(this, piece.intensifyLv + levels.GetValueOrDefault(piece)));
        return power > pieces.Sum(piece => GetEquipInfoByPos(piece.config.Type)?.swordVal ?? 0) ? pieces : [];
    }

    /// <summary>The levels of the worn gear that the coins pay for; the earlier slots take theirs first.</summary>
    /// <param name="better">As if the hero already wore these.</param>
    public List<(EquipInfo Piece, int Levels, int Price)> GetStrengthening(params List<EquipInfo> better)
    {
        if (!GotoFucManager.Instance.IsLevelFull(WndType.Smithy))
            return [];
        var (plan, budget) = (new List<(EquipInfo, int, int)>(), Bag.GetItemNum(KnapsackType.Coin));
        foreach (var piece in Slots.Select(slot => better.Find(piece => piece.config.Type == slot) ?? GetEquipInfoByPos(slot))
            .OfType<EquipInfo>())
        {
            var (_, levels, total) = EquipManager.Instance.GetCostAndCountForCurStrengthenEquip(piece, budget);
            budget -= total;
            if (levels > 0)
                plan.Add((piece, levels, total));
        }
        return plan;
    }

    /// <summary>Empty when there is nothing to strengthen.</summary>
    public static List<CostInfo> PriceOf(List<(EquipInfo Piece, int Levels, int Price)> strengthening) =>
        strengthening.Count > 0 ? [new() { Type = KnapsackType.Coin, Num = strengthening.Sum(step => step.Price) }] : [];
}
