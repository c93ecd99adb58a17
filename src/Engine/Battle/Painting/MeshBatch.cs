/*
 * Gathers meshes in memory on pages, each of which has its own vertex array and buffers on the
 * graphics card. Callers Add meshes and fill in the returned vertices, then Upload, then Draw all
 * of it or single Pieces. Clear empties the pages but keeps their memory and buffers for the next
 * round, while Unload frees only the buffers.
 */
using Raylib_cs;

namespace Sixways.Engine.Battle;

/// <summary>Any number of small meshes gathered into a few large ones, so that each layer of the picture is a few draw calls.</summary>
internal sealed unsafe class MeshBatch
{
    /// <summary>
    /// Corners are 16-bit indices into their own page, which limits how many vertices a page can
    /// hold. A single mesh must fit on one page, as it is never split.
    /// </summary>
    public const int VertexLimit = ushort.MaxValue, CornerLimit = VertexLimit * 6;
    private const int SignedByte = 0x1400, TenBitsEach = 0x8D9F;
    private const uint PositionSlot = 0, NormalSlot = 2, ColourSlot = 3, SpotSlot = 4;

    private readonly List<Page> pages = [];

    /// <summary>
    /// Looking at the first page is enough, because PageWithRoom searches from the front and so
    /// fills it first after a Clear.
    /// </summary>
    public bool IsEmpty => pages.Count == 0 || pages[0].VertexCount == 0;

    public void Clear() => pages.ForEach(page => page.VertexCount = page.CornerCount = 0);

    /// <summary>Adds a mesh, whose vertices the caller then writes.</summary>
    public Span<PackedVertex> Add(int vertexCount, ReadOnlySpan<ushort> corners)
    {
        // Fill the returned span before the next Add: that may move the page to a larger array,
        // and later writes to the old span would be lost.
        var page = PageWithRoom(vertexCount, corners.Length);
        Grow(ref page.Vertices, page.VertexCount + vertexCount, VertexLimit);
        Grow(ref page.Corners, page.CornerCount + corners.Length, CornerLimit);
        var start = page.VertexCount;
        var into = page.Corners.AsSpan(page.CornerCount, corners.Length);
        // Corners count from the mesh's own first vertex, so they are shifted to its place on the
        // page: 0, 1, 2 become 300, 301, 302 if 300 vertices are there already.
        for (var i = 0; i < into.Length; i++)
            into[i] = (ushort)(corners[i] + start);
        page.CornerCount += corners.Length;
        page.VertexCount += vertexCount;
        return page.Vertices.AsSpan(start, vertexCount);
    }

    public void Upload()
    {
        foreach (var page in pages)
        {
            if (page.VertexCount == 0)
                continue;
            // Rooms are compared with array lengths, not with counts, so buffers are made anew
            // only after an array has grown or after Unload has set the rooms to 0.
            if (page.VertexRoom < page.Vertices.Length || page.CornerRoom < page.Corners.Length)
                Create(page);
            // The index buffer belongs to the bound vertex array, so each page needs its own.
            Rlgl.EnableVertexArray(page.Array);
            fixed (PackedVertex* vertices = page.Vertices)
                Rlgl.UpdateVertexBuffer(page.VertexBuffer, vertices, page.VertexCount * sizeof(PackedVertex), 0);
            fixed (ushort* corners = page.Corners)
                Rlgl.UpdateVertexBufferElements(page.CornerBuffer, corners, page.CornerCount * sizeof(ushort), 0);
        }
        Rlgl.DisableVertexArray();
    }

    /// <summary>Draws everything with the shader in use.</summary>
    public void Draw()
    {
        foreach (var page in pages)
        {
            if (page.VertexCount == 0)
                continue;
            Rlgl.EnableVertexArray(page.Array);
            Rlgl.DrawVertexArrayElements(0, page.CornerCount, null);
        }
        Rlgl.DisableVertexArray();
    }

    /// <summary>All meshes in pieces of at most so many corners, to be drawn over several frames.</summary>
    public List<(int Page, int From, int Count)> Pieces(int most)
    {
        // With 150,000 corners on a page and a most of 60,000, the pieces have 60,000, 60,000 and
        // 30,000. Keep most positive, or the loop never ends, and a multiple of three, or a
        // triangle is cut apart.
        List<(int, int, int)> pieces = [];
        for (var page = 0; page < pages.Count; page++)
        {
            for (var from = 0; from < pages[page].CornerCount; from += most)
                pieces.Add((page, from, Math.Min(most, pages[page].CornerCount - from)));
        }
        return pieces;
    }

    /// <inheritdoc cref="Draw()"/>
    public void Draw((int Page, int From, int Count) piece)
    {
        Rlgl.EnableVertexArray(pages[piece.Page].Array);
        // The offset counts corners, not bytes, and null means that they are read from the page's
        // own index buffer.
        Rlgl.DrawVertexArrayElements(piece.From, piece.Count, null);
        Rlgl.DisableVertexArray();
    }

    /// <summary>Frees the graphics card's copy; Upload makes a new one.</summary>
    public void Unload()
    {
        foreach (var page in pages)
            Unload(page);
    }

    private static void Grow<T>(ref T[] items, int needed, int limit)
    {
        // Doubling keeps copies rare: 100 items that need 120 become 200, but 40,000 vertices that
        // need 40,001 stop at the limit of 65,535.
        if (needed > items.Length)
            Array.Resize(ref items, Math.Min(Math.Max(needed, items.Length * 2), limit));
    }

    private static void Unload(Page page)
    {
        if (page.Array == 0)
            return;
        Rlgl.UnloadVertexBuffer(page.VertexBuffer);
        Rlgl.UnloadVertexBuffer(page.CornerBuffer);
        Rlgl.UnloadVertexArray(page.Array);
        // Zero marks a page without a copy, so a second Unload does nothing.
        page.Array = 0;
        (page.VertexRoom, page.CornerRoom) = (0, 0);
    }

    private Page PageWithRoom(int vertexCount, int cornerCount)
    {
        foreach (var page in pages)
        {
            if (page.VertexCount + vertexCount <= VertexLimit && page.CornerCount + cornerCount <= CornerLimit)
                return page;
        }
        pages.Add(new());
        return pages[^1];
    }

    private static void Create(Page page)
    {
        // This has to come before the rooms are set, since it resets them to 0.
        Unload(page);
        (page.VertexRoom, page.CornerRoom) = (page.Vertices.Length, page.Corners.Length);
        page.Array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(page.Array);
        page.VertexBuffer = Rlgl.LoadVertexBuffer(null, page.VertexRoom * sizeof(PackedVertex), true);
        // Each attribute is tied to the vertex buffer bound at this moment, so that buffer is
        // loaded first. The offsets follow the field order of PackedVertex: 0, 12, 16 and 20 of 24
        // bytes.
        Rlgl.SetVertexAttribute(PositionSlot, 3, Rlgl.FLOAT, false, sizeof(PackedVertex), 0);
        Rlgl.SetVertexAttribute(NormalSlot, 4, SignedByte, true, sizeof(PackedVertex), sizeof(Vector3));
        Rlgl.SetVertexAttribute(ColourSlot, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(PackedVertex), sizeof(Vector3) + sizeof(uint));
        Rlgl.SetVertexAttribute(SpotSlot, 4, TenBitsEach, true, sizeof(PackedVertex), sizeof(Vector3) + 2 * sizeof(uint));
        foreach (var slot in (uint[])[PositionSlot, NormalSlot, ColourSlot, SpotSlot])
            Rlgl.EnableVertexAttribute(slot);
        page.CornerBuffer = Rlgl.LoadVertexBufferElement(null, page.CornerRoom * sizeof(ushort), true);
    }

    private sealed class Page
    {
        /// <summary>
        /// Array lengths are the room in memory; only the first VertexCount and CornerCount items
        /// are in use.
        /// </summary>
        public PackedVertex[] Vertices = [];
        public ushort[] Corners = [];
        public int VertexCount, CornerCount;

        /// <summary>What the graphics card's copy has room for.</summary>
        public int VertexRoom, CornerRoom;
        public uint Array, VertexBuffer, CornerBuffer;
    }
}
