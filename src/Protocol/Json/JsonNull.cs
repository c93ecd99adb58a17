namespace Sixways.Protocol;

/// <summary>The one value that stands for every missing member.</summary>
public sealed class JsonNull : JsonValue
{
    private static readonly JsonNull Instance = new();

    private JsonNull() : base(JsonKind.Absent, 0)
    {
    }

    public static JsonNull GetInstance() => Instance;
}
