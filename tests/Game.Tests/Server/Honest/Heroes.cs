/*
 * Lists hero commands, nearly all on hero 70018, with the items, grades or earlier commands that
 * each one needs. Slot writes the heraldry arguments and StudyToTheTop prepares the skill
 * awakening.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Heroes
{
    private const string Joss = "'heroId':70018";
    /// <summary>
    /// These four ids are the ones Slot computes for index 1 to 4; a change to one needs the other.
    /// </summary>
    private const string Runes = "give 31011 1;give 31021 1;give 31031 1;give 31041 1";
    private const int GateSlam = 180001;

    /// <summary>
    /// The star upgrade follows five step upgrades, spread into After by Enumerable.Repeat. The
    /// grade upgrade gets the same Runes as the inlay entry because that inlay runs before it.
    /// </summary>
    private static readonly HonestCommand[] Commands =
    [
        new(ON_HERO_RECRUIT, "'debrisId':7013", "give 7013 50"),
        new(ON_NEW_HERO_OPEN, Joss) { Repeats = true },
        new(ON_HERO_UPGRADE, Joss) { Repeats = true },
        new(ON_HERO_ONE_UPGRADE, $"{Joss},'targetLevel':9"),
        new(ON_HERO_STEP_UPGRADE, Joss) { Repeats = true },
        new(ON_HERO_STAR_UPGRADE, Joss) { After = [.. Enumerable.Repeat(ON_HERO_STEP_UPGRADE, 5)] },
        new(ON_HERO_FATE_ACTIVE, $"{Joss},'fateId':181", "give 70013 1;grade 70013 1"),
        new(ON_HERO_COMPOSE_HERALDRY, "'heraldryId':31013,'num':1", "give 32013 10"),
        new(ON_HERO_INLAY_HERALDRY, $"{Joss},'heraldryId':31011,'index':1", "give 31011 2"),
        new(ON_HERO_ONE_KEY_INLAY_HERALDRY, $"{Joss},'heraldryInfo':[{string.Join(',', Enumerable.Range(1, 4).Select(Slot))}]", Runes),
        new(ON_HERO_UPGRADE_GRADE, Joss, Runes) { After = [ON_HERO_ONE_KEY_INLAY_HERALDRY] },
        new(ON_HERO_UPGRADE_SKILL, $"{Joss},'skillId':{GateSlam}", "grade 70018 1;give 13001 1"),
        new(ON_HERO_SKILL_AWAKE, $"{Joss},'skillId':{GateSlam}", "grade 70018 6") { Arrange = StudyToTheTop },
    ];

    /// <summary>
    /// Doubled braces come out as single ones: Slot(2) gives {'index':2,'heraldryId':31021}, from
    /// 31001 + 10 * 2.
    /// </summary>
    private static string Slot(int index) => $"{{'index':{index},'heraldryId':{31001 + 10 * index}}}";

    /// <summary>
    /// Looks up the highest level of GateSlam that unlocks below the awakened grade and writes it
    /// to the first hero. That hero must be the 70018 named in the arguments.
    /// </summary>
    private static void StudyToTheTop(LocalServer.Player player) =>
        Roster.Owned(player, Roster.FirstHero)["skillMap"][$"{GateSlam}"]["level"] = player.Tables.Lookup<HeroGrowth>().SkillLevels.Values
            .Where(row => row.SkillId == GateSlam && row.UnlockGrade < HeroGrowth.AwakenedGrade).Max(row => row.Level);
}
