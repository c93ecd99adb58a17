/*
 * Turns the XML of a clip into a Clip whose keys and events are sorted by time, as playback needs
 * them. Read runs first and looks only at the element itself; Check runs later, against the
 * finished tree. Neither throws for a malformed value or an unknown target: Read catches the
 * FormatException and reports it to the scope, and Check reports to the player's piece.
 */
using System.Xml.Linq;

namespace Sixways.Engine;

/// <summary>Reads the "clip" element of a template with its "track" and "event" elements.</summary>
internal static class ClipReader
{
    /// <summary>Paths and methods are checked by <see cref="Check"/>, once the whole tree is known.</summary>
    public static Clip Read(XElement element, Scope scope)
    {
        var name = Text(element, "name");
        try
        {
            if (element.Elements().FirstOrDefault(child => child.Name.LocalName is not ("track" or "event")) is { } stranger)
                throw new FormatException($"<{stranger.Name}> is neither track nor event");
            // The array makes faults in tracks surface inside this try, and lets the tracks be
            // used again for the length.
            var tracks = element.Elements("track").Select(ReadTrack).ToArray();
            // Without a given length the latest key decides: tracks ending at 0.4 and 1.2 give
            // 1.2, and no tracks give 0. The length must be known before the events, where "end"
            // stands for it.
            var length = Values.Read<float?>(Text(element, "length")) ?? tracks.Select(track => track.Keys[^1].At).DefaultIfEmpty().Max();
            var events = element.Elements("event")
                .Select(e => new ClipEvent(Text(e, "at") == "end" ? length : Values.Read<float>(Text(e, "at")), Text(e, "call")));
            // The player walks the events by index and stops at the first that is not due, so they
            // must be in order of time.
            return new(name, length, tracks, [.. events.OrderBy(e => e.At)], Values.Read<bool?>(Text(element, "loop")) ?? false);
        }
        catch (FormatException fault)
        {
            scope.Fault(element, $"clip '{name}': {fault.Message}");
            // A faulty clip stays available under its name, but empty and with length 0.
            return new(name, 0, [], []);
        }
    }

    public static void Check(Clip clip, Piece player)
    {
        foreach (var track in clip.Tracks)
        {
            // While playing, a track with a missing target or property is passed over silently, so
            // this is where the mistake gets reported.
            if (player.Node.Find(track.Path) is not { } target)
                player.Fault($"clip '{clip.Name}': there is no part '{track.Path}'");
            else if (track.Property is not ("at" or "turn" or "scale" or "active")
                && target.Pieces.TrueForAll(piece => Members.SlotOf(piece.Type, track.Property) == null))
                player.Fault($"clip '{clip.Name}': {target.Name} has no '{track.Property}'");
        }
        var listeners = player.Node.Upwards.SelectMany(node => node.Pieces).ToList();
        foreach (var unheard in clip.Events.Where(e => listeners.TrueForAll(piece => NamedCall.Find(piece.Type, e.Call, []) == null)))
            player.Fault($"clip '{clip.Name}': no component here or above has a method that fits '{unheard.Call}'");
    }

    /// <summary>Keys are written "seconds: value; seconds: value".</summary>
    private static ClipTrack ReadTrack(XElement element)
    {
        var property = Text(element, "set");
        // "0: 1; .5: 0" gives two keys. Sorting matters because ClipTrack looks for the first key
        // later than the current time.
        var keys = Text(element, "keys").Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(key => key.Split(':', StringSplitOptions.TrimEntries) is [var at, var value]
                ? (At: Values.Read<float>(at), Value: ReadValue(property, value))
                : throw new FormatException($"the key '{key}' is not 'seconds: value'"))
            .OrderBy(key => key.At).ToArray();
        // At least one key is required, since both the length above and playback index into the
        // array unchecked.
        return keys is []
            ? throw new FormatException("a track has no keys")
            : new(Text(element, "path"), property, keys, Values.Read<bool?>(Text(element, "smooth")) ?? false);
    }

    /// <summary>
    /// All kinds of value share a Vector4. A turn of "90" becomes (0, 0, 90, 0), a rotation about
    /// z. Plain numbers are padded with zeros because the constructor needs four: "2,3" becomes (2,
    /// 3, 0, 0).
    /// </summary>
    private static Vector4 ReadValue(string property, string text) => property.ToLowerInvariant() switch
    {
        "active" => new(Values.Read<bool>(text) ? 1 : 0),
        "scale" => new(Values.Scale(text), 0),
        "turn" when !text.Contains(',') => new(0, 0, Values.Read<float>(text), 0),
        "colour" or "tint" => Values.Read<Colour>(text).Vector,
        _ => new([.. Values.Read<float[]>(text), 0, 0, 0, 0]),
    };

    private static string Text(XElement element, string attribute) => (string?)element.Attribute(attribute) ?? "";
}
