namespace Sixways.Engine.Battle;

/// <summary>Where the stage draws: the part of the window that the view fills, and the part that may be touched.</summary>
internal readonly record struct StageTarget(Pixels Area, Pixels Clip);
