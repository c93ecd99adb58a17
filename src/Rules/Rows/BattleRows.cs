namespace Sixways.Rules;

/// <summary>The codes of battle rows under their names.</summary>
public static class BattleRows
{
    extension(SkillLevelEntity skill)
    {
        public SkillDamageType Kind => (SkillDamageType)skill.SkillDamageType;

        /// <summary>Whoever it strikes walks his road anew, whatever a shield takes off the blow.</summary>
        public bool SendsBack => skill.Kind is SkillDamageType.TRANSFER_ALONE or SkillDamageType.TRANSFER_GROUP;

        public SkillTriggerCondition Trigger => (SkillTriggerCondition)skill.TriggerCondition;

        public SkillCampType Side => (SkillCampType)skill.CampType;

        public TalentType Talent => (TalentType)skill.TalentType;
    }

    extension(BuffEntity buff)
    {
        public BuffType Kind => (BuffType)buff.Type;

        public BuffOverlayType OverlayRule => (BuffOverlayType)buff.Overlay;

        public BuffTargetType Receivers => (BuffTargetType)buff.BuffTarget;

        public BuffSpeciesType Species => (BuffSpeciesType)buff.BuffSpeciesType;
    }
}
