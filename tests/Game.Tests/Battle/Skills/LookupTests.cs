/*
 * Checks the lookups that skills and walkers rely on, by calling them directly with hand-made
 * positions and known ids instead of running a battle. A SkillRange is made where a battle or the
 * tables are needed, while the lanes are reckoned from a plain list of points.
 */
using static Sixways.Game.Battle.CalculateManager;

namespace Sixways.Game.Tests.Battle.Skills;

/// <summary>Who stands in an area, where lanes run, and which level of a skill counts.</summary>
public sealed class LookupTests : HeadlessTest
{
    [Theory]
    [InlineData(0, 0, 0, "circle open sector rectangle")]
    [InlineData(4, 0, 0, "circle sector rectangle")]
    [InlineData(2, 0, 2, "circle open sector")]
    [InlineData(2, 0, -0.9f, "circle open sector rectangle")]
    [InlineData(0.5f, 0, 0.9f, "circle open rectangle")]
    [InlineData(-1, 0, 0, "circle open")]
    [InlineData(1, 5.5f, 0, "")]
    public void AreasThatLookAlongXHaveTheirEdges(float x, float y, float z, string expected)
    {
        new SkillRange(App).Battle.Put(at: new(x, y, z));
        // A hair behind the middle, so that the turn's rounding leaves both ends of the rectangle inside.
        var (turn, foot) = (Angles.Facing(Vector3.UnitX), new Vector3(-0.001f, 0, 0));
        (string Name, int Found)[] areas =
        [
            ("circle", CalculateRoundessEnemy(AgentType.MONSTER, default, 4).Count),
            ("open", CalculateRoundessEnemyAgents(AgentType.MONSTER, default, 4).Count),
            ("sector", DoCollect(Vector3.UnitX, default, turn, AreaShape.Sector, new(4, 90)).Count),
            ("rectangle", DoCollect(Vector3.UnitX, foot, turn, AreaShape.Rectangle, new(4.01f, 2)).Count),
        ];

        // The areas that found the stray are joined in the order of the array, which the expected
        // text must follow. At (4, 0, 0) the open circle drops out because it excludes its rim;
        // (0.5, 0, 0.9) lies about 61 degrees aside, beyond the sector's 45 but within the
        // rectangle's half width of 1.
        Assert.Equal(expected, string.Join(' ', areas.Where(area => area.Found > 0).Select(area => area.Name)));
    }

    [Fact]
    public void SideLanesKeepTheirSideAndCloseWithALoop()
    {
        List<Vector3> road = [new(-9, 0, 0), new(0, 0, 0), new(0, 0, 5), new(5, 0, 5), new(5, 0, 0), new(0, 0, 0)];

        var lanes = GetPathNodeList(road, isLoop: true);

        Assert.Equal(new(-9, 0, 0.7f), lanes[1][0]);
        // The road comes back to its second point, so with a loop each side lane must end exactly
        // on its own second node.
        Assert.Equal((lanes[1][1], lanes[2][1]), (lanes[1][^1], lanes[2][^1]));
        // Compares the two side lanes leg by leg, for the legs that end at nodes 1 to 4; a lane
        // that changed sides at a corner would cross the other.
        Assert.All([1, 2, 3, 4], node =>
            Assert.False(IsIntersection(lanes[1][node - 1], lanes[1][node], lanes[2][node - 1], lanes[2][node])));
        Assert.Equal(new(0, 0, -0.7f), GetPathNodeList(road, isLoop: false)[2][^1]);
    }

    [Fact]
    public void LevelsAreFoundByRank()
    {
        _ = new SkillRange(App);
        var skills = SkillManager.Instance;

        // The ranks of this skill's levels are 1 2 2 3 3 4 4 5 5 5.
        Assert.Equal([8, 9, 10], skills.GetSkillLevelConfigById(10002, 4, 0)!.Keys);
        Assert.Equal([9, 10], skills.GetSkillLevelConfigById(10002, 4, 10002)!.Keys);
        // The level after the learned one counts, but none below rank 5: from 1 it jumps to 8,
        // from 8 it goes to 9, and 10, the highest, stays.
        Assert.Equal([8, 9, 10], new[] { 1, 8, 10 }.Select(learned => skills.GetSkillLevelConfig(10002, 5, learned)!.Level));
        Assert.Equal((10, 0), (skills.GetSkillMaxLevelById(10002), skills.GetSkillMaxLevelById(400001)));
        Assert.Null(skills.GetSkill(70001, 10002, isAddLevel: true));
        Assert.Equal(1, skills.GetSkillNextLevel(70001, 10002, isNext: false)!.Level);
    }
}
