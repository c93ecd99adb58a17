/*
 * Makes runes, fills a hero's slots with them, and moves him up a ladder of grades and steps,
 * which in turn opens higher levels of his talents. A step's runes must all be inlaid before
 * BreakThrough takes the hero to the next step with empty slots and hands him the awakening points
 * of the step he leaves; Awaken spends those. StepOf and SkillOf find the present and the next
 * entry for the commands and refuse what can't go on. Whatever changes a hero here ends with a
 * reckoning by Roster, since the records hold only the raw progress.
 */
namespace Sixways.LocalServer;

/// <summary>Runes, the grades that they fill, and the talents that grades open.</summary>
public static class HeroGrades
{
    /// <summary>
    /// The values of combineType that Compose accepts; a request without one counts as made from
    /// shards.
    /// </summary>
    private const int FromShards = 1, FromLesserRunes = 2;

    private static readonly Tally RunesInlaid = new(16);

    /// <summary>The hero window asks for its rune quietly, since it inlays it at once.</summary>
    [Command(NetProtocol.ON_HERO_COMPOSE_HERALDRY)]
    private static void Compose(Player player, Arguments args)
    {
        Refusal.Unless(Growth(player).Runes.TryGetValue(args.Int("heraldryId"), out var rune), Refused.BadArguments);
        var (count, way) = (args.Count("num"), args.IntOr("combineType", FromShards));
        var cost = way == FromShards ? rune.CostInfo : rune.SynthesisCostInfo;
        // An empty cost means that the rune can't be made in this way, and without this test it
        // would be free. An unknown way has picked the cost of lesser runes above, so it must be
        // refused here as well.
        Refusal.If(cost.Count == 0 || way is not (FromShards or FromLesserRunes), Refused.BadArguments);
        player.Spend(cost, count);
        player.Give(rune.HeraldryId, count, shown: args.IntOr("disPlay", 0) == 0);
    }

    [Command(NetProtocol.ON_HERO_INLAY_HERALDRY)]
    private static void InlayOne(Player player, Arguments args)
    {
        var hero = Roster.Owned(player, args.Int("heroId"));
        // The arguments of the command serve as the slot themselves, with index and heraldryId
        // beside heroId. Inlay has checked the slot by the time the rune is spent.
        player.Spend(Inlay(player, hero, args).HeraldryId, 1);
        Roster.Reckon(player, hero);
    }

    /// <summary>A rune that the bag lacks is paid for with its shards.</summary>
    [Command(NetProtocol.ON_HERO_ONE_KEY_INLAY_HERALDRY)]
    private static void InlayMany(Player player, Arguments args)
    {
        var (hero, slots) = (Roster.Owned(player, args.Int("heroId")), args.Objects("heraldryInfo"));
        Refusal.If(slots.Count == 0, Refused.BadArguments);
        // Select is lazy, so each rune is inlaid and paid for before the next slot is looked at.
        // If two slots want the same rune and the bag holds one, the first takes it and the second
        // finds none and pays shards. Making a list of it first would still inlay correctly, but a
        // slot named twice is refused in either case by Inlay.
        foreach (var rune in slots.Select(slot => Inlay(player, hero, slot)))
        {
            // A rune without a shard cost has no other price, so the rune itself is asked for even
            // when the bag has none.
            if (player.Count(rune.HeraldryId) > 0 || rune.CostInfo.Count == 0)
                player.Spend(rune.HeraldryId, 1);
            else
                player.Spend(rune.CostInfo);
        }
        Roster.Reckon(player, hero);
    }

    [Command(NetProtocol.ON_HERO_UPGRADE_GRADE)]
    private static void BreakThrough(Player player, Arguments args)
    {
        var hero = Roster.Owned(player, args.Int("heroId"));
        var (step, next) = StepOf(player, hero);
        // Comparing the counts is enough: Inlay lets in only the rune that the slot wants, at an
        // index within the step, and only once for each slot.
        Refusal.If(hero["heraldrys"].GetLength() < step.HeraldryInfo.Count, Refused.RunesMissing);
        Refusal.If(player.Level < next.UnlockLevel, Refused.LevelTooLow);
        (hero["grade"], hero["gradeStep"], hero["heraldrys"]) = (next.Grade, next.Step, JsonValue.Object());
        // The points belong to the step that he leaves, not to the one he reaches. Lift counts in
        // the same way, so the two must change together.
        hero["awakenValue"] = hero.GetInt("awakenValue") + step.Awaken;
        Roster.Reckon(player, hero);
    }

    [Command(NetProtocol.ON_HERO_UPGRADE_SKILL)]
    private static void Study(Player player, Arguments args)
    {
        var (hero, skill, next) = SkillOf(player, args);
        Refusal.Unless(HeroGrowth.IsStudied(next), Refused.AtHighestLevel);
        // Talent levels past this grade need a window of their own to be open, besides the one
        // that SkillOf requires.
        if (next!.UnlockGrade > HeroGrowth.HighTalentGrade)
            player.RequireOpen(WndType.FourTalentOpen);
        Refusal.If(player.Level < next.UnlockLevel, Refused.LevelTooLow);
        Refusal.If(hero.GetInt("grade") < next.UnlockGrade, Refused.GradeTooLow);
        player.Spend(next.CostInfo);
        // The skill is the hero's own record, not a copy, so this changes the hero, and the
        // reckoning below sees it.
        skill["level"] = next.Level;
        Roster.Reckon(player, hero);
    }

    /// <summary>An awakened talent has the level above its highest.</summary>
    [Command(NetProtocol.ON_HERO_SKILL_AWAKE)]
    private static void Awaken(Player player, Arguments args)
    {
        var (hero, skill, next) = SkillOf(player, args);
        Refusal.If(skill.GetInt("awaken") > 0, Refused.TalentIsAwake);
        Refusal.If(next == null, Refused.AtHighestLevel);
        // A next level that can still be studied means that the talent isn't at its height. If 10
        // is the last level to study and 11 the one for awakening, a talent at 9 is refused here
        // and one at 10 goes on.
        Refusal.If(HeroGrowth.IsStudied(next), Refused.TalentNotLearnt);
        Refusal.If(hero.GetInt("awakenValue") < 1, Refused.NoAwakeningPoints);
        (skill["level"], skill["awaken"], hero["awakenValue"]) = (next.Level, 1, hero.GetInt("awakenValue") - 1);
        Roster.Reckon(player, hero);
    }

    [Console("grade", "heroId", "grade")]
    private static void SetGrade(Player player, Arguments args)
    {
        var hero = Roster.Owned(player, args.Int("heroId"));
        var ladder = Growth(player).Grades[args.Int("heroId")];
        // The bounds run from the present grade to the ladder's last, and he starts that grade at
        // step 0.
        Lift(hero, ladder, args.Int("grade", hero.GetInt("grade"), ladder[^1].Grade), 0);
        Roster.Reckon(player, hero);
    }

    /// <summary>All heroes, each as high as it can be raised.</summary>
    [Console("heroMax")]
    private static void RaiseAll(Player player, Arguments args)
    {
        var growth = Growth(player);
        // Those who are missing join first, so that the loop below raises them too.
        foreach (var stranger in growth.Heroes.Keys.Where(id => KnapsackType.IsHero(id) && Roster.Find(player, id) == null))
            player.Give(stranger, 1);
        foreach (var hero in player[Roster.Heroes])
        {
            var (id, ladder) = (hero.GetInt("heroId"), growth.Grades[hero.GetInt("heroId")]);
            (hero["level"], hero["starStep"], hero["isNew"]) = (player.Level, 0, 1);
            // Max throws on an empty sequence, so each hero needs at least one row of stars.
            hero["starLevel"] = growth.Stars.Keys.Where(star => star.HeroId == id).Max(star => star.Star);
            Lift(hero, ladder, ladder[^1].Grade, ladder[^1].Step);
        }
        Roster.ReckonAll(player);
    }

    /// <summary>As if the hero had broken through to the step, with the awakening points of the way.</summary>
    private static void Lift(JsonValue hero, List<HeroGradeEntity> ladder, int grade, int step)
    {
        (hero["grade"], hero["gradeStep"], hero["heraldrys"]) = (grade, step, JsonValue.Object());
        // The sum is set, not added to what he had, and the step itself is left out because its
        // points come only on leaving it. With 0, 1 and 2 points on the first three steps, a hero
        // lifted to the third gets 1.
        hero["awakenValue"] = ladder.Where(below => (below.Grade, below.Step).CompareTo((grade, step)) < 0).Sum(below => below.Awaken);
    }

    private static HeroGrowth Growth(Player player) => player.Tables.Lookup<HeroGrowth>();

    /// <summary>Puts the rune into its slot; the caller pays for it.</summary>
    private static HeraldryEntity Inlay(Player player, JsonValue hero, Arguments slot)
    {
        player.RequireOpen(WndType.Rune);
        // StepOf refuses at the top of the ladder, so the last step takes no runes.
        var wanted = StepOf(player, hero).Step.HeraldryInfo;
        // Slots count from 1, in the request and in the keys of "heraldrys", but the list of
        // wanted runes counts from 0.
        var (index, rune) = (slot.Int("index", 1, wanted.Count), slot.Int("heraldryId"));
        Refusal.If(wanted[index - 1] != rune, Refused.BadArguments);
        Refusal.If(hero["heraldrys"].HasKey($"{index}"), Refused.RuneSlotFilled);
        hero["heraldrys"][$"{index}"] = rune;
        player.Count(RunesInlaid);
        return Growth(player).Runes[rune];
    }

    /// <summary>The step on which the hero stands and the one above; at the top of the ladder the command is refused.</summary>
    private static (HeroGradeEntity Step, HeroGradeEntity Next) StepOf(Player player, JsonValue hero)
    {
        var ladder = Growth(player).Grades[hero.GetInt("heroId")];
        // Grade and step must both match. A hero whose pair isn't on the ladder gives -1 and is
        // refused like one at the top, which keeps the two reads below within the list.
        var place = ladder.FindIndex(step => (step.Grade, step.Step) == (hero.GetInt("grade"), hero.GetInt("gradeStep")));
        Refusal.If(place < 0 || place == ladder.Count - 1, Refused.AtHighestLevel);
        return (ladder[place], ladder[place + 1]);
    }

    private static (JsonValue Hero, JsonValue Skill, SkillLevelEntity? Next) SkillOf(Player player, Arguments args)
    {
        player.RequireOpen(WndType.Talent);
        var hero = Roster.Owned(player, args.Int("heroId"));
        // An artifact's skill is studied together with the one that it replaces.
        var skillId = Growth(player).Heroes[hero.GetInt("heroId")].PlainSkill(args.Int("skillId"));
        Refusal.Unless(hero["skillMap"].HasKey($"{skillId}"), Refused.NotOwned);
        var skill = hero["skillMap"][$"{skillId}"];
        // Null when the table has no level above the present one; the callers decide what that
        // means.
        return (hero, skill, Growth(player).SkillLevels.GetValueOrDefault((skillId, skill.GetInt("level") + 1)));
    }
}
