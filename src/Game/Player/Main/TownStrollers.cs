namespace Sixways.Game.Player;

/// <summary>
/// Who is about in the town: the player's heroes, who stroll over the square and stop now and then, and the twin at the inn's door.
/// </summary>
public sealed class TownStrollers : Component
{
    private const float FarScale = 30, NearScale = 46, Speed = 24, ShortestRest = 1.5f, LongestRest = 7, SideTurn = 62, TwinScale = 33;

    // Of a shadow, in the figure's own units: it falls to the lower right, as all others do here.
    private const float ShadowTurn = -20;

    private static readonly Vector2 ShadowSize = new(2.3f, .8f), ShadowPlace = new(.5f, -.06f);
    private static readonly Colour ShadowColour = new(.08f, .05f, .18f, .72f);

    // What a hero takes up on the square.
    private const float Breadth = 70, Height = 90;

    /// <summary>
    /// Where one hides no sign, no door and no stall, in interface points: beside the altar, on the square's other side, and on the lane
    /// between the market and the guild.
    /// </summary>
    private static readonly Vector2[] Corners =
    [
        new(-130, -190), new(-158, -222), new(-126, -252),
        new(172, -138), new(95, -145), new(150, -196), new(150, -250),
        new(426, -254), new(512, -250),
    ];

    /// <summary>Which of the corners are next to each other.</summary>
    private static readonly (int From, int To)[] Ways = [(0, 1), (1, 2), (0, 2), (3, 4), (3, 5), (5, 6), (7, 8)];

    /// <summary>Where the heroes stand at first, the strongest in front.</summary>
    private static readonly int[] Starts = [6, 2, 7, 3];

    private static readonly Vector3 InnDoor = new(-132, -108, 0);
    private static readonly Colour Moonlight = new(.8f, .8f, .96f, 1);

    private readonly Dictionary<int, Stroller> strollers = [];
    private Widget ground = null!, people = null!;
    private SceneObject? twin;

    /// <summary>The strongest heroes are out, each as long as it is one of them.</summary>
    public void Redraw(bool isNight)
    {
        if (twin is null && PlayerManager.Instance.GetTwinConfig() is { } row)
            twin = Stand(row.ModelId, InnDoor, TwinScale);
        var strongest = HeroManager.Instance.GetHeroInfoList()
            .OrderByDescending(hero => hero.battleSword).Take(Starts.Length).Select(hero => hero.heroId).ToList();
        foreach (var (hero, stroller) in strollers.Where(stroller => !strongest.Contains(stroller.Key)).ToList())
        {
            stroller.Figure.Destroy();
            stroller.Shadow.Object.Destroy();
            strollers.Remove(hero);
        }
        foreach (var hero in strongest.Where(hero => !strollers.ContainsKey(hero)))
        {
            // Those who came before may have walked anywhere.
            var corner = Starts.Concat(Enumerable.Range(0, Corners.Length))
                .FirstOrDefault(place => strollers.Values.All(other => !other.Needs(place)));
            if (HeroManager.Instance.GetHeroConfigById(hero) is { } config
                && Stand(config.ModelId, new(Corners[corner], 0), NearScale) is { } figure)
                strollers[hero] = new(figure, CastShadow(), corner) { Rest = Chance.Float(0, LongestRest) };
        }
        foreach (var person in Object.All<Portrait>())
            person.Tint = isNight ? Moonlight : Colour.White;
    }

    protected override void OnCreated()
    {
        // Nobody's shadow falls on somebody else.
        ground = SceneObject.Create("shadows", Object).Add<Widget>();
        people = SceneObject.Create("people", Object).Add<Widget>();
    }

    protected override void OnFrame()
    {
        foreach (var stroller in strollers.Values)
            stroller.Go(Clock.Step, strollers.Values);
        // Whoever is nearer stands before the others, and the twin at the inn behind them all.
        var steps = 1;
        twin?.Place = Place.Above(people, steps);
        foreach (var stroller in strollers.Values.OrderByDescending(stroller => stroller.Place.Y))
            stroller.Figure.Place = Place.Above(people, ++steps);
    }

    private SceneObject? Stand(int model, Vector3 place, float scale)
    {
        var figure = ViewManager.Instance.CreateUIModel(model, Object, scale, pathName: "UIHero");
        if (figure is null)
            return null;
        figure.Transform.LocalPosition = place;
        return figure;
    }

    private Sprite CastShadow()
    {
        var shadow = SceneObject.Create("shadow", ground.Object).Add<Sprite>();
        (shadow.SpriteName, shadow.Colour, shadow.Drifts) = ("spot", ShadowColour, true);
        shadow.Transform.LocalEuler = new(0, 0, ShadowTurn);
        return shadow;
    }

    private sealed class Stroller(SceneObject figure, Sprite shadow, int start)
    {
        private int corner = start;
        private Vector2 from;
        private float way, walked;

        public SceneObject Figure { get; } = figure;

        public Sprite Shadow { get; } = shadow;

        public float Rest { get; set; }

        public Vector2 Place => new(Figure.Transform.LocalPosition.X, Figure.Transform.LocalPosition.Y);

        /// <summary>Whether somebody at that corner would hide this one, or be hidden.</summary>
        public bool Needs(int place) => Hides(Corners[place], Corners[corner]) || (way > 0 && Hides(Corners[place], from));

        public void Go(float seconds, IReadOnlyCollection<Stroller> all)
        {
            var (highest, lowest) = (Corners.Max(place => place.Y), Corners.Min(place => place.Y));
            var scale = float.Lerp(FarScale, NearScale, (highest - Place.Y) / (highest - lowest));
            Figure.Transform.LocalScale = new(scale);
            Shadow.Size = ShadowSize * scale;
            Shadow.Transform.LocalPosition = new(Place + ShadowPlace * scale, 0);
            if ((Rest -= seconds) > 0)
                return;
            if (way == 0 && !SetOut(all))
                return;
            walked += Speed * seconds;
            Figure.Transform.LocalPosition = new(Vector2.Lerp(from, Corners[corner], MathF.Min(1, walked / way)), 0);
            if (walked >= way)
                Arrive();
        }

        /// <summary>To the next corner where nobody is; without one, the rest goes on.</summary>
        private bool SetOut(IReadOnlyCollection<Stroller> all)
        {
            var next = Ways.Where(pair => pair.From == corner || pair.To == corner)
                .Select(pair => pair.From == corner ? pair.To : pair.From)
                .Where(place => all.All(other => other == this || !other.Needs(place))).ToList();
            if (next.Count == 0)
            {
                Rest = ShortestRest;
                return false;
            }
            (from, corner) = (Corners[corner], next[Chance.Int(0, next.Count)]);
            (way, walked) = (Vector2.Distance(from, Corners[corner]), 0);
            Stride();
            return true;
        }

        private void Stride()
        {
            Figure.Transform.LocalEuler = new(0, Corners[corner].X > from.X ? SideTurn : -SideTurn, 0);
            Figure.Get<Animator>()?.Play("Walk");
        }

        private static bool Hides(Vector2 one, Vector2 other) =>
            MathF.Abs(one.X - other.X) < Breadth && MathF.Abs(one.Y - other.Y) < Height;

        private void Arrive()
        {
            (way, Rest) = (0, Chance.Float(ShortestRest, LongestRest));
            Figure.Transform.LocalEuler = default;
            Figure.Get<Animator>()?.Play(Chance.Int(0, 3) == 0 ? "Leisure" : Animator.Rest);
        }
    }
}
