/*
 * Measures a crowded battlefield: 100 walking monsters, 10 heroes and a steady stream of effects.
 * HundredMonsters times frames headless and then windowed, while FiguresAgainstTheBarePainter
 * compares the engine with a loop that poses and paints the same figures itself. Both build their
 * scene with OpenBattle, which gives each monster a Walker. Walkers and the effects of Strike are
 * placed through OnRoad, which turns a distance along the road into a point.
 */
using Raylib_cs;
using Sixways.Engine.Battle;
using Model = Sixways.Engine.Model;

namespace Sixways.Benchmarks;

/// <summary>A hundred monsters walk a road past ten heroes.</summary>
internal static class BattleBenchmarks
{
    private const int Monsters = 100, Heroes = 10, FirstMonster = 1010, FirstHero = 7001, MonsterKinds = 10;
    private const float Pace = 1.75f, FrameSeconds = 1 / 60f;

    private static readonly Vector3[] Road =
    [
        new(-14, 0, 7.5f), new(-6.5f, 0, 7.5f), new(-5, 0, 1.2f), new(3.5f, 0, 1.2f),
        new(5, 0, 7), new(11.5f, 0, 6.5f), new(12, 0, -4.3f), new(-4, 0, -5),
    ];

    /// <summary>
    /// Pairs each of the eight points with the next and adds up the seven stretches. It must stand
    /// below Road, because static fields are initialised in the order they are written.
    /// </summary>
    private static readonly float RoadLength = Road.Zip(Road.Skip(1), Vector3.Distance).Sum();
    private static readonly string[] Effects =
        ["blast_fire", "slash_steel", "hit_gold", "heal", "frost", "bolt_water", "rain_leaf", "death"];

    /// <summary>With ten new effects a second.</summary>
    [Benchmark]
    private static void HundredMonsters()
    {
        using (var app = Application.Headless())
        {
            OpenBattle().Repeat(0, 0.1f, Strike);
            // Sixty frames pass before measuring, so that effects are already coming and going by
            // then.
            app.Step(60);
            Report("stages before drawing", Milliseconds(() => app.Step()), "ms", 8);
        }
        using (var app = Application.Windowed())
        {
            OpenBattle().Repeat(0, 0.1f, Strike);
            var watch = System.Diagnostics.Stopwatch.StartNew();
            app.Step();
            Report("first frame, which paints the map", watch.Elapsed.TotalMilliseconds, "ms");
            Report("whole frame", Milliseconds(() => app.Step(), 200), "ms", 33);
        }
    }

    /// <summary>The same figures through scene objects, and handed straight to the painter.</summary>
    [Benchmark]
    private static void FiguresAgainstTheBarePainter()
    {
        using var app = Application.Windowed();
        var field = OpenBattle();
        // ToArray builds the 110 puppets once, before the timing. Left lazy, they would be built
        // again in each bare frame.
        var puppets = field.Object.All<Model>()
            .Select(model => (Puppet: new Puppet(PackagedRecipes.Figure(model.Recipe)!), model)).ToArray();
        var map = PackagedRecipes.Map(field.Theme, field.Hour, MapLayout.Of(field.Paths, [], [], []))!;
        var view = StageView.Of(Camera.Main!, Camera.Main!.Near, Camera.Main.Far);
        var whole = Pixels.Of(Screen.Whole);
        var (painter, contents, seconds) = (new StagePainter(), new StageContents(), 0f);
        void DrawBare()
        {
            // Time moves on by a fixed sixtieth of a second for each frame drawn, so the poses do
            // not depend on how fast the machine is.
            seconds += FrameSeconds;
            contents.Begin(fine: false);
            foreach (var (puppet, model) in puppets)
            {
                puppet.Pose(puppet.Kind.Clip("Walk"), seconds);
                contents.Figures.Add(new(puppet.Kind.Mesh(fine: false), puppet.Bones,
                    StageSpace.Mirror(model.Transform.Matrix)) { CastsShadow = true });
            }
            // OpenGL clears the depth buffer only while depth writing is on, so it is switched on
            // before the clear. Otherwise depths from the last frame could hide new figures.
            Rlgl.EnableDepthMask();
            Raylib.ClearBackground(Color.Black);
            painter.DrawField(contents, map, view, PictureCrop.Of(Camera.Main!, shake: default), beside: 0, dim: 0, new(whole, whole));
            Raylib.SwapScreenBuffer();
        }

        // Taking turns lets other work on the machine weigh on both alike.
        var rounds = Enumerable.Range(0, 7).Select(_ => (Ours: Milliseconds(() => app.Step(), 15), Bare: Milliseconds(DrawBare, 15)));
        // Sorting runs the seven rounds once. Index 3 is the round with the median ratio, so both
        // times come from the same round and belong together.
        var (ours, bare) = rounds.OrderBy(round => round.Ours / round.Bare).ElementAt(3);
        Report("110 figures, the engine", ours, "ms");
        Report("110 figures, the bare painter", bare, "ms");
        Report("ratio", ours / bare, "", 1.3);
    }

    private static Battlefield OpenBattle()
    {
        var field = Create("Stage/BattleStage").Get<Battlefield>()!;
        field.Paths = [Road];
        // The ten heroes stand in a row, 2.2 apart, from x = -10 to x = 9.8.
        for (var i = 0; i < Heroes; i++)
            Create($"ModelPrefabs/Hero/{FirstHero + i}", field.Object).Transform.Position = new(2.2f * i - 10, Milestone.Height, -1.8f);
        for (var i = 0; i < Monsters; i++)
        {
            // The kinds repeat after ten: monster 0 and monster 10 both use prefab 1010.
            var monster = Create($"ModelPrefabs/Monster/{FirstMonster + i % MonsterKinds}", field.Object);
            monster.Get<Animator>()!.Play("Walk");
            // Spreads the monsters evenly over the whole road: monster 0 starts at its beginning,
            // monster 50 halfway along.
            monster.Add<Walker>().Walked = RoadLength * i / Monsters;
        }
        return field;
    }

    private static void Strike()
    {
        var effect = Create($"Effect/fx/{Effects[Chance.Int(0, Effects.Length)]}");
        effect.Transform.Position = OnRoad(Chance.Float(0, RoadLength));
        // With one strike each tenth of a second and 1.2 seconds of life, about twelve effects are
        // alive at once.
        effect.Destroy(1.2f);
    }

    private static SceneObject Create(string path, SceneObject? parent = null) => Resources.Load<Template>(path)!.Create(parent);

    /// <summary>
    /// Uses up whole stretches until the rest of the distance lies within one. The first is 7.5
    /// long, so a distance of 8 ends 0.5 into the second. The last stretch is never passed: a
    /// distance beyond the road's end goes on in a straight line.
    /// </summary>
    private static Vector3 OnRoad(float distance)
    {
        var next = 1;
        // The arguments are evaluated from left to right, so both points belong to the current
        // stretch and next goes up only after the second is read.
        while (next < Road.Length - 1 && distance > Vector3.Distance(Road[next - 1], Road[next]))
            distance -= Vector3.Distance(Road[next - 1], Road[next++]);
        return Road[next - 1] + Vector3.Normalize(Road[next] - Road[next - 1]) * distance;
    }

    private sealed class Walker : Component
    {
        public float Walked { get; set; }

        protected override void OnFrame()
        {
            // The remainder sends a monster that reaches the end back to the start, which keeps
            // the crowd at the same size and spacing.
            Walked = (Walked + Pace * Clock.Step) % RoadLength;
            Transform.Position = OnRoad(Walked);
            // Faces a point slightly ahead. Just before the end that point lies past the road,
            // where OnRoad extends the last stretch, so the monster does not turn towards the
            // start.
            Transform.LookAt(OnRoad(Walked + 0.1f));
        }
    }
}
