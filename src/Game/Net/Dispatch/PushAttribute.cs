namespace Sixways.Game.Net;

/// <summary>
/// Marks a method as the handler of some numbers. The method is static or belongs to a class with a static <c>Instance</c>,
/// may be private, and takes the <see cref="JsonValue"/> or nothing.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public abstract class NetHandlerAttribute(int[] numbers) : MarkAttribute
{
    public IReadOnlyList<int> Numbers => numbers;

    /// <summary>When set, the method is given this member, such as "data", and is not called when that is null.</summary>
    public string? Member { get; set; }
}

/// <summary>Hands the method every notify item with these codes of the <see cref="PushTable"/>, while a player is logged in.</summary>
public sealed class PushAttribute(params int[] codes) : NetHandlerAttribute(codes);

/// <summary>Hands the method every message of one of these types from the server's list of messages.</summary>
public sealed class SyncMessageAttribute(params SyncMessageType[] types) : NetHandlerAttribute([.. types.Select(type => (int)type)]);
