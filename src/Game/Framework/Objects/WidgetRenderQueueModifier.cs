namespace Sixways.Game.Framework;

/// <summary>Draws the models and effects of its branch just above or below a widget.</summary>
public sealed class WidgetRenderQueueModifier : Component
{
    public Widget? widget;

    /// <summary>Below zero: under the widget.</summary>
    public int offsetPanelDepth = 1;

    /// <summary>Null when the object has one already.</summary>
    public static WidgetRenderQueueModifier? AddIfNull(SceneObject? holder, Widget? widget, int offset = 1)
    {
        if (holder is null || widget is null || holder.Get<WidgetRenderQueueModifier>() is not null)
            return null;
        var modifier = holder.Add<WidgetRenderQueueModifier>();
        (modifier.widget, modifier.offsetPanelDepth) = (widget, offset);
        return modifier;
    }

    protected override void OnLateFrame()
    {
        if (widget.Alive() && new Place(widget!, offsetPanelDepth) is var place && Object.Place != place)
            Object.Place = place;
    }
}
