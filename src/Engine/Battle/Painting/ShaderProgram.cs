using Raylib_cs;

namespace Sixways.Engine.Battle;

/// <summary>A shader whose values are set by name, after Use.</summary>
internal sealed unsafe class ShaderProgram(string vertexFile, string fragmentFile, params string[] variants)
{
    private readonly Shader shader = Raylib.LoadShaderFromMemory(Source(vertexFile, variants), Source(fragmentFile, variants));
    private readonly Dictionary<string, int> places = [];

    public ShaderProgram Use()
    {
        Rlgl.EnableShader(shader.Id);
        return this;
    }

    /// <summary>Sets an int, a float or a vector, or a list of them.</summary>
    public ShaderProgram Set<T>(string name, params ReadOnlySpan<T> values) where T : unmanaged
    {
        var type = typeof(T) == typeof(int) ? ShaderUniformDataType.Int : ShaderUniformDataType.Float + sizeof(T) / sizeof(float) - 1;
        fixed (T* first = values)
            Raylib.SetShaderValueV(shader, PlaceOf(name), first, type, values.Length);
        return this;
    }

    public ShaderProgram Set(string name, Matrix4x4 value)
    {
        Raylib.SetShaderValueMatrix(shader, PlaceOf(name), Matrix4x4.Transpose(value));
        return this;
    }

    /// <summary>Lets the shader read a texture through a numbered slot; slot 0 is left to the interface.</summary>
    public ShaderProgram Reads(string name, int slot, uint texture)
    {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Rlgl.ActiveTextureSlot(0);
        return Set(name, slot);
    }

    private static string Source(string file, string[] variants) =>
        $"#version 330\n{string.Concat(variants.Select(variant => $"#define {variant}\n"))}{Read(file)}";

    /// <summary>A file may begin with lines "#include FILE".</summary>
    private static string Read(string file)
    {
        const string include = "#include ";
        using var reader = new StreamReader(typeof(ShaderProgram).Assembly.GetManifestResourceStream($"Battle/{file}")!);
        var (text, included) = (reader.ReadToEnd(), "");
        while (text.StartsWith(include))
        {
            var end = text.IndexOf('\n');
            included += Read(text[include.Length..end].Trim());
            text = text[(end + 1)..];
        }
        return included + text;
    }

    private int PlaceOf(string name) =>
        places.TryGetValue(name, out var place) ? place : places[name] = Raylib.GetShaderLocation(shader, name);
}
