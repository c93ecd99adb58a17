/*
 * Measures how much of the strays can still be seen on crowded story roads while a team of heroes
 * stands there. For a handful of maps the stop begins a battle whose own waves are held back,
 * lines the lanes with strays by hand, takes a picture and then compares four looks at one frozen
 * moment. The shares are gathered for all the maps and printed before the assertion, so that a
 * failure still shows the numbers.
 */
using static BaseEntity.Types;

namespace Sixways.Tour;

/// <summary>What one sees of a road while heroes stand all along it.</summary>
internal static class SightStops
{
    /// <summary>It comes alone, before there is a crowd.</summary>
    private const int EarlyBird = 100045;

    private const int Level = 60;
    private const float Apart = 1.9f;

    private static readonly int[] Team = [70018, 70002, 70009, 70015, 70010, 70007, 70004, 70012];

    /// <summary>The fullest roads with strays everywhere, and how much of them is seen beside and through the heroes.</summary>
    [Stop]
    private static void StraysAllAlongTheRoad(TestGame game)
    {
        const int Roads = 8;
        const float LeastSeen = .89f;
        TestBattle.LoadTables();
        Dictionary<string, float> seen = [];
        // Sorting comes before DistinctBy, which keeps the first wave it meets of a map: the one
        // with the most towers and, among equals, the highest key.
        foreach (var wave in StoryManager.Instance.Rows.Waves.Values.OrderByDescending(static wave => wave.Tower.Count)
            .ThenByDescending(static wave => wave.Key).DistinctBy(static wave => wave.MapName).Take(Roads).ToList())
        {
            var plan = BattlePlan.Story(wave);
            // Only the battle gets the delayed rounds. The untouched plan goes on to FillRoads,
            // which reads the kinds and the paths from it.
            var battle = new TestBattle(game.App, () => plan with { Waves = [.. plan.Waves.Select(Late)] }, Level, Team).Begin();
            battle.Heroes.ForEach(static hero => hero.Controller.SetCurAttackTime(float.MaxValue));
            FillRoads(battle, plan);
            battle.Run(.5f);
            game.Picture($"sight-{wave.MapName}", settle: false);
            // This must follow the picture, because SeenShare ends with the bodies of heroes and
            // strays switched off.
            seen[wave.MapName] = SeenShare(game.App, battle);
        }
        Console.WriteLine($"Seen of the strays: {string.Join(", ", seen.Select(static road => $"{road.Key} {road.Value:P1}"))}");
        Assert.All(seen.Values, static share => Assert.InRange(share, LeastSeen, 1));
    }

    /// <summary>Nobody of it comes during the fight.</summary>
    private static StoryChapterWaveRoundEntity Late(StoryChapterWaveRoundEntity round) =>
        new(round) { ConditionParam = float.MaxValue };

    private static void FillRoads(TestBattle battle, BattlePlan plan)
    {
        // The boss and the early bird are left out. At least one other kind has to remain, as the
        // kinds are picked by a remainder of their count.
        var kinds = plan.Waves.Select(static round => round.MonsterId).Where(kind => kind != plan.BossId && kind != EarlyBird)
            .Distinct().ToList();
        // Both run on over lanes and roads: count picks the kind, left is the way still to go to
        // the next stray.
        var (count, left) = (0, 0f);
        foreach (var road in plan.Waves.Select(static round => round.PathId).Distinct())
        {
            foreach (var lane in (PathType[])[PathType.Middle, PathType.Up, PathType.Down])
            {
                var nodes = MonsterManager.Instance.GetLane(road, lane);
                // The extra gap shifts a lane against the one before, so that strays do not simply
                // stand abreast.
                left += Apart;
                foreach (var (from, to) in nodes.Zip(nodes.Skip(1)))
                {
                    var length = Vector3.Distance(from, to);
                    // Strays stand 5.7 apart. On a piece of length 10 with 1.9 left they go to 1.9
                    // and 7.6; the next would be at 13.3, so 3.3 is carried into the following
                    // piece. Halving the count gives two strays in a row the same kind.
                    for (; left < length; left += 3 * Apart)
                        battle.Put(kinds[count++ / 2 % kinds.Count], CalculateManager.Towards(from, to, left), SkillRange.Health);
                    left -= length;
                }
            }
        }
    }

    /// <summary>Of all that strays change on the picture without heroes, the share that they still change behind them.</summary>
    private static float SeenShare(Application app, TestBattle battle)
    {
        // Pixels that strays barely change do not count. This also keeps the divisor below well
        // above zero.
        const float Noticed = .12f;
        var (people, strays) = (Bodies([.. battle.Heroes, battle.Lord]), Bodies(battle.Monsters));
        // Time stands still for the four looks, although each steps the app, so that they differ
        // only in who is shown.
        Clock.Scale = 0;
        var (all, onlyPeople, onlyStrays, nobody) = (Look(true, true), Look(true, false), Look(false, true), Look(false, false));
        Clock.Scale = 1;
        // A pixel where strays alone change the empty road by 0.4, but the road with heroes by
        // 0.1, counts as 0.25. The cap at 1 keeps a stronger change from making up for hidden
        // pixels. Average throws if no pixel passes the threshold.
        return (from y in Enumerable.Range(0, all.Height)
                from x in Enumerable.Range(0, all.Width)
                let whole = Vector4.Distance(onlyStrays.At(x, y).Vector, nobody.At(x, y).Vector)
                where whole > Noticed
                select MathF.Min(1, Vector4.Distance(all.At(x, y).Vector, onlyPeople.At(x, y).Vector) / whole)).Average();

        Texture Look(bool hasPeople, bool hasStrays)
        {
            people.ForEach(body => body.Enabled = hasPeople);
            strays.ForEach(body => body.Enabled = hasStrays);
            // Without a graphics card a change takes two frames to be seen.
            app.Step(2);
            return app.Player.Look();
        }
    }

    private static List<Model> Bodies(IEnumerable<Agents> agents) => [.. agents.Select(static agent => agent.obj!.Below<Model>()!)];
}
