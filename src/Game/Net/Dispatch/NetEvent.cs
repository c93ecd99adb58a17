namespace Sixways.Game.Net;

/// <summary>The network's messages on the dispatcher.</summary>
public static class NetEvent
{
    /// <summary>Fired for every reply of the persistent connection, with the command's number and the reply.</summary>
    public const string RESPONSE_EVENT = "RESPONSE_EVENT";
}
