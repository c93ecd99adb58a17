/*
 * Projects points of the battle maps onto the screen and collects those that are cut off or lie
 * over each other. A battle is entered first, which gives the camera and the tables to work with.
 * Each check then turns the camera with GameMgr.LookAt to one map after another, and screen
 * positions hold only until the next turn. The findings are joined into one text, so a failure
 * names the maps concerned.
 */
namespace Sixways.Game.Tests.Battle;

/// <summary>What stands at the edges of a fight hides nobody on the road.</summary>
public sealed class FrameTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void NobodyOnAnyRoadOfTheStoryIsTallerThanThePicture()
    {
        // Spacing of the samples along a lane. A stretch 1.2 long gives 1 + (int)2.4 = 3 points,
        // at 0, 0.5 and 1; its end is sampled as the start of the next stretch.
        const float LongestStep = 0.5f;
        new BattleDriver(game.Enter(advanced: true)).Enter(110101);
        // Grouping drops repeated walks of the same monster on the same path and map. The clauses
        // after it run group by group, so the camera is turned before the heads of that group are
        // projected. Heads beyond the left or right edge do not count, as those strays are not in
        // view yet.
        var cutOff = from wave in StoryManager.Instance.Rows.Waves.Values
                     from round in BattlePlan.Story(wave).Waves
                     group wave by (wave.MapName, round.PathId, round.MonsterId) into walk
                     where LooksAt(walk.Key.MapName)
                     where Lanes(walk.Key.PathId).Any(place => HeadOf(walk.Key.MonsterId, place) is var head
                         && head.X > 0 && head.X < Screen.Width && head.Y > Screen.Height)
                     select $"{walk.Key.MapName}: {walk.Key.MonsterId}";
        Assert.Equal("", string.Join('\n', cutOff));

        // Its result is the same for each map; it returns a value just so that the turn of the
        // camera can stand as a clause of the query.
        static bool LooksAt(string map)
        {
            GameMgr.LookAt(MonsterManager.Instance.GetBattleMap(map)!);
            return true;
        }

        static IEnumerable<Vector3> Lanes(int path) =>
            from lane in (PathType[])[PathType.Middle, PathType.Up, PathType.Down]
            let nodes = MonsterManager.Instance.GetLane(path, lane)
            from step in nodes.Zip(nodes.Skip(1))
            from part in Enumerable.Range(0, 1 + (int)(Vector3.Distance(step.First, step.Second) / LongestStep))
            select CalculateManager.Towards(step.First, step.Second, part * LongestStep);

        // Height is the model's second HpOffset value scaled by its stature as a monster, added to
        // the spot on the road before projecting.
        static Vector2 HeadOf(int stray, Vector3 place)
        {
            var model = ViewManager.Instance.GetModelConfigById(MonsterManager.Instance.GetMonsterConfigById(stray)!.ModelId)!;
            var height = model.HpOffset[1] * Agents.StatureOf(model, AgentType.MONSTER);
            return Camera.Main!.WorldToScreen(place + Vector3.UnitY * height).AsVector2();
        }
    }

    /// <summary>Only the short straight road of the letter I has no room for all that stand beside it.</summary>
    [Fact]
    public void NobodysHatOrRingsLieOverAnotherMilestone()
    {
        const string LetterI = "sky_i";
        new BattleDriver(game.Enter(advanced: true)).Enter(110101);
        var covered = from map in Tables.Load<GameConfigBattleMap>().Root
                      where map.Name != LetterI
                      from pair in CoveredOn(map)
                      select $"{map.Name}: {pair}";
        Assert.Equal("", string.Join('\n', covered));

        // The middle of a milestone, with its rings and the skill before the hero's feet.
        static Box StoneAt(Vector3 feet) =>
            Box.Around(MapManger.RefreshHpPos(feet).AsVector2(), new Vector2(2.8f, 2) * MapManger.UnitAt(feet));

        static List<string> CoveredOn(BattleMapEntity map)
        {
            GameMgr.LookAt(map);
            var stones = GameUtil.GetVector3List(map.Bases).ConvertAll(stone => stone.OnGround());
            // The list is filled before the method returns, while the camera still looks at this
            // map. Unequal positions rule out a stone against itself, and two stones of equal Z
            // are tested in both orders.
            return
            [
                .. from before in stones
                   from behind in stones
                   where before != behind && before.Z <= behind.Z
                   let stone = StoneAt(behind)
                   where stone.Overlaps(MapManger.FigureOf(before)) || stone.Overlaps(StoneAt(before))
                   select $"{before} {behind}",
            ];
        }
    }

    /// <summary>Only bosses who stand strike at heroes, who then have bars, and numbers above them.</summary>
    [Fact]
    public void NobodysHealthLiesOverAnotherHeroBeforeABossWhoStands()
    {
        // Screen distances. Feet at (500, 100) and (560, 300) clash, being 60 apart sideways and
        // 200 in height; at (600, 300) they would not, as 100 is more than 90.
        const float BarAndFigure = 90, HighestNumber = 250;
        new BattleDriver(game.Enter(advanced: true)).Enter(110101);
        // Union drops names that occur twice, so a field shared by both kinds of boss is examined
        // once.
        var fields = PackagedTables.Shipped.Load<GameConfigSocietyBoss>().Root.Select(boss => boss.MapName)
            .Union(PackagedTables.Shipped.Load<GameConfigWildBoss>().Root.Select(boss => boss.MapName));
        var covered = from name in fields
                      let map = MonsterManager.Instance.GetBattleMap(name)!
                      let feet = FeetOn(map)
                      from behind in feet
                      from before in feet
                      where behind.Y > before.Y && behind.Y < before.Y + HighestNumber && MathF.Abs(behind.X - before.X) < BarAndFigure
                      select $"{name}: {before} {behind}";
        Assert.Equal("", string.Join('\n', covered));

        // Gives finished points and not a lazy query, because the caller goes through them twice
        // in nested loops and the camera turns to another map afterwards.
        static List<Vector2> FeetOn(BattleMapEntity map)
        {
            GameMgr.LookAt(map);
            return [.. map.Bases.Select(place => Camera.Main!.WorldToScreen(GameUtil.GetVector3(place)).AsVector2())];
        }
    }
}
