/*
 * Feeds the client's managers with server records or console gifts and checks what they make of
 * them: roster order, power, levels that can be paid for, red dots. Some tests hand hand-written
 * JSON straight to Refresh, InitHeroInfo or LoadPyxs, and the others let the local server change
 * the bag and read the result from HeroManager. TestGame.Enter has to come first in each test,
 * since Hero and Heroes read the singletons that it fills.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Hero;

/// <summary>The client's records, and what it concludes from them and the bag.</summary>
public sealed class HeroRecordTests : IDisposable
{
    private const int Joss = 70018, GateSlam = 180001;

    private readonly TestGame game = new();

    private static HeroManager Heroes => HeroManager.Instance;

    private static HeroInfo Hero => Heroes.GetHeroInfoById(Joss)!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void APartialRecordChangesOnlyWhatItNamesAndLeavesACopyAlone()
    {
        game.Enter();
        // The copy is taken before the record arrives, so its level 1, attack 82 and missing skill
        // 901 prove at the end that it shares nothing with the live hero.
        var (before, heard) = (new HeroInfo(Hero), new List<string>());
        Hero.onLevelChange += level => heard.Add($"level {level}");
        Hero.onBattleSwordChange += _ => heard.Add("power");
        Hero.onChange += () => heard.Add("change");

        var record = JsonValue.Parse("""
            {"level":31,"equipInfo":{"7":"b"},"battleProp":[{"attr":1,"value":5}],
             "skillMap":{"x":{"skillId":901,"level":2,"artifactLevel":1}}}
            """);
        // The same record comes twice: onChange fires both times, but onLevelChange just once,
        // because the second 31 is no change. "power" is never heard, as the record names no
        // battleSword.
        Hero.Refresh(record);
        Hero.Refresh(record);

        Assert.Equal(["level 31", "change", "change"], heard);
        Assert.Empty(Hero.GetHeroEquipInfos());
        // A battleProp list replaces the old one whole: health becomes 5, and attack, which the
        // list leaves out, falls to 0. The skillMap is merged instead, so Gate Slam keeps level 1
        // beside the new skill 901.
        Assert.Equal((5, 0), (Hero.GetAttrValue(AttributeType.MaxHp), Hero.GetAttrValue(AttributeType.Attack)));
        Assert.Equal((1, 2, 3), (Hero.GetSkillLevel(GateSlam), Hero.GetSkillLevel(901), Hero.GetSkillLevel(901, isAddLevel: true)));
        Assert.Equal((535, 500), (Hero.SetMasterAttr((int)EquipMaterial.sword, 500), Hero.SetMasterAttr((int)EquipMaterial.wand, 500)));
        Assert.Equal((1, 82, 0), (before.level, before.GetAttrValue(AttributeType.Attack), before.GetSkillLevel(901)));
    }

    [Fact]
    public void AHeroWithoutARowIsLeftOutAndTheOthersStandInOrder()
    {
        game.Enter();
        // 79999 has no table row and is dropped. The rest stand by power, then by stars: 10 comes
        // first, and the three with 9 follow with 4, 3 and no stars.
        Heroes.InitHeroInfo(JsonValue.Parse("""
            [{"heroId":70001,"battleSword":9,"starLevel":3},{"heroId":79999},{"heroId":70005,"battleSword":9,"starLevel":4},
             {"heroId":70002,"battleSword":9},{"heroId":70018,"battleSword":10}]
            """));

        Assert.Equal([70018, 70005, 70001, 70002], Heroes.GetHeroInfoList().Select(hero => hero.heroId));
        Assert.Equal((3, 7), (Heroes.CampHeros()[1], Heroes.CampHeroStars()[1]));
    }

    [Fact]
    public void WhatAPlayerLikedIsStillLikedWhenHeComesBack()
    {
        game.Enter();
        // The id is read before IsLikedBy overwrites it in PlayerInfo. Likes hang on this id, so
        // they survive Clear but stay hidden from another player.
        var me = PlayerInfo.Instance.GpId;
        Heroes.SaveHeroCommentLikeInfo("c1");
        Heroes.Clear();
        Assert.Equal((false, true), (IsLikedBy("somebody else"), IsLikedBy(me)));

        static bool IsLikedBy(string player)
        {
            PlayerInfo.Instance.NetLoadInfo(new() { ["gpId"] = player });
            return Heroes.IsCommentLike("c1");
        }
    }

    [Fact]
    public void ClientAndServerReckonTheSamePower()
    {
        game.Enter(advanced: true);
        Assert.All(
            Heroes.GetHeroInfoList(), hero => Assert.Equal(hero.battleSword, GameUtil.GetBattleSword(hero.GetHeroAttr(), isHero: true)));
    }

    [Theory]
    [InlineData(20, 2, -1, 0)]
    [InlineData(20, 4, -1, 3)]
    [InlineData(20, 4, 0, 4)]
    [InlineData(3, 9, 0, 3)]
    public void LevelsArePlannedAsFarAsLessonsAndThePlayersLevelGo(int playerLevel, int lessonsForLevel, int more, int target)
    {
        // The lessons are emptied first, so the bag holds exactly the wanted sum. One lesson short
        // of level 4 plans level 3, the exact sum plans 4, and a player of level 3 stops at 3
        // whatever he holds. A target of 0 means that not even level 2 can be paid.
        game.Enter(false, $"level {playerLevel}", "give 10003 -9999", $"give 10003 {PriceOf(lessonsForLevel) + more}");
        var cost = Heroes.GetHeroLevelConfigByMaxLevel(1, out var reached);
        Assert.Equal((target, PriceOf(target), target > 0), (reached, cost.Sum(entry => entry.Num), Hero.HeroUpgrade()));

        static int PriceOf(int target) => PackagedTables.Shipped.Lookup<HeroGrowth>().Levels.Values
            .Where(row => row.Level > 1 && row.Level <= target).Sum(row => row.CostInfo.Single().Num);
    }

    [Fact]
    public void TheHeroButtonLightsWhileSomethingCanBeDone()
    {
        game.Enter(false, "level 20", "give 10003 -9999", "give 7018 -99", "give 10001 99999");
        Assert.False(RedDots.Instance.IsLit(WndType.Hero));

        // Lessons, fragments for a step, fragments of a stranger, a rune.
        foreach (var (item, count) in new[] { (10003, 62), (7018, 2), (7013, 20), (31021, 1) })
        {
            // Each count is the exact threshold, so taking one away puts the dot out. The
            // remainder stays in the bag, for instance 61 lessons, and must not light the button
            // in later rounds.
            game.Console($"give {item} {count}");
            Assert.True(RedDots.Instance.IsLit(WndType.Hero), $"{item}");
            game.Console($"give {item} -1");
            Assert.False(RedDots.Instance.IsLit(WndType.Hero), $"{item}");
        }
        game.Console("give 20111 1");
        Assert.True(RedDots.Instance.IsLit(WndType.Hero));
    }

    [Fact]
    public void ATalentIsRedForItsNextLevelsPriceAndNotBeforeTheEarlierGradeIsDone()
    {
        // The first study costs 6,000 of the 19,499 coins, and the 13,499 left are too few for the
        // next level. With 24,001 more it is red again, and after the second study the red passes
        // to the next grade.
        game.Enter(false, "level 20", $"grade {Joss} 2", "give 13001 9", "give 10001 -999999", "give 10001 19499");
        bool IsRed(int grade) => Hero.GetRedStatus(GateSlam, 0, grade);

        Assert.Equal((true, false), (IsRed(0), IsRed(1)));
        game.Ask(NetProtocol.ON_HERO_UPGRADE_SKILL, new() { ["heroId"] = Joss, ["skillId"] = GateSlam });
        Assert.False(IsRed(0));
        game.Console("give 10001 24001");
        Assert.Equal((true, false), (IsRed(0), IsRed(1)));
        game.Ask(NetProtocol.ON_HERO_UPGRADE_SKILL, new() { ["heroId"] = Joss, ["skillId"] = GateSlam });
        Assert.Equal((false, true), (IsRed(0), IsRed(1)));
    }

    [Fact]
    public void AHallowKeepsAttributesThatAnUpdateLeavesOut()
    {
        game.Enter();
        Heroes.LoadPyxs(JsonValue.Parse("""[{"camp":3,"level":1,"success":4,"extraBattleProp":[{"attr":1,"value":53.5}]}]"""));
        var before = new HolyDeviceInfo(Heroes.GetHolyDeviceInfo(3)!);
        // The update comes wrapped in "data", unlike the first record. It names neither success
        // nor attribute 1, yet both remain, so power rises from 10 to 31. The copy above does not
        // take success over, which is why it reads 0.
        Heroes.LoadPyxs(JsonValue.Parse("""[{"data":{"camp":3,"level":2,"extraBattleProp":[{"attr":2,"value":5.15}]}}]"""));

        var hallow = Heroes.GetHolyDeviceInfo(3)!;
        Assert.Equal((2, 31, 4), (hallow.Level, hallow.BattleSword, hallow.success));
        Assert.Equal((1, 10, 0), (before.Level, before.BattleSword, before.success));
    }
}
