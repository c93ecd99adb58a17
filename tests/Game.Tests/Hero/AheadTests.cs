/*
 * Checks the hint on a hero's page that names the next thing worth having, both where it leads and
 * whether its promise comes true. Each test enters a game, writes the hero's state through console
 * commands or straight into the roster record, and opens the detail panel to press what a player
 * would. The promised gains are compared with the change in the hero's battleSword, or with the
 * skill's cost in a real battle. One test skips the screens and weighs the next star by the growth
 * formulas alone.
 */
using System.Text.RegularExpressions;
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Hero;

/// <summary>Whoever has bought all levels sees on each hero's page what is worth saving for, and feels it when he has it.</summary>
public sealed class AheadTests : IDisposable
{
    private const int Joss = 70018, Tamsin = 70017, Levels = 9;

    private readonly TestGame game = new();

    private static HeroManager Heroes => HeroManager.Instance;

    public void Dispose() => game.Dispose();

    /// <summary>A talent's levels stand on the pages of several grades, and are learned in one place.</summary>
    [Fact]
    public void TheWayToAnAwakeningSaysAtEachStepWhatItGivesAndEndsInASkillThatIsReadySooner()
    {
        // Tamsin is there only as a yardstick: her skill stays asleep, and the battle at the end
        // compares Joss with her.
        game.Enter(before: ["level 60", "pass 1 1", $"grade {Joss} 5", $"give {Tamsin} 1",
            "give 10001 9000000", "give 13001 9", "give 13002 9", "give 13003 9"]);
        game.Change(player => Roster.Owned(player, Joss)["level"] = 60);
        game.CloseDownTo<MainCtrl>();
        var hero = Heroes.GetOwnHero(Joss)!;
        HeroDetailPanelCtrl.Create(hero);
        game.Settle();
        // Kept in a variable because awakening moves the hero on to another goal, and the later
        // checks need the old one.
        var skill = hero.SkillToAwaken;
        Assert.Equal(skill, hero.Ahead!.Skill);
        game.Press("ahead/card");
        // One press for each of the nine levels, and each must show a change in per cent. The
        // awakening button is pressed only after the last.
        for (var level = 0; level < Levels; level++)
        {
            game.Press("studyBtn");
            Assert.Contains("% →", game.Player.Text("GrowShowTips/told"));
        }
        game.Press("skillAwakenBtn");
        Assert.True(hero.IsHeroSkillAwaken(skill));
        // The hint may now name another skill, something that is no skill, or nothing; it just
        // must not repeat this one.
        Assert.NotEqual(skill, hero.Ahead?.Skill);

        var agents = new BattleDriver(game).Enter(110101).State.agentManager;
        Assert.True(agents.GetRosterAgent(Joss)!.superSkillAnger < agents.GetRosterAgent(Tamsin)!.superSkillAnger);
    }

    /// <summary>Its books are missing, and others could be learned at once.</summary>
    [Fact]
    public void AnAwakeningThatIsFarOpensWhereItsNextLevelIsLearned()
    {
        // Only the first kind of book is given, none of 13002 or 13003, so other talents can be
        // learned while the awakening has to wait.
        game.Enter(before: ["level 60", "pass 1 1", $"grade {Joss} 5", "give 10001 9000000", "give 13001 90"]);
        game.Change(player => Roster.Owned(player, Joss)["level"] = 60);
        var hero = Heroes.GetOwnHero(Joss)!;
        game.Change(player => Roster.Owned(player, Joss)["skillMap"][$"{hero.SkillToAwaken}"]["level"] = 7);
        game.CloseDownTo<MainCtrl>();
        var study = hero.StudyOf(hero.Ahead!.Skill)!;
        // Guards the test itself: if both talents stood on the same grade's page, opening the
        // wrong one would go unnoticed.
        Assert.NotEqual(study.Grade, hero.NextTalent!.Grade);

        HeroDetailPanelCtrl.Create(hero);
        game.Settle();
        game.Press("ahead/card");
        Assert.Equal(study.Grade, Interface.Find("togs")!.Get<SubTabs>()!.Index);
        Assert.Equal(LanguageTool.GetText(study.Described.Name), game.Player.Text("talentName"));
    }

    /// <summary>Of his power, gear and all. What costs weeks of fragments must not drown in what everybody gains each evening.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(30)]
    [InlineData(90)]
    public void TheNextStarIsFeltAtAnyAge(int day)
    {
        const int Best = 6;
        game.Enter();
        DayPlayer.Load(Path.Combine(ProjectTables.Root!, "tests/Balance/players.tsv"))
            .First(player => player.Who == "halfhour" && player.Day == day).Take(game);
        List<double> gains = [];
        // Takes the six strongest heroes and drops those without a further star, so fewer than six
        // may be weighed. A gain is the new power over the old, less one: 10,000 growing to 10,500
        // gives .05.
        game.Change(player =>
        {
            var growth = player.Tables.Lookup<HeroGrowth>();
            gains = [.. player[Roster.Heroes].OrderByDescending(hero => hero.GetLong("battleSword")).Take(Best)
                .Select(hero => Roster.ProgressOf(player, hero)).Where(hero => growth.Stars.ContainsKey((hero.HeroId, hero.Star + 1)))
                .Select(hero => (double)PowerOf(hero with { Star = hero.Star + 1 }) / PowerOf(hero) - 1)];

            // Reckoned from the growth tables with everything but the star unchanged, so the gain
            // is the star's alone.
            int PowerOf(HeroProgress hero) => growth.Power(growth.Attributes(hero));
        });
        // The average must lie between 3.7 and 6 per cent, while a single hero may stray from 2.5
        // to 7.5.
        Assert.InRange(gains.Average(), .037, .06);
        Assert.All(gains, gain => Assert.InRange(gain, .025, .075));
    }

    [Fact]
    public void AfterAMonthEverybodyHasSomethingAheadAndAStarBringsWhatWasPromised()
    {
        game.Enter(before: "level 12");
        Regular.OfMonth.Come(game);
        game.Change(Roster.ReckonAll);
        Assert.Contains(Heroes.GetHeroInfoList(), hero => hero.Ahead?.Promise.Contains("Learn it 6 more times, set 4 runes") == true);
        game.Change(static player =>
        {
            // Marks one skill of each hero as awakened, so that the hint has to turn to other
            // goals. The skill's key comes from the hero's id: 70018 gives 18 * 10000 + 4 =
            // 180004.
            foreach (var hero in player[Roster.Heroes])
                (hero["awakenValue"], hero["skillMap"][$"{(hero.GetInt("heroId") - 70000) * 10000 + 4}"]["awaken"]) = (0, 1);
        });
        game.CloseDownTo<MainCtrl>();
        var grown = Heroes.GetHeroInfoList().FindAll(hero => hero.level == Heroes.heroMaxLevel);
        Assert.NotEmpty(grown);
        Assert.All(grown, hero => Assert.NotNull(hero.Ahead));
        // No set is worth a finer piece.
        Assert.All(grown.Where(hero => hero.Ahead!.Item is var item && item > 0 && item != hero.config.DebrisId), hero =>
            Assert.Equal(hero.Worn.Max(piece => piece.GetQuality()), KnapsackManager.Instance.GetItem_tab(hero.Ahead!.Item)!.Quality));

        // A hint that asks for the hero's own fragments is one for the next star.
        var hero = grown.First(hero => hero.Ahead!.Item == hero.config.DebrisId);
        // Takes the first number after a plus sign and drops its commas: "+1,234" becomes 1234.
        var promised = int.Parse(Regex.Match(hero.Ahead!.Promise, @"\+([\d,]+)").Groups[1].Value.Replace(",", ""));
        // Must be read before the fragments are spent, as the same hero object is compared with
        // these values afterwards.
        var (star, power) = (hero.starLevel, hero.battleSword);
        game.Console($"give {hero.config.DebrisId} 200");
        HeroDetailPanelCtrl.Create(hero, HeroPages.Stars);
        game.Settle();
        // Pressed until the star changes, so the 200 fragments have to be enough for a whole star.
        while (hero.starLevel == star)
            game.Press("upGradeBtn");
        Assert.Equal(promised, hero.battleSword - power);

        // A part of a step, and then the rest.
        foreach (var runes in Heroes.GetHeroGradeConfigByHeroId(hero.heroId, hero.grade, hero.gradeStep)!.HeraldryInfo.Chunk(2))
        {
            foreach (var rune in runes)
                game.Console($"give {rune} 1");
            // The page is built anew after the runes are given, and power and promise are read
            // again, because the round before has already raised the power. A step of four runes
            // makes two rounds.
            game.CloseDownTo<MainCtrl>();
            HeroDetailPanelCtrl.Create(hero, HeroPages.Grade);
            game.Settle();
            (power, promised) = (hero.battleSword, hero.GainOf(new GradeClimb(hero)));
            Assert.Contains($"Power +{promised:N0}", game.Player.Texts("oneKeyInlayBtn"));
            game.Press("oneKeyInlayBtn");
            Assert.Equal(promised, hero.battleSword - power);
        }
    }
}
