namespace Sixways.Game.Hero;

/// <summary>The nearest thing that will change how a hero fights: what it is, how far away, and what it brings.</summary>
/// <param name="Skill">The talent that is to be awakened, or 0.</param>
/// <param name="Item">Of what fragments are missing, or 0.</param>
/// <param name="IsAtHand">Only a press is missing.</param>
/// <param name="Hint">All that it brings, and its price.</param>
public sealed record GreatStep(string Name, string Promise, int Skill = 0, int Item = 0, bool IsAtHand = false, string Hint = "");
