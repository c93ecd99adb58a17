/*
 * Sends hero commands from a bot to a local server, without a client window, and checks status
 * codes, bag changes and the stored hero. Prepare brings the player into the needed state through
 * console lines, Do sends a command for Joss and returns a reply that tells what the bag lost or
 * gained, and bot.Send is used where a refusal is expected. The Hero property reloads the player
 * at each read, so assertions see what the server has stored and not what a reply claimed.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Hero;

/// <summary>What the server takes, gives and refuses when heroes are raised.</summary>
public sealed class HeroServerTests : IDisposable
{
    private const int Joss = 70018, JossFragment = 7018, Bramble = 70013, GateSlam = 180001, NextDoor = 181;
    private const int Lessons = 10003, Coins = 10001, Primer = 13001;

    /// <summary>
    /// The order is that of the slots: the rune at index 0 belongs into slot 1. The refusal "the
    /// wrong rune" rests on this, as it puts 31021 into slot 1.
    /// </summary>
    private static readonly int[] FirstRunes = [31011, 31021, 31031, 31041];

    /// <summary>
    /// Before holds console lines parted by semicolons, and Fields is the JSON of the command. A
    /// heroId may be left out and then means Joss. A new case needs nothing but an entry here, for
    /// the theory takes its names from the keys.
    /// </summary>
    private static readonly Dictionary<string, (string Before, int Command, string Fields, int Status)> Refusals = new()
    {
        ["a hero who is not owned"] = ("", ON_HERO_UPGRADE, """{"heroId":70001}""", Refused.NotOwned),
        ["above the player's level"] = ("give 10003 9999", ON_HERO_UPGRADE, "{}", Refused.LevelTooLow),
        ["a level already reached"] = ("level 20", ON_HERO_ONE_UPGRADE, """{"targetLevel":1}""", Refused.BadArguments),
        ["past the last level"] = ("level 20", ON_HERO_ONE_UPGRADE, """{"targetLevel":2000000000}""", Refused.AtHighestLevel),
        ["lessons for only the first level"] = ("level 20", ON_HERO_ONE_UPGRADE, """{"targetLevel":9}""", Refused.NotEnoughItems),
        ["stars before they open"] = ("", ON_HERO_STEP_UPGRADE, "{}", Refused.NotOpen),
        ["a star without its steps"] = ("level 20", ON_HERO_STAR_UPGRADE, "{}", Refused.StarStepsMissing),
        ["a hero twice"] = ("give 7018 99", ON_HERO_RECRUIT, """{"debrisId":7018}""", Refused.HeroHasJoined),
        ["too few fragments"] = ("give 7013 19", ON_HERO_RECRUIT, """{"debrisId":7013}""", Refused.NotEnoughItems),
        ["a fate whose partner is too low"] = ("give 70013 1", ON_HERO_FATE_ACTIVE, """{"fateId":181}""", Refused.FateLacksHero),
        ["another hero's fate"] = ("", ON_HERO_FATE_ACTIVE, """{"fateId":11}""", Refused.BadArguments),
        ["the wrong rune"] = ("level 20;give 31021 1", ON_HERO_INLAY_HERALDRY, """{"heraldryId":31021,"index":1}""", Refused.BadArguments),
        ["a fifth slot"] = ("level 20;give 31011 1", ON_HERO_INLAY_HERALDRY, """{"heraldryId":31011,"index":5}""", Refused.BadArguments),
        ["one slot twice"] = (
            "level 20;give 31011 2", ON_HERO_ONE_KEY_INLAY_HERALDRY,
            """{"heraldryInfo":[{"index":1,"heraldryId":31011},{"index":1,"heraldryId":31011}]}""", Refused.RuneSlotFilled),
        ["a rune that has no shards"] = ("", ON_HERO_COMPOSE_HERALDRY, """{"heraldryId":31011,"num":1}""", Refused.BadArguments),
        ["a breakthrough without runes"] = ("level 20", ON_HERO_UPGRADE_GRADE, "{}", Refused.RunesMissing),
        ["a breakthrough at the top"] = ("grade 70018 6", ON_HERO_UPGRADE_GRADE, "{}", Refused.AtHighestLevel),
        ["a talent above the grade"] = ("level 20", ON_HERO_UPGRADE_SKILL, """{"skillId":180001}""", Refused.GradeTooLow),
        ["a skill that the hero lacks"] = ("level 20", ON_HERO_UPGRADE_SKILL, """{"skillId":180002}""", Refused.NotOwned),
        ["a high talent too early"] = ("level 20;grade 70018 5", ON_HERO_UPGRADE_SKILL, """{"skillId":901}""", Refused.NotOpen),
        ["awakening too early"] = ("level 20;grade 70018 6", ON_HERO_SKILL_AWAKE, """{"skillId":180001}""", Refused.TalentNotLearnt),
    };

    private readonly TestServer server = new();
    private readonly Bot bot;

    /// <summary>
    /// xUnit builds the class anew for each test and each theory row, so each refusal starts with a
    /// fresh server and a new player.
    /// </summary>
    public HeroServerTests() => bot = server.NewPlayer();

    public static TheoryData<string> RefusalNames => [.. Refusals.Keys];

    /// <summary>
    /// Each read costs a reload. Keep a value in a local, as the tests do with power, when it is to
    /// be compared with a later state.
    /// </summary>
    private JsonValue Hero => bot.Reload()["heroInfo"].First(hero => hero.GetInt("heroId") == Joss);

    public void Dispose() => server.Dispose();

    [Theory]
    [MemberData(nameof(RefusalNames))]
    public void ARefusalChangesNothing(string name)
    {
        var (before, command, json, status) = Refusals[name];
        Prepare(before.Split(';', StringSplitOptions.RemoveEmptyEntries));
        // Tuple members are evaluated from left to right, so the reload inside Hero happens before
        // the bag is read. The comparison at the end keeps the same order.
        var (hero, bag) = (Hero.ToJson(), bot.Data["bagInfo"].ToJson());
        var fields = JsonValue.Parse(json);
        // A heroId that the case names is kept, as with the unowned 70001. Otherwise Joss is
        // filled in.
        fields["heroId"] = fields.GetInt("heroId", Joss);

        Assert.Equal(status, bot.Send(command, fields).GetInt("sc"));
        Assert.Equal((hero, bag), (Hero.ToJson(), bot.Data["bagInfo"].ToJson()));
    }

    [Fact]
    public void LevelsCostTheirSumAndAStarItsFiveSteps()
    {
        Prepare("level 20", "give 10003 500");
        var prices = PackagedTables.Shipped.Lookup<HeroGrowth>().Levels;
        // A row's price is what it costs to reach that level, so going from 1 to 4 costs the rows
        // 2, 3 and 4. The sum is negated because BagChange is negative for what is spent.
        Assert.Equal(-Enumerable.Range(2, 3).Sum(level => prices[level].CostInfo.Single().Num),
            Do(ON_HERO_ONE_UPGRADE, ("targetLevel", 4)).BagChange(Lessons));
        // Summing sends the command five times, for ten fragments in all. The sixth try is
        // refused, since the full steps must first be turned into a star, which sets them back to
        // 0.
        Assert.Equal(-10, Enumerable.Range(0, 5).Sum(_ => Do(ON_HERO_STEP_UPGRADE).BagChange(JossFragment)));
        Assert.Equal(Refused.StarStepsFilled, bot.Send(ON_HERO_STEP_UPGRADE, new() { ["heroId"] = Joss }).GetInt("sc"));

        var power = Hero.GetInt("battleSword");
        var starred = Do(ON_HERO_STAR_UPGRADE).Notified(NetCall.ON_HERO_UPDATE).Single();
        Assert.Equal((4, 1, 0), (starred.GetInt("level"), starred.GetInt("starLevel"), starred.GetInt("starStep")));
        Assert.True(starred.GetInt("battleSword") > power);
    }

    [Fact]
    public void ABreakthroughEmptiesTheSlotsTeachesASkillAndOpensTalents()
    {
        // The coins and the primer are not for the breakthrough but for the study that follows it.
        // Grade 1 opens the talent that the refusals show closed at grade 0.
        Prepare(["level 20", "give 10001 6000", "give 13001 1", .. FirstRunes.Select(rune => $"give {rune} 1")]);
        foreach (var (index, rune) in FirstRunes.Index())
            Assert.Equal(-1, Do(ON_HERO_INLAY_HERALDRY, ("heraldryId", rune), ("index", index + 1)).BagChange(rune));
        var power = Hero.GetInt("battleSword");
        Do(ON_HERO_UPGRADE_GRADE);

        Assert.Equal((1, 0, true), (Hero.GetInt("grade"), Hero["heraldrys"].GetLength(), Hero["skillMap"].HasKey("180002")));
        Assert.True(Hero.GetInt("battleSword") > power);
        var studied = Do(ON_HERO_UPGRADE_SKILL, ("skillId", GateSlam));
        Assert.Equal(
            (-6000, -1, 2), (studied.BagChange(Coins), studied.BagChange(Primer), Hero["skillMap"][$"{GateSlam}"].GetInt("level")));
    }

    [Fact]
    public void RunesAreMadeOfShardsOrOfLesserRunes()
    {
        Prepare("level 20", "grade 70018 2", "give 31013 1", "give 32013 10", "give 32023 10", "give 31011 7");
        var slots = JsonValue.Parse("""[{"index":1,"heraldryId":31013},{"index":2,"heraldryId":31023}]""");
        // Slot 1 takes the finished rune from the bag and leaves its ten shards alone. No 31023 is
        // there for slot 2, so it is made of ten shards of 32023.
        var inlaid = Do(ON_HERO_ONE_KEY_INLAY_HERALDRY, ("heraldryInfo", slots));
        Assert.Equal((-1, 0, -10), (inlaid.BagChange(31013), inlaid.BagChange(32013), inlaid.BagChange(32023)));

        // Three lesser runes make one better: two of 31012 use up six of the seven 31011, and one
        // is left over.
        var merged = Do(ON_HERO_COMPOSE_HERALDRY, ("heraldryId", 31012), ("num", 2), ("combineType", 2));
        Assert.Equal((-6, 2), (merged.BagChange(31011), merged.BagChange(31012)));
    }

    [Fact]
    public void ARecruitedPartnerAwakensAFateOnce()
    {
        // Recruiting takes 20 of the 25 fragments. Bramble joins without a grade, which is too low
        // for the fate, so the next Prepare lifts him to grade 1.
        Prepare("give 7013 25");
        var joined = Do(ON_HERO_RECRUIT, ("debrisId", 7013));
        Assert.Equal((-20, Bramble), (joined.BagChange(7013), joined.Notified(NetCall.ON_HERO_ADD).Single().GetInt("heroId")));

        Prepare("grade 70013 1");
        var power = Hero.GetInt("battleSword");
        Do(ON_HERO_FATE_ACTIVE, ("fateId", NextDoor));
        Assert.True(Hero.GetInt("battleSword") > power);
        Assert.Equal(
            Refused.FateIsActive, bot.Send(ON_HERO_FATE_ACTIVE, new() { ["heroId"] = Joss, ["fateId"] = NextDoor }).GetInt("sc"));
    }

    private void Prepare(params string[] lines) => Array.ForEach(lines, line => bot.Console(line));

    /// <summary>
    /// The given fields are written after heroId, so a caller can name another hero by passing that
    /// field himself.
    /// </summary>
    private JsonValue Do(int command, params (string Name, JsonValue Value)[] fields)
    {
        var json = new JsonValue { ["heroId"] = Joss };
        foreach (var (name, value) in fields)
            json[name] = value;
        return bot.Do(command, json);
    }
}
