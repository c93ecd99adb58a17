namespace Sixways.Engine;

/// <summary>The names and numbers of the layers by which cameras and queries choose objects.</summary>
public static class Layers
{
    public const string Default = "Default";
    public const string Hide = "HideLayer";
    public const string UI = "UI";

    private static readonly string[] ByNumber =
    [
        Default, Hide, UI, "UI3D", "UIHero", "HeroView", "Hero", "AssistTower", "Monster", "TowerBottom", "Homeland", "MapGround",
        "SkillEffect", "Hid",
    ];

    public static IReadOnlyList<string> Names => ByNumber;

    /// <summary>-1 for a name that is no layer's.</summary>
    public static int NumberOf(string name) => Array.IndexOf(ByNumber, name);
}
