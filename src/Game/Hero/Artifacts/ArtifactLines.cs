/*
 * Turns the data of an artifact into lines of caption, value, picture and colour. Of puts the
 * whole description together from the smaller builders, and Opening uses the same builders to tell
 * what a rise in level brings. Talents and stars that are not open yet go through Closed, while
 * Skill makes its own pale form.
 */
using static BaseEntity.Types;
using Line = Sixways.Game.Items.K_equipAttr.Line;

namespace Sixways.Game.Hero;

/// <summary>What several screens write about an artifact, line by line. What is not open yet is pale and says when it will be.</summary>
public static class ArtifactLines
{
    /// <summary>All of it: attributes, talents, what it does for its own hero, and the gifts of its stars.</summary>
    public static IEnumerable<Line> Of(ArtifactInfo artifact)
    {
        yield return Heading("artifact_info_base_attr");
        foreach (var entry in artifact.curAttrList)
            yield return Attribute(entry);
        // The heading is written either way; a quality without talents gets the one that says so.
        yield return Heading(artifact.q_config.TalentCount > 0 ? "artifact_info_strength_attr" : "artifact_no_attr");
        foreach (var talent in artifact.talentList)
            yield return Talent(talent);
        // One heading covers both lists below, so it is left out only when both are empty.
        if (artifact.a_config.ExclusiveBattleProp.Count + artifact.exclusiveSkillList.Count > 0)
            yield return Heading(artifact.isExclusive ? "artifact_info_exclusive_attr" : "artifact_trait");
        foreach (var entry in artifact.a_config.ExclusiveBattleProp)
            yield return Attribute(entry, Palette.Honey);
        foreach (var skill in artifact.exclusiveSkillList)
            yield return Skill(skill, artifact.level);
        if (artifact.s_config != null && artifact.isExclusive)
            yield return Heading("star_active");
        foreach (var line in GetArtifactStarActiveList(artifact))
            yield return line;
    }

    public static Line Heading(string key) => new(LanguageTool.GetText(key), IsHeading: true);

    public static Line Attribute(AddBattleProp entry, Colour? colour = null)
    {
        var fact = AttributeFact.Of(entry.Attr, entry.Value);
        return new(fact.Name, $"+{fact.Value}", Picture: fact.Picture, Colour: colour);
    }

    public static Line Talent(ArtifactTalenInfo talent)
    {
        // A talent without an attribute raises a skill by one level, hence the fixed "+1".
        var line = talent.prop is { } entry
            ? Attribute(entry)
            : new Line(LanguageTool.GetText(talent.config.Desc), "+1", Picture: "sign_up");
        return talent.isActivate ? line with { Colour = Palette.Good } : Closed(line, "artifact_talen_no_level", talent.unLockLevel);
    }

    public static Line Skill(HeroArtifacExclusiveSkillInfo skill, int level)
    {
        var text = LanguageTool.GetTextOf(LanguageConstant.ARTIFACT_EXCLUSIVE_SKILL_FUN_DESC, skill.skillId);
        // A skill opens at its own level: one with level 20 is pale with "Lv.20" at 19, and loses
        // the level note at 20.
        return level < skill.level
            ? new(text, $"Lv.{skill.level}", Colour: Palette.Mist)
            : new(WidgetUtility.GetTextWithColor(Palette.Honey, text));
    }

    /// <summary>The talents and skills that the artifact gains on the way from one level to another.</summary>
    public static IEnumerable<AttributeFact> Opening(ArtifactInfo artifact, int from, int to)
    {
        // The talents are still closed at this moment. The copy marked as active makes Talent
        // write them as open, and leaves the artifact's own record unchanged.
        var talents = artifact.talentList.Where(talent => IsOnTheWay(talent.unLockLevel))
            .Select(talent => Talent(talent with { isActivate = true }));
        // Each skill that passes the filter has a level of at most "to", so Skill writes it in its
        // open form.
        var skills = artifact.exclusiveSkillList.Where(skill => IsOnTheWay(skill.level)).Select(skill => Skill(skill, to));
        return talents.Concat(skills).Select(line => new AttributeFact(line.Picture, line.Caption, line.Value, Colour: line.Colour));

        // The start is excluded and the end included. From 10 to 20, a talent of level 10 was
        // gained before and does not count, while one of level 20 does.
        bool IsOnTheWay(int level) => from < level && level <= to;
    }

    /// <summary>
    /// Only the first extra attribute of a star is shown, so each star listed here needs at least
    /// one. A star equal to the artifact's own counts as reached.
    /// </summary>
    public static IEnumerable<Line> GetArtifactStarActiveList(ArtifactInfo artifact) =>
        from star in ArtifactManager.Instance.Growth.GetArtifactStarActiveList(artifact.id)
        let line = Attribute(star.ExtraBattleProp[0], Palette.Good)
        select star.Star <= artifact.starLevel ? line : Closed(line, "artifact_star_no_level", star.Star);

    /// <summary>
    /// The caption is put into the text together with the level or star that opens it; value and
    /// picture stay as they were.
    /// </summary>
    private static Line Closed(Line line, string key, int opensAt) =>
        line with { Caption = LanguageTool.GetText(key, line.Caption, opensAt), Colour = Palette.Mist };
}
