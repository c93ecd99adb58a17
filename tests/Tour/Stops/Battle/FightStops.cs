/*
 * Pictures fights at chosen moments: bosses, crowds, skills, falls and the roads themselves. Most
 * stops build a TestBattle from a story key or a plan, begin it, and let it run for some seconds
 * or until a condition holds; two go through the game's own screens instead. Strays and bosses
 * that must last for a picture are given far more health than usual. Fights are pictured with
 * settle off, at the moment the run has reached.
 */
namespace Sixways.Tour;

internal static class FightStops
{
    private const float Stride = 0.1f;
    private const int MostFrames = 1200;

    /// <summary>
    /// Stops take the first two, three or four of these by slices, so their order decides who
    /// appears in the smaller teams.
    /// </summary>
    private static readonly int[] Team = [70018, 70002, 70009, 70015, 70010];

    [Stop]
    private static void BossOnTheMeadow(TestGame game)
    {
        var battle = new TestBattle(game.App, 110303, level: 1, Team[..3]);
        game.Picture("fight-set-up");
        battle.Begin(automatic: true).RunUntil(() => Scenes.Find<BossAttackTip>() is not null, step: Stride);
        battle.Run(0.5f, Stride);
        game.Picture("fight-boss-comes", settle: false);
        // While there is no health bar the pattern does not match, so the run goes on until one
        // exists and has dropped below 0.7.
        battle.RunUntil(() => Scenes.Find<BossHpBar>() is { hpBar1.Fill: < 0.7f }, step: Stride);
        game.Picture("fight-boss", settle: false);
    }

    /// <summary>A boss who shrugs blows off, in the middle of its fight.</summary>
    [Stop]
    private static void TheCatSleeps(TestGame game)
    {
        const int TheCat = 100129;
        TestBattle.LoadTables();
        var plan = TestBattle.Story(610303);
        // Works on a copy of the plan that keeps only the cat's own rounds, so the first monster
        // to appear is sure to be the cat.
        plan = plan with { Waves = [.. plan.Waves.Where(static round => round.MonsterId == TheCat)] };
        var battle = new TestBattle(game.App, () => plan, level: 60, Team).Begin(automatic: true);
        battle.RunUntil(() => battle.Monsters.Count > 0, step: Stride);
        var cat = battle.Monsters[0];
        // A million of health keeps the cat alive until it opens its shield.
        cat.SetFullHp(1e6f);
        battle.RunUntil(() => cat.isOpenShield, step: Stride);
        battle.Run(0.8f, Stride);
        game.Picture("fight-cat-asleep", settle: false);
    }

    /// <summary>What a boss still shows whom one blow would have felled.</summary>
    [Stop]
    private static void TheSoupBoilsOver(TestGame game)
    {
        const int TheSoup = 100111;
        var battle = new TestBattle(game.App, () => TestBattle.Quiet() with { BossId = TheSoup }, level: 5, Team[..3]).Begin();
        var soup = battle.Put(TheSoup, hp: 1500);
        battle.Run(2, Stride);
        // The harm is done first, because BeCombat is then told through IsDie whether this blow
        // was the last one.
        soup.Hurt(1400);
        soup.Controller.BeCombat(null, hasFallen: soup.IsDie(), default);
        battle.Run(1.2f, Stride);
        game.Picture("fight-soup", settle: false);
    }

    /// <summary>Whoever passes behind a hero is still found, and the hero's face stays his own.</summary>
    [Stop]
    private static void StraysBehindHeroes(TestGame game)
    {
        const int FirstStray = 100001, Kinds = 10, Each = 7;
        var range = new SkillRange(game.App, 70018, 70002, 70007);
        foreach (var (place, hero) in range.Battle.Heroes.Index())
        {
            for (var i = 0; i < Each; i++)
            {
                // Seven strays stand 0.62 apart, from -1.86 to 1.86 across, and in depths of 1.2,
                // 1.7 and 2.2 behind the hero.
                var behind = new Vector3((i - Each / 2) * 0.62f, 0, 1.2f + i % 3 * 0.5f);
                // Two neighbours share a kind, and each hero starts three kinds further on. The
                // hero at place 1 has stray 5 of kind 100001 + 3 + 2 = 100006; the highest reached
                // is 100010.
                range.Battle.Put(FirstStray + (place * 3 + i / 2) % Kinds, hero.Position + behind, SkillRange.Health);
            }
        }
        range.Battle.Run(0.3f, Stride);
        game.Picture("fight-behind-heroes", settle: false);

        const int Button = 100113;
        var fight = new TestBattle(game.App, () => TestBattle.Quiet() with { BossId = Button }, level: 1, 70018, 70002).Begin();
        fight.Put(Button, fight.Heroes[0].Position + new Vector3(0.2f, 0, 1.8f), SkillRange.Health);
        fight.Run(0.3f, Stride);
        game.Picture("fight-boss-behind-hero", settle: false);
    }

    /// <summary>A crowd at the lord's door, between heroes who strike it.</summary>
    [Stop]
    private static void CrowdAtTheDoor(TestGame game)
    {
        var battle = new TestBattle(game.App, 110201, level: 1, Team[..4]).Begin();
        var door = battle.Lord.Position;
        for (var moment = 1; moment <= 3; moment++)
        {
            // Repeated before each wait, since strays that came in the meantime still have their
            // ordinary health and the heroes go on striking.
            foreach (var stray in battle.Monsters.Where(stray => !stray.IsDie()))
                stray.SetFullHp(1e5f);
            // Asks for a denser crowd each time: more than 4, then 8, then 12 strays within 8 of
            // the door.
            battle.RunUntil(() => battle.Monsters.Count(stray => Vector3.Distance(stray.Position, door) < 8) > 4 * moment, 120, Stride);
            game.Picture($"fight-crowd-{moment}", settle: false);
        }
    }

    /// <summary>Everybody casts at once among the strays that follow a boss.</summary>
    [Stop]
    private static void ManySkillsAtOnce(TestGame game)
    {
        var battle = new TestBattle(game.App, 610303, level: 60, [.. Team, 70007, 70004, 70012]).Begin(automatic: true);
        void Toughen()
        {
            battle.Monsters.ForEach(static stray => stray.SetFullHp(1e7f));
            battle.Lord.curHp = 1e7f;
        }

        // Goes forward second by second until the boss is among the monsters. Strays and lord are
        // strengthened at each turn, as newcomers arrive weak and a fallen lord would end the
        // battle first.
        while (!battle.Monsters.Exists(stray => stray.id == battle.State.curStoryBossId))
        {
            Toughen();
            battle.Run(1, Stride);
        }
        for (var moment = 1; moment <= 8; moment++)
        {
            Toughen();
            // Odd moments fill everybody's anger for the plain skill and even ones for the super
            // skill, so the eight pictures show four of each.
            foreach (var hero in battle.Heroes)
                hero.SetAnger(moment % 2 == 0 ? hero.superSkillAnger : hero.skillAnger, killEnemy: false);
            battle.Run(1.2f, 0.05f);
            game.Picture($"fight-many-skills-{moment}", settle: false);
        }
    }

    /// <summary>Each boss of the roads beside a hero, who is no match for it.</summary>
    [Stop]
    private static void EveryBossOfTheRoads(TestGame game)
    {
        TestBattle.LoadTables();
        // IsBoss holds a monster's id here, with 0 for waves that have no boss. Distinct gives
        // each boss one picture, however many waves it leads.
        foreach (var bossId in StoryManager.Instance.Rows.Waves.Values.Select(static wave => wave.IsBoss).Distinct().Except([0]).ToList())
        {
            var battle = new TestBattle(game.App, () => TestBattle.Quiet() with { BossId = bossId }, level: 1, Team[..2]).Begin();
            // Stands 2.4 to the hero's side, so neither covers the other, with enough health to
            // outlast the short run.
            battle.Put(bossId, battle.Heroes[0].Position + new Vector3(2.4f, 0, 0), SkillRange.Health);
            battle.Run(0.3f, Stride);
            game.Picture($"fight-boss-{bossId}", settle: false);
        }
    }

    /// <summary>All heroes strike one boss, who stands in one place.</summary>
    [Stop]
    private static void NumbersOverABoss(TestGame game)
    {
        const int Level = 60;
        var battle = new TestBattle(game.App, () => PracticeBattle.PlanOf("wildboss", 1, Level)!, Level, Team).Begin(automatic: true);
        // Eight seconds let the heroes reach their rhythm; the six pictures then follow 0.7
        // seconds apart.
        battle.Run(8, Stride);
        for (var moment = 1; moment <= 6; moment++)
        {
            battle.Run(0.7f, 0.05f);
            game.Picture($"fight-boss-numbers-{moment}", settle: false);
        }
    }

    /// <summary>What beaten strays do in the second and a half after their fall.</summary>
    [Stop]
    private static void StraysGoHome(TestGame game)
    {
        var battle = new TestBattle(game.App, 110303, level: 12, Team).Begin(automatic: true);
        // Waits for the third kill, in fine steps, so that the first picture comes right after a
        // fall.
        battle.RunUntil(() => battle.State.KillCount > 2, step: 0.05f);
        for (var moment = 1; moment <= 6; moment++)
        {
            // The picture comes before the run, so the six show 0, 0.25 and so on up to 1.25
            // seconds after the wait ended.
            game.Picture($"fight-goodbye-{moment}", settle: false);
            battle.Run(0.25f, 0.05f);
        }
    }

    [Stop]
    private static void BossUnderTheBattleScreen(TestGame game)
    {
        new BattleDriver(game.Enter(advanced: true)).Enter(110303).Fill().Start();
        // Ends when the boss has lost its first health, or after 1200 frames of 0.1, which are 120
        // seconds. The assertion below then fails if no bar ever appeared.
        for (var frame = 0; frame < MostFrames && Scenes.Find<BossHpBar>() is not { hpBar1.Fill: < 1 }; frame++)
            game.App.Step(1, Stride);
        Assert.NotNull(Scenes.Find<BossHpBar>());
        game.Picture("fight-boss-screen", settle: false);
    }

    [Stop]
    private static void Roads(TestGame game)
    {
        TestBattle.LoadTables();
        foreach (var map in (string[])["salt_pans", "mind_the_jumpers", "pier_two", "half_past_four", "number_nine"])
        {
            // Takes the first wave on each map and plays it at that wave's own level; a map name
            // without any wave throws here.
            var wave = StoryManager.Instance.Rows.Waves.Values.First(wave => wave.MapName == map);
            var battle = new TestBattle(game.App, wave.Key, level: wave.LevelRatio, Team).Begin(automatic: true);
            // Waits for the first special skill of any hero, so that each road is shown in the
            // heat of a fight.
            battle.RunUntil(() => battle.Heroes.Exists(hero => hero.Controller.onUseSpecialSkill), step: Stride);
            battle.Run(0.9f, Stride);
            game.Picture($"fight-{map}", settle: false);
        }
    }

    [Stop]
    private static void LaterModes(TestGame game)
    {
        game.Enter();
        foreach (var kind in (string[])["guildboss", "worldboss", "cloister"])
        {
            // Any answer but "Opened." fails at once, before the stop could wait for a battle that
            // was refused.
            DeveloperConsole.RunLine($"battle {kind} 1 10 {string.Join(' ', Team)}", answer => Assert.Equal("Opened.", answer));
            game.AwaitScene();
            // The scene may be there before the fight has begun, and the seconds below are to
            // count from its beginning.
            game.App.Until(() => BattleManager.Instance.gameStart);
            // The guild's boss is pictured after 9 seconds, the other two modes after 16.
            game.App.Step(kind == "guildboss" ? 90 : 160, Stride);
            game.Picture($"fight-{kind}", settle: false);
        }
    }
}
