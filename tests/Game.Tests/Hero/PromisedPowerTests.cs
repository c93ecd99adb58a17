/*
 * Compares the gain written on a hero page's button, or stated by an advised step, with the change
 * in battleSword after one press. The first test walks through the heroes and their pages in one
 * game, and Prepare first gives each hero a grade and runes that depend on his place in the list.
 * The second follows StepToRaise for one hero until the four pages have had their turn. Mismatches
 * are gathered as text and asserted empty at the end, so one run names all those it met.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Hero;

/// <summary>Where a button on a hero's pages names a gain of power, one press brings just that.</summary>
public sealed partial class PromisedPowerTests : IDisposable
{
    /// <summary>
    /// Grades serves twice: place % 6 asks for grades 0 to 5, and Next(1, 6) gives 1 to 5 of a
    /// rune.
    /// </summary>
    private const int Grades = 6, Newcomers = 4;

    private readonly TestGame game = new();
    /// <summary>
    /// The fixed seed makes the gifts repeat from run to run, so a failure can be reproduced.
    /// </summary>
    private readonly Random luck = new(1);

    private static HeroManager Heroes => HeroManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void APressBringsThePowerThatItsButtonNames()
    {
        game.Enter(before: "level 12");
        Regular.OfMonth.Come(game);
        // ToList settles the choice before the first gift, because an owned hero no longer belongs
        // in the sequence being read.
        foreach (var stranger in Heroes.GetNotOwnHero().Take(Newcomers).ToList())
            game.Console($"give {stranger.Id} 1");
        var (pressed, broken) = (new HashSet<string>(), new List<string>());
        foreach (var (place, hero) in Heroes.GetHeroInfoList().ToList().Index())
        {
            Prepare(hero, place);
            for (var page = HeroPages.Attributes; page <= HeroPages.Fates; page++)
            {
                // Each page starts from the main screen, so a window or dialog left by the former
                // press cannot stand in the way.
                game.CloseDownTo<MainCtrl>();
                var window = HeroDetailPanelCtrl.Create(hero, page);
                game.Settle();
                // A page without an active, ungreyed button that names a gain is skipped. The
                // check on pressed below keeps this from hiding a button that never appears.
                if (window.Object.All<PriceButton>().FirstOrDefault(Promises) is not { } button)
                    continue;
                // These are read before the press, since the press changes both the hero's power
                // and what the button says next.
                var (name, caption, promised, power) = (button.Object.Name, button.Text, PowerOn(button), hero.battleSword);
                game.Press(name);
                // Only some presses ask for a confirmation, so the dialog is answered if it is
                // there.
                if (Interface.Find("ConfirmDlgTwo") != null)
                    game.Press("ConfirmDlgTwo/confirmBtn");
                pressed.Add(name);
                if (hero.battleSword - power != promised)
                    broken.Add($"{GameUtil.GetHeroName(hero.heroId)}: {caption} +{promised}, but {hero.battleSword - power} came.");
            }
        }
        Assert.Empty(broken);
        // Without this the test would also pass if no button had matched. Other buttons may be
        // pressed too, but these three must be.
        Assert.Superset(new HashSet<string> { "gearBtn", "oneKeyInlayBtn", "breachBtn" }, pressed);
    }

    /// <summary>So does what is advised after a defeat, one step after the other; a star that costs nothing is among them.</summary>
    [Fact]
    public void AnAdvisedStepBringsThePowerThatItNames()
    {
        const int Joss = Roster.FirstHero, Hat = 20131;
        // The place in this array is the page number: step.Page picks the button, so the order
        // must follow the pages.
        string[] buttons = ["upgradeOneBtn", "upGradeBtn", "oneKeyInlayBtn", "wearBtn"];
        game.Enter(before: ["level 30", "give 10003 90000", $"give {Hat} 1"]);
        foreach (var rune in Heroes.GetOwnHero(Joss)!.GetCurrGradeHeraldry())
            game.Console($"give {rune} 1");
        game.Change(static player =>
        {
            var record = Roster.Owned(player, Joss);
            // The star's steps are set to the configured count directly in the record, and Reckon
            // then brings the derived figures in line.
            record["starStep"] = new GameSettings(player.Tables).heroStarStepCount;
            Roster.Reckon(player, record);
        });
        game.Settle();
        var (pages, broken) = (new HashSet<int>(), new List<string>());
        // The loop ends when each of the four pages was advised once or no step with a gain is
        // left. A page advised again is pressed and checked again, but the set counts it once.
        while (pages.Count < buttons.Length && Heroes.StepToRaise([Joss], isStruck: true) is { Gain: > 0 } step)
        {
            HeroDetailPanelCtrl.Create(step.Hero, step.Page);
            game.Settle();
            var power = step.Hero.battleSword;
            game.Press($"HeroDetailPanel/{buttons[step.Page]}");
            if (step.Hero.battleSword - power != step.Gain)
                broken.Add($"{step.Advice}, but {step.Hero.battleSword - power} came.");
            pages.Add(step.Page);
            game.CloseDownTo<MainCtrl>();
        }
        Assert.Empty(broken);
        // This catches the loop ending early: if advice ran out after pages 0 and 1, broken would
        // be empty but the sequence would fall short.
        Assert.Equal(Enumerable.Range(0, buttons.Length), pages.Order());
    }

    [GeneratedRegex(@"^Power \+([\d,]+)$")]
    private static partial Regex Promise();

    private static bool Promises(PriceButton button) => button.Object.ActiveInTree && !button.Grey && Promise().IsMatch(button.Price);

    /// <summary>
    /// "Power +1,234" becomes 1234. The match must hold, so call this only for a button that passed
    /// Promises.
    /// </summary>
    private static int PowerOn(PriceButton button) =>
        int.Parse(Promise().Match(button.Price).Groups[1].Value, NumberStyles.AllowThousands, CultureInfo.InvariantCulture);

    /// <summary>Their grades differ, and the runes last for a part of a step, for several, or for more than the grade.</summary>
    private void Prepare(HeroInfo hero, int place)
    {
        // hero.grade is read again in the next line, so the grade has to be set first.
        game.Console($"grade {hero.heroId} {GradeOf(hero, place % Grades)}");
        // Keeps the steps of his present grade and of the next; a hero of grade 2 gets runes for
        // grades 2 and 3.
        var steps = Heroes.GetGradeLadder(hero.heroId).Where(step => step.Grade - hero.grade is 0 or 1).ToList();
        foreach (var rune in steps.SelectMany(step => step.HeraldryInfo).Distinct())
            game.Console($"give {rune} {luck.Next(1, Grades)}");
        if (place % 3 == 0)
            game.Console($"give {luck.GetItems([.. EquipManager.Instance.Growth.Pieces.Keys], 1)[0]} 1");
        // Every fourth hero, from place 0 on, starts with the runes of his first step already set.
        // The slots are keyed from "1", hence slot + 1.
        if (place % 4 != 0)
            return;
        game.Change(player =>
        {
            var record = Roster.Owned(player, hero.heroId);
            foreach (var (slot, rune) in steps[0].HeraldryInfo.Index())
                record["heraldrys"][$"{slot + 1}"] = rune;
            Roster.Reckon(player, record);
        });
    }

    /// <summary>The grade whose masteries he has, or a higher one.</summary>
    private static int GradeOf(HeroInfo hero, int wanted) => hero.LearnedSkills
        .Select(skill => SkillManager.Instance.GetSkillLevelConfig(skill.SkillId, 1)!.UnlockGrade).Append(wanted).Append(hero.grade).Max();
}
