namespace Sixways.Game.Battle;

/// <summary>What starts a round. Only time does; a round with another condition is passed over.</summary>
public enum MapMonsterAppearType { TimeInterval = 1, MonsterNum }
