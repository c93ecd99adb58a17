namespace Sixways.Engine;

/// <summary>Marks components of the game that templates treat like controls: binds and handlers pass them on their way up.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class BuildingBlockAttribute : Attribute;
