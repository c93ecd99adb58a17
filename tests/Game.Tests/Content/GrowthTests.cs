/*
 * Checks the sums of HeroGrowth and GearGrowth against numbers worked out by hand, then the order
 * in which heroes learn and study skills, and the attribute map of HeroEntity. Hero sums read the
 * packaged tables through OdrinAsHeWas, which fixes the figures of one hero, so rebalancing him
 * leaves the expected numbers valid. Gear sums use the packaged rows as they are.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Content;

public sealed class GrowthTests
{
    /// <summary>A warrior of Highmark with 930 health, 84 attack and 56 defence, who wears swords and plate.</summary>
    private const int Odrin = 70001;

    private static readonly HeroGrowth Heroes = new(new OdrinAsHeWas());
    private static readonly GearGrowth Gear = PackagedTables.Shipped.Lookup<GearGrowth>();

    /// <summary>
    /// Level 1 is the base, so level 11 has grown ten times: 10 × 65.1 = 651 health. Star 1 alone
    /// stands for 5 × 19 and star 1 with step 2 for 7 × 19, so a star holds five steps. The 37.2 is
    /// 3.72 for each of the ten levels. Where a percentage applies, the whole sum is multiplied
    /// first and rounded once.
    /// </summary>
    private static readonly Dictionary<string, (HeroProgress Hero, AttributeType Attribute, double Expected)> Cases = new()
    {
        ["a level adds 7% of the base"] = (new(Odrin, Level: 11), AttributeType.MaxHp, 930 + 651),
        ["star steps add up"] = (new(Odrin, Star: 1, StarStep: 2), AttributeType.MaxHp, Math.Round((930 + 7 * 19) * 1.00975)),
        ["a star adds to every level"] = (new(Odrin, Level: 11, Star: 1), AttributeType.MaxHp, Math.Round((1581 + 95 + 37.2) * 1.00804)),
        ["finished steps count, with their runes"] = (new(Odrin, Grade: 2, GradeStep: 1), AttributeType.Attack, 84 + 3 * 3 + 6 + 12 + 21),
        ["an inlaid rune counts at once"] = (new(Odrin) { Runes = [31011] }, AttributeType.Attack, 84 + 6),
        ["a fate adds its share"] = (new(Odrin) { Fates = [12] }, AttributeType.Attack, 84 + 25),
        ["all slate runes, then the camp's 5%"] = (new(Odrin, Grade: 6), AttributeType.Defence, Math.Round((56 + 16 * 2 + 592) * 1.05)),
        ["two pieces of a suit give 2%"] = (new(Odrin) { Gear = [new(20111, Level: 11), new(20121)] }, AttributeType.Attack, 120),
    };

    public static TheoryData<string> CaseNames => [.. Cases.Keys];

    [Theory]
    [MemberData(nameof(CaseNames))]
    public void AHeroGrows(string way) => Assert.Equal(Cases[way].Expected, Heroes.Attributes(Cases[way].Hero)[Cases[way].Attribute]);

    [Fact]
    public void MasteryComesWithItsRankAndRaisesOnlyItsMaterial()
    {
        // The difference between the same hero with and without the sword leaves what the sword
        // brings, including the share that mastery adds to it.
        double FromSword(int grade, int level)
        {
            var bare = new HeroProgress(Odrin, Grade: grade) { SkillLevels = new Dictionary<int, int> { [901] = level } };
            var armed = bare with { Gear = [new(20711)] };
            return Heroes.Attributes(armed)[AttributeType.Attack] - Heroes.Attributes(bare)[AttributeType.Attack];
        }

        // The sword gives 180. Mastery adds nothing at rank 4, about 4% at rank 5, and 20% with
        // its skill at level 5: 180 × 1.2 = 216.
        Assert.Equal([180, 187, 216], new[] { FromSword(4, 0), FromSword(5, 0), FromSword(5, 5) });
    }

    [Fact]
    public void GearStarsMultiplyStrengtheningAndAPotentialWaitsForItsTier()
    {
        // Level 11 means ten steps of 15, raised by 1.2 for the stars: 300 + 180 + 24 = 504. The
        // stars touch neither the base nor the 24. Three decimals are compared because 1.2 has no
        // exact binary form.
        Assert.Equal(300 + 15 * 10 * 1.2 + 24, Gear.OfPiece(new(20811, Level: 11, Star: 3)).Total[AttributeType.Attack], 3);
        Assert.Equal(300 + 18, Gear.OfPiece(new(20811, DevourStage: 3)).Total[AttributeType.Attack]);
        // The potential rises with each third stage, at 3, 6 and 9, and stays level between them.
        Assert.Equal(
            [0, 0, 0, 1, 1, 1, 2, 2, 2, 3],
            Enumerable.Range(0, 10).Select(stage => Gear.OfWorn([new(20811, DevourStage: stage)], [])[AttributeType.AttackPer]));
    }

    [Fact]
    public void EveryHeroLearnsOneSkillARankAndCanStudyEveryLevelOfIt()
    {
        foreach (var (id, steps) in Heroes.Grades)
        {
            // Step 0 marks one row for each rank. The last is skipped because no rank follows in
            // which its skill could appear.
            foreach (var finished in steps.Where(step => step.Step == 0).SkipLast(1))
                Assert.Equal([finished.UnlockSkillId], Heroes.SkillsAt(id, finished.Grade + 1).Except(Heroes.SkillsAt(id, finished.Grade)));

            var skills = Heroes.SkillsAt(id, steps[^1].Grade).ToHashSet();
            // A level that needs rank 5, say, must find its skill in the first row of rank 4,
            // since what a rank's row grants comes with the next rank. First throws if there is no
            // such row. Level 1 and awakened ranks are exempt.
            Assert.All(
                Heroes.SkillLevels.Values.Where(row => row is { Level: > 1, UnlockGrade: < HeroGrowth.AwakenedGrade }
                    && skills.Contains(row.SkillId)),
                row => Assert.Contains(row.SkillId, steps.First(step => step.Grade == row.UnlockGrade - 1).TalentSkills));
        }
    }

    [Fact]
    public void AnAttributeMapKeepsItsListsOrderAndRefusesADouble()
    {
        AddBattleProp attack = new() { Attr = AttributeType.Attack }, health = new() { Attr = AttributeType.MaxHp };
        var hero = new HeroEntity { BaseBattleProp = { attack, health } };

        Assert.Equal([attack, health], hero.BaseBattlePropDic.Values);
        // The map is built once for an entity and then kept; a clone needs its own, or it would
        // show the bonuses of the entity it was copied from.
        Assert.Same(hero.BaseBattlePropDic, hero.BaseBattlePropDic);
        Assert.NotSame(hero.BaseBattlePropDic, hero.Clone().BaseBattlePropDic);
        Assert.Throws<InvalidDataException>(() => new HeroEntity { BaseBattleProp = { health, health } }.BaseBattlePropDic);
    }

    /// <summary>The packaged tables but for Odrin's own figures, so that balancing him breaks no rule.</summary>
    private sealed class OdrinAsHeWas : TableSource
    {
        /// <summary>
        /// The clone keeps the changed figures out of the shared packaged tables. A table that
        /// isn't packaged stays null.
        /// </summary>
        protected override T? Read<T>(string name, MessageParser<T> parser) where T : class
        {
            var table = PackagedTables.Shipped.Find<T>(name)?.Clone();
            // The "is var" part is always true and just gives the row a name; Single throws if the
            // hero is missing or there twice.
            if (table is GameConfigHero heroes && heroes.Root.Single(hero => hero.Id == Odrin) is var odrin)
            {
                Set(odrin.BaseBattleProp, 930, 84, 56);
                // These are 7% of 930, 84 and 56, the growth for one level.
                Set(odrin.AddBattleProp, 65.1f, 5.88f, 3.92f);
            }
            return table;
        }

        /// <summary>
        /// Changes values in place and adds no bonus; attributes other than these three keep their
        /// packaged value.
        /// </summary>
        private static void Set(IEnumerable<AddBattleProp> bonuses, float health, float attack, float defence)
        {
            foreach (var bonus in bonuses)
            {
                bonus.Value = bonus.Attr switch
                {
                    AttributeType.MaxHp => health,
                    AttributeType.Attack => attack,
                    AttributeType.Defence => defence,
                    _ => bonus.Value,
                };
            }
        }
    }
}
