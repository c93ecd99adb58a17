/*
 * Checks how pointer input becomes clicks, presses, drags and drops on interface controls. A test
 * builds a small screen from markup, plays pointer events at screen points whose origin is the
 * middle, and then compares which object was hit, what the listeners recorded or where an object
 * ended up. Click tests share one list of names, filled through ClickListener handlers. Drag tests
 * share one layout and vary it by replacing text in its markup, so the attribute strings there
 * must keep their exact spelling.
 */
namespace Sixways.Engine.Tests.Controls;

public class TouchTests : ControlTest
{
    private const string Button = "<Object><Widget name='back' touch='true' size='400,400'/><Widget name='button' touch='true'/></Object>";

    /// <summary>
    /// xUnit builds a new instance for each case, so the list starts empty and its order is the
    /// order of the calls.
    /// </summary>
    private readonly List<string> clicks = [];

    private ClickListener Listen(SceneObject screen, string name, float coolDown = 0)
    {
        var listener = ClickListener.Of(screen.Find(name)!, coolDown);
        listener.SetClick(o => clicks.Add(o.Name));
        return listener;
    }

    /// <summary>
    /// Reading the rows: equal boxes go to the later one, widget depth 1 beats 0, panel depth 2
    /// beats widget depth 9, and sortingOrder 1 beats panel depth 900. A nearly transparent box
    /// still takes the touch, while one that is on HideLayer, under a disabled panel or clipped
    /// away from the point lets it fall to the box below.
    /// </summary>
    [Theory]
    [InlineData("", "", "b")]
    [InlineData("depth='1'>", "", "a")]
    [InlineData("><panel depth='2'/>", "depth='9'><panel depth='1'/>", "a")]
    [InlineData("><panel sortingOrder='1'/>", "><panel depth='900'/>", "a")]
    [InlineData("", "alpha='0.01'>", "b")]
    [InlineData("", "layer='HideLayer'>", "a")]
    [InlineData("", "><panel enabled='false'/>", "a")]
    [InlineData("", "><panel clip='40,0,20,20'/>", "a")]
    public void TheTopmostBoxTakesTheTouch(string a, string b, string taker)
    {
        // The rest must close the opening tag itself: attributes end with ">", and child markup
        // begins with it. Only an empty rest gets the ">" added here.
        static string Box(string name, string rest) => $"<Widget name='{name}' touch='true' {(rest == "" ? ">" : rest)}</Widget>";
        Show($"<Panel>{Box("a", a)}{Box("b", b)}</Panel>");
        Assert.Equal(taker, NameAt(0, 0));
    }

    /// <summary>
    /// The tab has a touch area but no widget, so it ranks by the depth 5 of its child and beats
    /// the later window at depth 3.
    /// </summary>
    [Fact]
    public void ABoxWithoutAWidgetStandsAtTheDepthOfItsLooks()
    {
        Show("<Panel><Object name='tab' touch='90,40'><Widget depth='5'/></Object><Widget name='window' depth='3' touch='true'/></Panel>");
        Assert.Equal("tab", NameAt(0, 0));
    }

    [Fact]
    public void TenUnitsTurnAClickIntoADrag()
    {
        var listener = Listen(Show(Button), "button");
        var way = Vector2.Zero;
        listener.SetPress((_, down) => clicks.Add(down ? "down" : "up"));
        listener.SetDrag((_, by) => way += by);
        listener.SetDragEnd(_ => clicks.Add("dropped"));
        Drag(new(0, 0), new(9, 0));
        Drag(new(0, 0), new(30, 0));
        // Nine units still count as a click, told after the release. Thirty units give no click,
        // and the drag's end is told before the release.
        Assert.Equal(["down", "up", "button", "down", "dropped", "up"], clicks);
        // The sum is the whole 30, so the units spent before the drag was recognised are handed
        // over too, and the 9-unit try added nothing.
        Assert.Equal(new Vector2(30, 0), way);
    }

    [Fact]
    public void ARestingButtonTakesNoClickAndLetsNoneThrough()
    {
        var screen = Show(Button);
        var listener = Listen(screen, "button", coolDown: 1);
        Listen(screen, "back");
        Tap(0, 0);
        Tap(0, 0);
        // The rest holds for clicks by code as well as for taps.
        Interface.Click(listener.Object);
        App.Step(60);
        listener.Waiting = true;
        Tap(0, 0);
        // The name "back" is missing although it lies under the same point: a button that refuses
        // a click still swallows the touch.
        Assert.Equal(["button"], clicks);
        listener.Waiting = false;
        Tap(0, 0);
        Assert.Equal(["button", "button"], clicks);
    }

    [Fact]
    public void AClickByCodeNestsButNotIntoItselfAndSurvivesAFault()
    {
        var screen = Show(Button);
        var (button, back) = (Listen(screen, "button"), Listen(screen, "back"));
        // Clicks by code must arrive even where no pointer could hit the object.
        button.Object.Get<HitBox>()!.Enabled = false;
        // This handler would recurse without end if a click could nest into its own listener. The
        // inner click is dropped, while the one on the other object goes through.
        button.AddClick(o => Interface.Click(o));
        button.AddClick(_ => Interface.Click(back.Object));
        // The second argument of Interface.Click comes back as GuideData, so the logged message
        // tells which click threw. That the second click works shows that the guard against
        // nesting is released after an exception.
        button.AddClick(_ => throw new InvalidOperationException(button.GuideData));
        Interface.Click(button.Object, "first");
        ExpectError("first");
        Interface.Click(button.Object, "second");
        ExpectError("second");
        Assert.Equal(["button", "back", "button", "back"], clicks);
    }

    [Fact]
    public void AButtonThatIsHiddenWhilePressedComesBackUnpressed()
    {
        var button = Show("<Sprite spriteName='btn_yellow' touch='true'><pressLook scale='0.5'/><Label name='caption'/></Sprite>");
        Point(0, 0, down: true);
        Assert.Equal(("button_main_pressed", .5f), (button.Get<Sprite>()!.StandIn, button.Transform.LocalScale.X));
        // The button goes before the release arrives, so the pressed look has to be undone by the
        // hiding and cannot wait for the pointer to come up.
        button.Active = false;
        Point(0, 0, down: false);
        Assert.Equal((null, 1), (button.Get<Sprite>()!.StandIn, button.Transform.LocalScale.X));
        Assert.Equal(Vector2.Zero, PlaceOf(button.Find("caption")!));
    }

    /// <summary>
    /// The widget at 400 makes the content wider than the 200 of the view, which gives the row
    /// something to scroll. A carried item hangs under 'hand', and 'pit' is the one place that
    /// accepts a drop.
    /// </summary>
    private const string Lineup = """
        <Object>
          <DragRoot name='hand'/>
          <Widget name='pit' at='0,200' touch='true'><dropTarget/></Widget>
          <ScrollView name='row' size='200,100' movement='Horizontal'>
            <Widget name='hero' touch='true'><dragItem limit='Vertical'/></Widget><Widget at='400,0'/>
          </ScrollView>
        </Object>
        """;

    [Fact]
    public void AnUpwardDragCarriesASidewaysOneScrolls()
    {
        var screen = Show(Lineup);
        var (hero, row) = (screen.Find("hero")!, screen.Find("row")!);
        // Sideways movement is not the item's direction, so the list takes the drag and hero stays
        // its child.
        Drag(new(0, 0), new(-30, 0));
        Assert.Equal((row, new Vector2(-30, 0)), (hero.Parent, PlaceOf(row)));

        // The start moves to -30 because hero scrolled along with the row. Nothing accepts a drop
        // at -200, so hero returns to its old parent and place.
        Drag(new(-30, 0), new(-30, -200));
        Assert.Equal((row, Vector2.Zero), (hero.Parent, PlaceOf(hero)));

        Drag(new(-30, 0), new(0, 200));
        Assert.Equal(("pit", new Vector2(-30, 0)), (hero.Parent!.Name, PlaceOf(row)));
        // Carrying switches the list off, so both must work again after the drop.
        Assert.True(hero.Get<HitBox>()!.Enabled && row.Get<ScrollView>()!.Enabled);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnItemThatIsLostWhileCarriedFreesItsList(bool dies)
    {
        var screen = Show(Lineup);
        var (hero, view) = (screen.Find("hero")!, screen.Below<ScrollView>()!);
        // Pull leaves the pointer down, so the item is still in the hand when it is lost.
        Pull(new(0, 0), new(0, 80));
        Assert.Equal(("hand", false), (hero.Parent!.Name, view.Enabled));
        if (dies)
            hero.Destroy();
        else
            hero.Active = false;
        App.Step(2);
        Assert.Empty(DragItem.Carried);
        Assert.True(view.Enabled);
        // A hidden item goes back to its list, and a destroyed one is gone from it.
        Assert.Equal(!dies, view.Object.Child("hero") != null);
    }

    [Theory]
    [InlineData(.5f, "row")]
    [InlineData(1.1f, "pit")]
    public void AHeldItemIsPickedUpAfterASecond(float held, string endsIn)
    {
        var hero = Show(Lineup.Replace("Vertical", "Hold")).Find("hero")!;
        Point(0, 0, down: true);
        // One frame of the given length passes with the pointer held still: 0.5 seconds is too
        // short for the pick-up and 1.1 is enough.
        App.Step(1, held);
        Drag(new(0, 0), new(0, 200));
        Assert.Equal(endsIn, hero.Parent!.Name);
    }

    [Fact]
    public void ACloneIsCarriedInTheItemsPlaceAndGoesAtTheRelease()
    {
        var screen = Show(Lineup.Replace("limit='Vertical'", "cloneOnDrag='true'"));
        var hero = screen.Find("hero")!;
        Pull(new(0, 0), new(0, 200));
        var clone = Assert.Single(DragItem.Carried).Object;
        Assert.Equal(("hand", new Vector2(0, 200), Vector2.Zero), (clone.Parent!.Name, PlaceOf(clone), PlaceOf(hero)));
        // The release happens right over the pit, yet the clone dies and is not dropped there.
        Point(0, 200, down: false);
        Assert.False(clone.Alive());
        Assert.Equal("hero", NameAt(0, 0));
        Assert.True(screen.Below<ScrollView>()!.Enabled);
    }

    [Theory]
    [InlineData("", false, 1)]
    [InlineData("trigger='Activation'", false, 1)]
    [InlineData("trigger='Told'", false, 0)]
    [InlineData("", true, 0)]
    public void AButtonsSoundOutlivesTheButtonUnlessSoundIsOff(string settings, bool muted, int sounding)
    {
        // The switch is static, so each row sets it, also to false.
        PlaySound.Muted = muted;
        var button = Show($"<Widget touch='true'><playSound clip='click_btn' delay='1' {settings}/></Widget>");
        ClickListener.Of(button).SetClick(_ => button.Destroy());
        Tap(0, 0);
        Assert.False(button.Alive());
        // The button is destroyed by its own click, so the source is sought in the whole scene.
        // The delay of 1 keeps the sound from being over before the count.
        Assert.Equal(sounding, SceneObject.Tops.SelectMany(top => top.All<AudioSource>()).Count(source => source.IsPlaying));
    }
}
