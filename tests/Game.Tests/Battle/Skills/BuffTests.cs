/*
 * Puts buffs on heroes and strays in a headless battle and checks attributes, health, looks and
 * movement while the buffs run and after they end. A typical test takes a row, shipped or filled
 * by Rewrite, hands its id to range.Buff, lets range.Battle.Run pass the time and then reads the
 * bearer. Rewrite changes rows of the tables in place, so Dispose has to make the tables forget
 * them before other tests read them. Many expected numbers rest on the hero's attack of 1000, set
 * in the constructor.
 */
using static BaseEntity.Types;
using static Sixways.Game.Tests.Support.SkillRange;
using static Sixways.Rules.BuffOverlayType;

namespace Sixways.Game.Tests.Battle.Skills;

public sealed class BuffTests : HeadlessTest
{
    private const int Burn = 2000201, Ignite = 2000401, Stun = 1000301, LongStun = 5000401;

    private readonly SkillRange range;
    /// <summary>
    /// Rewrite takes this id and moves it on by one, so two buffs of one test get rows of their own
    /// and meet by their overlay rule.
    /// </summary>
    private int spareRow = 1000401;

    public BuffTests()
    {
        range = new(App);
        range.Hero.baseBattleProp[AttributeType.Attack] = 1000;
    }

    /// <summary>All games of a process share the rows of their tables, and some have been rewritten.</summary>
    public override void Dispose()
    {
        base.Dispose();
        PackagedTables.Shipped.Forget();
    }

    private AgentHero Hero => range.Hero;

    private BufferManager Buffs => range.Battle.State.bufferManager;

    /// <summary>
    /// Two raises of attack, the second a second after the first; attack is read every second, from half a second after that.
    /// </summary>
    [Theory]
    [InlineData(COVER, 50, 3, 30, 1, "30 0 0 0 0")]
    [InlineData(TIME_PART, 50, 3, 30, 3, "80 80 30 0 0")]
    [InlineData(TIME_OVERLAY, 50, 3, 30, 2, "50 50 50 50 0")]
    [InlineData(TIME_OVERLAY, 30, 3, 50, 2, "50 50 50 50 0")]
    [InlineData(TIME_LONGER, 50, 2, 30, 4, "80 80 80 80 0")]
    [InlineData(TIME_LONGER, 50, 5, 30, 1, "80 50 50 50 0")]
    [InlineData(INTERVAL_OPERANT, 50, 2, 30, 3, "50 0 0 0 0")]
    [InlineData(HAVE_SAME_UNOPERANT, 50, 3, 30, 4, "50 50 0 0 0")]
    public void ASecondBuffMeetsTheFirstByItsRule(
        BuffOverlayType rule, int first, int firstLasts, int second, int secondLasts, string raises)
    {
        range.Buff(Hero, Rewrite(BuffType.ChangeAtk, firstLasts, [1, first, 0, 2], rule).Id);
        range.Battle.Run(1);
        range.Buff(Hero, Rewrite(BuffType.ChangeAtk, secondLasts, [1, second, 0, 2], rule).Id);

        List<float> seen = [];
        for (var reading = 0; reading < 5; reading++)
        {
            // Counted from the first buff, the readings fall at 1.5, 2.5, 3.5, 4.5 and 5.5
            // seconds, half a second away from the whole seconds at which buffs end.
            range.Battle.Run(reading == 0 ? 0.5f : 1);
            seen.Add(Hero.GetAttack() - 1000);
        }

        // TIME_PART lets both run side by side, 50 until second 3 and 30 until second 4, hence 80
        // 80 30 0 0. TIME_OVERLAY adds the times, 3 + 2, and keeps the larger amount, so 50 shows
        // four times and is gone at 5.5.
        Assert.Equal(raises, string.Join(' ', seen));
        Assert.Empty(Buffs.GetBuffer(Hero.gpid)!.Buffs);
    }

    [Theory]
    [InlineData(TIME_PART, 2, 0, 1020)]
    [InlineData(TIME_PART, 0, 0, 1050)]
    [InlineData(COVER, 2, 0, 1010)]
    [InlineData(INTERVAL_OPERANT, 0, 60, 1010)]
    public void CopiesAreLimitedAndAllTakenBackOnce(BuffOverlayType rule, int most, int interval, int attack)
    {
        var row = Rewrite(BuffType.ChangeAtk, 9, [1, 10, 0, 2], rule);
        (row.OverlayCount, row.TriggerInterval) = (most, interval);

        for (var copy = 0; copy < 5; copy++)
            range.Buff(Hero, row.Id);
        // With a limit of 2, two of the five copies count: 1000 + 2 * 10. A limit of 0 means none,
        // so five count and give 1050.
        Assert.Equal(attack, Hero.GetAttack());

        Buffs.RemoveBuffByType(Hero.gpid, BuffType.ChangeAtk);
        // The second removal finds nothing left and must not subtract the raise once more, which
        // would push the attack below 1000.
        Buffs.RemoveBuffByType(Hero.gpid, BuffType.ChangeAtk);
        Assert.Equal(1000, Hero.GetAttack());

        range.Battle.Run(0.1f);
        range.Buff(Hero, row.Id);
        // The interval of 60 seconds outlives the removal, so 0.1 seconds later the row is still
        // refused; without an interval it takes hold again.
        Assert.Equal(interval > 0 ? 1000 : 1010, Hero.GetAttack());
    }

    [Theory]
    [InlineData(BuffType.ChangeAtk, BuffSpeciesType.DEBUFF, 1, 5000, 2, 0)]
    [InlineData(BuffType.AttackSpeed, BuffSpeciesType.BUFF, 2, 0.95, 9, 0.2f)]
    [InlineData(BuffType.AddAttackRange, BuffSpeciesType.BUFF, 2, 0.5, 0, 1.5f)]
    [InlineData(BuffType.HpUnderAddDamageBonus, BuffSpeciesType.BUFF, 0.3, 0.5, 0, 1.5f)]
    [InlineData(BuffType.ChangeAngerSpeed, BuffSpeciesType.BUFF, 2, 1, 0, 2)]
    [InlineData(BuffType.RandomMultipleHurt, BuffSpeciesType.BUFF, 2, 2, 0, 3)]
    public void AChangeStopsAtItsLimitAndGoesWithItsTime(
        BuffType type, BuffSpeciesType species, double kind, double amount, int attribute, float times)
    {
        // One product covers the getters of all the tested types: the ratio to its earlier value
        // is the change of the one that the buff touches, and a side effect on another would spoil
        // it.
        float Product() => Hero.GetAttack() * Hero.GetAttackSpeed() * Hero.GetAttackRange(1) * Hero.GetHpUnderAddDamageBonus()
            * Hero.GetAngerRenewal() * Hero.GetRandomMultiple();
        var before = Product();
        var row = Rewrite(type, 1, [kind, amount, 0, attribute]);
        row.BuffSpeciesType = (int)species;

        range.Buff(Hero, row.Id);
        // Taking a flat 5000 from an attack of 1000 stops at 0, and 0.95 off the attack speed
        // stops at 0.2 instead of 0.05.
        Assert.Equal(times, Product() / before, 0.001);

        range.Battle.Run(1.1f);
        Assert.Equal(before, Product());
    }

    [Theory]
    [InlineData(5000, 1 / 60f, 4 * 100)]
    [InlineData(Health, 1 / 60f, 4 * 350)]
    [InlineData(Health, 1 / 144f, 4 * 350)]
    [InlineData(Health, 0.1f, 4 * 350)]
    public void ABurnTakesItsShareEverySecondButNoMoreThanTheGiversAttackAllows(int health, float step, int lost)
    {
        var stray = range.Battle.Put(at: Spot, hp: health);

        range.Buff(stray, Burn);
        range.Battle.Run(6, step);

        // Six seconds hold four ticks whatever the step. A tick takes 2% of the full health, 100
        // of 5000, until the cap of 350 that goes with an attack of 1000.
        Assert.Equal(health - lost, stray.curHp);
    }

    [Fact]
    public void OnlyTheBurningFlareUpAndThenBurnNoMore()
    {
        var (burning, cold) = (range.Dummy(), range.Dummy());
        range.Buff(burning, Burn);

        range.Buff(burning, Ignite);
        range.Buff(cold, Ignite);
        range.Battle.Run(5);

        // A burn that went on would take up to 350 more a second, so the exact 1600 also shows
        // that the flare ended it.
        Assert.Equal((Health - 1600, Health), ((int)burning.curHp, (int)cold.curHp));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ABountyIsPaidForAStrayThatAHitFells(bool byHit)
    {
        const int Bounty = 10000301, Paid = 20;
        var stray = range.Battle.Put(at: Spot, hp: 1000);
        // Set after the stray is placed, so its full health stays 1000 and a burn's tick of 2%,
        // about 20, fells it just as the hit of 5 does.
        stray.curHp = 5;
        range.Buff(stray, Bounty);

        if (byHit)
            new AttackHit([stray.gpid], 5, Row(180001), Hero.gpid).Fire();
        else
            range.Buff(stray, Burn);
        range.Battle.Run(2);

        Assert.Equal((true, byHit), (stray.IsDie(), Hero.CurAnger >= Paid));
    }

    [Fact]
    public void AStrayWalksOnOnlyWhenItsLastStunIsOver()
    {
        var stray = range.Battle.Put();
        range.Buff(stray, LongStun);
        range.Buff(stray, Stun);

        // The second stun must not free the stray by ending while the longer one still holds it.
        Assert.Equal(2, range.Battle.RunUntil(() => stray.Position != stray.birthPos), 0.1);
    }

    [Theory]
    [InlineData(0.3f, "Monster")]
    [InlineData(2, "Hid")]
    public void AHiddenStrayCanBeFoundAgainAfterwards(float seconds, string layerAfterASecond)
    {
        var stray = range.Dummy();

        range.Buff(stray, Rewrite(BuffType.Hid, seconds, []).Id);
        range.Battle.Run(1);
        Assert.Equal(layerAfterASecond, stray.obj!.Layer);

        range.Battle.Run(2);
        Assert.Equal(("Monster", 1f), (stray.obj.Layer, stray.obj.Below<Model>()!.Alpha));
    }

    [Fact]
    public void ADroppedSureCritDoesNotEndTheRunningOne()
    {
        range.Buff(Hero, Rewrite(BuffType.NextNormalAttackCrit, 0, [1, 3], HAVE_SAME_UNOPERANT).Id);
        range.Buff(Hero, Rewrite(BuffType.NextNormalAttackCrit, 0, [1, 1], HAVE_SAME_UNOPERANT).Id);

        // The query is lazy: ToList in the assertion fires the three messages, each before its
        // flag is read. The running buff's 3 is used up by the third; had the dropped buff's 1
        // counted, the first flag would already be false.
        var flags = Enumerable.Range(0, 3).Select(_ =>
        {
            WQMsgDispatcher.FireMsg(SceneEvent.ON_REFRESH_ATTACK_COUNT);
            return Hero.isCrit;
        });

        Assert.Equal([true, true, false], flags.ToList());
    }

    [Fact]
    public void GlobesHurtWhatTheyTouchAndGoWithTheBattle()
    {
        var stray = range.Battle.Put(at: Hero.birthPos with { Y = 0 } + Vector3.UnitZ * 4, hp: Health);
        range.Buff(Hero, 35000501);
        // The list is made while the globes exist, so that the same objects can be looked at after
        // Clear; comparing with two values also proves that there were two.
        var globes = SceneObject.Tops.Where(top => top.Name == "Effect/fx/globe").ToList();

        range.Battle.Run(1.7f);
        Buffs.Clear();

        Assert.Equal(Health - 2 * 250, stray.curHp);
        Assert.Equal([false, false], globes.Select(globe => globe.Active));
    }

    [Fact]
    public void AStrayInARageIsLargeAndRedUntilItIsOver()
    {
        var stray = range.Dummy();
        var body = stray.obj!.Below<Model>()!;

        range.Buff(stray, Rewrite(BuffType.Rage, 1, [1, 3]).Id);
        Assert.Equal((3, 0), (stray.Transform.LocalScale.X, body.Tint.G));

        range.Battle.Run(1.1f);
        Assert.Equal((stray.modelScale, Colour.White), (stray.Transform.LocalScale.X, body.Tint));
    }

    [Fact]
    public void AForcedPassiveIsEveryAttackUntilItHasBeenGivenOftenEnough()
    {
        var forced = Rewrite(BuffType.TriggerSkill, 0, [1, 2], HAVE_SAME_UNOPERANT).Id;
        range.Dummy();

        foreach (var isForced in (bool[])[true, true, false])
        {
            range.Buff(Hero, forced);
            range.Battle.Run(0.1f);
            // The row's 2 limits how often it can be given: the third gift no longer sets the
            // flag, and the skill used on that pass is left unchecked.
            Assert.Equal(isForced, Hero.TriggerPassiveSkill);
            Hero.Controller.SetCurAttackTime(0);
            range.Battle.Run(Frame);
            Assert.True(!isForced || Hero.Controller.curSkillEntity == Hero.Controller.passiveSkill);
        }
    }

    [Theory]
    [InlineData(true, true, 150)]
    [InlineData(false, true, 100)]
    [InlineData(true, false, 100)]
    public void ABonusForATypeNeedsThatTypeOnTheStrayAndItselfOnTheSkill(bool isBurning, bool isOnSkill, int lost)
    {
        var bonus = Rewrite(BuffType.BleedEctraHarm, 0, [2, 0.5, 0, (int)BuffType.Burn]).Id;
        var stray = range.Dummy();
        AttackHit hit = new([stray.gpid], 100, new() { BuffId = { isOnSkill ? bonus : Stun } }, Hero.gpid);
        if (isBurning)
            range.Buff(stray, Burn);

        range.Buff(stray, bonus);
        hit.Fire();
        range.Battle.Run(2 * Frame);
        // The bonus is over after two frames while the burn still runs, so this second hit does
        // its plain 100 in every case.
        hit.Fire();

        Assert.Equal(Health - lost - 100, stray.curHp);
    }

    /// <summary>Turns a row that no test needs into one that the tables do not have.</summary>
    private BuffEntity Rewrite(BuffType type, float seconds, double[] values, BuffOverlayType rule = COVER)
    {
        // Fields not set here, such as OverlayCount and TriggerInterval, keep what the row held,
        // so a test that depends on them sets them itself. The values are read by position and Add
        // appends, hence the Clear first.
        var row = HeroManager.Instance.GetBuffConfigById(spareRow++)!;
        (row.Type, row.Duration, row.Overlay, row.BuffSpeciesType) = ((int)type, seconds, (int)rule, (int)BuffSpeciesType.BUFF);
        row.HurtValue.Clear();
        row.HurtValue.Add(values);
        return row;
    }
}
