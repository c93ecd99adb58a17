namespace Sixways.Game.Battle;

/// <summary>Tells a drag that picks a hero out of the row from one that scrolls the row.</summary>
public sealed class HeroIconDrag : DragItem
{
    /// <summary>The row can scroll.</summary>
    public bool IsForEmbattle { set => Limit = value ? DragLimit.OutOfRow : DragLimit.None; }

    public override void OnDragStart()
    {
        if (FightWnd.Instance is { canUpHero: true })
            base.OnDragStart();
    }

    /// <summary>The icon stays in the row; the hero's figure is carried.</summary>
    public override void StartDragging() => FightWnd.Instance?.OnSelected(Object.Get<FightHeroIcon>()!.agent);
}
