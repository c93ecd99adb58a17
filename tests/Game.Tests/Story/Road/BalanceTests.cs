/*
 * Battles are fought out in a running game, and the share of the lord's health that is left is
 * held against wide bounds; 0 is a defeat. For the first roads a RoadWalk leads one player from
 * battle to battle, and its Try fights the current one with a given way of casting. For later
 * weeks HalfHourPlayer puts a recorded player into the game, and ModeFights lets his strongest
 * team fight chosen battles. Nearest, Golden and FirstReady describe the latest Try, so they have
 * to be read right after it.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Story.Road;

/// <summary>Real fights of the player whom the road has made. <c>scripts/balance ROAD</c> shows all of them.</summary>
public sealed class BalanceTests : IDisposable
{
    /// <summary>
    /// A key is the level times 100 plus the number of the battle: 110503 is the third battle of
    /// level 1105.
    /// </summary>
    private const int SecondLevel = 110201, FirstContest = 110501, SirNobody = 110503;

    private readonly TestGame game = new TestGame().Enter();

    public void Dispose() => game.Dispose();

    [Fact]
    public void TwoRoadsPayForThemselvesAndAskForAHand()
    {
        // One lucky blow may decide a single battle, so the usual numbers are 6, 24 and 8.
        const int MostBattlesLost = 10, LeastStarsLost = 14, MostStarsLost = 14;
        var walk = new RoadWalk(game);

        // The filter comes after Battles, so the walk still passes through the earlier battles and
        // the player grows on the way; they are just not tried here.
        var fights = walk.Battles(lastRoad: 2).Where(wave => wave.Key >= FirstContest)
            .Select(wave => (Automatic: walk.Try(wave, Casting.Automatic), ByHand: walk.Try(wave, Casting.ByHand))).ToList();

        // Read after ToList, because the query walks the road only when it is run. Zeros mean that
        // the player had neither to repeat battles nor to wait in order to go on.
        Assert.Equal((0, 0), (walk.Sweeps, walk.HoursWaited));
        Assert.InRange(fights.Count(left => left.Automatic == 0), 0, MostBattlesLost);
        // Defeats count here as well, since 0 is also below three stars. The lower bound is the
        // point: the machine alone must leave something to gain.
        Assert.InRange(fights.Count(left => left.Automatic < RoadWalk.ThreeStars), LeastStarsLost, fights.Count);
        Assert.InRange(fights.Count(left => left.ByHand < RoadWalk.ThreeStars), 0, MostStarsLost);
        Assert.True(fights.Sum(left => left.ByHand) > fights.Sum(left => left.Automatic));
    }

    [Fact]
    public void WhoeverRaisesNobodyAndCastsNowAndThenWinsTheFirstFourBattlesAndSeesHowCloseItWas()
    {
        const float Close = 20;
        var walk = new RoadWalk(game, raises: false);

        // The parts of a tuple are evaluated from left to right, so Nearest belongs to the Try
        // before it.
        var fights = walk.Battles(lastRoad: 1).Take(4).Select(wave => (Left: walk.Try(wave, Casting.Careless), walk.Nearest)).ToList();

        Assert.All(fights, fight => Assert.InRange(fight.Left, 0.5f, 1));
        Assert.All(fights, fight => Assert.InRange(fight.Nearest, 0, Close));
    }

    [Fact]
    public void TheFirstEveningIsLostByWhoeverNeverCastsAndNowAndThenGoldenForWhoeverCastsAtBlue()
    {
        // One lucky blow may decide a single battle, so the usual numbers are 11 of 13, 16 of 16, and 6:
        // a bell in each battle would be one recipe for all.
        const int LeastLostIdly = 8, LeastWonAtBlue = 14, LeastGolden = 4, MostGolden = 9;
        var walk = new RoadWalk(game);

        // Golden stands last so that it tells of the fight cast at blue, not of the idle one.
        var fights = walk.Battles(lastRoad: 1).TakeWhile(wave => wave.Key < SirNobody)
            .Select(wave => (wave.Key, Idle: walk.Try(wave, Casting.Nobody), AtBlue: walk.Try(wave, Casting.AtBlue), walk.Golden)).ToList();

        // The three battles of the first level must be won even without casting. Of the 16 battles
        // before Sir Nobody that leaves 13 which an idle player can lose.
        Assert.All(fights.Where(fight => fight.Key < SecondLevel), fight => Assert.True(fight.Idle > 0));
        Assert.InRange(fights.Count(fight => fight.Idle == 0), LeastLostIdly, fights.Count);
        Assert.InRange(fights.Count(fight => fight.AtBlue > 0), LeastWonAtBlue, fights.Count);
        Assert.InRange(fights.Count(fight => fight.Golden > 0), LeastGolden, MostGolden);
    }

    /// <summary>Luck at the altars makes heroes about a fifth stronger than those who come along by themselves.</summary>
    [Fact]
    public void TheFirstBossesCostStarsAlsoWhoeverHasGrownWellIfHeNeverCasts()
    {
        // Takes back the fifth that lucky altars add, so that the bosses are tried with ordinary
        // heroes.
        const float Weaker = 0.8f;
        int[] bosses = [110205, 110303, 110403];
        var walk = new RoadWalk(game);
        // TakeWhile ends the walk at the last boss, and Where only then picks the bosses, so the
        // battles between them are still walked through.
        var stars = walk.Battles(lastRoad: 1).TakeWhile(wave => wave.Key <= bosses.Max()).Where(wave => bosses.Contains(wave.Key))
            .Select(wave => (wave.Key, Left: walk.Try(wave, Casting.Nobody, Weaker))).ToList();
        Assert.All(stars, static fight => Assert.True(fight.Left < RoadWalk.ThreeStars, $"{fight}"));
    }

    [Fact]
    public void SomebodyCanCastBeforeAPlayerHasOnlyLookedOnForLong()
    {
        const float Long = 11;
        var walk = new RoadWalk(game);

        foreach (var wave in walk.Battles(lastRoad: 1).TakeWhile(wave => wave.Key <= SirNobody))
        {
            walk.Try(wave, Casting.Nobody);
            Assert.True(walk.FirstReady <= Long, $"In {wave.Key} the first skill is ready after {walk.FirstReady:0.0} seconds.");
        }
    }

    [Fact]
    public void AGoodHandComesAsFarAsSirNobodyWithHeroesWhomNobodyHasRaised()
    {
        const int MostLost = 4, LeastWithTwoStars = 9;
        var walk = new RoadWalk(game, raises: false);

        // These are the same 16 battles, but with raises: false the heroes stay as they came. At
        // most 4 may be lost, and at least 9 must keep two stars.
        var left = walk.Battles(lastRoad: 1).TakeWhile(wave => wave.Key < SirNobody)
            .Select(wave => walk.Try(wave, Casting.ByHand)).ToList();

        Assert.InRange(left.Count(left => left == 0), 0, MostLost);
        Assert.InRange(left.Count(left => left >= RoadWalk.TwoStars), LeastWithTwoStars, left.Count);
    }

    /// <summary>Battles at which he arrives in these weeks, with a boss and without.</summary>
    [Theory]
    [InlineData(7, 410503, 410702, 410801, 410902, 411003)]
    [InlineData(14, 510601, 511003, 610303, 610601, 610602)]
    public void NewBattlesAskAHalfHourPlayerForTheRightHeroesAndAHand(int day, params int[] battles)
    {
        var left = LeftToAHalfHourPlayer(day, battles);

        Assert.All(left, battle => Assert.True(battle.ByHand > 0));
        // More than half must be won without a hand: with five battles, 5 / 2 is 2, so at least
        // three.
        Assert.True(left.Count(battle => battle.Automatic > 0) > battles.Length / 2);
        Assert.True(left.Sum(battle => battle.ByHand) > left.Sum(battle => battle.Automatic));
    }

    /// <summary>The battles without a boss of the levels to which he comes on that day.</summary>
    [Theory]
    [InlineData(3, 3104, 3106), InlineData(7, 4104, 4107), InlineData(14, 5106, 5109), InlineData(18, 6107, 6110)]
    public void OrdinaryBattlesAreWonByHandAndHaveAStarToLose(int day, int firstLevel, int lastLevel)
    {
        const int Few = 5;
        const float Well = 0.8f;
        // ParentId is the level, so this picks whole levels and leaves out their boss battles.
        var battles = StoryManager.Instance.Rows.Waves.Values
            .Where(wave => wave.ParentId >= firstLevel && wave.ParentId <= lastLevel && !wave.ImBoss()).ToList();

        var left = LeftToAHalfHourPlayer(day, [.. battles.Select(wave => wave.Key)]);

        Assert.All(left, battle => Assert.True(battle.ByHand > 0));
        Assert.InRange(left.Average(battle => battle.ByHand), Well, 1);
        Assert.InRange(left.Count(battle => battle.Automatic >= RoadWalk.ThreeStars), 0, left.Count / 2);
        // This has to follow LeftToAHalfHourPlayer, which puts the recorded player into the game;
        // before that it would be the health of another lord.
        var lord = PlayerManager.Instance.GetPlayerMainHeroInfo().GetValueByType(AttributeType.TowerHp);
        // Five average strays who get past must cost more health than three stars allow to lose.
        // Otherwise there would be no star at stake.
        Assert.All(battles, wave => Assert.True(Few * HarmOfAStray(wave) > (1 - RoadWalk.ThreeStars) * lord));
    }

    /// <summary>Battles without a boss on Hard, Hell and Nightmare.</summary>
    [Theory]
    [InlineData(30, 620101, 620202, 330101, 330202, 140201, 140202)]
    [InlineData(60, 430602, 430701, 430702, 340201, 340202, 340302)]
    public void HarderRoadsHurtWhoeverWatchesAndLeaveAHandItsStars(int day, params int[] battles)
    {
        const float Unhurt = 0.97f;

        var left = LeftToAHalfHourPlayer(day, battles);

        Assert.InRange(left.Average(battle => battle.Automatic), 0, Unhurt);
        Assert.InRange(left.Average(battle => battle.ByHand), RoadWalk.ThreeStars, 1);
    }

    /// <summary>The same team at bosses on Hard: by itself, and with its skills pulled onto the boss.</summary>
    [Fact]
    public void AHandDoesMoreAtABossThanTheMachine()
    {
        const int Day = 30, Level = 60;
        var player = HalfHourPlayer(Day);
        var fights = new ModeFights(game);
        // Adds up two bosses with three seeds each, so six fights for each way of casting. The
        // same plans, teams and seeds are used for both, and what differs is the casting and the
        // aim.
        float LeftBy(Casting casting, bool aims = false) => new[] { 620103, 620503 }.Sum(key =>
        {
            var plan = PracticeBattle.PlanOf("story", key, Level)!;
            var team = ModeFights.Strongest(player, plan.Towers.Count);
            return Enumerable.Range(1, 3).Sum(seed => fights.Fight(plan, team, casting, seed, aims).Lord);
        });

        var (machine, hand) = (LeftBy(Casting.Automatic), LeftBy(Casting.ByHand, aims: true));

        // One whole life more over six fights is a sixth of the lord's health in each on average.
        Assert.True(hand > machine + 1, $"Automatic {machine:0.0}, by hand {hand:0.0}");
    }

    [Fact]
    public void NobodyDoesFarMoreThanHisPowerShows()
    {
        const double FarMore = 2.3;

        var heroes = HeroWorth.Measure(game, day: 30, rounds: 6);

        Assert.All(heroes, worth => Assert.True(worth.OfPower < FarMore, $"{worth.Hero.heroId} deals {worth.OfPower:0.0} times his due."));
    }

    /// <summary>What each takes from the lord who gets past, leaders aside.</summary>
    private static double HarmOfAStray(StoryChapterWaveEntity wave)
    {
        const float Leads = 999;
        // Each kind is repeated as often as it is sent, so the average is weighted: three strays
        // with 10 and one with 30 give 15, not 20. Average throws if a wave has nobody below the
        // limit.
        var strays = wave.Waves.SelectMany(round =>
            Enumerable.Repeat(MonsterManager.Instance.GetMonsterConfigById(round.MonsterId)!, round.MonsterNum));
        return strays.Select(stray => stray.BaseBattleProp.First(prop => prop.Attr == AttributeType.Attack).Value)
            .Where(harm => harm < Leads).Average();
    }

    private DayPlayer HalfHourPlayer(int day)
    {
        // First throws if the table has no row for this day, so a new day in a test needs a
        // recorded player, too.
        var player = DayPlayer.Load(Path.Combine(ProjectTables.Root!, "tests/Balance/players.tsv"))
            .First(player => player.Who == "halfhour" && player.Day == day);
        player.Take(game);
        return player;
    }

    /// <summary>The shares of the lord's health that are left after each battle.</summary>
    private List<(float Automatic, float ByHand)> LeftToAHalfHourPlayer(int day, int[] battles)
    {
        var player = HalfHourPlayer(day);
        var fights = new ModeFights(game);
        // Both fights use seed 1 and a team chosen in the same way, so the difference between the
        // two shares comes from the casting.
        return
        [
            .. battles.Select(key => PracticeBattle.PlanOf("story", key, player.Level)!).Select(plan => (
                fights.Try(plan, ModeFights.Strongest(player, plan.Towers.Count), Casting.Automatic, seed: 1).Lord,
                fights.Try(plan, ModeFights.Strongest(player, plan.Towers.Count), Casting.ByHand, seed: 1)
                    .Lord)),
        ];
    }
}
