namespace Sixways.Game.Battle;

/// <summary>The kinds of strays of whom the player has read, kept on this device. Nobody is introduced twice.</summary>
internal static class KnownStrays
{
    /// <summary>The numbers of their models, with a space before each.</summary>
    private static string Kinds
    {
        get => Preferences.Get(RoleRecord.Name("straysMet_"));
        set => Preferences.Set(RoleRecord.Name("straysMet_"), value);
    }

    public static bool Has(MonsterEntity stray) => Kinds.Split(' ').Contains($"{stray.ModelId}");

    public static void Add(MonsterEntity stray)
    {
        if (!Has(stray))
            Kinds += $" {stray.ModelId}";
    }
}
