namespace Sixways.Game.Battle;

/// <summary>The kinds of fighter. A tower base has a number too, but is never an agent.</summary>
public enum AgentType { HERO = 1, MONSTER, TOWERBOTTOM, MIAN_HERO, ASSIST_TOWER }
