namespace Sixways.Engine;

/// <summary>Plays the game with clicks and keys, for tests and the tour. Paths are those of <see cref="Interface.Find"/>.</summary>
public sealed class TestPlayer
{
    private const int DragFrames = 8;

    /// <summary>A press stays held for two frames, so its release may show only in the second.</summary>
    private const int ReleaseFrames = 2;

    private readonly Application app;

    internal TestPlayer(Application app) => this.app = app;

    /// <summary>A real touch at the middle of the object's box; fails when it is hidden, clipped, switched off or covered.</summary>
    public void Click(string path) => Click(Get(path));

    /// <inheritdoc cref="Click(string)"/>
    public void Click(SceneObject target) => Click(Reach(target));

    /// <summary>A touch at a point of the screen.</summary>
    public void Click(Vector2 point)
    {
        Press(point);
        Release();
    }

    public void Press(string path) => Press(Reach(Get(path)));

    public void Press(Vector2 point)
    {
        Pointer.Feed(point, isDown: true);
        app.Step();
    }

    /// <summary>Moves the pointer over several frames, held or not.</summary>
    public void MoveTo(Vector2 point)
    {
        var from = Pointer.Position;
        for (var frame = 1; frame <= DragFrames; frame++)
        {
            Pointer.Feed(Vector2.Lerp(from, point, (float)frame / DragFrames), Pointer.Held);
            app.Step();
        }
    }

    public void Release()
    {
        Pointer.Feed(Pointer.Position, isDown: false);
        for (var frame = 0; frame < ReleaseFrames && Pointer.Held; frame++)
            app.Step();
    }

    /// <summary>Lifts the finger without running a frame, for a moment inside of one: the frame's own input stage plays it.</summary>
    public void Lift() => Pointer.Feed(Pointer.Position, isDown: false);

    public void Drag(string from, string to) => Drag(Reach(Get(from)), PointOf(to));

    public void Drag(string from, Vector2 to) => Drag(Reach(Get(from)), to);

    public void Drag(Vector2 from, Vector2 to)
    {
        Press(from);
        MoveTo(to);
        Release();
    }

    /// <summary>Clicks the field and types over what it holds.</summary>
    public void Type(string path, string text)
    {
        Click(path);
        Keys.Feed(new(null, Key.A, Control: true));
        Keys.Feed(new(null, Key.Backspace));
        foreach (var letter in text.EnumerateRunes())
            Keys.Feed(new(letter.ToString()));
        app.Step();
    }

    public void Strike(Key key)
    {
        Keys.Feed(new(null, key));
        app.Step();
    }

    /// <summary>Turns the wheel over the object; negative notches go down a list.</summary>
    public void Wheel(string path, float notches)
    {
        Pointer.Feed(PointOf(path), Pointer.Held, notches);
        app.Step();
    }

    /// <summary>The point of the screen in the middle of the object's box or rectangle.</summary>
    public Vector2 PointOf(string path) => MiddleOf(Get(path));

    /// <summary>The text of the object's label, or of the first shown below it, without markup.</summary>
    public string Text(string path) =>
        (Shown(Get(path)).Below<Label>() ?? throw app.Failure($"'{path}' shows no label.")).Shown;

    /// <summary>All texts that the branch shows, in the order of the tree.</summary>
    public IReadOnlyList<string> Texts(string path) => [.. TextsOf(Get(path))];

    /// <summary>Whether any label that is switched on has this in its text.</summary>
    public bool Sees(string text) => SceneObject.Tops.SelectMany(TextsOf).Any(shown => shown.Contains(text, StringComparison.Ordinal));

    /// <summary>Saves the next frame as a PNG file; fails when the object is not shown in it.</summary>
    public void Picture(string path, string file)
    {
        Shown(Get(path));
        Picture(file);
    }

    public void Picture(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        File.WriteAllBytes(file, Look().Png());
    }

    /// <summary>Runs one frame and gives its picture, which lacks nothing.</summary>
    public Texture Look(float seconds = Application.UsualStep)
    {
        Texture? picture = null;
        while (!Application.Capture(taken => picture = taken))
            app.Step();
        app.Step(1, seconds);
        return picture!;
    }

    /// <summary>The picture that is in the window now.</summary>
    public Texture Window()
    {
        Raylib_cs.Rlgl.DisableFramebuffer();
        return new("window", Screen.Width, Screen.Height, GameWindow.ReadPicture());
    }

    private static IEnumerable<string> TextsOf(SceneObject branch) =>
        branch.All<Label>().Where(label => label.ActiveAndEnabled).Select(label => label.Shown).Where(text => text != "");

    private static Vector2 MiddleOf(SceneObject o)
    {
        var local = o.Get<HitBox>()?.Centre ?? new Vector3(o.Get<IRectangular>()?.LocalRect.Centre ?? default, 0);
        return Interface.ToScreen(o.Transform.ToWorld(local).AsVector2());
    }

    private SceneObject Get(string path) => Interface.Find(path) ?? throw app.Failure($"There is no '{path}'.");

    private SceneObject Shown(SceneObject o) => o.ActiveInTree ? o : throw app.Failure($"{o} is hidden.");

    /// <summary>Where to touch the object: its own box, else the first below it, else the one above that its clicks go to.</summary>
    private Vector2 Reach(SceneObject target)
    {
        Pointer.Forget();
        var box = Shown(target).Below<HitBox>() ?? target.Above<HitBox>() ?? throw app.Failure($"{target} has no box to touch.");
        if (!box.Enabled)
            throw app.Failure($"The touch of {box.Object} is switched off.");
        var point = MiddleOf(box.Object.IsWithin(target) ? box.Object : target);
        var top = Screen.Whole.Contains(point) ? Interface.At(point) : null;
        if (top == box.Object)
            return point;
        throw app.Failure(top == null ? $"{target} is clipped or off the screen." : $"{target} is clipped, or covered by {top}.");
    }
}
