/*
 * Checks how UIMixLabel parts a text into labels and face sprites, wraps it, and treats colour
 * tags, typed brackets and links. Three of the tests lay a text out through Lay and then read the
 * labels and sprites below it. The link test takes its label from a ConfirmUrlDlg and clicks on
 * it.
 */
namespace Sixways.Game.Tests.Ui;

public sealed class RichTextTests : IDisposable
{
    private readonly TestGame game = new TestGame().WithoutLogin();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("a[10000]b", "a|b", 1)]
    [InlineData("[abc] price $5", "[abc] price 5", 0)]
    [InlineData("[ff0000]red [10000][10001] still[-] plain[10000]!", "[ff0000]red |[ff0000] still[-] plain|!", 3)]
    [InlineData("", "", 0)]
    public void FacesPartTheTextAndAnOpenColourGoesOnBehindThem(string text, string pieces, int faces)
    {
        var label = Lay(text, 600);
        // In the third row the two faces side by side leave no empty piece between them. The open
        // colour is repeated before " still", while "!" gets none because [-] has closed it.
        Assert.Equal(pieces, string.Join('|', label.Object.All<Label>().Select(piece => piece.Text)));
        // The empty text is a case of its own with a height of -5; the other rows are all 30 high.
        Assert.Equal((faces, text == "" ? -5 : 30), (label.Object.All<Sprite>().Count, label.GetTotalHeight()));
    }

    [Theory]
    [InlineData(120)]
    [InlineData(1)]
    public void LinesOfAnyWidthLoseNoLetterAndNoColour(int width)
    {
        var label = Lay("[ff0000]Unpronounceableness is long[-]", width);
        var lines = label.Object.All<Label>().Where(line => line.Shown != "").ToList();
        Assert.Equal("Unpronounceableness is long", string.Concat(lines.Select(line => line.Shown)));
        Assert.All(lines, line => Assert.StartsWith("[ff0000]", line.Text));
        // A single letter cannot be parted, so at width 1 a line may be too wide if it holds no
        // more than that.
        Assert.All(lines, line => Assert.True(line.Measure(line.Shown.Trim()).X <= width || line.Shown.Trim().Length <= 1));
    }

    [Fact]
    public void WhatAPlayerTypesShowsItsBracketsAndOnlyItsFaces()
    {
        var label = Lay("[ff0000]\"hi\" xx| [url=a]b[/url][10000]", 600);
        label.IsTyped = true;
        Assert.Equal("[ff0000]\"hi\" xx| [url=a]b[/url]", label.Object.All<Label>().Single().Shown);
        Assert.Single(label.Object.All<Sprite>());
    }

    [Fact]
    public void ALinkShowsTheTextOfItsKeyAndAnswersOnlyATapOnItself()
    {
        var dialog = ConfirmUrlDlg.CreateTwo(null, null, "", "[url=privacy_policy_content5end]{0}[/url]");
        List<string> tapped = [];
        dialog.Object.Below<UIUrlClickLabel>()!.AddDel("privacy_policy_content5end", tapped.Add);
        // This click lands 200 to the right of the text and must not count, so two clicks give one
        // tap.
        game.Player.Click(game.Player.PointOf("content") + new Vector2(200, 0));
        game.Player.Click("content");
        Assert.Equal(("User Agreement", 1, false), (game.Player.Text("content"), tapped.Count, dialog.IsClosed));
    }

    private static UIMixLabel Lay(string text, int width)
    {
        var label = TestTemplate.Sheet($"""<UIMixLabel size="{width},100" emoticons="item_"/>""").Below<UIMixLabel>()!;
        label.Text = text;
        return label;
    }
}
