namespace Sixways.Tour;

/// <summary>Marks <c>static void Name(TestGame game)</c>: a walk through a fresh game that saves pictures on its way.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class StopAttribute : Attribute;
