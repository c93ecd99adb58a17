/*
 * Checks the fade between two screens, and zoomed panels, by reading pixels from a real window. A
 * white picture is stretched over the screen and tinted, so red stands for the old screen and blue
 * for the new one. App.Step draws the frames in between, and their number and length decide how
 * far a fade has come.
 */
namespace Sixways.Engine.Tests.Window;

public class DissolveTests() : EngineTest(windowed: true)
{
    [Fact]
    public void TheOldPictureFadesOverTheNewOneWhichTakesTouchesAtOnce()
    {
        AddFile("plain.png", Texture.White.Png());
        var old = Open("""<Picture texture="plain" size="1280,720" colour="FF0000"/>""");
        App.Step(2);
        old.Destroy();
        var next = Open("""<Picture texture="plain" size="1280,720" colour="0000FF" touch="true"/>""");
        Dissolve.Begin(.2f);
        App.Step(1, .03f);
        Assert.Same(next, Interface.At(new(100, 100)));
        var between = App.Player.Look().At(100, 100);
        // After 0.03 of 0.2 seconds both colours must show. The ranges are wide, so the test does
        // not fix the exact curve of the fade.
        Assert.InRange(between.R, .3f, .95f);
        Assert.InRange(between.B, .05f, .7f);
        // Eight more frames bring the time to 0.27 seconds, past the end of the fade.
        App.Step(8, .03f);
        Assert.Equal(Colour.Blue, App.Player.Look().At(100, 100));
    }

    [Fact]
    public void ThePictureStaysWhileTheNextOneIsMadeButNotForEver()
    {
        AddFile("plain.png", Texture.White.Png());
        var old = Open("""<Picture texture="plain" size="1280,720" colour="FF0000"/>""");
        App.Step(2);
        App.DelaysFrames = true;
        Dissolve.Hold();
        old.Destroy();
        Open("""<Picture texture="plain" size="1280,720" colour="0000FF"/>""");
        App.Step(5);
        Assert.Equal(Colour.Red, App.Player.Window().At(100, 100));
        App.Step(20);
        Assert.Equal(Colour.Blue, App.Player.Window().At(100, 100));
    }

    [Fact]
    public void NothingKeepsThePictureForLongerThanAMoment()
    {
        AddFile("plain.png", Texture.White.Png());
        Open("""<Picture texture="plain" size="1280,720" colour="FF0000"/>""");
        App.Step(2);
        App.DelaysFrames = true;
        Open("""<Panel depth="1"><Picture texture="plain" size="1280,720" colour="0000FF"/></Panel>""");
        var frames = 0;
        // Holding again in each frame must not extend the wait without end: at 0.1 seconds a
        // frame, 10 to 25 frames are 1 to 2.5 seconds. The bound of 100 makes a picture that never
        // changes fail the range instead of looping for ever.
        for (; App.Player.Window().At(100, 100) == Colour.Red && frames < 100; frames++)
        {
            Dissolve.Hold();
            App.Step(1, .1f);
        }
        Assert.InRange(frames, 10, 25);
    }

    [Fact]
    public void AZoomedPanelIsDrawnSmallerAndTouchedAsEver()
    {
        AddFile("plain.png", Texture.White.Png());
        Open("""<Panel zoom="0.5"><Picture name="half" texture="plain" size="400,400" colour="FF0000" touch="true"/></Panel>""");
        App.Step(2);
        var picture = App.Player.Look();
        // At half size the picture spans 540 to 740 across, so 560 is red and 500 is not. Touches
        // still use the full 440 to 840, which is why 460 finds it.
        Assert.Equal((Colour.Red, Colour.Black), (picture.At(560, 360), picture.At(500, 360)));
        Assert.Equal("half", Interface.At(new(460, 360))?.Name);
    }
}
