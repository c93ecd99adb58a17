/*
 * Checks the arithmetic of gear: attributes and power of a piece, the effect of masteries, the
 * cost of strengthening and the return from melting. Small rows built by hand isolate one rule at
 * a time, Priced supplies a short price list, and Shipped runs the same code on the packaged
 * tables. The numbers are chosen so that rounding at the wrong step gives another result.
 */
using static BaseEntity.Types;
using static BaseEntity.Types.AttributeType;

namespace Sixways.Game.Tests.Items;

public sealed class GearRuleTests
{
    private const int Sword = 20111, RedSword = 20811, RedCrown = 20831, SwordMastery = 901, Coin = KnapsackType.Coin;

    private static readonly GearCosts Shipped = new(PackagedTables.Shipped);

    /// <summary>
    /// Level 5 means four steps of 10, times the star's 1.5, which is 60. A flat mastery of 25.9 is
    /// cut to 25 and added to both parts, 50 in all; 20 percent adds 20 and 12. The star's extra 7
    /// joins only the total.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 100, 60, 0)]
    [InlineData(2, 25.9, 125, 85, 50)]
    [InlineData(102, 20, 120, 72, 32)]
    public void MasteryRaisesBaseAndStrengtheningButNotStars(int attr, float value, float ofBase, float ofStrengthening, float ofMastery)
    {
        var row = new EquipEntity { BaseBattleProp = { Prop(Attack, 100) }, AddBattleProp = { Prop(Attack, 10) } };
        var star = new EquipStarEntity { BattlePropRatio = 1.5f, ExtraBattleProp = { Prop(Attack, 7) } };
        var piece = new GearAttributes(row, 5, star, null, attr == 0 ? null : Prop((AttributeType)attr, value));
        Assert.Equal(
            (ofBase, ofStrengthening, ofMastery, ofBase + ofStrengthening + 7),
            (piece.Base[Attack], piece.Strengthening[Attack], piece.Mastery.GetValueOrDefault(Attack), piece.Total[Attack]));
    }

    [Fact]
    public void BlessingsAndPowerCutTheirFractions()
    {
        var row = new EquipEntity { BaseBattleProp = { Prop(AttackPer, 10), Prop((AttributeType)1, 101), Prop(Attack, 3.3f) } };
        var stage = new EquipDevourEntity { BlessingAddBattleProp = { Prop(AttackPer, 50), Prop(Attack, 30.7f) } };
        var piece = new GearAttributes(row, 1, null, stage, null);
        // The blessing of 50 raises the 10 by half to 15, while the flat 30.7 is cut to 30 before
        // it joins 3.3.
        Assert.Equal((15, 33.3f), (piece.Base[AttackPer], piece.Total[Attack]));
        // Each product is cut by itself: 50.5 gives 50 and 66.6 gives 66. Cutting only the sum of
        // 117.1 would give 117.
        Assert.Equal(50 + 66, piece.Power([Prop((AttributeType)1, .5f), Prop(Attack, 2)]));
    }

    [Theory]
    [InlineData(Sword, 14 * 1.11)]
    [InlineData(20112, 14)]
    [InlineData(RedSword, 300 * 1.04)]
    [InlineData(20812, 300 * 1.04)]
    [InlineData(20861, 150)]
    public void AMasteryGoesByMaterialAndForRedGearByGrade(int equipId, double attack)
    {
        var learned = new HeroGrowth(PackagedTables.Shipped).SkillLevels[(SwordMastery, 3)];
        Assert.Equal(attack, Shipped.Growth.OfPiece(new(equipId), [learned]).Total[Attack], 3);
    }

    /// <summary>
    /// Levels 11 to 14 cost 100, 300, 50 and 200. With 260 the second does not fit, and the cheap
    /// third may not be reached past it. The player's level is a limit too, and without a next
    /// level everything is 0. The last row ends with the price list, at 650.
    /// </summary>
    [Theory]
    [InlineData(14, 260, 100, 1, 100)]
    [InlineData(14, 450, 100, 3, 450)]
    [InlineData(11, 9999, 100, 1, 100)]
    [InlineData(10, 9999, 0, 0, 0)]
    [InlineData(60, int.MaxValue, 100, 4, 650)]
    public void StrengtheningStopsAtTheFirstLevelThatDoesNotFit(int playerLevel, int budget, int next, int levels, int total)
    {
        using var tables = Priced(11, 100, 300, 50, 200);
        Assert.Equal((next, levels, total), new GearCosts(tables.Tables).Afford(Sword, 10, playerLevel, budget));
    }

    [Fact]
    public void MeltingGivesTheBestStarMaterialsFirstAndRoundsEachLevelDown()
    {
        using var tables = Priced(2, 7, 7, 7);
        // Level 3 was reached by two paid levels. Each price of 7 returns 5 after rounding down,
        // and the third price, for level 4, does not count.
        var back = new GearCosts(tables.Tables).MeltingReturn(Sword, level: 3, starExp: 1050);
        Assert.Equal([(14003, 1), (14002, 3), (14001, 4 + 2), (Coin, 200 + 5 + 5)], back.Select(entry => (entry.Key, entry.Value)));
        Assert.Equal([Coin, 14001], Shipped.MeltingReturn(RedCrown, 1, 0).Keys);
    }

    private static AddBattleProp Prop(AttributeType attr, float value) => new() { Attr = attr, Value = value };

    /// <summary>
    /// The rows fit only type 1 and quality 1, with one price for each level from firstLevel up.
    /// The caller disposes the result.
    /// </summary>
    private static ChangedTables Priced(int firstLevel, params int[] prices) => new ChangedTables().With(new GameConfigEquipStrength
    {
        Root =
        {
            prices.Select((price, step) => new EquipStrengthEntity
            {
                Type = 1, Quality = 1, Level = firstLevel + step, CostInfo = { new CostInfo { Type = Coin, Num = price } },
            }),
        },
    });
}
