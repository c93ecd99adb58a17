namespace Sixways.LocalServer;

/// <summary>The values of an item row's type.</summary>
public static class ItemKind
{
    public const int Equipment = 4;
    public const int Hero = 5;
    public const int Frame = 14;
    public const int Artifact = 15;
    public const int Currency = 99;
    public const int Points = 100;

    /// <summary>Whether items of this kind are things that lie in the bag by number.</summary>
    public static bool IsStacked(int kind) => kind is not (Equipment or Hero or Frame or Artifact or Points);
}
