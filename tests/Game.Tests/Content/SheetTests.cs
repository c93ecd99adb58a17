/*
 * Runs small sheets through the table compiler and checks either the rows that come out or the
 * fault that stops the build. Each case gets a fresh content folder with one text and one item,
 * writes its own sheets into it and then calls Compile. Compiling happens in the constructor of
 * TableCompiler, so other sheets must be written before that call, and a fault surfaces from it.
 * Expected line numbers count the parts between the bars, starting from 1.
 */
using Sixways.ContentBuilder;
using Sixways.ContentBuilder.Tables;

namespace Sixways.Game.Tests.Content;

/// <summary>Small sheets through the real compiler. In them, ~ stands for a tab and | between blanks for a new line.</summary>
public sealed class SheetTests : IDisposable
{
    private const string Sample = "content/tables/sample.tsv";

    private readonly string root = Directory.CreateTempSubdirectory("sixways-sheets").FullName;

    public SheetTests()
    {
        Write("content/texts/sample.tsv", "key~constant~text | Hello~~Good morning");
        Write("content/tables/coins.tsv", "@table Item | id~quality | 10001~2");
    }

    /// <summary>
    /// xUnit makes a new instance for each case, so this removes the folder of that case alone.
    /// </summary>
    public void Dispose() => Directory.Delete(root, recursive: true);

    /// <summary>
    /// Powers bind first and from the right: 2 + 3 * 16 - 2.5 is 47.5, -2 ^ 2 is -4, and 2 ^ 3 ^ 2
    /// is 2 ^ 9. An unknown name does no harm in the branch that is not taken, a range such as 1..0
    /// is empty, and an entry past the end of a text reads as nothing. scale multiplies the amounts
    /// and leaves the ids: 400 becomes 600, and 22.5 ends as 22. {0} goes through untouched.
    /// </summary>
    [Theory]
    [InlineData("{2 + 3 * 4 ^ 2 - 10 / 4}", "47.5")]
    [InlineData("{10 - 3 - 2} {-2 * 3} {7 % 4} {0.1 * 3}", "5 -6 3 0.3")]
    [InlineData("{1 < 2 && !has('1 2', 3) ? 'yes {1 + 1}' : unknown}", "yes 2")]
    [InlineData("{[n * n for n in 1..4 if n != 2]}/{count(1..0)}", "1 9 16/0")]
    [InlineData("{scale('10001x400 2:15', 1.5, 1)} {round(1234, 50)}", "10001x600 2:22 1250")]
    [InlineData("{coins[10001].quality} {'a b'[1]}{''[5]} {part('3,0,-1.5', 2)}", "2 b -1.5")]
    [InlineData("{-2 ^ 2} {2 ^ 3 ^ 2} {2 ^ -1} {3 * -2}", "-4 512 0.5 -6")]
    [InlineData("{twice(4)} of {0}", "8 of {0}")]
    public void FormulasReckon(string template, string expected)
    {
        var tables = Compile($"@define twice(n) {{2 * n}} | @table Phiz | @set desc {template}");

        Assert.Equal(expected, Assert.Single(tables.Load<GameConfigPhiz>().Root).Desc);
    }

    [Fact]
    public void OneLineMakesRowsOfSeveralTablesWithTheirTexts()
    {
        // The line of cells is read once for each level: price 30 gives costs of 30 and 60, and
        // each level gets a text under a key of its own. A sound's name may hold blanks and
        // brackets, since entries are parted by semicolons and their fields by colons.
        var tables = Compile("@table SkillLevel | @for level in 1..2 | @set level {level} | @set costInfo 10001x{price * level} | "
            + "@text desc Skill_{skillId}_{level} Costs {price * level}. | @set skillSound.attackSound Swing (1):0.5:1; Thud:0:1 | "
            + "@table Skill | @set type TowerBigSkill | skillId~price~addBattleProp | 7~30~2:1.5 101:4");

        var second = tables.Load<GameConfigSkillLevel>().Root[1];
        Assert.Equal((7, 2, 60), (second.SkillId, second.Level, second.CostInfo[0].Num));
        Assert.Equal([(2, 1.5f), (101, 4f)], second.AddBattleProp.Select(bonus => ((int)bonus.Attr, bonus.Value)));
        Assert.Equal(["Swing (1)", "Thud"], second.SkillSound.AttackSound.Select(sound => sound.SoundName));
        Assert.Equal(new SkillEntity { Type = BaseEntity.Types.SkillTypeEnum.TowerBigSkill }, tables.Load<GameConfigSkill>().Root.Single());
        // Keys come out in small letters, whatever the sheet writes: Hello is stored as hello.
        Assert.Equal(
            ["hello Good morning", "skill_7_1 Costs 30.", "skill_7_2 Costs 60."],
            tables.Load<GameConfigLanguage>("GameConfigLanguage_en_1").Root.Select(text => $"{text.Key} {text.Name}"));
    }

    [Fact]
    public void ContractsAloneMakeNoRow() => Assert.Empty(Compile("@table Mine | @key id | @every id > 0").Load<GameConfigMine>().Root);

    [Theory]
    [InlineData("@table Item | @key id | id | 5 | 10001", 5, "id 10001 is taken by content/tables/coins.tsv:3")]
    [InlineData("@table PlayerLevel | @steps level from 1 | level | 1 | 3", 5, "level 3 stands where 2 is due")]
    [InlineData("@table HeroStar | @steps star from 0 per heroId | heroId~star | 1~0 | 1~1 | 2~1", 6, "star 1 stands where 0 is due")]
    [InlineData("@table PlayerLevel | @rising exp | exp | 10 | 10", 5, "must be above")]
    [InlineData("@table Hero | @refer skillIds to Skill.skillId | skillIds | 0 | 44", 5, "skillIds names 44")]
    [InlineData("@table Hero | @refer name to Language.key | name | HELLO | goodbye", 5, "name names goodbye")]
    [InlineData("@table Hero | summonCostInfo | 10001x5 10002x1", 3, "there is no item 10002")]
    [InlineData("@table Hero | baseBattleProp | 1:5 1:6", 3, "twice")]
    [InlineData("@table Hero | baseBattleProp | 29:5", 3, "'29' is no AttributeType")]
    [InlineData("@table SkillLevel | skillDamageType | 7 | 77", 4, "SkillDamageType has no 77")]
    [InlineData("@table Hero | id | 1.5", 3, "whole number")]
    [InlineData("@table Hero | id | 3000000000", 3, "whole number")]
    [InlineData("@table Hero | @set summonCostInfo {price} | price | Try", 4, "'Try' (@set summonCostInfo {price})")]
    [InlineData("@table Hero | id~qualitty | 1~2", 2, "'qualitty' is no field")]
    [InlineData("@table Hero | id | 1~2", 3, "2 cells")]
    [InlineData("@table Hero | @require count(position) == 2 | position | 1 2 | 1", 5, "must meet")]
    [InlineData("@table Hero | @set id {coins[id].id} | id | 10001 | 6", 5, "coins has no row 6")]
    [InlineData("@table Hero | @set id {1 +}", 2, "a value is expected")]
    [InlineData("@table Hero | @text name hello Good evening", 1, "another text at content/texts/sample.tsv:2")]
    [InlineData("@table TalentLevel | @alike rows cols per id | id~cols | 1~1 | 2~2 | 1~3", 6, "differs from the rows 0, cols 1")]
    [InlineData("@table Hero | @key idd", 2, "has no field 'idd'")]
    [InlineData("@table BarTask | @every count(camps) <= 3 | camps | 1 2 3 | 1 2 3 4", 5, "must meet: count(camps) <= 3")]
    [InlineData("@table BarTask | @every part(rewardInfo[0], 1) > 0 | rewardInfo | 10001x1 | 10001x0", 5, "must meet")]
    [InlineData("@table Hero | @every id > 1 | @set id 1", 1, "must meet")]
    [InlineData("@table Values | key~value | heartRate~30 | mineStepTime~3h", 4, "no setting reads '3h'")]
    [InlineData("@table Values | key~value | critRatio~5", 3, "under the key critRatio")]
    [InlineData("@table Values | key~value | sceneMusics~[1]", 3, "sceneMusics cannot be read")]
    [InlineData("@table Monster | moveSpeed | 1,5", 3, "'1,5' is not a number")]
    [InlineData("@table Hero | @set memo {1 / id} | id | 0", 4, "divides by 0")]
    [InlineData("@table Hero | @set id {again(1)} | @define again(n) {again(n)}", 1, "without end")]
    [InlineData("@table Hero | id~id | 1~2", 2, "a column twice")]
    [InlineData("@table Hero | @kee id", 2, "not understood")]
    [InlineData("@table Hero | id~quality | 1~2 | 2", 4, "quality is empty")]
    [InlineData("@table Hero | @optional qualitty | id~quality | 1~2", 3, "names the column 'qualitty'")]
    [InlineData("@table Hero | @set quality {has(sources, 2)} | sources | 1 2o", 4, "'2o' is not a number")]
    [InlineData("@table Hero | @set quality {amounts[2]} | amounts | 1 2 3 | 1 2", 5, "'1 2' has 2 entries, and entry 3 is asked for")]
    [InlineData("@table Hero | @where size == 2 | @set id 1 | size | 2 | 2o", 6, "'2o' is not a number")]
    [InlineData("@table Heroes", 1, "no table GameConfigHeroes")]
    public void ABrokenRowStopsTheBuildWithItsFileAndLine(string sheet, int line, string problem)
    {
        var error = Record.Exception(() => Compile(sheet));

        // The fault may come bare or wrapped in an AggregateException. If wrapped, it must be the
        // sole one, so that a single mistake does not set off further messages.
        var fault = Assert.IsType<ContentFault>(error is AggregateException many ? Assert.Single(many.InnerExceptions) : error);
        Assert.StartsWith($"{Sample}:{line}: ", fault.Message);
        Assert.Contains(problem, fault.Message);
    }

    [Theory]
    [InlineData("516~swop~5", "no event is of the kind 'swop'")]
    [InlineData("516~7~5", "no event is of the kind '7'")]
    [InlineData("516~swap~5", "event 516 has no swaps")]
    [InlineData("1004~draws~5~5: 10001*5", "steps read like")]
    [InlineData("1004~draws~5~5: 10002x5", "there is no item 10002")]
    [InlineData("1004~draws~5~5: 10001x5", "needs a text 'act_1004_target'")]
    [InlineData("517~paidDays~5~Bonus", "not 'Bonus'")]
    [InlineData("66000~specialPacks~Fryday", "not 'Fryday'")]
    [InlineData("517~heroCalls~5", "known by their number, 504, not 517")]
    public void AnEventThatWouldBePassedOverStopsTheBuild(string rows, string problem)
    {
        Write("content/server/events.tsv", "@optional steps | id~kind~from~steps~days~every~level | " + string.Join(" | ", rows.Split(" | ")
            .Select(row => $"{row}~~~".Split('~')).Select(cells => string.Join('~', [.. cells[..3], cells[3], "0", "0", "0"]))));

        var faults = Assert.IsType<AggregateException>(Record.Exception(() => Compile("@table Mine"))).InnerExceptions;

        // One bad event may raise several faults, so it is enough that one of them names the sheet
        // and the problem.
        Assert.Contains(faults, fault => fault.Message.StartsWith("content/server/events.tsv:") && fault.Message.Contains(problem));
    }

    /// <summary>
    /// Server sheets name no table; their directives alone say how a column must read. The broken
    /// row is the last in each case, and those before it must pass: 170 and $1.99 are prices, and
    /// the same id in another shop is no duplicate.
    /// </summary>
    [Theory]
    [InlineData("@whole keeps | id~keeps | rain~3o", "keeps needs a whole number, not '3o'")]
    [InlineData("@price was | id~was | 1~170 | 2~$1.99 | 3~$1,99", "was needs a price")]
    [InlineData("@items gift | id~gift | rain~10001", "gift needs items")]
    [InlineData("@items gift | id~gift | rain~10001x1 10002x1", "gift names 10002, which is no Item.id (entry 2)")]
    [InlineData("@require has('day week', when) | id~when | rain~weak", "the row must meet: has('day week', when)")]
    [InlineData("@refer who to people.name | hero~who | 70001~Tansy Dunn | 70001~Nobody", "who names Nobody")]
    [InlineData("@key shop id | shop~id | a~1 | b~1 | a~1", "shop a, id 1 is taken by")]
    [InlineData("id~when | rain", "when is empty")]
    public void ARowThatTheServerCannotReadStopsTheBuild(string rows, string problem)
    {
        Write("content/server/people.tsv", "place~name~who | 1~Tansy Dunn~new here");
        Write("content/server/letters.tsv", rows);

        var faults = Assert.IsType<AggregateException>(Record.Exception(() => Compile("@table Mine"))).InnerExceptions;

        // As the last line is the broken one, the number of lines is also the line to be named.
        // Single proves that the rows above it raise nothing.
        Assert.StartsWith($"content/server/letters.tsv:{rows.Split(" | ").Length}: ", Assert.Single(faults).Message);
        Assert.Contains(problem, faults[0].Message);
    }

    private TableCompiler Compile(string sheet)
    {
        // Replaces the sample sheet, so a second call within one test would lose the first sheet.
        Write(Sample, sheet);
        return new TableCompiler(root);
    }

    private void Write(string file, string lines)
    {
        var path = Path.Combine(root, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // A bar parts lines only with a blank on both sides, so a formula may hold one without
        // blanks.
        File.WriteAllLines(path, lines.Replace('~', '\t').Split(" | "));
    }
}
