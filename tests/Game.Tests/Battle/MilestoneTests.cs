using static BaseEntity.Types;

namespace Sixways.Game.Tests.Battle;

/// <summary>Roads and milestones as the sheets place them.</summary>
public sealed class MilestoneTests
{
    private const string BossFields = "boss_", BossBank = "far_bank";

    /// <summary>Whoever fights hand to hand would stand there for nothing.</summary>
    [Fact]
    public void FromEveryMilestoneASwordReachesTheRoad()
    {
        var tables = PackagedTables.Shipped;
        var skills = tables.Load<GameConfigSkill>().Root.Where(skill => skill.Type == SkillTypeEnum.TowerNormalAttack)
            .Select(skill => skill.SkillId).ToHashSet();
        var shortest = tables.Load<GameConfigSkillLevel>().Root.Where(level => skills.Contains(level.SkillId))
            .Min(level => level.AttackRange);
        var roads = tables.Load<GameConfigMapPath>().Root.ToDictionary(path => path.Id, path => GameUtil.GetVector3List(path.PathPoints));
        var useless = from map in tables.Load<GameConfigBattleMap>().Root
                      where !map.Name.StartsWith(BossFields) && map.Name != BossBank
                      from milestone in map.Bases
                      let way = map.PathIds.Min(road => DistanceTo(roads[road], GameUtil.GetVector3(milestone).OnGround()))
                      where way > shortest
                      select $"{map.Name} {milestone.X} {milestone.Z}: {way:0.0}";
        Assert.Equal("", string.Join('\n', useless));
    }

    /// <summary>Nor does anybody walk an earlier one with left and right exchanged.</summary>
    [Fact]
    public void EveryBattleOfTheFirstSixLevelsHasRoadsOfItsOwn()
    {
        const int FirstLevel = 1101, LastLevel = 1106, Mirrored = 200;

        var walked = from wave in PackagedTables.Shipped.Load<GameConfigChapterWave>().Root
                     where wave.ParentId is >= FirstLevel and <= LastLevel
                     from road in wave.Waves.Select(round => round.PathId % Mirrored).Distinct()
                     group wave.Key by road;

        Assert.All(walked, road => Assert.Single(road));
    }

    private static float DistanceTo(List<Vector3> road, Vector3 place) => road.Zip(road.Skip(1)).Min(step =>
    {
        var way = step.Second - step.First;
        var share = Math.Clamp(Vector3.Dot(place - step.First, way) / way.LengthSquared(), 0, 1);
        return Vector3.Distance(place, step.First + way * share);
    });
}
