namespace Sixways.Engine;

/// <summary>The ordered list of what one frame draws: later entries are on top.</summary>
public sealed class DrawList
{
    /// <summary>Less than anyone can see, in units. Hard edges fade over it.</summary>
    private static readonly Vector2 Hair = new(0.01f);

    private readonly List<Batch> batches = [];
    private readonly Stack<Batch> spare = [];
    private readonly Coverage coverage = new();
    private Vector2 toScreen;
    private Box? clip;
    private Vector2 soft;

    /// <summary>No quad may join a batch before this one, because meshes lie between.</summary>
    private int floor;

    /// <summary>Pixels of the window for one unit of the screen: the size to draw glyphs at.</summary>
    public float PixelScale { get; internal set; } = 1;

    /// <summary>Enlarges all that follows, around the middle of what the viewer sees. It is set before the clip.</summary>
    public float Zoom { get; set; } = 1;

    /// <summary>One for each draw call of quads and for each group of meshes.</summary>
    internal List<Batch> Batches => batches;

    /// <summary>The camera of the entries that are added; its position is the middle of the screen.</summary>
    internal Camera? Viewer
    {
        get;
        set
        {
            field = value;
            toScreen = Screen.Size / 2 - (value?.Transform.Position.AsVector2() ?? default);
            (clip, Zoom) = (null, 1);
        }
    }

    /// <summary>Cuts what follows to a box in units of the interface, fading over <paramref name="soft"/> units inside its edges.</summary>
    public void Clip(Box? box, Vector2 soft = default) =>
        (clip, this.soft) = (box?.Scaled(Zoom).Moved(toScreen), Vector2.Max(soft, Hair));

    /// <param name="body">
    /// Without its shadow. Only this part must lie on top of what came before, or the shadows of a list's cells would chain them together.
    /// </param>
    public void Add(Texture texture, in Quad whole, Box? body = null)
    {
        if (Zoom == 1)
            Lay(texture, whole, body);
        else
            Lay(texture, whole.Scaled(Zoom), body?.Scaled(Zoom));
    }

    /// <summary>Meshes that stand at one place, seen by the interface camera. The list is copied.</summary>
    public void Add(IReadOnlyList<Drawable> meshes)
    {
        if (meshes.Count == 0 || Viewer == null)
            return;
        var batch = AddScene(Viewer, BatchStyle.Meshes);
        for (var i = 0; i < meshes.Count; i++)
            batch.Meshes.Add(meshes[i]);
    }

    /// <summary>All that a camera sees apart from the interface.</summary>
    public void Add(Camera camera)
    {
        var batch = camera.Clear == Engine.Clear.Colour ? AddScene(camera, BatchStyle.Camera) : null;
        foreach (var drawable in Drawable.Active)
        {
            if (drawable.IsSeenBy(camera))
                (batch ??= AddScene(camera, BatchStyle.Camera)).Meshes.Add(drawable);
        }
    }

    internal void AddBlur(Camera camera) => AddScene(camera, BatchStyle.Blur);

    /// <summary>Whether both draw the same quads, of textures that have not changed meanwhile.</summary>
    internal bool LooksLike(DrawList other)
    {
        if (batches.Count != other.batches.Count)
            return false;
        for (var i = 0; i < batches.Count; i++)
        {
            var (own, others) = (batches[i], other.batches[i]);
            if (own.Key.Texture is not { IsUpToDate: true } || own.Key != others.Key || !own.Vertices.SequenceEqual(others.Vertices))
                return false;
        }
        return true;
    }

    /// <summary>Whether anything of what a camera sees lies open.</summary>
    internal bool Shows(Camera camera) => batches.Exists(batch => batch.Camera == camera && batch.Key.Style == BatchStyle.Camera);

    /// <summary>Whether a picture must still be read before the frame can be drawn. All that are missing begin to be read.</summary>
    internal bool AwaitsPictures()
    {
        var awaits = false;
        foreach (var batch in batches)
            awaits |= batch.Key.Texture is { IsReady: false };
        return awaits;
    }

    internal void Clear()
    {
        foreach (var batch in batches)
        {
            batch.Clear();
            spare.Push(batch);
        }
        batches.Clear();
        coverage.Clear();
        floor = 0;
    }

    private void Lay(Texture texture, in Quad whole, Box? body)
    {
        var room = clip?.Intersect(Screen.Whole) ?? Screen.Whole;
        // Cutting here is much cheaper than in a shader, and one quad that reaches beyond the window slows down all that are drawn with it.
        var quad = whole.IsUpright && !whole.Round ? whole.Cropped(room.Moved(-toScreen)) : whole;
        var bounds = quad.Bounds.Moved(toScreen);
        var shown = bounds.Intersect(room);
        if (shown.IsEmpty || !(quad.Top.A > 0 || quad.Bottom.A > 0))
            return;
        var cut = clip is { } box && !box.Grown(2 * Hair - soft).Contains(bounds);
        var style = cut || quad.Grey || quad.Round ? BatchStyle.Effects
            : texture.Opaque && !quad.Additive && quad.Top.A >= 1 && quad.Bottom.A >= 1 ? BatchStyle.Solid
            : BatchStyle.Plain;
        if (style == BatchStyle.Solid && bounds.Grown(Hair).Contains(Screen.Whole) && quad.IsUpright)
            Clear();
        if (body?.Moved(toScreen).Intersect(shown) is { IsEmpty: false } solid)
            shown = solid;
        BatchFor(new(texture, style, cut ? clip : null, cut ? soft : default), shown).Add(quad, toScreen);
    }

    /// <summary>A quad joins the first batch of its kind that is not below anything it overlaps.</summary>
    private Batch BatchFor(BatchKey key, Box shown)
    {
        var cells = Coverage.CellsOf(shown);
        var index = Math.Max(floor, coverage.Highest(cells));
        while (index < batches.Count && !batches[index].Key.Equals(key))
            index++;
        coverage.Mark(cells, index);
        return index < batches.Count ? batches[index] : Open(key);
    }

    private Batch AddScene(Camera camera, BatchStyle style)
    {
        var batch = Open(new(null, style, clip, default));
        (batch.Camera, batch.Zoom) = (camera, Zoom);
        floor = batches.Count;
        return batch;
    }

    private Batch Open(BatchKey key)
    {
        var batch = spare.TryPop(out var used) ? used : new();
        batch.Key = key;
        batches.Add(batch);
        return batch;
    }
}
