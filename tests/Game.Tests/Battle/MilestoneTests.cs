/*
 * Checks the packaged tables for maps, waves and roads instead of playing a battle. Three of the
 * tests build a query that turns offending rows into lines of text and expect those lines, joined,
 * to be empty, so a failure prints the culprits by map or road. The fourth groups battles by the
 * outline of their roads and expects one battle in each group. Distances are measured on the
 * middle line of a road through DistanceTo, which RoadTests uses as well.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Battle;

/// <summary>Roads and milestones as the sheets place them.</summary>
public sealed class MilestoneTests
{
    /// <summary>
    /// Maps whose name begins with the first or equals the second are exempt from the rule of
    /// reach; a new map named that way escapes the check.
    /// </summary>
    private const string BossFields = "boss_", BossBank = "far_bank";

    /// <summary>Whoever fights hand to hand would stand there for nothing.</summary>
    [Fact]
    public void FromEveryMilestoneASwordReachesTheRoad()
    {
        var tables = PackagedTables.Shipped;
        var skills = tables.Load<GameConfigSkill>().Root.Where(skill => skill.Type == SkillTypeEnum.TowerNormalAttack)
            .Select(skill => skill.SkillId).ToHashSet();
        // The shortest range over all levels of all normal tower attacks, so a milestone passes
        // only if the weakest of them reaches the road. Min throws on an empty selection, so a
        // table without such skills can't pass unnoticed.
        var shortest = tables.Load<GameConfigSkillLevel>().Root.Where(level => skills.Contains(level.SkillId))
            .Min(level => level.AttackRange);
        var roads = tables.Load<GameConfigMapPath>().Root.ToDictionary(path => path.Id, path => GameUtil.GetVector3List(path.PathPoints));
        // The nearest road of the map counts, and a distance equal to the range still passes.
        var useless = from map in tables.Load<GameConfigBattleMap>().Root
                      where !map.Name.StartsWith(BossFields) && map.Name != BossBank
                      from milestone in map.Bases
                      let way = map.PathIds.Min(road => DistanceTo(roads[road], GameUtil.GetVector3(milestone).OnGround()))
                      where way > shortest
                      select $"{map.Name} {milestone.X} {milestone.Z}: {way:0.0}";
        Assert.Equal("", string.Join('\n', useless));
    }

    /// <summary>The lord is whom one defends, so whoever stands before him stands a step aside.</summary>
    [Fact]
    public void NobodyStandsRightBeforeTheLord()
    {
        // Half the width and the depth of the strip kept free on the lord's side of lower Z. A
        // milestone 1 to the side and 2 before him is reported; one exactly 1.2 aside or 3.2
        // before him is not.
        var (aside, before) = (1.2f, 3.2f);
        var tables = PackagedTables.Shipped;
        (string Map, IList<Coordinate> Towers, IList<float> Lord)[] fields =
        [
            .. tables.Load<GameConfigChapterWave>().Root.Select(wave => (wave.MapName, wave.Tower, wave.MainHeroBirthPos)),
            .. tables.Load<GameConfigTrialStoryWave>().Root.Select(wave => (wave.MapName, wave.Tower, wave.MainHeroBirthPos)),
            .. tables.Load<GameConfigStarChapterWave>().Root.Select(wave => (wave.MapName, wave.Tower, wave.MainHeroBirthPos)),
            .. tables.Load<GameConfigChaoticRealmWave>().Root.Select(wave => (wave.MapName, wave.Tower, wave.MainHeroBirthPos)),
            .. tables.Load<GameConfigWorldBossWave>().Root.Select(wave => (wave.MapName, wave.Tower, wave.MainHeroBirthPos)),
        ];
        // Index 0 of the lord's place is X and 2 is Z. Waves may share a map, so the same line can
        // come up repeatedly and is made distinct for the message.
        var hidden = from field in fields
                     from milestone in field.Towers
                     where MathF.Abs(milestone.X - field.Lord[0]) < aside && field.Lord[2] - milestone.Z is > 0 and var way && way < before
                     select $"{field.Map} {milestone.X} {milestone.Z}";
        Assert.Equal("", string.Join('\n', hidden.Distinct()));
    }

    /// <summary>Beside some roads there is only water, or nothing.</summary>
    [Fact]
    public void NobodyWalksBesideHisRoad()
    {
        // A lane may stray 1.1 from the middle of its road and is sampled every 0.25. A stretch
        // 1.1 long gives 1 + 4 places, at 0, 0.25, 0.5, 0.75 and 1; the added 0.001 absorbs
        // rounding.
        const float Road = 1.1f, Step = 0.25f;
        var beside = from path in PackagedTables.Shipped.Load<GameConfigMapPath>().Root
                     let road = GameUtil.GetVector3List(path.PathPoints)
                     let lanes = MonsterManager.LanesOf(path)
                     from lane in lanes
                     from way in lane.Zip(lane.Skip(1))
                     from along in Enumerable.Range(0, 1 + (int)(Vector3.Distance(way.First, way.Second) / Step))
                     let place = CalculateManager.Towards(way.First, way.Second, along * Step)
                     where DistanceTo(road, place) > Road + 0.001f
                     select $"{path.Id}: {place.X:0.0} {place.Z:0.0}";
        Assert.Equal("", string.Join('\n', beside));
    }

    /// <summary>Nor does anybody walk an earlier one with left and right exchanged.</summary>
    [Theory]
    [InlineData(1101, 1110)]
    [InlineData(2101, 2110)]
    [InlineData(3101, 3110)]
    [InlineData(4101, 4110)]
    [InlineData(5101, 5110)]
    [InlineData(6101, 6110)]
    public void NoBattleOfAChapterHasARoadWithTheOutlineOfAnothers(int firstLevel, int lastLevel)
    {
        var roads = PackagedTables.Shipped.Load<GameConfigMapPath>().Root.ToDictionary(path => path.Id, OutlineOf);

        // Distinct works within one wave, so a battle may send several rounds down the same
        // outline. Across waves the outline must belong to a single key.
        var walked = from wave in PackagedTables.Shipped.Load<GameConfigChapterWave>().Root
                     where wave.ParentId >= firstLevel && wave.ParentId <= lastLevel
                     from outline in wave.Waves.Select(round => roads[round.PathId]).Distinct()
                     group wave.Key by outline;

        Assert.All(walked, outline => Assert.Single(outline));
    }

    /// <summary>The steps of a road behind its first one, which may only come from farther away, as if it began on the left.</summary>
    private static string OutlineOf(MapPathEntity path)
    {
        var points = path.PathPoints;
        // A road that begins on the right has its X steps negated. X of 5, 2, -3 and its mirror
        // -5, -2, 3 both yield a step of 5 once the first step is dropped, so they count as the
        // same outline.
        var way = points[0].X < points[^1].X ? 1 : -1;
        return string.Join(' ', points.Skip(1).Zip(points.Skip(2), (from, to) => $"{way * (to.X - from.X):0.#},{to.Z - from.Z:0.#}"));
    }

    /// <summary>
    /// Projects the place onto each step and clamps the share to the step's ends. For a step from X
    /// 0 to 4 and a place at X 6, 24 / 16 = 1.5 becomes 1, and the distance is 2. The road needs
    /// two points or more, and neighbours must differ because their squared length divides.
    /// </summary>
    internal static float DistanceTo(List<Vector3> road, Vector3 place) => road.Zip(road.Skip(1)).Min(step =>
    {
        var way = step.Second - step.First;
        var share = Math.Clamp(Vector3.Dot(place - step.First, way) / way.LengthSquared(), 0, 1);
        return Vector3.Distance(place, step.First + way * share);
    });
}
