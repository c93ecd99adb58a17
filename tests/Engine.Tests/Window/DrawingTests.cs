/*
 * Checks drawing, window sizes and the memory of pictures against a real window. Most tests write
 * PNG files, open a screen that shows them, let frames pass and read single pixels from
 * App.Player.Look. Coordinates count from the upper left of a 1280 by 720 screen. The last tests
 * hand control to App.Run, which returns only after a routine has called Application.Quit.
 */
namespace Sixways.Engine.Tests.Window;

public class DrawingTests() : EngineTest(windowed: true)
{
    [Fact]
    public void TintGreyAndSoftClipsReachThePixels()
    {
        AddFile("plain.png", Texture.White.Png());
        Open("""
            <Object>
              <Picture texture="plain" box="0,0,1280,720" colour="0000FF"/>
              <Picture texture="plain" box="0,0,100,100" colour="FF000080"/>
              <Picture texture="plain" box="100,0,100,100" colour="00FF00" grey="true"/>
              <Panel depth="1" clip="0,0,200,200" soft="0,40"><Picture texture="plain" size="400,400"/></Panel>
            </Object>
            """);
        App.Step();
        var picture = App.Player.Look();
        // Half-transparent red over blue gives 80007F. Pure green turns to 96 and not to 55, so
        // grey weighs the channels by brightness. The clip spans 540 to 740 across and 260 to 460
        // down: 280 lies halfway into the soft edge of 40 and is half white, 250 is outside, and
        // 745 is cut off sharply because the sideways softness is 0.
        foreach (var (x, y, expected) in new[]
        {
            (50, 50, "80007F"), (150, 50, "969696"), (640, 360, "FFFFFF"), (640, 280, "8383FF"), (640, 250, "0000FF"), (745, 360, "0000FF"),
        })
            Assert.True(Vector4.Distance(Colour.Parse(expected).Vector, picture.At(x, y).Vector) < 0.03f, $"{x},{y} is {picture.At(x, y)}");
    }

    [Fact]
    public void AListOfIconsAndNamesTakesFewCallsAndACoverHidesIt()
    {
        AddFile("plain.png", Texture.White.Png());
        var cells = Enumerable.Range(0, 40).Select(i =>
            $"""<Picture texture="plain" box="{i % 8 * 120},{i / 8 * 120},100,100"><Label text="{i}"/></Picture>""");
        Open($"<Object>{string.Concat(cells)}</Object>");
        App.Step(2);
        // Forty pictures and forty labels take one call for each kind, which needs them grouped
        // across the cells instead of drawn cell by cell.
        Assert.Equal(2, App.DrawCalls);
        Open("""<Panel depth="9"><Picture texture="plain" size="1280,720"/></Panel>""");
        App.Step();
        // The opaque cover fills the screen, so nothing beneath it needs a call.
        Assert.Equal(1, App.DrawCalls);
    }

    [Fact]
    public void APictureThatIsCutShortIsLoggedAndTheGameGoesOn()
    {
        var noise = new byte[64 * 64 * 4];
        // Noise hardly compresses, so the file is far longer than 2000 bytes and the cut surely
        // goes through its pixel data. The fixed seed makes each run the same.
        new Random(1).NextBytes(noise);
        AddFile("cut.png", new Texture("noise", 64, 64, noise).Png()[..2000]);
        Open("""<Picture texture="cut"/>""");
        App.Step(3);
        ExpectError("'cut' is damaged");
    }

    /// <summary>
    /// The largest 16 to 9 area is centred in the window. At 1000 by 360 the height decides: 640
    /// wide, with (1000 - 640) / 2 = 180 on each side. A window without width gives an empty area
    /// and no error.
    /// </summary>
    [Theory]
    [InlineData(1920, 1200, "0,60,1920,1080")]
    [InlineData(1000, 360, "180,0,640,360")]
    [InlineData(0, 500, "0,250,0,0")]
    public void TheScreenKeepsItsShapeInAnyWindow(int width, int height, string area) =>
        Assert.Equal(area, GameWindow.Fit(new(width, height)).ToString());

    /// <summary>
    /// The first row is 85 percent of the monitor, 1920 x 0.85 = 1632. The second would get 1161
    /// that way, but the monitor has room for 1280 by 720. The third is 85 percent again, and the
    /// last stops at the least size of 640 by 360.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 1632, 918)]
    [InlineData(1366, 768, 1280, 720)]
    [InlineData(1024, 600, 870, 490)]
    [InlineData(600, 400, 640, 360)]
    public void TheWindowBeginsWithinItsMonitor(int monitorWidth, int monitorHeight, int width, int height) =>
        Assert.Equal(new(width, height), GameWindow.FirstSize(new(monitorWidth, monitorHeight)));

    [Fact]
    public void AWindowShrunkToNothingComesBack()
    {
        AddFile("plain.png", Texture.White.Png());
        Open("""<Picture texture="plain" size="1280,720" colour="FF0000"/>""");
        foreach (var (width, height) in new[] { (1, 1), (640, 480) })
        {
            Raylib_cs.Raylib.SetWindowSize(width, height);
            // The system may apply a new size some frames later, so the test waits until it is
            // really there before it draws.
            App.Until(() => Raylib_cs.Raylib.GetRenderWidth() == width);
            App.Step(3);
        }
        Assert.Equal(Colour.Red, App.Player.Look().At(2, 2));
    }

    [Fact]
    public void PicturesThatNobodySeesAnyMoreMakeRoomAndComeBack()
    {
        const int side = 64;
        // Four bytes a pixel, so there is room for two of the three pictures.
        PictureRoom.Limit = 2 * side * side * 4;
        string[] colours = ["FF0000", "00FF00", "0000FF"];
        foreach (var colour in colours)
            AddFile($"{colour}.png", Filled(Colour.Parse(colour)).Png());
        // The first colour is shown again at the end, when it may have been dropped, and must then
        // come back with the right pixels.
        foreach (var colour in (string[])[.. colours, colours[0]])
        {
            var shown = Open($"""<Picture texture="{colour}" size="1280,720"/>""");
            App.Step(2);
            Assert.Equal(Colour.Parse(colour), App.Player.Look().At(640, 360));
            shown.Destroy();
            // Six seconds without being shown, so that the picture counts as unused.
            App.Step(60, .1f);
        }
        // Sorting puts false first, so the test demands that one picture is out and two are in,
        // without saying which.
        Assert.Equal([false, true, true], colours.Select(colour => Resources.Load<Texture>(colour)!.IsUploaded).Order());

        static Texture Filled(Colour colour) => new("filled", side, side,
            [.. Enumerable.Repeat((byte[])[(byte)(colour.R * 255), (byte)(colour.G * 255), (byte)(colour.B * 255), 255], side * side)
                .SelectMany(pixel => pixel)]);
    }

    [Fact]
    public void PicturesThatOtherThreadsPrepareWhileTheWindowDrawsComeIntoItWhole()
    {
        const int across = 8, count = 48, cell = 90, width = 700, height = 500;
        // The blue channel carries the picture's number, which tells mixed-up pictures apart. The
        // highest is 47 x 5 = 235, which still fits a byte.
        static byte Blue(int number) => (byte)(number * 5);
        for (var i = 0; i < count; i++)
        {
            byte[] upper = [255, 0, Blue(i), 255], lower = [0, 255, Blue(i), 255];
            var pixels = Enumerable.Range(0, width * height).SelectMany(at => at < width * height / 2 ? upper : lower);
            AddFile($"{i}.png", new Texture("halves", width, height, [.. pixels]).Png());
        }
        var pictures = Enumerable.Range(0, count).Select(i => Resources.Load<Texture>($"{i}")!).ToList();
        var work = Task.WhenAll(pictures.Select(picture => Task.Run(picture.Prepare)));
        var cells = Enumerable.Range(0, count).Select(i =>
            $"""<Picture texture="{i}" box="{i % across * cell},{i / across * cell},{cell},{cell}"/>""");
        Open($"<Object>{string.Concat(cells)}</Object>");
        // Frames go on being drawn while the tasks prepare pictures, so both sides work on the
        // same textures at once.
        App.Until(() => work.IsCompleted);
        var seen = App.Player.Look();
        for (var i = 0; i < count; i++)
        {
            // The two points lie 9 pixels inside the upper and lower edge, clear of neighbouring
            // cells and of the seam in the middle. A picture that arrived only in part would show
            // a wrong half.
            var (x, y) = (i % across * cell + cell / 2, i / across * cell);
            Assert.Equal(
                (Colour.Bytes(255, 0, Blue(i)), Colour.Bytes(0, 255, Blue(i))), (seen.At(x, y + 9), seen.At(x, y + cell - 9)));
        }
    }

    [Fact]
    public void TheNextScreensPictureTakesTheRoomOfTheLast()
    {
        // Room for a single pixel, so the two pictures cannot both stay.
        PictureRoom.Limit = 4;
        AddFile("last.png", Texture.White.Png());
        AddFile("next.png", Texture.White.Png());
        var (last, next) = (Resources.Load<Texture>("last")!, Resources.Load<Texture>("next")!);
        NewProbe("player").Run(TurnThePage());
        App.Run();
        Assert.Equal((false, true), (last.IsUploaded, next.IsUploaded));

        IEnumerator<Wait> TurnThePage()
        {
            var screen = Open("""<Picture texture="last" size="1280,720"/>""");
            yield return Wait.Until(() => last.IsUploaded);
            yield return Wait.Seconds(1);
            screen.Destroy();
            yield return Wait.Seconds(3);
            Open("""<Picture texture="next" size="1280,720"/>""");
            // The first picture is to go only when the second needs its room. The limit of 20
            // seconds ends the run if that never happens, and the assertion then fails instead of
            // the test hanging.
            yield return Wait.Until(() => !last.IsUploaded || Clock.SinceStart > 20);
            Application.Quit();
        }
    }

    [Fact]
    public void AScreenIsShownOnceItsPictureHasBeenRead()
    {
        AddFile("plain.png", Texture.White.Png());
        Open("""<Picture texture="plain" size="1280,720" colour="FF0000"/>""");
        var picture = Resources.Load<Texture>("plain")!;
        NewProbe("player").Run(QuitOnceItIsSeen());
        App.Run();
        Assert.True(picture.IsUploaded);

        IEnumerator<Wait> QuitOnceItIsSeen()
        {
            // Gives up after 20 seconds, so that a picture that is never uploaded fails the
            // assertion and does not block the run.
            yield return Wait.Until(() => picture.IsUploaded || Clock.SinceStart > 20);
            Application.Quit();
        }
    }
}
