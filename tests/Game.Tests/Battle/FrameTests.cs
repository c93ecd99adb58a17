namespace Sixways.Game.Tests.Battle;

/// <summary>What stands at the edges of a fight hides nobody on the road.</summary>
public sealed class FrameTests : IDisposable
{
    /// <summary>The air beside somebody's hat: his box is wider than he is. Boxes overlap, so each is measured by itself.</summary>
    private const float MostHidden = 0.02f;

    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void NobodyOnAnyRoadOfTheStoryIsTallerThanThePicture()
    {
        const float LongestStep = 0.5f;
        new BattleDriver(game.Enter(advanced: true)).Enter(110101);
        var cutOff = from wave in StoryManager.Instance.Rows.Waves.Values
                     from round in BattlePlan.Story(wave).Waves
                     group wave by (wave.MapName, round.PathId, round.MonsterId) into walk
                     where LooksAt(walk.Key.MapName)
                     where Lanes(walk.Key.PathId).Any(place => HeadOf(walk.Key.MonsterId, place) is var head
                         && head.X > 0 && head.X < Screen.Width && head.Y > Screen.Height)
                     select $"{walk.Key.MapName}: {walk.Key.MonsterId}";
        Assert.Equal("", string.Join('\n', cutOff));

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

        static Vector2 HeadOf(int stray, Vector3 place)
        {
            var model = ViewManager.Instance.GetModelConfigById(MonsterManager.Instance.GetMonsterConfigById(stray)!.ModelId)!;
            var height = model.HpOffset[1] * Agents.StatureOf(model, AgentType.MONSTER);
            return Camera.Main!.WorldToScreen(place + Vector3.UnitY * height).AsVector2();
        }
    }

    [Fact]
    public void PlatesFindAPlaceWhereNobodyStandsAndTheGoalOneWhereNobodyWalks()
    {
        new BattleDriver(game.Enter(advanced: true)).Enter(110101).Fill().Start();
        var panes = Interface.Find("FightWnd/hud")!.All<GlassPane>(hidden: true);
        var buttons = Interface.Find("FightWnd/speedBtn")!.Above<GlassPane>()!.Place;
        var checkpoints = Tables.Load<GameConfigRandomCheckpointWave>().Root.Select(wave => wave.MapName).ToHashSet();
        var hiding = from map in Tables.Load<GameConfigBattleMap>().Root
                     from pane in panes
                     where pane.Object.Above<BesideRoads>() is { } plate && (plate.IsAboveRoads || checkpoints.Contains(map.Name))
                     let hidden = HiddenBy(pane.Place, pane.Object.Above<BesideRoads>()!.IsAboveRoads, map)
                     where hidden > pane.Place.Area * MostHidden
                     select $"{map.Name}: {pane.Object.Name} {hidden}";
        Assert.Equal("", string.Join('\n', hiding));

        float HiddenBy(Box plate, bool isAboveRoads, BattleMapEntity map)
        {
            GameMgr.LookAt(map);
            var roads = map.PathIds.Select(id => MonsterManager.Instance.GetLane(id, PathType.Middle));
            var standing = BesideRoads.WhoStands(roads, GameUtil.GetVector3List(map.Bases).Select(stone => stone.OnGround()));
            var walking = isAboveRoads ? [] : BesideRoads.WhoWalks(roads);
            var place = plate.Moved(BesideRoads.WayOut(plate, standing, walking, [buttons]));
            return standing.Concat(walking).Max(figure => figure.Intersect(place).Area);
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

        static List<string> CoveredOn(BattleMapEntity map)
        {
            GameMgr.LookAt(map);
            var stones = GameUtil.GetVector3List(map.Bases).ConvertAll(stone => stone.OnGround());
            return
            [
                .. from before in stones
                   from behind in stones
                   where before != behind && before.Z <= behind.Z
                   let stone = MapManger.StoneAt(behind)
                   where stone.Overlaps(MapManger.FigureOf(before)) || stone.Overlaps(MapManger.StoneAt(before))
                   select $"{before} {behind}",
            ];
        }
    }

    /// <summary>Only bosses who stand strike at heroes, who then have bars, and numbers above them.</summary>
    [Fact]
    public void NobodysHealthLiesOverAnotherHeroBeforeABossWhoStands()
    {
        const float BarAndFigure = 90, HighestNumber = 250;
        new BattleDriver(game.Enter(advanced: true)).Enter(110101);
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

        static List<Vector2> FeetOn(BattleMapEntity map)
        {
            GameMgr.LookAt(map);
            return [.. map.Bases.Select(place => Camera.Main!.WorldToScreen(GameUtil.GetVector3(place)).AsVector2())];
        }
    }

    [Fact]
    public void TheFieldIsSeenThroughWhateverAStrayWalksBehind()
    {
        var battle = new BattleDriver(game.Enter(advanced: true)).Enter(110101).Fill().Start();
        var pane = Interface.Find("FightWnd/lordPlate/health")!.Parent!.Get<Widget>()!;
        Assert.Equal(1, pane.Alpha);
        battle.RunUntil(() => battle.State.agentManager.agentMonsterList.Count > 0);
        game.App.Step();
        StandAt(new(-11, 0, 12));
        Assert.InRange(pane.Alpha, 0, 0.5f);
        // Whatever is pressed has to be found at any moment.
        var buttons = Interface.Find("FightWnd/speedBtn")!.Above<GlassPane>()!.Object.Get<Widget>()!;
        var behind = Camera.Main!.Ray(Interface.ToScreen(buttons.Transform.Position.AsVector2()));
        StandAt(behind.Origin - behind.Direction * (behind.Origin.Y / behind.Direction.Y));
        Assert.InRange(buttons.Alpha, 0.7f, 0.95f);
        StandAt(default);
        Assert.Equal(1, pane.Alpha);

        void StandAt(Vector3 place)
        {
            foreach (var stray in battle.State.agentManager.agentMonsterList.Cast<AgentMonster>())
            {
                stray.Controller.useSkillStopMove = true;
                stray.Transform.Position = place;
            }
            game.App.Step(30, 0.02f);
        }
    }
}
