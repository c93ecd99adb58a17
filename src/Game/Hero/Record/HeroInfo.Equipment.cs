using static BaseEntity.Types;

namespace Sixways.Game.Hero;

// What the hero wears, and what would suit it better.
public sealed partial class HeroInfo
{
    private const float LeastGain = 1.25f;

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

    /// <summary>The bag has a finer piece for some slot, whether or not he can carry it or gains by it.</summary>
    public bool HasFinerGear => Slots.Any(slot => GetEquipByPartType(slot, isAddMyEquip: false) != null);

    /// <summary>The bag has finer pieces, and he can carry none of them.</summary>
    public bool IsFinerGearTooHeavy => HasFinerGear && GetBestEquipByPartTypesAll(isAddMyEquip: false, isTip: false).Count == 0;

    /// <summary>The finer pieces of the bag, but for those that would weaken him whatever the coins add to them.</summary>
    public List<EquipInfo> BetterGear => WithoutLosses(GetBestEquipByPartTypesAll(isAddMyEquip: false, isTip: false), isStrengthened: true);

    public bool CanWearBetter => BetterGear.Count > 0;

    /// <summary>The best gear that waits for him: whose it is, and his power in it. Null for the giver stands for the bag.</summary>
    public (HeroInfo? Giver, int Power) BestGear
    {
        get
        {
            var own = BetterGear;
            var power = own.Count > 0 ? PowerWith(own, isStrengthened: true) : battleSword;
            var (mate, more) = BestGiver();
            return more > power ? (mate, more) : (null, power);
        }
    }

    /// <summary>For a hero who lacks good gear: whose would serve him better than the bag's. Null when there is nobody.</summary>
    public HeroInfo? GearGiver => BestGear.Giver;

    /// <summary>The same for somebody who wears nothing, or little, and would be another in it.</summary>
    public (HeroInfo? Giver, int Power)? FirstGear =>
        BestGear is var gear && gear.Power > battleSword * LeastGain && (gear.Giver != null || !IsEquipByPartTypesAll()) ? gear : null;

    /// <summary>The power that the bag's finer gear would bring at once, without a coin; null where it brings none.</summary>
    public (HeroInfo? Giver, int Power)? GearAtHand =>
        BetterGear is { Count: > 0 } pieces && PowerWith(pieces, isStrengthened: false) is var power && power > battleSword
            ? (null, power)
            : null;

    /// <summary>
    /// What his first page offers: a mate's gear that is worth more on him, else what the bag has for him at once, or with coins, else
    /// any mate's.
    /// </summary>
    public (HeroInfo? Giver, int Power)? NextGear =>
        FirstGear is ({ } mate, _) matesGear && GainsMoreThan(mate) ? matesGear : GearAtHand ?? FirstGear;

    /// <summary>Both together would be stronger with the mate's gear on him. Otherwise it can be had, but nothing leads there.</summary>
    public bool GainsMoreThan(HeroInfo mate) => PowerWith(GearFrom(mate), isStrengthened: false) - battleSword > LossOf(mate);

    /// <summary>What a mate loses who gives him his gear.</summary>
    public int LossOf(HeroInfo mate) => mate.battleSword - mate.PowerWithout(GearFrom(mate));

    /// <summary>
    /// What another hero wears and would make this one stronger, as far as he can carry it. Nothing finer of his own is taken off for it.
    /// </summary>
    public List<EquipInfo> GearFrom(HeroInfo mate) => WithoutLosses(Carried([.. mate.Worn.Where(IsGain)]), isStrengthened: false);

    /// <summary>His power, were he to wear these.</summary>
    /// <param name="isStrengthened">With the levels that the coins pay for; those of his other gear don't count.</param>
    public int PowerWith(List<EquipInfo> pieces, bool isStrengthened)
    {
        var levels = isStrengthened ? GetStrengthening(pieces).ToDictionary(step => step.Piece, step => step.Levels) : [];
        var gear = Wearing(pieces).Select(piece => pieces.Contains(piece)
            ? piece.Progress with { Level = piece.intensifyLv + levels.GetValueOrDefault(piece) }
            : piece.Progress);
        return PowerIn([.. gear]);
    }

    /// <summary>His power, were these taken from him.</summary>
    public int PowerWithout(List<EquipInfo> pieces) => PowerIn([.. Worn.Except(pieces).Select(piece => piece.Progress)]);

    /// <summary>His power, had he these attributes in place of others.</summary>
    public int PowerWith(IEnumerable<AddBattleProp> gained, IEnumerable<AddBattleProp> lost) =>
        PowerIn([.. Worn.Select(piece => piece.Progress)], new AttributeSet().Add(gained).Add(lost, times: -1));

    /// <summary>The power that he gains when a worn piece is raised so far: his suits and shares of something make more of it.</summary>
    public int GainOf(EquipInfo worn, GearProgress raised) =>
        PowerIn([.. Worn.Select(piece => piece == worn ? raised : piece.Progress)]) - battleSword;

    /// <summary>His power at a higher level.</summary>
    public int PowerAt(int higher) => PowerIn(
        [.. Worn.Select(piece => piece.Progress)],
        new AttributeSet().Add(config.AddBattleProp, higher - level).Add(GetStarConfig()?.AddLevelBattleProp ?? [], higher - level));

    /// <summary>His power with all levels that the bag can pay for.</summary>
    public int PowerAtHand => Heroes.GetHeroLevelConfigByMaxLevel(level, out var highest).Count > 0 ? PowerAt(highest) : battleSword;

    /// <summary>The levels of the worn gear that the coins pay for; the earlier slots take theirs first.</summary>
    /// <param name="better">As if the hero already wore these.</param>
    public List<(EquipInfo Piece, int Levels, int Price)> GetStrengthening(params List<EquipInfo> better)
    {
        if (!GotoFucManager.Instance.IsLevelFull(WndType.Smithy))
            return [];
        var (plan, budget) = (new List<(EquipInfo, int, int)>(), Bag.GetItemNum(KnapsackType.Coin));
        foreach (var piece in Wearing(better))
        {
            var (_, levels, total) = EquipManager.Instance.GetCostAndCountForCurStrengthenEquip(piece, budget);
            budget -= total;
            if (levels > 0)
                plan.Add((piece, levels, total));
        }
        return plan;
    }

    /// <summary>The better pieces of all slots, the finest first, as far as the hero can carry them.</summary>
    /// <param name="isTip">A toast tells when all of them are too heavy.</param>
    public List<EquipInfo> GetBestEquipByPartTypesAll(bool isAddMyEquip, bool isTip)
    {
        var candidates = GetBestEquipByPartTypes(isAddMyEquip, Slots.Select(slot => (EquipPartType)slot));
        var carried = Carried(candidates);
        if (isTip && candidates.Count > 0 && carried.Count == 0)
            WeakTipCtrl.CreateTip("equip_weight_out");
        return carried;
    }

    /// <summary>
    /// Gear goes only to whoever counts in battles, now or soon, and from those who don't: so it makes the player stronger, and nobody
    /// asks for it back. Of two who would give him as much, the weaker one does. Whoever has something in each slot asks only if it makes
    /// him stronger by a quarter.
    /// </summary>
    private (HeroInfo? Mate, int Power) BestGiver()
    {
        var idle = Heroes.Idle;
        if (idle.Contains(this))
            return default;
        var least = Worn.Count() == EquipSlots ? battleSword * LeastGain : battleSword;
        return idle.Select(mate => (Mate: mate, Pieces: GearFrom(mate)))
            .Where(offer => offer.Pieces.Count > 0)
            .Select(offer => (offer.Mate, Power: PowerWith(offer.Pieces, isStrengthened: false)))
            .Where(gain => gain.Power > least)
            .OrderByDescending(gain => gain.Power).ThenBy(gain => gain.Mate.battleSword).FirstOrDefault();
    }

    private bool IsGain(EquipInfo piece) =>
        GearGrowth.Fits(piece.config, config) && (GetEquipInfoByPos(piece.config.Type) is not { } worn || piece.Beats(worn));

    private int PowerIn(List<GearProgress> gear, AttributeSet? further = null) =>
        AttributesIn(gear, further).HeroPower(GlobalConfig.Instance);

    /// <param name="lessons">Skills that he would have learned, too.</param>
    private AttributeSet AttributesIn(List<GearProgress> gear, AttributeSet? further, params List<SkillLevelEntity> lessons) =>
        new AttributeSet().Add(withoutGear).Add(further ?? new())
            .Add(EquipManager.Instance.Growth.OfWorn(gear, [.. LearnedSkills, .. lessons])).Settled();

    /// <summary>
    /// Leaves off what would weaken him, one piece for a slot: a finer one that nobody has strengthened, or one that breaks a suit, may be
    /// worth less than the one he wears. None when he is strongest as he is.
    /// </summary>
    private List<EquipInfo> WithoutLosses(List<EquipInfo> pieces, bool isStrengthened)
    {
        var power = PowerWith(pieces, isStrengthened);
        while (pieces.Count > 0)
        {
            var (fewer, gain) = pieces.Select(piece => pieces.FindAll(other => other != piece))
                .Select(rest => (Pieces: rest, Power: PowerWith(rest, isStrengthened))).MaxBy(choice => choice.Power);
            if (gain < power)
                break;
            (pieces, power) = (fewer, gain);
        }
        return pieces;
    }

    /// <summary>Those of the pieces that he can carry together, the finest first.</summary>
    private List<EquipInfo> Carried(List<EquipInfo> pieces)
    {
        var (carried, room) = (new List<EquipInfo>(), disWeightNegative);
        foreach (var piece in pieces.OrderByDescending(piece => piece.config.Quality))
        {
            var heavier = piece.weight - (GetEquipInfoByPos(piece.config.Type)?.weight ?? 0);
            if (heavier > room)
                continue;
            room -= heavier;
            carried.Add(piece);
        }
        return carried;
    }

    /// <summary>What he would wear with these on, in the order of the slots.</summary>
    private IEnumerable<EquipInfo> Wearing(List<EquipInfo> better) =>
        Slots.Select(slot => better.Find(piece => piece.config.Type == slot) ?? GetEquipInfoByPos(slot)).OfType<EquipInfo>();
}
