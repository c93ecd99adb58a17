namespace Sixways.Game.Battle;

/// <summary>How a skill comes to be used.</summary>
public enum SkillAttackType { NORMAL, PASSIVITY, TALENTSKILL, INITIATIVE, SUPERSKILL }

/// <summary>From how far a skill strikes.</summary>
public enum SkillDisType { NONE, NEARCOMBAT, LONGCOMBAT }

/// <summary>What a skill's damage is made of.</summary>
public enum SkillType { PHYSICAL = 1, MAGIC, SACRED }

/// <summary>What a hero's damage is made of.</summary>
public enum HeroDamageType { None, PHYSICAL, MAGIC, PHYSICAL_MAGIC }
