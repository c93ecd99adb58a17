namespace Sixways.Game.Items;

/// <summary>From where the tips of a piece of gear were opened, which decides their buttons.</summary>
public enum OpenType { None, KnapsackOpen, HeroOpen, SeeOpen }
