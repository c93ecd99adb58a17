using System.Globalization;
using System.Text;

namespace Sixways.LocalServer;

/// <summary>
/// The fields of a command. A field that is missing, of the wrong kind or out of bounds refuses the command. No node of the peer's
/// is handed out, so nothing unchecked finds its way into a document.
/// </summary>
public sealed class Arguments(JsonValue fields)
{
    private const int LongestText = 4096;
    private const int LongestList = 4096;

    private static readonly UTF8Encoding StrictUtf8 = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    public bool Has(string name) => !fields.Get(name).IsNull();

    public long Long(string name) => Number(fields.Get(name));

    public int Int(string name, int least = int.MinValue, int most = int.MaxValue) => Bounded(fields.Get(name), least, most);

    public int IntOr(string name, int fallback) => Has(name) ? Int(name) : fallback;

    /// <summary>A finite number that may have a fraction.</summary>
    public double Real(string name) =>
        double.TryParse(Scalar(fields.Get(name)), NumberStyles.Float, CultureInfo.InvariantCulture, out var real) && double.IsFinite(real)
            ? real
            : throw new Refusal(Refused.BadArguments);

    /// <summary>A boolean, or a number that stands for one.</summary>
    public bool Flag(string name) => Scalar(fields.Get(name)) switch
    {
        "True" or "1" => true,
        "False" or "0" => false,
        _ => throw new Refusal(Refused.BadArguments),
    };

    /// <summary>How many or how often: at least 1.</summary>
    public int Count(string name, int most = 1_000_000) => Int(name, 1, most);

    /// <summary>The plain text, as it was typed.</summary>
    public string Text(string name) => Plain(fields.Get(name));

    /// <summary>What somebody says to others: it comes in Base64, and is handed out as one plain line.</summary>
    public string Line(string name)
    {
        try
        {
            return TypedText.OneLine(StrictUtf8.GetString(Convert.FromBase64String(Text(name))));
        }
        catch (Exception error) when (error is FormatException or ArgumentException)
        {
            throw new Refusal(Refused.BadArguments);
        }
    }

    public List<int> Ints(string name) => [.. Elements(name).Select(element => Bounded(element, int.MinValue, int.MaxValue))];

    public List<string> Texts(string name) => [.. Elements(name).Select(Plain)];

    public Arguments Object(string name) => Nested(fields.Get(name));

    public List<Arguments> Objects(string name) => [.. Elements(name).Select(Nested)];

    private IEnumerable<JsonValue> Elements(string name)
    {
        var array = fields.Get(name);
        Refusal.Unless(array.IsArray() && array.GetLength() <= LongestList, Refused.BadArguments);
        return array;
    }

    private static Arguments Nested(JsonValue json) => json.IsObject() ? new Arguments(json) : throw new Refusal(Refused.BadArguments);

    private static long Number(JsonValue json) =>
        long.TryParse(Scalar(json), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new Refusal(Refused.BadArguments);

    private static int Bounded(JsonValue json, int least, int most) =>
        Number(json) is var number && number >= least && number <= most ? (int)number : throw new Refusal(Refused.BadArguments);

    private static string Plain(JsonValue json)
    {
        try
        {
            return JsonUtility.UnEscapeJavascriptString(Scalar(json));
        }
        catch (FormatException)
        {
            throw new Refusal(Refused.BadArguments);
        }
    }

    private static string Scalar(JsonValue json)
    {
        Refusal.If(json.IsNull() || json.IsObject() || json.IsArray() || json.GetString().Length > LongestText, Refused.BadArguments);
        return json.GetString();
    }
}
