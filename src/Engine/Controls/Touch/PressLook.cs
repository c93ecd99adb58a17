namespace Sixways.Engine;

/// <summary>Lets a button shine under the pointer and give way when it is pressed.</summary>
public sealed class PressLook : Touchable
{
    private const string PressedEnding = "_pressed";
    private const float Shine = .12f;
    private const float Shade = -.15f;

    [NotCopied] private bool over;
    [NotCopied] private bool down;
    [NotCopied] private float sunkBy;
    [NotCopied] private Sprite? changed;

    /// <summary>The pressed picture. Without one it is the sprite's own name with "_pressed", or else the sprite darkens.</summary>
    [SpriteName]
    public string SpriteName { get; set; } = "";

    /// <summary>The size while pressed, as a share of the usual one.</summary>
    public float Scale { get; set => field = value > 0 ? value : 1; } = 1;

    /// <summary>How many units the children move down while the picture is pressed.</summary>
    public float Sink { get; set; } = 2;

    /// <summary>The object's own sprite, or the first below it, unless another is named.</summary>
    public Sprite? Sprite { get; set; }

    internal override void Hovered(bool isOver)
    {
        over = isOver;
        Show(down);
    }

    internal override void Pressed(PointerPress press, bool isDown) => Show(isDown);

    internal override void DragBegan(PointerPress press) => Show(false);

    protected override void OnDeactivated()
    {
        over = false;
        Show(false);
    }

    private void Show(bool pressed)
    {
        // A click may have put another sprite first, as when a tab gets its ground.
        changed?.StandIn = null;
        changed?.Light = 0;
        var sprite = changed = Sprite ?? Object.Below<Sprite>();
        var picture = pressed && sprite != null ? PressedPicture(sprite) : null;
        if (sprite != null)
        {
            sprite.StandIn = picture;
            sprite.Light = pressed ? (picture == null ? Shade : 0) : over ? Shine : 0;
        }
        if (pressed != down)
            Transform.LocalScale = pressed ? Transform.LocalScale * Scale : Transform.LocalScale / Scale;
        down = pressed;

        var sunk = picture == null ? 0 : Sink;
        foreach (var child in Object.ChildArray)
        {
            if (child != sprite?.Object)
                child.Transform.LocalPosition += new Vector3(0, sunkBy - sunk, 0);
        }
        sunkBy = sunk;
    }

    private string? PressedPicture(Sprite sprite)
    {
        var look = PackagedLook.Current;
        var name = SpriteName == "" ? look.Aliases.Resolve(sprite.SpriteName, look.Sprites.Contains)?.Name + PressedEnding : SpriteName;
        return SpriteIndex.Has(name) ? name : null;
    }
}
