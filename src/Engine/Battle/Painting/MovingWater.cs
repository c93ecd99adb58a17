using Raylib_cs;

namespace Sixways.Engine.Battle;

/// <summary>
/// A map is painted once; from that picture this makes the one that is shown, in which water moves. With software rendering, several frames
/// share this work, and meanwhile the last finished picture is shown.
/// </summary>
internal sealed class MovingWater(ScreenQuad quad)
{
    private const int Turns = 8, SwellShare = 2;

    /// <summary>How far the swells push, as a share of the picture's height, and the radians of their way in a second.</summary>
    private const float Across = 0.008f, Up = 0.005f, Pace = 1.5f, OtherPace = -1.2f;

    private readonly ShaderProgram findSwells = new("screen.vs", "swells.fs"), stir = new("screen.vs", "water.fs");
    private RenderTarget? swells, whole, next;
    private float seconds;
    private int turn;

    /// <summary>Finds the water in a picture, whose alpha tells it from land.</summary>
    public void Find(RenderTarget painted)
    {
        Forget();
        swells = new(painted.Width / SwellShare, painted.Height / SwellShare);
        swells.Begin();
        RenderState.Covering();
        findSwells.Use().Set("aspect", (float)painted.Width / painted.Height).Reads("colours", 1, painted.Colours);
        quad.Draw();
    }

    /// <summary>For a map without any.</summary>
    public void Forget()
    {
        foreach (var target in (RenderTarget?[])[swells, whole, next])
            target?.Dispose();
        (swells, whole, next, turn) = (null, null, null, 0);
    }

    /// <summary>The colours of a picture at this time.</summary>
    public uint Stir(RenderTarget picture, float now)
    {
        if (swells == null)
            return picture.Colours;
        var turns = whole != null && FrameSurface.IsSoftware && !Application.IsCaptured ? Turns : 1;
        turn = turns == 1 ? 0 : turn;
        next ??= new(picture.Width, picture.Height);
        if (turn == 0)
            seconds = now;
        next.GoOn();
        RenderState.Covering();
        Rlgl.EnableScissorTest();
        var (from, to) = (picture.Height * turn / turns, picture.Height * (turn + 1) / turns);
        Rlgl.Scissor(0, from, picture.Width, to - from);
        var ((sin, cos), (otherSin, otherCos)) = (MathF.SinCos(Pace * seconds), MathF.SinCos(OtherPace * seconds));
        stir.Use().Set("turn", new Vector4(cos, sin, otherCos, otherSin))
            .Set("reach", new Vector2(Across * picture.Height / picture.Width, Up));
        stir.Reads("picture", 1, picture.Colours).Reads("swells", 2, swells.Colours);
        quad.Draw();
        Rlgl.DisableScissorTest();
        turn = (turn + 1) % turns;
        if (turn == 0)
            (whole, next) = (next, whole);
        return whole!.Colours;
    }
}
