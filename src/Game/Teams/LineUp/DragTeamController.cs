namespace Sixways.Game.Teams;

/// <summary>
/// A hero who is dragged between the list and the places of a line-up. A copy is carried, and the hero stays where they were until the
/// drop counts. In the list an upward drag picks the hero up, and a sideways one scrolls.
/// </summary>
public sealed class DragTeamController : DragItem
{
    private const float CarriedScale = 1.14f, LiftedAlpha = .25f;

    public DragTeamController() => CloneOnDrag = true;

    private HeroItemCtrl icon = null!;
    private Label heroName = null!;

    public int Hero => icon.mHeroId;

    /// <summary>The place that the hero stands on, from 1; 0 in the list.</summary>
    public int Pit { get; private set; }

    private static HeroBoard? Board => UIManager.GetInstance().PeakUIComponent() as HeroBoard;

    public void Show(int hero, int pit)
    {
        StandOn(pit);
        icon.Init(hero);
        heroName.Text = GameUtil.GetHeroName(hero);
    }

    /// <summary>Somebody's hero, as they have raised them.</summary>
    public void Show(TeamArrayHeroInfo hero, int pit)
    {
        StandOn(pit);
        icon.SetInfo(hero.heroId, hero.level, hero.grade, hero.starLevel);
        heroName.Text = $"{GameUtil.GetHeroName(hero.heroId)}   [{Palette.Honey.Hex}]{hero.battleSword:N0}[-]";
    }

    public void SetHidden(bool isHidden) => icon.SetIconState(isActive: !isHidden);

    /// <summary>While the copy is carried, only a shade stays behind.</summary>
    public void SetLifted(bool lifted) => Object.Get<Widget>()!.Alpha = lifted ? LiftedAlpha : 1;

    public override void OnDragStart()
    {
        if (Board is { MayDrag: true })
            base.OnDragStart();
    }

    public override void StartDragging()
    {
        Board?.PickUp(this);
        base.StartDragging();
    }

    public override void OnCarryStart()
    {
        base.OnCarryStart();
        if (Board?.InHand is not { } hand)
            return;
        Show(hand.Hero, hand.Pit);
        Transform.LocalScale = new(CarriedScale);
        SetLifted(false);
    }

    public override void OnCarryMove(Vector2 by)
    {
        Transform.Position = new(Interface.PointerPoint, Transform.Position.Z);
        Board?.CarryOver(Interface.At(Pointer.Position, Object));
    }

    public override void OnCarryRelease(SceneObject? surface)
    {
        var (board, hero, pit) = (Board, Hero, Pit);
        base.OnCarryRelease(surface);
        board?.Drop(hero, pit, surface);
    }

    private void StandOn(int pit) => (Pit, Limit) = (pit, pit > 0 ? DragLimit.None : DragLimit.OutOfRow);
}
