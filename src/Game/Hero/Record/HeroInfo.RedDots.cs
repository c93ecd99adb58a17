using static BaseEntity.Types;

namespace Sixways.Game.Hero;

// What can be done for the hero right now.
public sealed partial class HeroInfo
{
    /// <summary>All runes of the present step are inlaid, so the hero can break through.</summary>
    public bool IsStepFull => heraldrys.Count >= HeroGrowth.RuneSlots;

    private static KnapsackManager Bag => KnapsackManager.Instance;

    /// <summary>The talents of the grades that the hero has passed.</summary>
    private IEnumerable<TalentStudy> OpenTalents => Enumerable.Range(0, Math.Max(0, grade)).SelectMany(GetTalents);

    public bool IsRed() => HeroUpgrade() || isRedStar() || isRedEquip() || IsRedGrade() || IsRedFate() || IsEquipDevourNextLevel()
        || (GotoFucManager.Instance.IsLevelFull(WndType.Artifact) && (isRedArtifact() || IsShowRed()));

    public bool HeroUpgrade() =>
        level < PlayerInfo.Instance.Level && Heroes.GetHeroLevelCostByLevel(level + 1) is { } cost && Bag.IsCostEnough(cost, false);

    /// <summary>A star whose steps are all filled costs nothing more.</summary>
    public bool isRedStar() => GotoFucManager.Instance.IsLevelFull(WndType.HeroUpStar) && starLevel < maxStarLevel
        && (starStep >= maxStarStep || Bag.GetItemNum(config.DebrisId) >= GetStarConfig()?.CostDebrisCount);

    public bool isRedEquip() => CanWearBetter || Worn.Any(piece => piece.isRed);

    public bool IsEquipDevourNextLevel() => Worn.Any(EquipManager.Instance.CanDevourNextLevel);

    /// <summary>A better artifact lies idle; for a hero without one, any.</summary>
    public bool isRedArtifact() => ArtifactManager.Instance.GetArtifactHasBetter(heroId);

    /// <summary>Something can be done for the worn artifact.</summary>
    public bool IsShowRed() => mArtifactInfo?.IsArtifactShowRed() == true;

    public bool IsRedGrade() => GotoFucManager.Instance.IsLevelFull(WndType.Talent)
        && (IsStepFull || GetInlays().Count > 0 || OpenTalents.Any(talent => talent.IsRed));

    public bool IsGradeMaybeUp() => OpenTalents.Any(talent => talent.IsMaybeUp);

    public bool GetRedStatus(int skillId, int unLockId, int grade) => new TalentStudy(this, skillId, unLockId, grade).IsRed;

    public bool GetMaybeUpStatus(int skillId, int unLockId, int grade) => new TalentStudy(this, skillId, unLockId, grade).IsMaybeUp;

    public bool IsRedFate() => Heroes.GetHeroFateConfigByHeroId(heroId).Values.Any(fate => fate.Condition.Count > 0 && CanActivate(fate));

    public bool CanActivate(HeroFateEntity fate) => !isFates(fate.FateId) && fate.Condition.All(Heroes.IsMet);

    /// <summary>The skill that passing a grade teaches; 0 for none.</summary>
    public int SkillTaughtBy(int ofGrade) => Heroes.GetHeroGradeConfigByHeroId(heroId, ofGrade, 0)?.UnlockSkillId ?? 0;

    /// <summary>The talents that passing a grade opens.</summary>
    public IEnumerable<TalentStudy> GetTalents(int ofGrade) => Heroes.GetHeroGradeConfigByHeroId(heroId, ofGrade, 0) is { } row
        ? row.TalentSkills.Select(skill => new TalentStudy(this, skill, row.UnlockSkillId, ofGrade))
            .Where(talent => talent.Levels.Count > 0)
        : [];

    /// <summary>The empty slots that the bag can fill together, each with a rune that it holds or one made of shards.</summary>
    public List<RuneInlay> GetInlays()
    {
        var (inlays, taken) = (new List<RuneInlay>(), new Dictionary<int, long>());
        foreach (var (index, runeId) in GetCurrGradeHeraldry().Index().Where(slot => GetHeraldrys(slot.Index + 1) < 1))
        {
            if (Heroes.GetHeraldryConfigById(runeId) is { } rune && (Take([new() { Type = runeId, Num = 1 }]) || Take(rune.CostInfo)))
                inlays.Add(new(index + 1, rune));
        }
        return inlays;

        bool Take(IList<CostInfo> costs)
        {
            if (costs.Count == 0 || costs.Any(cost => Bag.GetItemNum(cost.Type) < taken.GetValueOrDefault(cost.Type) + cost.Num))
                return false;
            foreach (var cost in costs)
                taken[cost.Type] = taken.GetValueOrDefault(cost.Type) + cost.Num;
            return true;
        }
    }
}
