/*
 * Checks where grids, tables and anchors put their children. The tests compare places written as
 * text, and after a later change run a frame with App.Step before they look again, because
 * ArrangeSoon and anchors take effect there.
 */
namespace Sixways.Engine.Tests.Controls;

public class LayoutTests : ControlTest
{
    /// <summary>
    /// Lists the active children in their own order, not by place. Adding 0 turns a negative zero
    /// into a plain one, which would otherwise print as "-0".
    /// </summary>
    private static string Places(SceneObject container) =>
        string.Join(' ', container.Children.Where(child => child.Active).Select(PlaceOf).Select(at => $"{at.X + 0},{at.Y + 0}"));

    [Theory]
    [InlineData("", "0,0 10,0 20,0")]
    [InlineData("perLine='2'", "0,0 10,0 0,-20")]
    [InlineData("perLine='2' flow='Vertical'", "0,0 0,-20 10,0")]
    [InlineData("perLine='2' pivot='Centre'", "-5,10 5,10 -5,-10")]
    [InlineData("perLine='9' pivot='Right'", "-20,0 -10,0 0,0")]
    [InlineData("sort='Name'", "10,0 0,0 20,0")]
    [InlineData("skipHidden='false'", "0,0 20,0 30,0")]
    public void AGridPlacesItsChildren(string settings, string places)
    {
        // Names sort as text, so "10" comes before "2" and "3". The hidden x takes no cell unless
        // skipHidden is false; then it leaves a hole at 10.
        const string children = "<Object name='2'/><Object name='x' active='false'/><Object name='10'/><Object name='3'/>";
        Assert.Equal(places, Places(Show($"<Grid cell='10,20' {settings}>{children}</Grid>")));
    }

    [Fact]
    public void ATableMeasuresItsChildrenInnerOnesFirst()
    {
        var table = Show("""
            <Table columns='1' gap='0,10'>
              <Grid name='inner' cell='40,40' perLine='1'><Widget size='40,40'/></Grid>
              <Widget size='100,100' scale='0.5'/>
            </Table>
            """);
        // The scaled widget is 50 high and starts below 40 + 10, so its middle is at -75.
        Assert.Equal("20,-20 25,-75", Places(table));
        var inner = table.Child("inner")!;
        inner.Children[0].Copy(inner);
        // The table is asked first on purpose: it must still wait for the inner grid, whose height
        // of 80 puts the widget at -(80 + 10 + 25) = -115.
        table.Get<Table>()!.ArrangeSoon();
        inner.Get<Grid>()!.ArrangeSoon();
        App.Step();
        Assert.Equal("20,-20 25,-115", Places(table));
    }

    [Fact]
    public void AnchorsFollowTheWidgetAboveAlsoWhileItIsScaledToNothing()
    {
        var host = Show("""
            <Widget size='200,100' scale='0'>
              <Label name='caption' anchors='0,0,1,1' offsets='10,0,-10,0' text='Go'/>
              <Widget name='dot' size='14,14' anchors='1,1,1,1' offsets='-6,-6,-6,-6'/>
            </Widget>
            """);
        host.Get<Widget>()!.Width = 300;
        App.Step();
        // The caption loses 10 on either side of 300. The dot keeps its size and sits 6 inside the
        // corner at (150, 50). A scale of 0 must not disturb either, so anchors cannot be worked
        // out from places on the screen.
        Assert.Equal([new(300, 100), new(280, 100), new(14, 14)], host.All<Widget>().Select(widget => widget.Size));
        Assert.Equal("0,0 144,44", Places(host));
    }
}
