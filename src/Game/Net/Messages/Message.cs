namespace Sixways.Game.Net;

public enum SocketIOMessageTypes
{
    Heartbeat = 2,
    Message = 3,
    JSONMessage = 4,
    Time = 5,
    Battle = 6,
    Error = 7,
    Noop = 8,
}

/// <summary>One line of the persistent connection, on its way out or in.</summary>
public abstract class Message(SocketIOMessageTypes type, string encoded)
{
    public SocketIOMessageTypes MessageType => type;

    /// <summary>The line's text before it is compressed.</summary>
    public string Encoded => encoded;

    public string OpId { get; protected init; } = "";

    /// <summary>Nothing else is sent until this message is answered.</summary>
    public bool IsBlock { get; init; }

    public bool IsZip { get; init; }

    public bool IsOpenMaskLayer { get; init; }

    public bool HasOpId() => OpId.Length > 0;

    /// <summary>What a log may say of the message: never its content, which holds passwords and tokens.</summary>
    public override string ToString() => $"{type}, {encoded.Length} characters";
}

public sealed class TextMessage(string text) : Message(SocketIOMessageTypes.Message, text);

public sealed class Heartbeat() : Message(SocketIOMessageTypes.Heartbeat, WireWords.Heartbeat);

/// <summary>The answer to a heartbeat.</summary>
public sealed class NoopMessage() : Message(SocketIOMessageTypes.Noop, WireWords.HeartbeatAnswer);

public sealed class BattleMessage(string line) : Message(SocketIOMessageTypes.Battle, line);

/// <summary>A line that could not be decoded; its text says why.</summary>
public sealed class ErrorMessage(string reason) : Message(SocketIOMessageTypes.Error, reason);

/// <summary>A bare number: how long the player has been online.</summary>
public sealed class TimeMessage(string text) : Message(SocketIOMessageTypes.Time, text)
{
    public long OnlineTime { get; } = long.TryParse(text, out var time) ? time : throw new FormatException("The line is no number.");
}

/// <summary>A command, a reply or a push. Its text is fixed when it is made, so what was signed is what is sent, however often.</summary>
public sealed class JSONMessage : Message
{
    public JSONMessage(JsonValue json) : this(json, json.ToJson())
    {
    }

    private JSONMessage(JsonValue json, string text) : base(SocketIOMessageTypes.JSONMessage, text)
    {
        JsonData = json;
        OpId = json[NetStatus.OPID].GetString();
    }

    public JsonValue JsonData { get; }

    public static JSONMessage Deserialize(string text) => new(JsonValue.Parse(text), text);
}
