namespace Sixways.Rules;

/// <summary>What a level of the guild's research adds to, in percent.</summary>
public enum societyTechnologyProp
{
    accateCoin = 1,
    teamCopyCoin = 2,
    societyBattleCoin = 3,
    teamPvpCoin = 4,
    coinBattleCoin = 5,
    strongEnemyAttack = 6,
    worldBossAttack = 7,
    endlessAttack = 8,
}
