using Raylib_cs;
using Sixways.Engine.Battle;

namespace Sixways.Engine.Portraits;

/// <summary>A corner as the graphics card reads it: 20 bytes.</summary>
internal readonly record struct PaintedCorner(Vector2 Place, Vector2 Uv, uint Paint);

/// <summary>A person as it stands in this frame: quads in the order in which they cover each other.</summary>
internal readonly record struct PaintedPerson(
    uint Picture, ArraySegment<PaintedCorner> Corners, Matrix4x4 Placement, Vector4 Tint, float Height)
{
    /// <inheritdoc cref="Figure.Flash"/>
    public Vector3 Flash { get; init; }

    /// <inheritdoc cref="Figure.Dims"/>
    public bool Dims { get; init; }

    /// <inheritdoc cref="Model.Contour"/>
    public Vector4 Contour { get; init; }

    /// <summary>Whether effects are weaker on it, so that it stays visible.</summary>
    public bool IsStray { get; init; }

    /// <inheritdoc cref="Model.StandsOut"/>
    public bool StandsOut { get; init; }

    /// <summary>Only on a battle's map.</summary>
    public Cutout? Cutout { get; init; }
}

/// <summary>Draws painted persons, each in one call.</summary>
internal sealed unsafe class PortraitPainter
{
    private const int MostCorners = 16384;
    private const uint PlaceSlot = 0, UvSlot = 1, PaintSlot = 3;

    private readonly ShaderProgram shader = new("portrait.vs", "portrait.fs"), smallShader = new("portrait.vs", "portrait.fs", "SMALL");
    private readonly uint layout = Rlgl.LoadVertexArray(), buffer;

    public PortraitPainter()
    {
        Rlgl.EnableVertexArray(layout);
        buffer = Rlgl.LoadVertexBuffer(null, MostCorners * sizeof(PaintedCorner), true);
        Rlgl.SetVertexAttribute(PlaceSlot, 2, Rlgl.FLOAT, false, sizeof(PaintedCorner), 0);
        Rlgl.SetVertexAttribute(UvSlot, 2, Rlgl.FLOAT, false, sizeof(PaintedCorner), sizeof(Vector2));
        Rlgl.SetVertexAttribute(PaintSlot, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(PaintedCorner), 2 * sizeof(Vector2));
        foreach (var slot in (uint[])[PlaceSlot, UvSlot, PaintSlot])
            Rlgl.EnableVertexAttribute(slot);
        int[] triangles = [0, 1, 2, 0, 2, 3];
        var order = new ushort[MostCorners / 4 * triangles.Length];
        for (var i = 0; i < order.Length; i++)
            order[i] = (ushort)(i / triangles.Length * 4 + triangles[i % triangles.Length]);
        fixed (ushort* first = order)
            Rlgl.LoadVertexBufferElement(first, order.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    public void Draw(List<PaintedPerson> persons, in StageView view)
    {
        if (persons.Count == 0)
            return;
        RenderState.Over();
        foreach (var person in persons)
            Draw(person, shader.Use().Set("view", person.Placement * view.Matrix).Set("tint", person.Tint));
    }

    /// <summary>Draws a person on a field, in its own colours.</summary>
    public void Draw(in PaintedPerson person, Matrix4x4 placement)
    {
        RenderState.Over();
        Draw(person, smallShader.Use().Set("view", placement));
    }

    private void Draw(in PaintedPerson person, ShaderProgram shader)
    {
        var count = Math.Min(person.Corners.Count, MostCorners);
        shader.Reads("picture", 1, person.Picture);
        Rlgl.EnableVertexArray(layout);
        fixed (PaintedCorner* first = person.Corners.AsSpan())
            Rlgl.UpdateVertexBuffer(buffer, first, count * sizeof(PaintedCorner), 0);
        Rlgl.DrawVertexArrayElements(0, count / 4 * 6, null);
        Rlgl.DisableVertexArray();
    }
}
