/*
 * Checks the exact health that skills take, by casting a row at strays, letting range.Finish run
 * it out and reading Lost. The constructor fixes attack and critical damage, so the expected
 * numbers can be given to the point. Tests that need other conditions add buffs, change the hero's
 * properties or alter a clone of a row before the cast.
 */
using static BaseEntity.Types;
using static Sixways.Game.Tests.Support.SkillRange;

namespace Sixways.Game.Tests.Battle.Skills;

/// <summary>A hero with an attack of 1000, whose critical hits do no more than others unless a test says so.</summary>
public sealed class DamageTests : HeadlessTest
{
    private const int Blow = 180001, GoodStone = 120003, Rain = 90004;

    private readonly SkillRange range;

    public DamageTests()
    {
        range = new(App);
        range.Hero.baseBattleProp[AttributeType.Attack] = 1000;
        // Reckoned in thousandths: 1000 leaves a critical hit at the plain damage, and the 2000 of
        // the crit test doubles it.
        range.Hero.baseBattleProp[AttributeType.CritDamage] = 1000;
    }

    /// <summary>The strays are the target, one a step and a half behind it, and one far behind the hero.</summary>
    [Theory]
    [InlineData(Blow, 1260, 0, 0)]
    [InlineData(60001, 2 * 620, 0, 0)]
    [InlineData(GoodStone, 5245, 0, 0)]
    [InlineData(150003, 5 * 1295, 0, 0)]
    [InlineData(220003, 2645, 0, 0)]
    [InlineData(100003, 2 * 3345, 0, 0)]
    [InlineData(180003, 2095, 2095, 0)]
    [InlineData(180004, 2 * 2695, 2 * 2695, 0)]
    [InlineData(220004, 3 * 1845, 0, 0)]
    [InlineData(30003, 3 * 1095, 3 * 1095, 0)]
    [InlineData(190003, 2545, 2545, 0)]
    [InlineData(80003, 4 * 945, 4 * 945, 0)]
    [InlineData(80004, 4645, 4645, 0)]
    [InlineData(60003, 2345, 2345, 0)]
    [InlineData(90003, 3 * 1095, 3 * 1095, 0)]
    [InlineData(Rain, 9 * 865, 9 * 865, 0)]
    [InlineData(240004, 6 * 1295, 6 * 1295, 0)]
    [InlineData(320004, 8 * 1095, 8 * 1095, 0)]
    [InlineData(130003, 2 * 1695, 2 * 1695, 0)]
    [InlineData(230003, 3 * 1195, 3 * 1195, 0)]
    [InlineData(150004, 2 * 3345, 2 * 3345, 0)]
    [InlineData(200004, 3 * 945, 3 * 945, 3 * 945)]
    [InlineData(70003, 0, 0, 0)]
    // Its own curse, 30% more, counts for the blow that brings it.
    [InlineData(40003, 8119, 0, 0)]
    public void EachKindStrikesItsOwnAsOftenAsItsRowSays(int skillId, int onTarget, int onNeighbour, int onFarOne)
    {
        AgentMonster[] strays = [range.Dummy(), range.Dummy(new(0, 0, 1.5f)), range.Dummy(new(7, 0, -10))];

        range.Cast(Row(skillId), strays[0]);
        range.Finish();

        // Products such as 3 * 1095 are blows times damage. A broken number is rounded up: 40003
        // would do 6245 without its curse, and 6245 * 1.3 = 8118.5 becomes 8119.
        Assert.Equal([onTarget, onNeighbour, onFarOne], strays.Select(Lost));
    }

    /// <summary>A frame may be as long as ten others: on a slow machine, when a battle goes fast.</summary>
    [Theory]
    [InlineData(190003)]
    [InlineData(30003)]
    [InlineData(250003)]
    [InlineData(60003)]
    [InlineData(80004)]
    public void WhatFliesMissesNobodyBetweenTwoFrames(int skillId)
    {
        var ahead = CalculateManager.Direction(Spot - range.Hero.Position.OnGround());
        var aside = 0.9f * Vector3.Cross(Vector3.UnitY, ahead);
        // Nine strays stand 0.8 apart along the flight, in turn 0.9 to one side, on the line and
        // 0.9 to the other. Number 4, the target, is on the line, as 4 % 3 - 1 = 0.
        var crowd = Enumerable.Range(0, 9).Select(i => range.Dummy(ahead * i * 0.8f + aside * (i % 3 - 1))).ToList();

        var smooth = Strike(Frame);
        var jerky = Strike(10 * Frame);

        Assert.Equal(smooth, jerky);
        // Two runs that hit nobody would be equal as well, so at least five strays must have been
        // struck.
        Assert.True(smooth.Count(static lost => lost > 0) > 4);

        List<int> Strike(float frame)
        {
            // Both runs use the same crowd, so it needs full health again before the second; Lost
            // reckons from Health.
            crowd.ForEach(static stray => stray.SetFullHp(Health));
            range.Cast(Row(skillId), crowd[4], frame);
            range.Finish(frame);
            return crowd.ConvertAll(Lost);
        }
    }

    [Theory]
    [InlineData(Blow, 14000501, 0, 1575)] // a quarter more attack
    [InlineData(Blow, 19000501, 0, 1575)] // a quarter more damage
    [InlineData(GoodStone, 14000501, 0, 6545)] // attack does not raise the flat part
    [InlineData(GoodStone, 19000501, 0, 6557)] // damage does
    [InlineData(GoodStone, 32000501, 0, 7868)] // rage skills by half
    [InlineData(Blow, 32000501, 0, 1260)] // but no attack
    [InlineData(Blow, 40002201, 0, 945)] // a boss's curse takes a quarter
    [InlineData(Blow, 14000501, 28000301, 1969)] // a quarter more on both sides
    [InlineData(Blow, 0, 31000301, 1575)] // broken armour
    [InlineData(Blow, 0, 40000201, 1)] // a shield
    public void BuffsOnEitherSideChangeTheBlow(int skillId, int onHero, int onStray, int expected)
    {
        var stray = range.Dummy();
        range.Buff(range.Hero, onHero);
        range.Buff(stray, onStray, skill: Row(Blow));

        range.Cast(Row(skillId), stray);
        range.Finish();

        // GoodStone's 5245 is 5200 from attack and 45 flat. A quarter more attack gives 6500 + 45
        // = 6545, a quarter more damage 6556.25, rounded up to 6557. Behind a shield a blow still
        // does 1.
        Assert.Equal(expected, Lost(stray));
    }

    [Fact]
    public void MultipliersAreUsedUpByHitsAndSplashesInTurn()
    {
        var (target, beside) = (range.Dummy(), range.Dummy(new(1, 0, 0)));
        var skill = Row(60001).Clone();
        skill.AppendAttack.Add([2, 10.9f]);
        // Hits and splashes draw from one list: the first hit takes 2, its splash 3, the second
        // hit 4. The second splash finds the list empty and does its plain 100.
        skill.DamageCountHurtIncrease.Add([2, 3, 4]);

        range.Cast(skill, target);
        range.Finish();

        Assert.Equal((2 * 620 + 4 * 620, 3 * 100 + 100), (Lost(target), Lost(beside)));
    }

    [Theory]
    [InlineData(0, 0, 12)]
    [InlineData(1000, 170, 240)]
    [InlineData(1e9f, 400, 400)]
    public void CritDecidesHowManyOfFourHundredHitsAreDoubled(float crit, int least, int most)
    {
        range.Hero.baseBattleProp[AttributeType.Crit] = crit;
        range.Hero.baseBattleProp[AttributeType.CritDamage] = 2000;
        // Four hundred doubled hits take 800 * 1260 = 1008000, which the stray has to survive for
        // the count below to hold.
        var stray = range.Battle.Put(at: Spot, hp: 2 * Health);

        for (var shot = 0; shot < 400; shot++)
            range.Battle.State.ActionManager.CreatAmmoObj(Row(Blow), range.Hero, stray);
        range.Finish();

        // A plain hit adds one 1260 and a doubled one two, so the number of 1260s less 400 is the
        // number of critical hits: 600 of them mean 200.
        Assert.InRange((2 * Health - stray.curHp) / 1260 - 400, least, most);
    }

    [Fact]
    public void TheAssistTowerReckonsInWholeNumbersFromItsOwnRow()
    {
        var tower = new AgentAssistTower(AssistTowerManager.Instance.GetAssistTowetEntityBuyId(501)!, default);
        GameMgr.Instance!.CreatObj(tower);
        var stray = range.Dummy();

        range.Battle.State.ActionManager.CreatAmmoObj(Row(501), stray.Position, tower, null, stray);
        range.Finish();

        // The product is divided last and in whole numbers, so the fraction is dropped: level 1
        // gives 180 * 80 / 100 = 144, level 2 gives 169 from 169.2.
        Assert.Equal(180 * (80 + 14 * (PlayerInfo.Instance.Level - 1)) / 100, Lost(stray));
    }

    /// <summary>
    /// Holds for strays that began with Health; the fraction of a point is cut off.
    /// </summary>
    private static int Lost(AgentMonster stray) => (int)(Health - stray.curHp);
}
