namespace Sixways.Game.Hero;

/// <summary>A rune for one slot of a hero's present step; slots count from 1.</summary>
public sealed record RuneInlay(int Slot, HeraldryEntity Rune);
