namespace Sixways.Game.Hero;

// What the hero wears, and what would suit it better.
public sealed partial class HeroInfo
{
    /// <summary>The weight that the hero can still take on.</summary>
    public int disWeightNegative => weightNegative - curWeightNegative;

    public int curWeightNegative => EquipManager.Instance.GetEquipInfoListByHeroId(heroId).Sum(piece => piece.weight);

    /// <summary>In the order of the slots.</summary>
    public IEnumerable<EquipInfo> Worn => heroEquipInfos.Keys.Select(GetEquipInfoByPos).OfType<EquipInfo>();

    public ArtifactInfo? mArtifactInfo => ArtifactManager.Instance.GetArtifactByHeroId(heroId);

    private static IEnumerable<int> Slots => Enumerable.Range(1, EquipSlots);

    public EquipInfo? GetEquipInfoByPos(int pos) =>
        heroEquipInfos.TryGetValue(pos, out var uuid) ? EquipManager.Instance.GetEquipInfoOfUUid(uuid) : null;

    /// <summary>The worn pieces reckon their attributes anew, since those depend on the hero's masteries.</summary>
    public void UpdateEquipInfo()
    {
        foreach (var piece in Worn)
            piece.CalculateAttr();
    }

    /// <summary>The weight that is free for a piece once the one in its slot is taken off.</summary>
    public int RoomFor(EquipInfo piece) => disWeightNegative + (GetEquipInfoByPos(piece.config.Type)?.weight ?? 0);

    public bool CanCarry(EquipInfo piece) => piece.weight <= RoomFor(piece);

    /// <summary>The hero wears something.</summary>
    public bool IsEquipByPartTypesAll() => Worn.Any();

    /// <summary>The best unworn piece for a slot if it beats the worn one; else the worn one when asked for, or null.</summary>
    public EquipInfo? GetEquipByPartType(int type, bool isAddMyEquip)
    {
        var worn = GetEquipInfoByPos(type);
        var best = EquipManager.Instance.GetBestEquipByPartType(heroId, type);
        return best != null && (worn == null || best.Beats(worn)) ? best : isAddMyEquip ? worn : null;
    }

    public List<EquipInfo> GetBestEquipByPartTypes(bool isAddMyEquip, params IEnumerable<EquipPartType> param) =>
        [.. param.Select(slot => GetEquipByPartType((int)slot, isAddMyEquip)).OfType<EquipInfo>()];

    public bool CanWearBetter => GetBestEquipByPartTypesAll(isAddMyEquip: false, isTip: false).Count > 0;

    /// <summary>The better pieces of all slots, the finest first, as far as the hero can carry them.</summary>
    /// <param name="isTip">A toast tells when all of them are too heavy.</param>
    public List<EquipInfo> GetBestEquipByPartTypesAll(bool isAddMyEquip, bool isTip)
    {
        var candidates = GetBestEquipByPartTypes(isAddMyEquip, Slots.Select(slot => (EquipPartType)slot));
        var (carried, room) = (new List<EquipInfo>(), disWeightNegative);
        foreach (var piece in candidates.OrderByDescending(piece => piece.config.Quality))
        {
            var heavier = piece.weight - (GetEquipInfoByPos(piece.config.Type)?.weight ?? 0);
            if (heavier > room)
                continue;
            room -= heavier;
            carried.Add(piece);
        }
        if (isTip && candidates.Count > 0 && carried.Count == 0)
            WeakTipCtrl.CreateTip("equip_weight_out");
        return carried;
    }

    /// <summary>The levels of the worn gear that the coins pay for; the earlier slots take theirs first.</summary>
    public List<(EquipInfo Piece, int Levels, int Price)> GetStrengthening()
    {
        if (!GotoFucManager.Instance.IsLevelFull(WndType.Smithy))
            return [];
        var (plan, budget) = (new List<(EquipInfo, int, int)>(), Bag.GetItemNum(KnapsackType.Coin));
        foreach (var piece in Worn)
        {
            var (_, levels, total) = EquipManager.Instance.GetCostAndCountForCurStrengthenEquip(piece, budget);
            budget -= total;
            if (levels > 0)
                plan.Add((piece, levels, total));
        }
        return plan;
    }
}
