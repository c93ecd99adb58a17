using Raylib_cs;

namespace Sixways.Engine.Battle;

/// <summary>Where the stage draws: a buffer, the part of it that the view fills, and the part that may be touched.</summary>
internal readonly record struct StageTarget(uint Buffer, Pixels Area, Pixels Clip)
{
    public void Begin(Pixels part)
    {
        Rlgl.EnableFramebuffer(Buffer);
        Rlgl.Viewport(part.X, part.Y, part.Width, part.Height);
    }
}
