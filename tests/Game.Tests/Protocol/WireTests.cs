/*
 * Covers the path of a message over the wire: Envelope signs and checks it, ZipUtility packs it
 * into one Base64 line, and LineReader cuts a stream into lines. The signature is tied to the
 * exact text of the root, not to its parsed value. The tests for packing and reading lines also
 * hold the limits on size, which must take effect before a huge input has been taken in whole.
 */
using System.Text;

namespace Sixways.Game.Tests.Protocol;

public class WireTests
{
    [Fact]
    public void TheSignatureCoversTheRootAsItIsWritten()
    {
        // Seal adds the command to the end of the root before it signs, so the number is covered
        // by the signature as well. The members given in the first argument stay in front.
        var text = Envelope.Seal(new JsonValue { ["p"] = 2 }, 20002, new JsonValue { ["a"] = 1, ["b"] = "é" }, "op", "key").ToJson();
        Assert.Equal("""{"p":2,"sign":"7bc89d6fb490c6024af5373840cb1f7e","opId":"op","root":{"a":1,"b":"é","command":20002}}""", text);
        Assert.True(Envelope.Read(text).IsSignedWith("key"));
        Assert.False(Envelope.Read(text).IsSignedWith("other"));
        // The text changes only inside the root, with the signature left as it was, so the check
        // has to notice it.
        Assert.False(Envelope.Read(text.Replace("\"a\":1", "\"a\":9")).IsSignedWith("key"));
    }

    [Fact]
    public void AnotherPeersSpellingIsCheckedAsItCame()
    {
        // ToJson would write this root differently: without the spaces, with A/ for the name and
        // 1.5 for 1.50. The signature can therefore only match if Read keeps the root's text as it
        // came.
        const string Root = """{ "name": "\u0041\/", "x": 1.50, "command": 7 }""";
        // The closing brace is left off so that the next lines can either close the object or add
        // a second root first.
        var text = $$"""{"root": {{Root}} , "sign": "{{Envelope.Sign(Root, "key")}}" """;
        Assert.True(Envelope.Read(text + "}").IsSignedWith("key"));
        // The signature fits the first root. A second one must not pass under it, or the signed
        // root and the root in use could be two different ones.
        Assert.False(Envelope.Read(text + ""","root":{"command":8}}""").IsSignedWith("key"));
        Assert.Throws<FormatException>(() => Envelope.Read("""{"root":{"command":{}}}"""));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"name\":\"英雄 🏹\"}")]
    public void ALineUnpacksToItsText(string text) => Assert.Equal(text, ZipUtility.UnZip(ZipUtility.Zip(text)));

    /// <summary>
    /// Tests UnZip on a fixed line rather than on the output of Zip, so a mistake shared by both
    /// methods can't hide here as it could in a round trip.
    /// </summary>
    [Fact]
    public void ALineOfAnotherCompressorUnpacks() => Assert.Equal("R", ZipUtility.UnZip("H4sIAAAAAAAAAwsCAFXfZ1cBAAAA"));

    [Fact]
    public void ACutOrSwollenLineIsRefused()
    {
        // Each shorter prefix is tried, down to no bytes at all. Empty input is refused too,
        // although an empty text packs and unpacks well, since its packed form is not empty.
        var packed = Convert.FromBase64String(ZipUtility.Zip("""{"sc":0,"notifyList":[]}"""));
        for (var length = 0; length < packed.Length; length++)
            Assert.Throws<FormatException>(() => ZipUtility.UnZip(Convert.ToBase64String(packed, 0, length)));

        // About a million equal characters pack into very little, so the size of the line says
        // nothing about the size of the text.
        var bomb = ZipUtility.Zip(new string(' ', 1 << 20));
        Assert.Throws<FormatException>(() => ZipUtility.UnZip(bomb, maxTextBytes: 1000));
        // Gzip ends with the unpacked length in four little-endian bytes. Here they claim 1, so
        // the limit must hold against what is really unpacked and not against what the line says
        // of itself.
        byte[] lying = [.. Convert.FromBase64String(bomb)[..^4], 1, 0, 0, 0];
        Assert.Throws<FormatException>(() => ZipUtility.UnZip(Convert.ToBase64String(lying), maxTextBytes: 1000));
    }

    /// <summary>
    /// With 1 the two bytes of é arrive apart; with 3 the first piece ends between \r and \n, which
    /// must still count as one line end. 100,000 is more than the whole text, so nothing is cut.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    [InlineData(100_000)]
    public void LinesEndInAnyWayAndArriveInAnyPieces(int pieceSize)
    {
        var longLine = new string('x', 9000);
        var reader = new LineReader(new Dripping($"é\r\n\nb\rc\n{longLine}\r\ncut sho", pieceSize));
        // A lone \r ends a line as well, and an empty line is given as empty text. The last piece
        // has no line end, so it is not given as a line: the sixth call returns null.
        Assert.Equal(["é", "", "b", "c", longLine, null], Enumerable.Range(0, 6).Select(_ => reader.ReadLine()));
    }

    [Fact]
    public void AnEndlessLineIsRefusedAtTheLimit()
    {
        // The first line is exactly as long as the limit and must pass, its line end not counted;
        // the second never ends.
        var stream = new Dripping(new string('x', 5000) + "\n" + new string('y', 100_000), 100_000);
        var reader = new LineReader(stream, maxLineBytes: 5000);
        Assert.Equal(5000, reader.ReadLine()!.Length);
        Assert.Throws<IOException>(reader.ReadLine);
        // The first line with its end takes 5001 bytes and the limit allows 5000 more, so about
        // 10,000 bytes are needed to refuse. The bound leaves some room for buffering but fails if
        // the reader takes in all 105,001 bytes first.
        Assert.InRange(stream.Position, 0, 11_000);
    }

    /// <summary>
    /// Hands out at most pieceSize bytes per read, as a network stream may, however large the
    /// buffer is.
    /// </summary>
    private sealed class Dripping(string text, int pieceSize) : MemoryStream(Encoding.UTF8.GetBytes(text))
    {
        /// <summary>
        /// Only this overload is limited; a reader that called the one with a byte array would get
        /// its bytes in uncut pieces.
        /// </summary>
        public override int Read(Span<byte> buffer) => base.Read(buffer[..Math.Min(pieceSize, buffer.Length)]);
    }
}
