namespace Sixways.Game.Battle;

/// <summary>Tells a drag that picks a hero out of the row from one that scrolls the row.</summary>
public sealed class HeroIconDrag : DragItem
{
    private const float LeastRise = 10, OutOfTheRow = 45;

    public override void OnDragStart()
    {
        if (FightWnd.Instance is not { canUpHero: true } || !Interactable || Press is not { Taken: false, Total: var way })
            return;
        if (!IsForEmbattle || (way.Y > 0 && (way.Y >= MathF.Abs(way.X) || way.Y >= LeastRise)))
            StartDragging();
    }

    /// <summary>Who pulls slowly sideways has hardly risen when the drag begins: the hero comes along as soon as the row is left.</summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        if (Press is { IsDrag: true, Taken: false, Total.Y: >= OutOfTheRow })
            OnDragStart();
    }

    /// <summary>The icon stays in the row; the hero's figure is carried.</summary>
    public override void StartDragging()
    {
        Press?.Taken = true;
        FightWnd.Instance?.OnSelected(Object.Get<FightHeroIcon>()!.agent);
    }
}
