namespace Sixways.Rules;

/// <summary>Whether a draw is free.</summary>
public enum FreeType { NotFree, Free }

/// <summary>Whether a draw is paid for with the altar's scrolls, or with its currency.</summary>
public enum UseItemType { NoUse, Use }
