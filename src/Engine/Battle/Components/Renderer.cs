using Sixways.Engine.Battle;

namespace Sixways.Engine;

/// <summary>Something that is drawn on the stage or, on the layer UI, at its place in the interface.</summary>
public abstract class Renderer : Drawable, IFading
{
    /// <summary>The share of its own colours that a flash hides.</summary>
    private const float FlashShare = 0.5f;

    private static readonly PerApplication<Dictionary<(Type, string), Material>> Shared = new(() => []);
    private static readonly Vector3 FlashColour = new(1, 0.3f, 0.15f);

    [NotCopied] private Material? own, shared;

    /// <summary>Multiplies its colours.</summary>
    public Colour Tint { get; set; } = Colour.White;

    public float Alpha { get; set; } = 1;

    /// <summary>The renderer's own copy of the shared material, made at first use.</summary>
    public Material Material
    {
        get
        {
            if (own == null)
                (own = new()).CopyFrom(SharedMaterial);
            return own;
        }
        set => own = value;
    }

    /// <summary>The material of all renderers that show the same thing and have none of their own.</summary>
    public Material SharedMaterial
    {
        get => shared ??= Shared.Value.TryGetValue((GetType(), Look), out var known) ? known : Shared.Value[(GetType(), Look)] = new();
        set => (shared, own) = (value, null);
    }

    /// <summary>What it shows; renderers of one kind and look share a material.</summary>
    private protected virtual string Look => "";

    private protected float Fill => InUse.Share(Material.CutRate);

    /// <summary>Where it is seen on the stage. What hangs on a figure follows it when it shows its face.</summary>
    private protected virtual Matrix4x4 Placement
    {
        get
        {
            var placement = StageSpace.Mirror(Transform.Matrix);
            if (this is not Model && Object.Parent?.Above<Model>() is { } bearer)
                placement.Translation = bearer.Seen(placement.Translation);
            return placement;
        }
    }

    private Material InUse => own ?? SharedMaterial;

    /// <summary>Adds what it shows in this frame.</summary>
    internal void Show(StageContents contents)
    {
        var colour = Tint.Vector with { W = Math.Clamp(Tint.A * Alpha, 0, 1) * InUse.Share(Material.Alpha) };
        if (colour.W > 0)
            Show(contents, colour);
    }

    protected internal override void OnCopied(Component original)
    {
        var renderer = (Renderer)original;
        shared = renderer.shared;
        if (renderer.own != null)
            Material.CopyFrom(renderer.own);
    }

    private protected abstract void Show(StageContents contents, Vector4 colour);

    private protected void LookChanged() => shared = null;

    private protected Figure Dress(Figure figure, Vector4 colour)
    {
        var flash = FlashShare * (1 - InUse.Share(Material.RimPower));
        return figure with
        {
            Tint = colour.AsVector3() * (1 - flash),
            Alpha = colour.W,
            Flash = FlashColour * flash,
            Dims = Object.Layer == Layers.Default,
        };
    }
}
