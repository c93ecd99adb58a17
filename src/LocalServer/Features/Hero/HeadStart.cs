namespace Sixways.LocalServer;

/// <summary>
/// Who joins a grown team, or waits behind it, learns from those who fight: he starts some levels, steps and talents below them.
/// So a new hero can be tried on the evening on which he comes, after a month, too. Newcomers' teams have nothing to teach yet.
/// </summary>
internal static class HeadStart
{
    /// <summary>For each of the team's levels past this one the others start two levels higher: 10 with 40, 50 with 60.</summary>
    private const int TeachesFromLevel = 35, LevelsForOne = 2;

    /// <summary>A grade for so many levels, and never the last one.</summary>
    private const int LevelsForGrade = 10, HighestGrade = 5;

    /// <summary>Within a grade he stands so many steps lower: they are worth more than all the levels that he lacks.</summary>
    private const int StepsBelow = 2;

    /// <summary>What the team has taught meanwhile is there at the next login. By today's tables another one may be its weakest.</summary>
    [Hears(Order = -6)]
    private static void TeachAll(Player player, LoggingIn _)
    {
        Roster.ReckonAll(player);
        foreach (var hero in player[Roster.Heroes].ToList())
            Teach(player, hero);
    }

    /// <summary>Lifts the hero wherever he stands lower than the last of the team lets him. The caller reckons him anew.</summary>
    public static void Teach(Player player, JsonValue hero)
    {
        var strongest = player[Roster.Heroes].OrderByDescending(mate => mate.GetLong("battleSword"));
        if (strongest.ElementAtOrDefault(LineUps.Team - 1) is not { } teacher)
            return;
        var level = Math.Min(LevelsForOne * (teacher.GetInt("level") - TeachesFromLevel), player.Level);
        if (level <= 0)
            return;
        hero["level"] = Math.Max(hero.GetInt("level"), level);
        var step = StepBelow(player.Tables.Lookup<HeroGrowth>().Grades[hero.GetInt("heroId")], teacher, level);
        if ((step.Grade, step.Step).CompareTo((hero.GetInt("grade"), hero.GetInt("gradeStep"))) > 0)
        {
            // The runes of the step that he leaves behind come back.
            foreach (var (_, rune) in hero["heraldrys"].Members.ToList())
                player.Give(rune.GetInt(), 1);
            HeroGrades.Lift(player, hero, step.Grade, step.Step);
        }
        TeachTalents(player, hero, (int)teacher["skillMap"].Members.Average(skill => skill.Value.GetInt("level")) - 1);
    }

    private static HeroGradeEntity StepBelow(List<HeroGradeEntity> ladder, JsonValue teacher, int level)
    {
        var top = (teacher.GetInt("grade"), teacher.GetInt("gradeStep"));
        var climbed = ladder.FindAll(step => (step.Grade, step.Step).CompareTo(top) <= 0);
        return climbed.Where((step, place) => step.Step == 0 || place < climbed.Count - StepsBelow)
            .Last(step => step.Grade <= Math.Min(level / LevelsForGrade, HighestGrade));
    }

    private static void TeachTalents(Player player, JsonValue hero, int level)
    {
        var growth = player.Tables.Lookup<HeroGrowth>();
        Roster.TeachSkills(player, hero);
        foreach (var (_, skill) in hero["skillMap"].Members)
        {
            while (skill.GetInt("level") < level
                && growth.SkillLevels.GetValueOrDefault((skill.GetInt("skillId"), skill.GetInt("level") + 1)) is { } next
                && next.UnlockGrade <= hero.GetInt("grade"))
                skill["level"] = next.Level;
        }
    }
}
