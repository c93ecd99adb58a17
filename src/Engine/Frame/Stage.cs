namespace Sixways.Engine;

/// <summary>The parts of a frame, in their order.</summary>
public enum Stage
{
    Clock, FrameTimers, HandOff, Settling, Input, Physics, Frame, Routines, Timers, Motion, Late, Layout, Drawing, EndOfFrame, Departures,
}

/// <summary>Moves a component's <c>OnFrame</c> to another stage.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RunsInAttribute(Stage stage) : Attribute
{
    public Stage Stage => stage;
}

/// <summary>Marks a static method of the engine that is called in every frame, before the components of its stage.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class StageWorkAttribute(Stage stage, int order = 0) : Attribute
{
    public Stage Stage => stage;
    public int Order => order;
}
