namespace Sixways.Rules;

/// <summary>The rule for the length of a player's name, in which a wide letter counts twice.</summary>
public static class PlayerName
{
    public static bool HasFittingLength(string name, GameSettings settings) =>
        TypedText.Width(name) is > 0 and var length
        && length >= settings.playerNameMinLength && length <= settings.playerNameMaxLength;
}
