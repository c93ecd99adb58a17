using Raylib_cs;

namespace Sixways.Engine.Battle;

/// <summary>How the next drawing is combined with the picture: depths, blending and culling.</summary>
internal static class RenderState
{
    /// <summary>By depth, without blending.</summary>
    public static void Solid()
    {
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
        Rlgl.EnableBackfaceCulling();
    }

    /// <summary>With depths, and blended with the picture.</summary>
    public static void Veiling()
    {
        Solid();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
    }

    /// <summary>Over everything, without blending.</summary>
    public static void Covering()
    {
        Over();
        Rlgl.DisableColorBlend();
    }

    /// <summary>Blended, and hidden by the solid things that stand before it.</summary>
    public static void Among()
    {
        Over();
        Rlgl.EnableDepthTest();
    }

    /// <summary>Blended over everything. Colours are premultiplied: colour without cover is added, as glow.</summary>
    public static void Over()
    {
        Rlgl.DisableDepthTest();
        Rlgl.DisableDepthMask();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.DisableBackfaceCulling();
    }

    /// <summary>Leaves the graphics card as the interface expects it.</summary>
    public static void End()
    {
        Rlgl.DisableShader();
        Over();
        Rlgl.EnableDepthMask();
    }
}
