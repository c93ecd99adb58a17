/*
 * Follows the advice on whom to raise, from the road team to the hero windows and the list. Tests
 * set the team through a request for embattle 1101 or change the player's record on the server,
 * let the client settle, and then compare HeroManager's answers with the signs and texts on
 * screen. PowerAtHand, what a hero could reach with what is there, is the measure behind several
 * of these checks. RaiseJoss is the shared way to make one hero stronger on the server.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Hero;

/// <summary>After a month most heroes stay at home. Whatever leads to raising one leads to who fights, and to what counts there.</summary>
public sealed class FighterTests : IDisposable
{
    private const int Book = 13001, Joss = 70018;

    private readonly TestGame game = new();

    private static HeroManager Heroes => HeroManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void WhoStandsOnTheRoadIsMarkedAndRaisedFirst()
    {
        game.Enter(before: ["level 20", "give 70001 1", "give 70013 1", "give 10003 90000"]);
        // The last of the list is sent to the road, so a page that simply opens on the first hero
        // would fail.
        var fighter = Heroes.GetHeroInfoList()[^1];
        game.Ask(ON_UPDATE_EMBATTLE_INFO, new() { ["parentId"] = 1101, ["id"] = 1, ["team"] = JsonValue.Array(0, fighter.heroId) });

        // No hero is named in this call, so the page has to choose the fighter itself.
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Hero, 0, HeroPages.Attributes);
        game.Settle();
        Assert.Same(fighter, UIManager.Find<HeroDetailPanelCtrl>()!.mInfo);
        Assert.Equal("team_road", Interface.Find("HeroDetailPanel/team")!.Get<Sprite>()!.SpriteName);

        HeroListPanelCtrl.Create();
        game.Settle();
        var cards = Heroes.GetHeroInfoList().ToDictionary(hero => hero, hero => Interface.Find($"endList/{hero.heroId}")!);
        Assert.True(cards[fighter].Get<Card>()!.Red);
        // Exactly one card may carry a team sign; the others have an empty sprite name.
        Assert.Equal([fighter], cards.Keys.Where(hero => cards[hero].Child("team")!.Get<Sprite>()!.SpriteName != ""));
    }

    [Fact]
    public void WhoeverHasRaisedOneIsLedOnToWhoFights()
    {
        game.Enter(before: ["level 20", "give 70001 1", "give 70013 1", "give 10003 90000"]);
        // First and last of the list, so the one who is raised is not the one who fights, and the
        // button has somebody to lead to.
        var (raised, fighter) = (Heroes.GetHeroInfoList()[0], Heroes.GetHeroInfoList()[^1]);
        game.Ask(ON_UPDATE_EMBATTLE_INFO, new() { ["parentId"] = 1101, ["id"] = 1, ["team"] = JsonValue.Array(0, fighter.heroId) });
        HeroDetailPanelCtrl.Create(raised);
        game.Settle();
        game.Press("upgradeOneBtn");
        Assert.Equal($"Next: {GameUtil.GetHeroName(fighter.heroId)}", game.Player.Text("HeroDetailPanel/nextHeroBtn"));
    }

    /// <summary>At the levels that both could have now: whoever has only waited for lessons is no worse for that.</summary>
    [Fact]
    public void WhoWouldBeStrongerOnTheRoadIsMarkedWhereThePlayerLooksAtHisTeam()
    {
        const int slag = 70033;
        game.Enter(before: ["level 30", $"give {slag} 1", "give 10003 900000"]);
        var strong = Heroes.GetHeroInfoList().Where(hero => hero.heroId != Joss).MaxBy(hero => hero.PowerAtHand)!;
        // Still at level 1, so the sign that follows must rest on PowerAtHand and not on the level
        // he has now.
        Assert.Equal(1, strong.level);
        // Joss stands alone on the road, which makes him the one whom the advice would replace.
        game.Ask(ON_UPDATE_EMBATTLE_INFO, new() { ["parentId"] = 1101, ["id"] = 1, ["team"] = JsonValue.Array(0, Joss) });
        HeroDetailPanelCtrl.Create(strong);
        game.Settle();
        Assert.Equal("sign_up", SignIn("HeroDetailPanel"));
        HeroListPanelCtrl.Create();
        game.Settle();
        Assert.Equal("sign_up", SignIn($"endList/{strong.heroId}"));
        Assert.Equal("team_road", SignIn($"endList/{Joss}"));
        var advice = Interface.Find($"endList/{strong.heroId}")!.Get<HoverTip>()!.Note!.Value;
        Assert.Equal(GameUtil.GetHeroIcon(Joss), advice.Face);
        Assert.Contains($"power {strong.PowerAtHand:N0} instead of", advice.Text);

        // He is told no longer once the other has grown beyond him.
        RaiseJoss(stars: 9);
        // With nine stars Joss is beyond the other, and the substitute becomes null instead of
        // naming a weaker hero.
        Assert.Null(Heroes.Substitute);

        static string SignIn(string place) => Interface.Find($"{place}/team")!.Get<Sprite>()!.SpriteName;
    }

    /// <summary>Most strays are out of a warrior's reach.</summary>
    [Fact]
    public void WhoseClassDoesMoreOnTheRoadIsBetterThereThanSomebodyALittleStronger()
    {
        const int gull = 70021;
        game.Enter(before: ["level 30", $"give {gull} 1"]);
        RaiseJoss(stars: 2);
        var (quick, near) = (Heroes.GetHeroInfoById(gull)!, Heroes.GetHeroInfoById(Joss)!);
        Assert.True(quick.PowerAtHand < near.PowerAtHand);
        // The pair is the newcomer and the one he replaces. The predicate admits a single
        // candidate, so the answer concerns these two alone, and the lower power does not keep the
        // newcomer out.
        Assert.Equal((quick, near), Heroes.SubstituteIn([Joss], hero => hero == quick));
        // The other way round nothing is offered, although Joss has more power. Without this, the
        // advice could send the player back and forth between the two.
        Assert.Null(Heroes.SubstituteIn([gull], hero => hero == near));
    }

    /// <summary>Only a boss strikes heroes on the road. Without one, a hat is no help, and gloves are.</summary>
    [Theory]
    [InlineData(20131, false)]
    [InlineData(20161, true)]
    public void AfterADefeatOnTheRoadOnlyWhatStrikesIsAdvised(int gear, bool helps)
    {
        game.Enter(before: "level 8");
        // The bag is emptied first, so that no other item can supply a step. The kinds are copied
        // to a list because spending may change the items that are being walked through.
        game.Change(static player =>
        {
            foreach (var item in player[LocalServer.Inventory.Items].Select(static item => item.GetInt("type")).ToList())
                player.Spend(item, player.Count(item));
        });
        game.Console($"give {gear} 1");
        // Gear 20131 gives no step while nobody is struck and one when somebody is; gear 20161
        // gives a step both times.
        Assert.Equal((helps, true), (Heroes.StepToRaise([], isStruck: false) != null, Heroes.StepToRaise([], isStruck: true) != null));
    }

    /// <summary>A hundred small steps wait after a defeat. One is named, and a press leads to it.</summary>
    [Fact]
    public void TheStepThatHelpsMostIsNamed()
    {
        game.Enter(before: ["level 30", "give 70001 1", "give 10003 90000"]);

        var step = Heroes.StepToRaise([], isStruck: false)!;

        // A hero's gain is the power within reach minus the present power, and the step must be
        // the largest such gain among all heroes. With 900 now and 1,500 within reach it would be
        // 600.
        Assert.Equal(Heroes.GetHeroInfoList().Max(static hero => hero.PowerAtHand - hero.battleSword), step.Gain);
        Assert.Equal($"Raise {LanguageTool.GetText(step.Hero.config.Name)} to level 30: power +{step.Gain:N0}", step.Advice);
        var row = TestTemplate.Sheet("""<Use template="WaysToGrow" name="ways"/>""").Below<WaysToGrow>()!;
        row.Init([], isStruck: false);
        game.Settle();
        Assert.True(game.Player.Sees(step.Text));
    }

    [Fact]
    public void OfAllTalentsOneIsNextAndTellsWhatItGives()
    {
        game.Enter(before:
            ["level 40", $"grade {Joss} 5", "give 10001 900000", "give 13001 90", "give 13002 90", "give 13003 90"]);
        var hero = Heroes.GetOwnHero(Joss)!;
        HeroDetailPanelCtrl.Create(hero, HeroPages.Grade);
        game.Settle();
        var next = hero.NextTalent!;
        // Noted before studying, so that the last check can ask for exactly one level more.
        var level = next.Level;
        Assert.True(next.HelpsOnTheRoad);
        // The gain is read in the road view, which is why the talent must first prove to help
        // there.
        game.Press("views/road");
        Assert.Contains(" → ", game.Player.Text("nextGain"));
        game.Press("nextTalent");
        game.Press("studyBtn");
        Assert.Equal(level + 1, hero.GetSkillLevel(next.SkillId));
    }

    [Fact]
    public void WhoeverLacksATalentsBookReadsAndSeesWhereItIsFound()
    {
        game.Enter(before: ["level 40", $"grade {Joss} 5", "give 10001 900000"]);
        // Each copy of the book is spent, so the book is what stops the study.
        game.Change(static player => player.Spend(Book, player.Count(Book)));
        var window = HeroDetailPanelCtrl.Create(Heroes.GetOwnHero(Joss)!, HeroPages.Grade);
        game.Settle();
        game.Press("views/road");
        game.Press("nextTalent");
        var place = KnapsackManager.Instance.PlaceOf(Book);
        // The limit names the place in the same words as KnapsackManager, and the tip opened by
        // the button repeats it.
        Assert.EndsWith(place, game.Player.Text("studyLimit"));
        game.Press("studyBtn");
        Assert.True(UIManager.Find<GetPathTips>() != null && game.Player.Sees(place));
        // Pressing without the book opens the tip over the window and must not close the window
        // itself.
        Assert.False(window.IsClosed);
    }

    /// <summary>
    /// Changes the owned hero's record on the server, not the client's copy. Reckon has to come
    /// after the new stars are set, so that it works with them, and settling lets the client catch
    /// up before a test reads power.
    /// </summary>
    private void RaiseJoss(int stars)
    {
        game.Change(player =>
        {
            var joss = LocalServer.Roster.Owned(player, Joss);
            joss["starLevel"] = stars;
            LocalServer.Roster.Reckon(player, joss);
        });
        game.Settle();
    }
}
