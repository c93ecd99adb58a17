/*
 * Pins down how JsonValue reads, writes, converts, copies and compares. Most tests parse a text,
 * perhaps change the tree, and compare what ToJson writes, so the order of members and the form of
 * numbers count as behaviour too. Reading is lenient about commas, numbers and missing values, but
 * text that can't be read must end in a FormatException. Nodes are mutable and shared by
 * reference, which is why DeepCopy has tests of its own.
 */
namespace Sixways.Game.Tests.Protocol;

public class JsonTests
{
    [Theory]
    [InlineData("", "")]
    [InlineData(""" { "a" : [ 1 , true , "x" ] } and more""", """{"a":[1,true,"x"]}""")]
    [InlineData("""{,"a":1,,"b":[1,,2,],}""", """{"a":1,"b":[1,2]}""")]
    [InlineData("""{"a":,"b":null,"c":}""", """{"a":,"b":,"c":}""")]
    [InlineData("""{"a":1,"b":0,"a":2}""", """{"a":2,"b":0}""")]
    [InlineData("[-0.0,0.0001,1e14,1e15,123456789012345678.0]", "[0,0.0001,100000000000000,1E+15,1.23456789012346E+17]")]
    [InlineData("[1-2,+7,-,1.5e3,0.1,1e20,0.00001,9223372036854775808]", "[-12,7,0,1500,0.1,1E+20,1E-05,-9223372036854775808]")]
    [InlineData("""["\u0041\/\n\"\\\q","\u0022\u005cn"]""", """["A/\n\"\\","\"\\n"]""")]
    public void ReadsLooselyAndWritesExactly(string text, string written) => Assert.Equal(written, JsonValue.Parse(text).ToJson());

    /// <summary>
    /// Blank text is refused although empty text is accepted above. The index in a token message is
    /// the zero-based place of the offending character, but the one in the colon message lies one
    /// past it: in {"a"1} the 1 is at 4 and the message says 5.
    /// </summary>
    [Theory]
    [InlineData("  ", "Reached end of string unexpectedly")]
    [InlineData("""{"a":1""", "Reached end of string unexpectedly")]
    [InlineData("\"abc\\", "Unexpectedly reached end of string")]
    [InlineData("""{"a"1}""", "Expected colon at index 5")]
    [InlineData("tru", "t Could not find token at index 0")]
    [InlineData("[1}", "} Could not find token at index 2")]
    [InlineData("[:]", ": Could not find token at index 1")]
    public void SaysWhyItCannotRead(string text, string message) =>
        Assert.Equal(message, Assert.Throws<FormatException>(() => JsonValue.Parse(text)).Message);

    /// <summary>
    /// A stack overflow can't be caught in .NET and would end the whole test process, so the parser
    /// has to give up at some depth by itself. Lists and objects are tried separately, 100,000
    /// levels each.
    /// </summary>
    [Theory]
    [InlineData("[")]
    [InlineData("{\"a\":")]
    public void EndlessNestingIsAnOrdinaryFailure(string opening) =>
        Assert.Throws<FormatException>(() => JsonValue.Parse(string.Concat(Enumerable.Repeat(opening, 100_000))));

    [Fact]
    public void NoisyTextIsReadOrRefusedAndNeverHangs()
    {
        // Nearly all of these letters mean something in JSON, so short random strings often come
        // close to valid text and reach the odd branches of the parser.
        const string Letters = "{}[]\":,\\u0-e.tn ";
        // The fixed seed gives the same texts on each run with the same runtime, so a failure can
        // be repeated.
        var random = new Random(5);
        for (var round = 0; round < 50_000; round++)
        {
            // Lengths run from 0 to 13, as the upper bound of Next is exclusive.
            var text = random.GetString(Letters, random.Next(14));
            // Any exception other than FormatException fails, and the text is shown as the
            // message. No time limit is set, so a hang would show as a test that doesn't end.
            Assert.True(Record.Exception(() => JsonValue.Parse(text)) is null or FormatException, text);
        }
    }

    [Fact]
    public void ANewMemberTakesTheSlotThatWasFreedLast()
    {
        var json = new JsonValue { ["a"] = 1, ["b"] = 2, ["c"] = 3, ["d"] = 4 };
        // Setting a again keeps its slot. Removing b and then d frees slots 1 and 3; e takes 3,
        // the one freed last, f takes 1, and g goes to the end, which gives the order a, f, c, e,
        // g. A float is written with 7 digits and a double with 15, and the largest ulong keeps
        // all of its digits.
        json.Add("a", 12.5f).Remove("b").Remove("d").Add("e", 1f / 3).Add("f", 1.0 / 3).Add("g", ulong.MaxValue);
        Assert.Equal("""{"a":12.5,"f":0.333333333333333,"c":3,"e":0.3333333,"g":18446744073709551615}""", json.ToJson());
    }

    [Fact]
    public void GettersConvertWhatFitsAndRefuseTheRest()
    {
        var json = JsonValue.Parse("""{"low":2.5,"high":3.5,"big":3000000000,"text":" -7 ","yes":true,"null":null,"at":"(1, 2.5, 3)"}""");
        // Halves round to the even neighbour, so 2.5 gives 2 and 3.5 gives 4. Text is read despite
        // the spaces around it, true counts as 1, and both null and a missing key give 0.
        Assert.Equal([2, 4, -7, 1, 0, 0], new[] { "low", "high", "text", "yes", "null", "missing" }.Select(key => json[key].GetInt()));
        // The given default stands in for a null that is present, where GetInt without one gives
        // 0.
        Assert.Equal(("True", 9, 2.5f), (json["yes"].GetString(), json.GetInt("null", 9), json["at"].GetVector3().Y));
        // Looking into a missing member gives another missing value instead of throwing, so a long
        // path can be read without checks between its steps.
        Assert.False(json["missing"]["deeper"][3].GetBoolean());
        // 3000000000 is above int.MaxValue, 2147483647, and must not wrap silently.
        Assert.Throws<OverflowException>(() => json["big"].GetInt());
        // A null that is present differs from a missing member here: the missing one above reads
        // as false, this one throws.
        Assert.Throws<InvalidCastException>(() => json["null"].GetBoolean());
        // Reading through a missing member is allowed but writing is not; otherwise the value
        // would be lost without a sign, as no parent holds the node.
        Assert.Throws<InvalidCastException>(() => json["missing"]["lost"] = 1);
    }

    /// <summary>
    /// Each text would do harm if it were pasted in unescaped. The first would close its string and
    /// add a second count, which would win because the last of two equal keys does; the second
    /// would escape the closing quote and swallow what follows.
    /// </summary>
    [Theory]
    [InlineData("x\",\"count\":\"999")]
    [InlineData("ends in \\")]
    [InlineData("\\\",\"count\":9,\"\\u00")]
    [InlineData("two\nlines\t\\n 英雄")]
    [InlineData("a hole \0")]
    public void TypedTextNeverChangesAnotherField(string typed)
    {
        // The same text goes in twice, once through JsonValue.Text and once as a plain string.
        // Only the first has to come back exactly; the plain one merely must not add, remove or
        // change other members.
        var text = new JsonValue { ["count"] = 1, ["escaped"] = JsonValue.Text(typed), ["forgotten"] = typed }.ToJson();
        var read = JsonValue.Parse(text);
        Assert.Equal(["count", "escaped", "forgotten"], read.GetKeys());
        Assert.Equal((1, typed), (read.GetInt("count"), read["escaped"].GetText()));
        // Line breaks and NUL have to be written as escapes, never raw.
        Assert.DoesNotContain(text, letter => letter is '\n' or '\0');
    }

    [Fact]
    public void RecordsThatWereReadAlikeAreChangedApart()
    {
        // The first four rows have the same keys in the same order, and the last two each repeat a
        // key. Whatever rows of one shape may have in common, a change to one must not show in
        // another.
        var rows = JsonValue.Parse("""[{"a":1,"b":[2]},{"a":3,"b":[4]},{"a":5,"b":[6]},{"a":7,"b":},{"a":1,"a":2},{"a":3,"a":4}]""");
        // Taken before the changes, so that copy[2] can show below that a list nested in a row was
        // copied too.
        var copy = rows.DeepCopy();
        // Values are set while the keys are walked, so GetKeys has to bear writes to existing
        // keys.
        foreach (var key in rows[1].GetKeys())
            rows[1][key] = 0;
        // The new c takes the slot that a has left, so it is written before b.
        rows[1].Remove("a").Add("c", 1);
        rows[2]["b"].Add(7);
        Assert.Equal("""[{"a":1,"b":[2]},{"c":1,"b":0},{"a":5,"b":[6,7]},{"a":7,"b":},{"a":2},{"a":4}]""", rows.ToJson());
        Assert.Equal("""{"a":5,"b":[6]}""", copy[2].ToJson());
        // Row 3 still has b, though its value is null, and has not gained the c that was added to
        // row 1; the null member counts towards its length.
        Assert.Equal((true, false, 2), (rows[3].HasKey("b"), rows[3].HasKey("c"), rows[3].GetLength()));
        // Enumerating a JsonValue gives the items of a list, so an object gives none even with two
        // members; Members is the counterpart and is empty for a list.
        Assert.Empty(rows[3]);
        Assert.Empty(rows.Members);
    }

    /// <summary>
    /// A single argument that is already a list is returned as that list, even when it is empty; an
    /// object is wrapped into a list of one.
    /// </summary>
    [Theory]
    [InlineData("""{"a":1}""", """[{"a":1}]""")]
    [InlineData("""[{"a":1},2]""", """[{"a":1},2]""")]
    [InlineData("[]", "[]")]
    public void AListThatIsListedIsNotWrappedTwice(string told, string listed) =>
        Assert.Equal(listed, JsonValue.Array(JsonValue.Parse(told)).ToJson());

    [Fact]
    public void NodesAreSharedUntilTheyAreCopied()
    {
        var player = new JsonValue { ["heroes"] = JsonValue.Array(new JsonValue { ["id"] = 7, ["level"] = 1 }) };
        var before = player.DeepCopy();
        // The write goes through the indexers into the hero inside player, so it shows in player
        // without being assigned back, while the copy keeps level 1.
        player["heroes"][0]["level"] = 2;
        Assert.False(player.Equals(before));
        // Equality ignores the order of members and the way a number is spelled: 1.0 equals 1.
        Assert.True(before.Equals(JsonValue.Parse("""{"heroes":[{"level":1.0,"id":7}]}""")));
    }
}
