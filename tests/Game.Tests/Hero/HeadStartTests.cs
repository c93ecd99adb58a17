using Sixways.LocalServer;
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Hero;

/// <summary>After a month, too, a new hero can be tried on the evening on which he comes.</summary>
public sealed class HeadStartTests : IDisposable
{
    private const int Tamsin = 70017, Hob = 70014, Joss = 70018;

    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>One press for his levels, and two for another hero's gear.</summary>
    [Fact]
    public void AfterAMonthThreePressesMakeANewHeroFitToFight()
    {
        var hero = Meet(Regular.OfMonth);
        Assert.InRange(hero.level, 40, 59);
        HeroDetailPanelCtrl.Create(hero, HeroPages.Equipment);
        game.Settle();
        game.Console("give 10003 70870");
        game.Press("upgradeOneBtn");
        Assert.Equal(60, hero.level);

        var (giver, team) = (hero.GearGiver!, HeroManager.Instance.GetHeroInfoList()[4]);
        game.Press("wearBtn");
        var (question, before) = (string.Join(' ', game.Player.Texts("ConfirmDlgTwo")), new[] { hero.battleSword, giver.battleSword });
        game.Press("ConfirmDlgTwo/confirmBtn");
        Assert.All([.. before, hero.battleSword, giver.battleSword], power => Assert.Contains($" {power:N0}", question));
        Assert.Equal((HeroInfo.EquipSlots, 0), (hero.Worn.Count(), giver.Worn.Count()));
        Assert.InRange(hero.battleSword, team.battleSword * 3 / 4, team.battleSword);
        // A dressed hero asks nobody for gear.
        Assert.Null(hero.GearGiver);
    }

    /// <summary>He is weaker than twenty others, and would stand out of sight. Whoever has left him there once knows him.</summary>
    [Fact]
    public void ANewHeroStandsFirstOnTheBenchOfTheNextBattle()
    {
        const int ford = 110101;
        HeroDetailPanelCtrl.Create(Meet(Regular.OfMonth));
        game.Settle();
        game.CloseDownTo<MainCtrl>();
        var battle = new BattleDriver(game).Enter(ford);
        Assert.Equal(Tamsin, battle.Row[0].agent.id);
        Assert.Contains("New", game.Player.Texts("FightWnd/heroes/0"));
        battle.Start().Finish();
        battle.Leave();
        Assert.NotEqual(Tamsin, battle.Enter(ford).Row[0].agent.id);
    }

    /// <summary>Whatever the golden button of the gear page offers, out of the bag or from a mate, is worth the press.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(30)]
    public void WhatIsRecommendedMakesAHeroStronger(int day)
    {
        Meet(new[] { Regular.OfDay, Regular.OfWeek, Regular.OfMonth }.First(player => player.Day == day));
        // The bag of somebody who has dressed and undressed many, and has found finer pieces since.
        foreach (var piece in EquipManager.Instance.Growth.Pieces.Keys.Where(piece => piece % 7 == 0).Take(day * 2))
            game.Console($"give {piece} 1");
        game.Console($"give 10001 {day * 20_000}");
        game.CloseDownTo<MainCtrl>();
        HeroManager.Instance.TakeOffAll(HeroManager.Instance.GetHeroInfoList().Last(hero => hero.IsEquipByPartTypesAll()));
        game.AwaitReplies();
        var offers = 0;
        foreach (var hero in HeroManager.Instance.GetHeroInfoList().ToList())
        {
            HeroDetailPanelCtrl.Create(hero, HeroPages.Equipment);
            game.Settle();
            var before = hero.battleSword;
            if (Interface.Find("wearBtn")!.Get<Button>()!.Grey)
                continue;
            offers++;
            game.Press("wearBtn");
            if (UIManager.Find<ConfirmDlg>() != null)
                game.Press("ConfirmDlgTwo/confirmBtn");
            if (hero.battleSword <= before)
                game.Press("strengthenBtn");
            Assert.True(hero.battleSword > before, $"{GameUtil.GetHeroName(hero.heroId)} had {before}, and has {hero.battleSword}.");
        }
        Assert.True(offers > 0);
    }

    /// <summary>Whoever follows all offers comes to an end, and nobody has lost by it who fights.</summary>
    [Fact]
    public void GearGoesToThoseWhoCountAndNeverBack()
    {
        const int ikala = 70011, lisbet = 70002;
        Meet(Regular.OfMonth);
        game.Console($"give {ikala} 1");
        var heroes = HeroManager.Instance;
        game.Ask(NetProtocol.TEAM_EMBATTLE_SAVE, new()
        {
            ["playId"] = PvpPlayId.Arena, ["camp"] = true, ["formation"] = JsonValue.Array(lisbet), ["hideIndex"] = -1,
        });
        var fighters = heroes.GetHeroInfoList().Take(10).Append(heroes.GetOwnHero(lisbet)!)
            .Select(hero => (Hero: hero, Power: hero.battleSword)).ToList();
        var exchanges = 0;
        while (exchanges < 20 && heroes.GetHeroInfoList().Find(hero => hero.GearGiver != null) is { } hero)
        {
            exchanges++;
            heroes.Wear(hero, hero.GearFrom(hero.GearGiver!), (_, _) => { });
            game.AwaitReplies();
        }
        Assert.Equal(2, exchanges);
        Assert.All(fighters, fighter => Assert.True(fighter.Hero.battleSword >= fighter.Power, GameUtil.GetHeroName(fighter.Hero.heroId)));
    }

    [Fact]
    public void GearThatAHeroCannotWearIsNotOfferedToHim()
    {
        const int besh = 70010, sword = 20111;
        game.Enter(before: [$"give {besh} 1", $"give {sword} 1"]);
        var (hero, mate) = (HeroManager.Instance.GetOwnHero(besh)!, HeroManager.Instance.GetOwnHero(Joss)!);
        HeroManager.Instance.Wear(mate, EquipManager.Instance.GetUndressEquipInfoList(), (_, _) => { });
        game.AwaitReplies();
        Assert.Equal((1, ""), (mate.Worn.Count(), HeroTraits.CouldWear(hero.config)));
    }

    /// <summary>However far the mate's has been strengthened.</summary>
    [Fact]
    public void NobodyIsOfferedPlainerGearThanHeWears()
    {
        const int plainHat = 20131, finerHat = 20231;
        game.Enter(before: ["level 60", "give 10001 900000", $"give {Tamsin} 1", $"give {plainHat} 1"]);
        var (heroes, hero, mate) = (HeroManager.Instance, HeroManager.Instance.GetOwnHero(Tamsin)!, HeroManager.Instance.GetOwnHero(Joss)!);
        WearTheBag(mate);
        heroes.Strengthen(mate, mate.GetStrengthening(), (_, _) => { });
        game.AwaitReplies();
        Assert.Single(hero.GearFrom(mate));

        game.Console($"give {finerHat} 1");
        WearTheBag(hero);
        Assert.Empty(hero.GearFrom(mate));

        void WearTheBag(HeroInfo who)
        {
            heroes.Wear(who, EquipManager.Instance.GetUndressEquipInfoList(), (_, _) => { });
            game.AwaitReplies();
        }
    }

    /// <summary>His first page names the power that he has after the presses to which it leads, whatever lies in the bag.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheRosterOpensAtANewHeroWhoIsToldWhatGearWouldMakeOfHim(bool isBagFull)
    {
        var hero = Meet(Regular.OfMonth);
        var plain = EquipManager.Instance.Growth.Pieces.Values.Where(piece => piece.Quality == 1 && GearGrowth.Fits(piece, hero.config));
        foreach (var piece in isBagFull ? plain.DistinctBy(piece => piece.Type).ToList() : [])
            game.Console($"give {piece.Id} 1");
        HeroListPanelCtrl.Create();
        game.Settle();
        game.Press($"endList/{Tamsin}");
        Assert.False(hero.IsUnmet);
        var button = Interface.Find("gearBtn")!.Get<PriceButton>()!;
        // What lies in the bag costs nobody anything, so it comes first.
        if (isBagFull)
        {
            Assert.True(button.Red);
            game.Press("gearBtn");
        }
        Assert.Equal(isBagFull, hero.IsEquipByPartTypesAll());
        var (giver, promised) = hero.FirstGear!.Value;
        Assert.Equal($"Power +{promised - hero.battleSword:N0}", button.Price);
        // The other would lose more than he gains: that is offered, but nothing calls for it.
        Assert.False(button.Red || button.Kind == ButtonKind.Main);
        game.Press("gearBtn");
        var wear = Interface.Find("wearBtn")!.Get<PriceButton>()!;
        Assert.Equal((ButtonKind.Plain, $"{GameUtil.GetHeroName(giver!.heroId)} loses {hero.LossOf(giver):N0}"), (wear.Kind, wear.Price));
        game.Press("ConfirmDlgTwo/confirmBtn");
        Assert.Equal(promised, hero.battleSword);
        HeroDetailPanelCtrl.Create(hero);
        game.Settle();
        Assert.False(Interface.Find("gearBtn")!.ActiveInTree);
    }

    /// <summary>There, too, somebody on the bench can spare his gear, though there are fewer than a late line-up takes.</summary>
    [Fact]
    public void OnTheFirstEveningNobodyComesTrained()
    {
        var hero = Meet(Regular.OfDay);
        Assert.Equal((1, 0), (hero.level, hero.grade));
        Assert.NotNull(hero.GearGiver);
    }

    /// <summary>Who has waited on the bench since the first week is no worse off than who comes today, and keeps what he had.</summary>
    [Fact]
    public void TheBenchHasLearnedAsMuchAtTheNextLogin()
    {
        using var server = new TestServer();
        var bot = server.NewPlayer();
        bot.Console("level 60");
        var who = DayPlayer.Load(Path.Combine(ProjectTables.Root!, "tests/Balance/players.tsv"))
            .First(player => player is { Who: "halfhour", Day: 30 });
        server.Running.Change(
            player =>
            {
                who.Take(player);
                var (hob, joss) = (Roster.Owned(player, Hob), Roster.Owned(player, Joss));
                (hob["level"], hob["grade"], hob["heraldrys"]["1"]) = (3, 0, 31011);
                (joss["level"], joss["gradeStep"]) = (57, 2);
                player.Spend(31011, player.Count(31011));
            }, bot.PlayerId);

        var heroes = bot.Reload()["heroInfo"];
        var (hob, joss) = (heroes.First(hero => hero.GetInt("heroId") == Hob), heroes.First(hero => hero.GetInt("heroId") == Joss));
        Assert.Equal((50, 5, 0), (hob.GetInt("level"), hob.GetInt("grade"), hob["heraldrys"].Members.Count()));
        Assert.Equal((57, 5, 2), (joss.GetInt("level"), joss.GetInt("grade"), joss.GetInt("gradeStep")));
        Assert.Equal(1, bot.Data["bagInfo"].First(item => item.GetInt("type") == 31011).GetInt("num"));
    }

    /// <summary>The last two steps are his own. A point that he has spent on awakening does not come back.</summary>
    [Fact]
    public void WhoJoinsATeamAtTheLastGradeIsTwoStepsBelowIt()
    {
        using var server = new TestServer();
        var bot = server.NewPlayer();
        bot.Console("level 60");
        bot.Console("heroMax");
        server.Running.Change(
            player =>
            {
                var (hob, joss) = (Roster.Owned(player, Hob), Roster.Owned(player, Joss));
                (hob["grade"], hob["gradeStep"], hob["awakenValue"]) = (5, 0, 0);
                (joss["grade"], joss["gradeStep"], joss["awakenValue"]) = (5, 4, 2);
            }, bot.PlayerId);

        var heroes = bot.Reload()["heroInfo"];
        Assert.Equal([(5, 3, 3), (5, 4, 2)], new[] { Hob, Joss }.Select(id => heroes.First(hero => hero.GetInt("heroId") == id))
            .Select(hero => (hero.GetInt("grade"), hero.GetInt("gradeStep"), hero.GetInt("awakenValue"))));
    }

    private HeroInfo Meet(Regular player)
    {
        game.Enter(before: "level 12");
        player.Come(game);
        game.Console($"give {Tamsin} 1");
        game.CloseDownTo<MainCtrl>();
        return HeroManager.Instance.GetOwnHero(Tamsin)!;
    }
}
