namespace Sixways.Engine;

/// <summary>Where figures or a whole camera are drawn among the widgets: next to a widget or a panel, whose depth they follow.</summary>
/// <param name="Steps">Negative is below the anchor. From <see cref="WholePanel"/> on it is above the whole panel of a widget.</param>
public readonly record struct Place(Component Anchor, int Steps)
{
    public const int WholePanel = 10;

    public static Place Above(Component widgetOrPanel, int steps = 1) => new(widgetOrPanel, steps);

    public static Place Below(Component widgetOrPanel) => new(widgetOrPanel, -1);
}
