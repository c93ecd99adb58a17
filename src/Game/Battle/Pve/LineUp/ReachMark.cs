namespace Sixways.Game.Battle;

/// <summary>
/// Shows how far the hero shoots on whom the pointer rests, before the fight and during it; while he is being placed, also what he can do.
/// </summary>
public sealed class ReachMark : Component
{
    /// <summary>Whoever only passes by on the way to somebody else's skill sees no ring.</summary>
    private const float RestSeconds = 0.12f;

    /// <summary>In a fight the pointer lies where the last click was. So long it asks for a ring there.</summary>
    private const float SeenSeconds = 2.5f;

    private const float FadesPerSecond = 8, Opaque = 1;

    /// <summary>From his feet, in points of the screen.</summary>
    private static readonly Vector2 FigureMiddle = new(0, 45), FigureSize = new(90, 150);

    private static readonly string[] Heroes = [TagType.TAG_TYPE_HERO];

    /// <summary>Below the battle's title, and above the row of heroes.</summary>
    private const float FieldTop = 258, FieldFoot = -213;

    /// <summary>The buttons at the right edge.</summary>
    private const float MenuRoom = 100;

    private const int PlacesInALine = 12;

    /// <summary>The ring lies around his feet, and so further down than the pointer.</summary>
    private const float FieldMiddle = 60;

    private GroundMark? ring;
    private SceneObject? hint;
    private AgentHero? pointed;
    private float rested, still;
    private Vector2 aimed, lastPlace;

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
        var under = Battle.GameStart() && still > SeenSeconds ? null : Pointed();
        rested = under == pointed ? rested + Clock.RealStep : 0;
        pointed = under;
        Shown = pointed is not null && (rested >= RestSeconds || Pointer.Held) ? pointed : null;
        if (Shown is { } hero)
        {
            Show(hero);
            // Whoever has just put him down asks for nothing.
            if (hint is null && rested >= HoverTip.RestSeconds && !Pointer.Held && Pointer.Position != Pointer.LastRelease.Place
                && !Battle.GameStart())
                Explain(hero);
        }
        else if (ring.Alive() && ring.Object.Active)
            Fade(0);
    }

    protected override void OnDestroyed() => hint?.Destroy();

    // Apart from the frame, which would leave the function's memory behind each time.
    private void Explain(AgentHero hero) => hint = HoverTip.Tell(FightHeroIcon.HintOf(hero), size => PlaceOfHint(size, hero));

    /// <summary>
    /// Nobody while an aim or a carried hero shows a ring of its own, nor where all reach the boss. Whoever has cast a skill with a click
    /// asks for nothing more before he moves the pointer.
    /// </summary>
    private AgentHero? Pointed() =>
        Battle.canDragHero && !Battle.Rules.HasStandingBoss && !Pointer.OverInterface && Pointer.Position != aimed
            && FightWnd.Instance is not { IsCarrying: true } && Camera.Main is { } camera
            ? Physics.Ray(camera.Ray(Pointer.Position), MouseClickListener.RayLength, Heroes)?.Object.Get<AgentHeroController>()?.Hero
            : null;

    /// <summary>
    /// Where the words hide the fewest heroes and never him, rather at the other end of the field than on the road that he reaches.
    /// </summary>
    private static Vector2 PlaceOfHint(Vector2 size, AgentHero hero)
    {
        var pointer = Interface.PointerPoint;
        List<Agents> people = [.. Battle.agentManager.agentHeroList, .. Battle.agentManager.agentMainHeroList];
        var (top, foot) = (FieldTop - size.Y / 2, FieldFoot + size.Y / 2);
        var (left, right) = ((size.X - Screen.Width) / 2, (Screen.Width - size.X) / 2 - MenuRoom);
        var columns = Enumerable.Range(0, PlacesInALine + 1).Select(step => float.Lerp(left, right, (float)step / PlacesInALine))
            .OrderBy(x => Math.Abs(x - pointer.X)).ToList();
        var places = from y in pointer.Y < FieldMiddle ? new[] { top, foot } : [foot, top]
                     from x in columns
                     select new Vector2(x, y);
        return places.MinBy(place => people.Where(other => FigureOf(other).Overlaps(Box.Around(place, size)))
            .Sum(other => other == hero ? people.Count : 1));
    }

    private static Box FigureOf(Agents somebody) =>
        Box.Around(Interface.ToWorld(Camera.Main!.WorldToScreen(somebody.Position).AsVector2()) + FigureMiddle, FigureSize);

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
