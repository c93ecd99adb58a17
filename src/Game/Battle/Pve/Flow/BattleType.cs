namespace Sixways.Game.Battle;

/// <summary>The kinds of battle; <see cref="Main"/> is none.</summary>
public enum BattleType
{
    Main,
    PveInstance,
    PveEndless,
    Purgatory,
    PvpArena,
    PvpMirror,
    PvpMagic,
    TrialStory,
    PveWorldBoss,
    PveHeroTrail,
    PveGuildInstance,
    PveRandomCheckpoint,
    PveWildBoss,
    PveChaosInstance,
    PveStarBattlefieldInstance,
}
