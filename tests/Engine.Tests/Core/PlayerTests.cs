/*
 * Checks the scripted player, which works the interface by object paths and may do and see only
 * what a real player could. The tests open a form from markup, let the player type, read or click,
 * and compare the result or the message of the exception. One test feeds raw pointer and key
 * events instead, to fix the order in which they take effect.
 */
namespace Sixways.Engine.Tests.Core;

public class PlayerTests : EngineTest
{
    [Fact]
    public void ThePlayerTypesOverAFieldAndReadsWhatIsShown()
    {
        var form = Open("""
            <Object name="form">
              <Input name="field" label="@shown" text="old" touch="200,40"><Label id="shown" box="540,340,200,40"/></Input>
              <Label name="hint" text="[FF0000]red[-] hint" at="0,100"/>
              <Label text="secret" active="false"/>
            </Object>
            """);
        App.Player.Type("form/field", "new");
        // The copy appears in the result as a second "red hint": texts are read without their
        // colour markup, and equal ones are not merged.
        form.Child("hint")!.Copy(form);
        Assert.Equal(["new", "red hint", "red hint"], App.Player.Texts("form"));
        Assert.False(App.Player.Sees("secret"));
    }

    [Fact]
    public void TypingWaitsForTheClickBeforeIt()
    {
        var field = Open("""<Input label="@shown" touch="200,40"><Label id="shown"/></Input>""").Get<Input>()!;
        // The press, the release and the key are all queued before any frame runs. The key must
        // wait until the click has given the field its focus, or it would be lost.
        Pointer.Feed(Screen.Size / 2, isDown: true);
        Pointer.Feed(Screen.Size / 2, isDown: false);
        Keys.Feed(new("x"));
        App.Step(5);
        Assert.Equal("x", field.Text);
    }

    /// <summary>
    /// A click by the player throws where a finger would fail, and the message names the reason: a
    /// hidden object, a disabled hit box, a place outside the clip, or a path that leads nowhere.
    /// </summary>
    [Theory]
    [InlineData("""<Widget name="b" touch="true" active="false"/>""", "is hidden")]
    [InlineData("""<Widget name="b" touch="false"><hitBox/></Widget>""", "switched off")]
    [InlineData("""<Panel clip="0,0,50,50"><Widget name="b" at="200,0" touch="true"/></Panel>""", "clipped")]
    [InlineData("""<Widget name="a" touch="true"/>""", "There is no 's/b'")]
    public void AClickThatNobodyCouldMakeFails(string parts, string message)
    {
        Open($"""<Object name="s">{parts}</Object>""");
        Assert.Contains(message, Assert.Throws<InvalidOperationException>(() => App.Player.Click("s/b")).Message);
    }
}
