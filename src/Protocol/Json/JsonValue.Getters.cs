using System.Globalization;
using System.Numerics;

namespace Sixways.Protocol;

// The typed getters convert between kinds, and fail when the value does not fit or is no number.
public partial class JsonValue
{
    private static readonly CultureInfo Invariant = CultureInfo.InvariantCulture;

    private double Floating => BitConverter.Int64BitsToDouble(bits);

    public bool IsNull() => Kind == JsonKind.Absent;

    public bool IsObject() => Kind == JsonKind.Object;

    public bool IsArray() => Kind == JsonKind.Array;

    public bool IsString() => Kind == JsonKind.Text;

    public bool IsInt() => Kind == JsonKind.Integer;

    public bool IsLong() => Kind == JsonKind.Integer;

    public bool IsFloat() => Kind == JsonKind.Single;

    public bool IsDouble() => Kind == JsonKind.Double;

    public bool IsNumber() => Kind is JsonKind.Integer or JsonKind.Unsigned or JsonKind.Single or JsonKind.Double;

    public int GetInt() => checked((int)GetLong());

    /// <summary>Fractions round to the nearest integer, halves to the even one.</summary>
    public long GetLong() => Kind switch
    {
        JsonKind.Absent or JsonKind.Integer or JsonKind.Boolean => bits,
        JsonKind.Unsigned => checked((long)GetULong()),
        JsonKind.Single or JsonKind.Double => Convert.ToInt64(Floating),
        JsonKind.Text => long.Parse(GetString(), Invariant),
        _ => throw WrongKind("a number"),
    };

    public ulong GetULong() => Kind switch
    {
        JsonKind.Unsigned => unchecked((ulong)bits),
        JsonKind.Single or JsonKind.Double => Convert.ToUInt64(Floating),
        JsonKind.Text => ulong.Parse(GetString(), Invariant),
        _ => checked((ulong)GetLong()),
    };

    public float GetFloat() => (float)GetDouble();

    public double GetDouble() => Kind switch
    {
        JsonKind.Single or JsonKind.Double => Floating,
        JsonKind.Unsigned => GetULong(),
        JsonKind.Text => double.Parse(GetString(), NumberStyles.Float, Invariant),
        _ => GetLong(),
    };

    /// <summary>False for a missing member; fails on anything else that is no boolean.</summary>
    public bool GetBoolean() => Kind == JsonKind.Boolean || this is JsonNull ? bits != 0 : throw WrongKind("a boolean");

    /// <summary>The text form: a text as it is stored, with its escapes; a number's digits; empty for a null value.</summary>
    public string GetString() => Kind switch
    {
        JsonKind.Absent => "",
        JsonKind.Text => (string)content!,
        JsonKind.Integer => bits.ToString(Invariant),
        JsonKind.Unsigned => GetULong().ToString(Invariant),
        // A peer reads "-0" as the integer 0, and would sign it so.
        JsonKind.Single or JsonKind.Double when Floating == 0 => "0",
        JsonKind.Single => GetFloat().ToString("G7", Invariant),
        JsonKind.Double => Floating.ToString("G15", Invariant),
        JsonKind.Boolean => bits != 0 ? "True" : "False",
        _ => ToJson(),
    };

    /// <summary>The text without its escapes, fit to be shown: names, chat lines, notices.</summary>
    public string GetText() => JsonUtility.UnEscapeJavascriptString(GetString());

    /// <summary>Reads a text such as "(1, 2.5, 3)".</summary>
    public Vector3 GetVector3() => GetString().Replace("(", "").Replace(")", "").Split(',') is [var x, var y, var z, ..]
        ? new Vector3(float.Parse(x, Invariant), float.Parse(y, Invariant), float.Parse(z, Invariant))
        : throw WrongKind("a vector");

    public override string ToString() => GetString();
}
