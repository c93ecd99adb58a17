/*
 * Opens small screen templates in a headless application and checks the interface blocks through
 * what a player would see and touch: sprite names, captions and clicks. Open writes the markup to
 * a file, loads it as a template below the interface root and runs a step. The resulting
 * BlockTrial records what its handlers are told, so a test clicks parts by path and then compares
 * that record.
 */
namespace Sixways.Game.Tests.Pictures;

public sealed class BlockTests : IDisposable
{
    private readonly Application app = Application.Headless();

    public void Dispose() => app.Dispose();

    [Fact]
    public void TheGalleryIsFreeOfFaults()
    {
        var gallery = Path.GetFullPath("../../tests/Tour/Gallery", Resources.Folder);
        Resources.AddFolder(gallery);
        Assert.NotNull(Resources.Load<Template>("GalleryBlocks"));
        Assert.Empty(Templates.Check(gallery));
    }

    [Fact]
    public void TheCheckNamesUnknownSpritesAndPictures()
    {
        Write("<Object>\n<Scenery picture='nowhere'/>\n<Tab picture='nothing'/>\n</Object>");
        Assert.Equal(
            [(2, "there is no picture 'nowhere'"), (3, "there is no sprite 'nothing'")],
            Templates.Check(Application.DataPath).Select(fault => (fault.Line, fault.Message)));
    }

    [Fact]
    public void HandlersAndBindsPassTheBlocksOnTheirWayToTheScreen()
    {
        // Both names must be resolved on the screen, past the card and the button, although blocks
        // have members with such names themselves.
        var screen = Open("<Card box='0,0,400,200'><Button name='go' bind='text' box='20,20,156,56' click='Refresh'/></Card>");
        Click("go");
        Assert.Equal(["refresh"], screen.Heard);
        Assert.Equal("go", screen.text!.Object.Name);
    }

    [Fact]
    public void PartsKeepTheirOrderWhicheverWasMadeFirst()
    {
        var button = (PriceButton)Open("<PriceButton bind='text' box='20,20,156,56' text='Buy'/>").text!;
        // Emptying the caption and setting it again after the price has been shown would put it
        // last if parts were merely appended in the order they are made.
        button.Text = "";
        button.Show(10001, price: 5);
        button.Text = "Buy";
        button.TooDear = true;
        Assert.Equal(["body", "caption", "plate", "price", "coin"], button.Object.Children.Select(part => part.Name));
    }

    [Fact]
    public void ACardLeavesTheTouchToARowThatIsClicked()
    {
        // The card covers the whole row, so a card that took touches itself would swallow the
        // click.
        var screen = Open("<Widget name='row' box='0,0,400,200' touch='true' click='Refresh'><Card box='0,0,400,200'/></Widget>");
        Click("row");
        Assert.Equal(["refresh"], screen.Heard);
    }

    [Fact]
    public void AButtonIsGreyWhileItsCommandWaits()
    {
        var button = Open("<Button box='20,20,156,56' kind='Main' text='Use'/>").Object.Below<Button>()!;
        ClickListener.Of(button.Object).Waiting = true;
        Assert.Equal(["button_grey"], Sprites(button));
        ClickListener.Of(button.Object).Waiting = false;
        Assert.Equal(["button_main"], Sprites(button));
    }

    [Fact]
    public void ALongCaptionShrinksIntoItsButton()
    {
        var button = Open("<Button box='20,20,156,56' text='Collect all rewards'/>").Object.Below<Button>()!;
        // The upper bound leaves a margin inside the button's 156, and the lower one catches a
        // caption shrunk further than it needs.
        Assert.InRange(button.Object.Below<Label>()!.Width, 100, 140);
    }

    [Fact]
    public void ACopyReusesItsPartsAndGoesItsOwnWay()
    {
        var first = Open("<ItemPicture picture='item_10001' quality='3' count='5' red='true'/>").Object.Below<ItemPicture>()!;
        var copy = first.Object.Copy(first.Object.Parent).Get<ItemPicture>()!;
        // Equal counts show that the copy took over the parts copied with it and did not build a
        // second set beside them.
        Assert.Equal(first.Object.Children.Count, copy.Object.Children.Count);

        copy.Show("head_70015", 6, piece: true);
        copy.Red = false;
        // No count is given to Show, so the copied label must go, while the first picture keeps
        // its own sprites and red dot.
        Assert.Equal(["head_70015_piece", "rim_piece_6"], Sprites(copy));
        Assert.Null(copy.Object.Below<Label>());
        Assert.Equal(["frame_3", "item_10001", "red_dot"], Sprites(first));
    }

    [Fact]
    public void ABlockThatIsFilledWhileHiddenShowsItBelowItsChildren()
    {
        var card = Open("<Card active='false'><Sprite spriteName='glow'/></Card>").Object.Below<Card>(hidden: true)!;
        (card.Chosen, card.Size) = (true, new(300, 80));
        card.Object.Active = true;
        card.Width = 320;
        Assert.Equal(["ground_chosen", "glow"], Sprites(card));
        // The first sprite below the card is the ground, which must follow the later change of
        // width and keep the height of 80.
        Assert.Equal(new Vector2(320, 80), card.Object.Below<Sprite>()!.Size);
    }

    [Fact]
    public void TabsReportAnotherOpenTabAndKeepTheirNumbers()
    {
        var screen = Open("<TabRail changed='Hear'><Tab name='a'/><Tab name='b'/><Tab name='c' locked='true'/><Tab name='d'/></TabRail>");
        var rail = screen.Object.Below<TabRail>()!;
        // Tab b is taken out of view but keeps its number, so d still reports 3. Of the clicks, a
        // is open already, c is locked and the second d changes nothing, which leaves one report.
        rail.Show(1, false);
        foreach (var tab in (string[])["a", "c", "d", "d"])
            Click(tab);
        Assert.Equal(["3"], screen.Heard);
        Assert.Equal([false, false, false, true], rail.Tabs.Select(tab => tab.Chosen));
    }

    [Fact]
    public void ARailWithTooManyTabsScrollsToTheLast()
    {
        var rail = Open("<TabRail/>").Object.Below<TabRail>()!;
        for (var page = 0; page < 14; page++)
            rail.Add($"Page {page}");
        rail.Object.Below<ScrollView>()!.SetAmount(0, 1);
        // A tab added from code is found under its index, so this clicks the fourteenth, which can
        // be reached once the rail is scrolled to its end.
        Click("13");
        Assert.Equal(13, rail.Index);
    }

    [Fact]
    public void AStepperStaysWithinItsLimits()
    {
        var screen = Open("<Stepper box='20,20,328,48' value='2' most='3' changed='Hear'/>");
        foreach (var step in (string[])["more", "more", "less", "less", "less"])
            Click(step);
        // Starting from 2, the second step up stops at 3 and the third step down stops at 1; a
        // step that changes nothing is not reported.
        Assert.Equal(["3", "2", "1"], screen.Heard);
    }

    [Fact]
    public void AHeldStepButtonKeepsSteppingUntilItIsLetGo()
    {
        var stepper = Open("<Stepper box='20,20,328,48' most='999'/>").Object.Below<Stepper>()!;
        app.Player.Press("Trial/more");
        app.Until(() => stepper.Value > 30);
        app.Player.Release();
        var reached = stepper.Value;
        // Time passes after the release, so a repeat that was still running would show up as a
        // changed value.
        app.Step(60);
        Assert.Equal(reached, stepper.Value);
        Click("less");
        Assert.Equal($"{reached - 1}/999", app.Player.Text("Trial/number"));
    }

    [Fact]
    public void AFieldShowsItsHintUntilSomethingIsTyped()
    {
        var screen = Open("<Field box='20,20,260,42' text='Your name' limit='4' submitted='Refresh'/>");
        Assert.Equal("Your name", app.Player.Text("Trial/Field/text"));
        // The limit of 4 cuts the six typed letters to "Nell". A block without a name is found
        // under its type, hence Field in the path.
        app.Player.Type("Trial/Field", "Nellie");
        app.Player.Strike(Key.Enter);
        Assert.Equal("Nell", screen.Object.Below<Field>()!.Value);
        Assert.Equal(["refresh"], screen.Heard);
    }

    [Fact]
    public void ACheckBoxHasSwitchedWhenItsHandlersRun()
    {
        var screen = Open("<CheckBox name='agree' box='20,20,200,30' changed='Hear'/>");
        Click("agree");
        Click("agree");
        // The handler is given the new state: a box that reported before switching would give
        // False first.
        Assert.Equal(["True", "False"], screen.Heard);
    }

    [Fact]
    public void ATitleBarHasAHelpMarkOnlyForAListener()
    {
        var screen = Open("<TitleBar text='Bag' close='Refresh'/>");
        Assert.Null(screen.Object.Below<HelpMark>());
        Click("close");
        Assert.Equal(["refresh"], screen.Heard);
    }

    /// <summary>
    /// The names come in the order of the parts, so comparing lists also checks which sprite comes
    /// before which.
    /// </summary>
    private static IEnumerable<string> Sprites(Block block) => block.Object.All<Sprite>().Select(sprite => sprite.SpriteName);

    private static void Write(string template)
    {
        File.WriteAllText(Path.Combine(Application.DataPath, "Trial.xml"), template);
        Resources.AddFolder(Application.DataPath);
    }

    private void Click(string part) => app.Player.Click($"Trial/{part}");

    /// <summary>
    /// The template's root becomes the object Trial, with which the paths used for clicks and texts
    /// begin. The step after creation lets the blocks build themselves before a test looks at them.
    /// </summary>
    private BlockTrial Open(string blocks)
    {
        Write($"<BlockTrial><panel/>{blocks}</BlockTrial>");
        var screen = Resources.Load<Template>("Trial")!.Create(Interface.EnsureRoot());
        app.Step();
        return screen.Get<BlockTrial>()!;
    }
}

/// <summary>A screen whose members are named as those of blocks are.</summary>
public sealed class BlockTrial : Component
{
    /// <summary>
    /// The lower-case name is needed, as it has to match bind='text' in the markup.
    /// </summary>
    public Button? text;

    public List<string> Heard { get; } = [];

    public void Refresh() => Heard.Add("refresh");

    public void Hear(object value) => Heard.Add($"{value}");
}
