namespace Sixways.Rules;

/// <summary>How often one command draws at an altar.</summary>
public enum DrawCountType
{
    None = 0,
    Once = 1,
    Ten = 10,
}
