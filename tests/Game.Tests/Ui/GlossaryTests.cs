/*
 * Rests the pointer on labels, words and pictures and checks what the hover tip says. ToldAt does
 * this for one place and gives back the tip's text, or an empty string if none appears; LabelOf
 * and PicturesOn find the places. Other tests look at the texts themselves: that attributes have
 * an explanation, that item hints say more than the name, and that marked words are used as nouns.
 */
using System.Text.RegularExpressions;

namespace Sixways.Game.Tests.Ui;

/// <summary>Whoever rests on a word is told what it means.</summary>
public sealed partial class GlossaryTests : IDisposable
{
    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void CaptionsAndTheWordsOfSkillsAreExplained()
    {
        game.Enter(false, "level 20");
        HeroDetailPanelCtrl.Create(HeroManager.Instance.GetHeroInfoList()[0]);
        game.Settle();
        Assert.Equal("How much damage a hero can take.", ToldAt(LabelOf("HP")));
        Assert.StartsWith("Sums up how strong", ToldAt(LabelOf("Power  ")));
        Assert.StartsWith("Fragments of this hero", ToldAt(LabelOf("Star")));
        // This caption has no explanation, which shows that a tip doesn't come up for just any
        // label.
        Assert.Equal("", ToldAt(LabelOf("To Level")));

        var texts = LanguageManager.GetInstance();
        // An attribute's name is turned into a key, so "Attack Speed" is looked for as
        // "glossary_attack_speed" and as "battle_word_attack_speed". One of the two is enough.
        Assert.All(
            Interface.Find("HeroDetailAttribute")!.All<HeroAttribute>(hidden: true).Select(line => GameUtil.GetAttributeText(line.Type)),
            name => Assert.True(new[] { "glossary_", "battle_word_" }.Any(
                start => texts.FindText(start + name.ToLowerInvariant().Replace(' ', '_')) != null), name));

        game.Player.Click("skillGrid/0");
        game.Settle();
        var effect = Interface.Find("skillEff")!.Get<Label>()!;
        var told = new HashSet<string>();
        // Goes along the first line of the text in steps of 12, because the place of a single word
        // isn't known. The set keeps each different tip once.
        for (var x = effect.LocalRect.Left + 4; x < effect.LocalRect.Right; x += 12)
            told.Add(ToldAt(effect.Transform.ToWorld(new(x, effect.LocalRect.Top - 12, 0))));
        Assert.Contains(told, text => text.StartsWith("How hard a hero hits", StringComparison.Ordinal));
    }

    /// <summary>A prize, a price or a stock, on every screen that a function opens: one of each kind of row.</summary>
    [Fact]
    public void WhoeverPointsAtAnItemLearnsItsName()
    {
        game.Enter(advanced: true);
        HashSet<string> kinds = [];
        List<string> nameless = [];
        foreach (var row in Tables.Load<GameConfigFunction>().Root)
        {
            GotoFucManager.Instance.GotoFunctionOfId(row.Id);
            game.AwaitScene();
            game.Settle();
            // Digits in a path become "#", so "list/0/gift" and "list/7/gift" are one kind. Add is
            // false for a kind already seen, and only the first of each is pointed at.
            if (UIManager.GetInstance().PeakUIComponent() is { } screen and not MainCtrl)
                nameless.AddRange(PicturesOn(screen).Where(picture => kinds.Add(Digits().Replace(picture.Object.Path, "#")))
                    .Where(picture => ToldAt(picture.Centre) == "").Select(picture => picture.Object.Path));
            game.CloseDownTo<MainCtrl>();
        }
        Assert.True(nameless.Count == 0, string.Join('\n', nameless));
        // Without this the test would also pass if no page had opened.
        Assert.True(kinds.Count > 50, $"Only {kinds.Count} kinds were seen.");
    }

    /// <summary>"Rune Pouch" alone tells nobody what lies in it. Heroes and gear have pages of their own.</summary>
    [Fact]
    public void WhatANameDoesNotTellStandsBelowIt()
    {
        game.Enter();
        // The name stands on the first line, so a line break shows that something follows it.
        Assert.All(Tables.Load<GameConfigItem>().Root.Where(item => (BagType)item.Type is not (BagType.Hero or BagType.Equip)),
            item => Assert.Contains("\n", GameUtil.GetItemHint(item.Id), StringComparison.Ordinal));

        WeeklySignInPanelCtrl.Create();
        game.Settle();
        var pouch = Interface.Find("WeeklySignInPanel/weekItemCtrlList/3/gift")!.Get<GiftCard>()!;
        Assert.StartsWith("Rune Pouch\nGives 3 ", ToldAt(pouch.Centre));
    }

    /// <summary>The day's gift opens by itself, right where the pointer has been left.</summary>
    [Fact]
    public void WhatComesUnderAPointerThatRestsExplainsItselfOnlyOnceItMoves()
    {
        game.Enter();
        WeeklySignInPanelCtrl.Create();
        game.Settle();
        // The place is noted while the page is open; the page is then closed, so that the pointer
        // can rest there before the gift comes.
        var place = Interface.ToScreen(Interface.Find("WeeklySignInPanel/weekItemCtrlList/3/gift")!.Get<GiftCard>()!.Centre.AsVector2());
        UIManager.Find<WeeklySignInPanelCtrl>()!.End();
        game.Player.MoveTo(place);
        game.App.Step(2);
        game.Player.Strike(Key.Enter);
        WeeklySignInPanelCtrl.Create();
        // Twenty steps of .1 are more than twice the time that ToldAt waits for a tip, and still
        // none may appear.
        game.App.Step(20, .1f);
        Assert.Null(Interface.Find("hoverTip"));

        // Going away and coming back is the movement that asks for the tip.
        game.Player.MoveTo(place + new Vector2(200, 0));
        game.App.Step(1);
        game.Player.MoveTo(place);
        game.App.Step(8, .1f);
        Assert.Single(UIManager.GetInstance().GetUIAnchor().Children, child => child.Name == "hoverTip");
    }

    [Fact]
    public void TheSignOfAnEmptySlotIsNoItem()
    {
        game.Enter(before: "level 8");
        HeroDetailPanelCtrl.Create(HeroManager.Instance.GetHeroInfoList()[0], HeroPages.Equipment);
        game.Settle();
        var sign = Interface.Find("HeroDetailPanel/HeroDetailEquip/slots/3/bg/slotSign")!.Get<Sprite>()!;
        // The sign uses a picture of the kind that items have, yet it must tell nothing. Checking
        // both keeps the case meaningful should the picture change.
        Assert.Equal((true, ""), (sign.SpriteName.StartsWith("item_", StringComparison.Ordinal), ToldAt(sign.Centre)));
    }

    /// <summary>"Attack" is explained as a figure, so no text may say that somebody "attacks 6% faster".</summary>
    [Fact]
    public void MarkedWordsAreNouns()
    {
        game.Enter();
        var texts = SkillManager.Instance.GetSkillDic().Values.SelectMany(levels => levels.Values)
            .Select(row => LanguageTool.GetText(row.Desc));
        var marked = texts.Select(Glossary.Mark).Distinct().ToList();
        // Shows that words are marked at all; otherwise the next check would hold for any text.
        Assert.Contains(marked, text => text.Contains("[url=battle_word_attack_speed]", StringComparison.Ordinal));
        // Finds a marked "attack" or "attacks" used as a verb, as in "attacks[/url] 6%" or
        // "attack[/url] faster".
        Assert.All(marked, text => Assert.DoesNotMatch(@"attacks?\[/url\] (\d|faster)", text));
    }

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();

    /// <summary>Those in view that don't write their name.</summary>
    private static IEnumerable<Widget> PicturesOn(UIComponent screen) =>
        from picture in screen.Object.All<Block>()
        where picture is KnapsackItemCtr { itemType: > 0 } or Stock { Item: > 0 } or PriceUnit { Item: > 0 }
        where picture.ActiveAndEnabled && picture.Object.Child("name") is not { ActiveInTree: true }
        where Legibility.IsInView(picture.Object, picture.Centre.AsVector2())
        select picture;

    /// <summary>
    /// Takes the first visible label under any top object whose text begins this way, and throws if
    /// there is none.
    /// </summary>
    private static Vector3 LabelOf(string start) => SceneObject.Tops.SelectMany(top => top.All<Label>())
        .First(label => label.ActiveAndEnabled && label.Shown.StartsWith(start, StringComparison.Ordinal)).Centre;

    private string ToldAt(Vector3 place)
    {
        // Whoever stays where he was hasn't asked.
        game.Player.MoveTo(default);
        game.App.Step(1);
        game.Player.MoveTo(Interface.ToScreen(place.AsVector2()));
        // Eight steps of .1 give the tip time to appear.
        game.App.Step(8, .1f);
        return Interface.Find("hoverTip") is { ActiveInTree: true } tip ? tip.Below<Label>()!.Shown : "";
    }
}
