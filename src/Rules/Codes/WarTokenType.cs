namespace Sixways.Rules;

/// <summary>The free and the paid edition of a war token.</summary>
public enum WarTokenType
{
    Normal = 0,
    Luxury = 1,
}
