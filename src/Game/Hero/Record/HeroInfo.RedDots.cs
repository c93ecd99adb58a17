using static BaseEntity.Types;

namespace Sixways.Game.Hero;

// What can be done for the hero right now.
public sealed partial class HeroInfo
{
    /// <summary>All runes of the present step are inlaid, so the hero can break through.</summary>
    public bool IsStepFull => heraldrys.Count >= HeroGrowth.RuneSlots;

    /// <summary>The slots of the present step that have no rune yet.</summary>
    public List<int> EmptySlots => RuneInlay.Slots.FindAll(slot => GetHeraldrys(slot) < 1);

    private static KnapsackManager Bag => KnapsackManager.Instance;

    /// <summary>The talents of the grades that the hero has passed.</summary>
    public IEnumerable<TalentStudy> OpenTalents => Enumerable.Range(0, Math.Max(0, grade)).SelectMany(GetTalents);

    /// <summary>A grade, a star, a fate, or what an artifact or a potential gives.</summary>
    private bool HasRareStep => (IsStepFull && IsRedGrade()) || (starStep >= maxStarStep && isRedStar()) || IsRedFate()
        || IsEquipDevourNextLevel()
        || (GotoFucManager.Instance.IsLevelFull(WndType.Artifact) && (isRedArtifact() || IsShowRed()));

    /// <summary>Gear comes last, since looking through the bag for it takes longest.</summary>
    public bool IsRed() => HeroUpgrade() || isRedStar() || IsRedGrade() || HasRareStep || isRedEquip();

    /// <summary>More than the small steps that wait after every fight: a rare one, or gear for a slot that stands empty.</summary>
    public bool HasLargeStep => HasRareStep || BetterGear.Exists(piece => GetEquipInfoByPos(piece.config.Type) == null);

    public bool CanSetRunes => GotoFucManager.Instance.IsLevelFull(WndType.Rune) && (IsStepFull || GetInlays().Count > 0);

    /// <summary>Levels, runes or gear, which only ask to be taken. Coins and fragments are saved for something.</summary>
    public bool HasPlainStep => HeroUpgrade() || CanSetRunes || GearAtHand != null;

    public bool HeroUpgrade() =>
        level < PlayerInfo.Instance.Level && Heroes.GetHeroLevelCostByLevel(level + 1) is { } cost && Bag.IsCostEnough(cost, false);

    /// <summary>A star whose steps are all filled costs nothing more.</summary>
    public bool isRedStar() => GotoFucManager.Instance.IsLevelFull(WndType.HeroUpStar) && starLevel < maxStarLevel
        && (starStep >= maxStarStep || Bag.GetItemNum(config.DebrisId) >= GetStarConfig()?.CostDebrisCount);

    public bool isRedEquip() => CanWearBetter || Worn.Any(piece => piece.isEquipForging);

    public bool IsEquipDevourNextLevel() => Worn.Any(EquipManager.Instance.CanDevourNextLevel);

    /// <summary>A better artifact lies idle; for a hero without one, any.</summary>
    public bool isRedArtifact() => ArtifactManager.Instance.GetArtifactHasBetter(heroId);

    /// <summary>Something can be done for the worn artifact.</summary>
    public bool IsShowRed() => mArtifactInfo?.IsArtifactShowRed() == true;

    public bool IsRedGrade() => GotoFucManager.Instance.IsLevelFull(WndType.Talent)
        && (IsStepFull || GetInlays().Count > 0 || OpenTalents.Any(talent => talent.IsRed));

    /// <summary>
    /// The talent to learn next: what can be paid for, and of that what leads to an awakening or else counts on the road, the lowest grade
    /// first. One that is ready to awaken stands where its last level was learned.
    /// </summary>
    public TalentStudy? NextTalent => NextOf(OpenTalents);

    /// <inheritdoc cref="NextTalent"/>
    public TalentStudy? NextOf(IEnumerable<TalentStudy> talents)
    {
        var great = SkillToAwaken;
        return talents.Where(static talent => talent.IsRed || talent.IsMaybeUp)
            .OrderByDescending(talent => (talent.IsRed, talent.SkillId == great, talent.HelpsOnTheRoad))
            .ThenByDescending(static talent => talent.CanAwaken ? talent.Grade : -1).FirstOrDefault();
    }

    /// <summary>A talent with those of its levels that come next, or with its last ones; null when his grades teach none.</summary>
    public TalentStudy? StudyOf(int skillId)
    {
        var studies = Heroes.GetGradeLadder(heroId).Select(static step => step.Grade).Distinct().SelectMany(GetTalents)
            .Where(talent => talent.SkillId == skillId).ToList();
        return studies.Find(static talent => talent.Next != null) ?? studies.LastOrDefault();
    }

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

    /// <summary>What can be opened in the bag and may hold a rune for an empty slot.</summary>
    public ItemEntity? GetUnopenedRunes() =>
        Bag.GetUnopened([.. GetCurrGradeHeraldry().Where((_, slot) => GetHeraldrys(slot + 1) < 1)]).FirstOrDefault();

    /// <summary>The empty slots of the present step that the bag can fill together.</summary>
    public List<RuneInlay> GetInlays() =>
        Heroes.GetHeroGradeConfigByHeroId(heroId, grade, gradeStep) is { } step ? RuneInlay.AtHand(step, EmptySlots, []) : [];
}
