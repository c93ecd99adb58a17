using System.Text.RegularExpressions;

namespace Sixways.Game.Tests.Restless;

/// <summary>Something that a hand can reach, and where.</summary>
public sealed partial record Way(SceneObject Target, Vector2 Point)
{
    /// <summary>As <see cref="Interface.Find"/> takes it.</summary>
    public string Path => Target.Path.Replace("Interface/", "");

    /// <summary>
    /// Rows of a list are one thing, whatever they show. So are the icons of all items, which only explain themselves, and what stands in
    /// the bars of all screens.
    /// </summary>
    public string Kind { get; } =
        Target.Above<KnapsackItemCtr>() != null ? "an item"
        : Target.Above<TitleBar>() != null ? Target.Name
        : $"{Walk.Top?.Object.Name}: {Number().Replace(Target.Path, "#")}";

    [GeneratedRegex(@"\d+")]
    private static partial Regex Number();
}
