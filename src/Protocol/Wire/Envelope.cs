using System.Security.Cryptography;
using System.Text;

namespace Sixways.Protocol;

/// <summary>The signed wrapping of a command: who sends it, under which operation id, and its fields in "root".</summary>
public sealed class Envelope
{
    private readonly string rootText;

    private Envelope(JsonValue json, string rootText) => (Json, this.rootText) = (json, rootText);

    /// <summary>The whole envelope, for its other members: "mac", "lang", "channel", "versionCode".</summary>
    public JsonValue Json { get; }

    public JsonValue Root => Json[NetStatus.ROOT];

    public int Command { get; private init; }

    public string OpId => Json[NetStatus.OPID].GetString();

    /// <summary>The player's id; empty when the command names none.</summary>
    public string GpId => Json[NetStatus.GAME_PROFILE_ID].GetString();

    /// <summary>Adds the command number to the root, then signature, operation id and root to the sender's members.</summary>
    public static JsonValue Seal(JsonValue sender, int command, JsonValue root, string opId, string signKey)
    {
        root[NetStatus.CMD] = command;
        return sender.Add(NetStatus.ON_SIGN, Sign(root.ToJson(), signKey)).Add(NetStatus.OPID, opId).Add(NetStatus.ROOT, root);
    }

    /// <summary>Reads the unpacked text of a line; fails with a <see cref="FormatException"/> unless it holds a command number.</summary>
    public static Envelope Read(string text)
    {
        var ranges = new Dictionary<string, Range>();
        var json = new JsonParser(text) { MemberRanges = ranges }.Decode();
        return int.TryParse(json[NetStatus.ROOT][NetStatus.CMD].GetString(), out var command)
            ? new Envelope(json, text[ranges[NetStatus.ROOT]]) { Command = command }
            : throw new FormatException("The line holds no command.");
    }

    public static string Sign(string rootText, string signKey) =>
        Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes($"{rootText}&{signKey}")));

    /// <summary>Checks the signature over the root's text as it was received, not as we would write it.</summary>
    public bool IsSignedWith(string signKey) => CryptographicOperations.FixedTimeEquals(
        Encoding.UTF8.GetBytes(Sign(rootText, signKey)),
        Encoding.UTF8.GetBytes(Json[NetStatus.ON_SIGN].GetString()));
}
