namespace Sixways.Game.Player;

/// <summary>Whose experience is meant.</summary>
public enum PlayerLevelType
{
    PlayerExp = 1,
    MainHeroExp = 2,
}
