namespace Sixways.Game.Framework;

/// <summary>Draws the models and effects of its branch above or below all that a panel draws.</summary>
public sealed class RenderQueueModifier : Component
{
    public Panel? panel;

    /// <summary>Below zero: under the panel.</summary>
    public int offsetPanelDepth = 1;

    /// <summary>Null when the object has one already.</summary>
    public static RenderQueueModifier? AddIfNullByPanel(SceneObject holder, Panel panel)
    {
        if (holder.Get<RenderQueueModifier>() is not null)
            return null;
        var modifier = holder.Add<RenderQueueModifier>();
        modifier.panel = panel;
        return modifier;
    }

    protected override void OnLateFrame()
    {
        if (panel.Alive() && new Place(panel!, offsetPanelDepth) is var place && Object.Place != place)
            Object.Place = place;
    }
}
