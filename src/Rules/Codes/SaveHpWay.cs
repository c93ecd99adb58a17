namespace Sixways.Rules;

/// <summary>Whether a round's winner stays on the field with the health that is left.</summary>
public enum SaveHpWay
{
    SaveHp = 1,
    NotSaveHp = 2,
}
