namespace Sixways.Game.App;

/// <summary>The channel that a build is published through.</summary>
public enum PlatformType
{
    /// <summary>The game's own channel and accounts.</summary>
    Kolvar,
    Farsel,
    FarselYQ,
    Yyb,
    Terwald,
    Glimbrook,
    Mirk,
    FarselTW,
    GuoNei,
    FarselBT,
}
