namespace Sixways.Engine.Tests.Controls;

/// <summary>A test with an interface root and a hand on the pointer. Points are those of the interface: (0, 0) in the middle.</summary>
public abstract class ControlTest : EngineTest
{
    protected SceneObject Show(string xml)
    {
        var screen = Make(xml, Interface.EnsureRoot());
        App.Step();
        return screen;
    }

    protected static string? NameAt(float x, float y) => Interface.At(Interface.ToScreen(new(x, y)))?.Name;

    protected static Vector2 PlaceOf(SceneObject o) => Vector2.Round(o.Transform.LocalPosition.AsVector2() * 100) / 100;

    protected void Point(float x, float y, bool down, float wheel = 0)
    {
        Pointer.Feed(Interface.ToScreen(new(x, y)), down, wheel);
        App.Step(2);
    }

    protected void Tap(float x, float y)
    {
        Point(x, y, down: true);
        Point(x, y, down: false);
    }

    /// <summary>Presses and moves in even steps, two frames each; the pointer stays down.</summary>
    protected void Pull(Vector2 from, Vector2 to, int steps = 5)
    {
        for (var step = 0; step <= steps; step++)
        {
            var at = Vector2.Lerp(from, to, (float)step / steps);
            Point(at.X, at.Y, down: true);
        }
    }

    /// <summary>Drags, rests until no swing is left, lets go, and waits until all has settled.</summary>
    protected void Drag(Vector2 from, Vector2 to)
    {
        Pull(from, to);
        App.Step(30);
        Point(to.X, to.Y, down: false);
        App.Step(120);
    }

    /// <summary>The list that a frame would draw.</summary>
    protected static DrawList Paint(DrawList? list = null)
    {
        list ??= new DrawList { Viewer = Interface.Camera };
        list.Clear();
        InterfacePainter.Paint(list);
        return list;
    }
}
