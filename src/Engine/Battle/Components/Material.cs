namespace Sixways.Engine;

/// <summary>Named values that change how a renderer is drawn. Names that the engine does not know are kept and ignored.</summary>
public sealed class Material : IShared
{
    /// <summary>Multiplies the renderer's alpha.</summary>
    public const string Alpha = "_Alpha";

    /// <summary>1 at rest; towards 0 a figure flashes, as when it is hit.</summary>
    public const string RimPower = "_RimPower";

    /// <summary>The share of a ring or a sprite that is shown.</summary>
    public const string CutRate = "_CutRate";

    private static readonly PerApplication<Dictionary<string, Vector4>> Globals = new(() => []);

    private Dictionary<string, Vector4> values = new() { [Alpha] = Vector4.One, [RimPower] = Vector4.One, [CutRate] = Vector4.One };

    /// <summary>A name only: everything on the stage is drawn in one manner.</summary>
    public string Shader { get; set; } = "";

    /// <summary>The value that materials without one of their own answer with.</summary>
    public static void SetGlobal(string name, Vector4 value) => Globals.Value[name] = value;

    public void Set(string name, Vector4 value) => values[name] = value;

    public void Set(string name, float value) => Set(name, new Vector4(value));

    public Vector4 Get(string name) => values.TryGetValue(name, out var own) ? own : Globals.Value.GetValueOrDefault(name);

    public void CopyFrom(Material other) => (Shader, values) = (other.Shader, new(other.values));

    /// <summary>A value between 0 and 1; not-a-number is 0.</summary>
    internal float Share(string name) => Get(name).X is > 0 and var value ? MathF.Min(value, 1) : 0;
}
