/*
 * Pictures skills and buffs on a practice range. The two skill stops reuse one range: for each
 * entry they set the hero, place a crowd, let the skill go, run the battle in short strides to a
 * telling moment, and then clear the actions and tidy before the next. The buff stops instead
 * place all bearers at once and take one picture of them, and the boss stop adds a real fight for
 * a closer view.
 */
namespace Sixways.Tour;

internal static class SkillsStops
{
    /// <summary>
    /// A skill's number holds its hero: 180004 / 10,000 is 18, which makes hero 70018, and the
    /// remainder 4 is the skill within that hero.
    /// </summary>
    private const int SkillsPerHero = 10_000, FirstHero = 70_000;
    private const float Stride = 0.05f;

    /// <summary>A skill of every kind, and the seconds after its release at which it is best seen.</summary>
    private static readonly (int Skill, float Seconds)[] Kinds =
    [
        (180001, 0.42f), (360004, 0.15f), (20003, 0.45f), (80004, 1.35f), (290004, 0.4f), (200004, 0.8f), (180004, 0.4f), (330003, 0.7f),
        (220004, 0.4f), (310004, 1.1f), (130003, 0.45f), (70003, 0.7f), (40003, 0.33f), (30004, 0.2f), (150003, 0.3f), (190004, 0.4f),
        (110002, 0.1f), (120004, 0.15f), (200003, 0.35f), (260003, 0.25f), (320004, 1), (170004, 0.4f), (210004, 0.2f), (110004, 1.2f),
        (50003, 0.9f), (220003, 0.3f), (230004, 0.6f), (130004, 1.3f), (300004, 0.5f), (270004, 1.3f), (350004, 0.3f), (240004, 0.65f),
        (50004, 0.25f), (90003, 0.6f),
    ];

    /// <summary>
    /// The first place matters most, since the dummy put there is the one at which EverySkillKind
    /// casts.
    /// </summary>
    private static readonly Vector3[] Crowd =
        [new(-2.4f, 0, -0.6f), new(-3.6f, 0, 0.7f), new(-0.8f, 0, 0.3f), new(-5.4f, 0, 0), new(1, 0, -0.2f)];

    /// <summary>
    /// The hero is worked out from the skill's number, so a new entry in Kinds needs only the skill
    /// and its seconds. The picture is named by kind and number, which keeps two skills of one kind
    /// apart.
    /// </summary>
    [Stop]
    private static void EverySkillKind(TestGame game)
    {
        var range = new SkillRange(game.App);
        foreach (var (skillId, seconds) in Kinds)
        {
            var skill = SkillRange.Row(skillId);
            range.Relieve(FirstHero + skillId / SkillsPerHero);
            var crowd = Crowd.Select(place => range.Dummy(place)).ToList();
            range.Cast(skill, crowd[0], Stride);
            range.Battle.Run(seconds, Stride);
            game.Picture($"skill-{(int)skill.Kind:000}-{skillId}", settle: false);
            // Actions still under way are dropped before the dummies are tidied away, so that they
            // do not run into the next skill's picture.
            range.Battle.State.ActionManager.Clear();
            range.Tidy();
        }
    }

    /// <summary>What each hero's greatest skill shows on the road, shortly after it has struck.</summary>
    [Stop]
    private static void EveryGreatestSkill(TestGame game)
    {
        const int Greatest = 4;
        const float Soon = 0.2f, Latest = 1.8f;
        var range = new SkillRange(game.App);
        foreach (var hero in HeroManager.Instance.GetHeroConfig().Keys.Where(KnapsackType.IsHero).Order())
        {
            range.Relieve(hero);
            var crowd = Crowd.Select(place => range.Dummy(place)).ToList();
            // The reverse of the division above: hero 70018 gives 18 * 10,000 + 4, which is skill
            // 180004.
            range.Hero.Controller.Rehearse(SkillRange.Row((hero - FirstHero) * SkillsPerHero + Greatest));
            var left = Latest;
            // The condition itself counts the time down by one stride whenever it is asked. It
            // ends at the first dummy that has lost health, or after about 36 strides, so a skill
            // that hurts nobody still gets its picture.
            range.Battle.RunUntil(() => (left -= Stride) <= 0 || crowd.Exists(stray => stray.curHp < stray.GetMaxHp()), step: Stride);
            range.Battle.Run(Soon, Stride);
            game.Picture($"greatest-{hero}", settle: false);
            range.Battle.State.ActionManager.Clear();
            range.Tidy();
        }
    }

    [Stop]
    private static void BuffsOnTheirBearers(TestGame game)
    {
        int[] onStrays =
            [1000301, 1000401, 2000301, 3000201, 10000201, 10000301, 13000201, 13000301, 14000401, 20000201, 40000201, 40000501];
        var range = new SkillRange(game.App, 70035, 70002, 70007);
        // The first six stand at depth 0 from x -7 to 2, the other six at depth 6 from x -15.2 to
        // -6.2. A thirteenth buff would lengthen the second row.
        foreach (var (index, buffId) in onStrays.Index())
            range.Buff(range.Dummy(index < 6 ? new(index * 1.8f - 7, 0, 0) : new(index * 1.8f - 26, 0, 6)), buffId);
        // Zip pairs by order and stops at the shorter side, so heroes and buffs must be kept equal
        // in number. The hero is also passed as the third argument, which the dummies go without.
        foreach (var (hero, buffId) in range.Battle.Heroes.Zip([35000501, 2000501, 40000401]))
            range.Buff(hero, buffId, hero);
        range.Battle.Run(1.1f, Stride);
        game.Picture("skill-buffs", settle: false);
    }

    /// <summary>What bosses do for themselves, and a small stray that does the same.</summary>
    [Stop]
    private static void BuffsOnBosses(TestGame game)
    {
        const int TheCat = 100129, SirNobody = 100101, LooseEnd = 100114, TheSoup = 100111, Muddle = 100001;
        // Runs, mends, calls others, takes 1 from each hit, does so in its sleep, takes less.
        int[] states = [40000101, 40000801, 40001101, 40001301, 40005501, 40001701];
        var range = new SkillRange(game.App, 70035);
        foreach (var (index, stray) in ((int[])[TheCat, SirNobody, LooseEnd, TheSoup, Muddle]).Index())
        {
            // Each boss gets a row and each state a column: x runs from -11 to 5.5 in steps of
            // 3.3, and the rows go from depth 7 down to -5.
            foreach (var (place, state) in states.Index())
                range.Buff(range.Dummy(new(place * 3.3f - 11, 0, 7 - index * 3), stray), state);
        }
        range.Battle.Run(1.1f, Stride);
        game.Picture("skill-buffs-bosses", settle: false);

        // One who stands fills the picture.
        var fight = new TestBattle(game.App, () => PracticeBattle.PlanOf("guildboss", 1, 1)!, level: 1, 70035).Begin();
        const int Stunned = 1000301, Cracked = 3000201;
        // Both buffs are also among those on the strays above. Here they go straight through the
        // buffer manager, with the first monster as bearer and the first hero's id beside it, so
        // the fight must already have both.
        foreach (var state in (int[])[Stunned, Cracked])
            fight.State.bufferManager.AddBuff(fight.Monsters[0].gpid, fight.Heroes[0].gpid, state, null);
        fight.Run(0.5f, Stride);
        game.Picture("skill-buffs-standing", settle: false);
    }
}
