namespace Sixways.Game.Battle;

/// <summary>
/// Shows how far the hero shoots on whom the pointer rests, before the fight and during it; before it also what he can do, to a click at
/// once.
/// </summary>
public sealed class ReachMark : Component
{
    /// <summary>Whoever only passes by on the way to somebody else's skill sees no ring.</summary>
    private const float RestSeconds = 0.12f;

    /// <summary>In a fight the pointer lies where the last click was. So long it asks for a ring there.</summary>
    private const float SeenSeconds = 2.5f;

    private const float FadesPerSecond = 8, Opaque = 1;

    private static readonly string[] Heroes = [TagType.TAG_TYPE_HERO];

    private GroundMark? ring;
    private SceneObject? hint;
    private AgentHero? pointed;
    private float rested, still;
    private Vector2 aimed, lastPlace;
    private bool isPressed, isClicked;

    /// <summary>Whose reach is seen.</summary>
    public AgentHero? Shown
    {
        get;
        private set
        {
            if (field == value)
                return;
            if (field is { IsOnField: true } last)
                last.Controller.PointAt(false);
            field = value;
            field?.Controller.PointAt(true);
            hint?.Destroy();
            hint = null;
        }
    }

    private static BattleManager Battle => BattleManager.Instance;

    protected override void OnFrame()
    {
        if (JoystickBase.Current is not null)
            aimed = Pointer.Position;
        still = Pointer.Position == lastPlace && !Pointer.Held ? still + Clock.RealStep : 0;
        lastPlace = Pointer.Position;
        ListenForClick();
        var under = Battle.GameStart() && still > SeenSeconds ? null : Pointed();
        rested = under == pointed ? rested + Clock.RealStep : 0;
        pointed = under;
        Shown = pointed is not null && (rested >= RestSeconds || Pointer.Held) ? pointed : null;
        if (Shown is { } hero)
        {
            if (!Battle.Rules.HasStandingBoss)
                Show(hero);
            // Whoever has just put him down asks for nothing.
            if (hint is null && !Pointer.Held && !Battle.GameStart()
                && (isClicked || (rested >= HoverTip.RestSeconds && Pointer.IsAsking)))
                hint = LineUpHint.Tell(hero);
        }
        else if (ring.Alive() && ring.Object.Active)
            Fade(0);
    }

    protected override void OnDestroyed() => hint?.Destroy();

    /// <summary>A press that began on the field and went nowhere. It asks until the pointer moves on.</summary>
    private void ListenForClick()
    {
        if (Pointer.Pressed)
            isPressed = !Pointer.OverInterface;
        if (Pointer.Released)
            isClicked = isPressed && Pointer.Total.Length() < FightCreatHeroControl.LeastDrag;
        else if (Pointer.Held || Pointer.Moved != default)
            isClicked = false;
    }

    /// <summary>
    /// Nobody while an aim or a carried hero shows a ring of its own, nor in a fight where all reach the boss. Whoever has cast a skill
    /// with a click asks for nothing more before he moves the pointer.
    /// </summary>
    private AgentHero? Pointed() =>
        Battle.canDragHero && !(Battle.Rules.HasStandingBoss && Battle.GameStart()) && !Pointer.OverInterface && Pointer.Position != aimed
            && FightWnd.Instance is not { IsCarrying: true } && Camera.Main is { } camera
            ? Physics.Ray(camera.Ray(Pointer.Position), MouseClickListener.RayLength, Heroes)?.Object.Get<AgentHeroController>()?.Hero
            : null;

    private void Show(AgentHero hero)
    {
        if (!ring.Alive())
        {
            ring = PveResources.Load(FightCreatHeroControl.RangePath)!.Create(GameMgr.Instance!.Object).Below<GroundMark>()!;
            (ring.Tint, ring.Alpha) = (Palette.Good, 0);
        }
        ring.Object.Active = true;
        ring.Transform.Position = hero.Position;
        ring.Transform.LocalScale = new(hero.GetAttackRange(hero.Reach));
        Fade(Opaque);
    }

    private void Fade(float goal)
    {
        var step = Clock.RealStep * FadesPerSecond;
        ring!.Alpha += Math.Clamp(goal - ring.Alpha, -step, step);
        ring.Object.Active = ring.Alpha > 0;
    }
}
