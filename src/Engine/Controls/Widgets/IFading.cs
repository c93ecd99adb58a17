namespace Sixways.Engine;

/// <summary>Has an alpha that multiplies everything below it.</summary>
internal interface IFading
{
    float Alpha { get; set; }

    /// <summary>The object's panel, else its widget or renderer; a widget is added when it has none of them.</summary>
    static IFading Of(SceneObject o) => o.Get<Panel>() ?? o.Get<IFading>() ?? o.Add<Widget>();
}
