namespace Sixways.Engine;

/// <summary>Marks state of a running component that a copy must not take over; on a property write <c>[field: NotCopied]</c>.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NotCopiedAttribute : Attribute;
