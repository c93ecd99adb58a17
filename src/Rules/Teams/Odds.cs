namespace Sixways.Rules;

/// <summary>How a fight will probably end: mostly won, as likely as not, or mostly lost.</summary>
public enum Odds { Good, Even, Poor }
