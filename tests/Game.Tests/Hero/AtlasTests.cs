/*
 * Covers the book of heroes through its windows: making and raising an entry, lighting and
 * resetting a page of stars, and the red dots that lead to waiting entries. An entry is made by
 * `atlasBtn` and then `confirmBtn`, and its effect is read from `Atlas`, the client's manager.
 * Windows open on top of each other, so tests go back with `CloseDownTo` before they use a lower
 * one again. Objects such as `reset`, `tray` and `book` are kept across these steps and read again
 * later.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Hero;

/// <summary>The book of heroes pays for stars, and the stars shine on every hero.</summary>
public sealed class AtlasTests : IDisposable
{
    private const int Joss = 70018, Dust = 10073;

    private readonly TestGame game = new();

    private static StarAtlasMgr Atlas => StarAtlasMgr.Instance;

    private static HeroInfo Hero => HeroManager.Instance.GetHeroInfoById(Joss)!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void AnEntryPaysPointsAndAPageIsCompletedAndTakenBack()
    {
        game.Enter(true, "level 60", $"give {KnapsackType.StarRating} 3000", $"give {Dust} 9000");
        var stars = Atlas.Growth.Stars[1];
        // Several stars may ask for the same emblem, so each kind is given once, in plenty.
        foreach (var emblem in stars.Values.SelectMany(star => star.Cost).Select(cost => cost.Type).Distinct())
            game.Console($"give {emblem} 9000");
        var points = Atlas.TotalPoints;
        var book = CallAltarHeroPreviewCtrl.Create(Joss);
        game.Press("CallAltarHeroPreviewPanel/atlasBtn");
        game.Press("AtlasActiveAndUpPanel/confirmBtn");
        // The first confirmation only makes the entry, at level 0 whatever stars the hero has. The
        // second one brings it up to them.
        Assert.Equal(0, Atlas.GetHeroAtlasLevel(Joss));
        Assert.Same(Hero.config, book._curHeroEntity);

        // It catches up with the hero's stars, and then shows what one more would give.
        game.Press("CallAltarHeroPreviewPanel/atlasBtn");
        game.Press("AtlasActiveAndUpPanel/confirmBtn");
        Assert.Equal(HeroManager.Instance.GetOwnHero(Joss)!.starLevel, Atlas.GetHeroAtlasLevel(Joss));
        Assert.True(Atlas.TotalPoints > points);
        Assert.True(Interface.Find("AtlasActiveAndUpPanel/confirmBtn")!.Get<Button>()!.Grey);
        game.CloseDownTo<CallAltarHeroPreviewCtrl>();

        game.Press("CallAltarHeroPreviewPanel/starAtlasBtn");
        var reset = Interface.Find("StarAtlasPanel/resetBtn")!.Get<Button>()!;
        Assert.True(reset.Grey);
        // Taken after the entry is made and before the first star is lit, as the reset must bring
        // back exactly these three values and leave the entry alone.
        var (power, health, dust) = (Hero.battleSword, Hero.GetAttrValue(AttributeType.MaxHp), KnapsackManager.Instance.GetItemNum(Dust));
        // Only the end stars of the page are chosen, yet all its stars are lit afterwards:
        // activating an end lights the way to it as well.
        foreach (var end in stars.Values.Where(star => star.Type == 2))
        {
            StarPositionCtrl.Create(end);
            game.Settle();
            game.Press("StarPositionPanel/activeBtn");
            game.CloseDownTo<StarAtlasCtrl>();
        }
        Assert.Equal(stars.Count, Atlas.GetLitStars(1)!.Count);
        // The counter stays one below the number of lit stars.
        Assert.Equal(stars.Count - 1, game.Server.Running.Read(player => LocalServer.Counters.Of(player, 46)));
        // The second page has no list of lit stars until the first is complete, and loses it again
        // with the reset.
        Assert.NotNull(Atlas.GetLitStars(2));
        Assert.True(Hero.battleSword > power && Hero.GetAttrValue(AttributeType.MaxHp) > health);

        Assert.False(reset.Grey);
        game.Press("StarAtlasPanel/resetBtn");
        // With the answer held back, the reset is still under way when the player clicks a star.
        // No window may open for a star that is about to go out. Only then is the answer let
        // through and the result compared.
        game.Server.Faults.HoldAnswers();
        game.Player.Click("ConfirmDlgTwo/confirmBtn");
        game.App.Step(10);
        game.Player.Click("atlasParent/13");
        Assert.Null(UIManager.Find<StarPositionCtrl>());
        game.Server.Faults.AnswerAll();
        game.AwaitReplies();
        Assert.Equal((power, health, dust),
            (Hero.battleSword, Hero.GetAttrValue(AttributeType.MaxHp), KnapsackManager.Instance.GetItemNum(Dust)));
        Assert.Null(Atlas.GetLitStars(2));
    }

    /// <summary>The figure itself leads to the entry.</summary>
    [Fact]
    public void AHeroStandsInTheShadeOfTheBookUntilHisEntryIsMade()
    {
        game.Enter(advanced: true);
        var book = CallAltarHeroPreviewCtrl.Create();
        game.Settle();
        var first = book._curHeroEntity!.Id;
        // Without an entry, the portrait is grey and says "Add" in place of a name.
        Assert.Equal(("Add", true), Portrait(first));
        game.Press("CallAltarHeroPreviewPanel/heroView/modelDragGo");
        game.Player.Click("AtlasActiveAndUpPanel/confirmBtn");
        game.AwaitReplies();
        Assert.True(Atlas.IsHeroActive(first));
        // Making the entry must leave the book on the same hero and not jump to another.
        Assert.Equal(first, book._curHeroEntity.Id);
        Assert.False(Portrait(first).Grey);

        (string Text, bool Grey) Portrait(int hero)
        {
            var portrait = book.Object.Find($"{hero}")!;
            return (portrait.Find("nameLab")!.Get<Label>()!.Text, portrait.Find("iconSpr")!.Get<ItemPicture>()!.Grey);
        }
    }

    /// <summary>The book's entries are open to everybody, long before its stars.</summary>
    [Fact]
    public void ADotLeadsToAnEntryFromTheFirstLevelsOn()
    {
        game.Enter(before: "level 5").Settle();
        var tray = Interface.Find("MainMenuPanel/growup/button")!.Get<MenuButton>()!;
        Assert.True(tray.Red);
        game.Press("MainMenuPanel/growup/button");
        game.Press("MainMenuPanel/heroPreviewBtn");
        // The limit of ten rounds keeps a dot that never goes out from running the test forever;
        // the last assertion fails instead.
        for (var entries = 0; entries < 10 && Atlas.IsCallAtlasRed(); entries++)
        {
            game.Press("CallAltarHeroPreviewPanel/atlasBtn");
            game.Press("AtlasActiveAndUpPanel/confirmBtn");
            game.CloseDownTo<CallAltarHeroPreviewCtrl>();
        }
        game.CloseDownTo<MainCtrl>();
        Assert.False(tray.Red);
    }

    [Fact]
    public void TheBookCallsFromTheWindowOfAHeroWhoseEntryWaits()
    {
        game.Enter(before: "level 5");
        HeroDetailPanelCtrl.Create(Hero);
        game.Settle();
        var book = Interface.Find("HeroDetailPanel/heroPreviewBtn")!.Get<MenuButton>()!;
        // The dot is read on the same button before and after, so it has to go out while the
        // hero's window stays open underneath.
        Assert.True(book.Red);

        game.Press("HeroDetailPanel/heroPreviewBtn");
        game.Press("CallAltarHeroPreviewPanel/atlasBtn");
        game.Press("AtlasActiveAndUpPanel/confirmBtn");
        game.CloseDownTo<HeroDetailPanelCtrl>();
        Assert.False(book.Red);
    }

    /// <summary>Closed pages can be looked at, too.</summary>
    [Fact]
    public void WhatAStarGivesStandsOnNothingElse()
    {
        game.Enter(true, "level 60");
        var screen = StarAtlasCtrl.Create();
        var pages = screen.Object.Find("tabGrid")!.Get<TabRail>()!;
        for (var page = 0; page < pages.Tabs.Count; page++)
        {
            game.Press($"StarAtlasPanel/tabGrid/{page}");
            Assert.Equal(page, pages.Index);
            // Only labels with text that belong to a star count. Each gets a box as wide as its
            // text and 24 high.
            var words = screen.Object.All<Badge>().Where(badge => badge.UsedWidth > 0 && badge.Object.Above<StarAtlasBollItem>() != null)
                .Select(badge => Box.Around(badge.Transform.Position.AsVector2(), new(badge.UsedWidth, 24))).ToList();
            var stars = screen.Object.All<StarAtlasBollItem>().Where(star => star.ActiveAndEnabled)
                .Select(star => Box.Around(star.Transform.Position.AsVector2(), new(30, 30)));
            // Without this, a page that showed no labels at all would pass the next check.
            Assert.NotEmpty(words);
            // Each label is held against the other labels and against a square of 30 for each
            // active star.
            Assert.DoesNotContain(words, box => words.Concat(stars).Any(other => other != box && other.Overlaps(box)));
        }
    }
}
