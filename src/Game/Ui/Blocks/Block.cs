namespace Sixways.Game.Ui;

/// <summary>
/// A building block of screens: it makes its own sprites and labels from its size and its properties, so that a template gives it a
/// box and nothing else of its look. Children that a template puts into it stand on top of these parts.
/// </summary>
[BuildingBlock]
public abstract class Block : Widget
{
    private const string PartTag = "Part";

    private readonly List<SceneObject> shownParts = [];
    private bool created;
    private bool composing;
    private int openChanges;
    private bool wasOver;

    /// <summary>What a short list has left over at the lower edge.</summary>
    private int spareRoom;
    private List<SceneObject> belowContent = [];

    /// <summary>It belongs to what the <see cref="IEnds"/> around it offers, and ends with that.</summary>
    public bool Ends
    {
        get;
        set
        {
            if (value && !field && created)
                Repeat(1, 1, LookAtTime);
            Set(ref field, value);
        }
    }

    /// <summary>The end of what it belongs to has come.</summary>
    public bool IsOver => Ends && Object.Above<IEnds>()?.IsOver() == true;

    /// <summary>A dialog stays in the middle, a page's window among its neighbours, and tabs stay under the hand.</summary>
    private bool KeepsUpperEdge =>
        Object.Above<UIComponent>() is not { isWithMask: true } || Object.Children.Any(child => child.Get<SubTabs>() != null);

    protected float Left => -Width / 2f;

    protected float Right => Width / 2f;

    protected float Top => Height / 2f;

    protected float Bottom => -Height / 2f;

    /// <summary>
    /// Ends a window where its content does. What stands below that moves up, all else keeps its distance from the title.
    /// </summary>
    /// <param name="used">How much of its height the content fills.</param>
    /// <param name="standIn">What stands in the middle of the content's place while there is none.</param>
    public void EndAt(Widget content, int used, SceneObject? standIn = null)
    {
        var room = Math.Max(0, content.Height - used);
        var change = room - spareRoom;
        // Once the window is shorter, what stands in the content's place can't be told from what stands below it.
        if (spareRoom == 0)
        {
            var contentEnd = content.Transform.LocalPosition.Y - content.Height / 2f;
            belowContent = [.. Object.Children.Where(child => child != content.Object && child.Transform.LocalPosition.Y < contentEnd)];
        }
        foreach (var child in Object.Children)
            child.Transform.LocalPosition += new Vector3(0, (belowContent.Contains(child) ? change : -change) / 2f, 0);
        standIn?.Transform.LocalPosition = standIn.Transform.LocalPosition with { Y = content.Transform.LocalPosition.Y + room / 2f };
        spareRoom = room;
        Height -= change;
        if (KeepsUpperEdge)
            Transform.LocalPosition += new Vector3(0, change / 2f, 0);
    }

    /// <summary>Sets the visible parts of a column below one another, and ends the window around it below the last.</summary>
    /// <param name="gap">Between two parts; less where the column is full.</param>
    public void EndBelow(Widget column, int gap)
    {
        List<Widget> parts = [.. column.Object.Children.Where(child => child.Active).Select(child => child.Get<Widget>()!)];
        var room = column.Height - parts.Sum(part => part.Height);
        gap = Math.Clamp(room / Math.Max(1, parts.Count - 1), 0, gap);
        var used = 0;
        foreach (var part in parts)
        {
            var top = column.LocalRect.Top - used;
            part.Transform.LocalPosition = part.Transform.LocalPosition with { Y = top - part.LocalRect.Top };
            used += part.Height + gap;
        }
        EndAt(column, Math.Max(0, used - gap));
    }

    /// <summary>Names the parts from the back to the front, counted from the block's middle. What it leaves out is hidden.</summary>
    protected abstract void Compose();

    protected override void OnCreated()
    {
        base.OnCreated();
        created = true;
        Refresh();
        if (Ends)
            Repeat(1, 1, LookAtTime);
    }

    protected override void OnResized()
    {
        base.OnResized();
        Refresh();
    }

    /// <summary>The setter of a property that decides the look.</summary>
    protected void Set<T>(ref T property, T value)
    {
        if (EqualityComparer<T>.Default.Equals(property, value))
            return;
        property = value;
        Refresh();
    }

    /// <summary>For a <c>using</c> around several setters: the block is composed once, at its end.</summary>
    protected Changes Together()
    {
        openChanges++;
        return new(this);
    }

    protected void Refresh()
    {
        if (!created || composing || openChanges > 0 || !this.Alive())
            return;
        composing = true;
        shownParts.Clear();
        try
        {
            Compose();
        }
        finally
        {
            composing = false;
        }
        foreach (var child in Object.Children)
        {
            if (child.Tag == PartTag)
                child.Active = shownParts.Contains(child);
        }
    }

    /// <summary>The part of this name, made when it is first asked for. A copied block finds the parts that were copied with it.</summary>
    protected T Part<T>(string name, float x, float y, Action<T>? prepare = null) where T : Widget, new()
    {
        var part = Object.Child(name) is { Tag: PartTag } child ? child.Get<T>()! : NewPart(name, prepare);
        // A part that was left out while others were made may have come to lie behind them.
        if (shownParts is [.., var last] && part.Transform.Index < last.Transform.Index)
            part.Transform.Index = last.Transform.Index;
        part.Depth = Depth;
        part.Transform.LocalPosition = new(LocalRect.Centre + new Vector2(x, y), 0);
        shownParts.Add(part.Object);
        return part;
    }

    protected T Part<T>(string name, float x, float y, float width, float height) where T : Widget, new()
    {
        var part = Part<T>(name, x, y);
        part.Size = new(MathF.Round(width), MathF.Round(height));
        return part;
    }

    protected Sprite Draw(string name, string sprite, float x, float y, float width, float height, bool grey = false)
    {
        var part = Part<Sprite>(name, x, y, width, height);
        part.SpriteName = sprite;
        part.Grey = grey;
        return part;
    }

    protected Sprite DrawSquare(string name, string sprite, float x, float y, float side, bool grey = false) =>
        Draw(name, sprite, x, y, side, side, grey);

    /// <summary>A sprite that covers the whole block.</summary>
    protected Sprite Cover(string name, string sprite, bool grey = false) => Draw(name, sprite, 0, 0, Width, Height, grey);

    /// <summary>One line of text, in smaller letters where it would be wider than its room.</summary>
    protected Label Write(string name, string text, Lettering lettering, float x, float y, float room = float.MaxValue)
    {
        var label = Part<Label>(name, x, y, fresh =>
        {
            fresh.Style = lettering.Style;
            fresh.Pivot = lettering.Pivot;
        });
        label.Colour = lettering.Colour;
        label.FontSize = (int)MathF.Round(lettering.Size);
        label.Text = text;
        if (label.Width > room)
            label.FontSize = Math.Max(Lettering.LeastSize, (int)(label.FontSize * room / label.Width));
        return label;
    }

    /// <summary>Moves a part whose place depends on how wide a text came out.</summary>
    protected void MoveTo(Widget part, float x) =>
        part.Transform.LocalPosition = part.Transform.LocalPosition with { X = LocalRect.Centre.X + x };

    /// <summary>Lets the block take touches; a small one takes them beyond its edge.</summary>
    protected void TakeTouches()
    {
        const float LeastSide = 44;
        var box = Object.GetOrAdd<HitBox>();
        box.Centre = new(LocalRect.Centre, 0);
        box.Size = new(Vector2.Max(Size, new(LeastSide)), 0);
    }

    private void LookAtTime()
    {
        if (wasOver == IsOver)
            return;
        wasOver = IsOver;
        Refresh();
    }

    private T NewPart<T>(string name, Action<T>? prepare) where T : Widget, new()
    {
        var part = SceneObject.Create(name, Object);
        part.Tag = PartTag;
        part.Transform.Index = shownParts.Count == 0 ? 0 : shownParts[^1].Transform.Index + 1;
        var widget = part.Add<T>();
        prepare?.Invoke(widget);
        return widget;
    }

    protected readonly struct Changes(Block block) : IDisposable
    {
        public void Dispose()
        {
            block.openChanges--;
            block.Refresh();
        }
    }
}
