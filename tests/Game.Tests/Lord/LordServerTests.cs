/*
 * Checks the server's rules for talents, emblems, lord power and the stamina station without any
 * screens. A bot sends the requests, Prepare sets the player up through console lines, and results
 * are read from the answers or from a freshly loaded record. Where no request fits, a test reads
 * or changes the player directly through server.Running. What the record said before an action has
 * to be kept in a local, since Record loads it anew at each use.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Lord;

public sealed class LordServerTests : IDisposable
{
    private const int PointTheWay = 118, StandFirm = 131, GoodMorning = 132, TinLeader = 65011, TinTower = 65021, TowerHp = 18;

    private readonly TestServer server = new();
    private readonly Bot bot;

    /// <summary>
    /// Set here because a field initializer can't use another field of the same instance.
    /// </summary>
    public LordServerTests() => bot = server.NewPlayer();

    /// <summary>
    /// Loads from the server at each use, so a check sees what was really kept and not what an
    /// answer claimed.
    /// </summary>
    private JsonValue Record => bot.Reload()["mainHeroInfo"];

    public void Dispose()
    {
        bot.Dispose();
        server.Dispose();
    }

    /// <summary>
    /// Each row fails for one reason: three compoundings need 9 emblems where there are 8, while
    /// the conversion of 8 has its emblems and lacks only the coins. Talent 132 is refused while
    /// 131 has not been learned.
    /// </summary>
    [Theory]
    [InlineData(ON_LEVEL_UP_MAIN_HERO_SKILL, """{"talentId":7}""", "level 50", Refused.BadArguments)]
    [InlineData(ON_LEVEL_UP_MAIN_HERO_SKILL, """{"talentId":141}""", "level 9;give 65031 9", Refused.LevelTooLow)]
    [InlineData(ON_LEVEL_UP_MAIN_HERO_SKILL, """{"talentId":118}""", "give 65011 9", Refused.NotOpen)]
    [InlineData(ON_LEVEL_UP_MAIN_HERO_SKILL, """{"talentId":132}""", "level 50", Refused.EarlierTalentMissing)]
    [InlineData(ON_LEVEL_UP_MAIN_HERO_SKILL, """{"talentId":118}""", "level 50", Refused.NotEnoughItems)]
    [InlineData(ON_RESET_TALENT_SKILL_POINT, "{}", "level 50", Refused.NoTalentsToReset)]
    [InlineData(EMBLEM_COMPOUND, """{"emblemId":65011,"count":3}""", "give 65011 8", Refused.NotEnoughItems)]
    [InlineData(EMBLEM_COMPOUND, """{"emblemId":65011,"count":-1}""", "give 65011 8", Refused.BadArguments)]
    [InlineData(EMBLEM_COMPOUND, """{"emblemId":65013,"count":1}""", "give 65013 8", Refused.AtHighestLevel)]
    [InlineData(EMBLEM_CHANGE, """{"costId":65011,"targetId":65023,"count":1}""", "give 65011 8", Refused.BadArguments)]
    [InlineData(EMBLEM_CHANGE, """{"costId":65011,"targetId":65021,"count":8}""", "give 65011 8", Refused.NotEnoughCoins)]
    [InlineData(ON_LORD_POWER_STAR, """{"type":0}""", "give 10001 99999", Refused.NotOpen)]
    [InlineData(ON_LORD_POWER_STAR, """{"type":0}""", "level 50;lordPower 1 10", Refused.PowerStarsFull)]
    [InlineData(ON_LORD_POWER_BREAK, "{}", "level 50;lordPower 1 9", Refused.PowerStarsMissing)]
    [InlineData(ON_LORD_POWER_BREAK, "{}", "level 50;lordPower 5 10", Refused.AtHighestLevel)]
    [InlineData(ON_PLAYER_POWER_REC, """{"num":1}""", "level 2", Refused.NotEnoughItems)]
    public void WhatIsNotDueIsRefused(int command, string fields, string before, int status)
    {
        // The lines are parted by semicolons, because an attribute takes only constants, and run
        // from left to right.
        Prepare(before.Split(';'));
        Assert.Equal(status, bot.Send(command, JsonValue.Parse(fields)).GetInt("sc"));
    }

    [Fact]
    public void TalentsCountInPowerAndAResetGivesBackAllButTheInbornOne()
    {
        Prepare("level 20", "give 10001 50000", $"give {TinLeader} 5", $"give {TinTower} 9");
        var (before, coins, diamonds) = (Record, bot.Count(KnapsackType.Coin), bot.Count(KnapsackType.Diamond));
        // StandFirm is studied twice, then GoodMorning, which needs it. That makes four levels in
        // all, so four talent points are gone.
        Study(PointTheWay, StandFirm, StandFirm, GoodMorning);
        Assert.Equal(Health(before) + 6, Health(Record));
        Assert.InRange(Record.GetInt("battleSword") - before.GetInt("battleSword"), 80, 81);
        Assert.Equal(before.GetInt("talentPoint") - 4, Record.GetInt("talentPoint"));

        var told = bot.Do(ON_RESET_TALENT_SKILL_POINT).Notified(NetCall.ON_TALENT_UPDATE);
        Assert.Equal(3, told.Count);
        // A reset keeps the entries and sets their levels back. PointTheWay stays at 1, as it is
        // the inborn one.
        Assert.Equal([1, 0, 0], bot.Reload()["talentInfo"].Select(talent => talent.GetInt("level")));
        Assert.Equal((5, 9), (bot.Count(TinLeader), bot.Count(TinTower)));
        // The first reset is free and returns the coins too. The second, below, costs 100
        // diamonds.
        Assert.Equal((coins, diamonds), (bot.Count(KnapsackType.Coin), bot.Count(KnapsackType.Diamond)));
        Assert.Equal(before.GetInt("battleSword"), Record.GetInt("battleSword"));

        Study(StandFirm);
        Assert.Equal(-100, bot.Do(ON_RESET_TALENT_SKILL_POINT).BagChange(KnapsackType.Diamond));
    }

    [Fact]
    public void TrainingStopsAtTheNextStarOrWithTheCoins()
    {
        Prepare("level 50");
        // The purse is emptied after the level is set, so that the 21000 given next are all there
        // is.
        server.Running.Change(player => player.Spend(KnapsackType.Coin, player.Count(KnapsackType.Coin)));
        Prepare("give 10001 21000");
        Assert.Equal(-10000, bot.Do(ON_LORD_POWER_STAR, new() { ["type"] = 1 }).BagChange(KnapsackType.Coin));
        // The first training ended at the star. This one ends short of the next, with 400
        // experience, because the 1000 coins left buy no further step.
        Assert.Equal(-10000, bot.Do(ON_LORD_POWER_STAR, new() { ["type"] = 1 }).BagChange(KnapsackType.Coin));
        Assert.Equal((1, 400), (Record.GetInt("powerStar"), Record.GetInt("powerStarExp")));
    }

    [Fact]
    public void FailedBreaksAddLuckUntilOneSucceedsAndEarlierSkillsStay()
    {
        // The seed fixes the course of chance, so the number of failures is the same at each run.
        // The coins must last for all the tries.
        Prepare("level 50", "lordPower 4 10", "give 10001 8000000", "seed 1");
        var failures = 0;
        // The condition itself makes the try, and the body runs only after a failure: luck is 10
        // after the first, 20 after the second. Success puts it back to 0.
        while (bot.Do(ON_LORD_POWER_BREAK) is not null && Record.GetInt("powerQuality") == 4)
            Assert.Equal(10 * ++failures, Record.GetInt("powerLucky"));

        Assert.InRange(failures, 1, 8);
        Assert.Equal((0, 0, 0), (Record.GetInt("powerStar"), Record.GetInt("powerStarExp"), Record.GetInt("powerLucky")));
        Assert.Equal(
            [(151, 11), (152, 11), (153, 11), (154, 11)],
            Record["powerSkills"].Select(s => (s.GetInt("skillId"), s.GetInt("level"))));
    }

    /// <summary>
    /// The first quality's skill, kept at star 11, promises 4% more attack. Rivals who have played as long have lord power, too.
    /// </summary>
    [Fact]
    public void LordPowerHelpsHeroesBetweenCamps()
    {
        Prepare("level 50");
        var plain = Attack();
        Prepare("lordPower 2 0");
        // Quality 2 with no stars leaves the skill of the first quality as the one at work, so the
        // ratio of the two attacks is its 4%.
        Assert.Equal(1.04, Attack() / plain, precision: 3);

        var rival = server.Running.Read(player => Opponents.Make(player.Turn, seed: 1, new(Age.LastDay, 1)));
        Assert.Equal([161, 162, 163, 164, 165], rival["talentInfo"].Select(skill => skill.GetInt("id")).Where(id => id > 160));

        // Sets the hero against a copy of his own team and reads the attacking side. Single holds
        // because each team has one hero.
        double Attack() => server.Running.Read(player =>
        {
            var battle = CampBattles.Compute(player.Tables, CampBattles.Document(player.Turn, PvpPlayId.Arena, [Team()], [Team()]));
            return battle.GetAttackCamp().GetCampRoadPlayers().Single().Attack.Value;

            JsonValue Team() => CampTeams.Of(player, [new(0, Roster.FirstHero)]);
        });
    }

    [Fact]
    public void TheStationSavesOverflowPointByPointUpToItsCapacity()
    {
        // The points come one at a time, so the station must remember fractions: 25 of them make 2
        // in store. The long wait then fills it to 60 and no further.
        for (var point = 0; point < 25; point++)
            server.Running.Change(player => player.Raise(new StaminaOverflowed(1)));
        Assert.Equal(2, bot.Reload()["chargingStation"].GetInt("power"));
        Prepare("wait 9000000");
        Assert.Equal(60, bot.Reload()["chargingStation"].GetInt("power"));
    }

    private static int Health(JsonValue lord) => lord["battleProp"].First(prop => prop.GetInt("attr") == TowerHp).GetInt("value");

    private void Prepare(params string[] lines) => Array.ForEach(lines, line => bot.Console(line));

    /// <summary>
    /// Naming a talent again raises it by another level, so the order and the repeats in a call
    /// matter.
    /// </summary>
    private void Study(params int[] talents) =>
        Array.ForEach(talents, id => bot.Do(ON_LEVEL_UP_MAIN_HERO_SKILL, new() { ["talentId"] = id }));
}
