/*
 * Checks how GameSettings turns rows of key and text into typed values, what stands in for a
 * missing or unreadable text, and which texts must stop the load. Load builds the table in memory,
 * so these cases need no application. Two further tests cover the rules for rows that share a key
 * and compare the sheet's list of unread settings with the source code.
 */
using System.Text.RegularExpressions;
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Config;

public sealed partial class SettingsTests
{
    /// <summary>
    /// A null text stands for a table without that row. Unreadable numbers give 0: "3h" is no
    /// number, and 3000000000 is above the int limit of 2147483647. LordPowerParam1 refuses "1.5"
    /// although it is compared as a float. Positions count from 1, so 2 picks the second point and
    /// 0 gives the zero vector, and a cost index beyond the list, such as 7 of 3, takes the last
    /// entry.
    /// </summary>
    private static readonly (string Key, string? Text, Func<GameSettings, object> Read, object Expected)[] Cases =
    [
        ("heartRate", null, settings => settings.heartRate, 30),
        ("heartRate", " +45 ", settings => settings.heartRate, 45),
        ("mineStepTime", "3h", settings => settings.mineStepTime, 0),
        ("mineStepTime", "3000000000", settings => settings.mineStepTime, 0),
        ("treasurehunt_integral", null, settings => settings.treasurehuntIntegral, 0),
        ("forceHurtRatio", "0.25", settings => settings.forceHurtRatio, 0.25f),
        ("LordPowerParam1", "1.5", settings => settings.LordPowerParam1, 0f),
        ("isChaosStoryBtnOpen", null, settings => settings.isChaosStoryBtnOpen, true),
        ("isChaosStoryBtnOpen", "-3", settings => settings.isChaosStoryBtnOpen, false),
        ("buyPpCost", "", settings => settings.buyPpCost.Count, 0),
        ("buyPpCost", "7", settings => settings.buyPpCost.Count, 0),
        ("buyPpReward", """[{\"type\":10000}]""", settings => settings.buyPpReward.Single(), new CostInfo { Type = 10000 }),
        ("heroSkillTypes", "[[1,2],[3]]", settings => settings.heroSkillTypes[1][0], 3),
        ("happyLotteryRewardCount", """[{"level":3,"num":2},{"level":3}]""", settings => settings.happyLotteryRewardCount[3], 2),
        ("happyLotteryRewardCount", """[{"level":3,"num":2}]""",
            settings => string.Join(' ', settings.PrizesAsked([new() { Level = 3 }, new() { Level = 2 }, new() { Level = 4 }]).Values),
            "2 1"),
        ("promotionGiftIcon", """[{"key":1,"icon":7},{"key":1,"icon":9}]""", settings => settings.promotionGiftIcon[1], 9),
        ("storyMapPosition", """{"5":[{"x":1},{"x":3,"y":4}]}""", settings => settings.GetStoryChapterPos(5, 2), new Vector3(3, 4, 0)),
        ("storyMapPosition", """{"5":[{"x":1}]}""", settings => settings.GetStoryChapterPos(5, 0), Vector3.Zero),
        ("trialHeroActiveCost", "[10,20,30]", settings => settings.GetHeroTrialActivationCost(7), 30),
        ("trialHeroActiveCost", "[]", settings => settings.GetHeroTrialActivationCost(0), 0),
        ("randomCheckpointEnergyCost", "[]", settings => settings.randomCheckpointEnergyCost.GetLength(), 0),
    ];

    [Fact]
    public void EachShapeIsReadFromItsText()
    {
        // Each text comes after a row of the same key with the value "1", so the last row has to
        // win. Key and text are part of the comparison just to name the case when it fails.
        foreach (var (key, text, read, expected) in Cases)
            Assert.Equal((key, text, expected), (key, text, read(text == null ? Load(null) : Load(null, (key, "1"), (key, text)))));
    }

    /// <summary>
    /// Unlike a bad number, a bad structure isn't replaced by a default: broken JSON, a wrong
    /// nesting, a repeated or missing key field all throw, and the message must name the setting.
    /// </summary>
    [Theory]
    [InlineData("mineNumberAddition", """[{"num":5},{"num":5}]""")]
    [InlineData("buyPpCost", "[1,")]
    [InlineData("buyPpCost", "[[1]]")]
    [InlineData("sceneMusics", "")]
    [InlineData("storyMapPosition", """{"east":[]}""")]
    [InlineData("randomCheckpointTask", "[1]")]
    [InlineData("happyLotteryRewardCount", """[{"num":1}]""")]
    public void AMisshapenSettingFailsTheLoadByName(string key, string text) =>
        Assert.Contains(key, Assert.Throws<InvalidDataException>(() => Load(null, (key, text))).Message);

    [Fact]
    public void WithoutATableDivisorsHaveTheirDefaultsAndOnlySomeSettingsOutliveALoad()
    {
        // No table at all differs from a table without the row: here treasurehuntIntegral is 10,
        // while an empty table gives 0.
        var none = new GameSettings(new SettingValues(null));
        Assert.Equal((2, 10, 14), (none.attackSpeedRatio, none.treasurehuntIntegral, none.loadingImage.Count));

        // The outer load has no rows, just the earlier settings. The shop time and the music carry
        // over from them, but artifactSwitch returns from 0 to its default of 1.
        var later = Load(Load(none, ("packShopCdTime", "20"), ("artifactSwitch", "0"), ("sceneMusics", """{"Main":"inn"}""")));
        Assert.Equal((20, 1), (later.packShopCdTime, later.artifactSwitch));
        Assert.Equal(("inn", ""), (later.GetSceneMusic("Main"), later.GetSceneMusic("?")));
    }

    [Fact]
    public void IndexRulesKeepTheOrderOfFirstRows()
    {
        // The first letter is the key, so "b1" and "b2" collide. Whichever of them wins, it stands
        // in the place of "b1", ahead of "a1".
        string[] rows = ["b1", "a1", "b2"];
        Assert.Equal(["b1", "a1"], rows.FirstWins(row => row[0]).Values);
        Assert.Equal(["b2", "a1"], rows.LastWins(row => row[0]).Values);
        Assert.Equal(["b1", "b2"], rows.Grouped(row => row[0]).GetAt(0).Value);
        Assert.Throws<InvalidDataException>(() => rows.Unique(row => row[0]));
    }

    /// <summary>
    /// The table may have no rows but is never null, and "before" holds the settings that some
    /// values are carried over from.
    /// </summary>
    private static GameSettings Load(GameSettings? before, params (string Key, string Text)[] rows)
    {
        var table = new GameConfigValues { Root = { rows.Select(row => new ValuesEntity { Key = row.Key, Value = row.Text }) } };
        return new GameSettings(new SettingValues(table), before);
    }

    /// <summary>Whoever changes a setting learns from the sheet whether that does anything.</summary>
    [Fact]
    public void TheSheetTellsWhichSettingsNothingReads()
    {
        // Lines with "{ get; }" are left out, since the declaration of a setting would otherwise
        // count as its use. A word in a comment or a string does count.
        var words = Directory.EnumerateFiles(Path.Combine(ProjectTables.Root!, "src"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(File.ReadLines).Where(line => !line.Contains("{ get; }")).SelectMany(line => Word().Matches(line))
            .Select(word => word.Value).ToHashSet();
        // The list runs from below its heading to the end of the sheet, with the key in the first
        // column.
        var told = File.ReadLines(Path.Combine(ProjectTables.Root!, "content/tables/App/settings.tsv"))
            .SkipWhile(line => !line.StartsWith("# Nothing in this game reads")).Skip(1).Select(line => line.Split('\t')[0]).ToList();

        var unread = typeof(GameSettings).GetProperties().Select(setting => setting.Name).Where(name => !words.Contains(name)).ToList();

        // A key may differ from its property by a letter.
        Assert.All(unread, name => Assert.Contains(told, key => name.EndsWith(key, StringComparison.OrdinalIgnoreCase)));
        // The check above finds a listed key for each unread setting; equal counts also refuse a
        // listed key that the code has begun to read.
        Assert.Equal(unread.Count, told.Count);
    }

    [GeneratedRegex(@"\w+")]
    private static partial Regex Word();
}
